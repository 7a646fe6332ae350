#pragma once

#include "engine/scene/node.h"

#include <functional>

namespace qv
{

/// An effect of the battle: of a cast, or a mark on a unit.
class SkillBase : public Node
{
public:
    explicit SkillBase(int skill = 0) : skill_(skill) {}

    /// Its z among the marks of a unit.
    int getSkill() const { return skill_; }
    /// Whoever made it hears here that its show is over, and removes or hides it.
    std::function<void()> callback;

protected:
    void doCallbackHandle()
    {
        if (callback)
            callback();
    }

private:
    int skill_;
};

/// A figure, or a picture for a name with its ending. It rests until playPart().
std::unique_ptr<Node> makePart(std::string_view name);
/// Plays its first clip so many times, and then calls `onEnd`. With 0 rounds it goes on for ever, in its clip
/// "loop" if it has one. A picture just stays.
void playPart(Node& part, int rounds, float speed = 1, std::function<void()> onEnd = {});

/// Lets the host of the battle shake the screen; pattern 4 is a single dip.
void shakeScreen(int pattern);

} // namespace qv
