#pragma once

#include "client/kit/ui.h"
#include "client/rules/hero_values.h"
#include "engine/anim/figure.h"

/// How a hero is shown, wherever that is.
namespace qv
{

/// Large and breathing, with his feet at its position.
std::unique_ptr<Figure> heroPortrait(const HeroValues& hero);
std::string backgroundOf(const HeroValues& hero);

/// Fills the piece `hero_identity`: name, quality, nation and type.
void showIdentity(Ui& ui, const HeroValues& hero);
std::string nationTextOf(const HeroValues& hero);
std::string typeTextOf(const HeroValues& hero);

/// Fills the piece `skill_medal` of that name: picture, kind, energy and level.
void showSkillMedal(Ui& ui, const std::string& medal, const SkillModel& skill);

} // namespace qv
