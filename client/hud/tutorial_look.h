#pragma once

#include "client/hud/hud_part.h"

#include <map>

namespace qv::hud
{

/// What the tutorial leaves of the HUD: the purses, the city's defence, and the one button that a step needs.
/// It points at that button where no veil does, and asks for the city's name. While a building is placed or
/// moved, the buttons make way as well: they would lie over its tick.
class TutorialLook : public Part
{
public:
    explicit TutorialLook(HomeView& home);

    /// Shows or hides a control for reasons of the game; see Part::showControl().
    void setShown(std::string_view name, bool isShown);
    /// Whether the tutorial lets it be seen.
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
