#pragma once

#include <string>
#include <string_view>

/// Types of attack, such as "prick", against types of armour, which are numbered from 0.
/// Each text is empty for a type that does not exist.
namespace qv::FightAtype
{

std::string attackName(std::string_view attackType);
std::string armourName(int armourType);
/// Against which armour it does more or less than its damage.
std::string getAtypeDesc(std::string_view attackType);

} // namespace qv::FightAtype
