/*
 * Builds the whole record of a player from a uid, a Profile and the time, by rule and without
 * random numbers. makePlayer starts from a JSON template, lays the fields of makeGlimpse over it,
 * wraps the record in a Player and lets one step after another fill it. City, army, stores and
 * standing follow from the main city's level, while the variant shifts amounts and picks. The
 * order matters: the army reads the buildings, and a tutorial step is applied last, to a record
 * that is otherwise complete.
 */
#include "server/players/make_player.h"

#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/head_row.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/main_build_level_limit_row.h"
#include "client/tables/rows/player_level_row.h"
#include "server/battle/cages.h"
#include "server/city/chests.h"
#include "server/events/scores.h"
#include "server/goals/camp.h"
#include "server/goals/goals.h"
#include "server/goals/season.h"
#include "server/players/parts.h"
#include "server/players/residents.h"
#include "server/shop/goods.h"

namespace qv::server
{

namespace
{

// Both ends are included, so makePlayer marks thirty signs in guide_info.
constexpr int firstGuideSign = 1000, lastGuideSign = 1029;

/// Every field that a player has from the start; features that are not built find nothing in theirs.
constexpr std::string_view emptyRecord = R"({
    "is_name": 1, "level": 1, "exp": 0, "coin": 0, "wood": 0, "credits": 0, "prestige": 0, "contribution": 0,
    "items": {}, "items_sign": {}, "box_key": 0, "box_key_gold": 0, "box_key_purple": 0, "def_box_key": 0,
    "defend_produce": {"box_key_num": 0, "start_time": 0, "produce_limit_num": 0},
    "buff": [], "protected_time": 0,

    "buildings": {}, "cur_buildings_csys": 1, "buildings_csys1": {}, "buildings_csys2": {}, "buildings_csys3": {},
    "worker_line_num": 2, "worker_line": [], "worker_speed_time": 0, "worker_speed_cd": 0,
    "land_list": [], "land_expanding": {}, "buy_buildings": {}, "map_box": {"box_list": {}},

    "soldiers": {}, "soldier_level": {}, "soldiers_product": {},
    "medical_building_action": {"auto": 0, "soldier": {}},
    "heroes": [], "hero_share": [], "hero_change_num": 0,
    "cust_army_list": {"cur": 1, "list": {}},
    "defence_army": [], "defence_sociaty_army": [], "defence_building": [], "sociaty_soldier": [],
    "is_auto_replenish": 0, "is_sociaty_auto_replenish": 0,

    "owner_name": "", "my_slave": {}, "trophy_num": 0, "player_slave": {"slave": [{}, {}, {}, {}]},
    "training": {"stage_info": {}, "box_data": {}},
    "player_level_award": [], "guide_info": {},
    "first_recharge": {}, "player_gift_cart": [], "vip": {}, "vip1": {},
    "friends": [], "mySociatyID": 0, "newReportNum": 0, "newMailNum": 0, "setting": {}})";

/// One level short of what allows the next main city, or the highest.
int64_t levelFor(int mainLevel)
{
    int64_t level = 1;
    // The last row that passes wins, so the rows must come in rising order. If levels 1 to 4 have
    // limit 1 and level 5 has limit 2, a main city of level 1 gives 4.
    for (const MainBuildLevelLimitRow& row : tableOf<MainBuildLevelLimitRow>())
        if (row.level_limit <= mainLevel)
            level = row.number;
    return level;
}

void setLevel(Player& player, int64_t level)
{
    // The level must have a row of its own; levelFor answers a row's number, or 1 when no row
    // passes.
    const PlayerLevelRow& row = tableOf<PlayerLevelRow>().at(level);
    player.set("level", level);
    // Two fifths of the row's exp are still lacking from its sum: with sumexp 1000 and exp 300 he
    // has 880. Level 1 starts from nothing.
    player.set("exp", level == 1 ? 0 : row.sumexp - row.exp * 2 / 5);
    // Holds the levels below his own, so level 3 gives 1 and 2, and level 1 an empty list.
    Value taken = Value::list();
    for (int64_t earlier = 1; earlier < level; ++earlier)
        taken.push(earlier);
    player.set("player_level_award", taken);
}

void fillStores(Player& player, const Profile& profile)
{
    if (profile.mainLevel == 1) {
        // Too little for a cottage, so that the store first offers the cheap camps.
        player.give({{"coin", 4000}, {"wood", 5000}, {"credits", 500}});
        return;
    }
    const auto share = [&](std::string_view resource, int percent) {
        // The variant takes off 0, 10, 20 or 30 percent. Dividing by 10000 before multiplying by
        // 100 rounds down to whole hundreds: room for 123456 at 60 percent gives 74000. Joining
        // the two factors would lose that rounding.
        return player.roomFor(resource) * (percent - profile.variant % 4 * 10) / 10000 * 100;
    };
    const int64_t level = profile.mainLevel;
    // Credits grow with the square of the level, 2500 at level 5 and 14400 at level 12, while keys
    // grow evenly.
    player.give({{"coin", share("coin", 70)},
                 {"wood", share("wood", 60)},
                 {"credits", 100 * level * level},
                 {"box_key", 20 * level},
                 {"box_key_purple", 30 * level},
                 {"box_key_gold", 10 * level}});
}

/// Some of all that a pack holds, in numbers that differ, so that screens show both enough and too few.
void fillPack(Player& player, const Profile& profile)
{
    Value items = Value::map();
    for (const ItemRow& item : tableOf<ItemRow>()) {
        // The nation of a soldier item is read from the thousands and hundreds digits of classify:
        // 10203 gives 102, then 2. Other item types suit every nation.
        const bool isForeign = item.itemType == "soldier" && item.classify / 100 % 100 != profile.nation;
        // These four types keep the small number at every level; the rest are multiplied by the
        // main level below.
        const bool isBulk = item.itemType != "sandglass" && item.itemType != "pack" &&
                            item.itemType != "exp" && item.itemType != "batuse";
        // Between 2 and 6. Item 3 with variant 1 gives 22 % 5 = 2, so 4; as bulk at main level 5
        // that becomes 40.
        const int64_t few = 2 + (item.number * 7 + profile.variant) % 5;
        if (item.backpack && !isForeign)
            items.set(item.key, isBulk ? few * 2 * profile.mainLevel : few);
    }
    // Replaces the whole map, so whatever should stay in it has to be added after this step.
    player.set("items", items);
}

int64_t trophiesFor(const Profile& profile)
{
    const int64_t above = profile.mainLevel - 1;
    // Level 5 with variant 3 gives 352 + 160 + 21 = 533. The variant adds at most 89, which is
    // less than the distance from level 2 (62) to level 3 (168) and to each later one, so a lower
    // level never overtakes a higher. Level 1 has none, whatever the variant.
    return above == 0 ? 0 : 22 * above * above + 40 * above + profile.variant * 37 % 90;
}

void setStanding(Player& player, const Profile& profile)
{
    const int64_t above = profile.mainLevel - 1, trophies = trophiesFor(profile);
    player.set("trophy_num", trophies);
    // The same number is kept in two places, and both must change together.
    player.setIn({"player_slave", "trophy_num"}, trophies);
    // Eight stages for each level above the first. The last three get 2 and those before them 3:
    // at level 2, stages 6 to 8 get 2.
    for (int64_t stage = 1; stage <= 8 * above; ++stage)
        player.setIn({"training", "stage_info", std::to_string(stage)}, stage + 3 > 8 * above ? 2 : 3);
}

} // namespace

std::string portraitOf(const Profile& profile)
{
    std::vector<std::string> ofNation;
    for (const auto& [key, row] : tables().requireConfig(HeadRow::table).entries())
        if (row["nation"] == FACTIONS.at(static_cast<size_t>(profile.nation)))
            ofNation.push_back(row["name"].toText());
    // The remainder lets any variant from 0 up choose a head. The table must have at least one for
    // each nation, or there is nothing to divide by.
    return ofNation.at(static_cast<size_t>(profile.variant) % ofNation.size());
}

std::optional<Profile> sampleProfile(std::string_view player, std::string_view nation)
{
    constexpr std::pair<std::string_view, int> mainLevels[] = {
        {"first", 1}, {"new", 1}, {"grown", 5}, {"full", 12}};
    constexpr std::string_view names[] = {"Aldermoor", "Silverleaf", "Ironfang"}, atStep = "step-";
    int64_t step = player == "first" ? GuideType::firstRun : GuideType::finished;
    if (player.starts_with(atStep)) {
        // "step-18" becomes step 18 of a "first" player, so that the search below finds main level
        // 1 for it.
        step = checkint(player.substr(atStep.size()));
        player = "first";
    }
    for (const auto& [word, mainLevel] : mainLevels)
        for (size_t i = 0; i < std::size(names); ++i)
            if (word == player && FACTIONS[i] == nation)
                return Profile{.name = std::string(names[i]),
                               .nation = static_cast<int>(i),
                               .mainLevel = mainLevel,
                               .step = step};
    return {};
}

// makePlayer copies these same fields into the full record, so a glimpse and the record made from
// one profile agree in level, trophies and portrait.
Value makeGlimpse(const std::string& uid, const Profile& profile)
{
    return Value::map({{"uid", uid},
                       {"name", profile.name},
                       {"nation_id", profile.nation},
                       {"portrait", portraitOf(profile)},
                       {"level", levelFor(profile.mainLevel)},
                       {"trophy_num", trophiesFor(profile)}});
}

// Reads trophy_num, so it must run after setStanding. From 533 trophies come a maximum of 592, 38
// attacks won and 17 defences won.
void inventVictories(Player& player, const Profile& profile)
{
    const int64_t trophies = player["trophy_num"].toInt();
    player.setIn({"player_slave", "hero_trophy"}, heroTrophiesFor(profile, trophies));
    player.set("max_trophy_num", trophies + trophies / 9);
    player.set("win_attack_num", trophies / 14);
    player.set("win_defense_num", trophies / 31);
}

Value makePlayer(const std::string& uid, const Profile& profile, int64_t now)
{
    // The result is used without a test, so the template must remain valid JSON.
    Value record = *parseJson(emptyRecord);
    const Value glimpse = makeGlimpse(uid, profile);
    for (const auto& [field, value] : glimpse.entries())
        record.set(field, value);
    record.set("owner_id", uid); // a free city is its own owner
    record.set("guide", GuideType::finished);

    Player player(record, now);
    for (int sign = firstGuideSign; sign <= lastGuideSign; ++sign)
        player.setIn({"guide_info", std::to_string(sign)}, 1);
    setLevel(player, levelFor(profile.mainLevel));
    // Two lines up to level 4, three from level 5 and four from level 10.
    player.set("worker_line_num", 2 + profile.mainLevel / 5);
    // Must come before raiseArmy, which finds altars, barracks and the room for population among
    // the buildings.
    buildCity(player, profile);
    raiseArmy(player, profile);
    fillStores(player, profile);
    if (profile.mainLevel > 1) {
        fillPack(player, profile);
        dropMapChest(player);
        dropMapChest(player);
    }
    setStanding(player, profile);
    player.set("first_recharge", firstRecharge());
    if (profile.mainLevel > 1)
        player.set("player_gift_cart", personalOffers(player));
    keepDay(player);
    // Residents get no season, past, camp or activities. Of the others, a main city of level 1
    // begins the camp and higher ones join the activities.
    if (!isResident(uid)) {
        joinSeason(player);
        pretendPast(player);
        if (profile.mainLevel == 1)
            beginCamp(player);
        else
            joinActivities(player);
    }
    // Last, because everything above describes a player whose tutorial is over, with guide set to
    // finished.
    if (profile.step != GuideType::finished)
        leadTo(player, profile.step);
    return player.record();
}

} // namespace qv::server
