#include "client/hud/status_icons.h"

#include "client/kit/animate_figures.h"
#include "client/kit/rewards/key_flight.h"
#include "client/kit/ways/defence_sign.h"
#include "client/platform/platform.h"
#include "client/player/game_user.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/layout/timeline.h"

namespace qv::hud
{

using namespace GameEvent;

StatusIcons::StatusIcons(HomeView& view)
    : Part(view), keyBadge_(Layout::loadNode("home/Node_Tip_Product_key"))
{
    Node& formation = ui.child("btn_array");
    keyBadge_.addTo(formation).setPosition(formation.width() / 2, formation.height() + 22);
    ui.onTap("btn_cm", openPlayTime);

    follow({UPDATE_SERVERTIME, GAME_QV_EVENT_VIP_UPDATE, EVENT_UPDATE_PROTECTED_TIME, DEDUCT_NUM_UPDATE,
            EVENT_AFTER_BATTLE_SLAVE_UPDATE, EVENT_QV_BUFF_CHANGE},
           [this] { onUpdateUnderHeadStatus(); });
    follow({UPDATE_SERVERTIME, GAME_QV_CHANGE_YIELD_KEY}, [this] { tickYieldKey(); });
    follow({UPDATE_SERVERTIME, EVENT_QV_WORK_LINE_SPEED}, [this] { showWorkerSpeed(); });
    follow({Event_QV_ONLINE_STATE_CHANGE}, [this] { setBtnCm(); });
}

void StatusIcons::setPicture(std::string_view name, std::string_view picture)
{
    if (ui.child<Sprite>(name).picture() != picture)
        ui.setPicture(name, picture);
}

void StatusIcons::onUpdateUnderHeadStatus()
{
    const GameUser& player = ownPlayer();
    const bool hasShield = player.getProtectedTime().secondsLeft > 0;
    const bool ownsSlaves = !player.getSlaveUids().empty();
    setPicture("btn_hs_protect_time/icon", hasShield ? "buff_icon_time.png" : "buff_icon_time_2.png");
    setPicture("btn_hs_slave_state/icon", ownsSlaves ? "buff_62001.png" : "buff_62002.png");
    showVipEnding();

    const std::pair<std::string_view, bool> icons[] = {
        {"btn_hs_vip", player.isOpenVip()},
        {"btn_hs_protect_time", true},
        {"btn_hs_slave_state", ownsSlaves || player.isMySlave()},
        {"btn_hs_exp_card", !player.getExpBuffs().empty()}};
    float x = 134;
    for (const auto& [name, isShown] : icons) {
        Node& icon = ui.child(name);
        showControl(name, isShown);
        icon.setPosition(x, icon.position().y);
        x += isShown ? 43 : 0;
    }
}

void StatusIcons::showVipEnding()
{
    constexpr int64_t threeDays = 259200;
    const auto endsSoon = [](int64_t end) { return end > SERVERTIME() && end - SERVERTIME() < threeDays; };
    Node& icon = ui.child("btn_hs_vip/icon");
    if (!endsSoon(ownPlayer().getVipTime()) && !endsSoon(ownPlayer().getVip1Time())) {
        icon.stopActionsByTag(breatheTag);
        icon.setScale(1);
    } else if (!icon.hasAction(breatheTag)) {
        icon.run(getBreatheAction(), breatheTag);
    }
}

void StatusIcons::setBtnCm()
{
    constexpr std::string_view byState[] = {"common_home_cm_jk.png", "common_home_cm_pl.png",
                                            "common_home_cm_cm.png"};
    showControl("btn_cm", IsAntiAddiction());
    setPicture("btn_cm", byState[ownPlayer().getOnLineState()]);
}

void StatusIcons::showWorkerSpeed()
{
    const bool runs = ownPlayer().getIsWorkerSpeed() > 0;
    if (!runs && speedMark_)
        speedMark_->remove();
    if (!runs || speedMark_)
        return;
    speedMark_ = ui.child("speed_mark").add(QuorvaleAnimate::playQVJiasuAnimation());
    speedMark_->setScale(0.5f);
}

void StatusIcons::tickYieldKey()
{
    const int64_t keys = ownPlayer().getBoxKeyAvailable();
    GlobalRefreshEmbattleStatus(ui.child("btn_array/sign"));
    keyBadge_.root().setVisible(keys > 0);
    keyBadge_.setText("ttf_num", chengLink(keys));
}

void StatusIcons::onGetKeyCartoon(int64_t count)
{
    Node& formation = ui.child("btn_array");
    Ui gain = Layout::loadNode("home/Node_Home_GetKey");
    gain.setText("ttf_num", chengLink(count));
    Node& sign = gain.addTo(formation);
    sign.setPosition(formation.width() / 2, formation.height());
    gain.timeline().onEnd = [&sign] { sign.remove(); };
    gain.timeline().play();

    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec53);
    QuorvaleAnimate::playKey(
        {.node = formation, .endNode = ui.child("btn_battle"), .startOffset = {0, formation.height()}});
    tickYieldKey();
}

} // namespace qv::hud
