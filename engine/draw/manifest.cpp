/*
 * Turns one sheet of the parsed manifest into plain data and checks it on the way. The file names
 * and the scale are read first, since the pictures need both: the scale gives the extent of their
 * visible part, and their file number must fit the list. The first bad value ends the reading with
 * a message, so a caller gets a whole sheet or none.
 */
#include "engine/draw/manifest.h"

#include "base/text.h"
#include "engine/draw/bitmap.h"
#include "engine/store/files.h"

#include <algorithm>
#include <array>
#include <optional>

namespace qv
{

namespace
{

constexpr double largest = 100'000; // design units; far beyond any picture

/// `count` numbers from `least` to `largest`; all 0 when the field is absent.
template <size_t count>
std::optional<std::array<float, count>> numbers(const Value& list, double least = 0)
{
    std::array<float, count> out{};
    // Absent passes as zeros, so a caller that must tell it from a written 0 has to ask the entry
    // itself.
    if (list.isNone())
        return out;
    if (list.size() != count)
        return {};
    for (size_t i = 0; i < count; ++i) {
        const Value& number = list[i];
        // A negated range also refuses NaN, for which both comparisons are false.
        if (!number.isNumber() || !(number.toReal() >= least && number.toReal() <= largest))
            return {};
        out[i] = static_cast<float>(number.toReal());
    }
    return out;
}

std::optional<Picture> readPicture(const Value& entry, float scale)
{
    const auto size = numbers<2>(entry["size"]);
    const auto rect = numbers<4>(entry["rect"]);
    const auto offset = numbers<2>(entry["offset"]);
    const auto anchor = numbers<2>(entry["anchor"], -largest);
    const auto inset = numbers<4>(entry["inset"]);
    if (!size || !rect || !offset || !anchor || !inset)
        return {};

    Picture picture;
    picture.size = {(*size)[0], (*size)[1]};
    picture.source = {(*rect)[0], (*rect)[1], (*rect)[2], (*rect)[3]};
    // The source is in pixels, the visible part in design units: 128 pixels at a scale of 2 cover
    // 64 units.
    picture.visible = {(*offset)[0], (*offset)[1], picture.source.width / scale,
                       picture.source.height / scale};
    // Without this test the zeros of an absent field would overwrite the default anchor.
    if (entry.has("anchor"))
        picture.anchor = {(*anchor)[0], (*anchor)[1]};
    picture.inset = {(*inset)[0], (*inset)[1], (*inset)[2], (*inset)[3]};

    const bool empty = entry["empty"].toBool();
    const bool hasPixels = picture.source.width >= 1 && picture.source.height >= 1;
    const bool insetFits = picture.inset.left + picture.inset.right <= picture.size.width &&
                           picture.inset.top + picture.inset.bottom <= picture.size.height;
    // An absent rect has no pixels, so such an entry passes only when it says that it is empty;
    // one with pixels passes only when it does not.
    if (picture.size.width <= 0 || picture.size.height <= 0 || hasPixels == empty || !insetFits)
        return {};
    return picture;
}

} // namespace

Result<SheetDescription> readSheet(const Value& sheet)
{
    SheetDescription description{{}, {}, sheet["coarse"].toBool()};
    const Value& files = sheet["file"];
    // A single name is read as a list of one.
    for (size_t i = 0; i < (files.isList() ? files.size() : 1); ++i) {
        description.files.emplace_back((files.isList() ? files[i] : files).textView());
        if (!isSafeRelativePath(description.files.back()))
            return fail(concat("bad file name \"", description.files.back(), "\""));
    }
    const double scale = sheet["scale"].toReal();
    if (!(scale > 0 && scale <= 100))
        return fail("bad scale");
    for (const Value::Entry& entry : sheet["pictures"].entries()) {
        const auto picture = readPicture(entry.value, static_cast<float>(scale));
        // A negative number turns into a huge one here and so fails the range check below.
        const auto file = static_cast<size_t>(entry.value["file"].toInt());
        if (!picture || file >= description.files.size())
            return fail(concat("bad picture \"", entry.key, "\""));
        description.pictures.push_back({entry.key, *picture, file});
    }
    return description;
}

} // namespace qv
