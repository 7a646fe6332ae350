/*
 * Builds the frame shared by windows that fill the screen, puts the window's own layout into it
 * and handles its way in and out. The constructor loads the frame first, since the size of the
 * content depends on it, then wires touches, buttons, purses and the chat badge. onEnter() plays
 * the entrance and hides the map behind it. Closing runs through onClose() to
 * removeSelfFromList(), which takes the window off the scene's stack, or removes it directly if it
 * is not there.
 */
#include "client/kit/common_bg_view.h"

#include "client/kit/ways/paying.h"
#include "client/kit/ways/social_ways.h"
#include "client/kit/window_purses.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/tip_num.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/sound/sound_type.h"
#include "engine/draw/sprite.h"
#include "engine/layout/timeline.h"

namespace qv
{

namespace
{

// Seconds from entering until the map is hidden. If this were shorter than the window needs to
// cover the map, the player would see the map vanish.
constexpr double entrance = 0.18;
constexpr double deafAtFirst = 1; // the tap that opened the window may come twice
constexpr int guildChannel = 2;

/// Round buttons in a corner are hit from far around.
ClickOptions generousReach(const Node& button, float width = 120)
{
    // The height is fixed and only the width varies. With the middle at (30, 30) and a width of
    // 100 the area is {-20, -30, 100, 120}, so it reaches well past a small button on each side.
    const Point middle = button.area().center();
    return {.customRect = Rect{middle.x - width / 2, middle.y - 60, width, 120}};
}

} // namespace

CommonBgView::CommonBgView(const Options& options)
{
    setSize(theStage().size());
    com_params = Layout::loadLayer("common/Layer_Com_Bg");
    com_params.addTo(*this);
    setBackground("commonbg/hero_bg_2.png");
    // The bar loses the cut-out's width on both sides: 1280 wide with a cut-out of 40 leaves 1200.
    if (Node& bar = com_params.child("bg_top"); GlobalIsLiuHai())
        com_params.resize(bar, {bar.width() - 2 * GlobalLiuHaiW(), bar.height()});
    if (options.fillsScreen) {
        ui = Layout::loadLayer(options.layout);
    } else {
        // The content gets what remains beside the cut-out and below the title strip.
        // getTitleHeight() reads the frame, so com_params has to be loaded by now.
        ui = Layout::loadLayer(options.layout, {width() - 2 * GlobalLiuHaiW(), height() - getTitleHeight()});
        GlobalLiuHaiMove(ui.root());
    }
    ui.addTo(com_params.child("node"));

    setTitle(options.title);
    listenToTouches(!options.letsTouchesThrough);
    wireButtons();
    // Each value of Purses adds to the one before: None shows no box, Diamonds one, All three and
    // AllAndVouchers four.
    const bool hasAll = options.purses == Purses::All || options.purses == Purses::AllAndVouchers;
    com_params.setVisible("coin_box", hasAll);
    com_params.setVisible("wood_box", hasAll);
    com_params.setVisible("diamonds_box", options.purses != Purses::None);
    com_params.setVisible("heroTown_juan", options.purses == Purses::AllAndVouchers);
    keepPursesTrue(*this, com_params);

    // Draws the badge from the player's present count, as no event may come for a while.
    showChatBadge(false);
    GameEvent::addEventListener(
        GameEvent::EVENT_COUNTRY_CHAT_CHANGE,
        {this, [this](const Event& event) { showChatBadge(event["value"].toBool()); }});
    GameEvent::addEventListener(GameEvent::EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE,
                                {this, [this] { createTipNum(0, com_params.child("tip_num")); }});
}

void CommonBgView::onEnter()
{
    TipLayer::makeWay();
    com_params.timeline().play("show");
    after(entrance, [] { // by now it covers them
        // The scene is looked up when the time comes, not when the window enters, because it may
        // have changed or gone by then.
        if (SceneBase* scene = runningView())
            scene->setMapControlVisible(false);
    });
}

void CommonBgView::listenToTouches(bool swallow)
{
    listen(TouchListener{.began =
                             [this](const Touch& touch) {
                                 touchLocation = touch.at;
                                 isBeganing = true;
                                 return true;
                             },
                         .moved = [this](const Touch& touch) { onTouchMoved(touch); },
                         .ended = [this](const Touch& touch) { onTouchEnd(touch); },
                         .swallow = swallow});
    if (swallow)
        listen(HoverListener{});
    listen(KeyListener{.released = [this](Key key) {
        // The key works only while the back button is visible, so setBackExitState(false) turns
        // off both. The key does not pass through the button, hence the sound is played here by
        // hand. The result tells whether the key was used.
        const bool goesBack = key == Key::Back && com_params.child("btn_back").visible();
        if (goesBack) {
            SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec3);
            onBackClickHandle();
        }
        return goesBack;
    }});
}

void CommonBgView::wireButtons()
{
    Node& close = com_params.child("btn_close");
    Node& back = com_params.child("btn_back");
    Node& chat = com_params.child("btn_chat");
    Node& recharge = com_params.child("btn_recharge");
    const auto closeAll = [this](Node&) {
        isCloseAll = true;
        onClose();
    };
    addClickEventListenerNew(close, closeAll, generousReach(close, 100));
    addClickEventListenerNew(
        back, [this](Node&) { onBackClickHandle(); }, generousReach(back));
    addClickEventListenerNew(
        chat, [](Node&) { addChatView(); }, generousReach(chat, 70));
    addClickEventListenerNew(
        recharge, [](Node&) { goShopBuy({.page = "recharge"}); }, generousReach(recharge, 70));
    // Only the two buttons that close the window are deaf at first; chat and recharge take taps at
    // once.
    for (Node* button : {&close, &back}) {
        button->data<ClickFields>().isTouched = false;
        after(deafAtFirst, [button = NodeRef(button)] { button->data<ClickFields>().isTouched = true; });
    }
}

void CommonBgView::showChatBadge(bool isRepeat)
{
    const NodeRef chat = sceneChild(chatViewTag);
    // Messages count as read only if the chat is visible and on the guild channel. With 3 unread,
    // the badge then shows nothing, and in any other case 3. A repeated message leaves the badge
    // as it was.
    const bool isRead = chat && chat->visible() && ownPlayer().getChatindex() == guildChannel;
    if (!isRepeat)
        createTipNum(isRead ? 0 : ownPlayer().getNewCountryChat(), com_params.child("tip_num"));
}

void CommonBgView::onClose()
{
    if (removeFunc)
        std::exchange(removeFunc, nullptr)();
    // closeAllPopView() may destroy this window, and then no member may be touched. The reference
    // tells whether it is still there, as it would be if it never was on the stack.
    const NodeRef self(this);
    if (SceneBase* scene = runningView(); scene && isCloseAll)
        scene->closeAllPopView();
    if (self)
        removeSelfFromList();
}

void CommonBgView::removeSelfFromList()
{
    SceneBase* scene = runningView();
    // Once the stack has let go of the window, this object may be gone, so return at once.
    if (scene && scene->removePopList(this))
        return;
    // This too may end the object; what follows uses only the local `scene`.
    remove();
    if (scene)
        scene->setMapControlVisible(true); // it hid the city all the same
}

void CommonBgView::setBackground(std::string_view picture)
{
    auto& background = com_params.child<Sprite>("background");
    background.setPicture(picture);
    // The larger factor makes the picture cover the window without distortion. A picture of 1000 x
    // 500 in a window of 1200 x 800 has factors 1.2 and 1.6; with 1.6 it is 1600 x 800 and
    // overhangs at the sides.
    background.setScale(std::max(width() / background.width(), height() / background.height()));
}

float CommonBgView::getTitleHeight() const
{
    const Node* strip = com_params.find("bg_top_2");
    // One unit less than the strip, so that the content reaches just under it and no gap shows. A
    // frame without the strip gives 0.
    return strip ? strip->height() - 1 : 0;
}

NodeRef CommonBgView::shownIcon(std::string_view name) const
{
    Node* icon = com_params.find(name);
    // A purse is hidden by its box, so the icon's parent is asked; the icon itself stays visible.
    return icon && icon->parent()->visible() ? icon : nullptr;
}

void CommonBgView::setRechargeVisible(bool visible) { com_params.setVisible("diamonds_box", visible); }

void CommonBgView::setBackExitState(bool visible)
{
    com_params.setVisible("btn_back", visible);
    com_params.setVisible("btn_close", visible);
}

void CommonBgView::setItemBgShowHandle(bool withBackdrops)
{
    // The backdrop is a separate node named after its button: "btn_chat" leads to "btn_chat_bg"
    // and to the picture "btn_chat/sign", which is made smaller to fit.
    const auto putOnBackdrop = [this](std::string_view button) {
        com_params.setVisible(concat(button, "_bg"), true);
        com_params.child(concat(button, "/sign")).setScale(0.8f);
    };
    com_params.setVisible("img_line1", false);
    com_params.setVisible("img_line2", false);
    putOnBackdrop("btn_chat");
    if (withBackdrops) {
        putOnBackdrop("btn_back");
        putOnBackdrop("btn_close");
        return;
    }
    com_params.setVisible("com_title_name_bg", true);
    com_params.child("name_cont").setPosition(-GlobalLiuHaiW(), 0);
    GlobalLiuHaiMove(com_params.child("ttf_name"));
    // The backdrop is not a child of the button, so both have to be moved.
    for (const char* part : {"btn_chat", "btn_chat_bg"})
        com_params.child(part).setPosition(com_params.child("btn_close").position());
}

NodeRef showWindow(std::unique_ptr<Node> window)
{
    SceneBase* scene = runningView();
    // Taken before the move below, which leaves `window` empty. Without a scene the window is
    // destroyed on return, and the caller gets an empty reference.
    const NodeRef shown(window);
    if (!scene || !window)
        return {};
    scene->addToPopList(std::move(window));
    return shown;
}

} // namespace qv
