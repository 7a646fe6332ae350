#pragma once

#include "engine/host/host.h"

namespace qv
{

/// "cn" for "zh_CN.UTF-8", "tw" for the regions that write as Taiwan does, else the language itself: "fr" for
/// "fr_CA". "en" when the locale names none ("", "C").
std::string languageOfLocale(std::string_view locale);

/// The desktop build: nothing but the computer around it.
class DesktopHost final : public Host
{
public:
    /// An empty `language`: as the environment says.
    explicit DesktopHost(std::string appVersion, std::string language = {});

    std::string platform() const override { return "windows"; }
    std::string language() const override { return language_; }
    std::string deviceId() const override { return storedDeviceId(); }
    std::string appVersion() const override { return appVersion_; }
    void openAddress(std::string_view url) override;
    void endApplication() override;
    void vibrate(double) override {}
    std::string copiedText() const override;
    void copyText(const std::string& text) override;
    /// There is no host application: always fails.
    Result<void> call(std::string_view method, std::vector<Value> arguments,
                      std::function<void(const Value&)> reply, std::string_view target) override;

private:
    std::string appVersion_;
    std::string language_;
};

} // namespace qv
