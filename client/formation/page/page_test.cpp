/*
 * Plays whole journeys through the formation pages against a test server: editing, saving,
 * copying, reading, fighting and the two guides. HomeFixture opens the pages by script and drags
 * units with real touches, while the checks compare the editor's draft, the player's record and
 * the commands sent. Many cases start the player again at the end, to show that the server holds
 * the result and not just the running client.
 */
#include "client/channel/codec/command_codes.h"
#include "client/formation/board_view.h"
#include "client/formation/fight_world_embattle.h"
#include "client/formation/page/fight_world_embattle_view.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/screen/scene_child.h"
#include "client/tables/config_help.h"
#include "engine/input/input.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::formation;
using ConfigHelp::getTipStr;

namespace
{

constexpr int64_t sword = 20001;

/// In the city, with 20 idle swordsmen.
struct HomeFixture : GameFixture {
    explicit HomeFixture(std::string player = "grown") : GameFixture(std::move(player)) { setSwords(20); }

    void setSwords(int count)
    {
        // Changes the stock on the server's side, so it reaches the client as news would in play,
        // and then expects both to agree.
        play({concat(R"(server {"set": {"soldiers.20001": )", count, "}}"), "expect mirror"});
    }
    void openOverview() { play({"open formations", "until DefencePanel", "wait 0.4"}); }
    void edit() { play({"tap btn_edit", "until btn_leave", "wait 2"}); }
    void confirm() { play({"tap buttons/btn_save", "gone FightWorldEmbattleView", "wait 0.5"}); }
    void expectText(const Value& key) { play({concat("expect text ", getTipStr(key))}); }

    // The page counts first. Without one the editor is that of the battle's stage, and the cast to
    // a reference throws if the stage is of another type.
    static FormationEditor& editor()
    {
        if (auto* page = sceneChildOfType<FightWorldEmbattleView>())
            return page->editor();
        return dynamic_cast<FightWorldEmbattle&>(*battleHost()->stage()).editor();
    }
    static Point at(Cell cell, Grid grid = Grid::Army)
    {
        const Rect box = editor().boardView().boxOf(grid);
        // Half a cell is added to the corner, so {2, 3} gives the middle of that cell. Cells
        // outside the grid work as well, and give points beside it.
        return editor().boardView().toWorld(Point{box.x + gridCW / 2.0f, box.y + gridCH / 2.0f} +
                                            cell.corner());
    }
    void place(int64_t id, Point to)
    {
        Node& list = *editor().ui().child("scroll").children().front();
        // Finds cards of the list that is showing, so a tab such as btn_3 has to be tapped before
        // a building is placed.
        const Point from = list.childByName(concat("card_", id))->worldBox().center();
        ask(concat("drag ", from.x, " ", from.y, " ", to.x, " ", to.y, " 0.1"));
    }
    /// At the rear of the defence, where the sample player has nobody.
    void strengthenDefence()
    {
        edit();
        place(sword, at({gridNW - 1, gridNH}));
        // Makes sure that the drag did something, or the cases that drop the change would prove
        // nothing.
        REQUIRE(editor().store().army != ownPlayer().getDefArmy());
    }
    void openRead()
    {
        play({"open formation_phase", "until btn_start", "wait 2.1", "tap btn_side", "wait 0.3",
              "tap btn_read", "wait 0.5"});
    }
};

} // namespace

TEST_CASE_FIXTURE(HomeFixture,
                  "an attack edited at home is the same when read, fought with and after a restart")
{
    openOverview();
    play({"tap btn_atk", "tap item_2"});
    edit();
    // Starts from an empty board, so the count below does not depend on what the player had saved.
    editor().load({});
    // A drop at row gridNH, just past the last row, sets 8 soldiers at once. With the single one
    // at {2, 3} that makes the 9 required below.
    place(sword, at({7, gridNH}));
    place(sword, at({2, 3}));
    const Army edited = editor().store().army;
    REQUIRE(edited.size() == 9);
    confirm();
    CHECK(count("item_2/unit") == 9);

    // Saves a second time without a change. The count of sent commands has to stay at 1.
    edit();
    confirm();
    play({"expect sent ACT_SAVE_ATK_ARMY 1", "tap btn_close", "gone FightWorldView"});

    // Reads the formation by another way, in a battle, where it must match what was edited at
    // home.
    play({"tap btn_battle", "until btn_search", "wait 0.6", "tap btn_search", "until btn_start",
          "gone SlaveSeekLayer", "wait 2", "tap btn_side", "wait 0.3", "tap btn_read", "wait 0.5",
          "tap item_2", "gone FightReadView"});
    CHECK(editor().store().army == edited);
    play({"tap btn_start", "until btn_goon 240", "player again", "until GameWorldController",
          "gone LoadingView"});
    CHECK(ownPlayer().getEmbattle(2) == edited);
    // Without a number it is the formation last fought with, which has to outlast the restart too.
    CHECK(ownPlayer().getEmbattle() == edited);
}

TEST_CASE_FIXTURE(HomeFixture, "an attack that could not be saved is sent again when the server answers")
{
    openOverview();
    play({"tap btn_atk", "tap item_3"});
    edit();
    place(sword, at({2, 3}));
    // The save fails while the server is down. After its return nothing is tapped: the waiting
    // command has to go out by itself, and once.
    play({R"(server {"down": true})", "tap buttons/btn_save",
          concat("until \"", getTipStr(1497), " ", getTipStr(2232), "\" 90"), R"(server {"down": false})",
          "wait 30", "expect sent ACT_SAVE_ATK_ARMY 1", "player again", "until GameWorldController"});
    // Cell {2, 3} is stored under 32.
    CHECK(ownPlayer().getEmbattle(3) == Army{{32, sword}});
}

TEST_CASE_FIXTURE(HomeFixture,
                  "an attack whose save was refused says why, and is posted again at its next save")
{
    openOverview();
    play({"tap btn_atk", "tap item_3"});
    edit();
    place(sword, at({2, 3}));
    play({R"(server {"fail": ["ACT_SAVE_ATK_ARMY", "fcec0308"]})"});
    confirm();
    expectText("fcec0308");
    play({"wait 4.5"}); // the toast takes touches
    // Counted after the refusal, so that the next save must add exactly one.
    const size_t posted = sent(RpcCode::ACT_SAVE_ATK_ARMY).size();
    edit();
    confirm();
    // Nothing was edited in between, and an unchanged formation is normally not posted. The
    // refusal has to make the difference.
    REQUIRE(sent(RpcCode::ACT_SAVE_ATK_ARMY).size() == posted + 1);
    CHECK(readArmy(sent(RpcCode::ACT_SAVE_ATK_ARMY).back()["army"]) == Army{{32, sword}});
}

TEST_CASE_FIXTURE(HomeFixture, "a defence that is not saved costs no soldier, whatever ends its page")
{
    // Each subcase runs the test from the top and ends its page in its own way. The checks at the
    // end are shared: 20 swords in stock and the old defence.
    const Army saved = ownPlayer().getDefArmy();
    openOverview();
    SUBCASE("untouched: no question")
    {
        edit();
        play({"key back"});
    }
    SUBCASE("a unit removed: a question")
    {
        edit();
        editor().load({});
        // The first question is cancelled and the page must stay, or the second tap on btn_leave
        // would find nothing.
        play({"tap btn_leave", "wait 0.4", "tap AlertYesNo/btn_cancel", "wait 0.4", "tap btn_leave",
              "wait 0.4", "tap btn_sure"});
    }
    SUBCASE("a delta, then a forced close")
    {
        strengthenDefence();
        setSwords(3);
        play({"wait 0.1"});
        // More swords stand on the board than the 3 that the server now reports. What is left
        // counts as 0 and does not go below it.
        CHECK(editor().draft().left(Piece::unit(sword)) == 0);
        // Back to 20, which the shared check at the end expects.
        setSwords(20);
        runningView()->closeAllPopView();
    }
    SUBCASE("refused")
    {
        strengthenDefence();
        const Army edited = editor().store().army;
        play({R"(server {"fail": ["ACT_SETUPDEFARMY", "fcec0308"]})", "tap buttons/btn_save", "wait 0.5"});
        expectText("fcec0308");
        CHECK(editor().store().army == edited); // nothing has to be placed again
        play({"wait 4.5", "tap btn_leave", "wait 0.4", "tap btn_sure"});
    }
    play({"gone FightWorldEmbattleView 1", "expect user soldiers.20001 20", "expect mirror"});
    CHECK(ownPlayer().getDefArmy() == saved);
}

TEST_CASE("a defence is the one that the server has, also when the answer is lost and after a restart")
{
    // Made by hand and not as the case's fixture, because it needs the player "full" instead of
    // the default.
    HomeFixture game("full");
    game.openOverview();
    game.edit();
    game.editor().load({});
    game.place(sword, game.at({3, gridNH}));
    game.play({"tap btn_3"});
    game.place(game.editor().draft().offer(Piece::Kind::Building).at(0).piece.id,
               game.at({0, 5}, Grid::Buildings));
    const StoredFormation edited = game.editor().store();
    REQUIRE(edited.build.size() == 1);
    // The drop at row gridNH filled 8 cells of the army. The building stands in its own grid and
    // is not counted.
    CHECK(game.textOf("ttf_grids_num").starts_with("8/"));
    const bool replenished = ownPlayer().getIsAutoReplenish();
    // Flips the replenishing as well, so that the save carries three changes: army, building and
    // this switch.
    game.play({"tap btn_checkbox/sign", "tap buttons/btn_save", "wait 0.4"});
    game.expectText("fight_not_active");

    SUBCASE("answered") { game.play({"tap btn_sure", "wait 1"}); }
    SUBCASE("lost")
    {
        // The server takes the command but its answer does not arrive, so the client says that it
        // was not saved.
        game.play({R"(server {"lose": "ACT_SETUPDEFARMY"})", "tap btn_sure",
                   concat("until \"", getTipStr("defence_not_saved"), "\" 90"), "wait 4.5", "tap btn_leave",
                   "gone FightWorldEmbattleView 1"}); // without a question: the server has it
    }
    // 8 soldiers and 1 building.
    CHECK(game.count("DefencePanel/unit") == 9);
    game.expectText("buzhen_1000");
    game.play({"expect mirror", "player again", "until GameWorldController", "gone LoadingView"});
    CHECK(ownPlayer().getDefArmy() == edited.army);
    CHECK(FormationCodec::listOf(ownPlayer().getDefBuilding()) == FormationCodec::listOf(edited.build));
    CHECK(ownPlayer().getIsAutoReplenish() != replenished);
}

TEST_CASE_FIXTURE(HomeFixture, "the overview copies all of an attack but its name, and renames by Enter only")
{
    // Attack 1 gets an item and attack 2 is emptied, so an item found in attack 2 later can have
    // come from the copy alone.
    ownPlayer().setEmbattleAndBuff(1, {.buff = {56002}});
    ownPlayer().setEmbattleAndBuff(2, {});
    openOverview();
    play({"tap btn_atk", "tap item_2/edit_bg", "key ctrl+a", "type Riders of dawn", "key enter", "wait 0.3"});
    // "Riders of dawn" is cut to its first 8 characters, the space included.
    CHECK(ownPlayer().getAtkFormation(2).name == "Riders o");
    // "Lost" is typed without Enter, so a tap elsewhere brings the old name back. The copy is
    // refused with a message, as attack 2 is empty.
    play({"tap item_2/edit_bg", "key ctrl+a", "type Lost", "tap item_2", "tap btn_copy"});
    expectText(3200);
    CHECK(textOf("item_2/edit_bg") == "Riders o");

    play({"wait 4", "tap item_1", "tap btn_copy"});
    // The tab of the defence is gone while a target is being chosen.
    CHECK(count("btn_def") == 0);
    play({"tap item_2", "wait 0.5", "expect mirror", "tap btn_city", "until btn_use"});
    CHECK(ownPlayer().getAtkFormation(2).buff == std::vector<int64_t>{56002});
    CHECK(ownPlayer().getAtkFormation(2).name == "Riders o");
}

TEST_CASE_FIXTURE(HomeFixture,
                  "reading asks when soldiers are missing, and an empty place can only be saved to")
{
    setSwords(3);
    // Five swords are saved and 3 are idle, so 5 - 3 = 2 show as missing.
    ownPlayer().setEmbattleAndBuff(1, {.army = {{0, sword}, {1, sword}, {2, sword}, {3, sword}, {4, sword}}});
    ownPlayer().setEmbattleAndBuff(3, {});
    openRead();
    const Army before = editor().store().army;
    CHECK(count("item_1/missing") == 2);
    // Two ways that must leave the board as it was: saying no to the question, and choosing the
    // empty place.
    play({"tap item_1", "wait 0.4", "tap AlertYesNo/btn_cancel", "gone FightReadView 1", "tap btn_read",
          "wait 0.5", "tap item_3", "gone FightReadView 1"});
    expectText(3222);
    CHECK(editor().store().army == before);
    play({"wait 4.5"});

    play({"tap btn_read", "wait 0.5", "tap item_1", "wait 0.4", "tap btn_sure", "gone FightReadView 1",
          "tap btn_save", "wait 0.5", "tap item_3", "wait 0.5"});
    // The 3 idle swords go to the first cells in order, 0, 1 and 2, and the places that stayed
    // empty are not saved.
    CHECK(ownPlayer().getEmbattle(3) == Army{{0, sword}, {1, sword}, {2, sword}});
}

TEST_CASE_FIXTURE(HomeFixture, "the defence's chest opens for enough keys only")
{
    play({R"(server {"set": {"def_box_key": 0}})", "expect mirror"});
    openOverview();
    // With 0 keys the tap must send no command. With 1000 the chest opens, and some of the keys
    // are spent.
    play({"tap box", "wait 4.5", "expect sent ACT_OPEN_DEF_KEYBOX_CODE 0",
          R"(server {"set": {"def_box_key": 1000}})", "expect mirror", "tap box", "until CommonGemBoxView 3",
          "expect mirror"});
    CHECK(ownPlayer().getDefBoxKey() < 1000);
}

TEST_CASE_FIXTURE(HomeFixture, "a card tells of what is pressed, explains its types and makes way for a drag")
{
    play({"open formation_phase", "until btn_start", "wait 2.1", "tap btn_2", "tap card_20001"});
    CHECK(textOf("info_tip/ttf_name") == SoldierModel(sword).getName());
    play({"tap atype_atk", "until FightInfoTipView 1", "tap info_tip/ttf_name", "gone FightInfoTipView 1"});
    CHECK(count("bg_enemy") == 0);

    // A spot on the opponent's side of the board. The card then tells of his unit and shows the
    // background for enemies.
    const Point enemy = editor().boardView().toWorld({740, 20});
    play({concat("tap ", enemy.x, " ", enemy.y)});
    CHECK(textOf("info_tip/ttf_name") == SoldierModel(20201).getName());
    CHECK(count("bg_enemy") == 1);

    // Pressed and moved without letting go, since the card has to close as soon as the drag
    // begins. cancelAll lifts the finger without a drop.
    theInput().press(0, editor().list().cardOf(Piece::unit(sword))->worldBox().center());
    theInput().move(0, at({3, 3}));
    CHECK(count("info_tip") == 0);
    theInput().cancelAll();
}

TEST_CASE_FIXTURE(HomeFixture, "a name that was refused is posted with the formation's next save")
{
    // Refuses the post of the name. The later save of the army has to carry the name along, which
    // the restart then proves.
    play({R"(server {"fail": ["ACT_SAVE_ATK_ARMY", "fcec0308"]})"});
    ownPlayer().setNameEmbattle(2, "Riders");
    play({"wait 1"});
    ownPlayer().setEmbattleAndBuff(2, {.army = {{0, sword}}});
    play({"wait 1", "player again", "until GameWorldController", "gone LoadingView"});
    CHECK(ownPlayer().getAtkFormation(2).name == "Riders");
}

TEST_CASE("the guide to keys leads on from a defence that is full early, and ends in the city")
{
    HomeFixture game("full");
    // Puts the guide at its start, as if the overview had yet to point at the edit button.
    ownPlayer().arrayNotProductGuideStep = KeyGuide::atOverview;
    game.openOverview();
    game.edit();
    // This player's defence is full already, so the count is explained and the save button follows
    // without a unit being placed.
    for (const char* key : {"yindao_1018", "yindao_1019"})
        game.play({concat("until \"", getTipStr(key), "\" 8")});
    game.confirm();
    // The save that ends the guide does not lead back to the overview.
    CHECK(game.count("FightWorldView") == 0);
}

TEST_CASE("the tutorial lets the defence be confirmed once a building stands")
{
    HomeFixture game("full");
    // Takes the buildings off the defence, so that the list has one to offer.
    ownPlayer().setBuildDefArmy({});
    guideController().setStep(101);
    guideController().reset(GuideType::dragTower);
    gotoQvEmbattle({.isAward = false});
    // The block that the finger carries shows that the arrow has come.
    game.play({"until FightMatrix 4"});
    const int64_t building = game.editor().draft().offer(Piece::Kind::Building).at(0).piece.id;
    // Dropped left of the army's grid, where no building can stand: the step does not move on, and
    // the button stays hidden.
    game.place(building, game.at({-3, 3}));
    CHECK(game.count("btn_save") == 0);
    game.place(building, game.at({0, 3}, Grid::Buildings));
    CHECK(game.count("btn_save") == 1);
    CHECK(guideController().isInStep(GuideType::confirmDefence));
}
