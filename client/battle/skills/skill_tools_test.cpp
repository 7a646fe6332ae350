/*
 * Plays the battle tools with a simulated finger and checks what is hit, what is spent and which
 * messages appear. The fixture sets up a seer with one skill, two potions and one scroll against
 * twenty swordsmen, and lets energy gather. Points on tools are looked up by node name, points on
 * the field are converted to the screen, and each finger step is followed by a short wait so that
 * the game can react. The set of units hit is then compared with the set that was marked while
 * aiming.
 */
#include "client/battle/rules/fight_item.h"
#include "client/battle/skills/played_battle.h"
#include "client/battle/view/fight_item_view.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"
#include "client/tables/config_help.h"
#include "engine/input/input.h"
#include "engine/store/key_value_store.h"
#include "tests/game_fixture.h"

#include <set>

namespace qv
{
namespace
{

using battle::Side;

constexpr int seer = 40202, swampBreath = 30012;
constexpr int potion = 56003, scroll = 56201;

/// A battle in which nobody walks, against two rows of swordsmen. It notes whom skills hit.
class StillBattle : public PlayedBattle
{
public:
    using PlayedBattle::PlayedBattle;

    // The flag is set before the step, and again in each frame, so that units which joined
    // meanwhile stand still too. Events are read after the step that may have produced them.
    void update(double seconds) override
    {
        for (const battle::Unit* unit : battle.units())
            battle.unit(unit->serial)->undo = true;
        PlayedBattle::update(seconds);
        for (const battle::Event& event : battle.events())
            if (const auto* hit = std::get_if<battle::SkillHit>(&event))
                hits.insert(hit->unit->serial);
    }

    std::set<int> hits;
};

struct Tools : GameFixture {
    Tools()
    {
        battle::BattleStart start{.kind = TYPE_TEST, .items = {{potion, 2}, {scroll, 1}}};
        start.attacker.formation[30] = {seer, 10, {{swampBreath, 1}}};
        start.attacker.formation[0] = {20001, 1};
        // Cells 30 to 49 give twenty enemies, enough for an area to catch several and still miss
        // some.
        for (int cell = 30; cell < 50; ++cell)
            start.defender.formation[cell] = {20001, 25};
        shown = &runningView()->add(create<StillBattle>(std::move(start)), Layer::belowDialogs);
        // Energy grows with battle time, so each test starts with some in hand to play the card.
        while (hand().energy < 4.1)
            play({"wait 0.2"});
    }

    const battle::Hand& hand() const { return shown->battle.hand(); }
    Point middleOf(std::string_view name)
    {
        // Takes the first match, so the name has to lead to the wanted node first.
        const Value found = ask(concat("find ", name))["found"][0];
        const auto number = [&](const char* field) { return static_cast<float>(found[field].toReal()); };
        return Rect{number("x"), number("y"), number("w"), number("h")}.center();
    }
    Point onScreen(Point field) const { return shown->view->getFightLand().toWorld(field); }

    void press(Point at) { finger(&Input::press, at); }
    void move(Point to) { finger(&Input::move, to); }
    void release(Point at) { finger(&Input::release, at); }
    // Press, move and release have the same signature, so one helper serves all three, always with
    // finger 0. The wait lets a frame see the step before the next one comes.
    void finger(void (Input::*does)(int, Point), Point at)
    {
        (theInput().*does)(0, at);
        play({"wait 0.1"});
    }

    std::set<int> grey() const
    {
        std::set<int> serials;
        for (const battle::Unit* unit : shown->battle.units())
            if (const FightItemView* view = shown->view->viewOf(unit->serial); view && view->isAimedAt())
                serials.insert(unit->serial);
        return serials;
    }
    void expectToast(const Value& key) { ask(concat("expect text ", ConfigHelp::getTipStr(key))); }

    StillBattle* shown = nullptr;
};

} // namespace

TEST_CASE_FIXTURE(Tools, "both ways of aiming hit just those who were grey, with cards and with scrolls")
{
    for (const bool usesPad : {false, true}) {
        // The second pass goes on in the same battle: the button switches the way of aiming, and
        // the wait lets the card recover and energy return.
        if (usesPad)
            play({"tap btn_change", "wait 10"});
        // There is only one scroll, so it is used in just one of the two passes.
        for (const char* name : usesPad ? std::vector{"hero1", "buff1"} : std::vector{"hero1"}) {
            CAPTURE(name);
            CAPTURE(usesPad);
            press(middleOf(name));
            // The pad is looked up after the press, as it is on the screen only during an aim.
            const Point to = usesPad ? middleOf("skill_shape/bar") + Point{18, 0} : onScreen({760, 180});
            move(to);
            // The marks must be read before the release, which clears them.
            const std::set<int> marked = grey();
            release(to);
            CHECK(grey().empty());
            play({"wait 2.2"});
            CHECK((marked.size() > 2 && marked.size() < 20));
            // The exchange also empties the set, so the next tool starts with no hits from this
            // one.
            CHECK(std::exchange(shown->hits, {}) == marked);
        }
    }
}

TEST_CASE_FIXTURE(Tools, "an aim that is given up costs nothing")
{
    // Presses a tool, lets `way` lead the finger and say where it is lifted, then checks that
    // nothing was spent and no sign of the aim is left. Energy may have grown in the meantime,
    // hence not less rather than equal.
    const auto abandon = [this](const char* tool, std::function<Point()> way) {
        CAPTURE(tool);
        const double energy = hand().energy;
        play({"wait 0.3"}); // a toast keeps touches away for a moment
        press(middleOf(tool));
        CHECK(count("fightGrid") == 1);
        const Point end = way();
        release(end);
        CHECK(hand().energy >= energy);
        // The scroll is the last item in the hand.
        CHECK(hand().items.back().count == 1);
        CHECK(grey().empty());
        CHECK(count("fightGrid") + count("cancel_sign") + count("skill_shape") == 0);
    };
    const auto over = [this](Point first, Point last) {
        move(first);
        move(last);
        return last;
    };
    // First way: the aim starts on the field and is dropped far above it, which brings a toast.
    for (const char* tool : {"hero1", "buff1"})
        abandon(tool, [&] { return over(onScreen({760, 180}), onScreen({760, 400})); });
    expectToast(1482);

    play({"wait 0.3", "tap btn_change"});
    // In pad aiming, lifting the finger where it came down gives the aim up, and so does lifting
    // it on the cancel sign.
    for (const char* tool : {"hero1", "buff1"})
        abandon(tool, [&] { return middleOf(tool); });
    for (const char* tool : {"hero1", "buff1"})
        abandon(tool, [&] { return over(middleOf(tool) + Point{20, 30}, middleOf("cancel_sign")); });

    // The back key ends the aim instead of asking whether to leave, and the release that follows
    // must do nothing.
    abandon("hero1", [&] {
        const Point end = over(middleOf("hero1") + Point{10, 30}, middleOf("hero1") + Point{20, 30});
        play({"key back"});
        CHECK(count("AlertYesNo") == 0);
        return end;
    });

    // The hero falls while his skill is being aimed, so the aim ends without the finger.
    abandon("hero1", [&] {
        const Point end = over(middleOf("hero1") + Point{10, 30}, middleOf("hero1") + Point{20, 30});
        shown->battle.heroes(Side::attacker).front()->attacked({.amount = 1e6});
        play({"wait 0.1"});
        return end;
    });
    expectToast(3422);
}

TEST_CASE_FIXTURE(Tools, "cards and items tell why they cannot be used, and what they do")
{
    press(middleOf("item1"));
    play({"until CommonTipView 1.2"});
    release(middleOf("item1"));
    play({"wait 0.1"});
    CHECK(textOf("item1/ttf_num") == "x2"); // who reads does not drink
    // The second tap falls into the rest after the first, so two taps use only one potion.
    play({"tap item1", "tap item1", "wait 0.1"});
    CHECK(textOf("item1/ttf_num") == "1");
    // The rest has already begun to run, but a started second counts as whole.
    CHECK(textOf("item1/ttf_cd") == "25");

    const Point card = middleOf("hero1"), enemy = onScreen({760, 180});
    ask(concat("drag ", card.x, " ", card.y, " ", enemy.x, " ", enemy.y));
    // The first tap comes during the card's rest; two seconds later that is over, and the missing
    // energy is the reason given.
    play({"wait 0.1", "tap hero1", "expect text The skill is not ready yet.", "wait 2", "tap hero1"});
    expectToast("fight_cd_not_enough");
    play({"wait 0.3"});

    press(card);
    play({"until CommonTipView 1.2"});
    release(card);
    CHECK(count("CommonTipView") == 0);

    ask(concat("drag ", middleOf("buff1").x, " ", middleOf("buff1").y, " ", enemy.x, " ", enemy.y));
    play({"tap buff1", "expect text The scroll is not ready yet."});
    CHECK(textOf("buff1/ttf_num") == "0");
}

TEST_CASE("automatic play stays off for a beginner, whatever the device remembers")
{
    // The stored flag asks for automatic play, yet a beginner's tap on the button brings only the
    // message and the hand stays manual.
    GameFixture game("new");
    theStore().setFlag("isAutoBattle", true);
    const auto& shown = runningView()->add(create<PlayedBattle>(sampleHand()), Layer::belowDialogs);
    game.play({"until btn_auto", "wait 0.4", "tap btn_auto",
               "expect text Clear training stage 10 to unlock this."});
    CHECK_FALSE(shown.battle.hand().isAuto);
}

} // namespace qv
