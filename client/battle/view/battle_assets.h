#pragma once

#include "client/battle/view/field_view.h"
#include "client/battle/view/unit_look.h"

#include <string>
#include <vector>

namespace qv
{

namespace battle
{
struct Unit;
}

UnitLook lookOf(const battle::Unit& unit, const battle::Field& field);

/// All that a battle can come to show and to play.
struct BattleAssets {
    std::vector<std::string> sheets, sounds;
};
BattleAssets assetsOf(const battle::Field& field, const FieldPlace& place,
                      const FieldView::Expected& expected);

} // namespace qv
