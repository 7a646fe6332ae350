#include "engine/draw/batcher.h"

#include "base/error.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr size_t mostVertices = 1 << 16; // what an index can count

uint8_t toByte(float value) { return static_cast<uint8_t>(std::clamp(value, 0.0f, 255.0f) + 0.5f); }

PixelBox overlap(const PixelBox& a, const PixelBox& b)
{
    const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    const int right = std::min(a.x + a.width, b.x + b.width), top = std::min(a.y + a.height, b.y + b.height);
    return {x, y, std::max(0, right - x), std::max(0, top - y)};
}

} // namespace

Batcher::Batcher(Gpu& gpu) : gpu_(gpu), white_(1, 1, Texture::Kind::Mask)
{
    const uint8_t full = 255;
    white_.paint(0, 0, 1, 1, &full);
}

void Batcher::start(int width, int height)
{
    vertices_.clear();
    indices_.clear();
    clips_ = {{0, 0, width, height}};
}

void Batcher::finish()
{
    flush();
    texture_.reset();
}

void Batcher::quads(const Texture& texture, std::span<const Quad> quads, Blend blend)
{
    const GpuTexture* image = nullptr;
    for (const Quad& quad : quads) {
        if (quad.color.a == 0)
            continue;
        const Rect& place = quad.place;
        const Transform& t = pen_.toPixels;
        const Point low = t.apply({place.x, place.y});
        const Point along{t.a * place.width, t.b * place.width}, up{t.c * place.height, t.d * place.height};
        const Point corners[] = {low, low + along, low + along + up, low + up};
        if (!visible(corners))
            continue;
        if (!image)
            image = &use(texture, blend == Blend::Grey ? Gpu::Program::Grey : Gpu::Program::Color);

        const uint16_t first = room(4);
        std::array<uint8_t, 4> color = paint(quad.color);
        if (blend == Blend::Add)
            color[3] = 0; // hides nothing of what lies below
        const float left = quad.source.x / static_cast<float>(image->width);
        const float right = quad.source.right() / static_cast<float>(image->width);
        const float upper = quad.source.y / static_cast<float>(image->height);
        const float lower = quad.source.top() / static_cast<float>(image->height); // its y runs downward
        vertices_.push_back({corners[0].x, corners[0].y, left, lower, color});
        vertices_.push_back({corners[1].x, corners[1].y, right, lower, color});
        vertices_.push_back({corners[2].x, corners[2].y, right, upper, color});
        vertices_.push_back({corners[3].x, corners[3].y, left, upper, color});
        for (const int corner : {0, 1, 2, 0, 2, 3})
            indices_.push_back(static_cast<uint16_t>(first + corner));
    }
}

void Batcher::fill(const Rect& place, const std::array<Color, 4>& corners)
{
    const Point places[] = {
        {place.x, place.y}, {place.right(), place.y}, {place.right(), place.top()}, {place.x, place.top()}};
    shape(places, corners);
}

void Batcher::polygon(std::span<const Point> corners, Color color) { shape(corners, {&color, 1}); }

void Batcher::shape(std::span<const Point> corners, std::span<const Color> colors)
{
    ensure(corners.size() < mostVertices, "corners of a polygon");
    if (std::all_of(colors.begin(), colors.end(), [](Color color) { return color.a == 0; }))
        return;
    std::vector<Point> places;
    places.reserve(corners.size());
    for (const Point corner : corners)
        places.push_back(pen_.toPixels.apply(corner));
    if (places.size() < 3 || !visible(places))
        return;
    use(white_, Gpu::Program::Color);
    const uint16_t first = room(places.size());
    for (size_t i = 0; i < places.size(); ++i)
        vertices_.push_back({places[i].x, places[i].y, 0.5f, 0.5f, paint(colors[i % colors.size()])});
    for (size_t i = 2; i < places.size(); ++i)
        for (const size_t corner : {size_t{0}, i - 1, i})
            indices_.push_back(static_cast<uint16_t>(first + corner));
}

void Batcher::pushClip(const Rect& place)
{
    const Rect box = pen_.toPixels.box(place);
    const auto pixel = [](float at) { return static_cast<int>(std::lround(std::clamp(at, -1e6f, 1e6f))); };
    const int x = pixel(box.x), y = pixel(box.y);
    clips_.push_back(overlap(clips_.back(), {x, y, pixel(box.right()) - x, pixel(box.top()) - y}));
}

void Batcher::popClip()
{
    ensure(clips_.size() > 1, "popClip without pushClip");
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
    constexpr float hardlyTurned = 1e-4f;
    if (std::abs(t.b) > hardlyTurned || std::abs(t.c) > hardlyTurned || t.a == 0 || t.d == 0)
        return place;
    return {(std::round(t.a * place.x + t.tx) - t.tx) / t.a, (std::round(t.d * place.y + t.ty) - t.ty) / t.d};
}

bool Batcher::visible(std::span<const Point> corners) const
{
    Point low = corners[0], high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    const PixelBox& clip = clips_.back();
    return clip.width > 0 && clip.height > 0 && high.x > static_cast<float>(clip.x) &&
           high.y > static_cast<float>(clip.y) && low.x < static_cast<float>(clip.x + clip.width) &&
           low.y < static_cast<float>(clip.y + clip.height);
}

const GpuTexture& Batcher::use(const Texture& texture, Gpu::Program program)
{
    if (texture.stale())
        flush(); // what waits shows the texture as it was
    std::shared_ptr<const GpuTexture> image = texture.on(gpu_);
    if (image != texture_ || program != program_ || clips_.back() != clip_) {
        flush();
        texture_ = std::move(image);
        program_ = program;
        clip_ = clips_.back();
    }
    return *texture_;
}

uint16_t Batcher::room(size_t count)
{
    if (vertices_.size() + count > mostVertices)
        flush();
    return static_cast<uint16_t>(vertices_.size());
}

std::array<uint8_t, 4> Batcher::paint(Color color) const
{
    const float alpha = static_cast<float>(color.a) / 255 * pen_.opacity;
    return {toByte(static_cast<float>(color.r) * pen_.red * alpha),
            toByte(static_cast<float>(color.g) * pen_.green * alpha),
            toByte(static_cast<float>(color.b) * pen_.blue * alpha), toByte(255 * alpha)};
}

void Batcher::flush()
{
    if (!indices_.empty())
        gpu_.draw(vertices_, indices_, *texture_, program_, clip_);
    vertices_.clear();
    indices_.clear();
}

} // namespace qv
