/*
 * Collects named drawings, packs them into as few and as even files as the limits allow, and
 * describes where each one lies. Callers add pictures and paint on the references they get back;
 * finish comes last. It first arranges, which settles the part, file and place of each picture,
 * and only then can pixels be copied and descriptions written, since both read those fields. Plain
 * pictures lose their clear edges and share a place when they look the same.
 */
#include "art/sheet.h"

#include "art/jpg.h"
#include "art/packing.h"
#include "art/palette.h"
#include "art/png.h"
#include "base/codec.h"
#include "base/error.h"
#include "base/text.h"

#include <cmath>
#include <map>

namespace qv
{

namespace
{

/// Clear pixels, or repeated edges, that each picture has around it, so that its neighbours do not shine in.
constexpr int gap = 2;
constexpr int largest = 4096; // of textures
/// Pixels. A larger file takes so long to read that the game would jerk.
constexpr double mostInFile = 1.3e6;
// In pixels. An opaque file has to be larger than this to become a JPG; one of 400 x 250 stays a
// PNG.
constexpr float smallestScene = 1e5;

struct PixelBox {
    int x = 0, y = 0, width = 0, height = 0;
};

PixelBox visiblePart(const Drawing& drawing)
{
    int left = drawing.pixelWidth(), right = -1, top = drawing.pixelHeight(), bottom = -1;
    for (int y = 0; y < drawing.pixelHeight(); ++y) {
        const uint32_t* row = drawing.row(y);
        // The top byte of a pixel is its opacity. If nothing is visible, left and right keep their
        // starting values and the width comes out negative, -10 for a drawing 10 wide, which
        // arrange refuses.
        for (int x = 0; x < drawing.pixelWidth(); ++x)
            if (row[x] >> 24) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = y;
            }
    }
    return {left, top, right - left + 1, bottom - top + 1};
}

std::string lookOf(const Drawing& drawing, const PixelBox& part)
{
    // The size goes in first, because a block of 2 x 8 and one of 4 x 4 in a single colour have
    // the same bytes.
    std::string look = concat(part.width, " ", part.height, " ");
    for (int y = part.y; y < part.y + part.height; ++y)
        look.append(reinterpret_cast<const char*>(drawing.row(y) + part.x),
                    static_cast<size_t>(part.width) * sizeof(uint32_t));
    return sha256Hex(look);
}

} // namespace

struct Sheet::Picture {
    std::string name;
    Kind kind;
    Drawing drawing;
    Insets inset;
    Point anchor{0.5f, 0.5f};
    PixelBox part{}; // what the sheet holds of the drawing
    size_t file = 0;
    int x = 0, y = 0; // where in the file
};

std::set<std::string> Sheet::names() const
{
    std::set<std::string> names;
    for (const auto& picture : pictures_)
        names.insert(picture->name);
    return names;
}

Drawing& Sheet::add(Picture picture)
{
    // The list holds pointers, so the returned reference stays good while more pictures are added.
    return pictures_.emplace_back(std::make_shared<Picture>(std::move(picture)))->drawing;
}

Drawing& Sheet::add(std::string name, Size size)
{
    return add({std::move(name), Kind::Plain, Drawing(size, scale_), {}});
}

Drawing& Sheet::addSlice(std::string name, Size size, Insets inset)
{
    return add({std::move(name), Kind::Slice, Drawing(size, scale_), inset});
}

Drawing& Sheet::addTile(std::string name, Size size)
{
    return add({std::move(name), Kind::Tile, Drawing(size, scale_), {}});
}

// The drawing should have the scale of the sheet, as describe divides its offsets by that scale.
void Sheet::add(std::string name, Drawing drawing, Point anchor)
{
    add({std::move(name), Kind::Plain, std::move(drawing), {}, anchor});
}

void Sheet::addEmpty(std::string name, Size size)
{
    add({std::move(name), Kind::Empty, Drawing(size, scale_), {}});
}

std::vector<Size> Sheet::arrange()
{
    std::vector<Picture*> order;
    std::map<std::string, const Picture*> byLook;
    std::vector<std::pair<Picture*, const Picture*>> twins; // take the place of the other
    for (const auto& picture : pictures_) {
        if (picture->kind == Kind::Empty)
            continue;
        const Drawing& drawing = picture->drawing;
        // Slices and tiles keep their full size: insets are counted from the edges of the whole
        // drawing, and a tile has to meet its neighbour there.
        picture->part = picture->kind == Kind::Plain
                            ? visiblePart(drawing)
                            : PixelBox{0, 0, drawing.pixelWidth(), drawing.pixelHeight()};
        ensure(picture->part.width > 0, picture->name + " has nothing to see");
        const auto [twin, isNew] = byLook.emplace(lookOf(drawing, picture->part), picture.get());
        // Only two plain pictures may share a place. The others need repeated edges around them,
        // while a plain one needs clear pixels there.
        if (!isNew && picture->kind == Kind::Plain && twin->second->kind == Kind::Plain) {
            twins.emplace_back(picture.get(), twin->second);
            continue;
        }
        order.push_back(picture.get());
    }
    const auto areaOf = [](const Picture* picture) {
        return static_cast<double>(picture->part.width + 2 * gap) * (picture->part.height + 2 * gap);
    };
    double area = 0;
    for (const Picture* picture : order)
        area += areaOf(picture);
    // Rounds the number of files up and shares the area evenly: 3 million pixels make three files
    // of 1 million, not two full ones and a rest. The lower bound of 1 avoids dividing by 0 when
    // there is nothing to pack.
    const double share = area / std::max(std::ceil(area / mostInFile), 1.0);
    std::vector<Size> files;
    double before = 0;
    for (auto first = order.begin(); first != order.end();) {
        std::vector<Parcel> parcels;
        auto last = first;
        // Takes at least one picture for each file, so the loop moves on even when one is larger
        // than a share. A further one joins if its middle still lies below the limit, which counts
        // from the first file on, so one file's excess is taken off the next.
        do {
            parcels.push_back({(*last)->part.width, (*last)->part.height});
            before += areaOf(*last);
        } while (++last != order.end() &&
                 before + areaOf(*last) / 2 < share * static_cast<double>(files.size() + 1));
        const Parcel whole = pack(parcels, 2 * gap, largest);
        // Places go back to the pictures by position, so the parcels must still be in the order in
        // which they were listed. This also moves first on to the next file's start.
        for (const Parcel& parcel : parcels) {
            (*first)->file = files.size();
            (*first)->x = parcel.x;
            (*first++)->y = parcel.y;
        }
        files.push_back({static_cast<float>(whole.width), static_cast<float>(whole.height)});
    }
    // Only now does the first of each pair have its place.
    for (const auto& [picture, twin] : twins) {
        picture->file = twin->file;
        picture->x = twin->x;
        picture->y = twin->y;
    }
    return files;
}

Drawing Sheet::joined(size_t file, Size size) const
{
    // The size is already in pixels, hence a scale of 1.
    Drawing sheet(size, 1);
    for (const auto& picture : pictures_) {
        if (picture->kind == Kind::Empty || picture->file != file)
            continue;
        const PixelBox& part = picture->part;
        const int edge =
            picture->kind == Kind::Plain ? 0 : gap; // repeated around what may touch its neighbour
        // Starts up to gap before the picture, but not outside the sheet: at y = 0 it begins with
        // row 0 instead of -2.
        for (int row = std::max(-edge, -picture->y);
             row < std::min(part.height + edge, sheet.pixelHeight() - picture->y); ++row) {
            // Rows beyond the part repeat its nearest one: row -2 reads row 0. The columns below
            // do the same.
            const uint32_t* from =
                picture->drawing.row(part.y + std::clamp(row, 0, part.height - 1)) + part.x;
            uint32_t* to = sheet.row(picture->y + row) + picture->x;
            for (int column = std::max(-edge, -picture->x);
                 column < std::min(part.width + edge, sheet.pixelWidth() - picture->x); ++column)
                to[column] = from[std::clamp(column, 0, part.width - 1)];
        }
    }
    return sheet;
}

Value Sheet::describe(const Picture& picture) const
{
    const Size size = picture.drawing.size();
    Value entry = Value::map({{"size", Value::list({size.width, size.height})}});
    if (picture.kind == Kind::Empty) {
        entry.set("empty", true);
        return entry;
    }
    const PixelBox& part = picture.part;
    // The offset is counted from the lower left corner: a part that starts at 10 and is 60 high in
    // a drawing of 100 has 30 below it. It is given in the units of size, whereas rect is in
    // pixels.
    const int below = picture.drawing.pixelHeight() - part.y - part.height;
    entry.set("rect", Value::list({picture.x, picture.y, part.width, part.height}));
    if (picture.file > 0)
        entry.set("file", static_cast<int64_t>(picture.file));
    entry.set("offset", Value::list({part.x / scale_, below / scale_}));
    if (picture.anchor != Point{0.5f, 0.5f})
        entry.set("anchor", Value::list({picture.anchor.x, picture.anchor.y}));
    if (const Insets& inset = picture.inset; picture.kind == Kind::Slice)
        entry.set("inset", Value::list({inset.left, inset.top, inset.right, inset.bottom}));
    return entry;
}

// Covers the order of the pictures, their descriptions and their full pixels. The descriptions
// include the places that arrange fills in, so only fingerprints taken at the same stage, before
// or after finish, can be compared.
std::string Sheet::fingerprint() const
{
    std::string all;
    for (const auto& picture : pictures_) {
        const Drawing& drawing = picture->drawing;
        all += concat(picture->name, " ", static_cast<int>(picture->kind), writeJson(describe(*picture)),
                      lookOf(drawing, {0, 0, drawing.pixelWidth(), drawing.pixelHeight()}));
    }
    return sha256Hex(all);
}

Sheet::Finished Sheet::finish(bool fewColors)
{
    Finished made{{}, Value::map()};
    for (const Size& size : arrange()) {
        // The number of files made so far is the index of the next, so each turn has to add
        // exactly one.
        Drawing file = joined(made.files.size(), size);
        // A JPG cannot hold transparency, so a single clear pixel keeps the file a PNG.
        if (size.width * size.height > smallestScene && isOpaque(file)) {
            made.files.push_back(jpgOf(file));
            continue;
        }
        if (fewColors)
            reduceColors(file);
        made.files.push_back(pngOf(file));
    }
    for (const auto& picture : pictures_)
        made.pictures.set(picture->name, describe(*picture));
    return made;
}

} // namespace qv
