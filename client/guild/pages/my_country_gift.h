/*
 * Keeps two lists of gifts, common and rare, that share one row layout and differ in the scroll
 * view they fill. One method fills the tiles of both, with the kind bound in advance to tell it
 * which list a tile belongs to.
 */
#pragma once

#include "client/guild/guild_page.h"
#include "client/guild/models/country_new_need_model.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The tab with the gifts that members bring each other.
class MyCountryGift : public GuildPage
{
public:
    explicit MyCountryGift(Size area);

private:
    struct Gift {
        Value guid;
        int64_t item = 0;
        std::string giver;
        int64_t end = 0; // when it can be opened no longer
    };

    // Everything but rare falls to the common list, so a further kind would land there unless it
    // gets a case of its own.
    RowList<Gift>& tiles(GiftKind kind) { return kind == GiftKind::rare ? rare_ : common_; }
    void select(GiftKind kind);
    void showGifts(GiftKind kind);
    void showNotes();
    void showCounters();
    void tick();
    void fillTile(GiftKind kind, Ui& tile, const Gift& gift);
    void openAll();

    GiftKind chosen_ = GiftKind::common;
    RowList<Gift> common_{
        ui,
        {.row = "country_new/gift/Node_Country_Gift", .list = "scroll_gift_1", .empty = "-"},
        std::bind_front(&MyCountryGift::fillTile, this, GiftKind::common)};
    RowList<Gift> rare_{ui,
                        {.row = "country_new/gift/Node_Country_Gift", .list = "scroll_gift_2", .empty = "-"},
                        std::bind_front(&MyCountryGift::fillTile, this, GiftKind::rare)};
};

} // namespace qv
