/*
 * These cases act on the fixture's player through me() and compare what his getters answer
 * afterwards: formations, guild soldiers, heroes, soldier counts, buffs and slaves.
 * FormationFixture plays the server's half of a save, so its cases alternate between changing a
 * formation and calling sent(), which checks, collects and answers the waiting commands. Where
 * time matters, a case moves the clock with SET_SERVER_TIME, counted from sampleTime, and the
 * later checks rely on where the earlier ones left it.
 */
#include "client/channel/codec/command_codes.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/tip_layer.h"
#include "tests/player_fixture.h"

using namespace qv;

namespace
{
class FormationFixture : public PlayerFixture
{
public:
    /// The commands that have left, each answered with that result.
    Value::Items sent(std::string_view result = R"({"ret": 1})")
    {
        deliver();
        Value::Items commands;
        // The request is read before it is answered; answer() has to take it off the queue, or
        // this loop would not end.
        while (!waiting.empty()) {
            const CommandRequest command = *decodeRequest(waiting.front().body(), key);
            CHECK(command.code == RpcCode::ACT_SAVE_ATK_ARMY);
            commands.push_back(command.data);
            answer(Value::map({{"result", json(result)}}));
        }
        return commands;
    }
};
} // namespace

TEST_CASE_FIXTURE(FormationFixture, "a formation goes to the server when it differs from what the server has")
{
    const Formation stored{.army = {{0, 20001}}, .buff = {1, 1, 2}, .sociaty_army = {{0, {20003, 2}}}};
    // Each change is applied to a copy of `stored`; `commands` is how many saves it must cause.
    const struct {
        const char* name;
        void (*change)(Formation&);
        size_t commands;
    } cases[] = {
        {"the same", [](Formation&) {}, 0},
        {"items in another order",
         [](Formation& f) {
             // Still two of 1 and one of 2, so the order alone must not count as a difference.
             f.buff = {2, 1, 1};
         },
         0},
        {"the same items in other numbers",
         [](Formation& f) {
             // One of 1 and two of 2 instead of two and one: comparing only which items occur
             // would miss this.
             f.buff = {1, 2, 2};
         },
         1},
        {"a soldier moved",
         [](Formation& f) {
             f.army = {{1, 20001}};
         },
         1},
        {"one of the guild moved",
         [](Formation& f) {
             f.sociaty_army = {{1, {20003, 2}}};
         },
         1},
        {"a lent hero", [](Formation& f) { f.mutexHero = {40001}; }, 1},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        // Saving `stored` and having it accepted gives every case the same starting point,
        // whatever the one before it left on the server.
        me().setEmbattleAndBuff(2, stored);
        sent();
        Formation changed = stored;
        each.change(changed);
        me().setEmbattleAndBuff(2, changed);
        // The same formation again, before any answer has come: the total must stay at one
        // command, so a save under way already counts.
        me().setEmbattleAndBuff(2, changed); // while the first is on its way
        CHECK(sent().size() == each.commands);
    }
    // Even an empty formation is sent when the server has none under that number. With the copy of
    // 1 into 3 and the new name that makes the three commands below.
    me().setEmbattleAndBuff(3, {}); // never saved
    me().setChangeEmbattle(1, 3);
    me().setNameEmbattle(3, "Copy");
    CHECK(sent().size() == 3);
    CHECK(me().getEmbattle(3).at(20) == 40003);
    me().setEmbattleAndBuff(3, stored);
    // The command carries all parts of the formation, the empty lists too, with the cells as text
    // keys.
    CHECK(sent().at(0) ==
          json(R"({"id": 3, "army": {"0": 20001}, "buff": [1, 1, 2], "mutexHero": [], "mutexBuff": [],
                 "sociaty_army": {"0": [20003, 2]}})"));
    // `stored` sets no name, yet saving it leaves the earlier one in place.
    CHECK(me().getAtkFormation(3).name == "Copy");
}

TEST_CASE_FIXTURE(FormationFixture, "a formation whose save failed is sent again")
{
    const Formation formation{.army = {{5, 20002}}};
    // The accepting answer has to be the last: each round expects one command for an unchanged
    // formation, which holds only while the round before was refused. After the final one nothing
    // is left to send.
    for (const char* result : {R"({"ret": 0})", R"({"errorCode": "fcec0005"})", "null", R"({"ret": 1})"}) {
        CAPTURE(std::string(result));
        me().setEmbattleAndBuff(1, formation);
        CHECK(sent(result).size() == 1);
        // A refusal does not take the formation back from the player.
        CHECK(me().getEmbattle(1) == formation.army);
        CHECK(sceneChild(TipLayer::bandTag));
    }
    me().setEmbattleAndBuff(1, formation);
    CHECK(sent().empty());

    me().setNameEmbattle(1, "Late");
    load(); // its record is gone when the refusal comes
    CHECK(sent(R"({"ret": 0})").size() == 1);
}

TEST_CASE_FIXTURE(PlayerFixture, "the guild's soldiers fill as many cells as there are of them")
{
    CHECK(me().getCanUseCountryBuildArmy().size() == 1); // of two
    CHECK(me().getCountryHelperList().at(0).count == 2); // with the one in the defence
    CHECK(me().getCurForce() == 8);
    // Three entries but two different pairs, as {20003, 2} comes twice; two remain.
    me().setDefArmyCountryHandle({{{20003, 2}, 3}, {{20003, 1}, 1}, {{20003, 2}, 1}});
    me().clearCountryBuildArmy();
    // REQUIRE stops the case here if the list is too short for the index below.
    REQUIRE(me().getCountryBuildHelperAction().size() == 2);
    CHECK(me().getCountryBuildHelperAction()[0].count == 1);
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "a hero whom the editor has put into the defence is at home when the server agrees")
{
    me().setDefArmy({{0, 40003}});
    me().baseInfoUpdate(json(R"({"defence_army": [40003]})"));
    CHECK(me().getHeroInfo(40003)->isHome());
    CHECK(me().getHeroInfo(40001)->isNormal());
    CHECK(me().getHeroInfo(40301)->isDeadSleep());
}

TEST_CASE_FIXTURE(PlayerFixture, "all soldiers take room, wherever they are")
{
    // Together 96. Each getter leaves out other groups: getPersonCurHave() those in training (86),
    // getisHaveAvailablePerson() the defence and the wounded (82).
    constexpr int idle = 68, defence = 6, garrison = 4, training = 10, wounded = 8;
    CHECK(me().getPersonCurReal() == idle + defence + garrison + training + wounded);
    CHECK(me().getPersonCurHave() == idle + defence + garrison + wounded);
    CHECK(me().getisHaveAvailablePerson() == idle + garrison + training);
    // Until setPersonCur() has run, no soldier is counted against the room; afterwards all 96 are.
    CHECK(me().getPersonCanAdd() == me().personMax());
    me().setPersonCur();
    CHECK(me().getPersonCanAdd() == me().personMax() - 96);
    // Without buildings the answer stops at 0 and does not go negative, although the soldiers are
    // still there.
    setCity({});
    CHECK(me().getPersonCanAdd() == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "a stolen soldier follows the own counterpart, some levels below")
{
    // 20101 is the stolen counterpart of 20001: raising 20001 by one takes it from level 2 to 3.
    me().addSoldiers(20101, 3);
    CHECK(me().getSoldierById(20101)->getLevel() == 2);
    me().soldierUpGrade(20001);
    CHECK(me().getSoldierById(20101)->getLevel() == 3);
    CHECK(me().getStealSoldiersLv(20102) == 1);
    // A missing level counts as 1, so the first upgrade leads to 2.
    me().soldierUpGrade(20005); // had no level yet
    CHECK(me().getSoldierLevel(20005) == 2);
    // Taking 5 from 3 removes the entry instead of leaving a negative count.
    me().addSoldiers(20101, -5);
    CHECK(!me().getSoldierById(20101));
}

TEST_CASE_FIXTURE(PlayerFixture, "heroes on altars are listed by their power")
{
    CHECK(me().getHeroList() == std::vector<int64_t>{40003, 40001});
    CHECK(me().getHeroList(false) == std::vector<int64_t>{40001});
    CHECK(me().getCanUseHeroInfo().size() == 2);
    me().upGradeSkill(40001, 30003);
    // Without a hero the skill is found on whoever has it; asked of 40003, who lacks it, there is
    // nothing.
    CHECK(me().getSkillLevel(30003) == 2);
    CHECK(!me().getSkillLevel(30003, 40003));
}

TEST_CASE_FIXTURE(PlayerFixture, "buffs stack, except the marks of owner and slave")
{
    CHECK_FALSE(BuffModel{.id = 62006}.isOver()); // it has no end
    const auto level = [](int64_t id) { return record::entryOr(me().getBuffs(), id).level; };
    // The player already has one level: 1 + 2 - 1 leaves 2. Taking a level off keeps the end time.
    me().addBuff(62006, 2, sampleTime + 99);
    me().removeBuff(62006);
    CHECK(level(62006) == 2);
    CHECK(me().getExpBuffs().at(0).time == sampleTime + 99);
    // One second past its end the card is no longer listed, though nothing has removed it.
    SET_SERVER_TIME(sampleTime + 100);
    CHECK(me().getExpBuffs().empty());

    listen({GameEvent::EVENT_QV_BUFF_CHANGE});
    // The second call changes nothing and so must not announce anything: one event is heard for
    // both.
    me().addBuff(enslavedBuff);
    me().addBuff(enslavedBuff);
    CHECK(heard() == "EVENT_QV_BUFF_CHANGE");
    me().setSlaveById(3, json(R"({"uid": 5})"));
    // The owner's mark takes the number of slaves as its level, here 2, and the slave's mark goes
    // because the city is his own.
    me().checkBuff();
    CHECK(level(enslavedBuff) == 0);
    CHECK(level(slaveOwnerBuff) == 2);
    CHECK(me().getSlaveMarking()[1].ends_with("+10%"));
    CHECK(!me().getSlaveMarking()[2].ends_with("+10%"));
    // Dividing as double keeps the fraction until checkint(); integer division would drop it
    // beforehand.
    CHECK(me().getSlaveMarkValue() == checkint(static_cast<double>(me().get_maxHp()) / 10));
    me().update(json(R"({"player_slave": {}})"));
    CHECK(me().getSlaveMarkValue() == 0);
}

TEST_CASE_FIXTURE(PlayerFixture, "the server is asked about a slave who has served, once in five minutes")
{
    // The asking itself starts the five minutes: after 3600 the next is due at 3600 + 300 = 3900.
    // The rows must stay in order of time.
    const std::pair<int, bool> asks[] = {{3599, false}, {3600, true}, {3899, false}, {3900, true}};
    for (const auto& [later, isAsked] : asks) {
        SET_SERVER_TIME(sampleTime + later);
        CHECK(me().isSlaveCompletePro() == isAsked);
    }
    const auto cage = me().getBuildByBid(me().cageList_[0]);
    cage->addSlave("1007");
    // With false the slave leaves occWorld but stays in the cage; the plain call below empties the
    // cage even though occWorld no longer has him.
    me().removeOcc(1007, false);
    CHECK((me().occWorld.empty() && cage->getSlave() == "1007"));
    me().removeOcc(1007);
    CHECK(cage->getSlave() == "");

    // The clock still stands at sampleTime + 3900 from the loop above; one second later this
    // slavery is over.
    me().setMySlave(json(R"({"end_time": 1700004000, "assist_time": 99})"));
    CHECK(me().getRedeem() == 1);
    SET_SERVER_TIME(sampleTime + 3901);
    CHECK(!me().isMySlave());
    CHECK(me().getRedeem() == 0);
}
