/*
 * Turns quads, shapes and lines into triangles in pixels and gathers them into draw lists, one
 * batch for each run that shares texture, program, clip box and list. A frame begins with start()
 * and ends with finish(); in between use() picks the batch, room() makes place in it and flush()
 * hands it on. Between beginMap() and endMap() the triangles go to the layers of the map, which
 * are later painted into a KeptPicture or appended to picture_. A clip that is a box belongs to
 * the batch; one with a shape is applied by cutting the triangles themselves.
 */
#include "engine/draw/batcher.h"

#include "base/error.h"
#include "engine/draw/kept_picture.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr size_t mostVertices = DrawList::mostVertices;
constexpr int64_t sentInFrame = 500'000; // pixels
constexpr float mostTexels = 1.7f;       // on one pixel of a map; with more, roofs get a grain

/// From 0 to 255.
uint8_t toByte(float value) { return static_cast<uint8_t>(value + 0.5f); }

int nearestPixel(float at) { return static_cast<int>(std::lround(std::clamp(at, -1e6f, 1e6f))); }

constexpr float hardlyTurned = 1e-4f;

/// Whether upright rectangles stay so.
bool isUpright(const Transform& t)
{
    const auto isNone = [](float share) { return std::abs(share) <= hardlyTurned; };
    // The second half lets quarter turns pass, where width and height merely change places.
    return (isNone(t.b) && isNone(t.c)) || (isNone(t.a) && isNone(t.d));
}

} // namespace

Batcher::Batcher(Gpu& gpu) : gpu_(gpu), white_(1, 1, Texture::Kind::Mask)
{
    const uint8_t full = 255;
    white_.paint(0, 0, 1, 1, &full);
}

void Batcher::start(int width, int height, Shortcuts shortcuts)
{
    drop();
    // The first clip is the whole canvas and stays at the bottom of the stack, so that
    // clips_.back() can be asked at any time during the frame.
    clips_ = {{{0, 0, width, height}, {}}};
    shortcuts_ = shortcuts;
    allowance_ = sentInFrame;
    lacks_ = false;
    ++frames_;
    recent_.nextFrame();
}

uint64_t Batcher::fingerprint()
{
    flush();
    paintMap();
    return mixed(picture_.fingerprint(), clips_.front().box);
}

void Batcher::keepIn(KeptPicture& frame)
{
    flush();
    paintMap();
    const PixelBox whole = clips_.front().box;
    // The kept frame is used only if no kept map has moved. Where moveTo() or repaintLittle() says
    // no, picture_ stays as it is and finish() draws all of it; otherwise a copy of the kept frame
    // takes its place.
    if (shortcuts_.keepsMaps && !mapMoved_ && frame.moveTo(gpu_, whole) &&
        frame.repaintLittle(gpu_, picture_, white_.on(gpu_, {}))) {
        picture_.clear();
        frame.copyTo(picture_, whole);
    }
}

void Batcher::finish()
{
    flush();
    paintMap();
    picture_.drawOn(gpu_);
    drop();
}

void Batcher::drop()
{
    vertices_.clear();
    indices_.clear();
    cutVertices_ = cutIndices_ = 0;
    look_ = {};
    picture_.clear();
    map_.reset();
    unpainted_.reset();
    hidden_.clear();
    mapMoved_ = false;
    for (DrawList& layer : layers_)
        layer.clear();
}

Pen Batcher::beginMap(KeptPicture& kept, Pen pen)
{
    flush();
    // layers_ and hidden_ serve one map at a time, so an earlier one has to be painted before they
    // are filled again.
    paintMap();
    const PixelBox place = clips_.back().box;
    const int x = nearestPixel(pen.toPixels.tx), y = nearestPixel(pen.toPixels.ty);
    // A kept map is copied as a full rectangle, which is right only if nothing shows through it
    // and no clip with a shape cuts into it.
    const bool hidesAll =
        pen.opacity >= 0.9999f && !pen.adds && !place.empty() &&
        std::all_of(clips_.begin(), clips_.end(), [](const Clip& c) { return c.shape.empty(); });
    pen.layer = MapLayer::Standing;
    const PixelBox before = kept.view();
    // The view counts in the map's own pixels: with the place at 100 and the pen at 130 it begins
    // at -30. The pen then goes to 0, and drawing uses the map's pixels until endMap().
    if (shortcuts_.keepsMaps && hidesAll &&
        kept.moveTo(gpu_, {place.x - x, place.y - y, place.width, place.height})) {
        mapMoved_ = mapMoved_ || kept.view() != before;
        map_ = {&kept, place};
        clips_.push_back({kept.window(), {}});
        pen.toPixels.tx = pen.toPixels.ty = 0;
        return pen;
    }
    // Without a kept picture the map is drawn straight onto the canvas, over black. map_ is set
    // only afterwards, since use() would otherwise put the black into a layer.
    setPen({.opacity = pen.opacity, .adds = pen.adds});
    Canvas::fill(place.rect(), Color{0, 0, 0});
    flush();
    map_ = {nullptr, place};
    clips_.push_back({place, {}});
    pen.toPixels.tx = static_cast<float>(x);
    pen.toPixels.ty = static_cast<float>(y);
    return pen;
}

void Batcher::endMap()
{
    flush();
    clips_.pop_back();
    if (map_->kept) {
        // Only the copy is noted now. The painting waits in unpainted_ until paintMap(), so that
        // what is drawn over the map can first report which parts it hides.
        map_->kept->copyTo(picture_, map_->place);
        unpainted_ = map_;
    }
    for (DrawList& layer : layers_)
        if (!map_->kept) {
            // Layer after layer, so a later layer covers the earlier ones whatever the order in
            // which their contents were drawn.
            picture_.add(layer);
            layer.clear();
        }
    map_.reset();
}

void Batcher::paintMap()
{
    if (!unpainted_)
        return;
    unpainted_->kept->repaint(gpu_, layers_, hidden_, white_.on(gpu_, {}));
    for (DrawList& layer : layers_)
        layer.clear();
    hidden_.clear();
    unpainted_.reset();
}

void Batcher::noteHidden(const GpuTexture& image, const Rect& source, Point low, Point high)
{
    constexpr float worthwhile = 100; // pixels
    if (high.x - low.x < worthwhile || high.y - low.y < worthwhile || !isUpright(pen_.toPixels) ||
        std::any_of(clips_.begin(), clips_.end(), [](const Clip& clip) { return !clip.shape.empty(); }) ||
        !image.opacity.covers(source))
        return;
    // Rounded inward, so that a pixel covered only in part does not count as hidden: 10.2 to 150.7
    // gives 11 to 150.
    const int x = nearestPixel(std::ceil(low.x)), y = nearestPixel(std::ceil(low.y));
    PixelBox box = overlap(clips_.back().box, {x, y, nearestPixel(std::floor(high.x)) - x,
                                               nearestPixel(std::floor(high.y)) - y});
    const PixelBox &place = unpainted_->place, &view = unpainted_->kept->view();
    box.x += view.x - place.x;
    box.y += view.y - place.y;
    hidden_.push_back(box);
}

void Batcher::shade(Shade shade)
{
    pen_.shade = shade;
    if (shade != Shade::Tinted)
        pen_.red = pen_.green = pen_.blue = 1;
}

void Batcher::quads(const Texture& texture, std::span<const Quad> quads, Blend blend)
{
    const Transform& t = pen_.toPixels;
    const bool colored = texture.kind() != Texture::Kind::Mask;
    const bool grey = pen_.grey && colored, dark = pen_.shade == Shade::DarkGrey && colored;
    const auto program = grey ? Gpu::Program::Grey : dark ? Gpu::Program::DarkGrey : Gpu::Program::Color;
    const GpuTexture* image = nullptr;
    float perColumn = 0, perRow = 0; // of the texture
    Color color{0, 0, 0, 0};
    std::array<uint8_t, 4> painted{};
    for (const Quad& quad : quads) {
        if (quad.color.a == 0)
            continue;
        const Rect& place = quad.place;
        const Point low = t.apply({place.x, place.y});
        const Point along{t.a * place.width, t.b * place.width}, up{t.c * place.height, t.d * place.height};
        // Sides that point left or down have negative parts. With low at (20, 0), along (-10, 0)
        // and up (0, 5), most is (0, 5) and the quad spans (10, 0) to (20, 5).
        const Point most{std::max(along.x, 0.0f) + std::max(up.x, 0.0f),
                         std::max(along.y, 0.0f) + std::max(up.y, 0.0f)};
        if (!visible(low + along + up - most, low + most))
            continue;
        // Waits for the first visible quad, so that a texture of which nothing can be seen is not
        // asked for at all.
        if (!image) {
            image = use(texture, program, halvingsFor(quads.front())); // alike for all parts of a picture
            if (!image)
                return;
            // quad.source counts in pixels of the full size. Shifting by halved brings that size
            // back: a width of 128 that was halved once counts as 256.
            perColumn = 1 / static_cast<float>(image->width << image->halved);
            perRow = 1 / static_cast<float>(image->height << image->halved);
        }
        if (quad.color != color) { // most glyphs have that of their neighbour
            color = quad.color;
            painted = paint(grey ? Color{255, 255, 255, color.a} : color);
            if (blend == Blend::Add)
                painted[3] = 0; // hides nothing of what lies below
        }

        if (unpainted_ && painted[3] == 0xFF)
            noteHidden(*image, quad.source, low + along + up - most, low + most);
        // Comes after use(), which may flush; a number taken before that would point to vertices
        // that are gone.
        const uint16_t first = room(4);
        const Point second = low + along, third = second + up, fourth = low + up;
        const float left = quad.source.x * perColumn, right = quad.source.right() * perColumn;
        const float upper = quad.source.y * perRow, lower = quad.source.top() * perRow; // its y runs downward
        vertices_.insert(vertices_.end(), {{low.x, low.y, left, lower, painted},
                                           {second.x, second.y, right, lower, painted},
                                           {third.x, third.y, right, upper, painted},
                                           {fourth.x, fourth.y, left, upper, painted}});
        const auto corner = [first](int number) { return static_cast<uint16_t>(first + number); };
        indices_.insert(indices_.end(), {first, corner(1), corner(2), first, corner(2), corner(3)});
    }
}

void Batcher::fill(const Rect& place, const std::array<Color, 4>& corners)
{
    if (std::all_of(corners.begin(), corners.end(), [](Color color) { return color.a == 0; }))
        return;
    const Point places[] = {
        {place.x, place.y}, {place.right(), place.y}, {place.right(), place.top()}, {place.x, place.top()}};
    std::array<Point, 4> at;
    std::transform(std::begin(places), std::end(places), at.begin(),
                   [&](Point corner) { return pen_.toPixels.apply(corner); });
    if (!visible(at))
        return;
    use(white_, Gpu::Program::Color);
    const uint16_t first = room(at.size());
    for (size_t i = 0; i < at.size(); ++i)
        vertices_.push_back({at[i].x, at[i].y, 0.5f, 0.5f, paint(corners[i])});
    addFan(first, at.size());
}

void Batcher::fill(const Polygon& shape, Color color) { fill(facetsOf(shape, pen_.toPixels), color); }

void Batcher::line(std::span<const Point> points, float width, Color color, bool closed)
{
    std::vector<Point> places;
    places.reserve(points.size());
    for (const Point point : points)
        places.push_back(pen_.toPixels.apply(point));
    const float pixels = width * pixelsPerUnit();
    // Half a pixel of width with an opacity of 200 becomes a full pixel with 100.
    if (pixels < 1) // a line that is thinner than a pixel is paler instead
        color.a = toByte(static_cast<float>(color.a) * pixels);
    fill(facetsOf(std::move(places), std::max(1.0f, pixels), closed), color);
}

void Batcher::fill(std::span<const Facet> facets, Color color)
{
    if (color.a == 0)
        return;
    const std::array<uint8_t, 4> full = paint(color);
    for (const Facet& facet : facets) {
        if (!visible(facet.corners))
            continue;
        use(white_, Gpu::Program::Color);
        const uint16_t first = room(facet.corners.size());
        for (const Point corner : facet.corners)
            vertices_.push_back({corner.x, corner.y, 0.5f, 0.5f, faded(full, facet.coverAt(corner))});
        addFan(first, facet.corners.size());
    }
}

void Batcher::pushClip(const Rect& place)
{
    if (!isUpright(pen_.toPixels))
        return pushClip(Polygon::roundedBox(place, 0));
    // Triangles gathered so far belong under the old clips, so they are cut before the stack
    // changes.
    cutToShapes();
    const Rect box = pen_.toPixels.box(place);
    const int x = nearestPixel(box.x), y = nearestPixel(box.y);
    // Both edges are rounded, not the width, so that boxes which touch still do so: 10.4 to 20.6
    // becomes 10 to 21.
    const PixelBox own{x, y, nearestPixel(box.right()) - x, nearestPixel(box.top()) - y};
    clips_.push_back({overlap(clips_.back().box, own), {}});
}

void Batcher::pushClip(const Polygon& shape)
{
    cutToShapes();
    std::vector<Facet> facets = facetsOf(shape, pen_.toPixels);
    // A clip without facets limits by its box alone, so a polygon that yields none gets an empty
    // box, which lets nothing through.
    const PixelBox box = facets.empty() ? PixelBox{} : clips_.back().box;
    clips_.push_back({box, std::move(facets)});
}

void Batcher::popClip()
{
    ensure(clips_.size() > 1, "popClip without pushClip");
    cutToShapes();
    clips_.pop_back();
}

float Batcher::pixelsPerUnit() const
{
    const Transform& t = pen_.toPixels;
    return std::max(std::hypot(t.a, t.b), std::hypot(t.c, t.d));
}

Point Batcher::snap(Point place) const
{
    const Transform& t = pen_.toPixels;
    if (std::abs(t.b) > hardlyTurned || std::abs(t.c) > hardlyTurned || t.a == 0 || t.d == 0)
        return place;
    // Rounds in pixels and goes back to units: with a = 2 and tx = 0.5, an x of 3.1 lies at 6.7,
    // moves to 7 and returns as 3.25.
    return {(std::round(t.a * place.x + t.tx) - t.tx) / t.a, (std::round(t.d * place.y + t.ty) - t.ty) / t.d};
}

bool Batcher::visible(std::span<const Point> corners) const
{
    Point low = corners[0], high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return visible(low, high);
}

bool Batcher::visible(Point low, Point high) const
{
    const PixelBox& clip = clips_.back().box;
    return clip.width > 0 && clip.height > 0 && high.x > static_cast<float>(clip.x) &&
           high.y > static_cast<float>(clip.y) && low.x < static_cast<float>(clip.x + clip.width) &&
           low.y < static_cast<float>(clip.y + clip.height);
}

/// Elsewhere pictures are made for the size in which they are shown, and a copy would only blur them.
int Batcher::halvingsFor(const Quad& quad) const
{
    if (!map_)
        return 0;
    // 400 pixels of a picture on 100 of the canvas make 4, which is halved to 2 and then to 1, so
    // two halvings if mostHalved allows them. That limit also ends the loop when a side of the
    // place is 0.
    float texels = std::max(std::abs(quad.source.width / quad.place.width),
                            std::abs(quad.source.height / quad.place.height)) /
                   pixelsPerUnit();
    int times = 0;
    for (; texels > mostTexels && times < Texture::mostHalved; texels /= 2)
        ++times;
    return times;
}

const GpuTexture* Batcher::use(const Texture& texture, Gpu::Program program, int halved)
{
    const std::shared_ptr<GpuTexture>& image = texture.on(gpu_, {.halved = halved,
                                                                 .frame = frames_,
                                                                 .recent = &recent_,
                                                                 .ahead = shortcuts_.ahead,
                                                                 .anySize = onMap(),
                                                                 .mayLack = shortcuts_.onlyAsks,
                                                                 .allowance = &allowance_});
    if (!image) {
        // quads() then leaves the picture out, and lacks_ remembers that something is missing in
        // this frame.
        lacks_ = true;
        return nullptr;
    }
    DrawList* list = map_ ? &layers_[static_cast<size_t>(pen_.layer)] : &picture_;
    if (image != look_.texture || program != look_.program || clips_.back().box != look_.clip ||
        list != list_) {
        // What was gathered goes out with the old look and list, so this comes before they change.
        flush();
        look_ = {image, program, clips_.back().box};
        list_ = list;
    }
    return image.get();
}

uint16_t Batcher::room(size_t count)
{
    // Indices have 16 bits and count from the start of vertices_. The number returned holds only
    // until the next flush, so it is asked for just before the vertices are added.
    if (vertices_.size() + count > mostVertices)
        flush();
    return static_cast<uint16_t>(vertices_.size());
}

std::array<uint8_t, 4> Batcher::paint(Color color) const
{
    const float alpha = static_cast<float>(color.a) / 255 * pen_.opacity;
    // Colours are multiplied by alpha: red 200 with an alpha of 128 and a pen of full opacity
    // gives 100, with a cover of 128. A cover of 0 lets all that lies below remain.
    const uint8_t cover = pen_.adds ? 0 : toByte(255 * alpha);
    const float red = color.r, green = color.g, blue = color.b;
    if (pen_.grey) {
        // The weights add up to 1.1, hence the limit: white would reach 280.5.
        const uint8_t light = toByte(std::min(255.0f, 0.3f * red + 0.5f * green + 0.3f * blue) * alpha);
        return {light, light, light, cover};
    }
    return {toByte(red * pen_.red * alpha), toByte(green * pen_.green * alpha),
            toByte(blue * pen_.blue * alpha), cover};
}

void Batcher::cutToShapes()
{
    if (std::any_of(clips_.begin(), clips_.end(), [](const Clip& clip) { return !clip.shape.empty(); })) {
        const size_t first = cutVertices_;
        // Copies, because add() refills the lists and may empty them through send() on the way.
        // Subtracting first turns the old indices into places in the copy.
        const std::vector<Vertex> vertices(vertices_.begin() + std::ptrdiff_t(first), vertices_.end());
        const std::vector<uint16_t> indices(indices_.begin() + std::ptrdiff_t(cutIndices_), indices_.end());
        vertices_.resize(first);
        indices_.resize(cutIndices_);
        for (size_t i = 0; i < indices.size(); i += 3)
            add(std::array{vertices[indices[i] - first], vertices[indices[i + 1] - first],
                           vertices[indices[i + 2] - first]},
                0);
    }
    // Everything up to here is cut, and the next call must not cut it again.
    cutVertices_ = vertices_.size();
    cutIndices_ = indices_.size();
}

void Batcher::add(std::span<const Vertex> polygon, size_t clip)
{
    while (clip < clips_.size() && clips_[clip].shape.empty())
        ++clip;
    if (clip < clips_.size()) {
        // Each facet cuts out its own piece, which goes on to the next clip that has a shape. A
        // triangle under shapes of 3 and 2 facets can leave up to 6 pieces; those with fewer than
        // 3 corners are dropped.
        for (const Facet& facet : clips_[clip].shape)
            if (const std::vector<Vertex> left = cutTo(facet, polygon); left.size() > 2)
                add(left, clip + 1);
        return;
    }
    // Not flush(), which would enter cutToShapes() again from within.
    if (vertices_.size() + polygon.size() > mostVertices)
        send();
    // The fan is numbered from the present end of the vertices, so it comes before they are added.
    addFan(vertices_.size(), polygon.size());
    vertices_.insert(vertices_.end(), polygon.begin(), polygon.end());
}

void Batcher::addFan(size_t first, size_t count)
{
    // Five corners give 0 1 2, 0 2 3 and 0 3 4, which fills convex shapes only.
    for (size_t i = 2; i < count; ++i)
        for (const size_t corner : {size_t{0}, i - 1, i})
            indices_.push_back(static_cast<uint16_t>(first + corner));
}

void Batcher::flush()
{
    cutToShapes();
    send();
}

void Batcher::send()
{
    // list_ is chosen by use() before any triangle is added, so without indices there may be no
    // list yet.
    if (!indices_.empty())
        list_->add(look_, vertices_, indices_);
    vertices_.clear();
    indices_.clear();
    cutVertices_ = cutIndices_ = 0;
}

} // namespace qv
