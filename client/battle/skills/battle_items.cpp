/*
 * Works out which items the player takes into a battle and how often each can be used, and reports
 * their use. Both ways ask isLent(), so an item that the trial lends is counted from the trial's
 * stock and reported as lent, not as the player's own.
 */
#include "client/battle/skills/battle_items.h"

#include "client/battle/models/battle_model.h"
#include "client/battle/models/set_fight_world.h"
#include "client/player/game_user.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/rows/item_row.h"

#include <algorithm>

namespace qv
{
namespace
{

bool isLent(const setFightWorld& setup, int64_t itemId)
{
    return setup.isHT() && setup.trial.isTrialInBattleItems(itemId);
}

int getCanUseNum(const setFightWorld& setup, int64_t itemId)
{
    const int64_t owned =
        isLent(setup, itemId) ? setup.trial.getTrialBattleItemNum(itemId) : ownPlayer().getItemNum(itemId);
    // The smaller of stock and the row's limit: 7 owned with a limit of 3 gives 3, and 2 owned
    // gives 2. Compared in 64 bits before narrowing.
    return owned > 0 ? static_cast<int>(std::min<int64_t>(owned, rowOrBlank<ItemRow>(itemId).time)) : 0;
}

} // namespace

std::vector<battle::Carried> carriedItems(const setFightWorld& setup)
{
    std::vector<battle::Carried> carried;
    if (setup.isActive1() || setup.isTutorial())
        return carried;
    // Keeps the formation's order and leaves out whatever has no use left.
    for (const int64_t id : ownPlayer().getAtkFormation(ownPlayer().getAtkEmbattleArmyList().cur).buff)
        if (const int count = getCanUseNum(setup, id); count > 0)
            carried.push_back({static_cast<int>(id), count});
    return carried;
}

void serGoodsNum(const setFightWorld& setup, int64_t itemId, std::string_view battleId)
{
    if (!setup.isPK())
        BattleModel::requestUseGoods(itemId, battleId, isLent(setup, itemId));
}

} // namespace qv
