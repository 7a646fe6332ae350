/*
 * Plays the tutorial up to a wanted step: it looks at the screen, touches one thing, waits half a
 * second and looks again. follow(step) keeps this loop and its time limits, act() picks what to
 * touch, and order() passes the words to the Driver and keeps those it took in orders_, which a
 * refusal hands back. Waits go through order() as well, so the list holds the pauses too. state()
 * only reads the guide controller and the hole.
 */
#include "app/driver/follower.h"

#include "app/driver/driver.h"
#include "app/driver/screen_search.h"
#include "base/text.h"
#include "client/guide/models/guide_controller.h"
#include "client/guide/models/hole_step.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "engine/engine.h"
#include "engine/scene/stage.h"
#include "server/players/tutorial.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace qv
{

namespace
{

// Seconds.
constexpr double pause = 0.5;         // between two looks at the screen
constexpr double longestSilence = 10; // in which nothing is pointed at
constexpr double longestDrag = 8;     // that a hand shows, with its pauses

/// The buttons with which windows go on that the tutorial opens and leaves to the player.
constexpr std::array ways{"GuideDialogNewView/btn", "GuideSetNameView/btn_sure", "RewardView/btn", "btn_goon",
                          "ttf_click"};

bool fights() { return runningView() && runningView()->isInFightView(); }

} // namespace

Value Follower::state()
{
    const GuideController& guide = guideController();
    Value state = Value::map({{"ok", true}, {"stored", guide.getStep()}, {"awaited", guide.currentState}});
    if (const std::optional<Rect> box = shownHole())
        state.set("hole", Value::map({{"x", std::lround(box->x)},
                                      {"y", std::lround(box->y)},
                                      {"w", std::lround(box->width)},
                                      {"h", std::lround(box->height)}}));
    return state;
}

Value Follower::follow(int64_t step, double seconds)
{
    const auto refuse = [this](const std::string& error) {
        return Value::map({{"ok", false}, {"error", error}, {"orders", orders_}});
    };
    // Progress is compared by place in the tutorial, not by step number, so the numbers need not
    // rise along the way; 0 means that the step has no place.
    const int wanted = server::placeInTutorial(step);
    if (wanted == 0)
        return refuse(concat("the tutorial does not lead to step ", step));
    const double start = theClock().deviceTimeExact();
    double lastSign = start;
    while (server::placeInTutorial(guideController().currentState) < wanted) {
        const double now = theClock().deviceTimeExact();
        const std::string where = concat("at step ", guideController().currentState);
        // Checked before acting: with a limit of 0.4 s the first pass acts at 0 s, the wait takes
        // 0.5 s and the second pass refuses, so at most one thing is touched.
        if (now - start > seconds)
            return refuse(concat("after ", seconds, " s he is still ", where));
        if (act() || fights())
            lastSign = now;
        else if (now - lastSign > longestSilence)
            return refuse(concat("nothing is pointed at ", where));
        order(concat("wait ", pause));
    }
    return Value::map({{"ok", true}, {"seconds", std::lround(theClock().deviceTimeExact() - start)}});
}

bool Follower::act()
{
    const ScreenSearch search;
    const auto inSight = [&](std::string_view query) -> Node* {
        const auto found = search.find(query);
        return found.empty() || !found.front().visible() ? nullptr : found.front().node;
    };
    // A refused tap falls through to the next way, while the hand, the drag and the hole below
    // settle the answer even when their order is refused.
    for (const char* way : ways)
        if (inSight(way) && order(concat("tap ", way)))
            return true;
    if (const Node* hand = inSight("tapping_hand"))
        return tap(hand->toWorld({}));
    Node* const arrow = inSight("slant/sign") ? inSight("slant/sign")->parent()->parent() : nullptr;
    if (Node* hand = arrow ? arrow->childByName("node") : nullptr)
        return follow(*hand);
    if (const std::optional<Rect> box = shownHole())
        return tap(box->center());
    if (arrow) { // which may stand above what it means: a little further each time
        // The count rises by one each half second: at 10.0 s it is 20 % 5 = 0, at 10.5 s it is 1.
        // So the taps go 0, 12, 24, 36 and 48 down from the arrow's origin and then begin again.
        const auto look = static_cast<int64_t>(theClock().deviceTimeExact() / pause) % 5;
        return tap(arrow->toWorld({0, -12.0f * static_cast<float>(look)}));
    }
    const NodeRef talk = runningView() ? runningView()->guideLayer : NodeRef();
    return talk && talk->shown() && tap({theStage().size().width / 2, theStage().size().height / 2});
}

/// It fades before it goes back to where it takes hold.
bool Follower::follow(NodeRef hand)
{
    const auto place = [&] { return hand->parent()->toWorld(hand->position()); };
    // Renewed while the hand is faded, so the last faded place is where the drag starts. It ends
    // where the hand, fully shown, stands at the same place in two looks 0.1 s apart; standing
    // still at the start does not count.
    std::optional<Point> start;
    Point last;
    const double giveUp = theClock().deviceTimeExact() + longestDrag;
    // Each wait lets the game run, which may take the hand away, so it is tested again before it
    // is used.
    while (hand && theClock().deviceTimeExact() < giveUp) {
        const bool hasFaded = hand->opacity() < 255;
        const bool rests = !hasFaded && place() == last;
        last = place();
        if (hasFaded)
            start = last;
        else if (rests && start && last != *start)
            return order(concat("drag ", wordsFor(*start), " ", wordsFor(last), " 0.6"));
        order("wait 0.1");
    }
    return false;
}

bool Follower::tap(Point at) { return order(concat("tap ", wordsFor(at))); }

bool Follower::order(const std::string& line)
{
    const bool taken = driver_.order(line)["ok"].toBool();
    if (taken)
        orders_.push(line);
    return taken;
}

} // namespace qv
