#pragma once

#include "client/kit/dialog.h"
#include "client/rules/training_boxes.h"

namespace qv
{

/// The three chests in small, with the countdown; a tap opens their dialog. Its middle is at its position.
class TrainingBox : public Node
{
public:
    /// `isAnimated`: a chest that is ready hops.
    explicit TrainingBox(bool isAnimated = false);
    std::string_view className() const override { return "TrainingBox"; }

private:
    void refresh();

    Ui ui_;
    bool isAnimated_;
    std::array<std::pair<int64_t, TrainingBoxes::State>, TrainingBoxes::slotCount> shown_{};
};

/// Unlocks, hurries and opens the chests.
class TrainingHallBoxView : public Dialog
{
public:
    /// `isGuildHelp`: from the guild's help screen, where he can only ask for help and open.
    explicit TrainingHallBoxView(bool isGuildHelp = false);
    void withdraw() override {} // it follows the record

private:
    void refresh();
    void setItemStyle(int slot, const TrainingBoxes& boxes);
    void showButton(const std::string& item, const Value& text, std::function<void()> tapped);
    void offerToFinish(int slot, int64_t boxId, int64_t seconds);
    void claim(int slot);
    void unlock(int slot);
    void askForHelp();
    void helpAsked();

    bool isGuildHelp_;
    std::array<std::pair<int64_t, TrainingBoxes::State>, TrainingBoxes::slotCount> shown_{};
};

} // namespace qv
