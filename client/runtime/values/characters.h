#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Counting and cutting what players type. A character is one sequence of UTF-8; what is not UTF-8 counts as
/// one replacement character for each broken byte.
namespace qv
{

int utfLength(std::string_view text);
/// For limits of names: ASCII counts 1, every other character 2.
int getUTFLen(std::string_view text);
/// Each character as a text of its own.
std::vector<std::string> stringToTable(std::string_view text);

struct ReducedText {
    std::string text;
    bool reached = false; // there were so many characters, or more
};
/// The first `count` characters, but at least one.
ReducedText reduceText(std::string_view text, int count);
/// Its first `bytes` at most, without cutting a character in two.
std::string_view cutText(std::string_view text, size_t bytes);

/// Neighbouring characters that take the same number of bytes.
struct CharacterRun {
    enum Type { plain = 1, emoji = 2 };

    Type etype = plain;
    std::string str;
    std::vector<std::string> data; // its characters
};
struct CharacterRuns {
    std::vector<CharacterRun> runs;
    bool hasEmoji = false;
};
/// Whatever takes four bytes counts as an emoji.
CharacterRuns textSplitEmoji(std::string_view text);

} // namespace qv
