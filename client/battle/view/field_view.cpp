/*
 * Turns the events of a battle's rules into pictures and sounds. init() builds the scenery, three
 * layers and the views of the units already placed; load() fetches sheets and sounds; play() then
 * runs once after each step of the field. It hands each event to the overload of State::show()
 * that fits and to the skill effects, and ends with follow(), which settles what no event tells.
 * Views are found by a unit's serial, and the reference to one goes empty once the view has left,
 * so the handlers test it before use.
 */
#include "client/battle/view/field_view.h"

#include "base/random.h"
#include "client/battle/effects/field_effects.h"
#include "client/battle/rules/field.h"
#include "client/battle/view/battle_assets.h"
#include "client/battle/view/blows.h"
#include "client/battle/view/fight_item_view.h"
#include "client/battle/view/flight.h"
#include "client/battle/view/floating_numbers.h"
#include "client/battle/view/voices.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/sound/load_sound.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/effects/effect_needs.h"
#include "client/tables/rows/action_row.h"
#include "engine/anim/figure.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

namespace qv
{

using battle::Clip;
using battle::Side;
using battle::Unit;

namespace
{

// These serve as z inside the scenery, above its grove at -1 and below its foreground at 10000, so
// the bushes cover the units.
enum Depth { Floor, Units, Air, Numbers };

constexpr int sheetsInAStep = 3;
constexpr int stepsUntilStanding = 4;                // of one who would walk and cannot
constexpr float slowestWings = 40;                   // as a pace
constexpr float bossStride = 70;                     // pixels from one of his heavy steps to the next
constexpr double untilLying = 0.45, untilGone = 0.6; // seconds from dying, and from having fallen

} // namespace

struct FieldView::State {
    /// A unit's view, and what it takes to make its feet follow the rules.
    struct Shown {
        Ref<FightItemView> view;
        bool hasWalked = false; // in this step
        int stepsStill = 0;
        float sinceFootfall = 0; // pixels
        bool strong = false;
        double avatarSpeed = 1;
    };

    // Held by reference: the field must outlive the calls that read it.
    const battle::Field& field;
    FieldPlace place;
    FieldEffects effects;
    FieldScenery* scenery = nullptr;
    Node *floor = nullptr, *units = nullptr, *air = nullptr;
    FloatingNumbers* numbers = nullptr; // nothing when the player has switched them off
    std::vector<Shown> shown;           // by serial
    NodeRef gateDust[2];
    Voices voices;
    double now = 0;
    const bool showsAttacks = !theStore().flag("is_close_layout_action"); // their missiles and hit effects

    // The serial is the index, so views must be added in the order of serials. A serial that was
    // never placed makes at() throw.
    Shown& of(const Unit& unit) { return shown.at(static_cast<size_t>(unit.serial)); }

    void show(const battle::Placed& event)
    {
        const Unit& unit = *event.unit;
        // init() has already shown the units of the start, and their own events may still arrive.
        // With 10 views, serial 9 is skipped and serial 10 is added.
        if (static_cast<size_t>(unit.serial) < shown.size())
            return; // it was there before the view
        FightItemView& view = units->add(create<FightItemView>(lookOf(unit, field)), unit.drawOrder);
        view.setPosition(unit.position);
        view.setVisible(unit.isLive());
        shown.push_back({view});
        // What a building sends out fades in; the rest stands there at once.
        if (event.by && event.by->isDefBuild()) {
            view.setOpacity(0);
            view.run(action::fadeIn(0.25));
        }
    }

    void show(const battle::Moved& event)
    {
        const Unit& unit = *event.unit;
        Shown& one = of(unit);
        if (!one.view)
            return;
        // Measured from where the view still stands, so it must be taken before the view is moved.
        const float way = std::abs(unit.position.x - one.view->position().x);
        one.view->setPosition(unit.position);
        // A push moves the unit without counting as a walk, so follow() sees it as standing still
        // and its legs do not run.
        if (event.isKnockedBack)
            return;
        one.hasWalked = true;
        // Way per step becomes pixels a second, the measure that setPace() expects. Wings keep
        // beating at 40 or more, however slowly the flier advances.
        const float pace = way * battle::stepsPerSecond;
        one.view->setPace(unit.fly ? std::max(pace, slowestWings) : pace);
        // The way adds up over steps, and the sound comes each time 70 pixels are full. What
        // exceeds 70 is dropped, not carried over.
        if (unit.isActiveBoss() && (one.sinceFootfall += way) >= bossStride) {
            one.sinceFootfall = 0;
            voices.begins(unit.id, Clip::walk, now);
        }
    }

    void show(const battle::ClipBegan& event)
    {
        const Unit& unit = *event.unit;
        const auto& view = of(unit).view;
        if (!view || event.clip == Clip::walk) // see follow()
            return;
        // A crowd that cheers or breathes in step looks like a machine.
        const double own = loops(event.clip) ? 0.75 + 0.06 * (unit.serial * 5 % 7) : 1 / unit.avatarSpeed;
        view->avatarState(nameOf(event.clip), clipSeconds(event.clip, unit) * own);
        voices.begins(unit.id, event.clip, now);
    }

    void show(const battle::Turned& event)
    {
        if (const auto& view = of(*event.unit).view)
            view->setAward(event.unit->award == Side::attacker);
    }

    void show(const battle::Died& event)
    {
        const Unit& unit = *event.unit;
        const auto& view = of(unit).view;
        // A building has no fall of its own; its ruin and the shock come with the event Fell.
        if (!view || unit.isDefBuild())
            return;
        if (!unit.action->dyingAction.empty())
            playEffect(view->avatar(), unit.action->dyingAction, {}, 1);
        Node& avatar = view->avatar();
        avatar.after(untilLying, [&avatar, size = unit.isGridsOne() ? 1.0f : 1.6f] {
            playEffect(avatar, effect::fallDust, {}, -1).setScale(size);
        });
    }

    void show(const battle::Fell& event)
    {
        const Unit& unit = *event.unit;
        const auto& view = of(unit).view;
        if (!view)
            return;
        view->onDyingHandle();
        // The view's own fades and its hiding are over after 0.5 seconds, so removal at 0.6 cuts
        // nothing off.
        view->run(action::sequence(action::delay(untilGone), action::removeSelf()));
        if (!unit.isDefBuild())
            return;
        // Put into the layer and not on the view, which is about to go. The same draw order keeps
        // the ruin where the building stood among its neighbours.
        playEffect(*units, effect::ruin, unit.feet(), unit.drawOrder);
        GameEvent::dispatchEvent(GameEvent::GAME_QV_SHOCK_SCREEN, Value::map({{"etype", 1}}));
        SoundTypeQV::EFFECT(SoundTypeQV::sec52);
    }

    void show(const battle::Launched& event)
    {
        if (const auto& view = of(*event.unit).view)
            showWindUp(*event.unit, *view, *floor);
    }

    void show(const battle::FlightBegan& event)
    {
        if (showsAttacks)
            showFlight(*units, *event.unit, *event.target, event.seconds);
    }

    void show(const battle::Struck& event)
    {
        // The blow is drawn at the target's view and needs it, but the sound below is heard even
        // when the target has gone.
        if (const auto& view = of(*event.target).view; view && showsAttacks)
            showBlow(*event.unit, *event.target, *view);
        if (!event.isSplash)
            voices.lands(event.unit->id, now);
    }

    void show(const battle::Flinched& event)
    {
        if (event.unit->isWall())
            onWallAttackedHandle(*event.unit);
        else if (const auto& view = of(*event.unit).view)
            view->attacedToShake();
    }

    void show(const battle::Hit& event)
    {
        const Unit& unit = *event.unit;
        if (numbers)
            numbers->show(event);
        if (event.kind == battle::Hit::Kind::crit)
            playEffect(*air, effect::criticalHit, unit.feet() + Point{0, unit.isHero() ? 46.0f : 24.0f});
    }

    void show(const battle::HpChanged& event)
    {
        const Unit& unit = *event.unit;
        // A unit without hit points would divide by zero here.
        if (const auto& view = of(unit).view; view && unit.maxHP > 0)
            view->setHp(static_cast<float>(event.hp) / static_cast<float>(unit.maxHP), !event.showsBar);
    }

    /// What only the host and the bars care for.
    void show(const auto&) {}

    void onWallAttackedHandle(const Unit& wall)
    {
        const bool attackers = wall.trueAward == Side::attacker;
        NodeRef& dust = gateDust[attackers ? 0 : 1];
        // One cloud at a time for each gate: while it lives, further blows add neither dust nor
        // shaking.
        if (dust)
            return;
        // The cloud is scattered from 50 below to 100 above the wall's own place, then kept inside
        // the height of the field.
        const float y = wall.position.y + static_cast<float>(theRandom().whole(-50, 100));
        const Point at{wall.position.x + (attackers ? gridCW : 0),
                       std::clamp<float>(y, 0, battle::fieldHeight)};
        dust = playEffect(*air, effect::gateDust, at);
        dust->setScale(attackers ? -1.0f : 1.0f, 1);
        scenery->shakeGate(attackers);
    }

    /// What changes without an event. Its legs go only while it gets ahead, whatever it would like to do.
    void follow(const Unit& unit, Shown& one)
    {
        FightItemView& view = *one.view;
        const std::string_view clip = view.clip();
        // The mark is read and cleared in one go, so it speaks for this step alone.
        if (std::exchange(one.hasWalked, false)) {
            one.stepsStill = 0;
            // Only a standing unit starts to walk; an attack or a cheer under way is not cut
            // short.
            if (clip == "stop")
                view.avatarState("walk");
        } else if (clip == "walk") {
            // The legs freeze at once, but "stop" waits for the fourth step without a walk. A
            // short jam in a crowd so does not make the clip flicker.
            view.setPace(unit.fly ? slowestWings : 0);
            if (++one.stepsStill >= stepsUntilStanding)
                view.avatarState("stop");
        }
        if (std::exchange(one.strong, unit.strong) != unit.strong)
            view.setStrong(unit.strong);
        if (const double before = std::exchange(one.avatarSpeed, unit.avatarSpeed);
            before != unit.avatarSpeed)
            if (!loops(unit.animName) && clip == nameOf(unit.animName))
                view.stretchClip(clipSeconds(unit.animName, unit) / unit.avatarSpeed);
    }
};

FieldView::FieldView(const battle::Field& field, FieldPlace place)
    : state_(new State{field, place, FieldEffects(*this)})
{
}

FieldView::~FieldView() = default;

void FieldView::init()
{
    State& s = *state_;
    setSize(battle::fieldWidth, battle::fieldHeight);
    s.scenery = &add(create<FieldScenery>(s.place));
    // The layers hang in the scenery, not beside it, as its foreground could not cover them
    // otherwise.
    const auto layer = [&](const char* name, Depth z) {
        Node& node = s.scenery->add(create<Node>(), z);
        node.setName(name);
        node.setSize(size());
        return &node;
    };
    s.floor = layer("floorLand", Floor);
    s.units = layer("fightLayer", Units);
    s.air = layer("fightLand", Air);
    // A replay shows the numbers whatever the player has set.
    if (SettingModel::getInstance().isBattleHurt() || s.field.kind() == TYPE_REPLAY)
        s.numbers = &s.scenery->add(create<FloatingNumbers>(), Numbers);
    // No sender is given here, so these units do not fade in.
    for (const Unit* unit : s.field.units())
        s.show(battle::Placed{unit});
}

void FieldView::load(const Expected& expected, std::function<void()> done)
{
    const BattleAssets assets = assetsOf(state_->field, state_->place, expected);
    for (const std::string& sound : assets.sounds)
        loadSound(sound);
    std::vector<std::string> lanes[sheetsInAStep];
    // Dealt out in turn: of seven sheets the first lane gets 0, 3 and 6, the second 1 and 4, the
    // third 2 and 5.
    for (size_t i = 0; i < assets.sheets.size(); ++i)
        lanes[i % sheetsInAStep].push_back(assets.sheets[i]);
    // Shared by the three callbacks. The last lane to report calls done, so it runs once.
    const auto open = std::make_shared<int>(sheetsInAStep);
    for (std::vector<std::string>& sheets : lanes)
        thePictures().preload(*this, std::move(sheets), [open, done] {
            if (--*open == 0)
                done();
        });
}

void FieldView::play()
{
    State& s = *state_;
    s.now += battle::stepSeconds;
    for (const battle::Event& event : s.field.events()) {
        // An event type without an overload of its own lands in the empty one, and is skipped
        // without any complaint from the compiler.
        std::visit([&s](const auto& happened) { s.show(happened); }, event);
        // After show(), so that a unit placed by this event already has its view.
        s.effects.play(event);
    }
    // Last, since the walks of this step must have been marked by then.
    for (const Unit* unit : s.field.units())
        if (State::Shown& one = s.of(*unit); one.view)
            s.follow(*unit, one);
}

FightItemView* FieldView::viewOf(int serial) const
{
    const auto index = static_cast<size_t>(serial);
    return index < state_->shown.size() ? state_->shown[index].view.get() : nullptr;
}

FieldScenery& FieldView::scenery() const { return *state_->scenery; }
Node& FieldView::getFloorLand() const { return *state_->floor; }
Node& FieldView::getFightLayer() const { return *state_->units; }
Node& FieldView::getFightLand() const { return *state_->air; }

} // namespace qv
