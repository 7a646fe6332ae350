/*
 * Describes items and checks that each has what its kind needs. Many columns may be empty in
 * describe because they matter to some kinds alone; check then asks for them by itemType, by
 * number or by nation_contact. For every row it also calls checkChestAndTexts, which compares the
 * directives in the texts with what will be filled in. At the end it makes sure that the words
 * used for resources and cards lead to items.
 */
#include "client/tables/rows/item_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/config_items.h"
#include "client/tables/config_settings.h"
#include "client/tables/item_ids.h"

namespace qv
{

namespace
{

/// As getConfigName and getItemConfigDescribe1 fill them.
void checkChestAndTexts(const ItemRow& row, TableFaults& faults)
{
    const int64_t id = row.number;
    // The chests are found by a range of numbers with BoxOfFriendId taken out, so this rests on
    // the order of the constants. An item given a number inside the range would be taken for a
    // chest with a level.
    const bool hasLevel = id >= BoxOfSlavesId && id <= BoxOfDefenseId && id != BoxOfFriendId;
    if (hasLevel && id != BoxOfWoodenId && id != BoxOfSilverId &&
        row.need_key_num == 0) // those two take time
        faults.add(row, "need_key_num", "screens divide the player's keys by it");
    // As a number hasLevel is 1 or 0: the name of such a chest needs one directive, for its level,
    // and other names must have none.
    faults.expectDirectives(row, "name", row.name, hasLevel);
    // One directive is expected if any of the three cases holds, and none otherwise. Debris counts
    // only with a nation_contact, and an hourglass only if its effect lasts more than 0 seconds.
    faults.expectDirectives(row, "describe1", row.describe1,
                            row.sortType.starts_with("material") ||
                                (row.sortType.starts_with("debris") && row.nation_contact != 0) ||
                                ConfigHelp::getHourglassEffect(id).seconds > 0);
}

} // namespace

void ItemRow::Place::describe(Columns<Place>& c)
{
    c.word("source", &Place::source, {"training", "trial"});
    c.number("from", &Place::from, 1, 1000);
    c.number("to", &Place::to, 1, 1000);
    c.inOrder();
}

void ItemRow::describe(Columns<ItemRow>& c)
{
    c.languageKey("name", &ItemRow::name);
    c.languageKey("describe1", &ItemRow::describe1);
    c.picture("icon", &ItemRow::icon, {"{}.png"});
    c.word("itemType", &ItemRow::itemType,
           {"item", "exp", "pack", "sandglass", "batuse", "hero", "soldier", "skill", "buff", "workline",
            "vip"});
    c.word("itemType_2", &ItemRow::itemType_2, {"buff", "skill", "nouse"}).orEmpty();
    c.word("sortType", &ItemRow::sortType,
           {"hero", "soldier", "skill", "prewar", "war", "material1", "material2", "basic", "debris_1",
            "debris_2"});
    c.number("sortId", &ItemRow::sortId, 1, 9999).orText();
    c.languageKey("quality", &ItemRow::quality).orEmpty();
    c.flag("backpack", &ItemRow::backpack);
    c.link("classify", &ItemRow::classify, {"soldier", "hero"}).orEmpty();
    // The first digits tell the kind of the number, which check gets by dividing by 10000: 123456
    // gives 12.
    c.number("nation_contact", &ItemRow::nation_contact, 50000, 149999).orEmpty();
    c.number("need_key_num", &ItemRow::need_key_num, 1, 10000).orEmpty();
    c.link("skill_id", &ItemRow::skill_id, "skill").orEmpty();
    c.number("cd", &ItemRow::cd, 1, 600).orEmpty();
    c.number("time", &ItemRow::time, 1, 99).orEmpty();
    c.figure("effects", &ItemRow::effects).orEmpty();
    c.number("hot", &ItemRow::hot, 1, 1e7).orEmpty();
    c.word("source", &ItemRow::source,
           {"shop", "boxes", "boxes2", "cage", "training", "activity", "yield1", "yield2", "heroTownShop",
            "vip"})
        .orEmpty();
    c.records("source_des", &ItemRow::source_des).orEmpty();
    c.awards("items", &ItemRow::items, 1, 1e7).orEmpty();
    c.unread({"id", "buff_id", "is_mail", "key_type", "target"});
}

void ItemRow::check(TableFaults& faults)
{
    faults.expectRows<ItemRow>({50099, 59032, BoxOfSlavesId, BoxOfWoodenId, BoxOfSilverId, BoxOfGoldId,
                                BoxOfPurpleId, BoxOfFriendId, BoxOfDefenseId});
    for (const ItemRow& row : tableOf<ItemRow>()) {
        // An empty column is left at 0, so 0 stands for missing in all three.
        if (row.itemType == "batuse" && (row.skill_id == 0 || row.cd == 0 || row.time == 0))
            faults.add(row, "skill_id", "a battle item needs a skill, a pause and a number of uses");
        if ((row.itemType == "soldier" || row.itemType == "hero") && row.classify == 0)
            faults.add(row, "classify", "nobody is raised by this emblem");
        // The division drops the last three digits, so 59032 belongs to group 59. The
        // emblemCompose table is asked about fragments alone, by the key of the row.
        if (row.number / 1000 == ITEM_FRAGMENT && !tables().requireConfig("emblemCompose").has(row.key))
            faults.add(row, "sortType", "emblemCompose does not tell what these fragments make");
        // What classify points to must name this very item as its own. A row without
        // nation_contact gives 0 in the division.
        if (row.nation_contact / 10000 == ITEM_SOLDIER_EMBLEM_NATION &&
            ConfigHelp::getItemConfig(row.classify)["item"] != row.number)
            faults.add(row, "nation_contact",
                       "only the emblem of a soldier can stand for those of other nations");
        checkChestAndTexts(row, faults);
    }
    // What the words for resources and cards stand for.
    for (const char* word :
         {"coin", "wood", "credits", "exp", "taskScore", "trophy", "box_key_purple", "box_key_gold",
          "box_key", "mop_up_ticket", "voucher_num", "worlLine", "71000", "71001", "71002", "71003", "71004"})
        faults.expectRows<ItemRow>({SPECIAL_MATCHING(word)});
}

} // namespace qv
