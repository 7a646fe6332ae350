/*
 * Translates item types into table names, and resource words or VIP cards into item ids, by
 * constant tables and without any state.
 */
#include "client/tables/item_ids.h"

#include <algorithm>
#include <array>
#include <iterator>

namespace qv
{

std::string_view tableOfItemType(int64_t type)
{
    // The position is the type, so the empty entries must stay: they keep "equip" at 12, where an
    // id such as 120001 leads by 120001 / 10000.
    constexpr std::string_view tables[] = {"",        "build", "soldier", "skill", "hero", "item", "status",
                                           "vipGift", "army",  "task",    "",      "",     "equip"};
    // Types below 1 or above 12 would read outside the array.
    return type > 0 && type < static_cast<int64_t>(std::size(tables)) ? tables[type] : "";
}

int64_t SPECIAL_MATCHING(std::string_view word)
{
    struct Match {
        std::string_view word;
        int64_t item;
    };
    // Several words may share one item, so the way back from item to word is ambiguous. Cards are
    // matched as text.
    constexpr Match matches[] = {
        {"coin", 50081},          {"money", 50081},        {"wood", 50082},
        {"worlLine", 57000}, // another construction worker
        {"credits", 50083},       {"gold", 50083},         {"exp", 50085},
        {"taskScore", 50109},     {"trophy", 50108},       {"box_key_purple", 50091},
        {"mop_up_ticket", 50106}, {"box_key_gold", 50092}, {"voucher_num", 50107},
        {"box_key", 50093},       {"def_box_key", 50093},  {"71000", 50086}, // VIP cards, by kind and length
        {"71001", 50087},         {"71002", 50088},        {"71003", 50089},
        {"71004", 50090},         {"71005", 50086},        {"71006", 50087},
        {"71007", 50086},         {"71008", 50087},
    };
    const auto* found = std::find_if(std::begin(matches), std::end(matches),
                                     [&](const Match& match) { return match.word == word; });
    return found == std::end(matches) ? 0 : found->item;
}

} // namespace qv
