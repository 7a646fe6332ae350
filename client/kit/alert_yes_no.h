#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "client/rules/map_id.h"
#include "engine/layout/loaded_layout.h"

#include <string>

namespace qv
{

class Button;
class Label;

/// The question or notice that nearly every feature shows.
///     AlertYesNo::confirm({.msg = text}, {this, &GuildView::leave});
class AlertYesNo : public PopUpBaseMask
{
public:
    struct Options {
        std::string msg;
        /// 1: confirmed; 0: refused by button, close button, a tap outside or the back key. Called at most
        /// once, when the dialog has gone.
        Callback<int> callBackFunc;
        /// Where the refusing button leads, in place of the 0. To close the question only closes it.
        Callback<> otherWay;
        bool isOnlySure = false;
        std::string ttf_title;    // empty: no title
        std::string sureText;     // empty: "OK"
        std::string isShowRemind; // "isShowRemindSlave": with the box for not being asked again today
        bool isBuyWorker = false;
        bool isAwaken = false;
    };

    /// Shows it on the running scene at once. Empty when there is no running scene.
    static Ref<AlertYesNo> create(Options options);
    /// The same for a question where only a yes leads to anything.
    static Ref<AlertYesNo> confirm(Options options, Callback<> onSure);
    explicit AlertYesNo(Options options);

    void onSureHandle();
    void onCancelHandle();
    void setSureText(std::string_view text);
    void setCancelText(std::string_view text);
    void setBtnSureTtf(const Value& tipKey);
    Node& getSureBtn();
    void onlyYesHandle();
    void setCloseBtnState(bool isShow = true);
    /// false: a tap outside does not cancel.
    void isFreeClose(bool free) { isCloseStatus_ = free; }
    /// Calls `tick` now and in each second of the server clock.
    void setTick(Callback<> tick);
    void setCancelBtnToRed();
    void setSureBtnToYellow();
    /// The other way is the green one: to agree would lose something.
    void adviseToCancel();
    /// Shows what the search for another opponent costs.
    void onSearchNextPersen(int64_t price);
    /// Shows what finishing a work line at once costs, and closes when it costs nothing any more.
    void onDouBiHandle(const MapId& building = {});
    /// The same for buying the player free, or for a fixed price. `onZero`: it closed by itself.
    void onDouBi2Handle(Callback<> onZero = {}, const Value& fixedPrice = {});
    /// Shows the time left until a server time and closes then.
    void initContinueTime(int64_t endTime);
    /// Counts down, and calls `onEnd` at 0 and in each second after that.
    void onSetTimeOutHandle(int seconds, Callback<> onEnd);

    bool mustBeAnswered() const override { return !isCloseStatus_; }
    std::string_view className() const override { return "AlertYesNo"; }
    void init() override;
    void onEnter() override;
    void onExit() override;

protected:
    void onTouchEndedHandle(bool inside, Point point) override;
    void onBackKey() override;

private:
    void addVariant();
    void addRemindBox();
    /// An empty line below the message.
    Node& addLine();
    /// Makes room for the words: the body grows upward with the message, buttons with their titles.
    void arrange();
    void answer(int number);
    void takeOtherWay();
    /// On the sure button, behind the picture of the resource: "coin" or "credits".
    void showPrice(int64_t price, std::string_view resource);
    /// Whether there is still a price to show; else the dialog has closed.
    bool updatePrice(int64_t price);

    Options options_;
    LoadedLayout layout_;
    Ref<Label> msgTTF_;
    Ref<Button> btn_sure_;
    Ref<Button> btn_cancel_;
    Rect messageRoom_; // as the layout has it, like the height
    float leastHeight_ = 0;
    float linesHeight_ = 0; // of those below the message
    bool isCloseStatus_ = true;
    bool isShowRemindSlave_ = false;
};

} // namespace qv
