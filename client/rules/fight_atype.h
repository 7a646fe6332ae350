#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Types of attack, such as "prick", against types of armour, which are numbered from 0.
/// Each text is empty for a type that does not exist.
namespace qv::FightAtype
{

std::string attackName(std::string_view attackType);
std::string armourName(int armourType);
/// Against which armour it does more or less than its damage.
std::string getAtypeDesc(std::string_view attackType);

struct Matchup {
    int armourType = 0;
    double factor = 1;
    bool operator==(const Matchup&) const = default;
};
struct Matchups {
    std::vector<Matchup> strong, weak;
};
/// The same as lists, ascending by armour.
Matchups getAtypeUpDownValue(std::string_view attackType);

} // namespace qv::FightAtype
