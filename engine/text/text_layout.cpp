#include "engine/text/text_layout.h"

#include "base/text.h"
#include "engine/text/face.h"
#include "engine/text/font_chain.h"
#include "engine/text/reading_order.h"
#include "engine/text/shape_cache.h"

#include <algorithm>
#include <memory>
#include <span>

namespace qv
{

namespace
{

/// Neighbouring characters of one face and direction.
struct Piece {
    size_t start, end;
    uint8_t level;
    const Face* face;
    std::shared_ptr<const ShapedRun> run;
};

bool isSpace(char32_t c) { return c == ' ' || c == 0x3000; }

/// Chinese and Latin texts share their code, but a Chinese text wants them as wide as its characters.
bool isSharedPunctuation(char32_t c) { return c == 0xb7 || (c >= 0x2014 && c <= 0x201d) || c == 0x2026; }

bool isChinese(char32_t c) { return (c >= 0x2e80 && c <= 0x9fff) || (c >= 0xff00 && c <= 0xffef); }

const Face* faceFor(const FontChain& fonts, std::u32string_view text, size_t at, const Face* previous)
{
    const char32_t c = text[at];
    if (previous && ((isSpace(c) && previous->has(c)) || belongsToPrevious(c)))
        return previous;
    if (isSharedPunctuation(c)) {
        const Face* chinese = fonts.faceFor(U'中');
        const bool follows =
            at > 0 && (isChinese(text[at - 1]) || (isSharedPunctuation(text[at - 1]) && previous == chinese));
        if (chinese && (follows || (at + 1 < text.size() && isChinese(text[at + 1]))))
            return chinese;
    }
    return fonts.faceFor(c);
}

/// Puts a text together, paragraph by paragraph.
class Composer
{
public:
    Composer(const TextFormat& format, TextLayout& out)
        : format_(format), fonts_(fontChain(format.font)), out_(out)
    {
    }

    /// `start`: of the paragraph in the whole text.
    void add(std::u32string_view paragraph, size_t start)
    {
        text_ = paragraph;
        start_ = start;
        const ReadingOrder order = readingOrder(paragraph);
        out_.rightToLeft = order.rightToLeft;
        shape(order);
        if (format_.width <= 0) {
            place(0, text_.size(), text_.size());
            return;
        }
        const std::vector<bool> mayEnd = lineEnds(paragraph);
        size_t from = 0;
        do {
            const size_t end = lineEnd(from, mayEnd);
            size_t seen = end;
            while (seen > from && isSpace(text_[seen - 1]))
                --seen;
            place(from, seen, end);
            from = end;
        } while (from < text_.size());
    }

    /// After the last paragraph.
    void align()
    {
        float width = format_.width;
        if (width <= 0)
            for (const TextLayout::Line& line : out_.lines)
                width = std::max(width, line.width);
        const float lines = static_cast<float>(out_.lines.size());
        out_.size = {width, lines * (lineHeight * format_.size + format_.lineSpacing) - format_.lineSpacing};
        if (format_.align == Align::Left)
            return;
        size_t glyph = 0, cluster = 0;
        for (size_t i = 0; i < out_.lines.size(); ++i) {
            TextLayout::Line& line = out_.lines[i];
            line.left = (width - line.width) * (format_.align == Align::Center ? 0.5f : 1);
            for (; glyph < ends_[i].glyphs; ++glyph)
                out_.glyphs[glyph].at.x += line.left;
            for (; cluster < ends_[i].clusters; ++cluster)
                out_.clusters[cluster].left += line.left;
        }
    }

private:
    struct End {
        size_t glyphs, clusters;
    };

    void shape(const ReadingOrder& order)
    {
        pieces_.clear();
        const Face* face = nullptr;
        for (size_t i = 0; i < text_.size(); ++i) {
            face = faceFor(fonts_, text_, i, face);
            if (pieces_.empty() || pieces_.back().face != face || pieces_.back().level != order.levels[i])
                pieces_.push_back({i, i, order.levels[i], face, nullptr});
            pieces_.back().end = i + 1;
        }
        advances_.assign(text_.size(), 0);
        for (Piece& piece : pieces_) {
            if (!piece.face)
                continue;
            piece.run =
                shaped(*piece.face, text_.substr(piece.start, piece.end - piece.start), piece.level % 2 == 1);
            for (const ShapedGlyph& glyph : piece.run->glyphs)
                advances_[piece.start + glyph.character] += glyph.advance * format_.size;
        }
    }

    /// Where the line from `from` ends: at the last good place, or within a word that is wider than the line.
    size_t lineEnd(size_t from, const std::vector<bool>& mayEnd) const
    {
        constexpr float rounding = 0.01f; // a text fits into its own width
        size_t good = from;
        float width = 0;
        for (size_t i = from; i < text_.size(); ++i) {
            width += advances_[i];
            if (width > format_.width + rounding && i > from && advances_[i] > 0 && !isSpace(text_[i]))
                return good > from ? good : i;
            if (mayEnd[i])
                good = i + 1;
        }
        return text_.size();
    }

    /// Adds the line with the characters up to `end`, of which those from `seen` are spaces at its end.
    void place(size_t from, size_t seen, size_t end)
    {
        std::vector<const Piece*> order;
        for (const Piece& piece : pieces_)
            if (piece.run && piece.start < seen && piece.end > from)
                order.push_back(&piece);
        reverse(order);

        const float top =
            -static_cast<float>(out_.lines.size()) * (lineHeight * format_.size + format_.lineSpacing);
        const float y = top - baseline * format_.size;
        float x = 0;
        for (const Piece* piece : order) {
            for (const ShapedGlyph& glyph : glyphsOf(*piece, from, seen)) {
                const size_t character = piece->start + glyph.character;
                const float advance = glyph.advance * format_.size;
                out_.glyphs.push_back({piece->face, glyph.glyph, Point{x, y} + glyph.offset * format_.size});
                if (!out_.clusters.empty() && out_.clusters.back().character == start_ + character)
                    out_.clusters.back().width += advance;
                else
                    out_.clusters.push_back({start_ + character, x, advance, piece->level % 2 == 1});
                x += advance;
            }
        }
        out_.lines.push_back({start_ + from, start_ + end, 0, x});
        ends_.push_back({out_.glyphs.size(), out_.clusters.size()});
    }

    /// Those of the characters from `from` to `end`. They stand in the order of speech, or the other way
    /// round.
    static std::span<const ShapedGlyph> glyphsOf(const Piece& piece, size_t from, size_t end)
    {
        const std::vector<ShapedGlyph>& glyphs = piece.run->glyphs;
        const bool turned = piece.level % 2 == 1;
        const auto border = [&](size_t character) {
            return std::partition_point(glyphs.begin(), glyphs.end(), [&](const ShapedGlyph& glyph) {
                return (piece.start + glyph.character < character) != turned;
            });
        };
        return turned ? std::span(border(end), border(from)) : std::span(border(from), border(end));
    }

    /// From the order of speech to that on the screen: from the highest level down to 1, all that is at
    /// least so high is turned round.
    static void reverse(std::vector<const Piece*>& pieces)
    {
        uint8_t highest = 0;
        for (const Piece* piece : pieces)
            highest = std::max(highest, piece->level);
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

    const TextFormat& format_;
    const FontChain& fonts_;
    TextLayout& out_;
    std::u32string_view text_;
    size_t start_ = 0;
    std::vector<Piece> pieces_;
    std::vector<End> ends_;       // of the lines
    std::vector<float> advances_; // of the clusters, at their first character
};

/// Line ends of all kinds become \n, and no sign that controls something shows as a box.
std::u32string readable(std::string_view utf8)
{
    std::u32string text = codePoints(utf8);
    for (char32_t& c : text)
        if (c == '\t')
            c = ' ';
        else if (c == 0x2028 || c == 0x2029)
            c = '\n';
        else if ((c < ' ' && c != '\n') || (c >= 0x7f && c < 0xa0))
            c = 0x2060;
    return text;
}

} // namespace

TextLayout layOut(std::string_view utf8, const TextFormat& format)
{
    TextLayout out;
    if (utf8.empty())
        return out;
    const std::u32string text = readable(utf8);
    Composer composer(format, out);
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(U'\n', start), text.size());
        composer.add(std::u32string_view(text).substr(start, end - start), start);
        start = end + 1;
    }
    composer.align();
    return out;
}

} // namespace qv
