#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

enum class Script { English, Chinese, Other };

/// A piece of a text in one script.
struct ScriptRun {
    Script lng = Script::Chinese;
    std::string val;

    bool operator==(const ScriptRun&) const = default;
};

/// In the order of the text. Spaces stay with what stands before them; digits and common signs are English.
std::vector<ScriptRun> stringDivisionByLanguages(std::string_view text);

} // namespace qv
