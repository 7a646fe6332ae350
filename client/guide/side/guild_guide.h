#pragma once

namespace qv
{

/// Shows a member of a guild its building in his city, and two buttons of that building's menu; once.
void startGuildGuide();

} // namespace qv
