/*
 * Tests the effects of a battle, from casts and status marks to the preloaded sheets and the hints
 * of the tutorial. The fixture offers a stage of three layers for casts and an avatar that bears
 * marks; its tests start effects there, let time run with wait() and then look at the nodes that
 * remain. Other tests read the tables of looks directly and compare them with fixed numbers. Many
 * name rows or looks by id, so a change of that data can break them.
 */
#include "client/battle/effects/field_effects.h"
#include "client/battle/effects/guide_hooks.h"
#include "client/battle/effects/skill_base.h"
#include "client/battle/hud/hp_bar.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/skills/cast_timing.h"
#include "client/tables/config_help.h"
#include "client/tables/effects/cast_looks.h"
#include "client/tables/effects/status_looks.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"
#include "engine/draw/pictures.h"
#include "tests/player_fixture.h"

using namespace qv;
using battle::Side;

namespace
{

// Counts all nodes below this one, without the node itself. With `shownOnly`, a hidden child is
// left out together with its whole subtree, even if nodes in there are visible by themselves.
size_t countBelow(const Node& node, bool shownOnly = false)
{
    size_t count = 0;
    for (const auto& child : node.children())
        if (child->visible() || !shownOnly)
            count += 1 + countBelow(*child, shownOnly);
    return count;
}

// The order of the fields matters: `layers` is built from `stage` and `marks` from `avatar`, and
// members are initialised in the order in which they are declared.
struct EffectsFixture : PlayerFixture {
    Node& stage = scene().add(create<Node>());
    EffectLayers layers{stage.add(create<Node>()), stage.add(create<Node>()), stage.add(create<Node>())};
    Node& avatar = scene().add(create<Node>());
    StatusMarks marks{{avatar}};

    // The three layers are nodes below the stage too, so without effects this gives 3 - 3 = 0.
    size_t onStage() const { return countBelow(stage) - 3; }
    bool isMarked() const { return countBelow(avatar, true) > 0; }
};

} // namespace

TEST_CASE_FIXTURE(EffectsFixture, "every cast ends for both sides, wherever it is aimed, and leaves nothing")
{
    int ends = 0;
    for (const CastLook& look : castLooks())
        for (const CastShow& where :
             {CastShow{.at = {1270, 10}}, CastShow{.isAttacker = false, .at = {300, 200}}}) {
            // The area is 120 wide with the target in its middle: for x = 1270 it runs from 1210
            // to 1330.
            const CastShow show{look.name, true, where.isAttacker, where.at, {where.at.x - 60, 0, 120, 90}};
            announceCast(layers, show, 1);
            SkillBase& cast = playCastEffect(layers, show);
            // Assigning a callback drops the one that the cast came with, so that one is copied
            // into the new one first and runs after the count.
            cast.callback = [&ends, remove = cast.callback] {
                ++ends;
                remove();
            };
        }
    // Has to outlast the longest cast. Each look is cast once per side, hence two ends for each.
    wait(3.6, 0.1);
    CHECK(ends == 2 * std::ssize(castLooks()));
    CHECK(onStage() == 0);
}

TEST_CASE_FIXTURE(EffectsFixture,
                  "a cast marks the area that the rules hit, and its end takes only its own parts")
{
    const SkillRow& earthsplitter = tableOf<SkillRow>().at(30011);
    SkillBase& first = playCastEffect(layers, castShowOf(earthsplitter, {400, 180}, Side::defender));
    const Rect hit = battle::castArea(earthsplitter, {400, 180}, Side::defender);
    const Rect mark = layers.floor->childByName(effect::areaMark)->box();
    CHECK(mark.center().distance(hit.center()) < 1);
    CHECK(mark.width == doctest::Approx(hit.width).epsilon(0.05));
    CHECK(first.scaleX() == -1);

    // Both casts use the same names for their parts. Once the first is removed, the name must
    // still find a part, and it must be the one at 800, not one left over at 400.
    playCastEffect(layers, castShowOf(earthsplitter, {800, 180}, Side::attacker));
    first.remove();
    REQUIRE(layers.floor->childByName("stt341"));
    CHECK(layers.floor->childByName("stt341")->position().x == 800);
}

TEST_CASE_FIXTURE(EffectsFixture, "the fire dragon flies as the rules say, and ends beyond the field")
{
    // A reference that turns empty when the node is removed, which the last check relies on.
    const NodeRef dragon =
        playCastEffect(layers, castShowOf(tableOf<SkillRow>().at(30018), {900, 90}, Side::defender));
    wait(0.7);
    CHECK(dragon->position().x == 900);
    // 1.3 seconds in all. The tolerance is relative, so roughly 255 to 353 passes.
    wait(0.6);
    CHECK(dragon->position().x == doctest::Approx(300).epsilon(0.15));
    wait(0.4);
    CHECK(!dragon);
}

TEST_CASE("no two classes lead with the same figure")
{
    std::map<std::string_view, std::string_view> shownBy;
    // try_emplace() leaves an existing entry alone, so a second look that leads with the same
    // figure gets the name of the first back and fails. A cast look and a status look of the same
    // name may share their figure.
    const auto claim = [&](std::string_view look, const auto& parts) {
        if (!parts.empty())
            CHECK(shownBy.try_emplace(parts.front().figure, look).first->second == look);
    };
    Random random;
    for (const CastLook& look : castLooks())
        claim(look.name, look.allParts({.random = random}));
    for (const StatusLook& look : statusLooks())
        claim(look.name, look.parts);
}

TEST_CASE("a row of bolts reaches the far edge")
{
    Random random;
    // One part is taken off the count. The same start at x = 300 gives different numbers for the
    // two sides, so the length of the row depends on the side.
    const auto bolts = [&](bool isAttacker) {
        return findCastLook("skl012")->allParts({300, isAttacker, random}).size() - 1;
    };
    CHECK(bolts(true) == 8);
    CHECK(bolts(false) == 5);
}

TEST_CASE("a mark is held for its period, and for its least time")
{
    struct Case {
        const char* look;
        double period, hold;
    };
    // For "stt028" a period of 4 is held for 0.8 less, 3.2, while 1.5 would leave 0.7 and is
    // raised to 1. Likewise "fanji" gets 9.2 out of 10, but 7 instead of 6.7 out of 7.5. For
    // "stt318" a period of 0 is a case of its own: it gives 4, though 0.5 gives 0.5.
    for (const auto& [look, period, hold] :
         {Case{"stt028", 4, 3.2}, Case{"stt028", 1.5, 1}, Case{"fanji", 10, 9.2}, Case{"fanji", 7.5, 7},
          Case{"stt069", 6, 5.6}, Case{"stt101", 3, 3}, Case{"stt101", 1, 1.8}, Case{"stt067", 9, 1.6},
          Case{"stt318", 0, 4}, Case{"stt318", 0.5, 0.5}}) {
        CAPTURE(look);
        CHECK(findStatusLook(look)->holdFor(period) == doctest::Approx(hold));
    }
}

TEST_CASE_FIXTURE(EffectsFixture, "marks do not pile up over many periods, and all end, also the second time")
{
    const auto showAll = [&] {
        for (const StatusLook& look : statusLooks())
            marks.show(look.name, {2, 2, 2});
    };
    showAll();
    // Hidden nodes count here too, so marks that were made again and only hidden would show up in
    // the comparison below.
    const size_t made = countBelow(avatar);
    for (int use = 0; use < 2; ++use) {
        for (int period = 0; period < 6; ++period) {
            wait(0.5, 0.1);
            showAll();
        }
        CHECK(countBelow(avatar) == made);
        CHECK(avatar.childByName("stt318")->children()[0]->position().y == 15); // one bob
        CHECK(isMarked());
        // Long enough for all marks to run out. The second round then shows them again on the same
        // avatar.
        wait(8, 0.1);
        CHECK(!isMarked());
        // No mark may leave the avatar itself displaced.
        CHECK(avatar.position() == Point{});
    }
}

TEST_CASE_FIXTURE(EffectsFixture, "a mark follows the status that showed it last")
{
    const StatusRow &shortStun = tableOf<StatusRow>().at(60015), &longStun = tableOf<StatusRow>().at(60005);
    marks.show(shortStun, {0.5, 0, 0.5});
    // The long stun takes over the mark. The short one would be over after 0.5 seconds, and its
    // end() must no longer touch the mark, which therefore still shows after 5 seconds.
    marks.show(longStun, {6, 6, 6});
    marks.end(shortStun);
    wait(5, 0.1);
    CHECK(isMarked());
    marks.end(longStun);
    wait(0.3, 0.1);
    CHECK(!isMarked());

    marks.show(longStun, {6, 6, 6});
    // Unlike after end(), no time passes before the check: this has to hide the mark at once.
    marks.onHideStatusItems();
    CHECK(!isMarked());
}

TEST_CASE_FIXTURE(EffectsFixture,
                  "a cure shows its ring only in the first period, and a named figure wins over a class")
{
    const auto ring = [&] {
        return avatar.childByName("BuffHpAdd")->childByName("anim_qv_zl_cure")->shown();
    };
    // The numbers are span, remaining time and full time. Here 10 - 9.97 = 0.03 seconds have
    // passed, within the first span of 2; below it is 10 - 7.97 = 2.03, just past it.
    marks.show("BuffHpAdd", {2, 9.97, 10});
    CHECK(ring());
    marks.show("BuffHpAdd", {2, 7.97, 10});
    CHECK(!ring());

    StatusRow status;
    status.className = {"stt028"};
    status.timelineName = {"fs_huoyan", "stt118"};
    marks.show(status, {2, 4, 4});
    CHECK(!avatar.childByName("stt028"));
    CHECK(avatar.childByName("stt118")->z() == -1);
    wait(3.9, 0.1);
    CHECK(avatar.childByName("fs_huoyan")->visible());
    wait(0.5, 0.1);
    CHECK(!isMarked());
}

TEST_CASE_FIXTURE(EffectsFixture, "the sheets of a hero are all that his skills show")
{
    for (const HeroRow& hero : tableOf<HeroRow>()) {
        CAPTURE(hero.key);
        Node& holder = scene().add(create<Node>());
        bool isLoaded = false;
        thePictures().preload(holder, effectSheets({static_cast<int>(hero.number)}),
                              [&] { isLoaded = true; });
        // Loading ends in the callback, so time has to run until then; textures counted earlier
        // would be too few.
        while (!isLoaded)
            wait(0.1);
        const size_t textures = thePictures().textureCount();
        for (const int skill : hero.skills)
            playCastEffect(layers, castShowOf(tableOf<SkillRow>().at(skill), {500, 180}, Side::attacker));
        size_t most = 0;
        // Looks at every step and keeps the peak, since a texture could come and go while the
        // casts run. One that the preloaded sheets lack would raise the peak above `textures`.
        for (; onStage() > 0; wait(0.1, 0.1))
            most = std::max(most, thePictures().textureCount());
        CHECK(most == textures);
        holder.remove();
    }
}

TEST_CASE_FIXTURE(EffectsFixture, "hints follow each other, and the last one stays")
{
    HpBar& bar = scene().add(create<HpBar>(std::make_shared<setFightWorld>(TYPE_OCCUPY, Opponent{})));
    const auto hint = [&] {
        const Node& panel = bar.getGuideBG();
        return panel.shown() && panel.opacity() > 0 ? panel.childByName("ttf")->shownText() : "";
    };
    onPlayWarning(bar, 1);
    // A hint takes 0.5 + 3 + 0.5 = 4 seconds, so after 5 the second one shows. It ends at 8 and
    // leads to no other, so at 9 the panel is empty.
    wait(5, 0.5);
    CHECK(hint() == ConfigHelp::getTipStr("fight_msg_atk_win_2"));
    wait(4, 0.5);
    CHECK(hint() == "");
    onPlayWarning(bar, 1);
    wait(1, 0.5);
    onPlayWarning(bar, 3); // in place of the chain that runs
    wait(20, 0.5);
    CHECK(hint() == ConfigHelp::getTipStr("fight_msg_atk_win_5"));
}
