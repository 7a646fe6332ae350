#pragma once

#include "engine/host/host.h"

#include <map>
#include <set>

namespace qv
{

/// A phone and its native application, played by a test: it writes down what it is asked, and answers what it
/// was told to.
class RecordingHost final : public Host
{
public:
    struct Call {
        std::string target;
        std::string method;
        std::vector<Value> arguments;
        std::function<void(const Value&)> reply; // for an answer of its own, whenever the test likes
        bool isAnswered = false;
    };

    // What it answers.
    std::string platformName = "android";
    std::string languageCode = "en";
    std::string version = "1.0.0";
    Value cutoutReport;
    std::map<std::string, Value, std::less<>>
        replies;                                // by method, in the next step; other calls wait for ever
    std::set<std::string, std::less<>> failing; // methods whose call fails

    // What it was asked, oldest first.
    std::vector<Call> calls;
    std::vector<std::string> openedAddresses;
    double vibrated = 0; // seconds in all

    std::string platform() const override { return platformName; }
    std::string language() const override { return languageCode; }
    std::string deviceId() const override { return storedDeviceId(); }
    std::string appVersion() const override { return version; }
    Value cutout() const override { return cutoutReport; }
    void openAddress(std::string_view url) override;
    void endApplication() override;
    void vibrate(double seconds) override { vibrated += seconds; }
    Result<void> call(std::string_view method, std::vector<Value> arguments,
                      std::function<void(const Value&)> reply, std::string_view target) override;
    void poll() override;
    /// Replies, in the next step, to the oldest call of a method that waits for it. False when none does.
    bool answer(std::string_view method, const Value& reply);
    /// The methods whose calls wait for a reply, oldest first.
    std::vector<std::string> waiting() const;
    /// Calls one of `entryPoints`, in the next step.
    void say(std::string_view entryPoint, Value value);

private:
    static bool waits(const Call& call) { return call.reply && !call.isAnswered; }
    void answer(Call& call, const Value& value);

    std::vector<std::function<void()>> said_;
};

} // namespace qv
