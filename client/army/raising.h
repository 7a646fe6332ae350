#pragma once

#include "client/kit/ui.h"
#include "client/runtime/events/callback.h"
#include "client/tables/award.h"

/// What heroes, skills and soldiers share when they are raised: the price, the way to what is missing, and
/// the joy when it is done.
namespace qv
{

/// Emblems or books, and coins or wood. The player's stock is read whenever it is asked for.
struct Requirement {
    explicit Requirement(const Awards& price = {});

    int64_t itemsHeld() const;
    bool hasItems() const { return itemsHeld() >= item.count; }
    bool hasResource() const;

    Award item, resource{"wood"};
};

/// "3/8" in a text, and the same as a bar that fills an empty node.
void showItemCount(Ui& ui, std::string_view bar, std::string_view text, const Requirement& need);
/// Fills the piece `need_bar`.
void showItemProgress(Ui& ui, const Requirement& need);
/// Fills the piece `raise_offer`. Its button keeps the first `pressed` that it is given.
void showRaiseOffer(Ui& ui, const Requirement& need, int64_t exp, std::string caption, Callback<> pressed);
/// Shows the piece `raise_notice`: why there is nothing to raise. `go` leads to what helps, if anything does.
void showRaiseNotice(Ui& ui, std::string_view picture, std::string_view why, std::function<void()> go = {});
/// An arrow that shows when the items are there, and bounces when all is.
void showUpArrow(Node& arrow, const Requirement& need, bool canGrow);

/// Whether the player can pay. If not, he is offered what is missing: `again` runs when he has bought it,
/// `leave` when he goes to a workshop or a storage for it.
bool canPayOrOffer(const Requirement& need, Callback<> again, Callback<> leave);
/// Calls `changed` after each change of the player's items, coins or wood.
void followStock(const Callback<>& changed);

/// The light of a new level, with its sound. `foot`: in the parent's coordinates.
void playLevelUpBurst(Node& parent, Point foot, float scale);
/// A short swell, for a figure that has just changed.
void pulse(Node& node);

} // namespace qv
