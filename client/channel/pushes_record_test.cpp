/*
 * Checks what pushes do to the player's record, without a network. Pushes are raised as the event
 * the channel would raise, pass through the registered handlers, and the record is read back along
 * with the events that were heard. One test feeds data of wrong kinds to nearly every id. The last
 * one leaves pushes aside and follows a change of name and portrait from the request to the
 * answer.
 */
#include "client/channel/request.h"
#include "client/channel/rpc_profile.h"
#include "client/channel/socket_model.h"
#include "client/player/chest_finds.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "tests/player_fixture.h"

using namespace qv;
using namespace GameEvent;

namespace
{

// Stands in for the channel: the login counts as accepted from the start, and push() raises
// EVENT_SOCKET_DATE with the same two fields that the channel gives it.
class PushFixture : public PlayerFixture
{
public:
    PushFixture() { Request::setAuthenticated(); }
    static void push(int id, const Value& data)
    {
        dispatchEvent(EVENT_SOCKET_DATE, Value::map({{"modId", id}, {"data", data}}));
    }
};

} // namespace

TEST_CASE_FIXTURE(PushFixture, "each push changes its part of the record")
{
    // Only these events are recorded. A case without an event therefore claims that none of them
    // was raised, not that there was no event at all.
    listen({EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE, EVENT_UPDATA_SOLDIER_NUMS_STATE, GAME_QV_SEASON_RESET,
            EVENT_QV_COIN_CHANGE, GAME_QV_CREATE_LAND_BOX, Event_QV_ANTI_ADDICTION_WARNING_TIP,
            SocketModel::YOUNG_PEOPLE_TIME_OUT});
    // Joins the coins and the level awards into one text, so "6[1]" means six coins with awards
    // kept, and "7" means seven coins and no awards.
    const auto coins = [] { return concat(me().getItemNum("coin"), me().levelAwards); };
    // Each row names the push, how to read the changed part, the expected value and the expected
    // event. Values are compared as text: "30" is three soldiers of kind 20001 followed by none of
    // 20002.
    const struct {
        int id;
        const char* data;
        std::function<Value()> read;
        Value expected;
        std::string_view event;
    } cases[] = {
        {10, "{}", [] { return globals().IS_BEATTACKED; }, true},
        {13, "[1002, 2]", [] { return me().getCountryMemberState().at("1002"); }, 2,
         EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE},
        {19, "[0, 77]", [] { return me().getCountryApplyTime(); }, 77},
        {21, R"({"20001": 3})", [] { return concat(me().getSoldierNum(20001), me().getSoldierNum(20002)); },
         "30", EVENT_UPDATA_SOLDIER_NUMS_STATE},
        {23, R"({"20001": 9})", [] { return me().guideHaveSoldierNum; }, 0}, // outside the tutorial
        {24, R"({"10004_0": {"level": 4}})", [] { return me().getBuildByID(10004).at(0)->getLevel(); }, 4},
        {28, R"({"coin": 5})", coins, "5", EVENT_QV_COIN_CHANGE},
        {36, R"({"activity_over": [250, 90]})", [] { return concat(me().getTropyNum(), me().seasonReset); },
         "90[250,90]", GAME_QV_SEASON_RESET},
        {36, "{}", [] { return me().getTropyNum(); }, 250},
        {38, R"({"type": "level", "baseData": {"coin": 6}, "data": [1]})", coins, "6[1]",
         EVENT_QV_COIN_CHANGE},
        {38, R"({"type": "land_award", "baseData": {"coin": 7}, "data": [1]})", coins, "7"},
        {39, R"({"building": {"action": {"landId": "12"}}})", [] { return me().getIsPushLandBox(12); }, true,
         GAME_QV_CREATE_LAND_BOX},
        {40, R"({"state": 2})", [] { return me().server_maintain["state"]; }, 2},
        {50, "[11000, 2]", [] { return me().getOnLineState(); }, 1, Event_QV_ANTI_ADDICTION_WARNING_TIP},
        {50, "[18001, 3]", [] { return me().getOnLineState(); }, 2, SocketModel::YOUNG_PEOPLE_TIME_OUT},
    };
    for (const auto& each : cases) {
        CAPTURE(concat(each.id, " ", each.data));
        // Every case starts from a freshly loaded record. Otherwise the trophies set to 90 by one
        // season push would still be there for the next, which expects the loaded 250.
        load();
        globals().IS_BEATTACKED = false;
        // Throws away what loading has raised, so that the check below sees the push's events
        // alone.
        heard();
        push(each.id, json(each.data));
        CHECK(each.read().toText() == each.expected.toText());
        CHECK(heard() == each.event);
    }

    // From here on the tutorial is running, so the push that had no effect in the table above is
    // now stored.
    tutorial().isInGuide = [] { return true; };
    push(23, json(R"({"20101": 1, "20001": 9})"));
    // Nine and not ten: the single soldier of kind 20101 is not part of this number.
    CHECK(me().guideHaveSoldierNum == 9);

    // The push names the chest by "101" alone; its map id in the city is "12001_101".
    const auto chest = me().getBuildByBid(MapId("12001_101"));
    push(
        38,
        json(
            R"({"type": "map_box", "baseData": {"map_box": {"101": {}}}, "data": {"awards": {"wood": 8}}})"));
    CHECK(chestFinds().opening[chest->mapId()]["awards"] == json(R"({"wood": 8})"));
}

TEST_CASE_FIXTURE(PushFixture, "a push with data of a wrong kind does no harm")
{
    // Each entry is sent as a push's data. The map near the end has the right field names with
    // values of the wrong kind, so that handlers get past their first look at the type.
    const Value wrong = json(R"([null, true, -1e300, "text", [], {}, [[], {}], [null, 1e30],
        {"type": "map_box", "baseData": 7, "data": "x", "building": [], "activity_over": {"a": 1}}])");
    tutorial().isInGuide = [] { return true; };
    for (int id = 0; id <= PushId::together; ++id)
        for (const Value& data : wrong.items())
            if (id != PushId::loginEnded && id != PushId::loggedOut)
                push(id, data);
    // The loaded number of coins, unchanged by anything that was sent.
    CHECK(me().getItemNum("coin") == 52000); // and no error was logged
}

TEST_CASE_FIXTURE(PlayerFixture,
                  "a new name or portrait is kept, also when its dialog has gone, and only on success")
{
    listen({EVENT_QV_CHANGE_NAME, EVENT_QV_CHANGE_HEAD});
    // The refused round comes first. The check at the head of the second round then proves that it
    // changed nothing and raised nothing.
    for (const int ret : {0, 1}) {
        // The loaded name "Aldric" and portrait "head1", joined without a space, with no event
        // heard.
        CHECK(me().getName() + me().getPortrait() + heard() == "Aldrichead1");
        // The empty callback is that of a dialog that has gone. The name is sent with a leading
        // space, and the one kept is "Berta", as in the answer.
        RpcCode::onChangeNameClickHandle(" Berta", {});
        deliver();
        answer(Value::map({{"result", Value::map({{"ret", ret}, {"name", "Berta"}})}}));
        RpcCode::onChangeHeadClickHandle("head5", {});
        deliver();
        answer(Value::map({{"result", Value::map({{"ret", ret}})}}));
    }
    CHECK(me().getName() + me().getPortrait() == "Bertahead5");
    CHECK(heard() == concat(EVENT_QV_CHANGE_NAME, " ", EVENT_QV_CHANGE_HEAD));
}
