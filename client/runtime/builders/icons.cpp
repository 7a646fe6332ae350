/*
 * Turns game values into picture names and words, and makes or changes the nodes that show them.
 * Nations and amounts are mapped to names without loading anything; setNationNodeIcon passes such
 * a name on to an image. Values that are not known give a default emblem or an empty string, so
 * callers need not check them first.
 */
#include "client/runtime/builders/icons.h"

#include "base/text.h"
#include "client/runtime/screen/display.h"
#include "client/tables/config_help.h"
#include "client/tables/item_ids.h"
#include "engine/draw/clip.h"
#include "engine/draw/sprite.h"

namespace qv
{

std::string getNationIcon(int nation, bool small)
{
    // Checked before the cast, as a negative number would become a huge index: -1 gives 0.
    const size_t known = nation == 1 || nation == 2 ? static_cast<size_t>(nation) : 0;
    return concat("nation_", FACTIONS[known], small ? "_small" : "", ".png");
}

void setNationNodeIcon(NodeRef image, int nation, bool small)
{
    GlobalUpdateSpriteFrameNew(std::move(image), getNationIcon(nation, small));
}

std::string getCurrencyIcon(std::string_view kind, int64_t amount)
{
    struct Heap {
        std::string_view kind;
        int64_t from;
        const char* picture;
    };
    // The first match wins, so each kind must run from its largest threshold down. 120,000 coins
    // fail at 1,000,000 and stop at 100,000.
    static constexpr Heap largestFirst[] = {
        // clang-format off
        {"coin", 1'000'000, "shop_resource_3"}, {"coin", 100'000, "shop_resource_2"},
        {"coin", 10'000, "shop_resource_1"}, {"coin", 1, "shop_resource_8"},
        {"wood", 1'000'000, "shop_resource_6"}, {"wood", 100'000, "shop_resource_5"},
        {"wood", 10'000, "shop_resource_4"}, {"wood", 1, "shop_resource_7"},
        {"credits", 14'000, "shop_gold_6"}, {"credits", 6800, "shop_gold_5"}, {"credits", 2600, "shop_gold_4"},
        {"credits", 1250, "shop_gold_3"}, {"credits", 550, "shop_gold_2"}, {"credits", 100, "shop_gold_1"},
        {"credits", 1, "gold"},
        // clang-format on
    };
    for (const Heap& heap : largestFirst)
        if (heap.kind == kind && amount >= heap.from)
            return heap.picture;
    return {};
}

std::unique_ptr<Node> createHeadIcon(std::string_view mask, std::string_view image)
{
    auto clip = create<Clip>();
    // The mask comes first, for the centre used below is that of the area it gives.
    clip->setPicture(mask, 0.5f);
    Node& picture = clip->add(create<Sprite>(image));
    picture.setAnchor(0.5f, 0.5f);
    picture.setPosition(clip->area().center());
    return clip;
}

std::string equipTypeC(std::string_view slot)
{
    // The keys follow the order of the names: "weapon" is 1377 and "foot", the fifth, 1381. Moving
    // a name changes its word.
    int key = 1377;
    for (const std::string_view name : {"weapon", "body", "head", "ado", "foot"}) {
        if (name == slot)
            return ConfigHelp::getTipStr(key);
        ++key;
    }
    return {};
}

} // namespace qv
