#pragma once

/// The clouds that cover the running scene while the server looks for an opponent.
namespace qv
{

/// In place of earlier ones. They go by themselves after so many seconds.
void showSeekLayer(double seconds = 15);
/// Nothing happens when there are none.
void removeSeekLayer(double delay = 0);

} // namespace qv
