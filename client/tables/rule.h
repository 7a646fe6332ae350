#pragma once

#include <cstddef>
#include <limits>
#include <string>
#include <vector>

namespace qv
{

/// What the cells of a column may hold. In a list or map it holds for each entry.
struct Rule {
    enum class Kind { Any, Number, Text, Word, Link, LanguageKey, Picture, Sound, Thing, Award };

    Kind kind = Kind::Any;
    std::vector<std::string> names = {}; // the words, the linked tables, or the patterns of file names
    double lowest = 0;                   // of a number, or of the count in an award
    double highest = 0;
    size_t fewest = 0; // entries of a list
    size_t most = std::numeric_limits<size_t>::max();
    std::string keyTable = {}; // a map's keys are ids of its rows
    bool maybeEmpty = false;
    bool maybeText = false;

    /// The cell may also be missing, or hold "", 0 or an empty list; its member keeps the value it starts
    /// with.
    Rule& orEmpty()
    {
        maybeEmpty = true;
        return *this;
    }
    /// The number may be written as a text: "116".
    Rule& orText()
    {
        maybeText = true;
        return *this;
    }
    /// How long a list must be.
    Rule& entries(size_t atLeast, size_t atMost)
    {
        fewest = atLeast;
        most = atMost;
        return *this;
    }
    Rule& entries(size_t count) { return entries(count, count); }
    /// The keys of a map are ids of this table; "b10002" stands for building 10002 in every nation.
    Rule& keys(std::string table)
    {
        keyTable = std::move(table);
        return *this;
    }

    /// " 1..60" or ", id in build": for the documentation, behind the shape of the column.
    std::string text() const;
};

} // namespace qv
