#include "art/sheet.h"

#include "base/error.h"

#include <filesystem>

namespace qv
{

namespace
{

/// Clear pixels, or repeated edges, that each picture has around it, so that its neighbours do not shine in.
constexpr int gap = 2;
constexpr int widest = 2048; // every device takes textures of this size

struct PixelBox {
    int x = 0, y = 0, width = 0, height = 0;
};

PixelBox visiblePart(const Drawing& drawing)
{
    int left = drawing.pixelWidth(), right = -1, top = drawing.pixelHeight(), bottom = -1;
    for (int y = 0; y < drawing.pixelHeight(); ++y) {
        const uint32_t* row = drawing.row(y);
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

} // namespace

struct Sheet::Picture {
    std::string name;
    Kind kind;
    Drawing drawing;
    Insets inset;
};

Sheet::Sheet(std::string name, float scale) : name_(std::move(name)), scale_(scale) {}

Drawing& Sheet::add(Picture picture)
{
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

void Sheet::addEmpty(std::string name, Size size)
{
    add({std::move(name), Kind::Empty, Drawing(size, scale_), {}});
}

Value Sheet::write(const std::string& folder) const
{
    struct Place {
        const Picture* picture;
        PixelBox part;
        int x = 0, y = 0;
    };
    std::vector<Place> places;
    for (const auto& picture : pictures_) {
        const Drawing& drawing = picture->drawing;
        if (picture->kind == Kind::Plain)
            places.push_back({picture.get(), visiblePart(drawing)});
        else if (picture->kind != Kind::Empty)
            places.push_back({picture.get(), {0, 0, drawing.pixelWidth(), drawing.pixelHeight()}});
        ensure(picture->kind == Kind::Empty || places.back().part.width > 0,
               picture->name + " has nothing to see");
    }

    // Shelves: the highest pictures first, each beside the last one while there is room.
    std::vector<Place*> order;
    for (Place& place : places)
        order.push_back(&place);
    std::stable_sort(order.begin(), order.end(),
                     [](const Place* a, const Place* b) { return a->part.height > b->part.height; });
    int x = 0, y = 0, shelf = 0, width = 0;
    for (Place* place : order) {
        if (x > 0 && x + place->part.width > widest / 2) {
            y += shelf + 2 * gap;
            x = shelf = 0;
        }
        place->x = x;
        place->y = y;
        x += place->part.width + 2 * gap;
        width = std::max(width, x - 2 * gap);
        shelf = std::max(shelf, place->part.height);
    }
    const int height = y + shelf;
    ensure(width <= widest && height <= widest, name_ + " is too large for one texture");

    Drawing sheet({static_cast<float>(width), static_cast<float>(height)}, 1);
    for (const Place& place : places) {
        const int spread = place.picture->kind == Kind::Plain ? 0 : gap;
        for (int row = -spread; row < place.part.height + spread; ++row) {
            if (place.y + row < 0 || place.y + row >= height)
                continue;
            const uint32_t* from =
                place.picture->drawing.row(place.part.y + std::clamp(row, 0, place.part.height - 1));
            uint32_t* to = sheet.row(place.y + row);
            for (int column = -spread; column < place.part.width + spread; ++column)
                if (place.x + column >= 0 && place.x + column < width)
                    to[place.x + column] = from[place.part.x + std::clamp(column, 0, place.part.width - 1)];
        }
    }
    const auto file = std::filesystem::path(name_).replace_extension("png");
    const auto path = std::filesystem::path(folder) / file;
    std::filesystem::create_directories(path.parent_path());
    if (cairo_surface_write_to_png(sheet.surface(), path.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("cannot write " + path.string());

    Value pictures = Value::map();
    auto place = places.begin();
    for (const auto& picture : pictures_) {
        const Drawing& drawing = picture->drawing;
        Value entry = Value::map();
        if (picture->kind != Kind::Empty) {
            const PixelBox& part = place->part;
            entry.set("rect", Value::list({place->x, place->y, part.width, part.height}));
            entry.set("offset", Value::list({part.x / scale_,
                                             (drawing.pixelHeight() - part.y - part.height) / scale_}));
            ++place;
        }
        entry.set("size", Value::list({drawing.size().width, drawing.size().height}));
        if (picture->kind == Kind::Slice) {
            const Insets& inset = picture->inset;
            entry.set("inset", Value::list({inset.left, inset.top, inset.right, inset.bottom}));
        }
        if (picture->kind == Kind::Empty)
            entry.set("empty", true);
        pictures.set(picture->name, entry);
    }
    return Value::map({{"file", file.generic_string()}, {"scale", scale_}, {"pictures", pictures}});
}

} // namespace qv
