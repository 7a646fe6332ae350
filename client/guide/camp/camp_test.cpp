#include "client/channel/codec/command_codes.h"
#include "client/city/city.h"
#include "client/guide/camp/camp_tasks.h"
#include "client/guide/camp/camp_ways.h"
#include "client/guide/guide.h"
#include "client/guide/new_player_hints.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/session/globals.h"
#include "client/tables/current.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct CampFixture : GameFixture {
    CampFixture() : GameFixture("new") {}

    void progress(int64_t task, int64_t state)
    {
        ownPlayer().setTrainingCampTaskById(task, Value::list({1, state}));
    }
    CampOffer offer(int64_t task) { return campOffer(tableOf<TrainingCampRow>().at(task)); }
};

} // namespace

TEST_CASE_FIXTURE(CampFixture, "camp: what a task offers, and claimed ones go last")
{
    constexpr int running = 0, complete = 1, claimed = 2;
    ownPlayer().setTrainingCampData(Value::map({{"campTask", Value::map()}, {"dayNum", 5}}));
    CHECK(offer(2) == CampOffer::None);       // it leads nowhere
    CHECK(offer(8) == CampOffer::Go);         // a chest
    CHECK(offer(10) == CampOffer::NeedsCity); // a hero, after the altar: the level is looked at first
    progress(15, complete);
    CHECK(offer(15) == CampOffer::Claim);
    progress(14, complete);
    CHECK(offer(14) == CampOffer::NeedsTask);
    progress(13, claimed);
    CHECK(offer(14) == CampOffer::Claim);
    CHECK(offer(13) == CampOffer::Claimed);

    progress(11, claimed);
    progress(12, running);
    std::vector<int> order;
    for (const TrainingCampRow* row : campTasks(1, 3))
        order.push_back(row->number);
    CHECK(order == std::vector{12, 14, 11, 13});
}

TEST_CASE_FIXTURE(CampFixture, "camp: a goal of the city leads to what it counts, or to where that is sold")
{
    const std::pair<int64_t, const char*> opened[] = {
        {15, "BuildStoreView"}, // he has no gold mine
        {29, "card_20001"},
        {31, "HomeBottomEjectBtnView"}, // of his barracks
    };
    for (const auto& [task, view] : opened) {
        CAPTURE(task);
        wayOfCamp(tableOf<TrainingCampRow>().at(task))();
        play({concat("until ", view), "key back", "wait 0.5"});
    }
}

TEST_CASE_FIXTURE(CampFixture, "camp: a claimed task pays and counts; a refused claim leaves its button")
{
    play({"tap btn_new_player_task", "until NewPlayerTaskView", "wait 0.5",
          R"(server {"fail": ["ACT_NEW_PLAYER_GET_AWARD_CODE", "fcec0300"]})", "tap btn_award", "wait 1"});
    REQUIRE(ownPlayer().getTrainingCampNotGetAwards() == 1); // the first login
    play({"tap btn_award", "until RewardView", "key back", "gone RewardView", "expect mirror",
          "tap img_btn_day_2", R"(until "This day is not unlocked yet.")"});
    CHECK(ownPlayer().getTrainingCampNotGetAwards() == 0);
    CHECK(textOf("btn_title_1/label") == "Welcome");
}

TEST_CASE_FIXTURE(CampFixture, "camp: a task leads to its place, and the end of the camp closes the board")
{
    play({"tap btn_new_player_task", "until NewPlayerTaskView", "wait 0.5", "tap btn_title_4", "wait 0.5",
          "tap btn_sure", "gone NewPlayerTaskView"});
    openNewPlayerTasks();
    play({"until NewPlayerTaskView", "wait 0.5"});
    ownPlayer().setTrainingCampData(Value::map({{"endTime", SERVERTIME()}}));
    play({"gone NewPlayerTaskView 3"});
}

TEST_CASE_FIXTURE(CampFixture, "camp: the short guide points at its task, or ends where that is not due")
{
    std::vector<int> shown;
    newPlayerViews().soldierMask = [&](NodeRef, int step, const Callback<>&) {
        shown.push_back(step);
        return std::make_unique<Node>();
    };
    ownPlayer().newPlayerSoldierUpGuideStep = SoldierGuide::claimChest;
    progress(12, 1);
    openNewPlayerTasks(CampGuide::soldiers);
    play({"wait 1"});
    CHECK(shown == std::vector<int>{SoldierGuide::claimChest});
    CHECK(ownPlayer().newPlayerSoldierUpGuideStep == SoldierGuide::claimChest);

    ownPlayer().newPlayerSoldierUpGuideStep =
        SoldierGuide::goToAcademy; // its city is too small for the academy
    play({"key back", "wait 0.5"});
    openNewPlayerTasks(CampGuide::soldiers);
    play({"wait 1"});
    CHECK(shown.size() == 1);
    CHECK(ownPlayer().newPlayerSoldierUpGuideStep == 0);
}

TEST_CASE_FIXTURE(GameFixture, "camp: where its tasks lead")
{
    struct Case {
        int64_t task;
        const char* opens; // a window, or a kind of building whose menu opens
    };
    const Case cases[] = {
        {21, "PlayInterfaceView"},
        {18, "PlayInterfaceView"},
        {8, "ShopView"},
        {35, "SeasonView"},
        {56, "TaskView"},
        {25, "FirendsView"},
        {55, "RewardOffer"},
        {9, "BuildStoreView"},
        {27, "BuildStoreView"},
        {24, "ChatView"},
        {39, "ChatView"},
        {43, "MakeMaterialView"},
        {13, "lvUp"},
        {61, "cure"},
        {54, "HeroTownView"}, // which asks first how hard it shall be
    };
    for (const auto& [task, opens] : cases) {
        INFO(task);
        const auto way = wayOfCamp(tableOf<TrainingCampRow>().at(task));
        REQUIRE(way);
        way();
        if (const auto buildings = ownPlayer().getBuildByType(opens); !buildings.empty()) {
            play({"wait 1"});
            CHECK(dynamic_cast<GameWorldController&>(cityMap()).selected() == buildings.front()->mapId());
            continue;
        }
        play({concat("until ", opens, " 5"), "wait 0.5"});
        if (task != cases[std::size(cases) - 1].task)
            play({"key back", concat("gone ", opens, " 3")});
    }
}
