/*
 * Names ready-made openings of the hero windows, so that a script can call them up, as the tests
 * do with "open hero_altar". They work on the current player, who must own what a sample reaches
 * for.
 */
#include "app/samples/sample.h"
#include "client/army/army.h"
#include "client/army/heroes/hero_altar_view.h"
#include "client/army/heroes/hero_pages.h"
#include "client/army/heroes/skill_up_view.h"
#include "client/player/game_user.h"

namespace qv
{

namespace
{

constexpr int64_t seraphine = 40001, liriel = 40101, frostQueen = 40306;

// Needs at least one building of type "hero".
MapId firstAltar() { return ownPlayer().getBuildByType("hero").at(0)->mapId(); }

// `place` counts from 0 in the hero's list of skills; at() throws when he has fewer.
void openSkill(int64_t hero, size_t place)
{
    showDialog<SkillUpView>(hero, currentHero(hero).getSkillModels().at(place).getId(), Callback<>());
}

// Groups for the altar leave out who is awake, so this needs a hero who is not; with none there is
// no group and at(0) throws.
void chooseSleeper() { showWindow<HeroAltarView>(heroGroups(true).at(0).ids.at(0), firstAltar(), true); }

const Sample samples[] = {
    {"hero_list", [] { openHeroList(); }},
    {"hero_altar", [] { openHeroAltar(firstAltar()); }},
    {"hero_altar_replace", chooseSleeper},
    {"hero_altar_unsummoned", [] { showWindow<HeroAltarView>(frostQueen, MapId(), false); }},
    {"hero_attributes", [] { showDialog<HeroAttributeView>(currentHero(liriel)); }},
    {"hero_story",
     [] {
         showDialog<HeroInfoView>(Point{300, 500}, currentHero(liriel).getInfoHandle());
     }},
    {"hero_share_card", [] { showDialog<HeroAltarShareView>(currentHero(seraphine)); }},
    {"hero_skill_summons", [] { openSkill(seraphine, 0); }},
    {"hero_skill", [] { openSkill(seraphine, 1); }},
    {"hero_list_new", "new", [] { openHeroList(); }},
};

} // namespace

} // namespace qv
