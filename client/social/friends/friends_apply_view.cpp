#include "client/social/friends/friends_apply_view.h"

#include "client/channel/rpc_friends.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int mostApplicants = 50;

void fillRow(Ui& row, const Friend& applicant)
{
    showPlayer(row, applicant.player);
    showFriendActions(row, applicant.player);
    row.onTap("btn_sure", [uid = applicant.player.uid] { RpcCode::onSocialAgreeCode(uid); });
    row.onTap("btn_refuse", [uid = applicant.player.uid] { RpcCode::onSocialRefuseCode({uid}); });
}

} // namespace

FriendsApplyView::FriendsApplyView(Ui& ui)
    : ui_(ui),
      rows_(ui,
            {.row = "friends/Node_FriendApply_Item",
             .list = "applications/list",
             .empty = "applications/ttf_empty"},
            fillRow)
{
    ui_.onTap("btn_refuse_all", [this] { refuseAll(); });
}

void FriendsApplyView::show(Friends applicants)
{
    for (const char* part : {"ttf_wish", "refuse_bar"})
        ui_.setVisible(part, !applicants.empty());
    ui_.setText("ttf_applicants", formatText(getTipStr(3433), applicants.size(), mostApplicants));
    rows_.show(std::move(applicants));
}

void FriendsApplyView::refuseAll()
{
    if (rows_.elements().empty())
        return TipLayer::code(3430);
    const auto refuse = [this] {
        Value::Items uids;
        for (const Friend& applicant : rows_.elements())
            uids.push_back(applicant.player.uid);
        RpcCode::onSocialRefuseCode(uids);
    };
    AlertYesNo::confirm({.msg = getTipStr(3428), .ttf_title = getTipStr(3429)}, {ui_.root(), refuse});
}

} // namespace qv
