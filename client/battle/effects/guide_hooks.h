#pragma once

#include "engine/scene/ref.h"

/// What the tutorial shows and hides in a battle.
namespace qv
{

class FieldView;
class HpBar;

enum class GuideMoment { entry, start };
/// Does nothing outside the tutorial. `screen` holds the bar and the player's tools.
void doGuide(GuideMoment moment, Node& screen, HpBar& hpBar);

/// Shows hint 1 to 5 under the top bar, and then those that follow it: 1 leads to 2, 3 over 4 to 5, which
/// stays.
void onPlayWarning(HpBar& hpBar, int step);

/// Lights fire 1 to 15 on the defender's city. It burns for the rest of the battle.
void onPlayFireHandle(FieldView& field, int number);

} // namespace qv
