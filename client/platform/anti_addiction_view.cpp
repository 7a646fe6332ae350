/*
 * Shows the player's time online with a state in words and a coloured lamp, and offers the way to
 * real-name certification. The time is derived from a fixed starting point at each tick, so missed
 * ticks do not add up to an error. Certification comes back through `showCertified`, which closes
 * the dialog or hides the row.
 */
#include "client/platform/anti_addiction_view.h"

#include "client/kit/common_bg_view.h"
#include "client/kit/function_info_view.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/platform/platform.h"
#include "client/platform/real_name_view.h"
#include "client/player/game_user.h"
#include "client/runtime/device/jni_util.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"
#include "engine/engine.h"

namespace qv
{

namespace
{

constexpr Color ink{92, 54, 30};

struct State {
    const char* words;
    Color color; // of its lamp
};
// Indexed by what `GameUser::getTickOnLineState` returns, so the order must match its values, and
// these must stay within 0 to 2.
constexpr State states[] = {
    {"fcm_1006", {0, 255, 0}}, {"fcm_1007", {245, 194, 72}}, {"fcm_1008", {255, 0, 0}}};

} // namespace

AntiAddictionView::AntiAddictionView() : AntiAddictionView(ownPlayer().getOnLineTime()) {}

// Keeps the start instead of the seconds: opened at 10000 with 3600 seconds online, `zeroAt_` is
// 6400, and a minute later `showTime` gets 10060 - 6400 = 3660.
AntiAddictionView::AntiAddictionView(int64_t secondsOnline)
    : Dialog("anti_addiction/Layer_Anti_Addiction_View"), zeroAt_(theClock().deviceTime() - secondsOnline)
{
    Node& place = ui.child("row_time/value");
    time_ = place.add(createCountDownRichText(
        secondsOnline, {.isOnlyTwo = true, .fontSize = 24, .fontColor = ink, .numFontColor = ink}));
    time_->setAnchor(0.5f, 0.5f);
    time_->setPosition(place.area().center());
    for (const char* row : {"row_state", "row_time", "row_certify"})
        for (const auto& part : ui.child(row).children())
            mirrorForReading(*part);

    ui.onTap("btn_sure", [this] { onClose(); });
    ui.onTap("btn_rules", [] { showDialog<FunctionInfoView>("anti_addictionView"); });
    ui.onTap("btn_certify", [this] {
        showWindow(create<RealNameView>(Callback<>{this, &AntiAddictionView::showCertified}));
    });
    showTime();
    every(1, [this] { showTime(); });
    if (IsAnth())
        after(0, [this] { showCertified(); }); // it may close, and is not on the stack yet
    else if (!JniUtil::canCertify())
        hideCertifying();
}

void AntiAddictionView::showTime()
{
    const int64_t online = theClock().deviceTime() - zeroAt_;
    const State& state = states[GameUser::getTickOnLineState(online)];
    ui.setText("ttf_state", ConfigHelp::getTipStr(state.words));
    ui.child<ColorBox>("lamp").setFill(state.color);
    // The text is given at least 1, even when the count is still 0 or the device's clock was set
    // back.
    time_->setString(std::max<int64_t>(online, 1));
}

/// A minor stays under the rules.
void AntiAddictionView::showCertified()
{
    if (!IsAntiAddiction())
        return onClose();
    hideCertifying();
}

void AntiAddictionView::hideCertifying()
{
    // The tips move by 50 into the room of the hidden row. Each call moves them again, so one view
    // should come here once.
    ui.setVisible("row_certify", false);
    Node& tips = ui.child("tips");
    tips.setPosition(tips.position() + Point{0, 50});
}

} // namespace qv
