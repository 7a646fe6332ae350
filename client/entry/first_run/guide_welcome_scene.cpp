/*
 * Plays the welcome on entering and, when it calls back, puts the choice of a nation in its place.
 * Where the agreement is still due, the welcome stays covered until "agree" arrives.
 */
#include "client/entry/first_run/guide_welcome_scene.h"

#include "client/entry/first_run/select_nation_view.h"
#include "client/entry/first_run/welcome_view.h"
#include "client/entry/user_protocol_view.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/start/start_up.h"

namespace qv
{

void GuideWelcomeScene::onEnter()
{
    welcome_ = add(create<WelcomeView>(Callback<>(this, &GuideWelcomeScene::openNationChoice)));
    playMusic("guide/guide_welcome", true);
    // Players of these two channels are not asked a second time.
    const bool hasAgreedAtLogin = CHANNEL_ID() == "MI" || CHANNEL_ID() == "OPPO";
    if (startUp().OPEN_USERPROTOCOL && !hasAgreedAtLogin) {
        welcome_->setCovered(true);
        showUserProtocol()->addEventListener("agree", {welcome_, [this] { welcome_->setCovered(false); }});
    }
}

void GuideWelcomeScene::openNationChoice()
{
    add(create<GuideSelectNationView>());
    welcome_->remove();
}

} // namespace qv
