/*
 * Deals the potions and scrolls of the player's bar and carries out the command to use one. A
 * potion puts its statuses on units at once, while a scroll becomes a cast through start() and
 * goes on in later steps. Both take along the relic bonus that was stored for the item.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/aim.h"
#include "client/battle/rules/skills/skill_item.h"
#include "client/battle/rules/skills/skills.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/rows/item_row.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

constexpr int slotsOfAKind = 2;

} // namespace

void Skills::dealItems()
{
    const BattleStart& start = world_.start();
    if (start.kind == TYPE_ACTIVE_1)
        return;
    for (const bool isScroll : {false, true}) {
        // In these modes the bar holds scrolls only.
        if (!isScroll && isDefMode(start.kind))
            continue;
        int slots = 0;
        for (const Carried& carried : start.items) {
            const ItemRow& row = rowOrBlank<ItemRow>(carried.id);
            const bool isDealt = std::ranges::count(hand_.items, carried.id, &ItemSlot::item) > 0;
            // The order of the tests matters: `slots` goes up only for an item of the right kind
            // that is not on the bar yet. A third potion is left out, and a second stack of a
            // dealt item is dropped together with its count.
            if (row.itemType_2 != (isScroll ? "skill" : "buff") || isDealt || slots++ >= slotsOfAKind)
                continue;
            hand_.items.push_back({.item = carried.id,
                                   .skill = static_cast<int>(row.skill_id),
                                   .isScroll = isScroll,
                                   .count = carried.count,
                                   .cd = static_cast<double>(row.cd)});
        }
    }
}

std::optional<TrialBonus> Skills::relicOf(int item) const
{
    const auto found = heroTownBuff_.find(item);
    return found == heroTownBuff_.end() ? std::nullopt : std::optional(found->second);
}

void Skills::drink(const ItemSlot& potion)
{
    const SkillModel skill(potion.skill, 1);
    for (const Unit* unit : world_.units()) {
        // The player's side is passed as the caster's, so the skill's own target rules decide who
        // gets the statuses.
        if (!canHit(skill.getConfig(), world_.playerSide(), *unit))
            continue;
        for (const StatusModel& status : skill.getStatusModel())
            world_.unit(unit->serial)
                ->addStatus(
                    {.id = static_cast<int>(status.getId()), .trial = relicOf(potion.item), .force = true});
    }
}

Result<void> Skills::obey(const UseItem& command)
{
    const auto slot = std::ranges::find(hand_.items, command.item, &ItemSlot::item);
    // Checked before anything changes, so a refused command costs no use and starts no rest.
    if (world_.outcome() || slot == hand_.items.end() || !slot->isReady())
        return fail("this item cannot be used now");

    --slot->count;
    // After the last use there is no rest, as a count of 0 already blocks the slot. Uses that a
    // relic adds later can then be played at once.
    slot->cooldown = slot->count > 0 ? slot->cd : 0;
    world_.emit(ItemUsed{slot->item, slot->skill, slot->isScroll, slot->isScroll ? command.point : Point{}});
    if (slot->isScroll)
        start({.skill = slot->skill,
               .side = world_.playerSide(),
               .point = command.point,
               .marked = command.marked,
               .trial = relicOf(slot->item)});
    else
        drink(*slot);
    return {};
}

} // namespace qv::battle
