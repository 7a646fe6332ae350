#pragma once

#include "client/hud/hud_part.h"

#include <map>

namespace qv::hud
{

/// What is left of the HUD while the tutorial runs: the purses, the city's defence, and the one button that a
/// step needs; and while a building is placed or moved, when buttons would lie over its tick. It points at
/// the tutorial's button where no veil does, and asks for the city's name.
class ShownControls : public Part
{
public:
    explicit ShownControls(HomeView& home);

    /// Shows or hides a control for reasons of the game; see Part::showControl().
    void setShown(std::string_view name, bool isShown);
    /// Whether it may be seen now.
    bool allows(std::string_view name) const;

private:
    void doGuide(int64_t step);
    /// `button` may be empty.
    void showOnly(std::string_view button);
    void guideEnd();
    void draw();
    void pointAt(std::string_view button);
    void askForName();

    bool isLimited_ = false;
    bool isPlacing_ = false;
    std::string button_;
    std::map<std::string, bool, std::less<>> shown_; // what would be, without the tutorial
};

} // namespace qv::hud
