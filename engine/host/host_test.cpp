/*
 * Checks the hosts and the keyring without a phone, a store or a working keyring. The engine cases
 * reach theHost() as a RecordingHost, whose queued answers arrive only when the engine steps, so
 * they wait or step before looking. The locale and keyring cases need no engine.
 */
#include "engine/host/desktop_host.h"
#include "engine/host/keyring.h"
#include "engine/scene/timer.h"
#include "tests/engine_fixture.h"

#include <cstdlib>
#include <doctest/doctest.h>
#include <optional>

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
    CHECK(host.call("channel", {}, note, "com/example/Store").ok());
    CHECK_FALSE(host.call("pay", {Value(5)}, note, {}).ok());
    CHECK(host.call("share", {}, note, {}).ok());
    // The reply to "channel" is queued and needs a step; "share" has none prepared and stays open.
    CHECK(answers.empty());
    wait(0.1);
    CHECK(answers == "UC");
    // A refused call is recorded too, so "pay" keeps index 1 and "share" index 2.
    CHECK(host.calls[1].arguments == std::vector<Value>{5});
    host.calls[2].reply("shared");
    CHECK(answers == "UCshared");
    host.entryPoints["onNetwork"] = note;
    host.say("onNetwork", 0);
    wait(0.1);
    CHECK(answers == "UCshared0");

    host.openAddress("https://example.com/a?b=1");
    CHECK(host.openedAddresses == std::vector<std::string>{"https://example.com/a?b=1"});
    for (const char* refused : {"file:///etc/passwd", "javascript:alert(1)", "http", ""})
        host.openAddress(refused);
    CHECK(host.openedAddresses.size() == 1);
    CHECK(takeLoggedErrors().size() == 4);
}

TEST_CASE_FIXTURE(EngineFixture, "while a store's screen covers the game only the store's answer arrives")
{
    int ticks = 0;
    const Timer clock = every(1, [&] { ++ticks; });
    static_cast<RecordingHost&>(theHost()).replies["pay"] = 1;
    theEngine().setStopped(true);
    for (int second = 0; second < 100; ++second)
        theEngine().step(1);
    CHECK(ticks == 0);
    CHECK(theHost().call("pay", {}, [](const Value&) { theEngine().setStopped(false); }).ok());
    theEngine().step(1);
    wait(2);
    // The timer counts just the 2 seconds waited after the answer, while the device's time ran
    // through all 100 + 1 + 2.
    CHECK(ticks == 2);
    CHECK(theClock().deviceTimeExact() == doctest::Approx(103));
}

TEST_CASE("without a keyring no password is kept, and nobody waits for one")
{
    setenv("DBUS_SESSION_BUS_ADDRESS", "unix:path=/nowhere", 1);
    Keyring keyring;
    keyring.keep("Lena", "open sesame");
    std::optional<std::string> password;
    keyring.read("Lena", [&](const std::string& found) { password = found; });
    // poll() does not block, so it is repeated until the queued keep() has failed and the read
    // behind it has had its turn.
    while (!password)
        keyring.poll();
    CHECK(password->empty());
    // Still under way when the keyring is destroyed, so the destructor has a request to cancel.
    keyring.forget("Lena");
}
