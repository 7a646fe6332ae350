/*
 * Paints the land around the players' building ground as four quarter pictures, each in three
 * tints. The colour of a point starts as grass, over which field, water and paving are laid; the
 * shared scenery is then drawn on top. A quarter does this at its first drawing and keeps the
 * result, and each picture is a dyed copy of it. placeOf and pointOf convert between places of the
 * country and points of the map, and have to stay inverse, or trees would leave their woods.
 */
#include "art/book.h"
#include "art/nature/country.h"
#include "art/nature/scenery.h"
#include "art/nature/soil.h"
#include "base/text.h"

#include <algorithm>
#include <mutex>
#include <optional>

namespace qv
{

namespace
{

// The map is shown in twice this size.
constexpr float width = 2 * 2503, height = 2 * 1365;
constexpr float tile = 61.4f;         // its width on the picture; it is half as high
constexpr Point corner{2500, 710.7f}; // the upper one of the land that players build on

Point placeOf(Point at)
{
    const float across = (at.x - corner.x) / tile, down = (at.y - corner.y) / tile * 2;
    return {down + across, down - across};
}
Point pointOf(Point place)
{
    return corner + Point{(place.x - place.y) * tile / 2, (place.x + place.y) * tile / 4};
}

Layer groundAt(Point at)
{
    const Point place = placeOf(at);
    const float far = outside(place);
    if (far < 0)
        return {grassAt(place, at, 0), 1};
    Vec color = grassAt(place, at, 0.35f * eased(0, 2.5f, far) + 0.65f * woodAt(place));
    const auto lay = [&](const Layer& layer) { color = mix(color, layer.color, layer.cover); };
    if (const Field field = fieldAt(place); field.inside > -0.5f)
        lay(field.crop == Crop::Wheat ? wheatAt(place, at, field.inside)
                                      : cabbagesAt(place, [](Point head) { return fieldAt(head).inside; }));
    if (const float deep = depthAt(place); deep > -1.2f)
        lay(waterAt(place, at, deep));
    // Later layers hide earlier ones, so the road runs over the sand and ends 0.2 tiles into the
    // water.
    if (roadAt(place) > -1 && depthAt(place) < 0.2f)
        lay(pavingAt(place, roadAt));
    return {color, 1};
}

/// A quarter of the map as people have it. The others live on the same land, whose green is another one.
class Quarter
{
public:
    Quarter(std::shared_ptr<Scenery> scenery, Point from) : scenery_(std::move(scenery)), from_(from) {}

    /// `green`: how much of its red, green and blue stays.
    void draw(Drawing& d, Vec green)
    {
        // The first drawing sets the size and scale of the stored land. The loop below copies it
        // row by row, so later drawings need the same pixel size.
        std::call_once(made_, [&] {
            land_.emplace(d.size(), d.scale());
            paintGround(*land_, [this](Point at) { return groundAt(at + from_); });
            scenery_->draw(*land_, [this](Point place) { return pointOf(place) - from_; });
        });
        for (int y = 0; y < d.pixelHeight(); ++y)
            std::transform(land_->row(y), land_->row(y) + d.pixelWidth(), d.row(y),
                           [&](uint32_t color) { return dyed(color, green); });
    }

private:
    static uint32_t dyed(uint32_t color, Vec green)
    {
        const Vec own{(color >> 16 & 0xFF) / 255.0, (color >> 8 & 0xFF) / 255.0, (color & 0xFF) / 255.0};
        const float most = std::max({own.x, own.y, own.z, 0.01f});
        // Grey, brown and blue pixels get 0 and stay as they are. In 0x82B640 green leads by 52 of
        // 182, so the share is 1 and the orcs' tint turns 130, 182, 64 into 177, 171, 77.
        const float share = eased(0.02f, 0.16f, (own.y - std::max(own.x, own.z)) / most);
        const auto byte = [&](float part, float stays) {
            return static_cast<uint32_t>(std::min(part * (1 + (stays - 1) * share), 1.0f) * 255 + 0.5f);
        };
        return 0xFF000000 | byte(own.x, green.x) << 16 | byte(own.y, green.y) << 8 | byte(own.z, green.z);
    }

    std::shared_ptr<Scenery> scenery_;
    Point from_;
    std::once_flag made_;
    std::optional<Drawing> land_;
};

const Chapter ground([](Book& book) {
    const std::pair<const char*, Point> quarters[] = {{"top_left", {0, 0}},
                                                      {"top_right", {width / 2, 0}},
                                                      {"under_left", {0, height / 2}},
                                                      {"under_right", {width / 2, height / 2}}};
    // Meadows, the elves' cool glades, the orcs' dry steppe.
    const std::pair<const char*, Vec> lands[] = {
        {"", {1, 1, 1}}, {"_elf", {0.85, 1.02, 1.5}}, {"_orc", {1.36, 0.94, 1.2}}};
    // One for all quarters, so its sprites are rendered once.
    const auto scenery = std::make_shared<Scenery>();
    for (const auto& [place, from] : quarters) {
        const auto quarter = std::make_shared<Quarter>(scenery, from);
        for (const auto& [nation, green] : lands) {
            const std::string picture = concat("commonbg/bg_", place, nation, ".jpg");
            book.makeCoarse(picture);
            book.add(picture, {{width / 2, height / 2},
                               [quarter, green = green](Drawing& d) { quarter->draw(d, green); }});
        }
    }
});

} // namespace

} // namespace qv
