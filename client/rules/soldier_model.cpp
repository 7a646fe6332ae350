/*
 * Answers for a stack of soldiers with the figures, texts and picture names that follow from its
 * table row. The constructor looks the row up once and keeps a pointer, so the row must outlive
 * the model. Level figures are drawn at each call from lists whose places count from 1, so a
 * change of level needs no recalculation.
 */
#include "client/rules/soldier_model.h"

#include "client/rules/fight_atype.h"
#include "client/rules/number_text.h"
#include "client/rules/prices.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

SoldierModel::SoldierModel(int64_t id, int64_t count, int64_t level, bool isMain)
    : id_(id), row_(&rowOrBlank<SoldierRow>(id)), count_(count), isMain_(isMain)
{
    setLevel(level);
}

// A negative number takes soldiers away, which is how reduceNum works: 3 with -5 added leaves 0.
void SoldierModel::addNum(int64_t more) { count_ = std::max<int64_t>(count_ + more, 0); }

void SoldierModel::setLevel(int64_t level) { level_ = std::max<int64_t>(level, 1); }

int64_t SoldierModel::getMaxLevel() const { return std::max<int64_t>(std::ssize(row_->growth.lv), 1); }

const Awards& SoldierModel::gradeNeedList() const
{
    // At level 1 this reads the second entry, the price of reaching level 2.
    return atLevel(row_->growth.up_need, level_ + 1, Outside::Nothing);
}

int64_t SoldierModel::getUpExp() const { return upgradeOf(*row_, level_).exp; }

int64_t SoldierModel::up_level_limit() const
{
    constexpr int levelsInSpan = 5;
    // The level to be reached picks the span: levels 1 to 3 read the first entry, 4 to 8 the
    // second, as (4 + 1) / 5 + 1 is 2.
    return atLevel(row_->up_level, (level_ + 1) / levelsInSpan + 1, Outside::Nothing);
}

std::optional<int> SoldierModel::getLevelSign() const
{
    if (row_->growth.sign.empty())
        return {};
    return atLevel(row_->growth.sign, level_);
}

int64_t SoldierModel::getAtkMaxLevel() const
{
    const int64_t lastLevel = atLevel(row_->growth.lv, getMaxLevel());
    // Counted back from the top: with a setting of 30 and a last level of 20, level 7 counts as
    // 17.
    return tables().getConfig("sysoption", "solider_ms_max_level").toInt() - lastLevel + level_;
}

int64_t SoldierModel::fightingFigure(const std::vector<int>& byLevel, bool next) const
{
    const int64_t level = level_ + next;
    // One place past the list is still looked up, for `next` at the last level; with 20 entries,
    // level 22 gives 0.
    return level <= std::ssize(byLevel) + 1 ? atLevel(byLevel, level) : 0;
}

int64_t SoldierModel::getProductionWood(bool next) const
{
    return atLevel(row_->growth.base_wood, level_ + next);
}

int64_t SoldierModel::getBuildTime(bool next) const { return atLevel(row_->growth.buildTime, level_ + next); }

double SoldierModel::attack_speed() const { return toTwoDecimals(row_->actionCD); }

int SoldierModel::getQuality() const { return ConfigHelp::getQuality(getItemId()); }

std::string SoldierModel::getName() const { return getTipStr(row_->name); }

std::string SoldierModel::getInfoHandle() const { return getTipStr(row_->info); }

std::string SoldierModel::getArmyLimitsName() const { return FightAtype::attackName(getArmyLimits()); }

std::string SoldierModel::getSpecialtyDes() const { return FightAtype::getAtypeDesc(getArmyLimits()); }

std::string SoldierModel::getDType() const { return row_->number ? FightAtype::armourName(row_->dType) : ""; }

std::string SoldierModel::getASky() const
{
    constexpr int texts[] = {1838, 1839, 1840, 1840};
    // The bounds are checked before the value indexes the array.
    const bool isKnown = row_->number && row_->aSky >= 0 && row_->aSky < std::ssize(texts);
    return isKnown ? getTipStr(texts[row_->aSky]) : "";
}

std::string SoldierModel::getAttackArea() const
{
    const auto [ahead, up, width, height] = row_->attack_area;
    return row_->number ? concat("[", ahead, ",", up, ",", width, ",", height, "]") : "[0]";
}

std::string SoldierModel::getAttackRangeStr() const
{
    const auto [ahead, up, width, height] = row_->attack_area;
    const int nearest = std::max(ahead - getTileX(), 0); // an aura begins behind him
    const std::string text = getTipStr("soldier_nature_1000");
    // The far end is counted from the distance before it was raised to 0: with a tile size of 1
    // and width 2, ahead 3 gives "2~4" and ahead 0 gives "0~1".
    return replaceAll(replaceAll(text, "#value1#", concat(nearest, "~", ahead - getTileX() + width)),
                      "#value2#", concat(width, "x", height));
}

std::string SoldierModel::getIconUrl() const
{
    return row_->className.empty() ? "" : concat("icon_", row_->className, "n.png");
}

std::string SoldierModel::getIconHeadUrl() const { return ConfigHelp::getConfigIconHero(id_); }

std::string SoldierModel::getNationIcon() const
{
    return concat("nation_", isFaction() ? getFaction() : "any", ".png");
}

} // namespace qv
