#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

class Face;

/// The faces that serve one of the game's fonts, such as "fonts/display.ttf", the preferred one first.
/// Their files are opened when a character asks for them.
class FontChain
{
public:
    explicit FontChain(std::vector<std::string_view> files) : files_(std::move(files)) {}

    /// The first face that has the character; else the first one at all, which shows a box in its place.
    /// nullptr only on a machine without fonts. `asEmoji`: rather a picture, where there is one.
    const Face* faceFor(char32_t character, bool asEmoji = false) const;

private:
    std::vector<std::string_view> files_;
};

/// A name that is none of the game's fonts answers "fonts/system.ttf".
const FontChain& fontChain(std::string_view name);
/// The bold one that goes with it; itself when it is bold.
std::string_view boldFont(std::string_view name);

const std::string& textLanguage();

} // namespace qv
