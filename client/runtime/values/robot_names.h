#pragma once

#include "base/value.h"

#include <string>

/// Names for opponents that are robots of the server and have none.
namespace qv::ConfigHelp
{

/// A new one: three Chinese characters in every language.
std::string getMatchineName();
/// The one that a battle gave this opponent, else a text for all without one. The device stores them under
/// "matchine_name" as {opponent's id as text: name}.
std::string getNPCName(const Value& uid);

} // namespace qv::ConfigHelp
