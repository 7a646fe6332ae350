/*
 * Turns an id of any form into its table row and derives names, descriptions, pictures and figures
 * from that row. The leading digits of the id give its type, the type picks the table, and
 * getItemConfig is the lookup that most of the other functions build on. Functions that show
 * something to the player first pass the id through getConnectIdById, so that a resource word or a
 * VIP card is shown as the item that stands for it. Ids that stand for a nation's soldier or
 * emblem, and the levels of chests, depend on playerFacts(), so their answers change with the
 * player.
 */
#include "client/tables/config_items.h"

#include "base/text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/player_facts.h"

#include <algorithm>
#include <array>
#include <iterator>

namespace qv
{

int64_t getBoxLevelById(const Value& id)
{
    switch (id.toInt()) {
    case BoxOfSlavesId:
        return playerFacts().getStageLevel();
    case BoxOfWoodenId:
    case BoxOfSilverId:
    case BoxOfGoldId:
    case BoxOfPurpleId:
    case BoxOfDefenseId:
        return playerFacts().getMainCityBuildLevel();
    // The friends' chest ends here too; getConfigName does not ask for its level.
    default:
        return 0;
    }
}

} // namespace qv

namespace qv::ConfigHelp
{

namespace
{

/// The row of the table whose contact is this id and that belongs to the player's nation. An item belongs to
/// the nation of its soldier.
Value rowOfNation(std::string_view table, const Value& id)
{
    // Compared as text, so the number 130001 and the text "130001" find the same row.
    const std::string contact = id.toText();
    const std::string faction = playerFacts().faction();
    for (const Value::Entry& entry : tables().requireConfig(table).entries()) {
        const Value& row = entry.value;
        if (row["nation_contact"].toText() != contact)
            continue;
        const Value& unit = table == "item" ? tables().getConfig("soldier", row["classify"].toText()) : row;
        if (unit["faction"].toText() == faction)
            return row;
    }
    return {};
}

// Ids of a nation's soldier are not units here, even though they lead to a soldier's row;
// getQuality has to test for them separately.
bool isUnit(const Value& id)
{
    const int64_t type = getItemType(id);
    return type == ITEM_SOLDIER || type == ITEM_HERO;
}

// An empty name stays empty instead of becoming ".png", so a caller can still tell that there is
// no picture.
std::string file(const std::string& picture) { return picture.empty() ? "" : picture + ".png"; }

} // namespace

int64_t getItemType(const Value& id)
{
    // Whole division drops the last four digits: 50017 gives 5 and 123001 gives 12. Words read as
    // 0 and so have type 0, except "worlLine", which is given its item's number first.
    return (id == "worlLine" ? ConstructionWorkerItem : id.toInt()) / 10000;
}

int64_t getEmblemType(const Value& id) { return id.toInt() / 1000; }

// Here the last two digits are dropped, so a pack is a block of a hundred ids: 59948 gives 599. No
// row is needed.
bool getIsPack(const Value& id) { return id.toInt() / 100 == ITEM_PACK; }

Value getConnectIdById(const Value& id)
{
    // toText also matches the number 71000, whereas getItemConfig looks at textView and leaves
    // that number a VIP card. After this call the card's own row is out of reach.
    const int64_t item = SPECIAL_MATCHING(id.toText());
    return item ? Value(item) : id;
}

Value getItemConfig(const Value& id)
{
    constexpr std::string_view words[] = {"exp",     "coin",         "wood",           "gold",
                                          "credits", "box_key_gold", "box_key_purple", "worlLine"};
    // These words come back as they are. For the row of such a resource, pass the word through
    // getConnectIdById first, as getConfigName does.
    if (id.isNone() || std::find(std::begin(words), std::end(words), id.textView()) != std::end(words))
        return id;
    // The number 71000 is a VIP card, the text "71000" the item that stands for it.
    const int64_t item = SPECIAL_MATCHING(id.textView());
    const Value known = item ? Value(item) : id;
    const int64_t type = getItemType(known);
    if (type == ITEM_SOLDIER_NATION)
        return rowOfNation("soldier", known);
    if (type == ITEM_SOLDIER_EMBLEM_NATION)
        return rowOfNation("item", known);
    const std::string_view table = tableOfItemType(type);
    // A type without a table gives an empty value, and no table is asked for by an empty name.
    return table.empty() ? Value() : tables().getConfig(table, known.toText());
}

std::string getConfigName(const Value& id)
{
    const Value item = getConnectIdById(id);
    const Value row = getItemConfig(item);
    // Only cards that no item replaces still have this type here. The text key ends in the icon if
    // the row has one, else in the id: "gift_vip9" for 71020, "gift_70001" for an id without a
    // row.
    if (getItemType(item) == ITEM_VIP)
        return getTipStr(concat("gift_", row.has("icon") ? row["icon"] : item));
    if (!row.has("name"))
        return {};
    const std::string name = getConfigText(row["name"]);
    // Without a text for the key, the table's own word is shown.
    if (name.empty())
        return row["name"].toText();
    const int64_t chest = item.toInt();
    // Relies on the chests' ids lying between these two. A chest added outside the range keeps the
    // bare "%s" in its name, and one inside it needs a case in getBoxLevelById, or its level reads
    // 0.
    const bool showsLevel = chest >= BoxOfSlavesId && chest <= BoxOfDefenseId && chest != BoxOfFriendId;
    return showsLevel ? formatText(name, getBoxLevelById(item)) : name;
}

std::string getItemConfigDescribe1(const Value& id)
{
    const Value item = getConnectIdById(id);
    const Value row = getItemConfig(item);
    if (!row.has("describe1"))
        return getInfoDesc(row);
    const std::string text = getConfigText(row["describe1"]);
    if (text.empty())
        return row["describe1"].toText();
    // Must come before the placeholders are filled: the skill's description gets the raw text. An
    // empty or zero skill_id means no skill and falls through.
    if (const Value& skill = row["skill_id"]; skill.toInt() != 0)
        return playerFacts().skillDesc(skill, text);
    if (item.toInt() == BoxOfDefenseId) {
        const int64_t boxes = tables().getConfig("sysoption", "def_max_num").toInt();
        // With 5 keys for a box and def_max_num at 2, the text says 10.
        return formatText(text, row["need_key_num"].toInt() * boxes);
    }
    // Whole division: 720 gives 30 and 48 gives 2, while a remainder below 24 is lost.
    if (getItemType(item) == ITEM_VIP && row.has("duration_time"))
        return formatText(text, row["duration_time"].toInt() / 24);

    // The first mark becomes the item's own name, the second the name of the unit it belongs to.
    // An emblem with classify 40001 thus turns "#value1# of #value2#" into "Emblem of Mage".
    const std::string filled = replaceAll(replaceAll(text, "#value1#", getLangStr(row["name"])), "#value2#",
                                          getConfigName(row["classify"]));
    const std::string_view sort = row["sortType"].textView();
    if (row["itemType"] == "sandglass")
        return formatText(filled, getHourglassEffect(item).factor);
    if (sort == "material1" || sort == "material2")
        return formatText(filled, getTipStr(sort == "material1" ? 2969 : 2971));
    // The contact is an id that depends on the nation, so the same shard names a different emblem
    // to players of different nations.
    if (sort == "debris_1" || sort == "debris_2")
        return formatText(filled, getConfigName(row["nation_contact"]));
    return filled;
}

std::string getInfoDesc(const Value& row) { return row.has("info") ? getTipStr(row["info"]) : ""; }

std::string getNameHero(const Value& id)
{
    const Value row = getItemType(id) == ITEM_HERO ? getItemConfig(id) : Value();
    // A hero id without a row fails isMap and gives an empty name.
    return row.isMap() ? getLangStr(row["xxname"]) : "";
}

std::string getItemConfigSortType(const Value& id)
{
    struct Page {
        std::string_view sort, page;
    };
    constexpr Page pages[] = {{"hero", "emblem"},    {"soldier", "emblem"},     {"skill", "emblem"},
                              {"prewar", "item"},    {"war", "item"},           {"material1", "material"},
                              {"basic", "basic"},    {"material2", "material"}, {"debris_1", "debris"},
                              {"debris_2", "debris"}};
    // Held by value, because the row is a temporary that ends with this statement.
    const Value sort = getItemConfig(id)["sortType"];
    for (const Page& page : pages)
        if (sort.textView() == page.sort)
            return std::string(page.page);
    return {};
}

bool getItemIsInItems(const Value& id) { return getItemConfig(id)["backpack"].toInt() == 1; }

int64_t getItemConfigNeedKeyNum(const Value& id) { return getItemConfig(id)["need_key_num"].toInt(); }

int64_t getSoliderPopulation(const Value& id) { return getItemConfig(id)["population"].toInt(); }

int64_t getFragmentNeedNum(const Value& id)
{
    return tables().getConfig("emblemCompose", id.toText())["needNum"].toInt();
}

int64_t getFragmentNeedCoin(const Value& id)
{
    return tables().getConfig("emblemCompose", id.toText())["needCoin"].toInt();
}

int getQuality(const Value& id)
{
    if (getItemType(id) == ITEM_BUILD)
        return 4;
    Value row = getItemConfig(getConnectIdById(id));
    // A unit's row has no grade of its own to use; its "item" names the emblem, whose row replaces
    // it.
    if (isUnit(id) || getItemType(id) == ITEM_SOLDIER_NATION)
        row = getItemConfig(row["item"]);
    int rank = 1;
    // The order of the letters is the rank: "quality_name_s" gives 1, "quality_name_b" gives 4.
    // Moving a letter changes the result for callers.
    for (const char* grade : {"s", "a", "b", "c", "d", "e"}) {
        if (row["quality"] == concat("quality_name_", grade))
            return rank;
        ++rank;
    }
    return 0;
}

Value probabilityShowByBoxId(const Value& id)
{
    return tables().getConfig("probabilityShow", id.toText())["item_probability"];
}

Value getItemMake(const Value& id)
{
    // Callers meet two kinds of nothing: an empty map without an id, and none for an id that has
    // no row.
    return id.isNone() ? Value::map() : tables().getConfig("itemMake", id.toText());
}

UnitFaction getSoliderHeroFac(const Value& id)
{
    const Value row = isUnit(id) ? getItemConfig(id) : Value();
    // Soldiers name their nation, heroes number it.
    for (size_t nation = 0; nation < 3; ++nation)
        if (row["faction"] == Value(FACTIONS[nation]) || row["faction"] == Value(nation))
            return {std::string(FACTIONS[nation]), row};
    return {};
}

std::string getConfigIcon(const Value& id, bool big)
{
    const Value item = getConnectIdById(id);
    // Comes before the switch because this picture is supplied by the player's facts, not by a
    // table.
    if (item.toInt() == SPECIAL_MATCHING("voucher_num"))
        return playerFacts().getVoucherUrl();
    switch (getItemType(item)) {
    case ITEM_SOLDIER:
        return big ? file(getConfigIconSoldier(item)) : getConfigIconHero(item);
    case ITEM_HERO:
        // The large picture is named after the id and needs no row, unlike the head, which needs a
        // className.
        return big ? concat("icon_avatar_", item, ".png") : getConfigIconHero(item);
    case ITEM_VIP: {
        const Value row = getItemConfig(item);
        return file((row.has("icon") ? row["icon"] : item).toText());
    }
    case ITEM_BUILD:
        return file(tables().getConfig("action_build", item.toText())["build_icon"].toText());
    default:
        return file(getItemConfig(item)["icon"].toText());
    }
}

std::string getConfigIconHero(const Value& id)
{
    const Value row = isUnit(id) ? getItemConfig(id) : Value();
    if (!row.has("className"))
        return {};
    const bool isHero = getItemType(id) == ITEM_HERO;
    return concat(isHero ? "icon_hero_head_" : "icon_soldier_head_", row["className"], ".png");
}

std::string getConfigIconSoldier(const Value& id)
{
    const Value row = getItemConfig(id);
    if (!row.has("className"))
        return {};
    // For a hero this is the same head picture that getConfigIconHero names, while a soldier gets
    // the whole figure: Soldier001 gives "icon_Soldier001n".
    return getItemType(id) == ITEM_HERO ? concat("icon_hero_head_", row["className"])
                                        : concat("icon_", row["className"], "n");
}

std::string getSpriteFrame(const Value& name)
{
    // Only the part before the first underscore counts: "50017_3" is looked up as 50017, and
    // "box_key_purple" becomes "box", which is no id and gives an empty name.
    const std::string word = split(name.toText(), '_')[0];
    if (word == "money" || word == "coin")
        return "coin";
    if (word == "credits" || word == "gold")
        return "gold";
    if (word == "exp" || word == "wood")
        return word;
    const int64_t id = Value(word).toInt();
    const int64_t type = id / 10000;
    if (type == ITEM_SKILL)
        return concat("skill_", id);
    return type == ITEM_EQUIP || type == ITEM_ITEM ? getItemConfig(id)["icon"].toText() : "";
}

std::optional<Color> getEquipColor(const Value& quality)
{
    constexpr std::array<Color, 4> colors{{{34, 120, 13}, {0, 0, 255}, {102, 0, 102}, {255, 156, 0}}};
    const int64_t index = quality.toInt() - 1;
    // Checked while still signed: quality 0 gives -1, which would turn into a huge index in the
    // cast below. Quality 4 gives index 3, the last colour.
    if (index < 0 || index >= static_cast<int64_t>(colors.size()))
        return {};
    return colors[static_cast<size_t>(index)];
}

} // namespace qv::ConfigHelp
