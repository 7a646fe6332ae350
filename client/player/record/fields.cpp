/*
 * Carries the fields of a server message into the player's record. takeFields walks one fixed
 * table from top to bottom, whatever order the message has, and runs a row when the message brings
 * its field on a road the row accepts. A row therefore finds the record as the rows above have
 * left it, which makes their order part of the behaviour. Simple rows are lambdas around one
 * setter or assignment; fields that need neighbours, conditions or several setters have a take
 * function. `Sent` is what they get to work with.
 */
#include "client/player/record/fields.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"

namespace qv::record
{

namespace
{

/// One field as it arrives.
struct Sent {
    // This and the next two are references into what takeFields was given. They hold for the one
    // call of `take`, so a handler must copy what it wants to keep or use in a later callback.
    GameUser& user;
    // Never none, since takeFields has sorted that out. It may still be 0, false or empty, and
    // those are real values to be stored.
    const Value& value;
    // For fields that are read together with their neighbours, as the defence is with the guild's
    // army. Such neighbours are looked at only when the main field has come too; alone they change
    // nothing unless they have a row of their own.
    const Value& message; // that it stands in
    // Exactly one road, never a combination, which is why it can be compared with ==. The
    // combinations stand in Field::roads.
    Road road;

    // Gives 64 bits; the rows for cur_buildings_csys and owner_nation_id narrow it to int
    // themselves.
    int64_t number() const { return figureOf(value); }
    bool flag() const { return readFlag(value); }
    // Mind which way round a setter wants it. The vip, my_slave and defend_produce rows pass
    // isLoad() itself, while coin, wood, training and the worker rows pass its opposite, so a new
    // row cannot simply be copied from its neighbour.
    bool isLoad() const { return road == Load; }
    /// A reward display shows the gain, and raises the event itself.
    bool isShownAsReward() const { return road == Base && readFlag(message["isAlertPiao"]); }
};

// The defence is spread over three fields of the message, and `defence_army` is the one that sets
// this off. The army and the guild's army replace what is stored; the flag for replenishing may be
// left as it was.
void takeDefence(Sent in)
{
    // Three answers are possible here. A missing field becomes nullopt, and setDefArmy then keeps
    // the flag it has; a sent `false` does turn replenishing off. Reading the flag directly would
    // mix up the two.
    const Value& replenish = in.message["is_sociaty_auto_replenish"];
    const auto isDef = replenish.isNone() ? std::nullopt : std::optional(readFlag(replenish));
    // There is no such "unchanged" for the guild's army: whatever is read here is stored, so a
    // message with a new defence has to bring these soldiers as well.
    const GuildArmy guildArmy = readGuildArmy(in.message["defence_sociaty_army"]);
    // After a change the heroes' states have to be worked out from the old and the new army, which
    // setDefArmyHandle does before it stores the new one.
    if (in.isLoad()) // the heroes come with their states
        in.user.setDefArmy(readArmy(in.value), guildArmy, isDef);
    else
        in.user.setDefArmyHandle(readArmy(in.value), guildArmy, isDef);
}

// One value feeds several setters: setSlave gets the inner `slave`, setPlayerSlaveData the whole.
void takePlayerSlave(Sent in)
{
    in.user.setSlave(in.value["slave"]);
    in.user.setPlayerSlaveData(in.value);
    // Without this test a message that says nothing of the trophies would overwrite them. An
    // update may also carry `hero_trophy` at its top level; that row stands further down the
    // table, so its value is handed over after this one.
    if (in.value.has("hero_trophy"))
        in.user.setHeroTrophy(in.value["hero_trophy"]);
}

// The road decides how the items are stored, not what they contain: `baseData` goes to
// refreshItem, while a whole record and an update share updateItem.
void takeItems(Sent in)
{
    if (in.road == Base)
        in.user.refreshItem(in.value);
    else
        in.user.updateItem(in.value);
}

// Used for updates only. On loading, the same field goes to initSigns as a whole, whereas here
// `pack_sign` is the one entry that is looked at.
void takePackSign(Sent in)
{
    // An update about other signs must leave this badge alone. A `pack_sign` of 0 is passed on.
    if (in.value.has("pack_sign"))
        in.user.setMainPackSignApply(figureOf(in.value["pack_sign"]));
}

void takeGuild(Sent in)
{
    in.user.setSociatyInfo(in.value);
    // Assigned, not merged: donations that are missing from the new map are gone from the record.
    in.user.donateData = readMap(in.value["donateData"]);
}

// The field is a map of its own, of which the time online is all that is kept.
void takeOnlineTime(Sent in) { in.user.setOnLineTime(figureOf(in.value["total_online_time"])); }

// A name may stand in several rows. Usually they divide the roads, as `level` does: a loaded one
// goes to setLevel, a later one to updateLevel. Where roads overlap, both rows run: a loaded
// `activity_slave` sets the season and then seasonReset.
struct Field {
    // A view does not own its text, which is fine for literals, as they last as long as the
    // program.
    std::string_view name;
    // Road bits joined with |: Load | Update is 1 | 2 = 3, so such a row ignores `baseData`, which
    // is 4.
    unsigned roads;
    // A plain function pointer keeps the table constexpr. A lambda converts to it only without
    // captures, so whatever a handler needs has to come in through `Sent`.
    void (*take)(Sent in);
};

// 2 | 4 = 6: the two roads that bring changes to a record already loaded. The sum is an unsigned
// and not a Road, so it fits Field::roads but not Sent::road.
constexpr unsigned Deltas = Update | Base;
constexpr unsigned All = Load | Deltas;

// In the order of their events. What a field needs stands above it: buildings above heroes and chests, the
// levels of soldiers and the defence above the soldiers.
constexpr Field fields[] = {
    // The player
    {"name", Load | Update, [](Sent in) { in.user.setUserName(readText(in.value)); }},
    {"is_name", Load | Update, [](Sent in) { in.user.is_name = in.flag(); }},
    {"portrait", Load | Update, [](Sent in) { in.user.setPortrait(in.value); }},
    {"today_sign", Load, [](Sent in) { in.user.today_sign = in.flag(); }},
    {"anti_addiction", Load, takeOnlineTime},
    {"guide_info", Load, [](Sent in) { in.user.guide_info = readMap(in.value); }},
    {"server_maintain", All, [](Sent in) { in.user.server_maintain = in.value; }},

    // The city
    {"buildings", Load, [](Sent in) { in.user.initBuildings(in.value); }},
    {"buildings_csys1", Load, [](Sent in) { in.user.setBuildingsCsys(GameUser::readLayout(in.value), 1); }},
    {"buildings_csys2", Load, [](Sent in) { in.user.setBuildingsCsys(GameUser::readLayout(in.value), 2); }},
    {"buildings_csys3", Load, [](Sent in) { in.user.setBuildingsCsys(GameUser::readLayout(in.value), 3); }},
    {"cur_buildings_csys", Load, [](Sent in) { in.user.cur_buildings_csys = static_cast<int>(in.number()); }},
    {"buy_buildings", Load, [](Sent in) { in.user.setBuyBuildings(in.value); }},
    {"land_list", Load, [](Sent in) { in.user.setLandList(in.value); }},

    // Keys and resources
    {"box_key", All, [](Sent in) { in.user.setBoxKey(in.number()); }},
    {"def_box_key", Load | Update, [](Sent in) { in.user.setDefBoxKey(in.number()); }},
    {"box_key_gold", All, [](Sent in) { in.user.setGoldBoxKey(in.number()); }},
    {"box_key_purple", All, [](Sent in) { in.user.setPurpleBoxKey(in.number()); }},
    {"level", Load, [](Sent in) { in.user.setLevel(in.number()); }},
    {"level", Deltas, [](Sent in) { in.user.updateLevel(in.number()); }},
    {"exp", Load, [](Sent in) { in.user.setExp(in.number()); }},
    {"exp", Deltas, [](Sent in) { in.user.updateExp(in.number()); }},
    {"coin", All, [](Sent in) { in.user.updateCoin(in.number(), !in.isLoad() && !in.isShownAsReward()); }},
    {"wood", All, [](Sent in) { in.user.updateWood(in.number(), !in.isLoad() && !in.isShownAsReward()); }},
    {"credits", All, [](Sent in) { in.user.setCredits(in.number(), !in.isShownAsReward()); }},
    {"prestige", Load, [](Sent in) { in.user.prestige = in.number(); }},
    {"contribution", Load | Update, [](Sent in) { in.user.contributionValue = in.number(); }},
    {"items", All, takeItems},
    {"items_sign", Load | Update, [](Sent in) { in.user.setPackSignApply(in.value); }},
    {"new_item_sign", Update, [](Sent in) { in.user.addPackSignNew(in.value); }},

    // Owner and slaves
    {"protected_time", Load | Update, [](Sent in) { in.user.setProtectedTime(in.number()); }},
    {"deduct_num", Update, [](Sent in) { in.user.setDeductNum(in.number()); }},
    {"owner_id", Load | Update, [](Sent in) { in.user.setOwnerId(in.value); }},
    {"owner_name", Load | Update, [](Sent in) { in.user.ownerName = readText(in.value); }},
    {"owner_heroes", Load, [](Sent in) { in.user.ownerheroes = in.value; }},
    {"owner_soldier_level", Load, [](Sent in) { in.user.ownerSoldierLv = readCounts(in.value); }},
    {"owner_nation_id", Load, [](Sent in) { in.user.owner_nation_id = static_cast<int>(in.number()); }},
    {"my_slave", Load | Update, [](Sent in) { in.user.setMySlave(in.value, in.isLoad()); }},
    {"redeem", Load, [](Sent in) { in.user.redeem = in.number(); }},
    {"is_revolt", Load | Update, [](Sent in) { in.user.is_revolt = in.flag(); }},
    {"is_sociaty_help", Load | Update, [](Sent in) { in.user.setIsSociatyHelp(in.flag()); }},
    {"player_slave", All, takePlayerSlave},
    {"buff", Load | Update, [](Sent in) { in.user.initBuff(in.value); }}, // which looks at owner and slaves
    {"slaveState", Update, [](Sent in) { in.user.slaveState = readCountsByUid(in.value); }},
    {"trophy_num", All, [](Sent in) { in.user.setTrophy(in.number()); }},
    {"hero_trophy", Update, [](Sent in) { in.user.setHeroTrophy(in.value); }},
    {"helper_id", Load, [](Sent in) { in.user.updateHelperOfMyCity(in.message); }},
    {"helper_others", Load, [](Sent in) { in.user.setHelperOthers(in.value); }},
    {"oppInfo", Load, [](Sent in) { in.user.oppInfo = in.value; }},
    {"beStolenSoldierList", Load, [](Sent in) { in.user.setBeStolenSoldierList(in.value); }},
    {"stolen_soldiers_population", Load, [](Sent in) { in.user.stolen_soldiers_population = in.number(); }},
    {"steal_soldiers_population", Load | Update,
     [](Sent in) { in.user.steal_soldiers_population = in.number(); }},

    // VIP cards
    {"vip", All, [](Sent in) { in.user.setVipData(in.value, in.isLoad()); }},
    {"vip1", All, [](Sent in) { in.user.setVip1Data(in.value, in.isLoad()); }},
    {"vipAwards", Load, [](Sent in) { in.user.vipAwards = in.value; }},
    {"vip1Awards", Load, [](Sent in) { in.user.vip1Awards = in.value; }},

    // The army
    {"heroes", Load, [](Sent in) { in.user.initHeroModel(in.value); }},
    {"heroes", Update, [](Sent in) { in.user.updateHeroes(in.value); }},
    {"hero_share", All, [](Sent in) { in.user.setHeroShare(in.value); }},
    {"hero_change_num", All, [](Sent in) { in.user.setHeroChangeNum(in.number()); }},
    {"hero_change_reset_time", All, [](Sent in) { in.user.setHeroChangeResetTime(in.number()); }},
    {"soldier_level", Load | Update, [](Sent in) { in.user.setSoldierLv(in.value); }},
    {"medical_building_action", All, [](Sent in) { in.user.setMedicalBuildingAction(in.value); }},
    {"soldiers_product", Deltas, [](Sent in) { in.user.upDataSoldiersProduct(in.value); }},
    {"soldiers", Deltas, [](Sent in) { in.user.upDataSoldiers(in.value); }},
    {"defence_army", All, takeDefence},
    {"soldiers", Load, [](Sent in) { in.user.setSoldiers(in.value); }},
    {"defence_building", Load, [](Sent in) { in.user.setBuildDefArmy(GlobalDefBuildData(in.value)); }},
    {"is_auto_replenish", Load, [](Sent in) { in.user.setIsAutoReplenish(in.flag()); }},
    {"defend_produce", Load | Update, [](Sent in) { in.user.setDefendProduce(in.value, in.isLoad()); }},
    {"sociaty_soldier", All, [](Sent in) { in.user.setDefArmyCountryHandle(readGuildGroups(in.value)); }},
    {"disband_sociaty", Base, [](Sent in) { in.user.setDefArmyCountryHandle(readGuildGroups(in.value)); }},
    {"activityFourWar", Load, [](Sent in) { in.user.setActivityFourWar(in.value); }},
    {"sword", Load | Update, [](Sent in) { in.user.setSwordNum(in.number()); }},
    {"arena_army", Load, [](Sent in) { in.user.setArenaArmy(in.value); }},

    // Other players
    {"friends", Load | Update, [](Sent in) { in.user.setFriend(in.value); }},
    {"enemy", Load, [](Sent in) { in.user.setEnemy(in.value); }},
    {"blacklist", Load, [](Sent in) { in.user.setBlacklist(in.value); }},
    {"friendBoxData", Load | Update, [](Sent in) { in.user.setFriendBoxData(in.value); }},
    {"friendGiftBox", Load, [](Sent in) { in.user.friendGiftBox = in.value.toBool(); }},
    {"is_friend_box", Load | Update, [](Sent in) { in.user.is_friend_box = in.flag(); }},
    {"mySociatyID", Load, [](Sent in) { in.user.setMySociatyId(checkint(in.value)); }},
    {"sociaty_info", Load, takeGuild},
    {"next_reinforce_time", Load, [](Sent in) { in.user.setCountryApplyTime(in.number()); }},
    {"sociaty_help_num", Load, [](Sent in) { in.user.sociaty_help_num = in.number(); }},
    {"max_sociaty_help_num", Load, [](Sent in) { in.user.max_sociaty_help_num = in.number(); }},

    // Badges
    {"new_sign", Load, [](Sent in) { in.user.initSigns(in.value); }},
    {"new_sign", Update, takePackSign},
    {"newReportNum", Load | Update, [](Sent in) { in.user.setNewReportCount(in.number()); }},
    {"newMailNum", Load, [](Sent in) { in.user.newMailNum = in.number(); }},
    {"newMailNum", Update, [](Sent in) { in.user.setNewMailNum(in.number()); }},
    {"newReports", Load, [](Sent in) { in.user.newReports = in.value; }},

    // The season, goals and modes
    {"activity_slave", Load | Update, [](Sent in) { in.user.setSeason(in.value); }},
    {"activity_slave", Load, [](Sent in) { in.user.seasonReset = in.value["activity_over"]; }},
    {"player_level_award", Load | Update, [](Sent in) { in.user.setPlayerLevelAward(in.value); }},
    {"levelTask", Load | Update, [](Sent in) { in.user.setLevelTask(in.value); }},
    {"curTask", Load | Update, [](Sent in) { in.user.setCurTask(in.value); }},
    {"dailyTaskLog", Load, [](Sent in) { in.user.dailyTaskLog = in.value; }},
    {"achievement", Load | Update, [](Sent in) { in.user.setAchievement(in.value); }},
    {"need_score", Load | Update, [](Sent in) { in.user.need_score = in.number(); }},
    {"taskScore", Load | Update, [](Sent in) { in.user.setTaskScore(in.number()); }},
    {"weekResetTime", Load | Update, [](Sent in) { in.user.weekResetTime = in.number(); }},
    {"awards", Load | Update, [](Sent in) { in.user.awards = in.value; }},
    {"isAwardWeekly", Load | Update, [](Sent in) { in.user.isAwardWeekly = in.flag(); }},
    {"trainingCamp", Load | Update, [](Sent in) { in.user.setTrainingCampData(in.value); }},
    {"training", Load | Update, [](Sent in) { in.user.setTraining(in.value, !in.isLoad()); }},
    {"slave_box", Load | Update, [](Sent in) { in.user.setSlaveBox(in.value); }},
    {"challenge_activity", All, [](Sent in) { in.user.setChallengeActivity(in.value); }},

    // Workers and chests
    {"worker_line_num", All, [](Sent in) { in.user.setWorkerLineNum(in.number(), !in.isLoad()); }},
    {"worker_line", All, [](Sent in) { in.user.setConstructionWorker(in.value, !in.isLoad()); }},
    {"worker_speed_cd", All, [](Sent in) { in.user.setWorkerSpeedCd(in.number()); }},
    {"worker_speed_time", All, [](Sent in) { in.user.setWorkerSpeedTime(in.number()); }},
    {"land_expanding", All, [](Sent in) { in.user.setLandExpanding(in.value); }},
    {"map_box", Load, [](Sent in) { in.user.createMapBox(in.value); }},
    {"map_box", Deltas, [](Sent in) { in.user.setMapBox(in.value); }},

    // Offers
    {"first_recharge", All, [](Sent in) { in.user.setFirstRecharge(in.value); }},
    {"player_gift_cart", All, [](Sent in) { in.user.setPlayerGiftCart(in.value); }},
    {"rechargeConfig", Load, [](Sent in) { in.user.rechargeConfig = in.value; }},
};

} // namespace

// Says nothing about what it skipped: names without a row, and fields on a road that no row of
// theirs accepts, are passed over silently. For a `level` on Base, 4 & 1 is 0 and setLevel is left
// out, while 4 & 6 is 4 and updateLevel runs.
void takeFields(GameUser& player, const Value& message, Road road)
{
    // It is the table that is walked and not the message, since a map's own order would not keep
    // buildings above heroes. An explicit null counts like a missing field, so the server cannot
    // clear anything with it; 0, false and empty values are taken.
    for (const Field& field : fields)
        if (const Value& value = message[field.name]; (field.roads & road) != 0 && !value.isNone())
            field.take({player, value, message, road});
}

} // namespace qv::record
