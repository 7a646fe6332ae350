#pragma once

#include "client/kit/lists/row_list.h"

namespace qv
{

struct PlayerLevelRow;

/// The road of the player's levels in the window of tasks, with what the chosen one brings below it.
class GrowUpView
{
public:
    /// `go`: leads to where the goal of a level is reached, by its `leave`.
    GrowUpView(Ui& window, std::function<void(int)> go);

    void refreshView();

private:
    void fillStop(Ui& stop, const PlayerLevelRow* row);
    void choose(const PlayerLevelRow* row);
    void jump();
    void showJumpButton();

    void setContent();
    void setLvContent();
    void setGrowContent();

    Ui& ui_;
    std::function<void(int)> go_;
    RowList<const PlayerLevelRow*> stops_;
    const PlayerLevelRow* chosen_ = nullptr;
};

} // namespace qv
