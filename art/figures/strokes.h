#pragma once

#include "art/solid/scene.h"

#include <array>

namespace qv
{

/// From the first point to the last, drawn towards the two between them.
using Curve = std::array<Vec, 4>;

/// One body along a curve that tapers from `radius` to `endRadius`: horns, branches, bows.
void bent(Scene& s, const Curve& curve, double radius, double endRadius, const Material& material);
/// One that swells to `radius` and ends in a tip: locks of hair, feathers, flames.
void tuft(Scene& s, const Curve& curve, double radius, const Material& material);
/// The same through the places that `at` gives for 0 to 1.
void tuft(Scene& s, const std::function<Vec(float)>& at, double radius, const Material& material);
/// A flat flame that stands on `at` and faces y.
void fire(Scene& s, Vec at, float size, Color color);
/// Lets plates face forward: their x runs to the figure's right.
void facingForward(Scene& s, const Place& place, const std::function<void()>& add);
/// Calls `add` with -1 and 1.
void onBothSides(const std::function<void(int side)>& add);

/// Stands on 0, 0 and points up.
Outline leafOutline(float wide, float high);
Outline starOutline(int points, float radius, float innerRadius);
/// The same shape with its x the other way round if `side` is -1.
Outline toSide(int side, Outline outline);

} // namespace qv
