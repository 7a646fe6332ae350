#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "engine/layout/loaded_layout.h"

#include <functional>
#include <string>

namespace qv
{

class Label;

/// The question or notice that nearly every feature shows.
///     AlertYesNo::create({.msg = text, .callBackFunc = [](int answer) { if (answer == 1) leave(); }});
class AlertYesNo : public PopUpBaseMask
{
public:
    struct Options {
        std::string msg;
        /// 1: confirmed; 0: refused by button, close button, a tap outside or the back key. Called at most
        /// once.
        std::function<void(int)> callBackFunc;
        bool isOnlySure = false;
        std::string ttf_title;    // empty: no title
        std::string isShowRemind; // "isShowRemindSlave": with the box for not being asked again today
        bool isBuyWorker = false;
        bool isAwaken = false;
    };

    /// Shows it on the running scene at once. Empty when there is no running scene.
    static Ref<AlertYesNo> create(Options options);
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
    void setTick(std::function<void()> tick);
    void setCancelBtnToRed();
    void setSureBtnToYellow();
    void onSearchNextPersen();
    void onDouBiHandle(const Value& workLine = {});
    void onDouBi2Handle(std::function<void()> onZero = {}, const Value& fixedPrice = {});
    /// Shows the time left until a server time and closes then.
    void initContinueTime(int64_t endTime);
    void onSetTimeOutHandle(int seconds, std::function<void()> onEnd);

    std::string_view className() const override { return "AlertYesNo"; }
    void onEnter() override;
    void onExit() override;

protected:
    void onTouchEndedHandle(bool inside, Point point) override;

private:
    void answer(int number);

    Options options_;
    LoadedLayout layout_;
    bool isCloseStatus_ = true;
    bool isShowRemindSlave_ = false;
};

} // namespace qv
