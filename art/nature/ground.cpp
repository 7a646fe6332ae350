#include "art/book.h"
#include "art/nature/country.h"
#include "art/nature/scenery.h"
#include "art/nature/soil.h"
#include "art/palette.h"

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
    if (roadAt(place) > -1 && depthAt(place) < 0.2f)
        lay(pavingAt(place, roadAt));
    return {color, 1};
}

const Chapter ground([](Book& book) {
    const std::pair<const char*, Point> quarters[] = {{"top_left", {0, 0}},
                                                      {"top_right", {width / 2, 0}},
                                                      {"under_left", {0, height / 2}},
                                                      {"under_right", {width / 2, height / 2}}};
    const auto scenery = std::make_shared<Scenery>();
    for (const auto& [name, from] : quarters) {
        const std::string picture = std::string("commonbg/bg_") + name + ".jpg";
        book.makeCoarse(picture);
        book.add(picture, {{width / 2, height / 2}, [scenery, from = from](Drawing& d) {
                               paintGround(d, [=](Point at) { return groundAt(at + from); });
                               scenery->draw(d, [=](Point place) { return pointOf(place) - from; });
                               reduceColors(d);
                           }});
    }
});

} // namespace

} // namespace qv
