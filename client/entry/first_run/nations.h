#pragma once

#include "base/geometry.h"

#include <array>
#include <string_view>

namespace qv
{

/// How a nation is offered to a new player.
struct NationOffer {
    std::string_view word;
    const char *name, *introduction, *greeting; // keys of texts
    int hero;
    std::array<int, 3> soldiers;
    Color nameOutline, nameShadow;
};

/// By the nation's number.
inline constexpr std::array<NationOffer, 3> nationOffers{{
    {"human", "1109", "1112", "h1033", 40001, {20007, 20009, 20011}, {59, 79, 146}, {37, 19, 142}},
    {"elf", "1110", "1113", "h1038", 40101, {20108, 20107, 20111}, {178, 23, 182}, {64, 7, 62}},
    {"orc", "1111", "1114", "h1035", 40202, {20205, 20209, 20211}, {146, 18, 135}, {83, 17, 7}},
}};

} // namespace qv
