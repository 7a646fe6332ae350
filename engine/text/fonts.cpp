/*
 * Finds the face that draws a character. A font name leads through fontChain to an ordered list of
 * files, and faceFor goes through three stages: the emoji font for pictures, the chain's own
 * files, then the machine's fonts as a last resort. Files are opened on first need by face, which
 * keeps the result, good or bad, for the rest of the run. The text language is shared state: it
 * selects the face within the Chinese font, and labels compare it with the one they were laid out
 * for.
 */
#include "engine/text/fonts.h"

#include "base/log.h"
#include "base/places.h"
#include "base/text.h"
#include "engine/text/face.h"
#include "engine/text/font_chain.h"

#include <map>

namespace qv
{

namespace
{

// These ship with the game.
constexpr std::string_view display = "display.ttf";
constexpr std::string_view latin = "text.ttf";
constexpr std::string_view latinBold = "text_bold.ttf";
constexpr std::string_view arabic = "arabic.ttf";
constexpr std::string_view arabicBold = "arabic_bold.ttf";
constexpr std::string_view chinese = "chinese.ttc";

// The others are the machine's own.
constexpr std::string_view emoji = "truetype/noto/NotoColorEmoji.ttf";

// The order within a chain is the order of preference. The views point at literals, which last for
// the whole run. "fonts/system.ttf" must stay in here, because fontChain falls back on it with
// at(), which throws when the entry is gone.
const std::map<std::string_view, FontChain> chains{
    {"fonts/display.ttf", FontChain({display, latinBold, arabicBold, chinese})},
    {"fonts/bold.ttf", FontChain({latinBold, arabicBold, chinese})},
    {"fonts/English_new.ttf", FontChain({latinBold, arabicBold, chinese})},
    {"fonts/cjk.ttf", FontChain({chinese, latinBold, arabicBold})},
    {"fonts/text.ttf", FontChain({latin, arabic, chinese})},
    {"fonts/system.ttf", FontChain({latin, arabic, chinese})},
};

/// For names and messages of players from anywhere, and the signs they are fond of: the usual ones first.
constexpr std::string_view others[] = {
    "truetype/noto/NotoSans-Bold.ttf",
    "opentype/noto/NotoSansCJK-Bold.ttc",
    "truetype/noto/NotoSansSymbols2-Regular.ttf",
    "truetype/noto/NotoSansSymbols-Regular.ttf",
    "truetype/noto/NotoSansMath-Regular.ttf",
    emoji,
    "truetype/noto/NotoSansThai-Regular.ttf",
    "truetype/noto/NotoSansHebrew-Regular.ttf",
    "truetype/noto/NotoSansDevanagari-Regular.ttf",
    "truetype/noto/NotoSansBengali-Regular.ttf",
    "truetype/noto/NotoSansGeorgian-Regular.ttf",
    "truetype/noto/NotoSansArmenian-Regular.ttf",
    "truetype/noto/NotoSansTamil-Regular.ttf",
    "truetype/noto/NotoSansTelugu-Regular.ttf",
    "truetype/noto/NotoSansKannada-Regular.ttf",
    "truetype/noto/NotoSansMalayalam-Regular.ttf",
    "truetype/noto/NotoSansGujarati-Regular.ttf",
    "truetype/noto/NotoSansGurmukhi-Regular.ttf",
    "truetype/noto/NotoSansOriya-Regular.ttf",
    "truetype/noto/NotoSansSinhala-Regular.ttf",
    "truetype/noto/NotoSansKhmer-Regular.ttf",
    "truetype/noto/NotoSansLao-Regular.ttf",
    "truetype/noto/NotoSansMyanmar-Regular.ttf",
    "truetype/noto/NotoSansEthiopic-Regular.ttf",
    "truetype/noto/NotoSansCherokee-Regular.ttf",
    "truetype/noto/NotoSansMongolian-Regular.ttf",
    "truetype/noto/NotoSansThaana-Regular.ttf",
    "truetype/noto/NotoSansSyriac-Regular.ttf",
    "truetype/noto/NotoSansTifinagh-Regular.ttf",
    "truetype/noto/NotoSansRunic-Regular.ttf",
    "truetype/noto/NotoSerifTibetan-Regular.ttf",
    "truetype/noto/NotoSansCanadianAboriginal-Regular.ttf",
};

/// What is a picture unless a text says otherwise. Older signs, such as hearts, are letters at first.
bool isEmoji(char32_t character)
{
    // The lowest sign has to stand first and the highest last, since the range check below takes
    // its bounds from the two ends. The order in between is free.
    constexpr std::u32string_view some = U"⌚⌛⏩⏪⏫⏬⏰⏳◽◾☔☕♈♉♊♋♌♍♎♏♐♑♒♓♿⚓⚡⚪⚫⚽⚾⛄⛅⛎⛔⛪⛲⛳⛵⛺⛽"
                                         U"✅✊✋✨❌❎❓❔❕❗➕➖➗➰➿⬛⬜⭐⭕";
    const bool isNear = character >= some.front() && character <= some.back(); // most letters are not
    // The upper range also takes in characters that are no pictures, such as the rare Chinese ones
    // from U+20000. That does no harm: faceFor takes the emoji font only if it has the character,
    // and otherwise goes on to the chain.
    return character >= 0x1f000 || (isNear && some.find(character) != some.npos);
}

std::string language = "en";

/// The Chinese font holds one face for each region.
int faceIndex(std::string_view file) { return file == chinese && language == "tw" ? 1 : 0; }

std::string placeOf(std::string_view file)
{
    // The slash alone decides: "text.ttf" is looked for in the game's data, "truetype/noto/..."
    // among the machine's fonts. A shipped font in a subfolder would therefore be sought in the
    // wrong place.
    const bool isOurs = file.find('/') == std::string_view::npos;
    return isOurs ? concat(dataFolder(), "/fonts/", file) : concat("/usr/share/fonts/", file);
}

/// nullptr, and one error in the log, when there is no such file.
const Face* face(std::string_view file)
{
    // The key holds a view and no copy, so file names must outlast the map, as the constants above
    // do. The index belongs to it because a change to "tw" opens a second face of the Chinese
    // font; the first one stays, and so do pointers to it.
    static std::map<std::pair<std::string_view, int>, std::unique_ptr<Face>> opened;
    const int index = faceIndex(file);
    // The entry is made before the file is opened. If that fails, it keeps its nullptr, so the
    // file is neither tried nor logged again.
    const auto [entry, isNew] = opened.try_emplace({file, index});
    if (isNew) {
        const std::string path = placeOf(file);
        entry->second = Face::open(path, index);
        if (!entry->second)
            logError(concat("font file ", path, " is missing or broken"));
    }
    return entry->second.get();
}

} // namespace

const Face* FontChain::faceFor(char32_t character, bool asEmoji) const
{
    // A heart such as U+2764 is not in the list above, so it comes as a picture from here only
    // with `asEmoji`. Without it the letter fonts go first, though the emoji font still has its
    // turn among the others.
    if (asEmoji || isEmoji(character))
        if (const Face* pictures = face(emoji); pictures && pictures->has(character))
            return pictures;
    const Face* first = nullptr;
    for (const std::string_view file : files_) {
        const Face* candidate = face(file);
        if (candidate && candidate->has(character))
            return candidate;
        // The first face that could be opened, not the first file: missing ones are passed over.
        if (!first)
            first = candidate;
    }
    // Each miss opens one more file, so a character that no font has opens all of them once.
    for (const std::string_view file : others)
        if (const Face* candidate = face(file); candidate && candidate->has(character))
            return candidate;
    return first;
}

const FontChain& fontChain(std::string_view name)
{
    const auto found = chains.find(name);
    return found != chains.end() ? found->second : chains.at("fonts/system.ttf");
}

std::string_view boldFont(std::string_view name)
{
    // Chains count as bold unless they are named here, so a new one of regular weight needs its
    // own exception. The answer can be a view of the caller's own text, which must then outlive
    // it.
    const bool isBold = chains.contains(name) && name != "fonts/system.ttf" && name != "fonts/text.ttf";
    return isBold ? name : "fonts/bold.ttf";
}

// Nothing is laid out here. A label notices the difference when it is next drawn.
void setTextLanguage(std::string_view chosen) { language = chosen; }
const std::string& textLanguage() { return language; }

} // namespace qv
