#pragma once

#include "client/hud/hud_part.h"

#include <set>

namespace qv::hud
{

/// Hints that come once each: an arrow and a few words beside a button, until the player follows them. One
/// shows at a time, and none while a guide of another feature has the word (GameUser::tipGuideIsShow).
class TipGuides : Part
{
public:
    explicit TipGuides(HomeView& view);

    /// In each second. `isCityBare`: nothing else wants the player's eye.
    void check(bool isCityBare);
    /// The player follows a hint, if there is one at this button.
    void pressed(std::string_view button);
    /// The arrow and words of each, beside their button, whether it is due or not: for the gallery.
    static std::unique_ptr<Node> signsOf(size_t hint, Ui& hud);

private:
    struct Tip;
    static const Tip tips[];

    static std::unique_ptr<Node> signsOf(const Tip& tip, Ui& hud);
    bool hasAnotherTheWord();
    void show(const Tip& tip);
    void removeTipGuideUi();

    const Tip* shown_ = nullptr;
    NodeRef signs_;
    std::set<const Tip*> followed_, read_; // since the login
    int pause_ = 0;                        // of another feature's guide, in seconds
};

} // namespace qv::hud
