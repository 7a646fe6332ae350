/*
 * Lays a veil with a hole over the screen, and decides which touches pass to the controls below
 * and which of them end the step. Every update first moves the hole to its target, then leaves if
 * the target is lost, then adds or shifts the signs; drawing and touch handling read the resulting
 * hole. A finished step goes through end(), which removes the overlay before it tells the caller.
 * The free functions at the bottom create overlays, end them and search the scene for them.
 */
#include "client/guide/overlay/hole_overlay.h"

#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "engine/draw/canvas.h"
#include "engine/scene/stage.h"

#include <algorithm>
#include <cmath>
#include <ranges>

namespace qv
{

namespace
{

using Veil = HoleStep::Veil;
using Touching = HoleStep::Touch;

constexpr float lowVeil = 0.91f;    // of the screen's height: the bar above can always be touched
constexpr double closingTime = 0.3; // of the hole around its target
constexpr float closingWay = 90;
constexpr float radius = 16;     // of the hole's corners
constexpr double patience = 0.6; // with a target that does not come to rest

float darkness(Veil veil) { return veil == Veil::dark ? 150.0f : veil == Veil::dim ? 90.0f : 0.0f; }

Rect grown(const Rect& box, float by)
{
    return {box.x - by, box.y - by, box.width + 2 * by, box.height + 2 * by};
}

// The largest of the four differences, so a box that moves by 0.3 and widens by 0.6 is 0.6 apart.
float apart(const Rect& a, const Rect& b)
{
    return std::max({std::abs(a.x - b.x), std::abs(a.y - b.y), std::abs(a.width - b.width),
                     std::abs(a.height - b.height)});
}

// The straight line from start to end: a finger that circles back to its start has gone no way.
float wayOf(const Touch& touch) { return std::hypot(touch.at.x - touch.start.x, touch.at.y - touch.start.y); }

} // namespace

// The target's reference goes empty when the node is removed, so whether there was one is noted
// here. step_ is declared before hasTarget_ and is therefore already filled when it is read.
HoleOverlay::HoleOverlay(HoleStep step, Unseen unseen)
    : step_(std::move(step)), hasTarget_(step_.target), unseen_(unseen)
{
    setSize(theStage().size());
}

bool HoleOverlay::needsTarget() const
{
    return hasTarget_ || step_.touch == Touching::throughHole || step_.touch == Touching::holeOnly ||
           step_.touch == Touching::explains;
}

void HoleOverlay::init()
{
    listenToFingers();
    setUpdating(true);
    // The time runs from init(), whether or not the hole can be seen.
    if (step_.endsAfter > 0)
        after(step_.endsAfter, [this] { end(); });
}

void HoleOverlay::update(double seconds)
{
    age_ += seconds;
    pulse_ = std::max(0.0f, pulse_ - static_cast<float>(seconds) * 3);
    const std::optional<Rect> before = hole_;
    // While a finger is down in the hole the last box is kept, so the release is judged by the
    // hole that was pressed.
    if (fingersInHole_.empty()) // a button shrinks a little while it is pressed
        follow();
    // Leaving may destroy this object, so nothing after it may touch the members.
    if (isLost())
        return goAway();
    if (!signs_ && (hole_ || !needsTarget())) {
        // A target that is still sliding in would get its signs at the wrong place. They wait
        // until two updates differ by less than 0.5, or until 0.6 s have passed; without a hole
        // there is nothing to wait for.
        const bool isAtRest = !hole_ || (before && apart(*before, *hole_) < 0.5f);
        if (isAtRest || age_ > patience)
            decorate();
    }
    if (signs_ && needsTarget())
        signs_->setVisible(hole_.has_value());
    // Signs made around a centre of (400, 300) are shifted by (50, 0) once the hole's centre is at
    // (450, 300).
    if (signs_ && hole_)
        signs_->setPosition(hole_->center() - signsPlace_);
}

/// A window that covers the city hides this as well.
bool HoleOverlay::isLost() const
{
    // Asking shown() of the overlay itself tells a target that is hidden alone from one that is
    // hidden together with the overlay.
    const bool isHidden = unseen_ == Unseen::leaves && shown() && !hole_;
    return needsTarget() && (!step_.target || isHidden);
}

void HoleOverlay::follow()
{
    // Puts the origin on that of the screen: under a parent moved to (300, 0) the position becomes
    // (-300, 0).
    setPosition(parent()->toLocal({}));
    hole_.reset();
    if (!step_.target || !step_.target->shown())
        return;
    const Rect box = step_.target->worldBox();
    // The share scales about the centre, then the growth is added. A box of 100 x 50 around (250,
    // 125) with share 0.8 and growth {10, 20} gives 90 x 60 at (205, 95).
    const Size size{box.width * step_.share + step_.grow.width, box.height * step_.share + step_.grow.height};
    const Point middle = box.center() + step_.shift;
    hole_ = Rect{middle.x - size.width / 2, middle.y - size.height / 2, size.width, size.height};
}

void HoleOverlay::decorate()
{
    Node& signs = add(create<Node>());
    signs.setSize(size());
    signs_ = signs;
    const Rect hole = hole_.value_or(Rect{});
    signsPlace_ = hole.center();
    if (step_.decorate)
        step_.decorate(signs, hole);
}

// --- touches ---------------------------------------------------------------------------------------------

bool HoleOverlay::isInHole(Point point) const
{
    // A custom test replaces the rectangle, yet it is asked only while there is a hole.
    return hole_ && (step_.isHit ? step_.isHit(point) : hole_->contains(point));
}

bool HoleOverlay::keepsAway(Point point) const
{
    // A low veil leaves the top 9% free: at a height of 720, what lies above 655.2.
    if (step_.touch == Touching::none || step_.touch == Touching::explains || (needsTarget() && !hole_) ||
        (step_.veil == Veil::low && point.y > lowVeil * height()))
        return false;
    // The kinds left here keep everything away, except that throughHole lets the hole itself pass.
    return step_.touch != Touching::throughHole || !isInHole(point);
}

void HoleOverlay::listenToFingers()
{
    if (step_.touch == Touching::none)
        return;
    // Two listeners, since a touch in the hole is to go on to the control below, and must be heard here
    // first.
    listen(TouchListener{.began =
                             [this](const Touch& touch) {
                                 // The two listeners ask opposite questions, so a finger is taken
                                 // by one of them and touched() hears of its end once.
                                 const bool isFree = !keepsAway(touch.at);
                                 if (isFree && isInHole(touch.at))
                                     fingersInHole_.insert(touch.finger);
                                 return isFree;
                             },
                         .ended = [this](const Touch& touch) { touched(touch); },
                         .cancelled = [this](const Touch& touch) { fingersInHole_.erase(touch.finger); },
                         .swallow = false,
                         .allFingers = true});
    listen(TouchListener{.began =
                             [this](const Touch& touch) {
                                 const bool isKept = keepsAway(touch.at);
                                 if (isKept && hole_)
                                     pulse_ = 1;
                                 return isKept;
                             },
                         .ended = [this](const Touch& touch) { touched(touch); },
                         .allFingers = true});
}

void HoleOverlay::touched(const Touch& touch)
{
    // The finger must be forgotten whatever the outcome, or update() would stop following the
    // target.
    const bool beganInHole = fingersInHole_.erase(touch.finger) > 0;
    if (endsStep(touch, beganInHole))
        end();
}

bool HoleOverlay::endsStep(const Touch& touch, bool beganInHole) const
{
    switch (step_.touch) {
    case Touching::none:
    case Touching::buttonOnly:
        return false;
    case Touching::anywhere:
    case Touching::explains:
        return true;
    case Touching::holeOnly:
        return isInHole(touch.at);
    case Touching::throughHole:
        break;
    }
    // The slop limits only fingers that began in the hole, and 0 means no limit. With a slop of
    // 25, a way of (40, 15) is about 42.7 long and ends nothing.
    if (!isInHole(touch.at) || (!beganInHole && !step_.endsFromOutside) ||
        (beganInHole && step_.slop > 0 && wayOf(touch) > step_.slop))
        return false;
    return !step_.endsOn || step_.endsOn->worldBox().contains(touch.at);
}

void HoleOverlay::end()
{
    // goAway() may destroy step_, hence the copy. Calling it last also lets the callback show the
    // next hole with this one already gone.
    const Callback<> touched = step_.onTouched;
    goAway();
    touched();
}

void HoleOverlay::goAway()
{
    SceneBase* scene = runningView();
    // The scene may hold this in its list of windows and then takes it off itself; otherwise the
    // node removes itself.
    if (!scene || !scene->removePopList(this))
        remove();
}

// --- looks -----------------------------------------------------------------------------------------------

Polygon HoleOverlay::veil(const Rect& hole) const
{
    constexpr float margin = 2;
    const Rect screen = grown(area(), margin);
    // The cut stays at least 1 inside the frame, so the two outlines cannot meet even when the
    // hole reaches beyond the screen. A hole wholly outside leaves no width or height, and the
    // veil stays closed.
    const Rect inside{std::max(hole.x, screen.x + 1), std::max(hole.y, screen.y + 1), 0, 0};
    const Rect cut{inside.x, inside.y, std::min(hole.right(), screen.right() - 1) - inside.x,
                   std::min(hole.top(), screen.top() - 1) - inside.y};
    const Outline frame{{screen.x, screen.y},
                        {screen.right(), screen.y},
                        {screen.right(), screen.top()},
                        {screen.x, screen.top()}};
    if (cut.width <= 0 || cut.height <= 0)
        return Polygon(frame);
    Outline edge = Polygon::roundedBox(cut, radius).outlines().front();
    // The frame runs with a positive area; the inner edge has to run the other way to be cut out
    // of it.
    if (areaOf(edge) > 0)
        std::ranges::reverse(edge);
    return Polygon::of({frame, edge});
}

void HoleOverlay::draw(Canvas& canvas)
{
    const auto progress = static_cast<float>(std::min(1.0, age_ / closingTime));
    const float veilOpacity = darkness(step_.veil) * progress;
    const auto black = [](float opacity) { return Color{0, 0, 0, static_cast<uint8_t>(opacity)}; };
    if (!hole_) {
        // An overlay whose target is hidden draws nothing; one that needs no target darkens the
        // whole screen.
        if (!needsTarget() && veilOpacity > 0)
            canvas.fill(area(), black(veilOpacity));
        return;
    }
    // The ring closes quickly at first: after 0.15 s progress is 0.5 and it is still 22.5 too
    // wide, after 0.3 s it fits. A fresh pulse widens it by 12.
    const float open = (1 - progress) * (1 - progress) * closingWay + pulse_ * 12;
    const Rect shown = grown(*hole_, open);
    if (veilOpacity > 0)
        canvas.fill(veil(shown), black(veilOpacity));
    if (veilOpacity > 0 || step_.touch == Touching::none || pulse_ > 0) {
        const Polygon edge = Polygon::roundedBox(shown, radius);
        canvas.line(edge.outlines().front(), 10 + 8 * pulse_, Color{255, 208, 64, 70}, true);
        canvas.line(edge.outlines().front(), 3 + 2 * pulse_, Color{255, 232, 150, 255}, true);
    }
}

// --- hole_step.h -----------------------------------------------------------------------------------------

namespace
{

const HoleOverlay* frontMost(const Node& node)
{
    if (!node.visible())
        return nullptr;
    // Later children lie in front, and children in front of their parent, so the first hit is the
    // foremost.
    for (const auto& child : std::views::reverse(node.children()))
        if (const HoleOverlay* found = frontMost(*child))
            return found;
    const auto* overlay = dynamic_cast<const HoleOverlay*>(&node);
    return overlay && overlay->hole() ? overlay : nullptr;
}

} // namespace

std::unique_ptr<Node> makeHole(HoleStep step)
{
    // This must be read before the step is moved from.
    const bool isSeen = step.target && step.target->shown();
    auto overlay = create<HoleOverlay>(std::move(step), HoleOverlay::Unseen::leaves);
    return isSeen || !overlay->needsTarget() ? std::move(overlay) : nullptr;
}

NodeRef showHole(HoleStep step, NodeRef host)
{
    const bool hasTarget = static_cast<bool>(step.target);
    auto overlay = create<HoleOverlay>(std::move(step), HoleOverlay::Unseen::waits);
    // A hidden target is accepted here, since the overlay waits for it; a missing one is refused
    // if the kind of touch needs a hole.
    return host && (hasTarget || !overlay->needsTarget()) ? NodeRef(host->add(std::move(overlay)))
                                                          : NodeRef();
}

void endHole(NodeRef overlay)
{
    if (const auto hole = overlay.as<HoleOverlay>())
        hole->end();
}

std::optional<Rect> shownHole()
{
    const Scene* scene = theStage().scene();
    const HoleOverlay* overlay = scene ? frontMost(*scene) : nullptr;
    return overlay ? overlay->hole() : std::nullopt;
}

bool isCovered(const Node& node)
{
    const Node *scene = runningView(), *window = &node;
    // Climbs to the ancestor that stands directly in the scene. From the scene itself this runs
    // out at null, and the answer is no.
    while (window && window->parent() != scene)
        window = window->parent();
    if (!scene || !window)
        return false;
    const auto covers = [](const auto& view) {
        return view->visible() && view->z() <= Layer::endOfLogin && // higher up, rewards fly
               (dynamic_cast<const PopUpBaseMask*>(view.get()) ||
                dynamic_cast<const HoleOverlay*>(view.get()));
    };
    const auto& windows = scene->children();
    // What comes later among the scene's children lies above the window; what comes before cannot
    // cover it.
    const auto place = std::ranges::find(windows, window, &std::unique_ptr<Node>::get);
    return std::any_of(std::next(place), windows.end(), covers);
}

} // namespace qv
