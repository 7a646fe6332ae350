#include "client/hud/offer_row.h"

#include "client/events/events.h"
#include "client/festival/models/festival_model.h"
#include "client/festival/rpc_festival.h"
#include "client/hud/hud.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"

namespace qv::hud
{

using namespace GameEvent;
using ConfigHelp::getTipStr;

OfferRow::OfferRow(HomeView& view) : Part(view)
{
    offers_ = ownPlayer().getGiftBagTotalNum();
    showDots(offers_);
    follow({UPDATE_SERVERTIME, EVENT_FIRST_CHARGE, GAME_QV_NEW_PLAYER_TASK_ISVISIBLE,
            GAME_QV_NEW_PLAYER_TASK_CHANGE, ACTIVITY_FESTIVAL_SING, EVENT_QV_CHANGE_LANGUAGE},
           [this] { show(); });
    ui.onTap("btn_activity_festival", [this] {
        RpcCode::onFestivalGetDataHandle({&home, [] { hudWindows().festival(); }});
    });
}

void OfferRow::show()
{
    const GameUser& player = ownPlayer();
    const FestivalLoginModel& festival = FestivalLoginModel::getInstance();
    showControl("btn_activity", ActivityModel::getInstance().getIsActivityOpen());
    showControl("btn_new_player_task", player.getTrainingCampIsShow());
    ui.setVisible("btn_new_player_task/tip", player.getTrainingCampNotGetAwards() > 0);
    showControl("btn_activity_festival", festival.isInAction());
    ui.setVisible("btn_activity_festival/tip", festival.isCanGetAward());
    if (festival.isInAction())
        ui.setText("btn_activity_festival/label", getTipStr("festivaI_activity_1000"));
    showGiftBag();

    float x = 580;
    for (const char* name : {"activity", "shop", "gift_bag", "new_player_task", "activity_festival"}) {
        Node& button = ui.child(concat("btn_", name));
        button.setPosition(x, button.position().y);
        x -= button.visible() ? 89 : 0;
    }
}

void OfferRow::showGiftBag()
{
    const GameUser& player = ownPlayer();
    const int64_t cartLeft = figureOf(player.getPlayerGiftCart()[0]["end_time"]) - SERVERTIME();
    const bool isFirstRecharge = !player.getFirstRecharge().empty();
    showControl("btn_gift_bag", isFirstRecharge || cartLeft > 0);
    ui.setVisible("btn_gift_bag/tip", checkint(player.getFirstRecharge()["state"]) != 0); // it is paid for
    if (isFirstRecharge)
        ui.setText("btn_gift_bag/label", getTipStr("gift_70021"));
    else if (cartLeft > 0)
        ui.setText("btn_gift_bag/label", GlobalTimeFormat(cartLeft, {.shortForm = true, .isDuration = true}));

    const int64_t before = std::exchange(offers_, player.getGiftBagTotalNum());
    if (offers_ != before)
        showDots(offers_);
    if (offers_ < before) // one has ended, whichever second the clock may have skipped
        dispatchEvent(EVENT_FIRST_CHARGE);
}

void OfferRow::showDots(int64_t count)
{
    constexpr int64_t mostDots = 5;
    constexpr float gap = 17;
    Node& place = ui.child("point_node");
    place.removeChildren();
    const auto dots = static_cast<float>(std::min(count, mostDots));
    for (float dot = 0; dots > 1 && dot < dots; ++dot)
        place.add(create<Sprite>(dot == 0 ? "commom_select_point_2.png" : "commom_select_point_1.png"))
            .setPosition((dot - (dots - 1) / 2) * gap, 0);
}

} // namespace qv::hud
