#pragma once

#include "art/drawing.h"

#include <array>
#include <vector>

namespace qv
{

/// Four flat colours from cold to hot, and the dark rim that lets them show on grass.
struct Palette {
    Color rim;
    std::array<Color, 4> bands;
    bool isLit = false; // matter: bright towards the sun, not in its middle
};
namespace palettes
{
inline constexpr Palette fire{rgb(0x5A1410), {rgb(0xE0381A), rgb(0xFF8420), rgb(0xFFD040), rgb(0xFFFBD8)}};
inline constexpr Palette ice{rgb(0x173A78), {rgb(0x3C96E8), rgb(0x7CD4FF), rgb(0xC8F2FF), rgb(0xFFFFFF)}};
inline constexpr Palette water{rgb(0x0E3060), {rgb(0x1E6CC8), rgb(0x2C9CE4), rgb(0x62CCF4), rgb(0xB4F0FF)}};
inline constexpr Palette volt{rgb(0x2A2078), {rgb(0x6A70FF), rgb(0xB0D0FF), rgb(0xFFFFFF), rgb(0xFFFFFF)}};
inline constexpr Palette poison{rgb(0x2C1444), {rgb(0x7A34B0), rgb(0x58B02C), rgb(0xA8E838), rgb(0xECFF9C)}};
inline constexpr Palette holy{rgb(0x7A400C), {rgb(0xF8A81C), rgb(0xFFDC50), rgb(0xFFF6B0), rgb(0xFFFFFF)}};
inline constexpr Palette life{rgb(0x0C4A30), {rgb(0x1CC070), rgb(0x68F098), rgb(0xC8FFD0), rgb(0xFFFFFF)}};
inline constexpr Palette shadow{rgb(0x160A28), {rgb(0x40207C), rgb(0x7438CC), rgb(0xB878FF), rgb(0xF0DCFF)}};
inline constexpr Palette blood{rgb(0x3C0812), {rgb(0xA81028), rgb(0xE82838), rgb(0xFF7060), rgb(0xFFD0B8)}};
inline constexpr Palette rose{rgb(0x5C1048), {rgb(0xE0389C), rgb(0xFF78C4), rgb(0xFFC0E4), rgb(0xFFFFFF)}};
inline constexpr Palette steel{rgb(0x2C3450), {rgb(0xA8C0E0), rgb(0xF0F8FF), rgb(0xFFFFFF), rgb(0xFFFFFF)}};
inline constexpr Palette wind{rgb(0x2C4C58), {rgb(0x84B4BC), rgb(0xC4E4E4), rgb(0xECFAF8), rgb(0xFFFFFF)}};
inline constexpr Palette crack{rgb(0x8C6838), {rgb(0x4A2C18), rgb(0x301A10), rgb(0x20100C), rgb(0x20100C)}};
inline constexpr Palette lava{rgb(0x28140E), {rgb(0x4A2014), rgb(0xD83C14), rgb(0xFF9420), rgb(0xFFE070)}};
inline constexpr Palette dust{
    rgb(0x6A4A2C), {rgb(0xB8935E), rgb(0xDCBE8A), rgb(0xF2DFB4), rgb(0xFFF6DC)}, true};
inline constexpr Palette stone{
    rgb(0x2B1A21), {rgb(0x62524C), rgb(0x8C7A6C), rgb(0xB4A28E), rgb(0xD8CAB4)}, true};
inline constexpr Palette smoke{
    rgb(0x1C1826), {rgb(0x3C364C), rgb(0x5A546E), rgb(0x807A96), rgb(0xA8A4BC)}, true};
} // namespace palettes

/// One moment of something that glows or billows: strokes that are hottest in their middle and melt into each
/// other. A shape puts them down around 0, 0 with a radius of about 1, y upward.
class Heat
{
public:
    /// From the measures of a shape to design units.
    struct Frame {
        float size = 1;
        Point at;
        float flat = 1;   // below 1 it lies on the ground
        float turn = 0;   // of a whole turn, against the clock
        float weight = 1; // of all strokes
    };
    explicit Heat(const Frame& frame) : frame_(frame) {}

    /// Round at both ends. A `heat` below 1 never reaches the hottest colours.
    void stroke(Point from, Point to, float fromRadius, float toRadius, float heat = 1);
    void ball(Point at, float radius, float heat = 1) { stroke(at, at, radius, radius, heat); }
    /// Pointed at both ends.
    void streak(Point from, Point to, float radius, float heat = 1);
    /// Both functions get the share of the way, from 0 to 1.
    void curve(const std::function<Point(float)>& place, const std::function<float(float)>& radius,
               int pieces = 20);

    /// Edges lick upward like flames. The movement repeats when `time` has grown by 1.
    void churn(float amount, float time);
    /// Holes eat it up: 0 is whole, at 1 nothing is left.
    void dissolve(float share) { dissolved_ = share; }

    /// How far it reaches from the place of its figure, to either side and up or down.
    Size reach() const;
    /// The place of its figure is the middle of the drawing.
    void paint(Drawing& d, const Palette& palette) const;

private:
    struct Stroke {
        Point from, to;
        float fromRadius, toRadius, heat;
    };
    class Grid;

    Point placed(Point point) const;
    Rect bounds() const;
    Rect boundsOf(const Stroke& stroke) const;

    Frame frame_;
    std::vector<Stroke> strokes_;
    float churn_ = 0, churnTime_ = 0, dissolved_ = 0;
};

} // namespace qv
