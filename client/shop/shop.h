#pragma once

#include <string_view>

/// The shop and the pack.
namespace qv
{

// --- not open yet: each says so in a toast
/// `hint`: what it points at for a newcomer.
void openShop(std::string_view page = {}, std::string_view hint = {});
/// What is in force for the player: "time" (protection), "slave", "exp" or "vip".
void openBenefits(std::string_view page);
void openGiftPacks();
void openPack();

} // namespace qv
