#pragma once

#include "base/result.h"
#include "base/value.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// The device and the application around the client. The desktop build has one of its own;
/// a phone build's is the native application; driven runs with --phone use one that records.
class Host
{
public:
    virtual ~Host() = default;

    /// "windows" for every desktop build, else "android" or "ios".
    virtual std::string platform() const = 0;
    bool isDesktop() const { return platform() == "windows"; }
    /// "en", "cn", "tw", "fr" ...
    virtual std::string language() const = 0;
    /// Random, made at the first start.
    virtual std::string deviceId() const = 0;
    virtual std::string appVersion() const = 0;
    /// JSON {left, right} in pixels of the device; nothing without a cut-out.
    virtual Value cutout() const { return {}; }
    /// http and https only.
    virtual void openAddress(std::string_view url) = 0;
    virtual void endApplication() = 0;
    /// Where the device can.
    virtual void vibrate(double seconds) = 0;
    /// The text that the player copied last, here or elsewhere. Without a device's own clipboard the game
    /// keeps one.
    virtual std::string copiedText() const { return copied_; }
    virtual void copyText(const std::string& text) { copied_ = text; }
    /// Calls a method of the host application, in its class `target` where it has several. `reply` gets its
    /// JSON answer, possibly much later, or never. A failure: there is no such method, and no answer will
    /// come.
    virtual Result<void> call(std::string_view method, std::vector<Value> arguments,
                              std::function<void(const Value&)> reply, std::string_view target = {}) = 0;
    /// Functions that the host application calls by their names, with JSON: what it has to say unasked.
    std::map<std::string, std::function<void(const Value&)>, std::less<>> entryPoints;
    /// Hands over what the host application says. Once in each step.
    virtual void poll() {}

private:
    std::string copied_;
};

Host& theHost();

/// The device id in the store, made when there is none.
std::string storedDeviceId();

} // namespace qv
