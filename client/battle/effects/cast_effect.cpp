/*
 * Plays the visuals of a cast: its parts, the mark on the ground, the flash, the small figures
 * over the area and the sound. playCastEffect finds the look, clips the area to the field, starts
 * the ground mark and then a CastEffect, which begins each part after its delay and counts the
 * ends. The two halves run independently: the ring lives on the floor layer with its own timers,
 * the CastEffect on the air layer until its callback removes it. announceCast shows only a ring,
 * ahead of the cast.
 */
#include "base/log.h"
#include "base/random.h"
#include "base/text.h"
#include "client/battle/effects/effects.h"
#include "client/battle/effects/rune_ring.h"
#include "client/battle/effects/skill_base.h"
#include "client/battle/rules/board.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/effects/cast_looks.h"
#include "engine/anim/figure.h"
#include "engine/draw/draw_picture.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"

#include <cmath>

namespace qv
{

namespace
{

using namespace action;
using On = EffectPart::On;

constexpr float fieldWidth = battle::fieldWidth, fieldHeight = battle::fieldHeight;
// Reaches from x -160 to 1440 and from y -255 to 705.
constexpr Rect screenArea{-160, -255, 1600, 960}; // all that a window of any shape shows around the field

/// Plays the parts of a class. Those that it puts on other layers are its own, and go with it.
class CastEffect : public SkillBase
{
public:
    CastEffect(EffectLayers layers, CastShow show) : layers_(std::move(layers)), show_(std::move(show))
    {
        setName(std::string(show_.name));
        setPosition(show_.at);
        // Flips the whole effect for a defender, so looks need to be described only for the
        // attacker's direction.
        setScale(direction(), 1);
        // update calls way without a check, so it may run only when there is one.
        setUpdating(show_.way != nullptr);
    }

    void play(const CastLook& look)
    {
        const std::vector<EffectPart> parts = look.allParts({show_.at.x, show_.isAttacker, theRandom()});
        // One more than the parts, for the hold. Two parts give 3, and the effect ends with the
        // last of the three; a look without parts ends when its hold is over. The count is set
        // before the first part begins, so that no early end can bring it to 0 too soon.
        partsLeft_ = parts.size() + 1;
        for (const EffectPart& part : parts) {
            if (part.after > 0)
                after(part.after, [this, part] { begin(part); });
            else
                begin(part);
        }
        after(look.hold, [this] { countEnd(); });
    }

    void update(double seconds) override
    {
        age_ += seconds;
        setPosition(show_.way(age_));
        // Something that travels ends once it has left the field at either side, without waiting
        // for its parts. The edges themselves, 0 and fieldWidth, still belong to the field.
        if (position().x < 0 || position().x > fieldWidth)
            doCallbackHandle();
    }

    void onExit() override
    {
        // These parts are children of other layers and would stay there after the effect. Some
        // have already ended and removed themselves, hence the check.
        for (const NodeRef& part : outside_)
            if (part)
                part->remove();
    }

private:
    float direction() const { return show_.isAttacker ? 1 : -1; }
    Point mirrored(Point point) const { return {point.x * direction(), point.y}; }

    void begin(const EffectPart& part)
    {
        Node& node = place(part, makePart(part.figure));
        const auto end = [this, &node] {
            node.remove();
            countEnd();
        };
        // A part with lasts is ended by the timer below and passes 0 for its rounds; any other
        // ends when its rounds are played. Both ways lead to the same end, which removes the node
        // and counts it.
        playPart(node, part.lasts > 0 ? 0 : part.rounds, part.speed, end);
        if (part.lasts > 0)
            node.after(part.lasts, end);
        if (!part.glides.empty())
            glide(node, part);
        if (part.shake != 0)
            shakeScreen(part.shake);
    }

    Node& place(const EffectPart& part, std::unique_ptr<Node> node)
    {
        node->setRotation(part.rotation);
        // A child of the effect inherits its place and its mirroring, so the part's values are
        // used as they are. For the other layers both are worked in by hand below.
        if (part.on == On::effect) {
            node->setPosition(part.at);
            node->setScale(part.scale, part.scale * part.squash);
            return add(std::move(node), part.z);
        }
        // The reference has to be taken before the node is moved into its layer, since the pointer
        // is empty afterwards.
        outside_.emplace_back(node);
        const Point from = part.on == On::caster ? show_.caster.value_or(show_.at) : show_.at;
        // For a defender at {800, 300}, a part at {50, 20} lands at {750, 320}.
        node->setPosition(from + mirrored(part.at));
        node->setScale(part.scale * direction(), part.scale * part.squash);
        switch (part.on) {
        case On::screen:
            stretch(*node, node->size(), screenArea);
            return layers_.air->add(std::move(node), 100);
        case On::area:
            // An area part is taken to be 200 by 200 at scale 1. Without an area on the field it
            // stays at its point with its own scale.
            if (show_.area.width > 0)
                stretch(*node, {200, 200}, show_.area);
            [[fallthrough]];
        case On::ground:
            return layers_.floor->add(std::move(node), part.z);
        default:
            // Depth comes from the height on the field, so the part sorts among the units that
            // stand there.
            const int z = getAttackPriority(node->position().y);
            return layers_.units->add(std::move(node), z);
        }
    }

    static void stretch(Node& node, Size own, const Rect& over)
    {
        node.setPosition(over.center());
        // Multiplies the scale already set and so keeps its sign: a mirrored part at -1, stretched
        // from 200 to 300 wide, ends at -1.5.
        node.setScale(node.scaleX() * over.width / own.width, node.scaleY() * over.height / own.height);
    }

    void glide(Node& node, const EffectPart& part) const
    {
        std::vector<Action> moves;
        Point scale{node.scaleX(), node.scaleY()};
        for (const auto& [by, seconds, growth] : part.glides) {
            // Growth builds up from step to step: from scale 1, growths of 2 and 1.5 lead to 2 and
            // then 3. The start is the node's present scale, mirroring included.
            scale = scale * growth;
            moves.push_back(together(moveBy(seconds, part.on == On::effect ? by : mirrored(by)),
                                     scaleTo(seconds, scale.x, scale.y)));
        }
        node.run(sequence(std::move(moves)));
    }

    void countEnd()
    {
        if (--partsLeft_ == 0)
            doCallbackHandle();
    }

    EffectLayers layers_;
    CastShow show_;
    std::vector<NodeRef> outside_;
    size_t partsLeft_ = 0; // and its hold
    double age_ = 0;
};

/// The part of an area that lies on the field.
Rect onField(const Rect& area)
{
    const float left = std::max(area.x, 0.0f), bottom = std::max(area.y, 0.0f);
    const float right = std::min(area.right(), fieldWidth), top = std::min(area.top(), fieldHeight);
    // An area wholly outside, or one that only touches the edge, becomes an empty Rect; callers
    // test its width. An area from x -50 with a width of 200 is cut to x 0 and width 150.
    return right > left && top > bottom ? Rect{left, bottom, right - left, top - bottom} : Rect{};
}

/// When a place of the area is reached: by what travels as it passes, else at about the hit, from the cast
/// point outward.
double reachedAfter(const CastShow& show, Point place)
{
    // A place 750 away with a hit delay of 0.5 is reached after 0.35 + 0.5 = 0.85 seconds. Delays
    // under 0.15 count as 0.
    if (!show.way)
        return std::max(0.0, show.hitDelay - 0.15) + place.distance(show.at) / 1500;
    constexpr double step = 1.0 / 30, longest = 3;
    double age = 0;
    // Follows the way in steps of a thirtieth of a second and compares horizontal distance only.
    // The least distance of 1 makes a place level with the start wait until the traveller has
    // moved. What is never reached gets about 3 seconds, so the loop always ends.
    while (age < longest &&
           std::abs(show.way(age).x - show.at.x) < std::max(1.0f, std::abs(place.x - show.at.x)))
        age += step;
    return age;
}

RuneRing& addRing(const EffectLayers& layers, const Rect& area, Color color)
{
    // The depth of -2 puts the ring below floor parts of a higher z.
    RuneRing& ring = layers.floor->add(create<RuneRing>(), -2);
    ring.setSize(area.width, area.height);
    ring.setPosition(area.center());
    ring.setColor(color);
    return ring;
}

/// Light over all that is hit. It fades by itself.
class Flash : public Node
{
public:
    Flash(const Rect& area, Color color)
    {
        const auto sheet = thePictures().holdSheetOf(effect::areaMark);
        glow_ = thePictures().get(effect::areaMark);
        setAnchor(0.5f, 0.5f);
        // Half as large again as the area, so the light spills over by a quarter of its size on
        // each side.
        setSize(1.5f * area.width, 1.5f * area.height);
        setPosition(area.center());
        setColor(color);
    }
    void init() override { run(sequence(fadeOut(0.35), removeSelf())); }
    void draw(Canvas& canvas) override { drawPicture(canvas, *glow_, area(), Blend::Add); }

private:
    std::shared_ptr<const Picture> glow_;
};

/// Marks the ground that is hit, and lets small figures spring up all over it.
void showArea(const EffectLayers& layers, const CastShow& show, const CastLook& look)
{
    const Rect& area = show.area;
    if (area.width <= 0)
        return;
    RuneRing& ring = addRing(layers, area, look.element.color);
    ring.flare();
    // The timer belongs to the ring, and the ring stays until after the hit, so the reference to
    // it holds when this runs.
    ring.after(show.hitDelay, [air = layers.air, area, color = look.element.color, &ring] {
        ring.flare();
        air->add(create<Flash>(area, color));
    });

    constexpr float mostBits = 28, bitScale = 1.4f;
    // Aims at about 28 figures with at least 62 between them. An area of 700 by 400 gives a gap of
    // 100, so 7 columns and 4 rows; one of 124 by 62 keeps the gap of 62 and gets 2 by 1.
    const float gap = std::max(62.0f, std::sqrt(area.width * area.height / mostBits));
    const int columns = std::max(1, static_cast<int>(area.width / gap + 0.5f));
    const int rows = std::max(1, static_cast<int>(area.height / gap + 0.5f));
    // Picks a random place in the middle 60 percent of a cell, as a share of the whole side.
    // Neighbours thus stay at least 0.4 of a cell apart and look scattered without clumping.
    const auto somewhereIn = [](int cell, int cells) {
        return (static_cast<float>(cell) + 0.2f + 0.6f * static_cast<float>(theRandom().real())) /
               static_cast<float>(cells);
    };
    double last = show.hitDelay;
    for (int i = 0; i < columns * rows && !look.bit.empty(); ++i) {
        const Point at{area.x + area.width * somewhereIn(i % columns, columns),
                       area.y + area.height * somewhereIn(i / columns, rows)};
        const double after = reachedAfter(show, at) + 0.12 * theRandom().real();
        ring.after(after, [units = layers.units, bit = look.bit, at] {
            playEffect(*units, bit, at, getAttackPriority(at.y)).setScale(bitScale);
        });
        // The ring carries the timers of all the figures, so it must not fade before the latest of
        // them has sprung up.
        last = std::max(last, after);
    }
    ring.run(sequence(delay(last + 0.3), fadeOut(0.5), removeSelf()));
}

/// A skill that shows a mere figure, or nothing for a second.
CastLook plainLook(const CastShow& show)
{
    // A class gets here only when no look was found for it. The cast then still runs for its
    // second, so whoever waits for its end is not left hanging.
    if (show.isClass)
        logError(concat("there is no effect class ", show.name));
    if (show.isClass || show.name.empty())
        return {.hold = 1};
    return {.parts = {{show.name}}};
}

} // namespace

void announceCast(const EffectLayers& layers, const CastShow& show, double seconds)
{
    const CastLook* look = findCastLook(show.name);
    const Rect area = onField(show.area);
    if (!look || area.width <= 0)
        return;
    RuneRing& ring = addRing(layers, area, look->element.color);
    ring.kindle(0.7 * seconds);
    ring.setOpacity(0);
    // The fade takes its 0.2 out of the whole time: 1.5 seconds are 0.2 of fading in and 1.3 of
    // standing. The ring is made transparent first, or it would flash up before the fade.
    ring.run(sequence(fadeIn(0.2), delay(seconds - 0.2), removeSelf()));
}

SkillBase& playCastEffect(const EffectLayers& layers, const CastShow& show)
{
    // Only a class is looked up; a plain figure keeps its own name even if a look is called the
    // same.
    const CastLook* known = show.isClass ? findCastLook(show.name) : nullptr;
    const CastLook look = known ? *known : plainLook(show);
    CastShow clipped = show;
    // The cast and the ground mark both use the clipped area, so neither draws beyond the field.
    clipped.area = onField(show.area);
    showArea(layers, clipped, look);
    if (const std::string_view sound = look.element.sound; !sound.empty())
        layers.air->after(show.hitDelay, [sound] { SoundTypeQV::playSound(sound); });

    CastEffect& cast = layers.air->add(create<CastEffect>(layers, clipped));
    // By default the effect removes itself at its end, after which the returned reference is no
    // longer valid. A caller that sets another callback takes over the removal.
    cast.callback = [&cast] { cast.remove(); };
    cast.play(look);
    return cast;
}

} // namespace qv
