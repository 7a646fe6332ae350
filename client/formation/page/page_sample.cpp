/*
 * Registers samples that open the windows and cards of the formations by name. Each pairs a name,
 * and in some cases the word "new" or "full", with a function that puts its view on the screen.
 * Views that are not dialogs themselves are laid on a Board, whose body takes ownership of them.
 */
#include "app/samples/sample.h"
#include "client/formation/page/fight_hero_info_view.h"
#include "client/formation/page/fight_read_view.h"
#include "client/formation/page/fight_tips.h"
#include "client/formation/page/formation_page.h"
#include "client/formation/page/overview_panels.h"
#include "client/kit/common_bg_view.h"

using namespace qv;

namespace
{

const Sample overview("formations", gotoBeforQvEmbattle);
const Sample overviewNew("formations_new", "new", gotoBeforQvEmbattle);
const Sample overviewFull("formations_full", "full", gotoBeforQvEmbattle);

/// An empty parchment.
struct Board : Dialog {
    Board() : Dialog("fight_world/Layer_Fight_Read_View")
    {
        // Hides what the layout brings along, so that just its background is left to put things
        // on.
        for (const char* part : {"ribbon", "item_1", "item_2", "item_3"})
            ui.setVisible(part, false);
    }
    Node& body() { return ui.child("bg"); }
};

const Sample attacks("formations_attack", "full", [] {
    // The panel is made to the size of the body, and its news about the copy mode is dropped.
    Node& body = showDialog<Board>()->body();
    body.add(formation::createAttackPanel(body.size(), [](bool) {}));
});

// The defaults of PageEntry apply: attack number 1.
const Sample attack("formation_page_attack", [] { gotoQvEmbattle({}); });
// isAward = false chooses the defence, and curIdx keeps its default of 1.
const Sample defence("formation_page_defence", "full", [] { gotoQvEmbattle({.isAward = false}); });
const Sample weak("formation_page_new", "new", [] { gotoQvEmbattle({.isAward = false}); });

// The empty callback means that no one hears which formation was picked.
const Sample reading("formation_read", "full",
                     [] { showDialog<FightReadView>(FightReadView::Kind::Read, Callback<int>()); });
const Sample saving("formation_save", "new",
                    [] { showDialog<FightReadView>(FightReadView::Kind::Save, Callback<int>()); });

void addCard(Node& board, std::unique_ptr<FightHeroInfoView> card, const FightHeroInfoView::Facts& facts,
             Point top)
{
    // Filled before it is placed, as the position depends on its height: a card 200 high with its
    // top at 460 is set at y = 260.
    card->show(facts);
    card->setPosition(top - Point{0, card->height()});
    board.add(std::move(card));
}

// Tops are level at 460 and the left edges 360 apart: 90, 450 and 810.
const Sample units("unit_cards", [] {
    Node& board = showDialog<Board>()->body();
    addCard(board, create<FightHeroInfoView>(), {HeroValues(40001, 12), false, false, 1200, 85}, {90, 460});
    addCard(board, create<FightHeroInfoView>(), {SoldierModel(20205, 1, 4), true, true, 150, 12}, {450, 460});
    addCard(board, create<FightHeroInfoHeroTownView>(3, 0), {HeroValues(40201, 9)}, {810, 460});
});

const Sample things("unit_cards_things", [] {
    Node& board = showDialog<Board>()->body();
    // One building serves three views: the middle card, the bubble's description and the name in
    // it.
    const BuildingLooks tower(10022, 3);
    addCard(board, create<FightHeroInfoView>(), {ItemModel(56002)}, {90, 460});
    addCard(board, create<FightHeroInfoView>(),
            {FightHeroInfoView::Building{tower, tower.dispatchedSoldier(1)}}, {450, 460});
    addCard(board, create<FightHeroInfoHeroTownView>(0, 20), {SoldierModel(20004, 20, 5)}, {810, 460});
    board.add(create<FightInfoTipView>(SoldierModel(20003), false)).setPosition(240, 220);

    // The board owns the bubble from here on. The reference is used to place it and to add lines.
    FightTipView& bubble = board.add(create<FightTipView>(tower.getShopDesc(), true));
    bubble.setUnderLeft(board, {-150, -200});
    bubble.addImage("#icon_time.png");
    bubble.addText(tower.getName());
});

} // namespace
