/*
 * Tells, as text or as lists, how an attack type fares against each armour number. Both forms walk
 * the factors of the type's table row and pass over a factor of 1, so they cover the same armour
 * in the same order.
 */
#include "client/rules/fight_atype.h"

#include "client/rules/number_text.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/fight_atype_row.h"

namespace qv::FightAtype
{

using ConfigHelp::getTipStr;

std::string attackName(std::string_view attackType)
{
    constexpr std::pair<std::string_view, int> names[] = {{"normal", 2623}, {"prick", 2625}, {"atfd", 2627},
                                                          {"magic", 2629},  {"chaos", 2631}, {"hero", 2633}};
    for (const auto& [type, name] : names)
        if (type == attackType)
            return getTipStr(name);
    return {};
}

std::string armourName(int armourType)
{
    constexpr const char* names[] = {"ac_1", "2624", "2626", "2628", "2630", "1310", "2634"};
    // The range is tested before the index: 0 to 6 have names, while -1 and 7 give an empty text.
    return armourType >= 0 && armourType < std::ssize(names) ? getTipStr(names[armourType]) : "";
}

std::string getAtypeDesc(std::string_view attackType)
{
    const FightAtypeRow* row = tableOf<FightAtypeRow>().find(attackType);
    if (!row)
        return {};
    std::string text;
    for (const auto& [armour, factor] : row->factors) {
        if (factor == 1)
            continue;
        // Asks whether anything has been written, not whether this is the first factor, so a
        // skipped factor leaves no leading comma.
        text += text.empty() ? "" : getTipStr("comma");
        text += armourName(static_cast<int>(checkint(armour)));
        text += formatText(getTipStr("soldier_attack_effect"), numberText(factor));
    }
    // A row in which each factor is 1 leaves nothing to list and gets this text instead.
    return text.empty() ? getTipStr("chaos") : text;
}

Matchups getAtypeUpDownValue(std::string_view attackType)
{
    Matchups matchups;
    if (const FightAtypeRow* row = tableOf<FightAtypeRow>().find(attackType))
        for (const auto& [armour, factor] : row->factors)
            if (factor != 1)
                (factor > 1 ? matchups.strong : matchups.weak)
                    .push_back({static_cast<int>(checkint(armour)), factor});
    return matchups;
}

} // namespace qv::FightAtype
