#pragma once

#include "art/book.h"
#include "art/effects/shapes.h"
#include "art/signs/glyph.h"

namespace qv
{

/// How a cast sign moves.
enum class Motion {
    Float, // loops
    Pop,   // jumps out, and fades
    Rise,
    Fall, // from above, turning like a hammer
    Dash, // from left to right
};

/// A shape in its colours, or a cast sign, as part of an effect of the battle. Places are design units from
/// the place of the figure, y upward.
class Layer
{
public:
    /// `size`: about its radius.
    Layer(shapes::Shape shape, const Palette& palette, float size);
    /// `size`: its side.
    Layer(std::string glyph, const Alloy& alloy, float size, Motion motion = Motion::Float);

    Layer& at(float x, float y);
    /// Lies on the ground, or is squeezed so much.
    Layer& flat(float share = 0.42f);
    /// Against the clock; a whole turn is 1.
    Layer& turned(float turn);
    /// Only in this share of the figure's time.
    Layer& during(float from, float to);
    /// For a shape that loops: it swells, loops so often and thins away.
    Layer& once(float rounds = 1);
    /// Strokes are so much thicker.
    Layer& bold(float weight);

    Size reach(float time) const;
    void draw(Drawing& d, float time) const;

private:
    /// Its own share of time; below 0 while it does not show.
    float ownTime(float time) const;
    Heat heatAt(float time) const;
    void drawSign(Drawing& d, float time) const;

    shapes::Shape shape_ = nullptr;
    Palette palette_{};
    std::string glyph_;
    Alloy alloy_{};
    Motion motion_ = Motion::Float;
    Heat::Frame frame_;
    float from_ = 0, to_ = 1, rounds_ = 0;
};

/// One clip of an effect, from back to front.
struct Layers {
    std::string clip;
    double seconds;
    std::vector<Layer> layers;
};

/// Adds effects to one sheet; without one, each gets its own, "effect/NAME".
class EffectSheet
{
public:
    explicit EffectSheet(Book& book, std::string sheet = {}) : book_(book), sheet_(std::move(sheet)) {}

    void add(const std::string& name, double seconds, std::vector<Layer> layers);
    void add(const std::string& name, const std::vector<Layers>& clips);

private:
    Book& book_;
    std::string sheet_;
};

} // namespace qv
