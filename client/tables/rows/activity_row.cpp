/*
 * Describes the tables that make up an activity and checks the weights of its variants. An
 * `ActivityCommonRow` leads by `group_id` to its kind and by `activity_detail_list` to rows of
 * `activityDetail`, which in turn link to the tasks and awards in further tables. The small
 * structs are read by position, so the order of calls in them must match the lists in the data.
 */
#include "client/tables/rows/activity_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void ActivityCommonGroupRow::describe(Columns<ActivityCommonGroupRow>& c)
{
    c.word("activity_type", &ActivityCommonGroupRow::activity_type,
           {"activity_match", "activity_sports", "activity_trophy", "activity_shop"});
    c.number("city_level", &ActivityCommonGroupRow::city_level, 1, 12);
    c.flag("integration", &ActivityCommonGroupRow::integration);
    c.flag("show", &ActivityCommonGroupRow::show);
    c.number("sort", &ActivityCommonGroupRow::sort, 1, 1000);
    c.flag("tip", &ActivityCommonGroupRow::tip);
}

void ActivityDetailRow::Task::describe(Columns<Task>& c)
{
    // The id comes first here and the grade second, the reverse of the two award structs below.
    // With the calls swapped, a grade would be taken for a row of `activityTaskModel`.
    c.link("model", &Task::model, "activityTaskModel");
    c.number("grade", &Task::grade, 0, 3);
    c.inOrder();
}

void ActivityDetailRow::StageAward::describe(Columns<StageAward>& c)
{
    c.number("grade", &StageAward::grade, 1, 3);
    c.link("awards", &StageAward::awards, "activityCommonStageAwards");
    c.inOrder();
}

void ActivityDetailRow::RankingAward::describe(Columns<RankingAward>& c)
{
    c.number("grade", &RankingAward::grade, 1, 3);
    c.link("awards", &RankingAward::awards, "activityCommonRankingAwards");
    c.inOrder();
}

void ActivityDetailRow::describe(Columns<ActivityDetailRow>& c)
{
    c.languageKey("name", &ActivityDetailRow::name);
    c.languageKey("title", &ActivityDetailRow::title).orEmpty();
    c.languageKey("desc", &ActivityDetailRow::desc);
    c.picture("banner_icon", &ActivityDetailRow::banner_icon, {"{}"}).orEmpty();
    c.picture("bg", &ActivityDetailRow::bg, {"{}"}).orEmpty();
    c.picture("award_icon", &ActivityDetailRow::award_icon, {"{}"}).orEmpty();
    c.picture("title_icon", &ActivityDetailRow::title_icon, {"{}"}).orEmpty();
    c.records("task_list", &ActivityDetailRow::task_list);
    // This field and the next are arrays of three, while `task_list` is a vector and can grow with
    // the data.
    c.records("stage_award", &ActivityDetailRow::stage_award);
    c.records("ranking_award", &ActivityDetailRow::ranking_award);
}

void ActivityCommonRow::Variant::describe(Columns<Variant>& c)
{
    c.link("detail", &Variant::detail, "activityDetail");
    c.number("weight", &Variant::weight, 1, 10000);
    c.inOrder();
}

void ActivityCommonRow::describe(Columns<ActivityCommonRow>& c)
{
    c.link("group_id", &ActivityCommonRow::group_id, "activityCommonGroup");
    c.records("activity_detail_list", &ActivityCommonRow::activity_detail_list);
    c.number("ranking_open", &ActivityCommonRow::ranking_open, 0, 1e6);
    c.unread({"start_time", "close_time", "duration_time", "shop_duration_time", "is_loop", "open_level",
              "voucher_num", "gift", "gift_open"});
}

void ActivityCommonRow::check(TableFaults& faults)
{
    for (const ActivityCommonRow& row : tableOf<ActivityCommonRow>()) {
        int sum = 0;
        for (const Variant& variant : row.activity_detail_list)
            sum += variant.weight;
        // A group without `integration` is the shop, whose list must be empty: a weight is at
        // least 1, so variants cannot add up to 0. For the others, 7000 and 3000 pass, while 7000
        // and 2000 are reported with 9000. The lookup relies on `group_id` naming a row of the
        // group table, as its link declares.
        const bool isShop = !tableOf<ActivityCommonGroupRow>().at(row.group_id).integration;
        if (sum != (isShop ? 0 : 10000))
            faults.add(row, "activity_detail_list", concat("its weights add up to ", sum));
    }
}

void ActivityShopStyleRow::describe(Columns<ActivityShopStyleRow>& c)
{
    // Kept as text; it is not turned into a time here.
    c.text("start_time", &ActivityShopStyleRow::start_time);
    c.number("duration_time", &ActivityShopStyleRow::duration_time, 1, 365);
    c.number("shop_duration_time", &ActivityShopStyleRow::shop_duration_time, 1, 365);
    c.unread({"button", "item_bg", "shop_bg", "voucher_icon"});
}

// Has no field of its own, so a row holds just what `TableRow` gives it.
void ActivityLevelRow::describe(Columns<ActivityLevelRow>& c) { c.unread({"awards"}); }

} // namespace qv
