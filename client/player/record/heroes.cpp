/*
 * Builds hero models from the server's rows and places each on the altar that its building id
 * names. The map and the altar share one model, so a change made through either shows in both.
 * Equipment moves out of the store into the model, and ids not found there are skipped, so the
 * store must be filled before the rows are read. The buildings must stand by then too, or a hero
 * reaches no altar.
 */
#include "client/player/record/heroes.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"

#include <algorithm>

namespace qv::record
{

Hero Heroes::getHeroInfo(int64_t id) const { return entryOr(heroInfo_, id); }

// The map is a copy, but its models are the shared ones.
std::map<int64_t, Hero> Heroes::getCanUseHeroInfo() const
{
    std::map<int64_t, Hero> awake = heroInfo_;
    std::erase_if(awake, [](const auto& hero) { return hero.second->isDeadSleep(); });
    return awake;
}

std::vector<int64_t> Heroes::getHeroList(bool includeDead) const
{
    std::vector<int64_t> ids;
    for (const auto& [id, hero] : heroInfo_)
        if (user().getBuildByBid(hero->getBid()) && (includeDead || hero->checkIsLive()))
            ids.push_back(id);
    // Heroes of equal strength stay in ascending order of id, because the sort is stable and the
    // map gave them in that order.
    std::ranges::stable_sort(ids, std::greater(),
                             [this](int64_t id) { return heroInfo_.at(id)->zhandouli(); });
    return ids;
}

int64_t Heroes::getHeroLevel(int64_t id) const
{
    const Hero hero = getHeroInfo(id);
    return hero ? hero->getLevel() : 0;
}

// Without a heroId, the hero with the lowest id among those that have the skill decides, not the
// one with the highest level.
std::optional<int64_t> Heroes::getSkillLevel(int64_t skill, std::optional<int64_t> heroId) const
{
    for (const auto& [id, hero] : heroInfo_)
        if (const auto level = hero->getSkillLevel(skill); level && heroId.value_or(id) == id)
            return level;
    return {};
}

bool Heroes::checkHeroIsInTeam(int64_t id) const { return holds(user().getDefArmy(), id); }

bool Heroes::checkHeroIsInFree() const
{
    return std::ranges::any_of(heroInfo_, [this](const auto& hero) {
        return !checkHeroIsInTeam(hero.first) && !user().checkHeroIsInFourWar(hero.first).isPosted;
    });
}

// Quiet, so that filling the altars does not announce each hero as a new one.
void Heroes::initHeroModel(const Value& rows)
{
    heroes_ = rows;
    heroInfo_.clear();
    addHeroes(rows, true);
}

void Heroes::updateHeroes(const Value& rows) { addHeroes(rows, false); }

void Heroes::addHeroes(const Value& rows, bool quiet)
{
    // A hero that the table lacks is skipped before his equipment is taken, so those pieces stay
    // in the store.
    for (const auto& [key, row] : entriesOf(rows))
        if (const int64_t id = checkint(row["hid"]); tableOf<HeroRow>().find(id))
            addHeroStatue(std::make_shared<HeroModel>(id, row, getEquipmentsObj(row["equipment"])), quiet);
}

void Heroes::addHeroStatue(Hero hero, bool quiet)
{
    heroInfo_[hero->getId()] = hero;
    const Building altar = user().getBuildByBid(hero->getBid());
    if (!altar)
        return;
    // Must be read before setHero, after which the altar would already name this hero. A new model
    // of the same hero thus replaces the old one without an event.
    const bool isNewThere = altar->getHid() != hero->getId();
    altar->setHero(hero);
    if (isNewThere && !quiet && user().isMine())
        announceWithUid(GameEvent::EVENT_QV_ADD_HERO, Value::map({{"bid", hero->getBid().value()}}));
}

void Heroes::upGradeSkill(int64_t heroId, int64_t skillId)
{
    if (const Hero hero = getHeroInfo(heroId))
        if (SkillModel* skill = hero->getSkillModel(skillId))
            skill->upGrade();
}

void Heroes::setHeroPos(int64_t id, const std::string& cityUid)
{
    if (const Hero hero = getHeroInfo(id))
        hero->setHeroPos(cityUid);
}

void Heroes::setHeroShare(const Value& heroes) { hero_share_ = readNumbers(heroes); }

void Heroes::setHeroChangeResetTime(int64_t time)
{
    hero_change_reset_time_ = time;
    announce(GameEvent::EVENT_HERO_CHANGE_RESET_TIME);
}

const Equipment* Heroes::getEquipModel(int64_t id) const
{
    const auto found = equips_.find(id);
    return found == equips_.end() ? nullptr : &found->second;
}

// A piece whose eid is already stored is left as it was, since emplace does not overwrite.
void Heroes::addEquip(const Equipment& piece) { equips_.emplace(piece.eid, piece); }

std::optional<Equipment> Heroes::getHeroEquip(int64_t id)
{
    const auto taken = equips_.extract(id);
    return taken ? std::optional(taken.mapped()) : std::nullopt;
}

std::vector<Equipment> Heroes::getEquipmentsObj(const Value& ids)
{
    std::vector<Equipment> pieces;
    for (const int64_t id : readNumbers(ids))
        if (const auto piece = getHeroEquip(id))
            pieces.push_back(*piece);
    return pieces;
}

} // namespace qv::record
