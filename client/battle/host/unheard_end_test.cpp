/*
 * Tests that the player gets home and can fight again however the server answers the end of a
 * battle, or if its answer is lost. The fixture makes a setup for each kind of battle, in part
 * from what the server says, and win() plays it to a victory on the screen. The first test runs a
 * table of kinds and troubles on the same player, so each row starts from what the earlier ones
 * left. The second turns to a start that the server declines.
 */
#include "client/battle/host/fight_world.h"
#include "client/battle/host/fighter_view_base.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/battle.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

/// Battles of each kind against nobody, whose end the server answers as the test says.
struct UnheardFixture : GameFixture {
    UnheardFixture() : GameFixture("full", {.stepsPerSecond = 6})
    {
        play({R"(server {"set": {"soldiers.20010": 20}})", "expect mirror"});
        ownPlayer().setEmbattleAndBuff(GameUser::battleFormation, {.army = {{39, 20010}}});
        play({"wait 0.5"});
    }

    Value answerTo(int command, const Value& data)
    {
        Value answer;
        // The reply fills `answer` while play() waits; without the wait an empty value would be
        // returned.
        Http::ask(command, data, {.reply = withSession([&](const Value& result) { answer = result; })});
        play({"wait 0.5"});
        return answer;
    }

    using Setup = std::shared_ptr<setFightWorld>;
    static Setup against(BattleType type, const Value& uid)
    {
        // With a single hp, the first blow that reaches the city decides the battle.
        return std::make_shared<setFightWorld>(type, Opponent{.uid = uid.toText(), .cityHp = 1});
    }
    Setup occupation()
    {
        return against(TYPE_OCCUPY, answerTo(ACT_SEARCH_SLAVE_CODE, Value::map())["oppUid"]);
    }
    Setup revenge()
    {
        const std::string report = concat(UID(), "h3");
        // The opponent is whoever the server names for this report; the setup then carries the
        // report's id and the mark of a revenge.
        const Value found = answerTo(ACT_REVENGE_BATTLE, Value::map({{"id", report}}));
        const Setup setup = against(TYPE_OCCUPY, found["oppPlayer"][0]["uid"]);
        setup->isRevenge = true;
        setup->report_id = report;
        return setup;
    }
    Setup revolt()
    {
        // The opponent is the player's owner, so the raid has to succeed and the client has to
        // hear of it before the id is read.
        play({R"(server {"raid": "falls"})", R"(server {"set": {"is_revolt": 1}})", "wait 3"});
        return against(TYPE_RESIST, ownPlayer().getOwnerId());
    }
    Setup stage(BattleType type)
    {
        const Setup setup = against(type, "active_1");
        setup->tid = 1;
        return setup;
    }
    Setup floor()
    {
        const Value town = answerTo(ACT_ENTER_HERO_TOWN_CODE, Value::map());
        // A difficulty is chosen only if none is set yet, so that this also works for a town
        // already entered. The wait below comes before the current floor is read.
        if (town["difficulty"] == HeroTownModel::noDifficulty)
            RpcCode::heroTownSelectDiffict(town["selectDifficulty"][0].toInt(), {});
        play({"wait 0.5"});
        return against(TYPE_HERO_TOWER, HeroTownModel::getInstance().getCurrentFloor());
    }

    /// Up to the moment when the server is to hear of the victory.
    void win(const Setup& setup)
    {
        app()->enterQvFightScene({.setup = setup});
        play({"until FighterViewBase"});
        // Called directly, in place of the formation phase, which would otherwise hand over the
        // setup. It also puts the battle on the stage, so the cast below has to come after it.
        battleHost()->loaded(setup);
        const auto& world = dynamic_cast<FightWorld&>(*battleHost()->stage());
        // Looks 600 times at most, 0.2 seconds apart, which makes 120 seconds. A battle without an
        // outcome by then fails at the first REQUIRE instead of hanging the test.
        for (int turn = 0; turn < 600 && !world.battle().outcome(); ++turn)
            play({"wait 0.2"});
        REQUIRE(world.battle().outcome());
        // A defeat would leave no victory for the server to book, and the rows below would test
        // nothing.
        REQUIRE(world.battle().outcome()->fightResult);
    }
};

} // namespace

TEST_CASE_FIXTURE(
    UnheardFixture,
    "whatever becomes of the end of a battle, he gets home, has what is booked, and fights again")
{
    constexpr const char* lost = R"(server {"lose": "ACT_END"})";
    constexpr const char* refused = R"(server {"fail": ["ACT_END", "fcec0027"]})";
    // The row that uses this code expects the code itself in the text, in brackets, where the
    // other refusal has a sentence of its own.
    constexpr const char* refusedNewly = R"(server {"fail": ["ACT_END", "fcec9876"]})";
    constexpr const char* fault = R"(server {"fail": ["ACT_END", "fcec0300"]})";
    constexpr const char* words = R"(server {"say": ["ACT_END", "Not now."]})";
    // `first` is ordered once and `always` fourteen times after it. A row that begins with `lost`
    // and goes on with a refusal therefore has a victory that is booked although the client is
    // told no, and `told` is what the player reads in the end.
    const struct {
        const char* name;
        std::function<Setup()> prepare;
        const char *first, *always; // what is lost has been booked
        const char* told;
    } kinds[] = {
        {"an occupation", [this] { return occupation(); }, lost, lost, "The server did not say"},
        {"a revenge", [this] { return revenge(); }, lost, refused, "Your data was out of date"},
        {"the training hall", [] { return against(TYPE_TRAIN, 1); }, lost, fault, "Something went wrong"},
        {"a duel", [] { return against(TYPE_PK, ownPlayer().getFriends()[0]); }, words, words, "Not now."},
        {"the summoner's trial", [this] { return stage(TYPE_ACTIVE_1); }, lost, refusedNewly, "(fcec9876)"},
        {"the exploration", [this] { return stage(TYPE_ACTIVE_2); }, lost, words, "Not now."},
        {"the hero town", [this] { return floor(); }, lost, refused, "Your data was out of date"},
        {"a revolt", [this] { return revolt(); }, fault, refused, "Your data was out of date"},
    };
    for (const auto& [name, prepare, first, always, told] : kinds) {
        CAPTURE(std::string(name));
        const Setup setup = prepare();
        // Ordered before the battle is won, so that the trouble is in place when its end is
        // reported.
        play({first});
        for (int times = 0; times < 14; ++times)
            play({always});
        win(setup);
        play({"gone FighterViewBase 400", "wait 0.4", concat("expect text ", told),
              R"(server {"calm": true})"});
        driver.order("tap btn_sure"); // words wait for it
        play({"wait 2", "expect mirror", "expect errors 0"});
        // An empty reason means that the next battle may begin, which the next row of the table
        // then does.
        CHECK(RpcCode::whyNoBattle().empty());
    }
    // The victory in the hero town has moved the player on to floor 2, though the answer to its
    // end was lost and refusals were set to follow.
    CHECK(HeroTownModel::getInstance().getCurrentFloor() == 2);
}

TEST_CASE_FIXTURE(UnheardFixture, "a start that is answered by mere words is not told as lost")
{
    const Setup setup = against(TYPE_TRAIN, 1);
    app()->enterQvFightScene({.setup = setup});
    // Set before loaded(), which starts the battle. The formation phase is on the screen until
    // then.
    play({"until FighterViewBase", R"(server {"say": ["ACT_START", "Not now."]})"});
    battleHost()->loaded(setup);
    play({"gone FighterViewBase 5", "wait 0.4", "expect text Not now."});
    // The words are shown without the band beside them.
    CHECK(sceneChild(TipLayer::bandTag) == nullptr);
}
