/*
 * Answers for a hero's figures, skills, equipment and texts out of his table row, his level and
 * what he wears. The constructor finds the row and builds the skills once; figures are looked up
 * at each call, so a new level shows at once without anything to refresh. Skill levels are
 * separate from his own and do not follow setLevel.
 */
#include "client/rules/hero_values.h"

#include "client/rules/figure.h"
#include "client/rules/number_text.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"

#include <algorithm>
#include <utility>

namespace qv
{

using ConfigHelp::getTipStr;

HeroValues::HeroValues(int64_t id, int64_t level, const Value& skillLevels, std::vector<Equipment> equipment)
    : id_(id), row_(&rowOrBlank<HeroRow>(id)), level_(level), equipment_(std::move(equipment))
{
    for (const int skillId : row_->skills) {
        SkillModel& skill = skills_.emplace_back(skillId, figureOf(skillLevels[concat(skillId)]));
        // Taken after the skill was added, so the first one has index 1.
        skill.index = static_cast<int>(skills_.size());
    }
}

// At least 1, even for a row without figures.
int64_t HeroValues::getMaxLevel() const { return std::max<int64_t>(std::ssize(row_->growth.hp), 1); }

std::optional<int> HeroValues::getLevelSign() const
{
    // Tested here because atLevel without a third argument settles for the first or last entry,
    // which would give a badge to a level that has none.
    if (level_ < 1 || level_ > std::ssize(row_->growth.sign))
        return {};
    return atLevel(row_->growth.sign, level_);
}

int64_t HeroValues::figure(const std::vector<int>& byLevel, bool next) const
{
    // At level 0 both forms read level 1, so the differences to the next level are 0 until he is
    // summoned.
    return atLevel(byLevel, next || level_ == 0 ? level_ + 1 : level_, Outside::Nothing);
}

double HeroValues::attack_speed() const { return toTwoDecimals(row_->actionCD); }

const SkillModel* HeroValues::getSkillModel(int64_t skillId) const
{
    // The result points into skills_, which grows only in the constructor; it lasts until the hero
    // is destroyed, moved from or assigned to.
    const auto found = std::ranges::find(skills_, skillId, &SkillModel::getId);
    return found == skills_.end() ? nullptr : &*found;
}

SkillModel* HeroValues::getSkillModel(int64_t skillId)
{
    // Casting const away is allowed, since this overload runs only on a hero that is not const.
    return const_cast<SkillModel*>(std::as_const(*this).getSkillModel(skillId));
}

std::optional<int64_t> HeroValues::getSkillLevel(int64_t skillId) const
{
    const SkillModel* skill = getSkillModel(skillId);
    return skill ? std::optional(skill->getLevel()) : std::nullopt;
}

int64_t HeroValues::getSkillUpExp(int64_t skillLevel) const
{
    return atLevel(row_->skill_up.exp, skillLevel, Outside::Nothing);
}

std::vector<int64_t> HeroValues::getNewItems() const
{
    std::vector<int64_t> soldiers;
    for (const SkillModel& skill : skills_)
        if (skill.isZhaoHuan())
            soldiers.push_back(skill.getSoldierId());
    return soldiers;
}

std::vector<std::string> HeroValues::getAllAnimationOfStatus() const
{
    std::vector<std::string> names;
    // Keeps the order of the skills; a name that two of them share comes twice.
    for (const SkillModel& skill : skills_)
        std::ranges::move(skill.getAllAnimationOfStatus(), std::back_inserter(names));
    return names;
}

std::vector<double> HeroValues::effect() const
{
    // Each piece keeps its own value here, whereas refAtt and drainLifeRate add theirs up.
    std::vector<double> effects;
    for (const Equipment& piece : equipment_)
        if (piece.effect > 0)
            effects.push_back(piece.effect);
    return effects;
}

HeroValues::Reflection HeroValues::refAtt() const
{
    Reflection reflection;
    for (const Equipment& piece : equipment_) {
        if (piece.ref > 0) {
            // Pieces with 0.1 and 0.2 make a share of 0.3, and both items are named.
            reflection.share += piece.ref;
            reflection.itemIds.push_back(piece.item_id);
        }
    }
    return reflection;
}

double HeroValues::drainLifeRate() const
{
    double share = 0;
    // A negative rate counts as 0, so it cannot eat into what other pieces give.
    for (const Equipment& piece : equipment_)
        share += std::max(piece.drainLifeRate, 0.0);
    return share;
}

const Equipment* HeroValues::getEquip(int64_t eid) const
{
    const auto found = std::ranges::find(equipment_, eid, &Equipment::eid);
    return found == equipment_.end() ? nullptr : &*found;
}

std::string HeroValues::getName() const { return getTipStr(row_->name); }

std::string HeroValues::getLongName() const { return ConfigHelp::getLangStr(row_->xxname); }

std::string HeroValues::getInfoHandle() const { return getTipStr(row_->info); }

std::string HeroValues::attackArea() const { return getTipStr(row_->attack_info); }

std::string HeroValues::getASky() const { return getTipStr(1840); }

std::string HeroValues::getAvatarIconUrl() const { return concat("icon_avatar_", id_, ".png"); }

std::string HeroValues::getIconHeadUrl() const { return ConfigHelp::getConfigIconHero(id_); }

std::string HeroValues::getNationIcon() const
{
    // The range is tested before FACTIONS is indexed; a row without a number, or with a faction
    // outside the list, shows nation_any.png.
    const bool isKnown = row_->number && row_->faction >= 0 && row_->faction < std::ssize(FACTIONS);
    return concat("nation_", isKnown ? FACTIONS[static_cast<size_t>(row_->faction)] : "any", ".png");
}

// The quality is that of his emblem, looked up as an item.
int HeroValues::getQuality() const { return ConfigHelp::getQuality(getItemId()); }

} // namespace qv
