#pragma once

namespace qv
{

/// Fits the design into the window: 1280 by 720, or 1280 by 960 when the window is at most `tallest` times
/// as wide as high. Nearly square windows show its whole width, all others its whole height.
void fitScreen(float tallest = 1.44f);
/// In the main scene, squarer windows get the taller design sooner.
inline constexpr float mainSceneTallest = 1.55f;

} // namespace qv
