#pragma once

#include "client/formation/page/formation_miniature.h"
#include "client/kit/dialog.h"

namespace qv
{

/// Lets the player pick one of his three attack formations. Reading and saving are its opener's.
class FightReadView : public Dialog
{
public:
    enum class Kind { Read, Save };
    /// `onPick` gets the formation's number.
    FightReadView(Kind kind, Callback<int> onPick);

    void onExit() override;

private:
    void tapped(const formation::AttackCard& card);
    void pick(int number);

    Kind kind_;
    Callback<int> onPick_;
    formation::AttackCard cards_[3]{{ui, 1}, {ui, 2}, {ui, 3}};
    NodeRef alert_;
};

} // namespace qv
