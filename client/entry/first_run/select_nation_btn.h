#pragma once

#include "client/runtime/events/event_emitter.h"
#include "engine/scene/node.h"

#include <array>

namespace qv
{

/// The endless carousel of the three nations: a row of buttons, and a row of heroes that moves with it. The
/// one in the middle is chosen. Events: "touchBegan", "select_nation" {nation_id}, "touchEnd".
class SelectNationBtn : public Node, public EventEmitter
{
public:
    /// Each row has three slots. They stay where the layout has put them.
    SelectNationBtn(Node& buttons, Node& heroes, int nation);

    std::string_view className() const override { return "SelectNationBtn"; }
    void onExit() override;

private:
    struct Slot {
        NodeRef button, hero;
        int nation = 0;
        float x = 0;
    };

    void dragged(const Touch& touch);
    void released(const Touch& touch, bool isCancelled);
    void tapped(Point at);
    void snap();
    void chooseMiddle();

    void showHero(const Slot& slot);
    void dressButtons();
    void place(Slot& slot, float x);

    NodeRef row_;
    ListenerId listener_;       // on the row
    std::array<Slot, 3> slots_; // from left to right
    int chosen_;
    bool isMoved_ = false;
    bool wentRight_ = false;
};

} // namespace qv
