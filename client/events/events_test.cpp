#include "client/channel/codec/command_codes.h"
#include "client/events/events.h"
#include "client/events/shop_page.h"
#include "client/hud/hud.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "engine/store/key_value_store.h"
#include "tests/feature_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

ActivityModel& activities() { return ActivityModel::getInstance(); }

void openShop(std::string_view page)
{
    activities().setActivityData(*parseJson(concat(R"({"activity_shop": {"cur_shop": )", page, "}}")));
}

} // namespace

TEST_CASE_FIXTURE(FeatureFixture, "the centre lists activities in their order, and opens at a new one")
{
    setCity({idle("10009_0", 4)});
    activities().requestData();
    reply(
        R"({"activity": {"activity_shop": {}, "activity_trophy": {}, "activity_sports": {"stage_award_id": 1},
                           "activity_match": {}},
              "player": {"activity_match": {"is_init": 1}}})");
    std::string keys;
    for (const ActivityModel::Entry& entry : activities().getData())
        keys += entry->getKey().substr(9) + " ";
    CHECK(keys == "match sports trophy shop ");
    CHECK(activities().onFindNotInitKey()->getKey() == "activity_sports");

    const ActivityModel::Scored sports = activities().getActivityData()[1];
    listen({ActivityModel::FIRST_INIT, ActivityModel::STAGE_CLAIMED});
    sports->onRequestFirstOpen();
    reply(
        R"({"ret": 1, "activity_sports": {"is_init": 1, "score": 700}, "activity_shop": {"voucher_num": 5}})");
    CHECK(lastFields["is_cartoon"] == true);
    CHECK(activities().onFindNotInitKey()->getKey() == "activity_match"); // the next needs a larger city

    activities().setRed(2);
    sports->getStageAwardsModel().onRequestGetAwards(1);
    reply(R"({"ret": 1})");
    CHECK(sports->getCanGetAwardNums() == 1);
    CHECK(activities().getRed() == 1);
    CHECK(heard() == concat("first_init ", RpcCode::ACT_GET_ACTIVITY_STAGE_AWARDS));

    sports->onRequestRankingData();
    reply(R"({"a": {"uid": 1001, "score": 9}, "b": {"uid": 5, "score": 10}})");
    CHECK(sports->checkIsMine()->place == 2);

    sports->getStageAwardsModel().onRequestGetAwards(2);
    reply(R"({"ret": 0})");
    CHECK(sports->getCanGetAwardNums() == 1);

    activities().setRed(2);
    sports->getStageAwardsModel().onRequestGetAwards(2);
    me().update(json(R"({"new_sign": {"activity_common": 1}})")); // comes with the answer
    reply(R"({"ret": 1})");
    CHECK(activities().getRed() == 1);
}

TEST_CASE_FIXTURE(FeatureFixture, "a score lies between two stages")
{
    const struct {
        int score, stage, percent;
    } cases[] = {{0, 0, 0}, {100, 0, 50}, {600, 2, 0}, {700, 2, 15}, {2500, 4, 0}}; // 200, 600, 1250, 2000
    for (const auto& c : cases) {
        const ActivityStageAwardsModel stages("activity_match", 1, Value::map({{"score", c.score}}));
        CHECK(stages.getStageId() == c.stage);
        CHECK(stages.getStagePercent() == c.percent);
    }
}

TEST_CASE_FIXTURE(FeatureFixture, "every task of an activity fills its description")
{
    for (const ActivityCommonTaskRow& row : tableOf<ActivityCommonTaskRow>()) {
        const ActivityTaskModel task(Value::map({{"add_score", "add_score2"}}), row.key);
        CAPTURE(task.getDesc());
        CHECK(task.getDesc().find('#') == std::string::npos);
        CHECK(task.getAddScoreNum() == row.add_score2);
    }
}

TEST_CASE_FIXTURE(FeatureFixture, "only news of some activities open the window of progress")
{
    listen({ActivityModel::NEW_STATUS_COMPLATE});
    push(PushId::newSigns, R"({"activity_common": 2, "activity_type": ["activity_match", "unknown"]})");
    push(PushId::newSigns, R"({"activity_common": 2, "activity_type": ["activity_sports"]})");
    CHECK(heard() == "");
    push(PushId::newSigns, R"({"activity_common": 3, "activity_type": ["activity_sports"]})");
    CHECK(heard() == "new_status_complate");
    me().update(json(R"({"new_sign": {"activity_common": 2}})")); // he has claimed one
    push(PushId::newSigns, R"({"activity_common": 3, "activity_type": ["activity_sports"]})");
    CHECK(heard() == "new_status_complate");

    me().update(json(R"({"activity_special_soldier": {"20001": 1700000001, "20002": 1700000000}})"));
    CHECK(activities().isSpecialHalfPay(20001) == 1700000001);
    CHECK_FALSE(activities().isSpecialHalfPay(20002));
    CHECK(activities().getMaxNationContactModel()->getId() == 20002);
}

TEST_CASE_FIXTURE(FeatureFixture, "the shop offers what suits the city, for as long as it lasts")
{
    setCity({idle("10009_0", 12)});
    openShop(
        R"({"issue_num": 3, "style": {"shop_bg": "../save.png", "voucher_icon": "unknown.png"}, "goods_list": {
        "last": {"item_id": 50017, "order": 10, "is_off": 1, "level_limit": [5, 10], "buy_limit": 3},
        "brief": {"order": 2, "is_off": 1, "level_limit": [1, 12], "start_time": 1699827201, "duration_time": 2},
        "off": {"is_off": 0, "level_limit": [1, 12]}, "for beginners": {"is_off": 1}}})");
    ActivityShopPageModel& page = *activities().shop()->getCurGoodsModel();
    REQUIRE(page.getCurGoodsModels().size() == 2);
    CHECK(page.getCurGoodsModels()[0]->getKey() == "brief");
    CHECK(page.getShopBgUrl().empty());
    CHECK(ConfigHelp::getConfigIcon("voucher_num") == "common_activity_card1.png");

    SET_SERVER_TIME(sampleTime + 1);
    me().baseInfoUpdate(json(R"({"voucher_num": 40})"));
    page.onRequestShopBuy("last", 3);
    reply(R"({"ret": 1, "buy_record": {"50017": 3}})");
    REQUIRE(page.getCurGoodsModels().size() == 1);
    CHECK_FALSE(page.getCurGoodsModels()[0]->isCanBuy());
    CHECK(activities().getVoucherNum() == 40);
}

TEST_CASE_FIXTURE(FeatureFixture,
                  "vouchers expire in the issue that closes first, if they buy anything there")
{
    const struct {
        int lastEnds, lastVouchers, vouchers;
        const char* expiring;
    } cases[] = {{100, 60, 60, "prev_shop"}, {100, 59, 60, ""}, {0, 60, 60, "cur_shop"}, {0, 60, 59, ""}};
    for (const auto& c : cases) {
        CAPTURE(&c - cases);
        const auto issue = [](int left, int vouchers) {
            Value page =
                json(R"({"goods_list": {"1": {"price": 20, "buy_num": 3, "level_limit": [1, 12]}}})");
            page.set("end_time", sampleTime + left);
            page.set("voucher_num", vouchers);
            return page;
        };
        const ActivityShopModel shop(Value::map(
            {{"prev_shop", issue(c.lastEnds, c.lastVouchers)}, {"cur_shop", issue(900, c.vouchers)}}));
        const ActivityShopModel::Page page = shop.getExpiringPage();
        CHECK((page ? page->getKey() : "") == c.expiring);
    }
    activities().initData({}); // the shop has gone before its end could be told
    hudWindows().activityShopEnds(sampleTime + 100);
}

TEST_CASE("how many goods a player can buy at once")
{
    const struct {
        int limit, bought, vouchers, most, first;
    } cases[] = {{5, 2, 100, 3, 3}, {5, 2, 15, 3, 1}, {0, 0, 250, 10, 10}, {0, 0, 3, 1, 1}};
    for (const auto& c : cases) {
        ActivityShopItemModel goods("1", Value::map({{"price", 5}, {"buy_num", 2}, {"buy_limit", c.limit}}));
        goods.setBuyRecord(c.bought);
        const PurchaseRange range = PurchaseRange::of(goods, c.vouchers);
        CHECK(range.most == c.most);
        CHECK(range.first == c.first);
    }
}

TEST_CASE_FIXTURE(FeatureFixture, "the last day of an issue is announced once")
{
    theStore().setText("activity_id", "no JSON");
    const auto isAnnounced = [](int issue, int64_t left) {
        openShop(concat(R"({"activity_id": )", issue, R"(, "end_time": )", sampleTime + left, "}"));
        return activities().onCheckShopWillComplate().has_value();
    };
    CHECK_FALSE(isAnnounced(1, 86401));
    CHECK_FALSE(isAnnounced(1, 0));
    CHECK(isAnnounced(1, 86400));
    CHECK_FALSE(isAnnounced(1, 100));
    for (const int issue : {2, 3, 4})
        CHECK(isAnnounced(issue, 100));
    CHECK(theStore().text("activity_id") == "[2,3,4]");
}
