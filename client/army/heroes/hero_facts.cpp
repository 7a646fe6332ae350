/*
 * Turns the player's record and the tables into what the hero windows show. heroGroups() sets the
 * order of the heroes, and HeroRing flattens the same groups, so the arrows follow the order of
 * the list. A ring keeps the ids it was made with and has to be made anew when a hero changes
 * group. SkillStep finds the cost of the next skill level and what stands in its way, while
 * skillFactsAt() sets a skill's figures at one level against the first and the highest.
 */
#include "client/army/heroes/hero_facts.h"

#include "base/text.h"
#include "client/battle/rules/skills/status.h"
#include "client/player/game_user.h"
#include "client/rules/number_text.h"
#include "client/rules/prices.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "client/tables/config_heroes.h"
#include "client/tables/current.h"
#include "client/tables/rows/status_row.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

void append(HeroGroup& group, const Value::Items& rows)
{
    for (const Value& row : rows)
        group.ids.push_back(row["id"].toInt());
}

/// Cut, not rounded, to two decimals; 0.18 x 100 is a hair below 18.
std::string cutText(double number) { return numberText(std::floor(number * 100 + 1e-6) / 100); }

struct StatusWording {
    std::string_view attr;
    int raising, lowering; // keys
    bool isShare;
};
constexpr StatusWording statusWordings[] = {
    {"speed", 3124, 3125, true},  {"actionCD", 3126, 3127, true}, {"hp", 3128, 3129, false},
    {"attack", 3130, 3131, true}, {"ref", 3132, 3132, false},     {"def", 3133, 3134, false},
    {"def1", 3133, 3134, true},
};

StatusWording wordingOf(const std::string& attr)
{
    // An attribute that is not in the table still gets a line: the general text 2279 for both
    // directions, and no percent sign.
    const auto known = std::ranges::find(statusWordings, attr, &StatusWording::attr);
    return known == std::end(statusWordings) ? StatusWording{"", 2279, 2279, false} : *known;
}

} // namespace

HeroModel currentHero(int64_t id)
{
    // A hero the player does not own comes as a model made from the id alone; the panels tell the
    // two apart by level 0.
    const record::Hero owned = ownPlayer().getHeroInfo(id);
    return owned ? *owned : HeroModel(id);
}

std::vector<HeroGroup> heroGroups(bool forAltar)
{
    const ConfigHelp::HeroList list = ConfigHelp::getHeroList();
    // Group 0 holds the owned heroes and group 1 the missing ones. Awake heroes are left out when
    // one is being chosen for an altar.
    std::vector<HeroGroup> groups{{forAltar ? "hero_list_1000" : "hero_list_1001"}, {3097}};
    if (!forAltar)
        append(groups[0], list.awake);
    append(groups[0], list.asleep);
    append(groups[1], list.missing);
    // Comes last, because the lines above reach the groups by index and need both of them in
    // place.
    std::erase_if(groups, [](const HeroGroup& group) { return group.ids.empty(); });
    return groups;
}

HeroRing::HeroRing(bool forAltar)
{
    for (const HeroGroup& group : heroGroups(forAltar))
        ids_.insert(ids_.end(), group.ids.begin(), group.ids.end());
}

int64_t HeroRing::neighbour(int64_t id, int by) const
{
    const auto here = std::ranges::find(ids_, id);
    // An id that is not in the ring leads to the first hero; an empty ring gives back the id it
    // was asked about.
    if (here == ids_.end())
        return ids_.empty() ? id : ids_.front();
    // The size is added before the remainder is taken, as that would be negative for a step back
    // from the start: with five ids, index 0 and -1 give 4 % 5 = 4, and index 4 and 1 give 10 % 5
    // = 0.
    return ids_[static_cast<size_t>((here - ids_.begin() + by + std::ssize(ids_)) % std::ssize(ids_))];
}

std::span<const HeroStat> heroStats()
{
    // Static, so the span stays valid after the return. Pointers to members let one loop read the
    // same figure from several heroes, as the level-up effect does for before and after.
    static constexpr HeroStat stats[] = {
        {"btn_cure.png", 2180, &HeroValues::hp},
        {"btn_qiecuo.png", 2179, &HeroValues::attack},
        {"btn_set_defense.png", 2181, &HeroValues::def},
        {"com0_addat_shengminghuifu.png", 2183, &HeroValues::regeneration, true}};
    return stats;
}

std::string regenerationUnit()
{
    const double seconds = tableOf<StatusRow>().at(battle::regenerationStatus).span.at(0);
    return concat("/", numberText(seconds), " ", getTipStr(1146));
}

std::vector<HeroFact> attributesOf(const HeroValues& hero)
{
    return {
        {"btn_cure.png", getTipStr(2180), withThousands(hero.hp())},
        {"btn_qiecuo.png", getTipStr(2179), withThousands(hero.attack())},
        {"btn_set_defense.png", getTipStr(2181), withThousands(hero.def())},
        {"icon_time.png", getTipStr(2186), formatText("%.2f", hero.attack_speed()) + getTipStr(3318)},
        {"com0_addat_ys.png", getTipStr(2182), cutText(hero.speed())},
        {"com0_addat_bj.png", getTipStr(2188), cutText(hero.bombRate() * 100) + "%"},
        {"com0_addat_ft.png", getTipStr(2187), cutText(hero.bomb() * 100) + "%"},
        {"com0_addat_shecheng.png", getTipStr(2960), hero.attackArea()},
        {"com0_addat_shengminghuifu.png", getTipStr(2183), concat(hero.regeneration(), regenerationUnit())},
    };
}

SkillStep::SkillStep(const HeroValues& hero, const SkillModel& skill)
{
    // The cap keeps the lookup inside the table: with a top of 10, level 3 asks for level 4 at
    // index 3, and level 10 asks again for level 10 at index 9.
    const int64_t top = globals().SKILL_MAX_LEVEL, next = std::min(skill.getLevel() + 1, top);
    const Upgrade upgrade = skillUpgradeOf(hero.getConfigHandle(), skill.index, next - 1);
    need = Requirement(upgrade.price);
    exp = upgrade.exp;
    heroLevel = atLevel(hero.getConfigHandle().skill_up.limit_lv, next);
    // The first obstacle that applies is the one reported, so a skill at its maximum does not ask
    // for a higher hero. If none applies, the state keeps its initial value.
    if (hero.getLevel() == 0)
        state = HeroMissing;
    else if (skill.getLevel() >= top)
        state = AtMaximum;
    else if (heroLevel > hero.getLevel())
        state = HeroTooLow;
}

std::vector<SkillFact> skillFactsAt(const SkillModel& skill, int64_t level)
{
    std::vector<SkillFact> facts;
    const auto addGrowing = [&](int title, const auto& figureAt, const std::string& unit = {}) {
        // Only the size is shown. Whether the figure raises or lowers is told by the title, which
        // the caller picks from the sign.
        const auto at = [&](int64_t asked) { return std::abs(static_cast<double>(figureAt(asked))); };
        const double first = at(1), now = at(level), last = at(globals().SKILL_MAX_LEVEL);
        // A figure that is 0 at level 1, or no different at the highest level, gets no line.
        if (first == 0 || last == first)
            return;
        const auto text = [&](double number) { return numberText(toTwoDecimals(number)) + unit; };
        // With 10 at level 1, 16 now and 20 at the top, this gives "10", "+6", "16" and a share of
        // 0.8. The larger end is the divisor, so a figure that shrinks from 8 to 4 is measured
        // against 8.
        facts.push_back({getTipStr(title), text(first), now == first ? "" : "+" + text(std::abs(now - first)),
                         text(now), now / std::max(first, last)});
    };
    const auto value = [&](int64_t asked) { return skill.value(asked); };
    // This kind has just these two figures and returns before the status and the duration are
    // looked at.
    if (skill.isZhaoHuan()) {
        addGrowing(3120, value);
        addGrowing(3121, [&](int64_t asked) { return skill.getZhaoHuanSoldiersLv(asked); });
        return facts;
    }
    // Rounding up comes before the sign test: -0.5 becomes zero and takes 3122, while -1.5 becomes
    // -1 and takes 3123.
    addGrowing(std::ceil(skill.value(1)) < 0 ? 3123 : 3122, value);
    const StatusWording status = wordingOf(skill.getStatusType());
    // The sign at level 1 picks the wording for all levels. A share is stored as a fraction, so
    // 0.15 is shown as 15%.
    addGrowing(
        skill.svalue_real(1) > 0 ? status.raising : status.lowering,
        [&](int64_t asked) { return skill.svalue_real(asked) * (status.isShare ? 100 : 1); },
        status.isShare ? "%" : "");
    addGrowing(
        2911, [&](int64_t asked) { return Value(skill.time(asked)).toReal(); }, getTipStr(1146));
    return facts;
}

} // namespace qv
