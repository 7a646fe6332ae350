/*
 * Builds the parts of battle effects as pictures or figures, starts their clips, and passes shakes
 * of the screen on as an event.
 */
#include "client/battle/effects/skill_base.h"

#include "client/battle/effects/effects.h"
#include "client/rules/grid.h"
#include "client/runtime/events/game_event.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"

#include <cmath>

namespace qv
{

// Higher rows come later: 2.5 rows up gives 1000 - 200 = 800. floor() keeps rows below zero apart
// from the first.
int getAttackPriority(float y) { return 1000 - static_cast<int>(std::floor(y / gridCH)) * 100; }

std::unique_ptr<Node> makePart(std::string_view name)
{
    std::unique_ptr<Node> part;
    if (isPicture(name)) {
        const auto sheet = thePictures().holdSheetOf(name); // the sprite keeps its own picture alive
        part = create<Sprite>(name);
    } else {
        part = create<Figure>(name);
    }
    part->setName(std::string(name));
    return part;
}

void playPart(Node& part, int rounds, float speed, std::function<void()> onEnd)
{
    auto* figure = dynamic_cast<Figure*>(&part);
    if (!figure)
        return;
    figure->setSpeed(speed);
    const bool hasLoop = figure->hasClip("loop");
    // With a "loop" clip and 0 rounds, the first clip runs once as a lead-in.
    figure->playMovement(1, rounds == 1 || (rounds == 0 && hasLoop) ? Loop::No : Loop::Yes);
    if (rounds == 0 && hasLoop)
        figure->queue("loop", Loop::Yes);
    // A handler left from an earlier play would otherwise answer for this one.
    figure->onEnd = nullptr;
    // std::function may be copied, so the count is shared between the copies.
    if (rounds > 0 && onEnd)
        figure->onEnd = [left = std::make_shared<int>(rounds), onEnd](const std::string&) {
            if (--*left == 0)
                onEnd();
        };
}

void shakeScreen(int pattern)
{
    GameEvent::dispatchEvent(GameEvent::GAME_QV_SHOCK_SCREEN,
                             Value::map({{"etype", pattern}, {"bool", true}, {"time", 0}}));
}

} // namespace qv
