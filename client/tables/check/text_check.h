#pragma once

#include "client/tables/table_store.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// What is wrong with the texts: a key that a language lacks, or a translation without the directives,
/// markers and colours of the English text.
std::vector<std::string> textFaults(const TableFiles& files);

/// "marker #value2# is missing"; empty when the translation keeps all that the English text has.
std::string translationFault(std::string_view english, std::string_view translated);

/// How many arguments `formatText` fills into it.
size_t directivesIn(std::string_view text);

} // namespace qv
