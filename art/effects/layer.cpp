/*
 * Builds battle effects out of layers, which are either shapes painted through Heat or cast signs
 * moved by a pose. EffectSheet cuts a clip into frames, and frameOf() measures all layers at that
 * moment and makes a recipe that draws them from back to front. A layer maps the clip's time to
 * its own first; below 0 it neither takes room nor draws. Measuring and drawing use the same pose
 * or heat, so a change to one must keep the other in step.
 */
#include "art/effects/layer.h"

#include "art/effects/effect.h"
#include "base/text.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

/// Of a sign at one moment; its place is counted in its own sides.
struct SignPose {
    Point at;
    float scale = 1, opacity = 1;
    float turn = 0;
};

SignPose poseOf(Motion motion, float t)
{
    // Opacity falls over the last quarter; growth is done after a fifth.
    const float fading = std::min(1.0f, (1 - t) * 4), grown = std::min(1.0f, t * 5);
    // Overshoots and settles: at t = 0.2 it is 0.4 + 0.6 + 0.25 * 0.98, about 1.25, and from t =
    // 0.36 it stays at 1.
    const float popped = 0.4f + 0.6f * grown + 0.25f * wave(std::min(0.5f, t * 1.4f));
    switch (motion) {
    case Motion::Float:
        return {{0, 0.05f * wave(t)}};
    case Motion::Pop:
        return {{}, popped, fading};
    case Motion::Rise:
        return {{0, 0.7f * t}, popped, fading};
    case Motion::Fall: {
        // Lands after a third of its time, when offset and turn both reach 0.
        const float left = std::max(0.0f, 1 - t * 3);
        return {Point{-0.4f, 1.1f} * left, 1, fading, 0.2f * left};
    }
    case Motion::Dash:
        // Crosses three of its own sides in three hops, as the absolute value folds one and a half
        // waves upward.
        return {{3 * t - 1.5f, 0.15f * std::abs(wave(t * 1.5f))}, 1, std::min(fading, 0.4f + grown)};
    }
    return {};
}

/// Twenty a second, but memory is scarce.
int framesOf(double seconds) { return std::clamp(static_cast<int>(std::lround(seconds * 20)), 6, 14); }

// Frames are measured one by one and may differ in size; what holds them together is their common
// middle. The recipe shares ownership of the clip, so the layers live as long as it does.
Recipe frameOf(const std::shared_ptr<const Layers>& clip, float time)
{
    Size reach;
    for (const Layer& layer : clip->layers) {
        const Size own = layer.reach(time);
        reach = {std::max(reach.width, own.width), std::max(reach.height, own.height)};
    }
    // The middle lies between pixels, also in a draft.
    const auto whole = [](float half) { return 4 * std::ceil(half / 2); };
    return {{whole(reach.width), whole(reach.height)}, [clip, time](Drawing& d) {
                for (const Layer& layer : clip->layers)
                    layer.draw(d, time);
            }};
}

} // namespace

Layer::Layer(shapes::Shape shape, const Palette& palette, float size)
    : shape_(shape), palette_(palette), frame_{.size = size}
{
}

// Leaves shape_ null, by which reach() and draw() recognise a sign.
Layer::Layer(std::string glyph, const Alloy& alloy, float size, Motion motion)
    : glyph_(std::move(glyph)), alloy_(alloy), motion_(motion), frame_{.size = size}
{
}

Layer& Layer::at(float x, float y)
{
    frame_.at = {x, y};
    return *this;
}

Layer& Layer::flat(float share)
{
    frame_.flat = share;
    return *this;
}

Layer& Layer::turned(float turn)
{
    frame_.turn = turn;
    return *this;
}

Layer& Layer::during(float from, float to)
{
    from_ = from;
    to_ = to;
    return *this;
}

Layer& Layer::once(float rounds)
{
    rounds_ = rounds;
    return *this;
}

Layer& Layer::bold(float weight)
{
    frame_.weight = weight;
    return *this;
}

// From 0.2 to 0.6, time 0.3 gives 0.25 and time 0.1 gives -0.25. The end itself is excluded, so a
// following layer can start at 0.6 without overlap.
float Layer::ownTime(float time) const { return time < to_ ? (time - from_) / (to_ - from_) : -1; }

Heat Layer::heatAt(float time) const
{
    Heat::Frame frame = frame_;
    if (rounds_ > 0) {
        // Swells from half size to full by a sixth of the time; below, strokes thin out from 0.7
        // on, down to a quarter. Time is multiplied by the rounds last, because both need the
        // plain share.
        frame.size *= std::min(1.0f, 0.5f + time * 3);
        frame.weight *= std::min(1.0f, 0.25f + (1 - time) * 2.5f);
        time *= rounds_;
    }
    Heat heat(frame);
    shape_(heat, time);
    return heat;
}

Size Layer::reach(float time) const
{
    const float own = ownTime(time);
    if (own < 0)
        return {};
    if (shape_)
        return heatAt(own).reach();
    const SignPose pose = poseOf(motion_, own);
    const Point at = frame_.at + pose.at * frame_.size;
    // Half the diagonal of a square is 0.707 of its side, so 0.72 holds the sign however it is
    // turned.
    const float radius = frame_.size * pose.scale * 0.72f + 4;
    return {std::abs(at.x) + radius, std::abs(at.y) + radius};
}

void Layer::draw(Drawing& d, float time) const
{
    const float own = ownTime(time);
    if (own >= 0 && shape_)
        heatAt(own).paint(d, palette_);
    else if (own >= 0)
        drawSign(d, own);
}

void Layer::drawSign(Drawing& d, float time) const
{
    constexpr float margin = 4;
    const SignPose pose = poseOf(motion_, time);
    const float side = frame_.size * pose.scale, half = side / 2 + margin;
    Drawing sign({2 * half, 2 * half}, d.scale());
    cast(sign, glyph_, {margin, margin, side, side}, alloy_);

    const Point at = frame_.at + pose.at * frame_.size;
    // Moves the origin to the sign's middle and then turns, so that it spins about itself. The
    // angle is negative because cairo turns clockwise when y runs downward. Restoring keeps the
    // next layer unaffected.
    cairo_save(d.cairo());
    cairo_translate(d.cairo(), d.size().width / 2 + at.x, d.size().height / 2 - at.y);
    cairo_rotate(d.cairo(), -(frame_.turn + pose.turn) * 2 * std::numbers::pi_v<float>);
    d.draw(sign, {-half, -half}, pose.opacity);
    cairo_restore(d.cairo());
}

void EffectSheet::add(const std::string& name, double seconds, std::vector<Layer> layers)
{
    add(name, {{name, seconds, std::move(layers)}});
}

void EffectSheet::add(const std::string& name, const std::vector<Layers>& clips)
{
    const std::string sheet = sheet_.empty() ? "effect/" + name : sheet_;
    Value described = Value::list();
    // Runs on across the clips, which share one sheet, so that no two pictures get the same name.
    int number = 0;
    for (const Layers& clip : clips) {
        const auto shared = std::make_shared<const Layers>(clip);
        const int frames = framesOf(clip.seconds);
        Value pictures = Value::list();
        for (int i = 0; i < frames; ++i) {
            const std::string picture = concat(name, "-", number < 10 ? "0" : "", number, ".png");
            // Taken at the middle of each frame: 10 frames run from 0.05 to 0.95, which spares
            // effects that grow from nothing or fade out an empty first or last picture.
            book_.add(sheet, picture,
                      frameOf(shared, (static_cast<float>(i) + 0.5f) / static_cast<float>(frames)));
            pictures.push(picture);
            ++number;
        }
        described.push(
            Value::map({{"name", clip.clip}, {"seconds", clip.seconds / frames}, {"frames", pictures}}));
    }
    book_.animate(name, Value::map({{"sheet", sheet}, {"clips", described}}));
}

} // namespace qv
