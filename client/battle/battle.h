#pragma once

#include <string_view>

/// Battles, and the formations for them.
namespace qv
{

// --- not open yet: each says so in a toast
void openFormations();
void openDefenceEditor();
/// The revolt against the city's owner.
void onAntiFight();
/// A friendly match.
void friendPK(std::string_view uid);

} // namespace qv
