#include "client/social/friends/friends_recommend_view.h"

#include "client/channel/rpc_friends.h"
#include "client/kit/ways/social_ways.h"
#include "client/player/game_user.h"
#include "client/rules/profile.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/ui/text_field.h"

namespace qv
{

using ConfigHelp::getTipStr;

FriendsRecommendView::FriendsRecommendView(Ui& ui)
    : ui_(ui), recommended_(makeRows(false)), found_(makeRows(true))
{
    auto& field = ui_.child<TextField>("input_bg");
    field.setMaxLength(longestPlayerName);
    field.onReturn([this] { search(); });
    ui_.onTap("btn_search", [this] { search(); });
    ui_.onTap("btn_return", [this] { showSearch(false); });
    showSearch(false);
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {ui.root(), [this] { showTime(); }});
}

FriendsRecommendView::Rows FriendsRecommendView::makeRows(bool isSearch)
{
    const auto fillRow = [this, isSearch](Ui& row, const Friend& player) {
        showPlayer(row, player.player);
        showFriendActions(row, player.player);
        row.setVisible("btn_add", !ownPlayer().isMyFriend(player.player.uid));
        row.onTap("btn_add", [this, player, isSearch] { ask(player, isSearch); });
    };
    // showSearch() tells when there is nobody.
    return {ui_,
            {.row = "friends/Node_Recommend_Item", .list = isSearch ? "found" : "recommended", .empty = ""},
            fillRow};
}

void FriendsRecommendView::show(Friends recommended)
{
    recommended_.show(std::move(recommended));
    showSearch(false);
}

void FriendsRecommendView::refresh()
{
    recommended_.refresh();
    found_.refresh();
}

void FriendsRecommendView::setResetTime(int64_t time)
{
    resetTime_ = time;
    showTime();
}

void FriendsRecommendView::search()
{
    const std::string word = ui_.child<TextField>("input_bg").text();
    if (word.empty())
        return TipLayer::code(1436);
    const auto found = [this](const Value& answer) {
        found_.show(readFriends(answer["player_list"]));
        showSearch(true);
    };
    RpcCode::onSocialSearchCode(word, {ui_.root(), found});
}

void FriendsRecommendView::showSearch(bool isSearch)
{
    isSearch_ = isSearch;
    ui_.setVisible("found", isSearch);
    ui_.setVisible("btn_return", isSearch);
    ui_.setVisible("ttf_not_found", isSearch && found_.elements().empty());
    ui_.setVisible("recommended", !isSearch);
    showTime();
}

void FriendsRecommendView::showTime()
{
    const bool isNobodyLeft = !isSearch_ && recommended_.elements().empty() && resetTime_ > 0;
    ui_.setVisible("nobody_left", isNobodyLeft);
    if (isNobodyLeft)
        ui_.setText("ttf_next",
                    concat(getTipStr(3441), " ",
                           GlobalTimeFormat(std::max(resetTime_, SERVERTIME()), {.shortForm = true})));
}

/// Whatever the answer says, he need not be asked again.
void FriendsRecommendView::ask(const Friend& player, bool isSearch)
{
    const auto asked = [this, uid = player.player.uid, isSearch] {
        (isSearch ? found_ : recommended_).removeIf([&](const Friend& one) { return one.player.uid == uid; });
        showTime();
    };
    GlobalAddFriends(Value::map({{"uid", player.player.uid}, {"name", player.player.name}}),
                     {ui_.root(), asked});
}

} // namespace qv
