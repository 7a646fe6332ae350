#pragma once

#include <cmath>

namespace qv
{

/// In a scene one unit is one tile of the city: x runs to the lower right of the screen, y to the lower left,
/// z up. Doubles are taken so that recipes need no "f" behind each number.
struct Vec {
    float x = 0, y = 0, z = 0;

    constexpr Vec() = default;
    constexpr Vec(double ax, double ay, double az)
        : x(static_cast<float>(ax)), y(static_cast<float>(ay)), z(static_cast<float>(az))
    {
    }
    constexpr Vec operator+(Vec o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vec operator-(Vec o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vec operator-() const { return {-x, -y, -z}; }
    constexpr Vec operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vec operator*(Vec o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vec operator/(float f) const { return {x / f, y / f, z / f}; }
};

constexpr float dot(Vec a, Vec b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec cross(Vec a, Vec b)
{
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline float length(Vec v) { return std::sqrt(dot(v, v)); }
inline Vec normal(Vec v)
{
    const float l = length(v);
    return l > 0 ? v / l : Vec(0, 0, 1);
}
inline Vec absolute(Vec v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }
constexpr Vec mix(Vec a, Vec b, float part) { return a + (b - a) * part; }

/// Three rows.
struct Matrix {
    Vec x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1};

    constexpr Vec operator*(Vec v) const { return {dot(x, v), dot(y, v), dot(z, v)}; }
    constexpr Matrix transposed() const { return {{x.x, y.x, z.x}, {x.y, y.y, z.y}, {x.z, y.z, z.z}}; }
    constexpr Matrix operator*(const Matrix& o) const
    {
        const Matrix columns = o.transposed();
        return Matrix{columns * x, columns * y, columns * z};
    }
};

} // namespace qv
