#include "engine/host/desktop_host.h"
#include "tests/engine_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("the language comes from the environment's locale")
{
    const std::pair<const char*, const char*> cases[] = {
        {"zh_CN.UTF-8", "cn"},
        {"zh_TW", "tw"},
        {"zh_HK.UTF-8", "tw"},
        {"zh", "cn"},
        {"fr_CA.UTF-8@euro", "fr"},
        {"ar", "ar"},
        {"C.UTF-8", "en"},
        {"POSIX", "en"},
        {"", "en"},
    };
    for (const auto& [locale, language] : cases)
        CHECK(languageOfLocale(locale) == language);
}

TEST_CASE_FIXTURE(EngineFixture, "a recorded phone answers what the test sets")
{
    auto& host = dynamic_cast<RecordingHost&>(theHost());
    const std::string id = host.deviceId();
    CHECK(id.size() == 32);
    CHECK(host.deviceId() == id);

    std::string answers;
    const auto note = [&](const Value& value) { answers += value.toText(); };
    host.replies["channel"] = "UC";
    host.failing.insert("pay");
    CHECK(host.call("channel", {}, note));
    CHECK(!host.call("pay", {Value(5)}, note));
    CHECK(host.call("share", {}, note));
    CHECK(answers.empty());
    wait(0.1);
    CHECK(answers == "UC");
    CHECK(host.calls[1].arguments == std::vector<Value>{5});
    host.calls[2].reply("shared");
    CHECK(answers == "UCshared");

    host.openAddress("https://example.com/a?b=1");
    CHECK(host.openedAddresses == std::vector<std::string>{"https://example.com/a?b=1"});
    for (const char* refused : {"file:///etc/passwd", "javascript:alert(1)", "http", ""})
        host.openAddress(refused);
    CHECK(host.openedAddresses.size() == 1);
    CHECK(takeLoggedErrors().size() == 4);
}
