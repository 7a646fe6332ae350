/*
 * Dresses a button that starts a search for an opponent; the search itself is left to the function
 * the caller passes in.
 */
#include "client/fight/search_button.h"

#include "client/battle/rpc_fight.h"
#include "client/kit/layout_format_prices.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"

namespace qv
{

void showSearchButton(Node& button, std::string_view caption, std::function<void()> search, bool isArmy)
{
    // Read once, so that the test for enough coins and the number on the button agree. A price of
    // zero or less shows a text in place of the number.
    const int64_t price = RpcCode::searchPrice(isArmy);
    LayoutFormat::ButtonPayCoin({.target = button,
                                 .isEnough = price <= ownPlayer().getCoin(),
                                 .num = price > 0 ? Value(price) : Value(ConfigHelp::getTipStr("shop_1005")),
                                 .ttf = std::string(caption),
                                 .icon = "coin.png",
                                 .click = [search = std::move(search)](Node&) { search(); },
                                 .is_default_rect = false});
}

} // namespace qv
