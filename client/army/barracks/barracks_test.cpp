#include "base/text.h"
#include "client/army/barracks/queue_editor.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/channel/rpc_army.h"
#include "client/guide/guide.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "engine/input/input.h"
#include "tests/game_fixture.h"

#include <random>

using namespace qv;

namespace
{
constexpr int64_t a = 20001, b = 20002, c = 20005;

struct BarracksGame : GameFixture {
    MapId barracks = ownPlayer().getBuildByType("soldier").at(0)->mapId();

    BarracksGame() { play({"open barracks_training", "wait 0.5"}); }
    const Batches& queue() const { return createSoldierModel().getSoldierList(barracks); }
    void set(std::string_view fields)
    {
        play({concat("server {\"set\": {", fields, "}}")});
        RpcCode::getUsersInfo(false);
        play({"wait 0.3"});
    }
    void add(std::initializer_list<int64_t> soldiers)
    {
        for (const int64_t soldier : soldiers)
            play({concat("tap card_", soldier), "wait 0.1"});
    }
};
} // namespace

TEST_CASE("a queue is edited by entry, and equal neighbours merge")
{
    const struct {
        Batches before;
        QueueEdit edit;
        Batches after;
    } cases[] = {
        {{{a, 3}}, {QueueEdit::Add, a}, {{a, 4}}},
        {{{a, 3}, {b, 1}, {a, 2}}, {QueueEdit::Remove, b, 1}, {{a, 5}}},
        {{{a, 1}, {b, 2}, {a, 3}, {b, 4}}, {QueueEdit::Move, b, 2, 0}, {{a, 4}, {b, 6}}},
        {{{a, 1}, {b, 2}}, {QueueEdit::Move, b, 0, 5}, {{b, 2}, {a, 1}}},
        {{{b, 2}}, {QueueEdit::Remove, a, 1}, {{b, 2}}}, // he was finished meanwhile
    };
    for (const auto& each : cases)
        CHECK(edited(each.before, each.edit) == each.after);
}

TEST_CASE_FIXTURE(BarracksGame, "a long press trains twenty soldiers, and diamonds hurry them")
{
    const int64_t wood = ownPlayer().getWood(), soldiers = ownPlayer().getSoldierNum(a);
    play({"hold card_20001 2.45", "wait 0.3"});
    CHECK(queue() == Batches{{a, 20}});
    CHECK(sent(ACT_CREATE_SOLDIER_CODE).size() == 1);
    play({"tap btn_reduce", "wait 0.3"});
    CHECK(ownPlayer().getWood() == wood - 19 * woodForSoldier(a));

    play({"tap btn_speed", "wait 0.4", "tap btn_sure", "gone btn_speed 1"});
    play({concat("wait ", CreateSoldierModel::getBuildTime(a) / 4 + 3)});
    CHECK(ownPlayer().getSoldierNum(a) > soldiers);
    const int64_t diamonds = ownPlayer().getCredits();
    play({"tap btn_finish", "wait 0.5", "expect mirror"});
    CHECK(ownPlayer().getSoldierNum(a) == soldiers + 19);
    CHECK(ownPlayer().getCredits() < diamonds);
    CHECK(count("ttf_idle") == 1);
}

TEST_CASE_FIXTURE(BarracksGame, "edits behind a late answer arrive, and a refused queue stops")
{
    play({R"(server {"delay": ["ACT_CREATE_SOLDIER_CODE", 3]})"});
    add({a, b, b});
    play({"wait 2"});
    CHECK(queue() == Batches{{a, 1}, {b, 2}});
    play({"tap btn_close", "wait 2", "expect mirror", "open barracks_training", "wait 0.5"});
    CHECK(queue() == Batches{{a, 1}, {b, 2}});

    play({R"(server {"fail": ["ACT_CREATE_SOLDIER_CODE", "fcec0306"]})"});
    add({c});
    play({"wait 0.5", "expect mirror"});
    CHECK(queue() == Batches{{a, 1}, {b, 2}});
}

TEST_CASE_FIXTURE(BarracksGame, "after any edits and any answers the queue is the server's")
{
    std::mt19937 luck(7);
    const char* const troubles[] = {R"({"delay": ["ACT_CREATE_SOLDIER_CODE", 4]})",
                                    R"({"fail": ["ACT_CREATE_SOLDIER_CODE", "fcec0306"]})",
                                    R"({"lose": "ACT_CREATE_SOLDIER_CODE"})", R"({"clock": 25})"};
    for (int step = 0; step < 60; ++step) {
        if (luck() % 5 == 0)
            play({concat("server ", troubles[luck() % 4])});
        const auto kind = static_cast<QueueEdit::Kind>(std::max(static_cast<int>(luck() % 5) - 2, 0));
        queueEditor().edit(barracks, {kind, luck() % 2 ? a : b, luck() % 2, luck() % 3});
        queueEditor().post();
        play({"wait 0.4"});
    }
    play({"tap btn_close", "wait 75", "expect mirror", R"(server {"clock": 9000})", "wait 3",
          "expect mirror"});
    CHECK(queue().empty());
}

TEST_CASE_FIXTURE(BarracksGame, "a soldier who finishes while a post travels is trained and paid once")
{
    const int64_t wood = ownPlayer().getWood(), soldiers = ownPlayer().getSoldierNum(a);
    add({a, a});
    queueEditor().edit(barracks, {QueueEdit::Add, b});
    queueEditor().post();
    run.server()->order(Value::map({{"clock", CreateSoldierModel::getBuildTime(a)}}));
    play({"wait 1", "expect mirror"});
    CHECK(ownPlayer().getSoldierNum(a) == soldiers + 1);
    CHECK(queue() == Batches{{a, 1}, {b, 1}});
    CHECK(ownPlayer().getWood() == wood - 2 * woodForSoldier(a) - woodForSoldier(b));
}

TEST_CASE_FIXTURE(BarracksGame, "missing wood is bought, and then he is trained")
{
    set(concat(R"("wood": )", 3 * woodForSoldier(a) - 1));
    play({"hold card_20001 1", "wait 0.3"});
    CHECK(count("TrainingTroopsTip") == 1);
    CHECK(queue() == Batches{{a, 2}});
    play({"tap btn_sure", "wait 0.6", "expect user wood 0", "expect mirror"});
    CHECK(queue() == Batches{{a, 3}});
}

TEST_CASE_FIXTURE(BarracksGame, "the server refuses a queue that breaks a rule")
{
    const auto refuses = [this](Batches wanted) {
        RpcCode::onRequestCreateSolderHandle(barracks, wanted, {});
        play({"wait 0.3"});
        return queue().empty();
    };
    CHECK(refuses({{20101, 1}})); // of another nation
    set(R"("wood": 90000000)");
    const int64_t room =
        (ownPlayer().personMax() - ownPlayer().getPersonCurReal()) / SoldierModel(a).getTile();
    CHECK(refuses({{a, room + 1}}));
    CHECK_FALSE(refuses({{a, room}}));
    add({a});
    CHECK(queue() == Batches{{a, room}});
    play({"expect sent ACT_CREATE_SOLDIER_CODE 3"});
}

TEST_CASE_FIXTURE(BarracksGame, "a click marks one soldier, and only the confirmed ones are dismissed")
{
    set(R"("soldiers.20001": 5)");
    play({"tap tab_1", "wait 0.3", "tap btn_delete", "hold unit_1_20001 2", "expect text x0",
          "tap btn_cancel", "wait 0.6", "tap btn_delete", "hold unit_1_20001 0.15", "tap btn_confirm",
          "wait 0.4", "tap btn_sure", "wait 0.5", "expect user soldiers.20001 4", "expect mirror"});
    CHECK(count("btn_delete") == 1);
}

TEST_CASE_FIXTURE(BarracksGame, "a drag reorders the queue, also when its head finishes meanwhile")
{
    const auto lift = [this](int fromHead) {
        const Point at{881.f - 125.f * static_cast<float>(fromHead), 145};
        theInput().press(0, at);
        play({"wait 0.6"});
        return at;
    };
    const auto drop = [this](Point at) {
        theInput().move(0, at);
        play({"wait 0.1"});
        theInput().release(0, at);
        play({"wait 0.3"});
    };
    const auto finishHead = [this] {
        play({concat(R"(server {"clock": )", createSoldierModel().getFirstTimeLeft(barracks), "}")});
        RpcCode::getUsersInfo(false);
        play({"wait 1.2"});
    };
    add({c, b, a});
    drop(lift(2) + Point{260, -130}); // below the strip: nothing
    CHECK(queue() == Batches{{c, 1}, {b, 1}, {a, 1}});
    drop(lift(2) + Point{260, 0});
    CHECK(queue() == Batches{{a, 1}, {c, 1}, {b, 1}});

    const Point last = lift(2);
    finishHead();
    drop(last + Point{260, 0});
    CHECK(queue() == Batches{{b, 1}, {c, 1}});

    const Point head = lift(0);
    finishHead();
    drop(head - Point{130, 0});
    CHECK(queue() == Batches{{c, 1}});
    play({"expect mirror"});
}

TEST_CASE_FIXTURE(BarracksGame, "the list leads to the queue of another barracks, and back")
{
    const MapId other =
        ownPlayer().getBuildByID(ownPlayer().getBuildByBid(barracks)->getBid()).at(1)->mapId();
    play({"tap tab_3", "wait 0.3", "tap 1070 300", "wait 0.3"});
    add({a});
    CHECK(queue().empty());
    CHECK(createSoldierModel().getSoldierList(other) == Batches{{a, 1}});
    play({"tap btn_return", "until btn_train 1", "expect mirror"});
}

TEST_CASE_FIXTURE(BarracksGame, "a fallen hero is revived from the army's page")
{
    const MapId altar = ownPlayer().getBuildByType("hero").at(0)->mapId();
    set(concat(R"("items.50003": 0, "heroes": [{"hid": )",
               ownPlayer().getBuildByBid(altar)->getHero()->getId(), R"(, "level": 3, "state": 0, "bid": ")",
               altar.text(), R"(", "end_time": )", SERVERTIME() + 600, "}]"));
    const int64_t diamonds = ownPlayer().getCredits();
    play({"tap tab_1", "wait 0.3", "tap btn_revive", "wait 0.4", "tap btn_sure", "gone btn_revive 1"});
    CHECK(ownPlayer().getBuildByBid(altar)->getHero()->checkIsLive());
    CHECK(ownPlayer().getCredits() < diamonds);
}

TEST_CASE_FIXTURE(BarracksGame, "the tutorial keeps the window open until twenty are trained")
{
    set(R"("guide": 18)");
    guideController().setStep(GuideType::trainSoldiers);
    guideController().reset(GuideType::trainSoldiers);
    play({"open barracks_training", "wait 0.5", "until hint 0"});
    CHECK(count("btn_close") + count("btn_speed") + count("tab_1") == 0);
    play({"hold card_20001 2.45", "gone hint 0", "wait 1", "tap btn_finish", "gone TrainingTroops 1"});
    CHECK_FALSE(guideController().isInStep(GuideType::trainSoldiers));
}
