#pragma once

#include "client/kit/ui.h"

#include <vector>

namespace qv
{

class GameUser;

/// What strengthens the defenders of a city, as a row "fight_world/Node_Fight_Pro_Item".
struct DefenceBonus {
    std::string icon, name;
    std::string label; // what it adds to
    std::string value;
    bool isActive = false;

    static void fill(Ui& row, const DefenceBonus& bonus);
    /// One for each cage, whether a slave is in it or not.
    static std::vector<DefenceBonus> ofSlaves(const GameUser& owner);
};

} // namespace qv
