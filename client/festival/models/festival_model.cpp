/*
 * Turns the server's festival block into pages, one for each group, and keeps track of which steps
 * are reached and taken. initFiveOneData() makes all pages anew with each answer, so a holder of
 * an old Page must ask getDataObj() again. During the festival it also gives the sign-in page to
 * FestivalLoginModel as its progress, so a claim marked in one shows in the other. initLoginData()
 * can put a separate progress there instead, which is why markTaken() marks both.
 */
#include "client/festival/models/festival_model.h"

#include "base/text.h"
#include "client/player/record/reading.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{
namespace
{

/// The server lists steps as maps of one entry each.
std::set<std::string> stepsOf(const Value& list)
{
    // [{"11": 1}, {"12": 1}] becomes {"11", "12"}. Only the keys count, and a repeated one is kept
    // once.
    std::set<std::string> steps;
    for (const Value& step : list.items())
        for (const Value::Entry& entry : record::entriesOf(step))
            steps.insert(entry.key);
    return steps;
}

} // namespace

FestivalProgress::FestivalProgress(const Value& record)
    : count_(record["activity_num"].toInt()),
      reached_(stepsOf(record["activity_time"])),
      taken_(stepsOf(record["activity_award"]))
{
}

FestivalProgress::State FestivalProgress::getDateState(const Value& step) const
{
    // Being reached is tested first, so a step listed only as taken still counts as not reached.
    if (!reached_.contains(step.toText()))
        return State::notReached;
    return taken_.contains(step.toText()) ? State::taken : State::ready;
}

void FestivalProgress::setComplateOfKey(const Value& step)
{
    // Both sets are needed: in taken_ alone the step would read as not reached. Marking it a
    // second time changes nothing.
    reached_.insert(step.toText());
    taken_.insert(step.toText());
}

FestivalFiveOneDailyModel::FestivalFiveOneDailyModel(const Value& progress, std::string key,
                                                     Value::Items rows)
    : FestivalProgress(progress), key_(std::move(key)), rows_(std::move(rows))
{
    // Rows arrive in the order of their keys, not their days. Rows with the same login_num keep
    // the order they had.
    std::ranges::stable_sort(rows_, {}, [](const Value& row) { return row["login_num"].toInt(); });
}

std::string FestivalFiveOneDailyModel::getName() const
{
    return ConfigHelp::getTipStr(concat("festival_page_", key_));
}

Value FestivalFiveOneDailyModel::getEndTime() const
{
    // The first row that has an end speaks for the whole group.
    for (const Value& row : rows_)
        if (row.has("end_time"))
            return row["end_time"];
    return 0;
}

FestivalLoginModel& FestivalLoginModel::getInstance() { return session().get<FestivalLoginModel>(); }

void FestivalLoginModel::initData(std::shared_ptr<FestivalProgress> progress, std::optional<SignIn> signIn)
{
    // The progress must not be null, as getDateState() uses it directly. Without `signIn`, the
    // window and rows stay as they were.
    progress_ = std::move(progress);
    if (signIn)
        signIn_ = std::move(*signIn);
}

bool FestivalLoginModel::isInAction() const
{
    // Both ends are excluded: at the exact start or end it isn't on.
    return signIn_.window.start < SERVERTIME() && SERVERTIME() < signIn_.window.end;
}

bool FestivalLoginModel::isCanGetAward() const
{
    return std::ranges::any_of(signIn_.rows, [&](const Value& row) {
        return getDateState(row["key"]) == FestivalProgress::State::ready;
    });
}

FestivalModel& FestivalModel::getInstance() { return session().get<FestivalModel>(); }

void FestivalModel::initFiveOneData(const Value& groups)
{
    // The old pages go before the check, so an answer without a festival leaves none behind.
    pages_.clear();
    if (!groups[0].has("data"))
        return;
    std::map<std::string, Value::Items> rowsByGroup;
    for (auto [key, row] : record::entriesOf(groups[1]["config"])) {
        if (!row.isMap())
            continue;
        // The row carries its own key from here on; states are looked up and claims sent by it.
        row.set("key", key);
        // The map sorts groups as text, which sets the menu's order: "2", "3", "4", but a "10"
        // would come before "2".
        rowsByGroup[row["activity"].toText()].push_back(row);
    }
    // A group with rows but no progress still gets its page, with nothing reached.
    for (const auto& [group, rows] : rowsByGroup)
        pages_.push_back(std::make_shared<FestivalFiveOneDailyModel>(groups[0]["data"][group], group, rows));

    const Page signIn = getDataObj(FestivalGroup::signIn);
    // Outside the festival, or without a sign-in group, the login model keeps what it had. Within
    // it, the page itself is passed as the progress, while the window is the one around the
    // present.
    if (const FestivalWindow window = festivalAround(SERVERTIME()); signIn && window.contains(SERVERTIME()))
        FestivalLoginModel::getInstance().initData(signIn, {{window, signIn->getData()}});
}

void FestivalModel::initLoginData(const Value& progress)
{
    FestivalLoginModel::getInstance().initData(std::make_shared<FestivalProgress>(progress));
}

FestivalModel::Page FestivalModel::getDataObj(const Value& group) const
{
    // Groups are compared as text, so both 2 and "2" find the same page.
    const auto found = std::ranges::find(pages_, group.toText(), &FestivalFiveOneDailyModel::getKey);
    return found == pages_.end() ? nullptr : *found;
}

void FestivalModel::markTaken(int64_t group, const Value& step)
{
    // A group that is not on is passed over. When page and login model share one object the step
    // is marked twice, which does no harm.
    if (const Page page = getDataObj(group))
        page->setComplateOfKey(step);
    if (group == FestivalGroup::signIn) // it may have progress of its own
        FestivalLoginModel::getInstance().setComplateOfKey(step);
}

std::string FestivalModel::getName() const { return ConfigHelp::getTipStr("festival_name"); }

std::optional<FestivalModel::ChestLook> FestivalModel::getFestivalByBuildId(int64_t buildingId)
{
    if (buildingId != 12001 && buildingId != 12002)
        return {};
    // 12001 gives "fudai" and "open_fudai"; 12002 gives "baozhu" and "open_baozhu".
    const std::string idle = buildingId == 12001 ? "fudai" : "baozhu";
    return ChestLook{GlobalFun::layout("box_build", "anim_xinchun_libao"), idle, "open_" + idle};
}

} // namespace qv
