#pragma once

#include "client/battle/rules/skills/hand.h"
#include "client/battle/skills/tool_press.h"
#include "client/kit/ui.h"

namespace qv
{

namespace battle
{
class Field;
}
class Aiming;

/// The cards of the player's heroes, the energy that pays for them, and the button that changes the way of
/// aiming. It works on the nodes of `hero_skill` in the tools' layout.
class HeroList
{
public:
    /// Without `give` it only shows.
    HeroList(Ui& ui, const battle::Field& field, Aiming& aiming, GiveCommand give);
    HeroList(const HeroList&) = delete;

    /// Follows the field; for each frame.
    void refresh();

private:
    static constexpr int cardCount = 3;
    const battle::Card& card(int place) const;
    Node& part(int place, std::string_view path = {});

    void fillCard(int place);
    void showCard(int place);
    void addNotches();
    void showEnergy();
    void setUpChangeButton();
    void showAimingWay();

    bool press(int place, const Touch& touch);
    bool refuses(int place);
    void lift(const Touch& touch);
    void letGo();

    Ui& ui_;
    const battle::Field& field_;
    Aiming& aiming_;
    GiveCommand give_;
    ToolPress press_;
    std::array<battle::Card, cardCount> shown_;
    int shownEnergy_ = -1;
    std::optional<int> touched_; // the card under the finger
    bool isSelected_ = false;    // and it can be played
};

} // namespace qv
