/*
 * Lays out icons, heads and cards on shelves, so that their many looks can be compared side by
 * side. Both samples open a dialog that places each node in the next free cell, and go on to
 * change some nodes through the reference that `put` returns. The cards cover the types and the
 * flags of their parameters, one or a few at a time.
 */
#include "app/samples/sample.h"
#include "client/kit/dialog.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/icons/player_head.h"
#include "client/runtime/session/globals.h"
#include "engine/ui/progress_bar.h"

namespace qv
{

namespace
{

/// Shows nodes in rows.
class Shelf : public Dialog
{
public:
    Shelf(int columns, float rowHeight) : Dialog("gallery/shelf"), columns_(columns), rowHeight_(rowHeight) {}

    template <class T>
    T& put(std::unique_ptr<T> node)
    {
        Node& body = ui.child("bg");
        // The width without a margin of 30 on either side, shared by the columns: a body 960 wide
        // with 9 columns has cells of 100.
        const float cell = (body.width() - 60) / static_cast<float>(columns_);
        // Puts the node in the middle of its cell, row by row from the top. With 9 columns 138
        // high, the node with count 10 is in column 1 of row 1, at x = 30 + 1.5 cells and 40 + 207
        // below the top edge. The row needs the whole-number division.
        node->setPosition(30 + cell * (static_cast<float>(count_ % columns_) + 0.5f),
                          body.height() - 40 - rowHeight_ * (static_cast<float>(count_ / columns_) + 0.5f));
        ++count_;
        return body.add(std::move(node));
    }

private:
    int columns_, count_ = 0;
    float rowHeight_;
};

const Sample icons("icons", [] {
    const auto shelf = showDialog<Shelf>(9, 138.f);
    for (const char* word : {"coin", "wood", "credits", "exp", "box_key", "box_key_gold"})
        shelf->put(create<IconView>(word));
    for (const int id : {50000, 50077, 50080, 58001, 51001, 56104, 59951, 71000, 20001, 40001})
        shelf->put(create<IconView>(id, IconOptions{.maxWidth = 110}));
    for (const int id : {20002, 40003})
        shelf->put(create<IconView>(id, IconOptions{.maxWidth = 110, .big = true}));
    for (const char* word : {"coin", "wood", "credits"}) {
        // The width is fitted again at the end, because the shop look and the heaps set their own
        // scale and pass over the options.
        shelf->put(create<IconView>(word, IconOptions{.shopLook = true})).setToMaxWidth(110, 1);
        // A small and a large amount of each resource, as the heap depends on the amount.
        for (const int amount : {50, 100000})
            shelf->put(create<IconView>(word)).setNumHandle(amount).setToMaxWidth(110, 1);
    }
    // The last name has no picture and shows what appears instead.
    for (const char* head : {"head1", "head7", "head15", "head22", "no such head"})
        shelf->put(create<PlayerHead>(head, Size{92, 92}));
});

const Sample cards("cards", [] {
    using Icon = NodeIconView;
    // Fewer columns and higher rows than for the icons, since cards are larger.
    const auto shelf = showDialog<Shelf>(8, 184.f);
    const auto put = [&](const Icon::Params& params) -> Icon& { return shelf->put(create<Icon>(params)); };
    // Stands in where a card only has to know that it has details to open.
    const Callback<> nothing = withSession([] {});
    put({.id = 20001, .num = 24, .level = 3});
    put({.id = 20102, .num = 1250, .level = 12}).setLightVisible(true);
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 40001, .level = 30, .isHeroDie = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 40101, .level = 8, .isHome = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 40201, .isRewardOffer = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 40003, .isHeroFull = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 20203, .num = 6, .isHeroTown = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .id = 40301, .isHeroTown = true, .isHeroTownMutex = true});
    put({.type = Icon::FIGHT_HERO_SOLDIER, .num = 2, .buildUrl = "qv_fw_build022.png"}).hideLv();
    put({.type = Icon::ITEM, .id = 56002, .num = 3, .detailsFunc = nothing});
    put({.type = Icon::ITEM, .id = 56104, .num = 12, .isHeroTown = true});
    put({.type = Icon::ITEM, .id = 59200, .isShowCanMake = true});
    put({.type = Icon::s_3, .id = 20002, .level = 4, .detailsFunc = nothing}).getAndSetCostTtf(260);
    // The reduced price ends five seconds after opening, so the card can be watched as it goes
    // back to the full one.
    put({.type = Icon::s_3, .id = 20004, .isDaZhe = true, .dazhe_time = SERVERTIME() + 5})
        .getAndSetCostTtf(81);
    Icon& dear = put({.type = Icon::s_3, .id = 20009});
    dear.getAndSetCostTtf(12500);
    dear.setCostEnought(true);
    // The bar is switched on by hand through the card's own pieces and filled to two thirds.
    Icon& queued = put({.type = Icon::s_4, .id = 20001, .num = 7});
    queued.enements.setVisible("bar_bg", true);
    queued.enements.setVisible("bar", true);
    queued.enements.setShare("bar", 2, 3);
    put({.type = Icon::s_5, .id = 20005});
    put({.type = Icon::h_2, .id = 40102, .level = 17});
    put({.type = Icon::h_n_1, .id = 40202, .level = 9});
    put({.type = Icon::h_n_1, .id = 40302, .level = 40, .hero_trophy = 99999});
    put({.type = Icon::s_n_2, .id = 20107, .level = 5});
});

} // namespace

} // namespace qv
