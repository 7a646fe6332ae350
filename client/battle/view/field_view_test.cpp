/*
 * Tests the battle's view with a real stage, stepping it as the game would. The fixture starts a
 * battle and waits for its sheets, and the cases then compare what the view shows with what the
 * rules say, step by step. Others count what a battle leaves behind, or check looks, sounds and
 * flight paths without running a battle at all. Helpers that read events must be called after each
 * step, before the next one replaces them.
 */
#include "client/battle/view/field_view.h"

#include "client/battle/view/battle_assets.h"
#include "client/battle/view/fight_item_view.h"
#include "client/battle/view/flight.h"
#include "client/battle/view/shown_battle.h"
#include "client/runtime/session/setting_model.h"
#include "client/tables/check/figure_check.h"
#include "engine/anim/figure.h"
#include "engine/census.h"
#include "engine/draw/sprite.h"
#include "tests/game_fixture.h"

using namespace qv;
using battle::Side;

namespace
{

struct FieldFixture : GameFixture {
    FieldFixture() : GameFixture("new")
    {
        for (const auto& city : theStage().scene()->children())
            city->setTimeScale(0); // what comes and goes there is not to be counted
    }

    ShownBattle& begin(battle::BattleStart start)
    {
        ShownBattle& shown = theStage().scene()->add(create<ShownBattle>(std::move(start)), 100);
        // Loading is spread over steps, so the stage must run until it is done; the cases can then
        // take the views for granted.
        while (!shown.isLoaded)
            run.step();
        return shown;
    }

    /// The player's units against those of the same nation, each by their cells.
    static battle::BattleStart duel(const std::map<int, int>& mine, const std::map<int, int>& theirs)
    {
        // The attacker's entries carry 20 and the defender's 1, and the city has just 50 hit
        // points. The first case relies on this tilt, as it names the winner beforehand.
        battle::BattleStart start{.kind = TYPE_TRAIN};
        for (const auto& [cell, id] : mine)
            start.attacker.formation[cell] = {id, 20};
        for (const auto& [cell, id] : theirs)
            start.defender.formation[cell] = {id, 1};
        start.defender.cityHp = 50;
        return start;
    }

    template <class Event>
    static std::vector<Event> eventsOf(const ShownBattle& shown)
    {
        // Copies are returned, so that a caller may keep them while the battle goes on.
        std::vector<Event> found;
        for (const battle::Event& event : shown.battle.events())
            if (const Event* wanted = std::get_if<Event>(&event))
                found.push_back(*wanted);
        return found;
    }

    static std::array<size_t, 4> census()
    {
        // One array, so that two moments can be compared whole with ==.
        return {Counted<Living::Node>::count(), Counted<Living::Action>::count(),
                Counted<Living::Listener>::count(), Counted<Living::Texture>::count()};
    }
};

// The figure is the first child of the avatar. For a unit without one the cast to a reference
// throws, and the test fails there.
Figure& figureOf(FightItemView& view) { return dynamic_cast<Figure&>(*view.avatar().children().front()); }

// The unit must be in the field, since the result of the search is used as found. It goes by
// trueAward, so both duellists can be told apart although they share an id.
const battle::Unit& firstOf(const battle::Field& field, int id, Side side)
{
    return **std::ranges::find_if(
        field.units(), [&](const auto* unit) { return unit->id == id && unit->trueAward == side; });
}

} // namespace

TEST_CASE_FIXTURE(FieldFixture, "a blow is seen when it lands, the fallen go, and the winners cheer")
{
    const battle::BattleStart start = duel({{39, 20001}}, {{39, 20001}});
    ShownBattle& shown = begin(start);
    const battle::Unit& winner = firstOf(shown.battle, 20001, Side::attacker);
    const battle::Unit& loser = firstOf(shown.battle, 20001, Side::defender);
    FightItemView& view = *shown.view->viewOf(winner.serial);
    std::vector<int> swung, landed;
    int step = 0;
    // The figure reports the hit in its clip while the stage steps, so the number noted is that of
    // the running step.
    figureOf(view).onEvent = [&](const std::string&, const std::string&) { swung.push_back(step); };

    for (; !shown.battle.outcome(); ++step) {
        const float before = view.position().x;
        run.step();
        for (const battle::Struck& struck : eventsOf<battle::Struck>(shown))
            if (struck.unit == &winner)
                landed.push_back(step);
        // The view must stand exactly where the rules put the unit, without smoothing or lag.
        REQUIRE(view.position() == winner.position);
        // A unit that moved in this step may not be seen standing.
        if (view.position().x != before)
            REQUIRE(view.clip() != "stop");
    }
    // Enough blows to make the comparison mean something. The next line guards the index into
    // swung, as a last swing may not have landed yet.
    REQUIRE(landed.size() > 2);
    REQUIRE(swung.size() >= landed.size());
    // Blow by blow, the picture may be one step early or late: a swing seen in step 40 may land in
    // 39, 40 or 41.
    for (size_t blow = 0; blow < landed.size(); ++blow)
        CHECK(std::abs(swung[blow] - landed[blow]) <= 1);

    // The same start is fought again without a view. Equal clocks show that watching does not
    // change the battle.
    battle::Battle unseen(start);
    playOut(unseen);
    CHECK(unseen.clock() == shown.battle.clock());
    // Longer than the fallen need to fade and be removed, so the loser's view must have gone.
    run.wait(2);
    CHECK(view.clip() == "idle");
    CHECK(!shown.view->viewOf(loser.serial));
}

TEST_CASE_FIXTURE(FieldFixture, "a battle has all its sheets before it begins, and leaves nothing behind")
{
    const auto fight = [this](double seconds) {
        battle::BattleStart start = duel({{9, 20005}, {28, 40001}, {68, 20004}}, {{9, 20006}});
        start.defences.buildings = {{.row = 2, .id = 10022}};
        ShownBattle& shown = begin(std::move(start));
        // Counted after loading and before the first step, as the base for both checks below.
        const size_t loaded = thePictures().textureCount(), placed = shown.battle.units().size();
        size_t most = 0;
        while (shown.battle.clock() < seconds && !shown.battle.outcome()) {
            run.step();
            // The highest count is kept, since a sheet that came late and left again would not
            // show at the end.
            most = std::max(most, thePictures().textureCount());
        }
        CHECK(most == loaded);
        // Tells whether units joined in mid-battle. Without any, the check of the sheets would not
        // cover those of late arrivals.
        const bool othersCame = shown.battle.units().size() > placed;
        shown.remove();
        // One more step after the removal, before anything is counted.
        run.step();
        return othersCame;
    };
    const size_t inTheCity = thePictures().textureCount();
    CHECK(fight(15));
    CHECK(thePictures().textureCount() == inTheCity);
    // The base is taken after the first battle, so what is made once and kept does not count as a
    // leak.
    const auto afterOne = census();
    // Nineteen more battles: one of 6 seconds, the others of 0.1, which are left almost as soon as
    // they begin. Anything lost per battle would add up.
    for (int battle = 1; battle < 20; ++battle)
        fight(battle == 1 ? 6 : 0.1);
    CHECK(census() == afterOne);
}

TEST_CASE_FIXTURE(FieldFixture, "the voices of the player's items are loaded with the battle")
{
    const battle::Battle fight(duel({{39, 20001}}, {{39, 20001}}));
    const std::vector<std::string> sounds = assetsOf(fight, {}, {.skills = {31000}}).sounds;
    // Exactly once, so a sound that is named twice fails as well.
    CHECK(std::ranges::count(sounds, "item/skill/31000_voice") == 1);
}

TEST_CASE_FIXTURE(FieldFixture, "units are told apart, and marked as the player has chosen")
{
    constexpr int human = 0, orc = 2;
    const struct {
        UnitLook look;
        const char* figure;
    } looks[] = {{{.id = 20001, .ownNation = human}, "battle_Soldier001"},
                 {{.id = 20001, .isMine = false, .ownNation = human}, "rival_Soldier001"},
                 {{.id = 20201, .isMine = false, .ownNation = human}, "battle_Soldier201"},
                 {{.id = 20201, .isMine = false, .ownNation = orc}, "rival_Soldier201"},
                 {{.id = 20001, .isMine = false, .ownNation = orc}, "battle_Soldier001"},
                 {{.id = 40301, .isMine = false, .ownNation = orc}, "rival_Hero301"},
                 {{.id = battle::wallId}, ""}};
    // A foe wears the rival figure where his id and the player's nation pair up: 20001 with human,
    // 20201 with orc. Otherwise he keeps the common one, and a wall has none.
    for (const auto& [look, figure] : looks)
        CHECK(qv::figureOf(look) == figure);

    Node& grid = theStage().scene()->add(create<Node>(), 100);
    FightItemView& archer = grid.add(create<FightItemView>(UnitLook{.id = 20005, .level = 17}));
    archer.setFightPos({400, 300});
    CHECK(archer.childByName("level_bg")->children().front()->shownText() == "17");
    SettingModel::getInstance().setSettingData("battle_level_value", 0);
    // The level is the same, but setting it again makes the view read the changed setting.
    archer.setLevel(17);
    CHECK(!archer.childByName("level_bg"));
    CHECK(dynamic_cast<Sprite&>(*archer.childByName("lv_sign")).picture() == "soldier_lv6.png");

    const auto side = [&] { return dynamic_cast<Sprite&>(*archer.childByName("side")).picture(); };
    CHECK(side() == "fight_side_mine.png");
    archer.setAward(false); // charmed
    // The archer is still the player's own; the disc shows for whom it fights now.
    CHECK(side() == "fight_side_foe.png");

    archer.addArea(grid);
    // The archer, its reach and its seat: the marks lie beside it in the grid, not inside it.
    CHECK(grid.children().size() == 3);
    archer.remove();
    run.step();
    // Leaving the scene must take the two marks along.
    CHECK(grid.children().empty());
}

TEST_CASE_FIXTURE(FieldFixture, "missiles fly by their kind and by how far they have to go")
{
    const struct {
        const char* name;
        int shooter;
        float targetX;
        bool isStraight, rises;
    } cases[] = {{"an arrow in an arc", 20005, 400, false, true},
                 {"a boulder in an arc", 20004, 500, false, true},
                 {"an orb straight", 20006, 400, true, false},
                 {"an arrow at the next man", 20005, 140, false, false}};
    for (const auto& one : cases) {
        CAPTURE(one.name);
        battle::Unit shooter(one.shooter), target(20001);
        shooter.position = {100, 0};
        target.position = {one.targetX, 0};
        target.award = Side::defender;
        const FlightPath path = flightPath(shooter, target);
        CHECK(path.isStraight == one.isStraight);
        // Rising means more than 10 pixels above the start at 0.6 of the way. The same archer
        // shoots an arc over 300 pixels and stays flat over 40.
        CHECK((path.at(0.6f).y > path.from.y + 10) == one.rises);
        CHECK(path.at(1).distance(aimPoint(shooter, target)) < 0.01f);
    }

    // Without any figures the check of the data names each that is missing.
    const Value clips = Value::list({Value::map({{"name", "attack"}, {"frames", Value::list({"a", "b"})}})});
    // The table holds one figure with one clip of two frames and no hit in it, enough to draw each
    // kind of fault once.
    const auto faults = missingClips(Value::map({{"rival_Hero001", Value::map({{"clips", clips}})}}));
    for (const char* fault : {"there is no figure battle_Soldier001", "rival_Hero001 has no clip skill2",
                              "rival_Hero001 does not hit in the middle of its attack"})
        CHECK(std::ranges::count(faults, fault) == 1);
}
