#pragma once

namespace qv
{

/// Makes the services that must be there before anybody asks for them, because they tick, listen or register
/// themselves. Once in each session, at the hand-over and before the first scene of the game.
void startServices();

} // namespace qv
