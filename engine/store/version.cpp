/*
 * Splits a version at its dots and reads each part as a number, giving up at the first that is
 * none.
 */
#include "engine/store/version.h"

#include "base/text.h"

#include <charconv>

namespace qv
{

std::optional<std::vector<int>> parseVersion(std::string_view text)
{
    std::vector<int> numbers;
    for (const std::string& part : split(text, '.')) {
        int number = -1;
        const char* end = part.data() + part.size();
        const auto [stopped, error] = std::from_chars(part.data(), end, number);
        // "10a" stops before its end, "-1" is below 0, and an empty part is an error.
        if (error != std::errc() || stopped != end || number < 0)
            return {};
        numbers.push_back(number);
    }
    return numbers;
}

} // namespace qv
