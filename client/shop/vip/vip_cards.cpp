/*
 * Draws a player's VIP cards, each with its gifts and the time it still runs. addVipCards picks
 * the cards by their end time and spreads them over a node. Each VipRewardNodeView fills its gift
 * rows once from the VIP config, then lets events call refresh, which rewrites only the time line.
 * End times come from the player and are measured against the server's clock.
 */
#include "client/shop/vip/vip_cards.h"

#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_settings.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

struct Gift {
    const char *key, *name, *picture;
};
constexpr Gift gifts[] = {{"credits", "shop_1014", "gold.png"},
                          {"random_item_num", "shop_1015", "59240.png"},
                          {"box_key_purple", "shop_1017", "box_key_purple.png"},
                          {"mop_up_ticket", "saodang_shop_vip_desc", "58026.png"}};

// The super card ends at getVipTime, the ordinary one at getVip1Time; the names do not tell them
// apart.
int64_t endOf(bool isSuper) { return isSuper ? ownPlayer().getVipTime() : ownPlayer().getVip1Time(); }

} // namespace

VipRewardNodeView::VipRewardNodeView(bool isSuper)
    : isSuper_(isSuper), ui_(Layout::loadNode("home/Node_Home_Vip_Reward"))
{
    setSize(ui_.root().size());
    ui_.addTo(*this);
    ui_.setText("sign_vip_title", getTipStr(isSuper ? "gift_71001" : "gift_71000"));
    ui_.setPicture("card_icon", isSuper ? "71001.png" : "71000.png");
    if (isSuper)
        ui_.setPicture("bg", "list_row_chosen.png");

    const Value awards = ConfigHelp::getSystemVIPConfig(isSuper)["vipAward"];
    // Rows follow the order of the table: gifts[0] fills node_1, gifts[3] fills node_4.
    for (size_t i = 0; i < std::size(gifts); ++i) {
        const std::string row = concat("node_", i + 1);
        ui_.setPicture(row + "/icon", gifts[i].picture);
        ui_.setText(row + "/ttf", getTipStr(gifts[i].name));
        ui_.setText(row + "/ttf_num", shopNum(awards[gifts[i].key].toInt()));
    }
    refresh();
    for (const std::string_view change : {GameEvent::UPDATE_SERVERTIME, GameEvent::GAME_QV_EVENT_VIP_UPDATE})
        GameEvent::addEventListener(change, {this, &VipRewardNodeView::refresh});
}

void VipRewardNodeView::refresh()
{
    const int64_t left = endOf(isSuper_) - SERVERTIME();
    ui_.setText("ttf_release_time",
                left > 0 ? formatText(getTipStr("vip_1000"), GlobalTimeFormat(left, {.isDuration = true}))
                         : getTipStr("shop_1013"));
}

void addVipCards(Node& place, bool alsoEnded)
{
    std::vector<std::unique_ptr<Node>> cards;
    // The ordinary card comes first. An end of 0 leaves a card out even with alsoEnded.
    for (const bool isSuper : {false, true})
        if (const int64_t end = endOf(isSuper); end > SERVERTIME() || (alsoEnded && end > 0))
            cards.push_back(create<VipRewardNodeView>(isSuper));
    // Each card stands in the middle of an equal share: in a width of 600, two cards get a pitch
    // of 300 and stand at 150 and 450, a single one at 300. The max keeps the divisor at 1 when
    // there is no card.
    const float pitch = place.width() / static_cast<float>(std::max<size_t>(1, cards.size()));
    for (float x = pitch / 2; std::unique_ptr<Node> & card : cards) {
        card->setAnchor(0.5f, 0.5f);
        card->setPosition(x, place.height() / 2);
        place.add(std::move(card));
        x += pitch;
    }
}

} // namespace qv
