/*
 * Tests the reckoning of rings, skill steps and skill figures directly, then plays whole windows
 * through scripted taps. The scripts open samples by name and can steer the server's answers, and
 * the checks read the shared player or texts on the screen.
 */
#include "base/text.h"
#include "client/army/heroes/hero_facts.h"
#include "client/army/soldiers/soldier_level_up_icon.h"
#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "what the windows of heroes tell")
{
    const HeroRing all(false), forAltar(true);
    const std::vector<HeroGroup> groups = heroGroups(false);
    // The ends of the groups are the ends of the ring, so stepping past one must arrive at the
    // other.
    const int64_t first = groups.front().ids.front(), last = groups.back().ids.back();
    CHECK(all.neighbour(first, -1) == last);
    CHECK(all.neighbour(last, 1) == first);
    // Were the first hero asleep, he would be in the altar's ring, and the next check would no
    // longer test the way back from outside.
    REQUIRE_FALSE(currentHero(first).isDeadSleep());
    CHECK(currentHero(forAltar.neighbour(first, -1)).isDeadSleep()); // who is awake is not in that ring

    // Builds a hero from bare levels, without the player. The cases sit on the border: skill level
    // 3 asks for hero level 10, so 9 is too low and 10 is open.
    const auto stepOf = [](int64_t heroLevel, int64_t skillLevel) {
        const HeroValues hero(40001, heroLevel, Value::map({{"30003", skillLevel}}));
        return SkillStep(hero, *hero.getSkillModel(30003));
    };
    CHECK(stepOf(0, 0).state == SkillStep::HeroMissing);
    CHECK(stepOf(9, 3).state == SkillStep::HeroTooLow);
    CHECK(stepOf(10, 3).state == SkillStep::Open);
    CHECK(stepOf(10, 3).need.item.thing == Value(59240)); // the book of the second skill
    CHECK(stepOf(40, 10).state == SkillStep::AtMaximum);

    const SkillModel slowing(30003, 1);
    const std::vector<SkillFact> atFirst = skillFactsAt(slowing, 1), atLast = skillFactsAt(slowing, 10);
    // Stops here if there are fewer figures, before [1] would reach past the end.
    REQUIRE(atFirst.size() >= 2);
    CHECK(atFirst[1].title == "Moves slower");
    CHECK(atFirst[1].first.ends_with("%"));
    CHECK(atFirst[0].added == "");
    CHECK(atLast[0].first == atFirst[0].first);
    // `first` stays the figure of level 1 at level 10 too; the growth stands apart, as a rounded
    // difference.
    CHECK(atLast[0].added == concat("+", std::lround(slowing.value(10) - slowing.value(1))));
}

TEST_CASE_FIXTURE(GameFixture, "each kind of skill is explained once, after the energy")
{
    // Forgets which hints were seen, so the energy comes first.
    ownPlayer().guide_info = Value::map();
    const auto say = [this](const char* words) {
        play({concat("until \"", words, "\" 2"), "wait 0.5", "tap 900 100", "wait 0.2"});
    };
    play({"open hero_skill_summons"});
    say("This is the energy that casting the skill costs.");
    say("The swords mark a skill for your attacks.");
    // One second outlasts the delay of the hints, so one still due would be up by now.
    play({"open hero_skill_summons", "wait 1"});
    CHECK(count("HoleOverlay") == 0);
    // This skill is of the other kind: its badge is explained, but the energy not again.
    play({"open hero_skill"});
    say("This one has a shield: it is cast in your defence.");
    play({"open hero_skill", "wait 1"});
    CHECK(count("HoleOverlay") == 0);
}

TEST_CASE_FIXTURE(GameFixture, "a level whose answer is lost is had once")
{
    const int64_t level = ownPlayer().getHeroLevel(40001);
    // The first answer is dropped and the wait leaves time to recover. The level must then be one
    // higher, not two.
    play({"open hero_altar", "wait 0.5", R"(server {"lose": "ACT_HEROLVUP_CODE"})", "tap btn_up", "wait 40"});
    CHECK(ownPlayer().getHeroLevel(40001) == level + 1);
    CHECK(textOf("ttf_level") == concat(level + 1));
}

TEST_CASE_FIXTURE(GameFixture,
                  "a card that stands by itself raises its soldier, or shows the slot of a skill")
{
    play({R"(server {"set": {"soldier_level.20001": 1}})", "pause 120", "wait 1"});
    const auto card = showDialog<SoldierLevelUpSkillIcon>(20001, MapId("10012_0"));
    // The name lets the script reach the card's parts as "lone/...".
    card->setName("lone");
    card->setPosition(640, 360);
    card->setIconEtype(SoldierLevelUpSkillIcon::Mode::Skill);
    CHECK(count("lone/have_num") == 0);
    play({"tap lone", "until SoldierEquipSelctView 1", "key back", "wait 0.5"});
    card->setIconEtype(SoldierLevelUpSkillIcon::Mode::LevelUp);
    play({"tap lone", "wait 0.5", "tap btn_up", "wait 0.5", "key back", "wait 0.1"});
    // The server was set to level 1, so one raise gives 2, and the card must show it without being
    // built again.
    CHECK(textOf("lone/level") == "2");
    CHECK(textOf("lone/have_num").ends_with("/8"));
}
