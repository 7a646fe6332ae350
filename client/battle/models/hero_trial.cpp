/*
 * Turns the server's answer about a tower floor into lent heroes and items, and works out which of
 * the player's own heroes can still fight there. The constructor reads the lent things once and
 * notes the running season; takeRevivals fills the two tables of the fallen and can be called
 * again with a later answer. isHeroTownHeroLive judges a hero by both tables together, and
 * onRebornHeroHandle moves him on in them when his wait is over.
 */
#include "client/battle/models/hero_trial.h"

#include "client/battle/models/opponent.h"
#include "client/modes/models/hero_town_model.h"
#include "client/player/record/reading.h"
#include "client/runtime/session/globals.h"

#include <algorithm>

namespace qv
{

namespace
{

std::shared_ptr<HeroModel> lentHero(const HeroValues& values)
{
    auto hero = std::make_shared<HeroModel>(values.getId());
    // Assigns the HeroValues part alone; what HeroModel adds keeps the state that its constructor
    // gave it.
    static_cast<HeroValues&>(*hero) = values;
    hero->setIsHeroTown(true);
    return hero;
}

/// Unlike counts, these may be below 0.
std::map<int64_t, int64_t> readByHero(const Value& table)
{
    std::map<int64_t, int64_t> numbers;
    for (const auto& [hero, number] : record::entriesOf(table))
        numbers[checkint(hero)] = checkint(number);
    return numbers;
}

} // namespace

HeroTrial::HeroTrial(const Value& answer) : seasonSign_(HeroTownModel::getInstance().getSeasonSign())
{
    for (const auto& [id, values] : readHeroEntries(answer["trial_heroes"]))
        heroes_[id] = lentHero(values);
    for (const auto& [id, count] : record::readCounts(answer["trial_battle_items"]))
        items_.emplace_back(id, count).setIsHeroTown(true);
    takeRevivals(answer);
}

std::shared_ptr<HeroModel> HeroTrial::getTrialHeroesHandle(int64_t id) const
{
    const auto hero = heroes_.find(id);
    return hero == heroes_.end() ? nullptr : hero->second;
}

int64_t HeroTrial::getTrialHeroLevel(int64_t id) const
{
    const auto hero = getTrialHeroesHandle(id);
    return hero ? hero->getLevel() : 1;
}

int64_t HeroTrial::getTrialBattleItemNum(int64_t id) const
{
    const auto item = std::ranges::find(items_, Value(id), &ItemModel::getId);
    return item == items_.end() ? 0 : item->getItemNum();
}

bool HeroTrial::isTrialHeroInEmbattle(int64_t id) const { return std::ranges::count(placedHeroes_, id) > 0; }

bool HeroTrial::isTrialInBattleItems(int64_t id) const { return std::ranges::count(carriedItems_, id) > 0; }

HeroTrial::Life HeroTrial::isHeroTownHeroLive(int64_t id) const
{
    // A hero must stand in both tables to count as fallen; one that is named in a single table is
    // alive.
    if (!deadUntil_.contains(id) || !comesBack_.contains(id))
        return {};
    const int64_t until = deadUntil_.at(id);
    if (until == deadForGood)
        return {.isAlive = false, .secondsLeft = deadForGood};
    // The last second still counts as dead, with 0 seconds left, so callers must look at isAlive
    // and not at secondsLeft alone.
    if (until > 0 && until >= SERVERTIME())
        return {.isAlive = false, .secondsLeft = until - SERVERTIME()};
    return {};
}

void HeroTrial::onRebornHeroHandle(int64_t id)
{
    if (!deadUntil_.contains(id) || !comesBack_.contains(id) || deadUntil_.at(id) <= 0)
        return;
    // The exchange uses up the one return: 1 becomes 0 and the hero lives again, while a hero
    // already at 0 gets deadForGood.
    if (std::exchange(comesBack_[id], 0) == 1)
        deadUntil_.erase(id);
    else
        deadUntil_[id] = deadForGood;
}

void HeroTrial::takeRevivals(const Value& answer)
{
    deadUntil_ = readByHero(answer["trial_heroes_die"]);
    comesBack_ = readByHero(answer["trial_heroes_reborn"]);
}

bool HeroTrial::isSameSeason() const { return HeroTownModel::getInstance().getSeasonSign() == seasonSign_; }

} // namespace qv
