/*
 * Draws on a cairo image in design units, and sets pixels by hand where cairo has no means: blur,
 * relief and colours by point. The effects build a second Drawing, rework it alone and lay it over
 * this one with draw(), so the picture below stays sharp. Transform, clip and operator outlive a
 * call, so whoever changes them must set them back.
 */
#include "art/drawing.h"

#include "base/error.h"

#include <numbers>

namespace qv
{

namespace
{

/// Mean of 2 * radius + 1 pixels; beyond the ends the picture counts as clear.
void blurLine(uint32_t* line, int length, ptrdiff_t step, int radius, std::vector<uint32_t>& copy)
{
    copy.resize(static_cast<size_t>(length));
    for (int i = 0; i < length; ++i)
        copy[static_cast<size_t>(i)] = line[i * step];
    // With a radius of 1 the window is 3, and a lone 255 becomes (255 + 1) / 3 = 85 on itself and
    // on both neighbours. Half the window is added so that the division rounds.
    const uint32_t window = static_cast<uint32_t>(2 * radius + 1);
    uint32_t sum[4] = {0, 0, 0, 0};
    // Adds the four channels of one pixel to the sums. A sign of ~0u is -1 modulo 2^32, so it
    // takes them away again.
    const auto count = [&](int i, uint32_t sign) {
        if (i >= 0 && i < length)
            for (int c = 0; c < 4; ++c)
                sum[c] += sign * ((copy[static_cast<size_t>(i)] >> (8 * c)) & 255);
    };
    // Stops short of `radius`, because the main loop adds the pixel ahead before it writes.
    for (int i = -radius; i < radius; ++i)
        count(i, 1);
    for (int i = 0; i < length; ++i) {
        count(i + radius, 1);
        uint32_t pixel = 0;
        for (int c = 0; c < 4; ++c)
            pixel |= ((sum[c] + window / 2) / window) << (8 * c);
        line[i * step] = pixel;
        count(i - radius, ~0u);
    }
}

// Cairo's ARGB32 wants channels multiplied by alpha. Adding 127 rounds: 200 at alpha 128 gives
// (25600 + 127) / 255 = 100, and 255 gives alpha itself, so no channel exceeds it.
uint32_t premultiplied(Color color)
{
    const auto channel = [&](uint8_t value) { return (static_cast<uint32_t>(value) * color.a + 127) / 255; };
    return static_cast<uint32_t>(color.a) << 24 | channel(color.r) << 16 | channel(color.g) << 8 |
           channel(color.b);
}

} // namespace

Drawing::Drawing(Size size, float scale)
    : size_(size),
      scale_(scale),
      surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32,
                                          static_cast<int>(std::lround(size.width * scale)),
                                          static_cast<int>(std::lround(size.height * scale))),
               cairo_surface_destroy),
      cairo_(cairo_create(surface_.get()), cairo_destroy)
{
    // A context made for a failed surface carries the error on, so one check covers both.
    ensure(cairo_status(cairo()) == CAIRO_STATUS_SUCCESS, "no room for a picture");
    cairo_scale(cairo(), scale, scale);
    cairo_set_line_cap(cairo(), CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(cairo(), CAIRO_LINE_JOIN_ROUND);
}

int Drawing::pixelWidth() const { return cairo_image_surface_get_width(surface()); }
int Drawing::pixelHeight() const { return cairo_image_surface_get_height(surface()); }

void Drawing::fill(const Path& path, const Brush& brush)
{
    cairo_new_path(cairo());
    path(cairo());
    cairo_set_source(cairo(), brush.pattern());
    cairo_fill(cairo());
}

void Drawing::paint(const Path& path, const std::function<Color(Point)>& colorAt)
{
    Drawing layer(size_, scale_);
    cairo_new_path(cairo());
    path(cairo());
    double left, top, right, bottom;
    cairo_fill_extents(cairo(), &left, &top, &right, &bottom);
    // Cuts to whole pixels, which is why the far ends get one pixel more: at scale 2 an end at
    // 10.3 gives 21, so column 20, which is partly covered, is still painted.
    const auto pixel = [this](double at, int end) {
        return std::clamp(static_cast<int>(at * scale_), 0, end);
    };
    const int fromX = pixel(left, pixelWidth()), toX = pixel(right + 1 / scale_, pixelWidth());
    const int fromY = pixel(top, pixelHeight()), toY = pixel(bottom + 1 / scale_, pixelHeight());
    for (int y = fromY; y < toY; ++y) {
        uint32_t* row = layer.row(y);
        for (int x = fromX; x < toX; ++x)
            row[x] = premultiplied(
                colorAt({(static_cast<float>(x) + 0.5f) / scale_, (static_cast<float>(y) + 0.5f) / scale_}));
    }
    // Whole pixels were filled; the clip gives the shape its smooth edge.
    inside(path, [&] { draw(layer); });
}

void Drawing::stroke(const Path& path, float width, const Brush& brush)
{
    cairo_new_path(cairo());
    path(cairo());
    cairo_set_source(cairo(), brush.pattern());
    cairo_set_line_width(cairo(), width);
    cairo_stroke(cairo());
}

void Drawing::inside(const Path& path, const std::function<void()>& draw)
{
    cairo_save(cairo());
    cairo_new_path(cairo());
    path(cairo());
    cairo_clip(cairo());
    draw();
    cairo_restore(cairo());
}

void Drawing::erase(const Path& path)
{
    cairo_save(cairo());
    cairo_set_operator(cairo(), CAIRO_OPERATOR_DEST_OUT);
    fill(path, rgb(0));
    cairo_restore(cairo());
}

void Drawing::shadow(const Path& path, Color color, float blur, Point offset)
{
    Drawing layer(size_, scale_);
    cairo_translate(layer.cairo(), offset.x, offset.y);
    layer.fill(path, color);
    layer.blur(blur);
    draw(layer);
}

// The colour fills everything but the shape, and the blur lets it run over the edge into the hole;
// only that rim is drawn. Blur 4 and offset (0, 3) give a margin of 11 on each side.
void Drawing::innerShadow(const Path& path, Color color, float blur, Point offset)
{
    // The margin keeps the clear space beyond the picture from lighting its edges.
    const float margin = blur * 2 + std::max(std::abs(offset.x), std::abs(offset.y));
    Drawing layer({size_.width + 2 * margin, size_.height + 2 * margin}, scale_);
    layer.fill(box({0, 0, layer.size().width, layer.size().height}), color);
    cairo_translate(layer.cairo(), margin + offset.x, margin + offset.y);
    layer.erase(path);
    layer.blur(blur);
    // Cancels the margin in the layer's translation, so that just the offset remains.
    inside(path, [&] { draw(layer, {-margin, -margin}); });
}

// Takes the blurred alpha as a height and lights its slopes: alpha that grows to the right or
// downward marks a left or upper edge, which turns light. The vertical slope counts double, so
// upper and lower edges show most.
void Drawing::raise(float depth, Color light, Color dark)
{
    Drawing height(size_, scale_), shine(size_, scale_);
    height.draw(*this);
    height.blur(depth);
    const int reach = std::max(1, static_cast<int>(std::lround(depth * scale_ / 4)));
    // The change over 2 * reach pixels if alpha rises by 255 within the depth: depth 4 at scale 2
    // gives reach 2 and 255 * 4 / 8 = 127.5.
    const float steepest = 255 * 2 * static_cast<float>(reach) / (depth * scale_);
    for (int y = reach; y < pixelHeight() - reach; ++y) {
        const uint32_t *above = height.row(y - reach), *here = height.row(y), *below = height.row(y + reach);
        uint32_t* to = shine.row(y);
        for (int x = reach; x < pixelWidth() - reach; ++x) {
            const float acrossX =
                static_cast<float>(here[x + reach] >> 24) - static_cast<float>(here[x - reach] >> 24);
            const float acrossY = static_cast<float>(below[x] >> 24) - static_cast<float>(above[x] >> 24);
            const float lit = (0.45f * acrossX + 0.9f * acrossY) / steepest;
            to[x] = premultiplied(faded(lit > 0 ? light : dark, std::min(1.0f, std::abs(lit))));
        }
    }
    // ATOP leaves the alpha below as it is, so the shine stays on what is drawn.
    cairo_set_operator(cairo(), CAIRO_OPERATOR_ATOP);
    draw(shine);
    cairo_set_operator(cairo(), CAIRO_OPERATOR_OVER);
}

void Drawing::draw(const Drawing& other, Point at, float opacity)
{
    cairo_save(cairo());
    cairo_translate(cairo(), at.x, at.y);
    cairo_scale(cairo(), 1 / other.scale(), 1 / other.scale());
    cairo_set_source_surface(cairo(), other.surface(), 0, 0);
    cairo_paint_with_alpha(cairo(), opacity);
    cairo_restore(cairo());
}

void Drawing::silhouette(const Drawing& other, float grow, Color color, Point at)
{
    constexpr int steps = 40;
    Drawing layer(size_, scale_);
    // The 40 copies overlap, so they are laid down at full strength; the colour's own alpha comes
    // in once, at the last draw.
    cairo_set_source(layer.cairo(), Brush(faded(color, 255.0f / static_cast<float>(color.a))).pattern());
    for (int i = 0; i < steps; ++i) {
        const float angle = static_cast<float>(i) * 2 * std::numbers::pi_v<float> / steps;
        cairo_save(layer.cairo());
        cairo_translate(layer.cairo(), at.x + std::cos(angle) * grow, at.y + std::sin(angle) * grow);
        cairo_scale(layer.cairo(), 1 / other.scale(), 1 / other.scale());
        cairo_mask_surface(layer.cairo(), other.surface(), 0, 0);
        cairo_restore(layer.cairo());
    }
    draw(layer, {}, static_cast<float>(color.a) / 255);
}

void Drawing::blur(float radius)
{
    // Three passes of a box come close to a bell curve.
    const int pixels = static_cast<int>(std::lround(radius * scale_ / 3));
    // Radius 6 at scale 2 gives 4 pixels, so a mean of 9, and three passes reach 12 pixels, the 6
    // units asked for. If radius times scale is below 1.5, nothing changes.
    if (pixels < 1)
        return;
    const int width = pixelWidth(), height = pixelHeight();
    const ptrdiff_t stride = row(1) - row(0);
    std::vector<uint32_t> copy;
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height; ++y)
            blurLine(row(y), width, 1, pixels, copy);
        for (int x = 0; x < width; ++x)
            blurLine(row(0) + x, height, stride, pixels, copy);
    }
}

uint32_t* Drawing::row(int y)
{
    // Finishes what cairo still has pending, so that the memory is up to date for reading.
    cairo_surface_flush(surface());
    // The whole surface counts as changed, since nobody says when the writing ends.
    cairo_surface_mark_dirty(surface());
    return reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface()) +
                                       static_cast<ptrdiff_t>(y) * cairo_image_surface_get_stride(surface()));
}

} // namespace qv
