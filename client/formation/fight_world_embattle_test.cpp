#include "client/formation/fight_world_embattle.h"

#include "client/battle/models/set_fight_world.h"
#include "client/channel/codec/command_codes.h"
#include "client/formation/board_view.h"
#include "client/formation/rpc_formation.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/input/input.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::formation;

namespace
{

constexpr int64_t sword = 20001;

/// In the phase of a sample, with 40 swordsmen and nobody on the board.
struct PhaseFixture : GameFixture {
    explicit PhaseFixture(std::string player = "grown") : GameFixture(std::move(player)) {}

    void open(std::string_view sample = "formation_phase")
    {
        play({R"(server {"set": {"soldiers.20001": 40}})", concat("open ", sample), "until btn_start",
              "wait 2.1"});
        editor().load({});
        editor().list().showTab(Tab::Soldiers);
    }
    static FightWorldEmbattle& phase() { return dynamic_cast<FightWorldEmbattle&>(*battleHost()->stage()); }
    static FormationEditor& editor() { return phase().editor(); }
    static size_t placed() { return editor().draft().board().units().size(); }

    /// On the screen.
    static Point at(Cell cell)
    {
        const Rect grid = editor().boardView().boxOf(Grid::Army);
        return editor().boardView().toWorld(Point{grid.x + gridCW / 2.0f, grid.y + gridCH / 2.0f} +
                                            cell.corner());
    }
    static Point card(int64_t id)
    {
        Node& scroll = editor().ui().child("scroll");
        return scroll.children().front()->childByName(concat("card_", id))->worldBox().center();
    }
    void drag(Point from, Point to)
    {
        ask(concat("drag ", from.x, " ", from.y, " ", to.x, " ", to.y, " 0.1"));
    }
    void tap(Point point) { ask(concat("tap ", point.x, " ", point.y)); }
    /// Lifts the unit there and keeps the finger down beside the board.
    void liftAway(Cell cell)
    {
        theInput().press(0, at(cell));
        play({"wait 0.3"});
        theInput().move(0, at({-1, 3}));
        REQUIRE(count("FightMatrix") == 1);
    }
    void runCountdownOut() { phase().tick(100); }
};

} // namespace

TEST_CASE_FIXTURE(PhaseFixture, "five drags place forty soldiers, and the start saves them once")
{
    open();
    for (int column = 5; column < gridNW; ++column)
        drag(card(sword), at({column, gridNH}));
    CHECK(placed() == 40);
    CHECK(count("card_20001") == 0);

    play({"tap btn_start", "until FightWorld", "wait 0.5"});
    REQUIRE(sent(RpcCode::ACT_SAVE_ATK_ARMY).size() == 1);
    CHECK(sent(RpcCode::ACT_SAVE_ATK_ARMY)[0]["army"].size() == 40);
    CHECK(sent(RpcCode::ACT_EMBATTLE_STATUS_CODE).back()["player_state"] == 0);
}

TEST_CASE_FIXTURE(PhaseFixture, "who taps a card and then a square is told to drag")
{
    open();
    tap(at({3, 2}));
    CHECK_FALSE(sceneChild(TipLayer::bandTag));
    tap(card(sword));
    tap(at({3, 2}));
    CHECK(sceneChild(TipLayer::bandTag));
}

TEST_CASE_FIXTURE(PhaseFixture,
                  "a drag shows where it lands, arrows go on from there, and the bin takes one away")
{
    open();
    theInput().press(0, card(sword));
    theInput().move(0, at({-2, 3}));
    CHECK(count("seat") == 0);
    theInput().move(0, at({3, 2}) + Point{9, 9});
    CHECK(ask("find seat")["found"].size() == 1);
    theInput().release(0, at({3, 2}) + Point{9, 9});
    CHECK(editor().store().army == Army{{23, sword}});

    drag(at({2, 2}), at({-2, 2}));
    CHECK(placed() == 4);
    CHECK(textOf("card_20001/num") == "x36");

    tap(at({1, 2}));
    play({"wait 0.2", "tap btn_delate_item", "gone btn_delate_item"});
    CHECK(editor().store().army == Army{{20, sword}, {22, sword}, {23, sword}});

    // With fewer soldiers, only the last placed leaves.
    play({R"(server {"set": {"soldiers.20001": 2}})", "tap btn_change", "until SlaveSeekLayer",
          "gone SlaveSeekLayer"});
    CHECK(editor().store().army == Army{{22, sword}, {23, sword}});
    CHECK(count("\"Gorrak\"") == 0);
}

TEST_CASE_FIXTURE(
    PhaseFixture,
    "what a finger holds goes back when the touch is lost, at the back key, or when the time is over")
{
    open();
    drag(card(sword), at({3, 2}));
    for (const bool isByKey : {false, true}) {
        liftAway({3, 2});
        isByKey ? theInput().key(Key::Back) : theInput().cancelAll();
        CHECK(count("FightMatrix") == 0);
        CHECK(placed() == 1);
        theInput().release(0, {});
    }

    SUBCASE("a lifted unit") { liftAway({3, 2}); }
    SUBCASE("one from the list")
    {
        theInput().press(0, card(sword));
        theInput().move(0, at({5, gridNH}));
    }
    runCountdownOut();
    theInput().release(0, {});
    play({"until FightWorld"});
    CHECK(ownPlayer().getEmbattle() == Army{{23, sword}});
}

TEST_CASE_FIXTURE(PhaseFixture,
                  "an empty board at the end of the time offers another opponent only where one is")
{
    SUBCASE("an occupation; the search fails")
    {
        open();
        runCountdownOut();
        play({R"(server {"fail": ["ACT_SEARCH_SLAVE_CODE", "fcec0308"]})", "wait 0.5", "tap btn_sure",
              "wait 1"});
        runCountdownOut(); // it runs again
        play({"wait 0.5", "tap btn_cancel"});
    }
    SUBCASE("an occupation; he lacks the coins, and declines to buy them")
    {
        play({R"(server {"set": {"coin": 0}})", "expect mirror"});
        open();
        runCountdownOut();
        play({"wait 0.5", "tap btn_sure", "wait 0.5", "key back", "wait 0.5"});
        runCountdownOut();
        play({"wait 0.5", "tap btn_cancel"});
    }
    SUBCASE("a revolt")
    {
        open("formation_phase_new");
        runCountdownOut();
        play({"wait 0.5", "tap btn_sure", "expect sent ACT_SEARCH_SLAVE_CODE 0"});
    }
    play({"gone FighterViewBase", "wait 0.5", "expect sent ACT_SAVE_ATK_ARMY 0", "expect mirror"});
}

TEST_CASE_FIXTURE(PhaseFixture, "the battle and its countdown wait for a server that falls silent meanwhile")
{
    open();
    drag(card(sword), at({3, 2}));
    play({R"(server {"down": true})", "wait 5", "tap btn_start", "expect text The server does not answer."});
    runCountdownOut();
    CHECK(count("btn_start") == 1);
    play({R"(server {"down": false})", "wait 8", "tap btn_start", "until FightWorld"});
}

TEST_CASE_FIXTURE(PhaseFixture, "the countdown stands while something lies over the line-up")
{
    open();
    drag(card(sword), at({3, 2}));
    const Ref<AlertYesNo> question = AlertYesNo::create({.msg = "?"});
    runCountdownOut();
    question->remove();
    goShopBuy({.page = "boxes"});
    play({"until ShopView", "wait 0.5"});
    runCountdownOut();
    play({"wait 0.5", "key back", "gone ShopView"});
    CHECK(!battleHost()->isFightting());
    runCountdownOut();
    play({"until FightWorld"});
}

TEST_CASE_FIXTURE(PhaseFixture, "a formation whose save was refused is posted again at its next save")
{
    open();
    drag(card(sword), at({3, 2}));
    play({R"(server {"fail": ["ACT_SAVE_ATK_ARMY", "fcec0308"]})"});
    for (int time = 0; time < 3; ++time) {
        phase().saveFormation(2);
        play({"wait 0.5"});
    }
    std::string slots;
    for (const Value& save : sent(RpcCode::ACT_SAVE_ATK_ARMY))
        slots += save["id"].toText();
    CHECK(slots == "242");

    play({"wait 4", "tap btn_side", "wait 0.3", "tap btn_clean"});
    CHECK(placed() == 0);
    play({"tap btn_reset"});
    CHECK(placed() == 1);

    play({"wait 0.3", "tap btn_clean", "tap btn_start"});
    CHECK(!battleHost()->isFightting());
}

TEST_CASE_FIXTURE(GameFixture,
                  "a defence is taken when the server has it, and stays as it was when that refuses")
{
    const Army saved = ownPlayer().getDefArmy();
    const StoredFormation defence{{.army = {{4, saved.begin()->second}}}};
    play({R"(server {"fail": ["ACT_SETUPDEFARMY", "fcec0308"]})"});
    RpcCode::onSetDefArmy(defence, true);
    play({"wait 0.5", concat("expect text ", ConfigHelp::getTipStr("fcec0308"))});
    CHECK(ownPlayer().getDefArmy() == saved);

    RpcCode::onSetDefArmy(defence, true);
    play({"wait 0.5", "expect mirror"});
    CHECK(ownPlayer().getDefArmy() == defence.army);
}

TEST_CASE("a defence's buildings are the server's after a lost answer, also when nothing else has changed")
{
    GameFixture game("full");
    const int64_t tower = ownPlayer().getFightDefBuilds().at(0)->getBid();
    const bool replenishes = !ownPlayer().getIsAutoReplenish();
    const StoredFormation defence{{}, {{5, tower}}};
    RpcCode::onSetDefArmy({}, !replenishes);
    game.play({"wait 0.5", R"(server {"lose": "ACT_SETUPDEFARMY"})"});
    RpcCode::onSetDefArmy(defence, replenishes);
    game.play(
        {concat("until \"", ConfigHelp::getTipStr("defence_not_saved"), "\" 90"), "wait 1", "expect mirror"});
    CHECK(FormationCodec::listOf(ownPlayer().getDefBuilding()) == FormationCodec::listOf(defence.build));
    CHECK(ownPlayer().getIsAutoReplenish() == replenishes);
}

TEST_CASE("an activity's defence may be one building, and is there again the next time")
{
    PhaseFixture game("full");
    game.open("formation_phase_defence");
    game.play({"tap btn_3"});
    const int64_t building = game.editor().draft().offer(Piece::Kind::Building).at(0).piece.id;
    game.drag(game.card(building), game.at({gridNW + 1, 3}));
    game.play({"tap btn_start", "until FightWorld"});
    battleHost()->leave();
    game.play({"wait 1", "open formation_phase_defence", "until btn_start"});
    CHECK(game.editor().store().build.size() == 1);
}

TEST_CASE("the hero town lends twins of heroes and items, of which one goes along")
{
    PhaseFixture game("full");
    game.open("formation_phase_hero_town");
    game.editor().load({{.army = {{0, 40001}}, .buff = {56002}, .mutexHero = {40001}, .mutexBuff = {56002}}});
    const FormationDraft& draft = game.editor().draft();
    CHECK(draft.isLocked(Piece::unit(40001)));
    CHECK(draft.board().units().at(0).piece.level == 12);
    CHECK(draft.items()[0]->isHeroTown);
    game.play({"tap item1"});
    CHECK(game.editor().store().mutexBuff.empty());

    CHECK(!draft.canPlace(Piece::unit(40003)));
    game.play({R"(server {"clock": 30})", "expect mirror", "wait 2"});
    CHECK(draft.canPlace(Piece::unit(40003)));
}

TEST_CASE_FIXTURE(PhaseFixture,
                  "the tutorial shows the drag until its cells are covered, and locks the other tabs")
{
    play({R"(server {"set": {"soldiers.20001": 40}})", "expect mirror"});
    guideController().setStep(106);
    guideController().reset(GuideType::firstTrainingStage);
    open("formation_phase_training");
    play({"tap btn_1"});
    CHECK(editor().list().tab() == Tab::Soldiers);
    play({"until FightMatrix 3"});
    theInput().press(0, card(sword));
    theInput().move(0, at({3, 3}));
    theInput().cancelAll();
    play({"until FightMatrix 3"}); // shown again after a lost touch
    for (int column = 6; column < gridNW; ++column)
        drag(card(sword), at({column, gridNH}));
    play({"wait 0.5"});
    play({"wait 1"});
    CHECK(count("FightMatrix") == 0);
}
