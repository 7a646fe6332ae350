/*
 * Builds the two defenders of a helped city from two sources: names, portraits, levels and buffs
 * come mainly from the server's row, uids and armies from the city's own record. The constructor
 * puts them in fighting order, and the header's overrides answer for the one at `turn_`. As that
 * order varies, the methods below find a defender by uid and not by position.
 */
#include "client/battle/models/set_repeat_world.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/runtime/session/globals.h"

#include <algorithm>

namespace qv
{

namespace
{

Opponent helperOf(const Value& info, const GameUser& city)
{
    return {.uid = city.getHelperId(),
            .name = record::readText(info["helper_name"]),
            .portrait = record::readName(info["helper_portrait"]),
            .level = figureOf(info["helper_level"]),
            .buffs = readBuffs(info["helper_buff"]),
            .army = city.getHelper().army,
            .heroes = readHeroEntries(info["helper_heroes"]),
            .soldierLevels = readSoldierLevels(info["helper_soldier_level"])};
}

// A name missing from the row is taken from the city's record, and so is a level that is not
// positive: `owner_level` 0 in a city of level 12 gives 12.
Opponent ownerOf(const Value& info, const GameUser& city)
{
    return {.uid = city.getUid(),
            .name = info.has("owner_name") ? record::readText(info["owner_name"]) : city.getName(),
            .portrait = record::readName(info["portrait"]),
            .level = figureOf(info["owner_level"]) > 0 ? figureOf(info["owner_level"]) : city.getLevel(),
            .buffs = readBuffs(info["owner_buff"]),
            .army = city.getDefArmy(),
            .heroes = readHeroEntries(city.ownerheroes, city.others_equips),
            .soldierLevels = city.ownerSoldierLv};
}

} // namespace

SetRepeatWorldO::SetRepeatWorldO(const Value& info, const std::shared_ptr<GameUser>& city, int64_t overTime)
    : setFightWorld(TYPE_HELPER, {}, city),
      fightUsers_{ownerOf(info, *city), helperOf(info, *city)},
      ownerName_(record::readText(info["owner_name"])),
      overTime_(overTime)
{
    // The array starts as owner, helper. Any first uid but the owner's swaps the two; without
    // `helper_order` the owner fights first.
    if (info.has("helper_order") && info["helper_order"][0].toText() != city->getUid())
        std::ranges::reverse(fightUsers_);
}

int64_t SetRepeatWorldO::maxHp() const { return city().owner_maxHp; }

Army SetRepeatWorldO::getMyArmy() const
{
    const auto own = std::ranges::find(fightUsers_, UID(), &Opponent::uid);
    return own == fightUsers_.end() ? Army() : own->army;
}

void SetRepeatWorldO::saveRrefreshData()
{
    for (Opponent& defender : fightUsers_)
        if (isMyHome && defender.uid == UID())
            defender.army = ownPlayer().getDefArmy();
}

} // namespace qv
