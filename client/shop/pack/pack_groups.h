#pragma once

#include "client/rules/item_model.h"

#include <string>
#include <string_view>
#include <vector>

/// What the pack shows: its pages, each in groups by quality or by kind.
namespace qv
{

struct PackPage {
    std::string_view name; // as the record calls it
    std::string_view label;
    std::string_view picture;
    bool hasKinds;
};
inline constexpr PackPage packPages[] = {{"emblem", "2964", "59200.png", true},
                                         {"item", "pack_battle", "56002.png", false},
                                         {"material", "2966", "50017.png", true},
                                         {"debris", "beibao_1001", "58001.png", true},
                                         {"basic", "2967", "50068.png", false}};

struct PackGroup {
    std::string title;
    int quality = 0; // from 1, the rarest; 0 for a kind
    std::vector<ItemModel> items;
};
/// Those that have items: from the most common to the rarest, or kind by kind.
std::vector<PackGroup> packGroups(const PackPage& page, bool byKind);

/// Whether so many of it can be made into something else. Else it is an item as any other.
bool isFragment(int64_t item);

} // namespace qv
