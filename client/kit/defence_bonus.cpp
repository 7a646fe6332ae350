/*
 * Turns the marks of a player's slaves into bonuses and writes a bonus into a row of a list.
 * ofSlaves() splits each mark in two, and one without a gain becomes an inactive bonus, which
 * fill() shows faded.
 */
#include "client/kit/defence_bonus.h"

#include "client/player/game_user.h"
#include "client/tables/config_help.h"

namespace qv
{

void DefenceBonus::fill(Ui& row, const DefenceBonus& bonus)
{
    row.setPicture("sign", bonus.icon);
    row.setText("name", bonus.name);
    row.setText("msg", bonus.label);
    row.setText("percent", bonus.value);
    row.child("words").setOpacity(bonus.isActive ? 255 : 130);
}

namespace
{
/// "2 slaves: " has nothing behind it yet.
std::string withoutColon(std::string name)
{
    // The order matters: "2 slaves: " loses its space first and then the colon. The wide colon
    // takes several bytes, hence end.size().
    for (const std::string_view end : {" ", ":", "："})
        if (name.ends_with(end))
            name.resize(name.size() - end.size());
    return name;
}
} // namespace

std::vector<DefenceBonus> DefenceBonus::ofSlaves(const GameUser& owner)
{
    std::vector<DefenceBonus> bonuses;
    for (const std::string& mark : owner.getSlaveMarking()) {
        // Split at the last plus sign, which stays with the value: "3 slaves: +5%" gives "3
        // slaves: " and "+5%".
        const size_t gain = mark.rfind('+');
        const bool isActive = gain != std::string::npos;
        bonuses.push_back({.icon = "buff_62001.png",
                           .name = isActive ? mark.substr(0, gain) : withoutColon(mark),
                           .label = isActive ? "" : ConfigHelp::getTipStr(3415),
                           .value = isActive ? mark.substr(gain) : "",
                           .isActive = isActive});
    }
    return bonuses;
}

} // namespace qv
