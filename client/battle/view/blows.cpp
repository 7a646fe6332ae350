/*
 * Plays the effects that a unit's action row names for the start of an attack and for the strike.
 * An empty name means that there is none. Effects on an avatar move with the unit, those on the
 * floor stay where they began, and the directions of the units decide which way an effect is
 * mirrored.
 */
#include "client/battle/view/blows.h"

#include "client/battle/rules/unit.h"
#include "client/battle/view/fight_item_view.h"
#include "client/tables/rows/action_row.h"
#include "engine/anim/figure.h"

namespace qv
{

namespace
{

Point pointOf(double x, double y) { return {static_cast<float>(x), static_cast<float>(y)}; }

} // namespace

void showWindUp(const battle::Unit& unit, FightItemView& view, Node& floor)
{
    const WindUp& look = unit.action->aVisual1;
    const WindUpPlace& place = unit.action->attackPos1;
    const auto speed = static_cast<float>(unit.avatarSpeed);
    if (!look.onUnit.empty()) {
        Node& avatar = view.avatar();
        // The effect starts later, so the speed is copied, while `look` and `place` are references
        // into the action row and must outlive the delay.
        avatar.after(place.delay, [&avatar, &look, &place, speed] {
            Figure& effect = playEffect(avatar, look.onUnit, pointOf(place.x, place.y), 1);
            effect.setScale(static_cast<float>(look.scale));
            effect.setSpeed(speed);
        });
    }
    if (!look.onFloor.empty()) {
        const auto ahead = static_cast<float>(directionOf(unit.award));
        // The sideways offset turns with the unit; a timeline effect starts right at the feet.
        const Point offset = look.isTimeline ? Point{} : pointOf(ahead * place.x, place.y);
        Figure& effect = playEffect(floor, look.onFloor, unit.feet() + offset, 2000);
        effect.setScale(ahead, 1);
        effect.setSpeed(speed);
    }
}

void showBlow(const battle::Unit& unit, const battle::Unit& target, FightItemView& targetView)
{
    const ActionRow& row = *unit.action;
    // Effects are drawn for a blow that goes to the right, and the avatar may be mirrored.
    const auto way = static_cast<float>(directionOf(unit.award) * directionOf(target.award));
    // If the striker faces right and the target left, `way` is -1, which undoes the avatar's
    // mirroring.
    if (!row.aVisual3.name.empty()) {
        // Heroes and fliers are struck 25.5 higher, unless the row sets `beHitPosY`.
        const bool isHigh = (target.isHero() || target.fly) && !row.beHitPosY;
        const Point at = pointOf(row.attackPos3.x, row.attackPos3.y + (isHigh ? 25.5 : 0));
        const auto scale = static_cast<float>(row.aVisual3.scale);
        playEffect(targetView.avatar(), row.aVisual3.name, at, 1).setScale(way * scale, scale);
    }
    if (const HitUnder& under = row.aVisual3_under; !under.name.empty())
        playEffect(targetView.avatar(), under.name, pointOf(under.x, under.y), -1).setScale(way, 1);
}

} // namespace qv
