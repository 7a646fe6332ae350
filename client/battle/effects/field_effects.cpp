/*
 * Turns the events of the battle rules into what is seen on the field. play() hands each event to
 * the show() for its type, which looks up the table rows by id and then plays casts on the layers,
 * figures on an avatar or marks of a status. A cast comes in two steps: its beginning shows the
 * hero's movement and announces the place, its launch plays the effect itself. Units without a
 * view are passed over. Marks are kept by the unit's serial from their first use until the unit
 * dies.
 */
#include "client/battle/effects/field_effects.h"

#include "client/battle/effects/skill_base.h"
#include "client/battle/rules/skills/cast_timing.h"
#include "client/battle/view/field_view.h"
#include "client/battle/view/fight_item_view.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/effects/status_looks.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/skill_row.h"
#include "client/tables/rows/status_row.h"
#include "engine/anim/figure.h"

namespace qv
{

using battle::Side;
using battle::Unit;

namespace
{

Point pointOf(double x, double y) { return {static_cast<float>(x), static_cast<float>(y)}; }

/// What goes with one of a hero's three movements.
struct OwnVisuals {
    // The references point into the ActionRow, so this must not outlive the row.
    const std::vector<std::string>& timeline;
    double scale;
    const SkillEffect& names;
    const SkillPlace& place;
    const SkillDelay& delay;
};

OwnVisuals ownVisuals(const ActionRow& row, int index)
{
    switch (index) {
    case 2:
        return {row.skill_timeline_2, row.skill_timeline_scale2, row.skill2, row.skillPos2, row.delay2};
    case 3:
        return {row.skill_timeline_3, row.skill_timeline_scale3, row.skill3, row.skillPos3, row.delay3};
    // Any index other than 2 and 3 counts as the first movement.
    default:
        return {row.skill_timeline_1, row.skill_timeline_scale1, row.skill1, row.skillPos1, row.delay1};
    }
}

void showOnCaster(Node& avatar, std::string_view name, const OwnVisuals& own)
{
    Node& figure = avatar.add(makePart(name), 1);
    figure.setPosition(pointOf(own.place.x, own.place.y));
    // A scale of 0 or less counts as not given; taken as it is, it would make the figure vanish or
    // flip.
    figure.setScale(own.scale > 0 ? static_cast<float>(own.scale) : 1);
    const auto remove = [&figure] { figure.remove(); };
    // Without a visible time the figure goes when its animation ends. Otherwise the clock decides:
    // with a wait of 0.5 and 2 visible it is removed after 2.5 seconds, wherever the animation
    // stands.
    if (own.delay.visible <= 0)
        return playPart(figure, 1, 1, remove);
    figure.setVisible(!own.delay.hidesUntilThen);
    figure.after(own.delay.wait, [&figure] {
        figure.setVisible(true);
        playPart(figure, 1);
    });
    figure.after(own.delay.wait + own.delay.visible, remove);
}

} // namespace

CastShow castShowOf(const SkillRow& skill, Point point, Side side)
{
    // `name` is only a view, so the text of the row has to outlive the result.
    CastShow show{.name = skill.visual1,
                  .isClass = skill.zuhe == 1 || skill.zuhe == 3 || skill.visual1 == "range1",
                  .isAttacker = side == Side::attacker,
                  .at = point,
                  .area = battle::castArea(skill, point, side),
                  .hitDelay = battle::hitDelay(skill)};
    if (const battle::LinePath path = battle::linePath(skill); path.speed > 0)
        show.way = [=](double age) { return battle::linePosition(path, point, side, age); };
    return show;
}

void FieldEffects::play(const battle::Event& event)
{
    // The overload is chosen by the type of the event; a type without its own one ends in the
    // empty template.
    std::visit([this](const auto& happened) { show(happened); }, event);
}

void FieldEffects::show(const battle::CastBegan& event)
{
    if (!event.caster)
        return;
    const SkillRow& skill = rowOrBlank<SkillRow>(event.skill);
    doSkillEffects(*event.caster, skill.index);
    // The delay is a factor for a summoning skill, but is added for the others. The runes get the
    // time until the launch, the darkening also that until the hit.
    const double launch = skill.isSummon() ? battle::gatesOpenAt * skill.delay - battle::castClockStart
                                           : battle::launchEvery - battle::castClockStart + skill.delay;
    const CastShow cast = castShowOf(skill, event.point, event.side);
    view_.scenery().darken(launch + cast.hitDelay);
    announceCast(layers(), cast, launch);
    // Shakes at the moment of the hit, so not for skills that summon or that have `_self` set.
    if (!skill._self && !skill.isSummon())
        view_.after(launch + cast.hitDelay, [] { shakeScreen(5); });
}

void FieldEffects::doSkillEffects(const Unit& hero, int index)
{
    Node* avatar = avatarOf(hero);
    if (!avatar)
        return;
    const OwnVisuals own = ownVisuals(*hero.action, index);
    // A timeline replaces everything below, the shaking too. A list that starts with an empty name
    // counts as none.
    if (!own.timeline.empty() && !own.timeline.front().empty())
        return showOnCaster(*avatar, own.timeline.front(), own);

    // Serves as sign of the offset and as mirroring scale, so one place in the table fits both
    // sides: with -1, a floorX of 40 lies 40 to the left of the feet.
    const auto ahead = static_cast<float>(directionOf(hero.award));
    if (!own.names.onUnit.empty())
        showOnCaster(*avatar, own.names.onUnit, own);
    if (!own.names.onFloor.empty())
        playEffect(view_.getFloorLand(), own.names.onFloor,
                   hero.feet() + pointOf(ahead * own.place.floorX, own.place.floorY), 1000)
            .setScale(ahead, 1);
    if (!own.names.underUnit.empty())
        playEffect(*avatar, own.names.underUnit, pointOf(0, own.place.floorX), -1);
    if (!own.names.view.empty())
        playCastEffect(layers(), {.name = own.names.view, .isAttacker = ahead > 0, .at = hero.feet()});
    if (own.names.shakeDelay > 0)
        view_.after(own.names.shakeDelay, [] { shakeScreen(4); });
}

void FieldEffects::show(const battle::CastLaunched& event)
{
    const SkillRow& skill = rowOrBlank<SkillRow>(event.skill);
    if (skill.visual1.empty())
        return;
    CastShow cast = castShowOf(skill, event.point, event.side);
    // castShowOf() knows nothing of the caster, so his feet are added here; without a caster they
    // stay unset.
    if (event.caster)
        cast.caster = event.caster->feet();
    playCastEffect(layers(), cast);
}

void FieldEffects::show(const battle::SkillHit& event)
{
    const std::string& name = rowOrBlank<SkillRow>(event.skill).visual2;
    // Marks exist only for a live unit that has a view. That is why avatarOf() below can be
    // dereferenced without a check: it asks for the same view.
    StatusMarks* marks = name.empty() ? nullptr : marksOf(*event.unit);
    if (!marks)
        return;
    if (findStatusLook(name))
        marks->show(name);
    else // it comes from ahead
        playEffect(*avatarOf(*event.unit), name, {0, event.unit->isHero() ? 70.0f : 25.0f}, 1)
            .setScale(-1, 1);
}

void FieldEffects::show(const battle::SummonMarked& event)
{
    const std::vector<std::string>& names = rowOrBlank<SkillRow>(event.skill).needName;
    const std::string_view gate = names.empty() ? effect::summonGate : names.front();
    // The order follows from y, so the gate is sorted among the units like one of them.
    playEffect(view_.getFightLayer(), gate, event.point, getAttackPriority(event.point.y)).setScale(0.65f);
}

void FieldEffects::show(const battle::ItemUsed& event) { SoundTypeQV::ITEM_SKILL_SOUND(event.skill); }

void FieldEffects::show(const battle::GuardPulsed& event)
{
    // Pulses repeat, so the aura is looked up by name first; otherwise each pulse would put
    // another on top.
    if (Node* avatar = avatarOf(*event.unit); avatar && !avatar->childByName(effect::guardAura))
        playPart(avatar->add(makePart(effect::guardAura), -1), 0);
}

void FieldEffects::show(const battle::StatusApplied& event)
{
    if (StatusMarks* marks = marksOf(*event.unit))
        marks->show(rowOrBlank<StatusRow>(event.status), {event.span, event.remaining, event.fullTime});
}

void FieldEffects::show(const battle::StatusEnded& event)
{
    if (StatusMarks* marks = marksOf(*event.unit))
        marks->end(rowOrBlank<StatusRow>(event.status));
}

void FieldEffects::show(const battle::StatusesHidden& event)
{
    if (StatusMarks* marks = marksOf(*event.unit))
        marks->onHideStatusItems();
}

void FieldEffects::show(const battle::Died& event)
{
    // marksOf() would not do here, as it gives nullptr for a unit that is no longer live. A unit
    // that never had marks has no entry, and nothing happens.
    if (auto marks = marks_.extract(event.unit->serial))
        marks.mapped().onHideStatusItems();
}

EffectLayers FieldEffects::layers() const
{
    return {view_.getFloorLand(), view_.getFightLayer(), view_.getFightLand()};
}

Node* FieldEffects::avatarOf(const Unit& unit) const
{
    FightItemView* view = view_.viewOf(unit.serial);
    return view ? &view->avatar() : nullptr;
}

StatusMarks* FieldEffects::marksOf(const Unit& unit)
{
    FightItemView* view = view_.viewOf(unit.serial);
    if (!view || !unit.isLive())
        return nullptr;
    const StatusMarks::Bearer bearer{view->avatar(), view->barHeight(), unit.numTilesX, unit.numTilesY};
    // Only the first call for a serial creates the marks; later ones get the same entry, still
    // with its first bearer. The pointer stays valid while other units come and go, as std::map
    // does not move its entries.
    return &marks_.try_emplace(unit.serial, bearer).first->second;
}

} // namespace qv
