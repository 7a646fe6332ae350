/*
 * Draws a scene through a camera into a picture and tells where the scene's origin lies in it.
 * render() settles size, unit and middle from what the camera leaves at zero, then lets a Painter
 * work in two passes. look() sends one ray per sample and keeps colour, depth and ground shadow.
 * draw() comes second, since outlines and creases need the neighbours of a sample, and merges the
 * samples into pixels. Both passes split their work so that each call writes only its own tile or
 * row.
 */
#include "art/solid/render.h"

#include "art/cores.h"
#include "art/solid/model.h"
#include "art/solid/surface.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int tile = 24;      // samples
// Must not be below 0.26, the farthest that Model::openness() looks, or bodies would be missing
// from its list.
constexpr float reach = 0.3f; // over which things take light from each other

/// What the picture shows, in units of the scene as the camera sees it.
struct View {
    float left, top;   // of the picture
    float perUnit;     // pixels
    int width, height; // pixels
};

/// One ray.
struct Sample {
    Vec color; // as on the screen, 0 to 1
    float depth = 0;
    float shadow = 0; // on the ground
    bool hit = false;
};

// Eases from 0 at `from` to 1 at `to`. `from` may be the larger one: smooth(-0.55f, -1, x) rises
// as x falls. The two must differ.
float smooth(float from, float to, float x)
{
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

/// Amber in the shade and cream in the light, for gold: merely brighter, it would turn lemon.
Vec metalTone(Vec color, float bright)
{
    // The colour with its strongest channel raised to 1; multiplying by it deepens the tint. The
    // 0.001 keeps black from dividing by zero.
    const Vec hue = color / std::max({color.x, color.y, color.z, 0.001f});
    const Vec dark = color * hue * 0.3f, body = color * mix({1, 1, 1}, hue, 0.42f) * 1.75f,
              pale = mix(color, {1, 0.95, 0.85}, 0.1f + 0.2f * color.x) * 2.5f;
    constexpr float middle = 0.66f;
    // Both branches give the same value at `middle`, so no edge shows where they meet.
    return bright < middle ? mix(dark, body, smooth(-0.05f, middle + 0.1f, bright))
                           : mix(mix(dark, body, smooth(-0.05f, middle + 0.1f, middle)), pale,
                                 smooth(middle, 1.5f, bright));
}

class Painter
{
public:
    Painter(const Model& model, const Camera& camera, const View& view, int samples)
        : model_(model),
          camera_(camera),
          view_(view),
          fine_(samples),
          columns_(view.width * samples),
          rows_(view.height * samples),
          samples_(static_cast<size_t>(columns_) * static_cast<size_t>(rows_))
    {
        // Drawn once, before the rays, for about twice the pixels that they span, so that they
        // stay sharp. The order is that of the model, since paintAt() uses one number for both
        // lists.
        for (const Painting& painting : model.paintings()) {
            const float pixels = painting.width * painting.frame.scale * view.perUnit;
            paints_.push_back(
                painting.drawn(std::max(pixels * static_cast<float>(std::min(samples + 1, 2)), 8.0f)));
        }
    }

    void look()
    {
        // Rounded up, so that a narrow last tile takes the rest: 100 samples need 5 tiles.
        const int across = (columns_ + tile - 1) / tile, down = (rows_ + tile - 1) / tile;
        onAllCores(across * down, [&](int i) { lookAt(i % across * tile, i / across * tile); });
    }

    /// `line` is the width of the outline in pixels.
    void draw(Drawing& drawing, float line)
    {
        const float radius = line * static_cast<float>(fine_);
        // Has to come before pixel(), and to reach as far as fromShape() looks, which adds the
        // same 1.
        findSides(static_cast<int>(std::ceil(radius)) + 1);
        onAllCores(view_.height, [&](int y) {
            for (int x = 0; x < view_.width; ++x)
                drawing.row(y)[x] = pixel(x, y, radius);
        });
    }

private:
    // Places outside the picture read the sample at its border, so neighbours can be asked for
    // without a check.
    const Sample& at(int x, int y) const
    {
        return samples_[static_cast<size_t>(std::clamp(y, 0, rows_ - 1)) * static_cast<size_t>(columns_) +
                        static_cast<size_t>(std::clamp(x, 0, columns_ - 1))];
    }

    void lookAt(int firstColumn, int firstRow)
    {
        const float step = 1 / (view_.perUnit * static_cast<float>(fine_));
        // The middle of a sample. Rows count downwards while y grows upwards, which is why the
        // last row gives the bottom for near().
        const auto x = [&](int column) { return view_.left + (static_cast<float>(column) + 0.5f) * step; };
        const auto y = [&](int row) { return view_.top - (static_cast<float>(row) + 0.5f) * step; };
        const int lastColumn = std::min(firstColumn + tile, columns_),
                  lastRow = std::min(firstRow + tile, rows_);
        const Model::Some seen =
            model_.near(x(firstColumn), y(lastRow - 1), x(lastColumn - 1), y(firstRow), 0);
        const Model::Some around =
            model_.near(x(firstColumn), y(lastRow - 1), x(lastColumn - 1), y(firstRow), reach);
        for (int row = firstRow; row < lastRow; ++row)
            for (int column = firstColumn; column < lastColumn; ++column) {
                Sample& sample = samples_[static_cast<size_t>(row) * static_cast<size_t>(columns_) +
                                          static_cast<size_t>(column)];
                if (const Model::Hit hit = model_.look(seen, x(column), y(row))) {
                    sample.hit = true;
                    sample.depth = hit.point.z;
                    sample.color = shade(hit, around);
                } else if (camera_.shadow > 0) {
                    sample.shadow = shadowAt(model_.ground(x(column), y(row)), around);
                }
            }
    }

    // Shadow is the share of light that is missing: half the sun and an openness of 0.8 at a
    // camera shadow of 0.42 give 0.42 * (1 - 0.4) = 0.25.
    float shadowAt(Vec ground, const Model::Some& around) const
    {
        const float open = around.empty() ? 1 : model_.openness(around, ground, model_.up());
        return camera_.shadow * (1 - model_.sunshine(ground + model_.up() * 0.004f) * open);
    }

    struct Paint {
        Vec color; // linear light
        float cover = 0;
    };

    Paint paintAt(const Part& part, Vec point) const
    {
        // Numbers start at 1, as 0 means that the part has no painting.
        if (part.painting == 0)
            return {};
        const auto number = static_cast<size_t>(part.painting - 1);
        const Painting& painting = model_.paintings()[number];
        const Drawing& drawing = paints_[number];
        const Frame& frame = painting.frame;
        // In the axes of the painting, with its width as 1. It faces along x, and what lies behind
        // its plane gets none. The limit of 0.499 keeps row and column inside the drawing, which
        // is taken to be square.
        const Vec own = frame.rotation.transposed() * (point - frame.at) / (frame.scale * painting.width);
        if (own.x < 0 || std::abs(own.y) >= 0.499f || std::abs(own.z) >= 0.499f)
            return {};
        const auto side = static_cast<float>(drawing.pixelWidth());
        const uint32_t pixel =
            drawing.row(static_cast<int>((0.5f - own.z) * side))[static_cast<int>((0.5f - own.y) * side)];
        const uint32_t alpha = pixel >> 24;
        if (alpha == 0)
            return {};
        // The drawing holds colours multiplied by their alpha, and dividing gives the real ones
        // back: 64 at alpha 128 becomes 127.
        const auto channel = [&](int shift) {
            return static_cast<uint8_t>((pixel >> shift & 0xFF) * 255 / alpha);
        };
        return {toLight({channel(16), channel(8), channel(0), 255}), static_cast<float>(alpha) / 255};
    }

    /// How the light reaches one spot.
    struct Lighting {
        Vec normal;
        float lit, open; // by the sun, and to the sky

        // The highlight is strongest where the normal points half way between the sun and the
        // viewer at +z. More gloss makes it smaller and brighter: the power is 6.9 at gloss 0.1
        // and 78.9 at 0.9. Gloss 0 gives none.
        float shine(Vec sun, float gloss) const
        {
            const float mirrors = std::max(dot(normal, qv::normal(sun + Vec(0, 0, 1))), 0.0f);
            return std::pow(mirrors, 6 + 90 * gloss * gloss) * gloss * lit;
        }
    };

    Vec onPlain(Vec color, float gloss, const Lighting& at) const
    {
        const float facing = std::max(dot(at.normal, model_.sun()), 0.0f),
                    upward = dot(at.normal, model_.up());
        // Sky from above, warm light thrown back from the ground, and a fill from the right. Sky
        // and bounce trade places as the normal turns from up to down.
        const Vec ambient = sky_ * (0.5f + 0.5f * upward) + bounce_ * (0.5f - 0.5f * upward) +
                            fill_ * std::max(at.normal.x, 0.0f);
        return color * (sun_ * (facing * at.lit * (0.45f + 0.55f * at.open)) + ambient * at.open) +
               sun_ * (at.shine(model_.sun(), gloss) * 0.45f);
    }

    Vec onSkin(Vec color, const Lighting& at) const
    {
        // Starting at -0.15 carries light past the edge where the surface turns from the sun, and
        // 0.3 of it stays even in full shadow.
        const float sunny = smooth(-0.15f, 1.05f, dot(at.normal, model_.sun())) * (0.3f + 0.7f * at.lit);
        return color * (Vec(1.25, 1.2, 1.25) * (sunny * (0.55f + 0.45f * at.open)) +
                        Vec(0.86, 0.54, 0.52) * (0.5f + 0.5f * at.open));
    }

    Vec onMetal(Vec color, const Model::Hit& hit, const Lighting& at) const
    {
        // A bright sky and a dark ground are mirrored, and a sheen runs over what is flat.
        const float mirrored = dot(at.normal * (2 * at.normal.z) - Vec(0, 0, 1), model_.up());
        // Measured on the box of the whole body, so that the sheen runs on across its parts: 0.5
        // at the upper left corner, -0.5 at the lower right.
        const Vec size = hit.body->high - hit.body->low, from = hit.point - hit.body->low;
        const float sheen = 0.7f * from.y / size.y - 0.3f * from.x / size.x - 0.2f;
        const float facing = std::max(dot(at.normal, model_.sun()), 0.0f);
        const float bright = 0.17f + 0.44f * facing * facing * at.lit +
                             0.2f * smooth(-0.45f, -0.1f, mirrored) + 0.3f * smooth(0.1f, 0.6f, mirrored) +
                             0.36f * smooth(-0.55f, -1, mirrored) + 0.42f * sheen;
        return metalTone(color, bright * (0.45f + 0.55f * at.open)) +
               mix(color, {1, 1, 1}, 0.5f) * sun_ * (0.5f * at.shine(model_.sun(), 1.6f));
    }

    // Colours one hit: the pattern gives colour and normal, paint goes over the colour, the
    // pattern then chooses the kind of light, and bright edges come last. Shadow and openness go
    // by the smooth normal of the body, not by the one that the pattern gives.
    Vec shade(const Model::Hit& hit, const Model::Some& around) const
    {
        using Pattern = Material::Pattern;
        const Part& part = Model::partAt(*hit.body, hit.point);
        const Pattern pattern = part.material.pattern;
        const Vec smoothNormal = Model::normalAt(*hit.body, hit.point);
        const Spot spot =
            spotAt(part, part.own(hit.point), part.toOwn * smoothNormal, part.toOwn * model_.up());
        const Paint paint = paintAt(part, hit.point);
        const Vec color = mix(spot.color, paint.color, paint.cover);
        if (pattern == Pattern::Glow)
            return toScreen(color * 1.5f);

        // What faces away from the sun needs no shadow ray. The limit lies a little below 0,
        // because the pattern's normal may still turn towards the light.
        const bool sunny = dot(smoothNormal, model_.sun()) > -0.1f;
        const Lighting at{part.toOwn.transposed() * spot.normal,
                          sunny ? model_.sunshine(hit.point + smoothNormal * 0.006f) : 0,
                          model_.openness(around, hit.point, smoothNormal)};
        Vec light;
        if (pattern == Pattern::Skin) // eyes and teeth stay clear in the shade
            light = mix(onSkin(color, at), color * (1.35f + 0.35f * at.lit), 0.7f * paint.cover);
        else
            light =
                pattern == Pattern::Metal ? onMetal(color, hit, at) : onPlain(color, part.material.gloss, at);
        const float rim = 1 - std::clamp(at.normal.z, 0.0f, 1.0f);
        // This edge is fixed to the right of the picture, so a camera with backlight needs its sun
        // on the left.
        const float behind = smooth(0.62f, 0.95f, 0.94f * at.normal.x + 0.2f * at.normal.y + 0.12f * rim);
        return toScreen(light + sky_ * (0.22f * rim * rim * rim * at.open) +
                        mix(color, {0.7, 0.8, 1}, 0.16f) * (camera_.backlight * behind * at.open * at.open));
    }

    Vec toScreen(Vec light) const
    {
        // Straight for most colours, and gentle where it gets too bright.
        const auto curve = [&](float x) {
            // Stays below 1 however strong the light is: 0.2 hardly changes, while 1 becomes 0.84.
            // The power of 1 / 2.2 then turns linear light into screen values.
            const float y = 0.7f * camera_.exposure * x, y2 = y * y;
            return std::pow(y / std::sqrt(std::sqrt(1 + y2 * y2)), 1 / 2.2f);
        };
        return {curve(light.x), curve(light.y), curve(light.z)};
    }

    /// How far the nearest hit is in each row, up to `most`.
    void findSides(int most)
    {
        sides_.assign(samples_.size(), static_cast<uint8_t>(std::min(most, 255)));
        for (int y = 0; y < rows_; ++y) {
            uint8_t* row = &sides_[static_cast<size_t>(y) * static_cast<size_t>(columns_)];
            // Counts the samples since the last hit. It runs from both ends of the row and the
            // smaller count stays: with a single hit at 3, places 1 and 5 both get 2.
            const auto pass = [&](int x, int& since) {
                since = at(x, y).hit ? 0 : std::min(since + 1, most);
                row[x] = static_cast<uint8_t>(std::min<int>(row[x], since));
            };
            for (int x = 0, since = most; x < columns_; ++x)
                pass(x, since);
            for (int x = columns_ - 1, since = most; x >= 0; --x)
                pass(x, since);
        }
    }

    // Distance in samples to the nearest hit. sides_ already has the way along each row, so only
    // the rows above and below are searched: 3 aside and 4 rows off give 5. Without a hit in range
    // the result is `reach`, too far for a line.
    float fromShape(int x, int y, float most) const
    {
        const int reach = static_cast<int>(std::ceil(most)) + 1;
        float nearest = static_cast<float>(reach * reach);
        for (int row = std::max(y - reach, 0); row <= std::min(y + reach, rows_ - 1); ++row) {
            const int side =
                sides_[static_cast<size_t>(row) * static_cast<size_t>(columns_) + static_cast<size_t>(x)];
            if (side < reach)
                nearest = std::min(nearest, static_cast<float>(side * side + (row - y) * (row - y)));
        }
        return std::sqrt(nearest);
    }

    /// How much a line darkens the place because something before it ends here.
    float crease(int x, int y, float radius) const
    {
        const int r = std::max(1, static_cast<int>(radius * 0.6f + 0.5f));
        const Sample& here = at(x, y);
        float jump = 0;
        const auto across = [&](int dx, int dy) {
            const Sample &a = at(x + dx, y + dy), &b = at(x - dx, y - dy);
            // An even slope cancels out: depths of 1.0, 0.9 and 0.8 give 0. If one side stands 0.5
            // in front and the other is level, the jump is 0.5, so the line falls on the farther
            // surface. Pairs with a miss are left out, as the outline marks that edge.
            if (a.hit && b.hit)
                jump = std::max(jump, a.depth + b.depth - 2 * here.depth);
        };
        across(r, 0);
        across(0, r);
        across(r * 7 / 10, r * 7 / 10);
        across(r * 7 / 10, -r * 7 / 10);
        const float unit =
            radius / (view_.perUnit * static_cast<float>(fine_)); // the line's width in the scene
        // Limits in widths of the line, so that finer lines also mark smaller steps.
        return smooth(2.5f * unit, 6 * unit, jump);
    }

    uint32_t pixel(int column, int row, float radius) const
    {
        static constexpr Vec outline{0x2B / 255.0, 0x1A / 255.0, 0x21 / 255.0};
        static constexpr Vec dark{0x24 / 255.0, 0x16 / 255.0, 0x36 / 255.0};
        Vec color;
        float cover = 0;
        for (int y = row * fine_; y < (row + 1) * fine_; ++y)
            for (int x = column * fine_; x < (column + 1) * fine_; ++x) {
                const Sample& sample = at(x, y);
                if (sample.hit) {
                    color = color + mix(sample.color, outline, 0.5f * crease(x, y, radius));
                    cover += 1;
                    continue;
                }
                // Full up to half a sample inside the radius and gone half a sample beyond it: at
                // radius 3, a distance of 3 gives 0.43.
                const float line = 0.86f * std::clamp(radius + 0.5f - fromShape(x, y, radius), 0.0f, 1.0f);
                // The shadow only fills what the line leaves open, so the cover of a sample stays
                // within 1.
                const float shadow = sample.shadow * (1 - line);
                color = color + outline * line + dark * shadow;
                cover += line + shadow;
            }
        const auto byte = [&](float sum) {
            return static_cast<uint32_t>(sum * 255 / static_cast<float>(fine_ * fine_) + 0.5f);
        };
        const uint32_t alpha = byte(cover);
        // Colours are stored multiplied by alpha, so rounding must not lift a channel above it.
        const auto channel = [&](float sum) { return std::min(byte(sum), alpha); };
        return alpha << 24 | channel(color.x) << 16 | channel(color.y) << 8 | channel(color.z);
    }

    const Model& model_;
    const Camera& camera_;
    const View& view_;
    int fine_; // samples along each side of a pixel
    int columns_, rows_;
    std::vector<Sample> samples_;
    std::vector<uint8_t> sides_;
    std::vector<Drawing> paints_; // as the model's paintings
    // In linear light, so that they can be added and multiplied before toScreen().
    const Vec sun_ = toLight(rgb(0xFFF0CF)) * 2.35f, sky_ = toLight(rgb(0xA9C4F2)) * 0.78f,
              bounce_ = toLight(rgb(0xD9A066)) * 0.34f, fill_ = toLight(rgb(0xC9B6F0)) * 0.45f;
};

/// The part of the view that the scene and its shadow take.
struct Extent {
    float left, bottom, right, top;
};

// The box of the scene in the picture, widened by its shadow if asked: the corners of each body's
// box move along the light down to the ground. The sun must stand above the ground, as the height
// is divided by its rise. Corners below the ground stay where they are.
Extent extentOf(const Model& model, bool withShadow)
{
    Extent all{model.low().x, model.low().y, model.high().x, model.high().y};
    if (!withShadow)
        return all;
    const Vec sun = model.sun(), up = model.up();
    for (const Model::Body& body : model.bodies())
        for (int corner = 0; corner < 8; ++corner) {
            const Vec at{corner & 1 ? body.high.x : body.low.x, corner & 2 ? body.high.y : body.low.y,
                         corner & 4 ? body.high.z : body.low.z};
            // A corner of a box in the camera's axes can lie higher above the ground than the
            // solid does. The limit is the height at which a place above the origin would touch
            // the top of the scene.
            const float height = std::min(dot(at, up), std::max(model.high().y, 0.0f) / up.y);
            const Vec thrown = at - sun * (std::max(height, 0.0f) / dot(sun, up));
            all.left = std::min(all.left, thrown.x);
            all.right = std::max(all.right, thrown.x);
            all.bottom = std::min(all.bottom, thrown.y);
            all.top = std::max(all.top, thrown.y);
        }
    return all;
}

} // namespace

Rendering render(const Scene& scene, const Camera& camera, float scale, int samples)
{
    const Model model(scene, camera);
    const float line = std::max(camera.outline * scale, 0.8f);
    Size size = camera.size;
    float unit = camera.unit;
    Vec middle;
    if (camera.plot > 0) {
        const float edge = camera.outline + 1;
        const Extent extent = extentOf(model, camera.shadow > 0);
        // The wider side counts for both, which keeps the origin in the middle column.
        const float half = std::max(-extent.left, extent.right),
                    bottom = model.seen({camera.plot / 2, camera.plot / 2, 0}).y;
        size.width = 2 * std::ceil(half * unit + edge);
        if (size.height == 0)
            size.height = std::ceil((extent.top - bottom) * unit + edge);
        // Puts the lower edge of the picture on the front corner of the plot, whatever the height.
        middle = {0, bottom + size.height / 2 / unit, 0};
    } else if (size == Size{}) {
        const float edge = camera.outline + 1;
        const Extent extent = extentOf(model, camera.shadow > 0);
        size = {std::ceil((extent.right - extent.left) * unit + 2 * edge),
                std::ceil((extent.top - extent.bottom) * unit + 2 * edge)};
        middle = {(extent.left + extent.right) / 2, (extent.bottom + extent.top) / 2, 0};
    } else if (unit == 0) {
        const Extent extent = extentOf(model, false);
        const float edge = 2 * (camera.outline + 1);
        // The smaller ratio wins, so that both directions fit: 100 x 100 with an outline of 2
        // leaves 94, and a scene 2 wide and 1 high gets unit 47.
        unit = std::min((size.width - edge) / (extent.right - extent.left),
                        (size.height - edge) / (extent.top - extent.bottom));
        middle = {(extent.left + extent.right) / 2, (extent.bottom + extent.top) / 2, 0};
    } else {
        middle = model.seen(camera.middle);
    }

    Drawing drawing(size, scale);
    const Point corner{middle.x - size.width / 2 / unit, middle.y + size.height / 2 / unit};
    const View view{corner.x, corner.y, unit * scale, drawing.pixelWidth(), drawing.pixelHeight()};
    Painter painter(model, camera, view, samples);
    painter.look();
    painter.draw(drawing, line);
    if (camera.unit == 0) // a thing by itself, wherever its scene begins
        return {std::move(drawing), {0.5f, 0.5f}};
    // The origin as shares of the picture, from the left and from the bottom. For a city plot of 2
    // tiles in a picture 200 high it lies 61.4 / 200 = 0.31 above the lower edge.
    return {std::move(drawing), {-corner.x * unit / size.width, 1 - corner.y * unit / size.height}};
}

} // namespace qv
