#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace qv
{

/// Design units, y upward, unless a comment says otherwise.
struct Point {
    float x = 0, y = 0;

    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    bool operator==(const Point&) const = default;
    float distance(Point o) const { return std::hypot(x - o.x, y - o.y); }
};

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    float right() const { return x + width; }
    float top() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    /// The edge counts as inside.
    bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    bool overlaps(const Rect& o) const
    {
        return x < o.right() && o.x < right() && y < o.top() && o.y < top();
    }
    bool operator==(const Rect&) const = default;
};

/// Space kept free, or stretched by nothing, on each side.
struct Insets {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Insets&) const = default;
};

/// Straight alpha, 0 to 255.
struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color&) const = default;
};

/// x' = a x + c y + tx, y' = b x + d y + ty
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// First `inner`, then this.
    Transform operator*(const Transform& inner) const
    {
        const Point origin = apply({inner.tx, inner.ty});
        return {a * inner.a + c * inner.b,
                b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,
                b * inner.c + d * inner.d,
                origin.x,
                origin.y};
    }
    /// All zeros when it cannot be inverted (a scale of 0).
    Transform inverse() const;
    /// The box around the transformed rectangle.
    Rect box(const Rect& rect) const;
};

} // namespace qv
