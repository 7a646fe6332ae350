/*
 * Checks the lookup of ids and the names, descriptions, pictures and figures drawn from it,
 * against small tables and texts written out as JSON. Each case first builds a TablesFixture from
 * both, and an ElfPlayer as well where the nation, the city's level, a skill's text or the voucher
 * picture matters. Long lists of ids run in loops, with CAPTURE telling which one failed.
 */
#include "client/tables/config_items.h"

#include "client/tables/item_ids.h"
#include "client/tables/player_facts.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::ConfigHelp;

namespace
{

// The ids are picked for their gaps as much as for their fields. Soldiers 20001 and 20101 share
// one nation_contact, so only the faction can tell them apart, and the two badges differ in the
// same way through classify. Hero 40002 has no name and a faction beyond the three nations, and
// building 10002 has an empty icon. Filling such a gap takes away what a case below relies on.
const Value rows = *parseJson(R"({
  "build": {"10001": {"name": "b10001", "info": "house"}},
  "action_build": {"10001": {"build_icon": "house"}, "10002": {"build_icon": ""}},
  "soldier": {
    "20001": {"name": "sn1", "className": "Soldier001", "faction": "human", "nation_contact": 130001,
              "population": 2, "info": "sd1"},
    "20101": {"name": "sn2", "className": "Soldier012", "faction": "elf", "nation_contact": 130001}},
  "hero": {"40001": {"name": "h1", "xxname": "xh1", "className": "Hero001", "faction": 0, "population": 20},
           "40002": {"className": "Hero002", "faction": 3}},
  "skill": {}, "status": {}, "army": {}, "task": {},
  "item": {
    "50004": {"name": "glass", "describe1": "times", "itemType": "sandglass", "skill_id": ""},
    "50017": {"name": "iron", "describe1": "for", "sortType": "material2", "backpack": 1, "icon": "50017"},
    "50081": {"name": "money", "icon": "coin"},
    "50086": {"name": "card", "icon": "50086"},
    "50087": {"name": "card2"},
    "51001": {"name": "emblem", "describe1": "of", "sortType": "hero", "classify": 40001, "skill_id": 0},
    "58001": {"name": "shard", "describe1": "for", "sortType": "debris_1", "nation_contact": 140001},
    "59200": {"name": "badge1", "classify": 20001, "nation_contact": 140001},
    "59211": {"name": "badge2", "classify": 20101, "nation_contact": 140001, "icon": "59211"},
    "59300": {"name": "scroll", "describe1": "of", "skill_id": "30001"},
    "59949": {"name": "chest", "need_key_num": 25},
    "59953": {"name": "chest"},
    "59954": {"name": "chest", "describe1": "times", "need_key_num": 5}},
  "vipGift": {"71000": {"icon": "vip", "name": "card", "duration_time": 720, "describe1": "times"},
              "71020": {"icon": "vip9", "duration_time": 48, "describe1": "times"}},
  "equip": {"123001": {"icon": "axe"}},
  "emblemCompose": {"58001": {"needNum": 20, "needCoin": 500}},
  "probabilityShow": {"59949": {"item_probability": {"50017": 0.2}}},
  "itemMake": {"56002": {"wood": 1500}},
  "sysoption": {"def_max_num": 2},
  "system": {"work_line_sandglass": {"value_int": 0, "value_array": [50004, 3600, 4, "workline"]}}
})");

// The keys are the words that the rows hold, such as "b10001", or ones that the code puts
// together, such as "gift_vip9". "2971" is the number of the tip that descriptions of "material2"
// ask for.
const Value texts = *parseJson(R"({
  "b10001": "House", "house": "Gives room", "sn1": "Spearman", "sn2": "Archer", "sd1": "Holds the line", "h1": "Mage",
  "xh1": "Mage of the North", "glass": "Hourglass", "times": "%s times", "iron": "Iron", "for": "For %s",
  "money": "Coins", "card": "VIP card", "card2": "VIP card II", "emblem": "Emblem", "of": "#value1# of #value2#",
  "shard": "Shard", "badge1": "Badge of spears", "badge2": "Badge of bows", "scroll": "Scroll",
  "chest": "Chest, level %s", "gift_70001": "Starter pack", "gift_vip9": "Gift card", "2971": "battle items"
})");

// Gives fixed answers that differ from what the first case gets without a player, so a lookup that
// ignores the player shows up as a failure.
struct ElfPlayer : PlayerFacts {
    std::string faction() const override { return "elf"; }
    int64_t getMainCityBuildLevel() const override { return 4; }
    std::string skillDesc(const Value& skill, const std::string& text) const override
    {
        // The id in front proves which skill was asked for, and the rest shows the text just as it
        // was handed over.
        return skill.toText() + ": " + text;
    }
    std::string getVoucherUrl() const override { return "ticket.png"; }

    ElfPlayer()
    {
        // The function keeps a pointer to this object, so the object has to stay where it is for
        // as long as facts are asked for.
        setPlayerFacts([this] { return this; });
    }
    // Takes the pointer away before the object is gone, and keeps the elves out of later cases.
    ~ElfPlayer() override { setPlayerFacts(nullptr); }
};

} // namespace

TEST_CASE("an id of any kind leads to its row")
{
    const TablesFixture fixture(rows, texts);
    // No ElfPlayer exists yet, and the two nation ids are expected to lead to the human rows,
    // 20001 and 59200. An empty name stands for an id without a row.
    const struct {
        Value id;
        int type;
        const char* name; // of the row, as the table holds it
    } cases[] = {
        {10001, ITEM_BUILD, "b10001"},
        {"20001", ITEM_SOLDIER, "sn1"},
        {40001, ITEM_HERO, "h1"},
        {50081, ITEM_ITEM, "money"},
        {"money", 0, "money"},
        {"71000", ITEM_VIP, "card"}, // the item that stands for it
        {71000, ITEM_VIP, "card"},
        {130001, ITEM_SOLDIER_NATION, "sn1"},
        {"140001", ITEM_SOLDIER_EMBLEM_NATION, "badge1"},
        {70001, ITEM_VIP, ""},
        {100001, BATTLE_POINT, ""}, // no such table
        {110001, ITEM_SOCIATY_TECH, ""},
        {99, 0, ""},
        {-5, 0, ""},
        {"nonsense", 0, ""},
        {{}, 0, ""},
        {Value::map({{"id", 1}}), 0, ""},
    };
    for (const auto& c : cases) {
        CAPTURE(c.id);
        CHECK(getItemType(c.id) == c.type);
        CHECK(getItemConfig(c.id)["name"].toText() == c.name);
    }
    CHECK(getItemConfig("coin") == "coin");
    // Only the row in "vipGift" has a duration, so this field tells the card from item 50086,
    // which the text leads to.
    CHECK(getItemConfig(71000).has("duration_time"));
    CHECK_FALSE(getItemConfig("71000").has("duration_time"));
    CHECK(getItemType("worlLine") == ITEM_ITEM);
    CHECK(getEmblemType(51001) == ITEM_EMBLEM);
    // 59948 is not in the tables: the answer comes from the digits alone.
    CHECK(getIsPack(59948));
    CHECK_FALSE(getIsPack(58001));

    // From here on the same two ids must lead to the elves' rows: 20101 by its own faction, and
    // 59211 through its soldier.
    const ElfPlayer player;
    CHECK(getItemConfig(130001)["name"] == "sn2");
    CHECK(getItemConfig(140001)["name"] == "badge2");
}

TEST_CASE("names and descriptions say what a player sees")
{
    const TablesFixture fixture(rows, texts);
    const ElfPlayer player;
    // The lines cover the branches of the description one by one. The hourglass takes its 4 from
    // the third value of "work_line_sandglass", chest 59954 gets 5 keys times 2 boxes, and card
    // 71020 gets 48 / 24. The scroll keeps its marks because a skill's text is not filled in. Card
    // 71001 shows the name of item 50087, whereas 70001 has neither an item nor a row.
    const struct {
        Value id;
        const char* name;
        const char* description;
    } cases[] = {
        {10001, "House", "Gives room"},
        {20001, "Spearman", "Holds the line"},
        {"coin", "Coins", ""},
        {50004, "Hourglass", "4 times"},
        {50017, "Iron", "For battle items"},
        {51001, "Emblem", "Emblem of Mage"},
        {58001, "Shard", "For Badge of bows"},
        {59300, "Scroll", "30001: #value1# of #value2#"},
        {59949, "Chest, level 4", ""},
        {59953, "Chest, level %s", ""}, // friends' chests have no level
        {59954, "Chest, level 4", "10 times"},
        {71001, "VIP card II", ""},
        {71020, "Gift card", "2 times"},
        {70001, "Starter pack", ""},
        {50099, "", ""},
        {"nonsense", "", ""},
        {{}, "", ""},
    };
    for (const auto& c : cases) {
        CAPTURE(c.id);
        CHECK(getConfigName(c.id) == c.name);
        CHECK(getItemConfigDescribe1(c.id) == c.description);
    }
    CHECK(getNameHero(40001) == "Mage of the North");
    // A soldier is turned away by its type; 40099 in the next check has the right type but no row.
    CHECK(getNameHero(20001) == "");
    CHECK(getNameHero(40099) == "");
}

TEST_CASE("pictures follow the kind of thing")
{
    const TablesFixture fixture(rows, texts);
    const ElfPlayer player;
    // The two columns differ only for units. Card 71000 shows the picture of the item that
    // replaces it, not the "vip" of its own row, while 71020 has no such item and shows its own.
    const struct {
        Value id;
        const char* icon;
        const char* big;
    } cases[] = {
        {20001, "icon_soldier_head_Soldier001.png", "icon_Soldier001n.png"},
        {40001, "icon_hero_head_Hero001.png", "icon_avatar_40001.png"},
        {10001, "house.png", "house.png"},
        {10002, "", ""},
        {"coin", "coin.png", "coin.png"},
        {71000, "50086.png", "50086.png"},
        {71020, "vip9.png", "vip9.png"},
        {70001, "70001.png", "70001.png"},
        {123001, "axe.png", "axe.png"},
        {"voucher_num", "ticket.png", "ticket.png"},
        {20099, "", ""},
        {{}, "", ""},
    };
    for (const auto& c : cases) {
        CAPTURE(c.id);
        CHECK(getConfigIcon(c.id) == c.icon);
        CHECK(getConfigIcon(c.id, true) == c.big);
    }

    // A count after the underscore is ignored. The last four come out empty for different reasons:
    // a word that is no id, an item without a row, a type that has no frame here, and no name at
    // all.
    const struct {
        const char* name;
        const char* frame;
    } frames[] = {{"credits", "gold"},    {"money_5", "coin"},
                  {"wood", "wood"},       {"30001", "skill_30001"},
                  {"123001", "axe"},      {"50017_3", "50017"},
                  {"box_key_purple", ""}, {"50099", ""},
                  {"20001", ""},          {"", ""}};
    for (const auto& c : frames) {
        CAPTURE(c.name);
        CHECK(getSpriteFrame(c.name) == c.frame);
    }
    // Text works as well as a number. The next two checks lie just outside the range, one on each
    // side.
    CHECK(getEquipColor("4") == Color{255, 156, 0});
    CHECK_FALSE(getEquipColor(0));
    CHECK_FALSE(getEquipColor(5));
}

TEST_CASE("figures of items and units are 0 without a row")
{
    const TablesFixture fixture(rows, texts);
    CHECK(getItemConfigNeedKeyNum(59949) == 25);
    // The word answers itself and has no fields, so the figure reads 0, just as it does for a
    // missing row.
    CHECK(getItemConfigNeedKeyNum("coin") == 0);
    CHECK(getSoliderPopulation("20001") == 2);
    CHECK(getSoliderPopulation(20099) == 0);
    CHECK(getFragmentNeedNum(58001) == 20);
    CHECK(getFragmentNeedCoin("58001") == 500);
    CHECK(getFragmentNeedNum({}) == 0);
    CHECK(getItemConfigSortType(50017) == "material");
    // The hourglass has a row but no sortType, so it belongs to no page.
    CHECK(getItemConfigSortType(50004) == "");
    CHECK(getItemIsInItems(50017));
    CHECK_FALSE(getItemIsInItems("coin"));
    CHECK(probabilityShowByBoxId(59949)["50017"] == 0.2);
    CHECK(probabilityShowByBoxId(1).isNone());
    CHECK(getItemMake(56002)["wood"] == 1500);
    CHECK(getItemMake(1).isNone());
    CHECK(getItemMake() == Value::map());

    // Hero 40001 numbers its nation 0 and soldier 20101 spells it "elf"; both forms have to be
    // understood.
    CHECK(getSoliderHeroFac(40001).name == "human");
    CHECK(getSoliderHeroFac("20101").row["name"] == "sn2");
    CHECK(getSoliderHeroFac(40002).name == ""); // of any nation
    // The hero does have a row, but it is held back when no nation matches.
    CHECK(getSoliderHeroFac(40002).row.isNone());
    CHECK(getSoliderHeroFac(50017).name == "");
}
