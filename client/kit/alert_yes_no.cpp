/*
 * Shows a question with up to two buttons and hands the answer to the opener's callback: 1 for
 * sure, 0 for cancel. init() picks the layout, fills it and ends with arrange(), which fits
 * message, extra lines and buttons together; whatever changes a text or adds a line later must run
 * arrange() again. Both answers go through answer(), which removes the dialog before it calls
 * back. Prices and countdowns change while the dialog is open through setTick(), which holds one
 * tick at a time.
 */
#include "client/kit/alert_yes_no.h"

#include "client/channel/rpc_slaves.h"
#include "client/kit/layout_format.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/start/app.h"
#include "client/runtime/text/font_tpye.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/characters.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"
#include "engine/ui/check_box.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

Ref<AlertYesNo> AlertYesNo::create(Options options)
{
    const NodeRef scene = getRunningScene();
    if (!scene)
        return {};
    return scene->add(qv::create<AlertYesNo>(std::move(options)), Layer::dialog);
}

Ref<AlertYesNo> AlertYesNo::confirm(Options options, Callback<> onSure)
{
    // Sets the callback itself, replacing one given in the options. An answer of 0 ends here, so
    // the caller never hears of a cancel.
    options.callBackFunc = withSession([onSure = std::move(onSure)](int answer) {
        if (answer == 1)
            onSure();
    });
    return create(std::move(options));
}

AlertYesNo::AlertYesNo(Options options) : PopUpBaseMask(modal), options_(std::move(options)) {}

void AlertYesNo::init()
{
    PopUpBaseMask::init();
    // All three layouts must name the common children alike, since the code below looks them up
    // without asking which one was loaded. If both flags are set, the worker layout wins.
    layout_ = Layout::loadLayer(options_.isBuyWorker ? "alert/Layer_Alert_YesNo_Worker"
                                : options_.isAwaken  ? "alert/Layer_Alert_Awaken_Cost"
                                                     : "alert/Layer_Alert_YesNo");
    layout_.addTo(*this);
    node_bg = layout_.child("bg");
    // leastHeight_ and messageRoom_ keep the measures of the untouched layout. arrange() works
    // from them and not from the present sizes, so it can run again and again without the dialog
    // growing each time.
    leastHeight_ = node_bg->height();
    msgTTF_ = layout_.child<Label>("ttf_msg");
    messageRoom_ = msgTTF_->box();
    btn_sure_ = layout_.child<Button>("btn_sure");
    btn_cancel_ = layout_.child<Button>("btn_cancel");

    const auto cancel = [this](Node&) { onCancelHandle(); };
    addCloseButtonListener(layout_.child("btn_close"), cancel);
    // The other way takes over the cancel button alone; the close button still answers 0.
    if (options_.otherWay)
        addClickEventListenerNew(btn_cancel_, [this](Node&) { takeOtherWay(); });
    else
        addClickEventListenerNew(btn_cancel_, cancel);
    addClickEventListenerNew(btn_sure_, [this](Node&) { onSureHandle(); });

    Node& title = layout_.child("ttf_title");
    GlobalLanguageHandle(title, options_.ttf_title, {.keepAlign = true});
    title.setVisible(!options_.ttf_title.empty());
    constexpr size_t longestMessage = 3000; // bytes; no screen holds more, and a server may send megabytes
    if (!options_.msg.empty())
        GlobalLanguageHandle(msgTTF_, cutText(options_.msg, longestMessage),
                             {.keepAlign = true, .style = "message"});
    GlobalLanguageHandle(btn_sure_, options_.sureText.empty() ? getTipStr(2062) : options_.sureText);
    GlobalLanguageHandle(btn_cancel_, getTipStr(2056));
    btn_cancel_->setVisible(!options_.isOnlySure);
    // The variant and the remind box come before arrange(), because the box adds a line whose
    // height must be counted.
    addVariant();
    if (options_.isShowRemind == "isShowRemindSlave")
        addRemindBox();
    arrange();
}

void AlertYesNo::onEnter() { GlobalPopViewActionQv(layout_.root()); }

void AlertYesNo::onExit()
{
    // The wish not to be reminded is sent when the dialog leaves the scene, so a tick counts
    // whichever button closed it, and one taken back is not sent.
    if (isShowRemindSlave_)
        RpcCode::onRequestsetSlaveGetRewardAlertHandle();
    PopUpBaseMask::onExit();
}

void AlertYesNo::addVariant()
{
    if (options_.isBuyWorker) {
        GlobalLanguageHandle(layout_.child("ttf_worker"), getTipStr("shop_1023"),
                             {.keepAlign = true, .style = "body"});
        Node& buy = layout_.child("btn_buy_worker");
        GlobalLanguageHandle(buy, getTipStr("shop_1022"));
        // This path gives no answer: the dialog goes and the shop opens without a call to
        // callBackFunc.
        addClickEventListenerNew(buy, [this](Node&) {
            remove();
            goShopBuy({.page = "vip"});
        });
    } else if (options_.isAwaken) {
        GlobalLanguageHandle(layout_.child("ttf_worker"), getTipStr("hero_list_1003"),
                             {.keepAlign = true, .style = "body"});
    }
}

void AlertYesNo::addRemindBox()
{
    Node& words = layout_.child("ttf_tip");
    GlobalLanguageHandle(words, getTipStr("cage_1017"), {.keepAlign = true, .style = "body"});
    auto& box = layout_.child<CheckBox>("check_box");
    words.setVisible(true);
    box.setVisible(true);
    // addLine() makes room for the pair, which is centred on the new line.
    lineUp({box, words}, addLine().box().center());
    box.setWords(words);
    box.onChange([this](bool ticked) {
        playSound("click");
        isShowRemindSlave_ = ticked;
    });
}

// Lines stack upwards from the bottom of the message's room: the first stands at messageRoom_.y,
// the second 40 above it. Only linesHeight_ grows here, so the caller must run arrange()
// afterwards to lift the message and stretch the frame.
Node& AlertYesNo::addLine()
{
    constexpr float lineHeight = 40;
    Node& line = node_bg->add(std::make_unique<Node>());
    line.setSize(messageRoom_.width, lineHeight);
    line.setPosition(messageRoom_.x, messageRoom_.y + linesHeight_);
    linesHeight_ += lineHeight;
    return line;
}

void AlertYesNo::arrange()
{
    // With the width fixed and the height left open, height() below tells how much the wrapped
    // message really needs.
    msgTTF_->setArea({messageRoom_.width, 0});
    // Messages of the server may have any length, but the buttons stay on the screen.
    constexpr float aroundBody = 60, smallest = 10;
    // The part of the frame outside the message keeps its size, so it comes off the stage first.
    // With a stage 720 high, a frame of 400 and a message room of 200, the body may reach 720 - 60
    // - 200 = 460.
    const float highest = theStage().size().height - aroundBody - (leastHeight_ - messageRoom_.height);
    // The font shrinks a point at a time until the text fits or reaches 10. It isn't enlarged
    // again here, so a later arrange() starts from the smaller size.
    while (msgTTF_->height() + linesHeight_ > highest && msgTTF_->fontSize() > smallest)
        msgTTF_->setFontSize(msgTTF_->fontSize() - 1);
    // A short message keeps the room of the layout, a long one stops at highest. std::clamp needs
    // its lower bound not above the upper, so the stage must be at least leastHeight_ + 60 high.
    const float height = std::clamp(msgTTF_->height() + linesHeight_, messageRoom_.height, highest);
    msgTTF_->setArea({messageRoom_.width, height - linesHeight_});
    msgTTF_->setAnchor(0, 0);
    msgTTF_->setPosition(messageRoom_.x, messageRoom_.y + linesHeight_);
    // In the same example a text of 300 and one line of 40 give a height of 340, and the frame
    // becomes 400 + 340 - 200 = 540.
    node_bg->setSize(node_bg->width(), leastHeight_ + height - messageRoom_.height);
    LayoutFormat::GlobalAlertFormat(layout_.child("ttf_title"), node_bg, layout_.child("btn_close"));

    const float middle = node_bg->width() / 2;
    // A lone sure button moves to the middle.
    if (!btn_cancel_->visible()) {
        btn_sure_->setPosition(middle, btn_sure_->position().y);
        return;
    }
    constexpr float gap = 40;
    // The two buttons and their gap are centred as one block, whatever their widths. In a frame
    // 600 wide with buttons of 200, left is 300 - 220 = 80, and the centres fall on 180 and 420.
    const float left = middle - (btn_cancel_->width() + gap + btn_sure_->width()) / 2;
    btn_cancel_->setPosition(left + btn_cancel_->width() / 2, btn_cancel_->position().y);
    btn_sure_->setPosition(left + btn_cancel_->width() + gap + btn_sure_->width() / 2,
                           btn_sure_->position().y);
}

void AlertYesNo::answer(int number)
{
    // First it goes: the answer may open the next one, or end the scene.
    const auto callBack = std::exchange(options_.callBackFunc, {});
    remove();
    callBack(number);
}

void AlertYesNo::takeOtherWay()
{
    // Like answer(), it takes the function out before the dialog goes. callBackFunc is not called
    // on this way.
    const auto lead = std::exchange(options_.otherWay, {});
    remove();
    lead();
}

void AlertYesNo::onSureHandle() { answer(1); }
void AlertYesNo::onCancelHandle() { answer(0); }

void AlertYesNo::onTouchEndedHandle(bool inside, Point /*point*/)
{
    // A touch counts as cancel only if it ends outside the body, isTouched is not set and the
    // dialog may be closed freely.
    if (!isTouched && !inside && isCloseStatus_)
        onCancelHandle();
}

void AlertYesNo::onBackKey()
{
    // A dialog that may not be closed freely leaves the key to its base class.
    if (isCloseStatus_)
        onCancelHandle();
    else
        PopUpBaseMask::onBackKey();
}

void AlertYesNo::setSureText(std::string_view text)
{
    GlobalLanguageHandle(btn_sure_, text);
    // The button's width may follow its text, so the pair is centred anew.
    arrange();
}

void AlertYesNo::setCancelText(std::string_view text)
{
    GlobalLanguageHandle(btn_cancel_, text);
    arrange();
}

void AlertYesNo::setBtnSureTtf(const Value& tipKey)
{
    // The cancel button also goes back to its usual text, whatever it said before.
    setSureText(getTipStr(tipKey));
    setCancelText(getTipStr(2056));
}

Node& AlertYesNo::getSureBtn() { return *btn_sure_; }

void AlertYesNo::onlyYesHandle()
{
    btn_cancel_->setVisible(false);
    arrange();
}

void AlertYesNo::setCloseBtnState(bool isShow) { layout_.child("btn_close").setVisible(isShow); }

void AlertYesNo::setTick(Callback<> tick)
{
    // A new tick replaces the old one. This drops every listener held for this dialog, not only
    // the last tick.
    GameEvent::removeAllEventListeners(this);
    // The reference is taken before the first call, because that call may already remove the
    // dialog, as it does in initContinueTime() when the time is up.
    const NodeRef self(this);
    // Called at once, so the dialog doesn't stand without its price or time until the next event.
    tick();
    GameEvent::addEventListener(GameEvent::UPDATE_SERVERTIME, {self, std::move(tick)});
}

void AlertYesNo::setCancelBtnToRed()
{
    btn_cancel_->setPicture("common_btn_new_single_2.png", true);
    FontTpye::setStyle(btn_cancel_->title(), "button_red");
}

void AlertYesNo::adviseToCancel()
{
    btn_cancel_->setPicture("common_btn_new_single_1.png", true);
    btn_sure_->setPicture("common_btn_new_single_2.png", true);
    FontTpye::setStyle(btn_cancel_->title(), "button_green");
    FontTpye::setStyle(btn_sure_->title(), "button_red");
}

void AlertYesNo::setSureBtnToYellow()
{
    btn_sure_->setPicture("common_btn_new_single_3.png", true);
    FontTpye::setStyle(btn_sure_->title(), "button_gold");
}

void AlertYesNo::showPrice(int64_t price, std::string_view resource)
{
    Label& number = layout_.child<Label>("btn_sure/ttf_num");
    // A price of 0 or less shows words in place of a number.
    number.setText(price > 0 ? priceText(price) : getTipStr("shop_1005"));
    showAffordable(number, price <= ownPlayer().getItemNum(resource));
    number.setVisible(true);

    Node& icon = layout_.child("btn_sure/icon");
    const float side = number.fontSize() * 1.6f;
    constexpr float gap = 3;
    // The item pictures are loaded before the icon asks for its frame.
    GlobalFun::load(*this, "item");
    icon.setSize(side, side);
    GlobalUpdateSpriteFrameNew(icon, ConfigHelp::getSpriteFrame(resource) + ".png");
    icon.setVisible(true);
    // Number and icon are centred as a pair: the number moves right by half of the icon and gap.
    // On a button of 200 with a side of 32 it stands at 117.5; if it is 40 wide, the icon's
    // position is 94.5.
    number.setPosition((btn_sure_->width() + side + gap) / 2, number.position().y);
    icon.setPosition(number.position() - Point{number.width() / 2 + gap, 0});
}

void AlertYesNo::onSearchNextPersen(int64_t price)
{
    setCancelBtnToRed();
    setSureBtnToYellow();
    // Two rows on one button.
    btn_sure_->title().setFontSize(20);
    // The title moves up from where it stands, so a second call would lift it again: call this
    // once for a dialog.
    btn_sure_->title().setPosition(btn_sure_->title().position() + Point{0, 12});
    layout_.child<Label>("btn_sure/ttf_num").setFontSize(18);
    showPrice(price, "coin");
}

// A price of 0 or less means there is nothing left to pay: the dialog closes and the caller gets
// false. Nothing of the dialog is touched after that.
bool AlertYesNo::updatePrice(int64_t price)
{
    if (price <= 0) {
        onClose();
        return false;
    }
    btn_sure_->title().setVisible(false);
    // The place is set afresh from the button each time, so repeated ticks don't make the number
    // wander.
    layout_.child("btn_sure/ttf_num").setPosition(btn_sure_->area().center() + Point{0, 2});
    showPrice(price, "credits");
    return true;
}

void AlertYesNo::onDouBiHandle(const MapId& building)
{
    // The cost is asked again with each tick, so it follows the work as it goes on, and the dialog
    // closes when nothing remains.
    setTick({this, [this, building] { updatePrice(ownPlayer().getCleanOneWorkerCost(building)); }});
}

void AlertYesNo::onDouBi2Handle(Callback<> onZero, const Value& fixedPrice)
{
    const auto update = [this, onZero, fixedPrice] {
        if (!updatePrice(fixedPrice.isNone() ? ownPlayer().getRedeem() : checkint(fixedPrice)))
            onZero();
    };
    // Only a price read from the player can change while the dialog is open; a fixed one is shown
    // once and needs no tick. In both cases onZero() runs after the dialog has been closed.
    if (fixedPrice.isNone())
        setTick({this, update});
    else
        update();
}

void AlertYesNo::initContinueTime(int64_t endTime)
{
    Node& line = addLine();
    // The frame is stretched before the labels are placed on the new line.
    arrange();
    Label& words = line.add(std::make_unique<Label>());
    Label& time = line.add(std::make_unique<Label>());
    GlobalLanguageHandle(words, getTipStr("system_banned_1002"), {.keepAlign = true, .style = "b22"});
    // The labels are captured by reference: they belong to the line, which is a child of the
    // dialog, and the tick is bound to the dialog.
    const auto tick = [this, endTime, &line, &words, &time] {
        // At the end the dialog goes without an answer. The return matters, as the labels may be
        // gone with it.
        if (endTime <= SERVERTIME()) {
            remove();
            return;
        }
        GlobalLanguageHandle(time, GlobalTimeFormat(endTime), {.keepAlign = true, .style = "r2_25"});
        time.setFontSize(words.fontSize());
        lineUp({words, time}, line.area().center());
    };
    setTick({this, tick});
}

void AlertYesNo::onSetTimeOutHandle(int seconds, Callback<> onEnd)
{
    Node& line = addLine();
    arrange();
    Label& count = line.add(std::make_unique<Label>());
    count.setPosition(line.area().center());
    // The count lives inside the tick, hence mutable. setTick() calls it at once, so the first
    // second is taken off before anything shows: 3 gives 2 immediately, then 1, then 0 with
    // onEnd(). With 1 or less, onEnd() runs within this very call.
    const auto tick = [left = seconds, onEnd = std::move(onEnd), &count]() mutable {
        left = std::max(left - 1, 0);
        GlobalLanguageHandle(count, std::to_string(left), {.keepAlign = true, .style = "b22"});
        if (left == 0)
            onEnd();
    };
    setTick({this, tick});
}

} // namespace qv
