/*
 * Checks the record of a player from loading through deltas, pushes and reloading. The sample
 * record is loaded, something is done to it, and ownedBy() writes the result back under the
 * server's names so that it can be compared with JSON. Listeners and readers write into one log,
 * and comparing that log as text checks both which notices came and in what order. One test puts
 * values of the wrong kind into the fields of the record and then asks for the figures that depend
 * on them.
 */
#include "client/player/owned.h"
#include "client/player/record_readers.h"
#include "client/player/system_config.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "engine/store/key_value_store.h"
#include "tests/player_fixture.h"

using namespace qv;
using namespace qv::GameEvent;

namespace
{
/// By a path such as "soldiers.20001".
Value owned(std::string_view path)
{
    Value value = ownedBy(ownPlayer());
    // Goes one key deeper each time; a key that is not there ends in null, which the cases use for
    // something used up. The inner value is copied before it is assigned, since it lies inside the
    // value that it replaces.
    for (const std::string& key : split(path, '.'))
        value = Value(value[key]);
    return value;
}

/// Calls `use` with `whole`, each time with another of its fields, at any depth, replaced.
void withEachFieldAs(const Value& whole, const Value& other, const std::function<void(const Value&)>& use)
{
    // First puts `other` in place of the inner value, then goes into that value and passes each
    // change outwards through `put`. With null, {"a": {"b": 1}} gives {"a": null} and then {"a":
    // {"b": null}}. A plain value has nothing inside, which ends the descent.
    const auto vary = [&](const Value& inner, const std::function<void(const Value&)>& put) {
        put(other);
        withEachFieldAs(inner, other, put);
    };
    for (const Value::Entry& entry : whole.entries())
        vary(entry.value, [&](const Value& changed) {
            // Copied anew for each change, so exactly one place differs from `whole` at a time.
            Value map = whole;
            map.set(entry.key, changed);
            use(map);
        });
    // The entries of a list are alike, except in the short ones that stand for a row.
    for (size_t i = 0; i < std::min<size_t>(whole.items().size(), 3); ++i)
        vary(whole[i], [&](const Value& changed) {
            Value::Items items = whole.items();
            items[i] = changed;
            use(Value::list(items));
        });
}

/// All that reckons with the figures of a record.
void askEverything(GameUser& player)
{
    // The answers are dropped: what counts is that each question comes to an end whatever the
    // record holds.
    ownedBy(player);
    player.setPersonCur();
    player.getPersonCanAdd();
    player.getCurForce();
    player.getGoldLimitProp();
    player.getGoldTotalProAddition();
    player.getExpStr();
    player.getCleanOneWorkerCost();
    player.getLandList();
    player.canBuildReason(10003);
    player.getBoxKeyAvailable();
    player.getRedeem();
    player.isSlaveCompletePro();
    player.getSeasonDifferNum();
    player.getSeasonAwardNum();
    player.geCurTaskCanRewardNum();
    player.geLevelTaskAndPlayerLevelAwardNum();
    player.getGiftBagTotalNum();
    player.getVipData();
    player.getHeroList(false);
    player.getSociatyPosition();
}
} // namespace

TEST_CASE_FIXTURE(PlayerFixture, "a record is read back under the server's names")
{
    const std::pair<const char*, const char*> cases[] = {
        {"coin", "52000"},
        {"items.50017", "12"},
        {"buildings.10009_0.level", "5"},
        {"buildings.10003_1.build_end_time", "1700000120"},
        {"buildings_csys2", R"({"10009_0": [20, 20]})"},
        {"worker_line", R"(["10003_1", "12000_3"])"},
        {"soldiers", R"({"20001": 24, "20002": 10})"},
        {"soldiers_product.10004_0.queue", "[[20001, 3], [20002, 2]]"},
        {"heroes.40001.skill.30001", "2"},
        {"defence_army", R"({"0": 20001, "2": 20001, "4": 20005, "20": 40001})"},
        {"defence_sociaty_army", R"({"1": [20003, 2]})"},
        {"defence_building", R"({"2": 10022})"},
        {"cust_army_list.list.1.name", R"("Raid")"},
        {"player_slave.slave", R"({"1": "1007"})"},
    };
    for (const auto& [path, value] : cases) {
        CAPTURE(std::string(path));
        CHECK(writeJson(owned(path)) == writeJson(json(value)));
    }
    // The cases above pick single paths; this compares the whole record with its sample.
    CHECK(differences(ownedBy(me()), *ownedIn(sampleOf("record"))) == "");
    // Shows that differences() does notice something, as an empty answer alone would prove little.
    // A soldier number of 0 takes the entry out, hence "nothing here".
    me().baseInfoUpdate(json(R"({"coin": 1, "soldiers": {"20002": 0}})"));
    CHECK(differences(ownedBy(me()), *ownedIn(sampleOf("record"))) ==
          "coin: 1 here, 52000 there\nsoldiers.20002: nothing here, 10 there");
}

TEST_CASE_FIXTURE(PlayerFixture, "loading adds cages, chests and marks, and drops what the tables lack")
{
    CHECK(me().cageList_.back().text() == "11001_4");
    // The chest's number is the second half of its map id.
    CHECK(me().getBuildByBid(MapId("12001_101"))->treasureId == 101);
    CHECK(me().getBuildByBid(MapId("10005_0"))->getHid() == 40001);
    CHECK(me().getSoldierById(20005)->getNum() == 0); // stands only in the defence
    CHECK(me().getBuffs().at(slaveOwnerBuff).level == 1);
    CHECK(globals().HERO_MAX_LEVEL == 45);
    CHECK(GameUser::getSetting("music_value") == 80);

    load(R"({"nation_id": 2, "name": "", "portrait": "../../etc", "items": {"50017": 1, "59951": 1, "77": 1},
             "soldiers": {"29999": 3}, "heroes": [{"hid": 49999}], "defence_army": "", "map_box": [], "trainingCamp": {},
             "buildings": [[{"cid": 777, "map_id": "777_0"}, {"cid": "10209", "map_id": "10209_0"}]]})");
    // 777 is not in the tables and is dropped, while the cid given as the text "10209" is read as
    // a number. The four of 11003 are not in this record's buildings: loading adds them.
    CHECK(me().buildOnGrid() == std::map<int64_t, int64_t>{{10209, 1}, {11003, 4}});
    // Of the three items only one remains.
    CHECK(me().getItems().size() == 1);
    CHECK(me().getSoldiers().empty());
    CHECK(me().getHeroInfo().empty());
    CHECK(me().getPortrait() == "");
    CHECK(me().getName() == "You");
    CHECK(!me().getTrainingCampIsShow());
}

TEST_CASE_FIXTURE(PlayerFixture, "a record that cannot be his is refused, and his own stays")
{
    // In turn: no map at all, a map without a uid, the uid of somebody else, and a nation beyond
    // the last, which is 2.
    for (const char* record :
         {"[]", R"({"coin": 1})", R"({"uid": 1002})", R"({"uid": 1001, "nation_id": 3})"}) {
        CAPTURE(std::string(record));
        CHECK(loadOwnPlayer(json(record)).error() != "");
        // The coins of the sample show that the former record is still the one in use.
        CHECK(me().getCoin() == 52000);
    }
}

TEST_CASE_FIXTURE(PlayerFixture, "any one field may be missing, or of any other kind")
{
    const Value record = sampleOf("record");
    int refused = 0;
    // Nothing, a text, a list within a list, and a number that still fits 64 bits, whose limit is
    // about 9.22e18, but would overflow when doubled.
    for (const char* other : {"null", R"("x")", "[[]]", "9e18"}) {
        CAPTURE(std::string(other));
        // Each field with only what it leans on: the whole record for each would take minutes.
        for (const Value::Entry& field : record.entries())
            withEachFieldAs(Value::map({field}), json(other), [&](Value changed) {
                // Puts the right uid back, since without it the record would be refused before the
                // varied field is read. When uid itself is varied, the refusal is what is wanted.
                if (field.key != "uid")
                    changed.set("uid", record["uid"]);
                // One kind of building is enough for the figures that lean on the city and keeps
                // each round short.
                if (field.key != "buildings")
                    changed.set("buildings", Value::list({record["buildings"]["10009"]}));
                if (!loadOwnPlayer(changed).ok()) {
                    ++refused;
                    return;
                }
                // The same odd value also goes through both ways of a delta, which read the fields
                // on their own terms.
                me().update(changed);
                me().baseInfoUpdate(changed);
                askEverything(me());
            });
    }
    // Four are the replaced uids, one for each kind of value. The fifth is the nation 9e18; the
    // other three kinds are accepted as a nation.
    CHECK(refused == 5); // another uid, or a nation that there is not
}

TEST_CASE_FIXTURE(PlayerFixture, "features, device and tutorial hear only of the own player")
{
    // The readers write into the log that the listened events share, so the order between them can
    // be checked too.
    addRecordReader({.loaded = [this](const Value& record) { log += concat("loaded(", record["uid"], ") "); },
                     .updated = [this](const Value&) { log += concat("updated(", me().getCoin(), ") "); },
                     .baseUpdated = [this](const Value&) { log += "base "; },
                     .leftGuild = [this] { log += "left "; }});
    tutorial().setToMaxStep = [this] { log += "max "; };
    tutorial().setStep = [this](int64_t step, bool check) { log += concat("step(", step, ",", check, ")"); };
    // Registered before anything is loaded, so that an event raised by the visited player's
    // loading would show up.
    listen({EVENT_QV_CREDITS_CHANGE, EVENT_FIRST_CHARGE, EVENT_SLAVE_REFRESH});

    Value other = sampleOf("record");
    // The loop's first part keeps the parsed value alive while its entries are walked.
    for (const Value changes =
             json(R"({"uid": 1002, "owner_id": 1002, "language": "cn", "setting": {"music_value": 5},
             "soldiers_product": {}, "anti_addiction": {"notice_type": 1}, "system_config": {"BATTLE_SPEED_CONFIG": 9}})");
         const auto& [name, value] : changes.entries())
        other.set(name, value);
    // Loads somebody else with settings that would change the own device, language and tutorial if
    // they were taken.
    const std::shared_ptr<GameUser> visited = *GameUser::create(other);
    // Leaving the guild is told to the features for the own player, so this must stay unheard.
    visited->setSociaty(0);
    CHECK(heard() == "");
    CHECK(LANGUAGE() == "en");
    // The visited record says 5; the own setting remains.
    CHECK(GameUser::getSetting("music_value") == 80);
    CHECK(!globals().isPreventionOfAddiction);
    CHECK(me().getProductionSoldiersPerSon() == 10);
    CHECK(visited->getEmbattle().empty());
    CHECK(systemConfig().BATTLE_SPEED_CONFIG == 9); // holds for all

    load(R"({"language": "tw", "anti_addiction": {"notice_type": 2}})");
    // Readers come first, then the tutorial, then events. Only the beginning is compared, as
    // further notices may follow.
    CHECK(heard().starts_with("loaded(1001) step(50,true)max  EVENT_QV_CREDITS_CHANGE"));
    CHECK(theStore().text("default_lang") == "tw");
    CHECK(globals().isPreventionOfAddiction);
    // The reader logs the coins of the record, not of the delta, so "updated(5)" below shows that
    // the new value was in place when it was told.
    me().update(json(R"({"coin": 5})"));
    me().baseInfoUpdate(json(R"({"coin": 6})"));
    me().setSociaty(0);
    CHECK(heard() == "updated(5) base left ");
}

TEST_CASE_FIXTURE(PlayerFixture, "a delta changes what it names, and says so")
{
    // Begins with a space so that it can follow another event; where it stands first, the space is
    // cut off with substr(1).
    const std::string population = " EVENT_QV_CURRENT_PERSON_CHANGE EVENT_UPDATE_PLAYER_SOLIDER";
    constexpr bool full = true, base = false;
    // `isFull` chooses update() over baseInfoUpdate(), and the two differ: a full delta replaces
    // the pack, so 50017 is gone, while a base one adds to it and leaves 50017 at 12. An owner is
    // taken from a full delta alone. `path` names what is compared afterwards with `value`, and
    // `events` lists what must be heard, in order.
    const struct {
        const char* name;
        bool isFull;
        const char *delta, *path, *value;
        std::string events;
    } cases[] = {
        {"nothing left", full, R"({"coin": 0})", "coin", "0", "EVENT_QV_COIN_CHANGE"},
        {"a reward", base, R"({"coin": 500, "credits": 1, "isAlertPiao": true})", "coin", "500", ""},
        {"diamonds", base, R"({"credits": "7", "isAlertPiao": false})", "credits", "7",
         "EVENT_QV_CREDITS_CHANGE"},
        {"the same experience", base, R"({"exp": 16500, "level": 0})", "level", "9", ""},
        {"more soldiers", base, R"({"soldiers": {"20001": 30}})", "soldiers.20001", "30",
         population.substr(1)},
        {"fewer", base, R"({"soldiers": {"20001": 5}})", "soldiers", R"({"20001": 5, "20002": 10})",
         "GAME_QV_FATTING_SOLIDER_CHANGE" + population},
        {"none", full, R"({"soldiers": {"20001": 0}})", "soldiers", R"({"20002": 10})",
         "GAME_QV_FATTING_SOLIDER_CHANGE" + population},
        {"the whole pack", full, R"({"items": {"50018": 2}})", "items", R"({"50018": 2})",
         "EVENT_QV_ITEM_CHANGE"},
        {"a new item", base, R"({"items": {"50018": 2}})", "items.50017", "12",
         "EVENT_QV_BUY_NEW EVENT_QV_ITEM_CHANGE"},
        {"one used up", base, R"({"items": {"50017": 0}})", "items.50017", "null", "EVENT_QV_ITEM_CHANGE"},
        {"the same owner", full, R"({"owner_id": ""})", "owner_id", R"("1001")", ""},
        {"a new owner", full, R"({"owner_id": 1009, "newMailNum": 3})", "owner_id", R"("1009")",
         "EVENT_QV_MESSAGE_NUM_CHANGE EVENT_QV_MAIN_CITY_CHANGE"},
        {"no owner comes this way", base, R"({"owner_id": 1009})", "owner_id", R"("1001")", ""},
        {"cages that are not named", base, R"({"player_slave": {}})", "player_slave.slave", "{}",
         "EVENT_QV_CURRENT_PERSON_CHANGE"},
        {"a chest goes, one comes", base, R"({"map_box": {"box_list": {"101": {}, "103": {"level": 1}}}})",
         "map_box.box_list", R"({"103": {"start_time": 0}})",
         "EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE EVENT_QV_CITY_MAP_BOX_LIST_CHANGE"},
        {"a hero grows on his altar", full, R"({"heroes": [{"hid": 40001, "level": 7, "bid": "10005_0"}]})",
         "heroes.40003.level", "8", ""},
        {"another takes it", full, R"({"heroes": [{"hid": 40301, "level": 2, "bid": "10005_0"}]})",
         "heroes.40301.level", "2", "EVENT_QV_ADD_HERO"},
        {"a hero leaves the defence", base, R"({"defence_army": [40003]})", "heroes.40001.state", "null", ""},
        {"and one enters", base, R"({"defence_army": [40003]})", "heroes.40003.state", "1", ""},
        {"trained", base, R"({"soldiers_product": []})", "soldiers_product", "{}", ""},
        {"the camp ends", full, R"({"trainingCamp": {}})", "coin", "52000",
         "GAME_QV_NEW_PLAYER_TASK_ISVISIBLE"},
    };
    // Only events named here can appear in a case; one that is raised but not listed goes
    // unnoticed.
    listen({EVENT_QV_COIN_CHANGE, EVENT_QV_CREDITS_CHANGE, EVENT_QV_EXP_CHANGE,
            GAME_QV_FATTING_SOLIDER_CHANGE, EVENT_QV_CURRENT_PERSON_CHANGE, EVENT_UPDATE_PLAYER_SOLIDER,
            EVENT_QV_BUY_NEW, EVENT_QV_ITEM_CHANGE, EVENT_QV_MESSAGE_NUM_CHANGE, EVENT_QV_MAIN_CITY_CHANGE,
            EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE, EVENT_QV_CITY_MAP_BOX_LIST_CHANGE, EVENT_QV_ADD_HERO,
            GAME_QV_NEW_PLAYER_TASK_ISVISIBLE});
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        // Each case starts from the sample again, so their order does not matter.
        load();
        // Throws away what loading raised, since heard() empties the log.
        heard();
        each.isFull ? me().update(json(each.delta)) : me().baseInfoUpdate(json(each.delta));
        CHECK(writeJson(owned(each.path)) == writeJson(json(each.value)));
        // An exact comparison: an event too many fails just as a missing one does.
        CHECK(heard() == each.events);
    }
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "no listener sees half of a delta, and a new level is announced a moment later")
{
    // Looks at the soldiers when the coins are announced. Hearing 20 instead of the loaded 24
    // means that the other fields of the delta were in before the first event went out.
    addEventListener(EVENT_QV_COIN_CHANGE, withSession([this] { log = concat(me().getSoldierNum(20001)); }));
    me().baseInfoUpdate(sampleOf("baseData"));
    CHECK(heard() == "20");

    listen({EVENT_QV_LEVEL_UPGRADE});
    me().update(sampleOf("updateData"));
    CHECK(me().getSoldierById(20001)->getLevel() == 4);
    CHECK(me().getBuffs().contains(enslavedBuff));
    // Long enough to be on the way, too short for the announcement.
    wait(0.2);
    me().updateLevel(11); // the first notice must not set this back
    // The second rise comes while the first is still waiting to be announced, and nothing is shown
    // yet.
    CHECK(!me().is_level_upgrade);
    wait(0.5);
    // One announcement is heard for both rises, and the level stays at the later one.
    CHECK(heard() == "EVENT_QV_LEVEL_UPGRADE");
    CHECK(lastFields["uid"] == "1001");
    CHECK(me().getLevel() == 11);
    CHECK(me().is_level_upgrade);
}

TEST_CASE_FIXTURE(PlayerFixture, "pushes and the clock reach the newest own record alone")
{
    // Holding this pointer keeps the former record alive after the load, so that it could still
    // answer a push if it had stayed connected.
    const std::shared_ptr<GameUser> earlier = playerOf(UID());
    // One second short of three hours, 10800.
    load(R"({"anti_addiction": {"total_online_time": 10799}})");
    dispatchEvent("SOCKET_ID_19", json(R"({"data": [0, 1700000600]})"));
    // The second building is not in the city; the push must change the first and not create the
    // other.
    dispatchEvent("SOCKET_ID_24", json(R"({"data": {"10004_0": {"level": 4}, "10004_9": {"level": 4}}})"));
    CHECK(me().getCountryApplyTime() == 1700000600);
    CHECK(earlier->getCountryApplyTime() == 0);
    CHECK(owned("buildings.10004_0.level") == 4);
    CHECK(me().buildOnGrid(10004) == 1);

    listen({Event_QV_ONLINE_STATE_CHANGE});
    // The ticks bring 10800, 10801 and 10802 seconds. A limit still belongs to the state before
    // it, so the second tick alone changes the state, just as 18000 and 18001 differ below.
    for (const char* events : {"", "Event_QV_ONLINE_STATE_CHANGE", ""}) {
        dispatchEvent(UPDATE_SERVERTIME);
        CHECK(heard() == events);
    }
    // The ticks did not reach the former record, which still has the time it was loaded with.
    CHECK(earlier->getOnLineTime() == 1200);
    CHECK(GameUser::getTickOnLineState(18'000) == 1);
    CHECK(GameUser::getTickOnLineState(18'001) == 2);
}

TEST_CASE_FIXTURE(PlayerFixture, "a city that is loaded anew keeps the models that the map holds")
{
    // Held by pointer, so that the check after the reload can tell the same model from an equal
    // new one.
    const auto altar = me().getBuildByBid(MapId("10005_0"));
    altar->onUpdata(json(R"({"level": 7})"));
    // From here the city is made to differ in several ways: a building is missing, one is too
    // many, a layout and the land are empty, and a chest is lost.
    me().buildings.erase(MapId("10004_0"));
    me().buildings[MapId("10002_5")] = std::make_shared<BuildItemModel>(idle("10002_5", 1));
    me().setBuildingsCsys({}, 1);
    me().setLandList({});
    me().lostMapBox(101);

    me().reloadCity(sampleOf("record"));
    // Level, buildings, layout, land and chest are all back, and the surplus building is gone.
    CHECK(differences(ownedBy(me()), *ownedIn(sampleOf("record"))) == "");
    CHECK(me().getBuildByBid(MapId("10005_0")) == altar);
    // The altar has to point to the hero of this record, not to the one in the temporary record
    // that the reload made.
    CHECK(altar->getHero() == me().getHeroInfo(40001));
}
