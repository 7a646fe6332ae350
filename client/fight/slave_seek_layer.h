#pragma once

/// The clouds that cover the running scene while the server looks for an opponent.
namespace qv
{

/// In place of earlier ones, until removeSeekLayer().
void showSeekLayer();
/// Nothing happens when there are none.
void removeSeekLayer(double delay = 0);

} // namespace qv
