/*
 * Answers questions about one relic from its table row, looked up once at construction, and from a
 * StatusModel made of that row's second status id. The getters store no results: they read the row
 * or ask that status anew. Only addNum() changes the object, and it touches nothing but the count.
 */
#include "client/rules/trial_item_model.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"

namespace qv
{
namespace
{

using ConfigHelp::getTipStr;

constexpr struct {
    int name;
    Color color;
} qualities[] = {
    {2037, {255, 255, 255}}, {2038, {31, 255, 1}}, {2039, {90, 228, 255}}, {2040, {255, 1, 204}}};

bool isKnown(int quality) { return quality >= 1 && quality <= std::ssize(qualities); }

} // namespace

// getStatus2() reads row_, so row_ has to stay declared before status_ in the class.
TrialItemModel::TrialItemModel(int64_t id, int64_t count)
    : id_(id), row_(&rowOrBlank<TrialItemRow>(id)), status_(getStatus2())
{
    addNum(count);
}

// Less than 1 counts as 1: a relic made with count 0 holds one copy, and addNum(-3) adds one.
int64_t TrialItemModel::addNum(int64_t more) { return count_ += std::max<int64_t>(more, 1); }

bool TrialItemModel::getInFloor(int64_t floor) const
{
    // Without exactly two entries there is no limit; {5, 10} admits 5 and 10 themselves.
    return row_->floor.size() != 2 || (floor >= row_->floor[0] && floor <= row_->floor[1]);
}

int TrialItemModel::getSelf(int entry) const
{
    return entry >= 1 && entry <= std::ssize(row_->_self) ? atLevel(row_->_self, entry) : 1;
}

TrialItemModel::StatusData TrialItemModel::getStatusData(int64_t statusId, double enegyProp) const
{
    return statusId == 0 ? StatusData{} : StatusData{status_.getAttr(), status_.value() * enegyProp};
}

double TrialItemModel::ownValue(std::string_view attr, double otherwise) const
{
    return status_.getAttr() == attr ? status_.value() : otherwise;
}

std::string TrialItemModel::getName() const { return getTipStr(row_->name); }

std::string TrialItemModel::getDesc(bool isLong) const
{
    return isLong && !getLongDesc().empty() ? getLongDesc() : getTipStr(row_->desc);
}

std::string TrialItemModel::getLongDesc() const { return getTipStr(row_->extra_desc); }

std::string TrialItemModel::getIcon() const
{
    return row_->icon.empty() ? "" : concat("trialTownItem_", row_->icon, ".png");
}

std::string TrialItemModel::getQualityText() const
{
    // A quality outside 1 to 4 takes the name of the first entry, whereas getQualityColor() gives
    // no colour for it.
    return getTipStr(qualities[isKnown(getQuality()) ? getQuality() - 1 : 0].name);
}

std::optional<Color> TrialItemModel::getQualityColor() const
{
    return isKnown(getQuality()) ? std::optional(qualities[getQuality() - 1].color) : std::nullopt;
}

} // namespace qv
