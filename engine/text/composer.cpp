/*
 * Lays out a text: cuts it into paragraphs at newlines, shapes each, breaks it into lines and puts
 * glyphs and things at their places. For each paragraph, shape() fills the pieces and the
 * advances, lineEnd() measures with those advances, and place() appends to the one layout that all
 * paragraphs share. Lines start at the left edge until align() moves them, once the width of all
 * is known. Heights grow upward, so each line has a lower top than the one before.
 */
#include "engine/text/composer.h"

#include "engine/text/face.h"
#include "engine/text/font_chain.h"
#include "engine/text/shape_cache.h"

#include <algorithm>
#include <numeric>

namespace qv
{

namespace
{

constexpr char32_t joiner = 0x200d;    // makes one emoji of several
constexpr char32_t asPicture = 0xfe0f; // the sign before it is one

// U+3000 is the space as wide as a Chinese character.
bool isSpace(char32_t c) { return c == ' ' || c == 0x3000; }

/// Chinese and Latin texts share their code, but a Chinese text wants them as wide as its characters.
bool isSharedPunctuation(char32_t c) { return c == 0xb7 || (c >= 0x2014 && c <= 0x201d) || c == 0x2026; }

bool isChinese(char32_t c) { return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xff00 && c <= 0xffef); }

// Keeps a character in the face before it where a change would tear something apart: a space, what
// follows a joiner, and marks. Marks stay even if that face lacks them; the other two only if it
// has them. A space does not follow a colored face.
const Face* faceFor(const FontChain& fonts, std::u32string_view text, size_t at, const Face* previous)
{
    const char32_t c = text[at];
    const bool follows = isSpace(c) ? previous && !previous->colored() : at > 0 && text[at - 1] == joiner;
    if (previous && ((follows && previous->has(c)) || belongsToPrevious(c)))
        return previous;
    if (isSharedPunctuation(c)) {
        const Face* chinese = fonts.faceFor(U'中');
        // The second sign of a pair has no Chinese character before it, so it goes by the face of
        // the first: in "中……a" both dots become Chinese.
        const bool isInside =
            at > 0 && (isChinese(text[at - 1]) || (isSharedPunctuation(text[at - 1]) && previous == chinese));
        if (chinese && (isInside || (at + 1 < text.size() && isChinese(text[at + 1]))))
            return chinese;
    }
    return fonts.faceFor(c, at + 1 < text.size() && text[at + 1] == asPicture);
}

} // namespace

uint32_t RunText::runAt(size_t character) const
{
    // A paragraph after a final newline starts past the last character, and takes the run of that
    // character.
    character = std::min(character, characters.size() - 1);
    // Needs runs in ascending order. With ends at 3 and 5, character 2 is in run 0 and character 3
    // in run 1.
    const auto found = std::partition_point(runs.begin(), runs.end(),
                                            [character](const Run& run) { return run.end <= character; });
    return static_cast<uint32_t>(found - runs.begin());
}

TextLayout Composer::compose()
{
    const std::u32string& text = whole_.characters;
    // "<=" gives a text that ends in a newline an empty last paragraph. The newlines themselves
    // belong to none.
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(U'\n', start), text.size());
        add(start, end);
        start = end + 1;
    }
    align();
    // The layout is moved out, so a Composer can compose only once.
    return std::move(out_);
}

void Composer::add(size_t start, size_t end)
{
    text_ = std::u32string_view(whole_.characters).substr(start, end - start);
    start_ = start;
    const ReadingOrder order = readingOrder(text_);
    out_.rightToLeft = order.rightToLeft;
    shape(order);
    if (format_.width <= 0) {
        place(0, text_.size(), text_.size());
        return;
    }
    std::vector<bool> mayEnd = lineEnds(text_);
    keepEndTogether(mayEnd);
    // Comes after keepEndTogether() and overrides what it forbade.
    if (format_.breakAnywhere)
        for (size_t i = 0; i + 1 < text_.size(); ++i)
            mayEnd[i] = startsCharacter(text_, i + 1);
    size_t from = 0;
    // Runs at least once, so that an empty paragraph has a line too.
    do {
        const size_t lineEnd = this->lineEnd(from, mayEnd);
        // Spaces at the end of a line belong to it but are not drawn and do not add to its width.
        size_t seen = lineEnd;
        while (seen > from && isSpace(text_[seen - 1]))
            --seen;
        place(from, seen, lineEnd);
        from = lineEnd;
    } while (from < text_.size());
}

void Composer::shape(const ReadingOrder& order)
{
    pieces_.clear();
    advances_.assign(text_.size(), 0);
    const Face* face = nullptr;
    for (size_t i = 0; i < text_.size(); ++i) {
        const RunText::Run& run = whole_.runs[whole_.runAt(start_ + i)];
        if (run.thing) {
            pieces_.push_back({i, i + 1, order.levels[i], nullptr, run.size, run.thing, nullptr});
            advances_[i] = run.thing->width;
            // The character after a thing chooses its face afresh.
            face = nullptr;
            continue;
        }
        face = faceFor(*run.fonts, text_, i, face);
        if (pieces_.empty() || pieces_.back().face != face || pieces_.back().size != run.size ||
            pieces_.back().level != order.levels[i] || pieces_.back().thing)
            pieces_.push_back({i, i, order.levels[i], face, run.size, {}, nullptr});
        pieces_.back().end = i + 1;
    }
    for (Piece& piece : pieces_) {
        if (!piece.face)
            continue;
        piece.run =
            shaped(*piece.face, text_.substr(piece.start, piece.end - piece.start), piece.level % 2 == 1);
        // Advances are in units of the font size. All glyphs of a cluster add to its first
        // character, and its other characters keep 0: if "fi" becomes one glyph, "f" has the whole
        // width and "i" none.
        for (const ShapedGlyph& glyph : piece.run->glyphs)
            advances_[piece.start + glyph.character] += glyph.advance * piece.size;
    }
}

/// A Chinese text may end a line after each character. One that stood alone in the last line would often be
/// half a word.
void Composer::keepEndTogether(std::vector<bool>& mayEnd) const
{
    if (textLanguage() != "cn" && textLanguage() != "tw")
        return;
    // Of 10 characters the last 4 stay together, so the last place to break is after the sixth. Of
    // 6 it is 3, and of a single one none. If they are wider than a line, they have to be broken
    // anyway, and nothing changes.
    const size_t kept = std::min<size_t>(4, text_.size() / 2), first = text_.size() - kept;
    if (std::accumulate(advances_.begin() + static_cast<ptrdiff_t>(first), advances_.end(), 0.0f) <=
        format_.width)
        std::fill(mayEnd.begin() + static_cast<ptrdiff_t>(first), mayEnd.end(), false);
}

/// Where the line from `from` ends: at the last good place, or within a word that is wider than the line.
size_t Composer::lineEnd(size_t from, const std::vector<bool>& mayEnd) const
{
    constexpr float rounding = 0.01f; // a text fits into its own width
    size_t good = from;
    float width = 0;
    for (size_t i = from; i < text_.size(); ++i) {
        width += advances_[i];
        // Spaces may stand out over the edge, and a character without width stays with its
        // cluster. "i > from" leaves at least one character in each line, without which add()
        // would not get on. With a width of 10 and 4 for each character, "ab cd" passes 10 at the
        // space, which may still end the line, and breaks before "c".
        if (width > format_.width + rounding && i > from && advances_[i] > 0 && !isSpace(text_[i]))
            return good > from ? good : i;
        if (mayEnd[i])
            good = i + 1;
    }
    return text_.size();
}

/// Things stand at the middle of the largest letters.
Composer::Reach Composer::reach(size_t from, size_t end) const
{
    float letters = 0, thing = 0;
    // Goes from run to run up to the last character of the line. An empty line still looks at one
    // run, and so has a height.
    for (size_t i = start_ + from; i <= start_ + std::max(from, end - (end > from));) {
        const RunText::Run& run = whole_.runs[whole_.runAt(i)];
        if (run.thing)
            thing = std::max(thing, run.thing->height);
        else
            letters = std::max(letters, run.size);
        i = std::max(i + 1, run.end);
    }
    const float up = baseline * letters, middle = up - lineHeight / 2 * letters;
    // What stands out over the letters makes the line higher. If they take 30 and a thing 40, 5
    // are added above and 5 below.
    const float above = std::max(0.0f, middle + thing / 2 - up);
    const float below = std::max(0.0f, thing / 2 - middle - (lineHeight * letters - up));
    return {up + above, lineHeight * letters + above + below, middle};
}

/// Adds the line with the characters up to `end`, of which those from `seen` are spaces at its end.
void Composer::place(size_t from, size_t seen, size_t end)
{
    std::vector<const Piece*> order;
    for (const Piece& piece : pieces_)
        if ((piece.run || piece.thing) && piece.start < seen && piece.end > from)
            order.push_back(&piece);
    // Up to here the pieces are in the order of speech; from here on x grows with each as on the
    // screen.
    reverse(order);

    const TextLayout::Line* above = out_.lines.empty() ? nullptr : &out_.lines.back();
    const float top = above ? above->top - above->height - format_.lineSpacing : 0;
    const Reach reach = this->reach(from, end);
    const float y = top - reach.up;
    float x = 0;
    for (const Piece* piece : order) {
        if (piece->thing) {
            placeThing(*piece, {x, y + reach.middle});
            x += piece->thing->width;
            continue;
        }
        for (const ShapedGlyph& glyph : glyphsOf(*piece, from, seen)) {
            const size_t character = start_ + piece->start + glyph.character;
            const uint32_t run = whole_.runAt(character);
            const float advance = glyph.advance * piece->size;
            out_.glyphs.push_back(
                {piece->face, glyph.glyph, Point{x, y} + glyph.offset * piece->size, piece->size, run});
            // Several glyphs of one character, such as a letter and its accent, make one cluster.
            if (!out_.clusters.empty() && out_.clusters.back().character == character)
                out_.clusters.back().width += advance;
            else
                out_.clusters.push_back({character, x, advance, piece->level % 2 == 1, run, piece->size});
            x += advance;
        }
    }
    // The 0 is the left edge, which align() sets. The three counts at the end are totals so far,
    // and tell it where the line's glyphs, clusters and things end.
    out_.lines.push_back({start_ + from, start_ + seen, start_ + end, 0, x, top, reach.height, y,
                          out_.rightToLeft, out_.glyphs.size(), out_.clusters.size(), out_.things.size()});
}

/// `middle`: of its left edge.
void Composer::placeThing(const Piece& piece, Point middle)
{
    const size_t character = start_ + piece.start;
    const uint32_t run = whole_.runAt(character);
    const Size size = *piece.thing;
    // The place is given by its lower edge, as y grows upward.
    out_.things.push_back({run, {middle.x, middle.y - size.height / 2, size.width, size.height}});
    out_.clusters.push_back({character, middle.x, size.width, piece.level % 2 == 1, run, piece.size});
}

/// After the last paragraph.
void Composer::align()
{
    float width = format_.width;
    if (width <= 0)
        for (const TextLayout::Line& line : out_.lines)
            width = std::max(width, line.width);
    // The first top is 0 and later ones are negative: a last line with its top at -30 and a height
    // of 20 makes 50.
    out_.size = {width, out_.lines.back().height - out_.lines.back().top};
    // These go on from line to line and are not reset, as the ends in the lines are totals.
    size_t glyph = 0, cluster = 0, thing = 0;
    for (TextLayout::Line& line : out_.lines) {
        const bool right =
            format_.align == Align::Right || (format_.align == Align::Start && line.rightToLeft);
        // In a width of 100, a line of 60 starts at 20 if centered and at 40 if on the right.
        line.left = (width - line.width) * (format_.align == Align::Center ? 0.5f : right ? 1 : 0);
        for (; glyph < line.glyphEnd; ++glyph)
            out_.glyphs[glyph].at.x += line.left;
        for (; cluster < line.clusterEnd; ++cluster)
            out_.clusters[cluster].left += line.left;
        for (; thing < line.thingEnd; ++thing)
            out_.things[thing].place.x += line.left;
    }
}

/// Those of the characters from `from` to `end`. They stand in the order of speech, or the other way round.
std::span<const ShapedGlyph> Composer::glyphsOf(const Piece& piece, size_t from, size_t end)
{
    const std::vector<ShapedGlyph>& glyphs = piece.run->glyphs;
    const bool turned = piece.level % 2 == 1;
    // The first glyph on the far side of a character. In a turned piece the characters fall, so
    // the test and the two borders change places: of 3 2 1 0, those from 1 to before 3 are the
    // second and third glyph.
    const auto border = [&](size_t character) {
        return std::partition_point(glyphs.begin(), glyphs.end(), [&](const ShapedGlyph& glyph) {
            return (piece.start + glyph.character < character) != turned;
        });
    };
    return turned ? std::span(border(end), border(from)) : std::span(border(from), border(end));
}

/// From the order of speech to that on the screen: from the highest level down to 1, all that is at least so
/// high is turned round.
void Composer::reverse(std::vector<const Piece*>& pieces)
{
    uint8_t highest = 0;
    for (const Piece* piece : pieces)
        highest = std::max(highest, piece->level);
    // Pieces A B C D of levels 0 1 2 2 become A B D C at level 2 and A C D B at level 1. C and D,
    // turned twice, are in their own order again.
    for (uint8_t level = highest; level > 0; --level) {
        const auto isHigh = [level](const Piece* piece) { return piece->level >= level; };
        for (auto start = pieces.begin(); start != pieces.end();) {
            start = std::find_if(start, pieces.end(), isHigh);
            const auto end = std::find_if_not(start, pieces.end(), isHigh);
            std::reverse(start, end);
            start = end;
        }
    }
}

} // namespace qv
