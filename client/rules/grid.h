#pragma once

/// The grid on which armies stand and fight: pixels, then cells.
namespace qv
{

inline constexpr int gridCW = 40; // one tile
inline constexpr int gridCH = 45;
inline constexpr int gridW = 2 * gridCW;
inline constexpr int gridH = 2 * gridCH;
inline constexpr int gridNW = 10; // columns of a formation; cell = row x 10 + column
inline constexpr int gridNH = 8;
inline constexpr int gridBeginCount = 4; // tiles below the grid, until a battle screen computes its own

} // namespace qv
