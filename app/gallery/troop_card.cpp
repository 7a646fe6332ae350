/*
 * Supplies the gallery's troops and the card that shows one of them. someTroops() makes the list
 * from the soldier table, showTroop() fills the portrait, face and name of a layout, and TroopCard
 * adds the count, the lock and the tap.
 */
#include "app/gallery/troop_card.h"

#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"
#include "engine/draw/sprite.h"

namespace qv
{

std::vector<Troop> someTroops(int count)
{
    std::vector<Troop> kinds;
    for (const SoldierRow& soldier : tableOf<SoldierRow>())
        if (soldier.nation_contact != 0)
            kinds.push_back({concat(soldier.key), 2 + soldier.lv % 4, 24 - 2 * soldier.lv});
    std::vector<Troop> troops;
    // Steps of 13 with wrap-around: ten kinds come as 0, 3, 6, 9, 2 and so on. `count` must not be
    // negative, as the cast would make it huge.
    for (size_t i = 0; i < static_cast<size_t>(count); ++i)
        troops.push_back(kinds[i * 13 % kinds.size()]); // which mixes the nations
    return troops;
}

void showTroop(LoadedLayout& layout, const Troop& troop)
{
    layout.child<Sprite>("portrait")
        .setPicture(concat("insufficient_resources_item_quality_strip_", troop.quality, ".png"), true);
    layout.child<Sprite>("face").setPicture(ConfigHelp::getConfigIcon(troop.soldier), true);
    GlobalLanguageHandle(layout.child("ttf_name"), ConfigHelp::getConfigName(troop.soldier));
}

TroopCard::TroopCard(std::function<void(int)> onTap) : layout_(loadLayout("gallery/troop_card"))
{
    layout_.addTo(*this);
    addClickEventListenerAndMoveCancel(layout_.child("card"),
                                       [this, onTap = std::move(onTap)](Node&) {
                                           bump(layout_.child("ttf_count"));
                                           // itemID is read at the tap and not when the handler is
                                           // made, so a card that has been given another troop
                                           // reports the present one.
                                           onTap(itemID);
                                       },
                                       {.liftNode = layout_.child("portrait"), .onProhibited = [](Node&) {
                                            TipLayer::play(galleryText("clicks_locked"));
                                        }});
}

void TroopCard::initItem(const Troop& troop, int, bool)
{
    // Cards are reused, so each state is set both ways; otherwise a card that was locked once
    // would stay grey and closed for the next troop.
    showTroop(layout_, troop);
    GlobalLanguageHandle(layout_.child("ttf_count"), concat("x", troop.count), {.alt = true});
    layout_.child("ttf_count").setVisible(!troop.locked);
    layout_.child("lock").setVisible(troop.locked);
    layout_.child("portrait").setGrey(troop.locked ? Grey::Tree : Grey::None);
    layout_.child("card").data<ClickFields>().isProhibit = troop.locked;
}

} // namespace qv
