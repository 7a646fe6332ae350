#pragma once

namespace qv
{

/// The record's count has changed. When it is what the tutorial waits for, the barracks closes and it goes
/// on.
void tutorialSoldiersTrained();

} // namespace qv
