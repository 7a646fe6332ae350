/*
 * Makes the card for one kind of soldier and writes its level. `createSoldierCard` leaves the
 * level to `showLevel`, which can be called again on the same view; the glow is then shown or
 * hidden, not built anew.
 */
#include "client/social/chat/soldier_card.h"

#include "client/kit/icons/node_icon_view.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"
#include "engine/draw/sprite.h"

namespace qv
{
namespace
{

constexpr int glowTag = 7731;

/// Turns behind the badge of a level that cannot be raised.
void showGlow(NodeIconView& view, bool isFull)
{
    Node& badge = view.enements.child("level_bg");
    // Found by its tag, so a card never gets a second glow.
    if (Node* glow = badge.childByTag(glowTag))
        return glow->setVisible(isFull);
    if (!isFull)
        return;
    auto glow = std::make_unique<Sprite>("common_line_guang.png");
    glow->setTag(glowTag);
    glow->setSize(72, 66);
    glow->setPosition(badge.area().center());
    glow->run(action::forever(action::rotateBy(6, 360)));
    badge.add(std::move(glow), -1);
}

} // namespace

std::unique_ptr<NodeIconView> createSoldierCard(const SoldierCard& card)
{
    auto view =
        create<NodeIconView>(NodeIconView::Params{.id = card.id, .num = card.count, .level = card.level});
    showLevel(*view, card);
    return view;
}

void showLevel(NodeIconView& view, const SoldierCard& card)
{
    // With ten levels in the table and `isLeast` set, level 9 reads "9+", level 10 reads "10" and
    // glows, and level 1 hides the badge. A kind missing from the table never counts as full.
    const SoldierRow* soldier = tableOf<SoldierRow>().find(card.id);
    const bool isFull =
        card.isLeast && soldier && card.level > 1 && card.level >= std::ssize(soldier->growth.lv);
    const bool isShown = !card.isLeast || card.level > 1;
    view.enements.setVisible("level_bg", isShown);
    view.enements.setVisible("level", isShown);
    view.enements.setText("level", concat(card.level, card.isLeast && !isFull ? "+" : ""));
    showGlow(view, isFull);
}

} // namespace qv
