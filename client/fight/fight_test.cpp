/*
 * Plays the hub, its search for opponents and the battle calls through a scripted game: orders tap
 * and wait as a player would, while "server" orders set the game's data or make a named request
 * fail. The checks then read texts on the screen, counts of sent requests and the player's model.
 * What the server is told before the hub opens is what its pages start with, so the order of the
 * steps matters. The last case needs no running game, as it only encodes and decodes a replay.
 */
#include "base/codec.h"
#include "client/battle/battle.h"
#include "client/battle/rpc_fight.h"
#include "client/channel/codec/command_codes.h"
#include "client/fight/fight.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct HubFixture : GameFixture {
    // Waits for SlaveView, so it serves only where the hub opens on its slave page.
    void openHub() { play({"tap btn_battle", "until SlaveView", "wait 1"}); }
    void search() { play({"tap btn_search/button", "wait 0.3"}); }
};

} // namespace

TEST_CASE_FIXTURE(HubFixture, "a search that fails gives the page back, and its counters go on")
{
    openHub();
    play({R"(server {"fail": ["ACT_SEARCH_SLAVE_CODE", "fcec0350"]})"});
    search();
    // This time the search is answered, with a robot, and a different request is refused, so the
    // page must also come back from a search that broke off elsewhere.
    play({"gone SlaveSeekLayer 2.5",
          R"(server {"opponent": "robot", "fail": ["ACT_TRAINING_MATHINE_DATE_CODE", "fcec0350"]})"});
    search();
    play({"gone SlaveSeekLayer 2.5"});
    CHECK(battleScreen() == nullptr);

    // The chest costs 50 keys: 100 are held, the tap on btn_box leaves 50, and the counter must
    // follow to 50/50 although two searches failed before it.
    CHECK(textOf("ttf_keys") == "100/50");
    play({"tap btn_box", "wait 1", "expect user box_key 50"});
    CHECK(ask("tree SlaveView").toText().find("50/50") != std::string::npos);
}

TEST_CASE_FIXTURE(HubFixture,
                  "nobody is searched for without troops or coins, or before the shield is warned of")
{
    ownPlayer().guide_info.erase("1008");
    play({R"(server {"set": {"coin": 199}})"});
    openHub();
    // The shield ends 9000 seconds after the server's present time, so it still stands at both
    // searches.
    ownPlayer().setProtectedTime(SERVERTIME() + 9000);
    search();
    play({"until AlertYesNo", "tap btn_sure", "until TrainingTroopsTip", "key back", "wait 0.5"});
    search();
    CHECK(count("AlertYesNo") == 0); // he was warned once
    // Agreeing to the shield question leads only to the next check, so neither search may have
    // reached the server.
    play({"until TrainingTroopsTip", "expect sent ACT_SEARCH_SLAVE_CODE 0"});
}

TEST_CASE_FIXTURE(HubFixture,
                  "hourly keys are fetched when the clock jumps over their time, and after a refusal")
{
    openHub();
    // 3700 seconds are an hour and 100 seconds, enough to pass one hourly time; the request that
    // follows is refused.
    play({R"(server {"clock": 3700, "fail": ["ACT_GET_SLAVE_BOX_CODE", "fcec0300"]})"});
    RpcCode::onResultShareSuccess(); // any answer sets the clock
    // The new keys must show within 6 seconds, 100 + 10 = 110. The requests are counted again 8
    // seconds later: the total of 3 shows that asking stops once the keys have come.
    play({"wait 3", "expect sent ACT_GET_SLAVE_BOX_CODE 2", R"(until "110/50" 6)", "wait 8",
          "expect sent ACT_GET_SLAVE_BOX_CODE 3"});
    CHECK(textOf("btn_key/ttf") == "10/200");
}

TEST_CASE_FIXTURE(HubFixture,
                  "keys that a battle brings show when they have flown in; leaving one frees the counter")
{
    using namespace GameEvent;
    openHub();
    dispatchEvent(GAME_QV_START_EMBATTLE);
    // The model holds 115 at once, but the counter stays at 100 while the 15 new keys fly, which
    // is what the check after 1.5 seconds catches.
    ownPlayer().setBoxKey(115);
    dispatchEvent(EVENT_FIGHT_CLOSE);
    dispatchEvent(EVENT_QV_BATTLE_NORMAL_EXIT);
    play({"wait 1.5", "expect sound award/add_key"});
    CHECK(textOf("ttf_keys") == "100/50");
    play({R"(until "115/50" 1)"});

    // This battle is left without EVENT_FIGHT_CLOSE and without new keys. Were the counter still
    // held back from the start of the battle, the 65 set next would not show at once.
    dispatchEvent(GAME_QV_START_EMBATTLE);
    dispatchEvent(EVENT_QV_BATTLE_NORMAL_EXIT);
    ownPlayer().setBoxKey(65);
    CHECK(textOf("ttf_keys") == "65/50");
}

TEST_CASE_FIXTURE(HubFixture,
                  "before a limit of the day cuts what a prisoner has earned, he is asked, and told which")
{
    // 7300 seconds are a little over two hours, in which the prisoner earns what the limits below
    // can cut.
    play({R"(server {"capture": 2})", R"(server {"clock": 7300})", "expect mirror"});
    openHub();
    play({"tap cage_1", "until btn_collect", "wait 0.5"});
    const GameUser& me = ownPlayer();
    // What is left of the day's two limits decides the question: nothing of either asks cage_1015,
    // only the keys short asks cage_cut_keys, only the experience short asks cage_cut_exp. The 10
    // in the last row shows that a limit need not be used up to cut something.
    const struct {
        int64_t keysLeft, expLeft;
        const char* question;
    } cases[] = {{0, 0, "cage_1015"}, {0, 9999, "cage_cut_keys"}, {9999, 10, "cage_cut_exp"}};
    for (const auto& [keysLeft, expLeft, question] : cases) {
        // The server keeps what was already awarded and not what is left, so the rest is taken
        // from the maximum: 10 left means maximum - 10 awarded. Going back instead of agreeing
        // leaves the reward in the cage for the next row.
        play({concat(R"(server {"set": {"player_slave.award_key_num": )", me.slave_key_max - keysLeft,
                     R"(, "player_slave.award_exp_num": )", me.slave_exp_max - expLeft, "}}"),
              "expect mirror", "tap btn_collect", "until AlertYesNo",
              concat("expect text ", ConfigHelp::getTipStr(question)), "wait 0.5", "key back", "wait 0.5"});
    }
    // The limits of the last row still hold, 9999 keys and 10 experience, so agreeing now gives a
    // reward that was cut.
    play({"tap btn_collect", "until AlertYesNo", "wait 0.5", "tap AlertYesNo/btn_sure", "until RewardView",
          "expect text Daily limit"});
    CHECK(count("\"Storage is full\"") == 0);
}

TEST_CASE_FIXTURE(HubFixture, "an idle player is told of his empty cages until he touches the page")
{
    openHub();
    // With the second that openHub waits, about 28 seconds pass without a hint; it must then come
    // within 5 more.
    play({"wait 27"});
    CHECK(count("hint") == 0);
    play({"until hint 5", "tap layout_gift_tip", "gone hint 0.2"});
}

TEST_CASE_FIXTURE(GameFixture, "the hub remembers its tab, but not the activities while they are closed")
{
    // Goes back after reading the title, so that each call builds a new hub and PlayTab::last can
    // only come from what the session remembers.
    const auto titleOn = [&](PlayTab tab, bool force = false) {
        openPlayHub(tab, force);
        play({"wait 0.3"});
        const std::string title = textOf("header/ttf_title");
        play({"key back", "gone PlayInterfaceView"});
        return title;
    };
    // Without any training stage the activities count as closed.
    play({R"(server {"set": {"training.stage_info": {}}})"});
    CHECK(titleOn(PlayTab::training) == "Training Hall");
    CHECK(titleOn(PlayTab::last) == "Training Hall");
    // `force` opens the closed activities, and the hub remembers that tab. The next opening has no
    // force, so it falls back to the slave page, whose title is "Capture".
    CHECK(titleOn(PlayTab::activities, true) == "Explore");
    CHECK(titleOn(PlayTab::last) == "Capture");
}

TEST_CASE_FIXTURE(GameFixture, "a conquest counts once against the shield, and a defeat does not")
{
    // Runs search, start and end of a battle as bare requests. Each wait lets an answer arrive
    // before the next request needs it, and before `found` and `battle`, which the callbacks hold
    // by reference, go out of scope.
    const auto fight = [&](bool isWon) {
        Value found, battle;
        RpcCode::onRequestSearchSlaveHandle(withSession([&](const Value& answer) { found = answer; }));
        play({"wait 0.2"});
        const Value army = Value::list({20005, 20005});
        RpcCode::startBattleHandle(Value::map({{"status", 0}, {"uid", found["oppUid"]}, {"army", army}}),
                                   withSession([&](const Value& id) { battle = id; }), {});
        play({"wait 0.2"});
        RpcCode::endBattleHandle(Value::map({{"battleId", battle}, {"result", isWon}, {"attarmy", army}}), {},
                                 {}, {}, 0);
        play({"wait 0.2", "expect mirror"});
    };
    fight(true);
    fight(false);
    // Two battles were fought, but only the won one may count against the shield and bring a
    // slave.
    CHECK(ownPlayer().getDeductNumRaw() == 1);
    CHECK(ownPlayer().getSlaveUids().size() == 1);
}

TEST_CASE("a replay comes down as it went up; what is damaged or swells without end is refused")
{
    // The name mixes characters beyond ASCII with a space, plus, slash and equals sign, which URL
    // and base64 coding treat specially; 2.5 shows that fractions survive.
    const Value replay = *parseJson(R"({"baseInfo": {"def": {"name": "青叶 +/="}}, "atk": [1, 2.5]})");
    // encodeReplay gives a URL-encoded text while decodeReplay expects it decoded, so urlDecode
    // stands for the way through the server.
    const std::string stored = urlDecode(RpcCode::encodeReplay(replay));
    CHECK(*RpcCode::decodeReplay(stored) == replay);
    CHECK_FALSE(RpcCode::decodeReplay(stored.substr(0, 20)).ok());
    // Spaces before a number are valid JSON, so only the size of 17,000,001 bytes can be the
    // reason to refuse this one; deflated, it is tiny.
    CHECK_FALSE(RpcCode::decodeReplay(base64Encode(zlibDeflate(std::string(17'000'000, ' ') + "1"))).ok());
}
