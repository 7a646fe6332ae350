/*
 * Checks the mail window through scripted steps on a running game, then looks at the node tree,
 * the requests sent and the mail model. The revenge test raises the battle events itself, so no
 * battle has to be fought. The report test needs no window: it passes hand-made values to
 * readReports().
 */
#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/social/mail/report.h"
#include "client/social/models/mail_box_model.h"
#include "engine/layout/find_below.h"
#include "tests/feature_fixture.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::RpcCode;

TEST_CASE_FIXTURE(GameFixture, "the mailbox reads, claims and deletes the mail that is chosen")
{
    play({"open mail_letters", "until btn_award"});
    CHECK(sent(ACT_MAIL_GET_READ_CODE).size() == 1); // the newest
    CHECK(MailBoxModel::getInstance().getMailSign() == 2);

    play({"tap btn_award", "until RewardView", "wait 1", "tap RewardView/bg/btn", "gone RewardView"});
    CHECK(count("receive_icon") == 1);
    CHECK(count("btn_award") == 0);
    CHECK(findBelow(*runningView(), "node_listView")->opacity() < 255); // its gifts are gone

    play({"tap \"News from the roads\"", "tap btn_delate", "gone Loading"});
    CHECK(textOf("bg_mail/title_bg/ttf_name") == "The harvest feast"); // the next older one
    CHECK(count("mail_tip") == 0);
}

TEST_CASE_FIXTURE(GameFixture, "only the attack that was answered is marked as avenged")
{
    play({"open mail_defence", "until btn_defense"});
    // The number of attacks that can be answered comes from the game's data, so the checks below
    // compare with this count.
    const size_t open = count("btn_defense");
    const auto endBattle = [](Value end) {
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_END, std::move(end));
    };
    // Neither end may count: the first names no report and the second is marked invalid, so
    // changeRevenge() returns early on both.
    endBattle(Value::map({{"isOcc", true}}));
    endBattle(Value::map({{"report_id", concat(UID(), "h3")}, {"invalid", 1}}));
    CHECK(count("btn_defense") == open);
    endBattle(Value::map({{"report_id", concat(UID(), "h3")}}));
    play({"wait 0.1"});
    CHECK(count("btn_defense") == open - 1);

    // A battle row holds one btn_tip, so this counts rows. The game end empties the kept lists,
    // and the rows in view must survive the next battle end.
    const size_t inView = count("btn_tip");
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_BATTLE_GAME_END);
    endBattle(Value::map({{"report_id", concat(UID(), "h9")}})); // a second one from the same list
    play({"wait 0.1"});
    CHECK(count("btn_tip") == inView);
}

TEST_CASE_FIXTURE(FeatureFixture, "what a report of a battle offers")
{
    constexpr int64_t week = 7 * 24 * 3600;
    const auto report = [](const Value& fields) { return readReports(Value::list({fields})).at(0); };
    const int64_t now = SERVERTIME();
    // A replay is kept for a week, the last second included: an age of 604800 seconds still passes
    // and 604801 does not.
    CHECK(report(Value::map({{"time", now - week}, {"is_record", true}})).hasReplay);
    CHECK_FALSE(report(Value::map({{"time", now - week - 1}, {"is_record", true}})).hasReplay);
    CHECK_FALSE(report(Value::map({{"time", now}})).hasReplay);

    CHECK(report(Value::map({{"strike_back", 0}})).revenge == Report::possible);
    CHECK(report(Value::map({{"strike_back", 0}, {"status", 16}})).revenge == Report::none);
    CHECK(report(Value::map({{"strike_back", 7}})).revenge == Report::none);
    CHECK(report(Value::map()).revenge == Report::none);
    CHECK(report(Value::map()).player.name == "Unknown Lord");
}

TEST_CASE_FIXTURE(GameFixture,
                  "the gifts of all mail are claimed at once, and asked about when his stores are full")
{
    // The first btn_sure agrees to claim everything, the second to claim although the stores are
    // full. The request may go out only after the second, hence the counts 0 and 1.
    play({R"(server {"set": {"coin": 99000000, "wood": 99000000}})", "open mail_letters", "wait 0.6",
          "tap btn_collect", "until AlertYesNo", "wait 0.5", "tap btn_sure", "wait 0.8",
          "expect text Your stores have no room for all of this.", "expect sent ACT_MAIL_REWARD_ALL_CODE 0",
          "tap btn_sure", "until RewardView", "expect sent ACT_MAIL_REWARD_ALL_CODE 1"});
}
