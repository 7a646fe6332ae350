/*
 * Joins a skill's row with a level and turns both into figures, statuses and a description. The
 * constructor and upGrade() set the level and then rebuild the statuses through makeStatuses(), so
 * the two always match. Questions about a status go through statusAt(), which answers nullptr for
 * a number out of range, and each caller then gives its own empty answer. skillDesc() draws on
 * nearly all of this to fill the markers of a text.
 */
#include "client/rules/skill_model.h"

#include "client/rules/grid.h"
#include "client/rules/limits.h"
#include "client/rules/number_text.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

#include <cmath>

namespace qv
{
namespace
{

// Below 1 it keeps two decimals, so 0.2 gives "0.20" and 0.999 gives "1.00"; from 1 on it is as
// short as numberText makes it.
std::string shownSize(double number)
{
    const double size = std::abs(number);
    return size < 1 ? formatText("%.2f", size) : numberText(size);
}

std::string shownValue(const StatusModel& status)
{
    // Going through the text rounds the value just as svalue() shows it, before it becomes a
    // percentage: -0.07 gives "0.07", then "7%".
    const double size = Value(shownSize(status.value())).toReal();
    return status.isPercentage() ? numberText(size * 100) + "%" : numberText(size);
}

} // namespace

// row_ is never null: an unknown id gets the blank row. The statuses come last, as they need the
// row, the level and the trial bonus.
SkillModel::SkillModel(int64_t id, int64_t level, std::optional<TrialBonus> trial)
    : id_(id), row_(&rowOrBlank<SkillRow>(id)), growth_(level), trial_(trial)
{
    makeStatuses();
}

// Does not stop at the top level. Pointers and references to the old statuses are invalid
// afterwards.
void SkillModel::upGrade()
{
    growth_ = GrowUpModel(getLevel() + 1);
    makeStatuses();
}

// Must run after each change of growth_, since the statuses take their level when they are made.
void SkillModel::makeStatuses()
{
    statusList_.clear();
    for (const int status : growth_.getData(row_->skillup.status))
        statusList_.emplace_back(status, getLevel(), trial_);
}

double SkillModel::value(AtLevel level) const { return growth_.getData(row_->skillup.value, level); }

int64_t SkillModel::getEnegy() const { return checkint(row_->enegy); }

Rect SkillModel::get_attack_area() const
{
    const std::vector<int>& cells = getAttackArea();
    // A list without all four entries gives an empty area instead of reading past its end.
    if (cells.size() < 4)
        return {};
    const auto pixels = [&](size_t entry, int cell) { return static_cast<float>(cells[entry] * cell); };
    return {pixels(0, gridCW), pixels(1, gridCH), pixels(2, gridCW), pixels(3, gridCH)};
}

int64_t SkillModel::getSoldierId(AtLevel level) const
{
    return isZhaoHuan() ? growth_.getData(row_->skillup.newItem, level) : 0;
}

int64_t SkillModel::getZhaoHuanSoldiersLv(AtLevel level) const
{
    return growth_.getData(row_->skillup.summon_level, level);
}

const StatusModel* SkillModel::statusAt(int number) const
{
    // std::ssize is signed, so 0 and negative numbers compare correctly and are turned away.
    return number >= 1 && number <= std::ssize(statusList_) ? &statusList_[number - 1] : nullptr;
}

const StatusModel* SkillModel::checkAttrInStatus(std::string_view attr) const
{
    for (const StatusModel& status : statusList_)
        if (status.getAttr() == attr)
            return &status;
    return nullptr;
}

std::string SkillModel::getStatusType(int status) const
{
    return statusAt(status) ? statusAt(status)->getAttr() : "";
}

double SkillModel::getStatusSpan(int status) const { return statusAt(status) ? statusAt(status)->span() : 0; }

double SkillModel::svalue_real(AtLevel level, int status) const
{
    return statusAt(status) ? statusAt(status)->value(level) : 0;
}

std::string SkillModel::svalue(AtLevel level, int status) const
{
    return statusAt(status) ? shownSize(statusAt(status)->value(level)) : "0";
}

std::string SkillModel::time(AtLevel level, int status) const
{
    return statusAt(status) ? shownSize(statusAt(status)->time(level)) : "0";
}

std::string SkillModel::getName() const { return ConfigHelp::getTipStr(row_->name); }

std::string SkillModel::skillDesc(std::optional<std::string> text) const
{
    // Beyond the top level a fixed tip replaces the whole description, even when `text` was given.
    if (getLevel() > topSkillLevel())
        return ConfigHelp::getTipStr(1133);

    std::string filled = text ? *text : ConfigHelp::getLangStr(row_->skill_up_info);
    const auto fill = [&](std::string_view marker, const std::string& with) {
        // The closing # belongs to the marker, so filling "#value#" leaves "#value2#" alone, and
        // "hp" does not touch "hpPCA".
        filled = replaceAll(std::move(filled), concat("#", marker, "#"), with);
    };
    const StatusModel* first = statusAt(1);
    fill("value", numberText(std::abs(value())));
    // For a skill that summons nothing, this marker stays in the text as it is.
    if (isZhaoHuan())
        fill("value2", ConfigHelp::getConfigName(getSoldierId()));
    fill("svalue", first ? shownValue(*first) : "0");
    fill("time", time());
    fill("span", first ? numberText(first->span()) : "");
    // These markers find their status by attribute, not by number; without such a status the
    // marker stays. A percentage of -0.2 on hp turns "#hp#" into "20%".
    for (const std::string_view attr : {"hp", "hpPCA", "attack", "actionCD"})
        if (const StatusModel* status = checkAttrInStatus(attr))
            fill(attr, shownValue(*status));
    return filled;
}

std::vector<std::string> SkillModel::getAllAnimationOfStatus() const
{
    std::vector<std::string> names;
    // Keeps the order of the statuses; a name that two of them need appears twice.
    for (const StatusModel& status : statusList_)
        names.insert(names.end(), status.getNeedAnimation().begin(), status.getNeedAnimation().end());
    return names;
}

} // namespace qv
