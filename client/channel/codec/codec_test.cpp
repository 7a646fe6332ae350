/*
 * Holds the codec to its promises: requests and answers survive the trip through encoding and
 * back, secrets are masked in whatever form they reach a log, and the list of command numbers
 * keeps its rules. The last test reads command_codes.h as text, so it depends on how the lines
 * there are written.
 */
#include "base/places.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/envelope.h"
#include "client/channel/codec/secrets.h"

#include <doctest/doctest.h>
#include <fstream>
#include <map>
#include <regex>

using namespace qv;

namespace
{

constexpr std::string_view key = "quorvale-test1";

}

TEST_CASE("a command and its answer arrive as they were sent")
{
    const CommandRequest sent{.uid = "100001",
                              .authKey = "a+b/c=&d",
                              .code = ACT_LOGIN_CODE,
                              .data = Value::map({{"account_name", "中 & \"b\""}, {"adult", 1}}),
                              .language = "en",
                              .version = "1.0.0"};
    const std::string body = encodeRequest(sent, key);
    const auto received = decodeRequest(body, key);
    REQUIRE(received.ok());
    CHECK(received->uid == sent.uid);
    CHECK(received->authKey == sent.authKey);
    CHECK(received->code == sent.code);
    CHECK(received->data == sent.data);
    CHECK(received->language == "en");
    CHECK(received->version == "1.0.0");
    // A wrong key must end in a failure, not in garbage that passes for a command; so must a body
    // without its parameter field.
    CHECK_FALSE(decodeRequest(body, "another key").ok());
    CHECK_FALSE(decodeRequest("language=en", key).ok());

    // Any command but the login goes without the version, and a command without data comes back
    // without data, not with an empty map.
    CommandRequest other = sent;
    other.code = ACT_REGISTER_NEW_CODE;
    other.data = {};
    CHECK(encodeRequest(other, key).find("&version=") == std::string::npos);
    CHECK(decodeRequest(encodeRequest(other, key), key)->data.isNone());

    const Value answer = Value::map({{"result", Value::map({{"ret", 1}})}, {"servertime", 1700000000}});
    CHECK(decodeAnswer(encodeAnswer(answer, key), key).valueOr({}) == answer);
    // A web page in place of an answer is a failure too.
    CHECK_FALSE(decodeAnswer("<html>not ours</html>", key).ok());
}

TEST_CASE("no secret reaches a log")
{
    // Text that is JSON as a whole keeps the quotes around its stars, also in JSON text inside
    // JSON; a piece of JSON within a log line gets them bare. The last row has the word but no
    // value and stays as it is.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"password1":"pw","list":[{"auth_key":"k","uid":7}]})",
         R"({"password1":"***","list":[{"auth_key":"***","uid":7}]})"},
        {R"({"commands":"{\"data\":{\"purchaseToken\":\"t\",\"id\":5}}"})",
         R"({"commands":"{\"data\":{\"purchaseToken\":\"***\",\"id\":5}}"})"},
        {"GET /x?password=a%20b&uid=7", "GET /x?password=***&uid=7"},
        {"sent auth_key: abc, uid: 7", "sent auth_key: ***, uid: 7"},
        {R"(at {"password":"a\"b c","uid":7} in login)", R"(at {"password":***,"uid":7} in login)"},
        {R"(near \"AUTH_KEY\":\"a b\",\"uid\":7)", R"(near \"AUTH_KEY\":***,\"uid\":7)"},
        {"password=", "password=***"},
        {"the password was wrong", "the password was wrong"},
    };
    for (const auto& [text, masked] : cases) {
        CAPTURE(text);
        CHECK(maskSecrets(text) == Value(masked));
    }
    // For this command the whole of "data" is masked, though no key in it names a secret.
    const Value sdkReply = Value::map({{"data", Value::map({{"name", "Wang"}})}, {"imei", "x"}});
    CHECK(maskCommand(ACT_MI_LOGIN_CALLBACK_CODE, sdkReply) == Value::map({{"data", "***"}, {"imei", "x"}}));
}

TEST_CASE("masking JSON that lies in text after text does not blow it up")
{
    std::string text = R"({"password":"hunter2"})";
    for (int depth = 0; depth < 22; ++depth)
        text = "[\"" + replaceAll(replaceAll(text, "\\", "\\u005c"), "\"", "\\u0022") + "\"]";
    const std::string masked = maskSecrets(text).toText();
    CHECK(masked.size() < text.size());
    CHECK(masked.find("hunter2") == std::string::npos);
}

TEST_CASE("no two commands share a number, and only logins may come before a login")
{
    std::ifstream header(sourceFolder() + "/client/channel/codec/command_codes.h");
    // Matches whole lines only: a constant that is indented, split or followed by a comment is
    // passed over unchecked.
    const std::regex line(R"(inline constexpr int (\w+) = (\d+);)");
    std::map<int, std::string> names;
    std::smatch found;
    for (std::string text; std::getline(header, text);) {
        if (!std::regex_match(text, found, line))
            continue;
        const int code = std::stoi(found[2]);
        // The groups of found point into text, so they hold only until the next line is read.
        CAPTURE(found[1].str());
        // emplace() refuses a number that is already there.
        CHECK(names.emplace(code, found[1]).second);
        // LOGIN_C takes in LOGIN_CODE and LOGIN_CALLBACK_CODE but leaves out
        // ACT_CON_LOGIN_GET_AWARDS_CODE.
        const bool loginOrRegistration =
            std::regex_search(names[code], std::regex("LOGIN_C|_LAND_CODE|REGISTER"));
        // Fails both ways: for a login above 15 and for another command at or below it.
        CHECK((code <= 15) == loginOrRegistration);
    }
    // Had the file not opened or no line matched, the loop would have checked nothing and passed.
    CHECK_FALSE(names.empty());
}
