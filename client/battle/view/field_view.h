#pragma once

#include "client/battle/view/field_scenery.h"

#include <functional>
#include <memory>

namespace qv
{

class FightItemView;
namespace battle
{
class Field;
}

/// A battle as it is seen and heard: the place, the units, all that flies between them, their numbers, and
/// the effects of skills and statuses. It decides nothing. Its size and coordinates are the field's,
/// 1280 x 360: put it at y 135 in the middle of the screen.
///
///     auto& view = add(create<FieldView>(battle, place));
///     view.load({}, [this] { startTheClock(); });
///     ... battle.step(); view.play(); // after EACH step, also twice in a frame
///
/// Double speed is two steps, and setTimeScale(2) on it or above it. All its sheets go with it.
class FieldView : public Node
{
public:
    /// Shows the units that the field has now. The field must live as long as play() is called.
    FieldView(const battle::Field& field, FieldPlace place);
    ~FieldView() override;
    void init() override;
    std::string_view className() const override { return "FieldView"; }

    /// What may come into the battle beside what its units bring along (their skills, summons and troops).
    struct Expected {
        std::vector<int> mySoldiers, theirSoldiers; // of the guilds
        std::vector<int> skills;                    // of the player's battle items
    };
    /// Reads all pictures and sounds that the battle can need, a few in each step.
    void load(const Expected& expected, std::function<void()> done);

    /// Shows the events of the field's last step.
    void play();

    /// Nothing for one that is gone.
    FightItemView* viewOf(int serial) const;
    FieldScenery& scenery() const;
    /// All three have the field's coordinates: below the units, among them, and above them.
    Node& getFloorLand() const;
    Node& getFightLayer() const;
    Node& getFightLand() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
