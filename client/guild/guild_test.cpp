/*
 * Tests the guild's models through what the server sends: a loaded record, pushed notices and
 * replies. The cases feed JSON through the fixture, then compare the models' counts and the
 * requests sent. Times in the data are chosen close to 1700000000, so that gifts and wars end
 * exactly where a case needs it.
 */
#include "client/channel/codec/command_codes.h"
#include "client/guild/guild.h"
#include "client/guild/models/own_guild.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::RpcCode;

namespace
{

// Of the five requests for help only the first counts: the second is the player's own (1001), the
// third is full, the fourth already has his help, and the last lacks its fields. With a
// sociaty_gift_cd of 100, gift 2 ends at 1700000000 and is left out, while gift 1 has a second
// left.
constexpr const char* member = R"({
    "con_login_num": 20, "donate_num": 7,
    "mySociaty": {"sid": 12, "memberList": [{"uid": 1001, "job": 2}, {"uid": 123}]},
    "sociaty_help": {"data": [
        {"uid": 5, "maxNum": 2, "list": [6]}, {"uid": "1001", "maxNum": 2, "list": []},
        {"uid": 5, "maxNum": 1, "list": [6]}, {"uid": 5, "maxNum": 9, "list": ["1001"]}, {"uid": 5}]},
    "sociaty_info": {"sid": 12, "technology": {"102": {"level": 2}, "107": {"level": 5}},
        "sociaty_gift": {"sociaty_gift_cd": 100,
            "sociaty_gift": [{"guid": 1, "time": 1699999901}, {"guid": 2, "time": 1699999900},
                             {"guid": 3, "time": 1700000000}],
            "sociaty_gift_rare": [{"guid": 4, "time": 1700000000}]}}})";

} // namespace

TEST_CASE_FIXTURE(FeatureFixture,
                  "the record fills the guild, and leaving it forgets all but the player's own")
{
    load(member);
    CHECK(guild().getCanCountryHelpNum() == 1);
    // Gifts 1 and 3 of the common kind and the rare gift 4.
    CHECK(guild().getCanGetGiftNum().all == 3);
    // The record says 20, but the model gives back 10.
    CHECK(guild().getLoginDayNum() == 10);
    CHECK(me().technologyEffect("102") == 0.08);
    CHECK(guild().getTechnologyIdLevel("107").effect == 20); // above its levels
    CHECK(sociatyModel().checkSameSociaty("123"));
    CHECK(sociatyModel().job() == 2);

    guild().refreshGiftData(GiftKind::common, 3);
    // Gift 3 is taken, so gift 1 remains.
    CHECK(guild().getCanGetGiftNum().common == 1);

    me().setSociaty(0);
    CHECK(guild().getCanCountryHelpNum() == 0);
    CHECK(guild().getCanGetGiftNum().all == 0);
    CHECK(guild().getTechnologyIdLevel("102").level == 0);
    CHECK_FALSE(sociatyModel().checkSameSociaty("123"));
    // The number of donations is the player's own and outlasts the guild.
    CHECK(guild().getDonateNum() == 7);
}

TEST_CASE_FIXTURE(FeatureFixture,
                  "a notice of admission brings the guild, and then the names of strangers' gifts")
{
    me().setSociaty(0);
    push(PushId::guildNotice, "[1]");
    CHECK(sent() == concat(ACT_SOCKET_RETURN_CODE, R"({"data_type":[1]})"));
    reply(R"({"sociatyInfo": {"sid": 40, "memberList": [{"uid": 8}], "sociaty_gift": {"sociaty_gift_cd": 100,
        "sociaty_gift": [{"uid": "8", "time": 1700000000}, {"uid": 9, "time": 1700000000}]}}})");
    CHECK(me().getMySociatyId() == 40);
    CHECK(guild().getCanGetGiftNum().common == 2);
    // Uid 8 is a member, though the gift has it as text and the member list as a number. Only 9 is
    // a stranger whose name must be asked for.
    CHECK(sent().find(R"(["9"])") != std::string::npos);
    reply(R"({"9": {"name": "Ida"}})");
    CHECK(guild().getNoMemberGiftName()["9"]["name"] == "Ida");

    // A kind of gift that is not mentioned keeps what it had.
    guild().setTotalGiftData(json(R"({"sociaty_gift_rare": []})"));
    CHECK(guild().getCanGetGiftNum().common == 2);
    guild().setTotalGiftData(json(R"({"sociaty_gift": ""})"));
    CHECK(guild().getCanGetGiftNum().common == 0);
}

TEST_CASE_FIXTURE(FeatureFixture, "of the frequent notices only every tenth is followed")
{
    std::string followed;
    for (int notice = 1; notice <= 31; ++notice) {
        push(PushId::guildNotice, "[7]");
        if (!sent().empty()) {
            followed += concat(notice, " ");
            // The reply clears the request; otherwise sent() would still be filled at the next
            // notice, which would be counted as followed too.
            reply("{}");
        }
    }
    CHECK(followed == "11 21 31 ");
}

TEST_CASE_FIXTURE(FeatureFixture, "the end of a guild war is fetched and told once")
{
    sociatyModel().initData(json(R"({"sid": 12, "warBeginTime": 1700000002, "warEndTime": 1700000005})"));
    // After 3.5 seconds the war has begun (at 2) but not ended (at 5), and nothing may be sent
    // yet.
    wait(3.5);
    CHECK(sociatyModel().war().hasBegun);
    CHECK(sent() == "");
    // At 7.5 seconds the end has passed. The reply carries no war times, and the last wait shows
    // that no second fetch follows.
    wait(4);
    reply(R"({"sid": 12})");
    CHECK(runningView()->childByTag(TipLayer::bandTag));
    wait(3);
    CHECK(sent() == "");
}
