/*
 * Checks a typed name and identity number on the spot, and passes them to the phone only when the
 * name is filled in and the number's check character fits. Return leads from the name box to the
 * number box and from there to submit(), as does the button. answered() hears the verdict and
 * either leaves the form open for another try or tells the owner and closes.
 */
#include "client/platform/real_name_view.h"

#include "base/text.h"
#include "client/platform/platform.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "engine/ui/text_field.h"

namespace qv
{

namespace
{

constexpr int rewardDiamonds = 10;

} // namespace

RealNameView::RealNameView(Callback<> onCertified)
    : Dialog("anti_addiction/Layer_Real_Name_View"), onCertified_(std::move(onCertified))
{
    ui.setText("ttf_reward", formatText(ConfigHelp::getTipStr("fcm_1011"), rewardDiamonds));
    lineUp({ui.child("ttf_reward"), ui.child("img_credits")}, ui.child("ttf_reward").position(), 3);
    for (const char* part : {"ttf_name", "name_box", "ttf_number", "number_box"})
        mirrorForReading(ui.child(part));
    ui.child<TextField>("name_box").onReturn([this] { ui.child<TextField>("number_box").focus(); });
    ui.child<TextField>("number_box").onReturn([this] { submit(); });
    ui.onTap("btn_sure", [this] { submit(); });
}

bool RealNameView::canAntiaddIdentity(std::string_view idNumber)
{
    constexpr size_t length = 18;
    if (idNumber.size() != length)
        return false;
    int sum = 0;
    for (const char digit : idNumber.substr(0, length - 1)) {
        if (digit < '0' || digit > '9')
            return false;
        // The remainder is taken at each digit, so `sum` stays between 0 and 10 and has a
        // character in the string below. For 11010519491231002X it runs 2, 6, 1, 4 and so on, and
        // ends at 2, which picks X.
        sum = (sum + digit - '0') * 2 % 11; // each weight is twice that of the next digit
    }
    return idNumber.back() == "10X98765432"[sum];
}

void RealNameView::submit()
{
    const std::string name = ui.child<TextField>("name_box").text();
    const std::string number = ui.child<TextField>("number_box").text();
    if (name.empty())
        TipLayer::code("fcm_1012");
    else if (number.empty())
        TipLayer::code("fcm_1013");
    else if (!canAntiaddIdentity(number))
        TipLayer::code("fcm_1024");
    else
        JniUtil::certification(name, number, {this, &RealNameView::answered});
}

void RealNameView::answered(bool certified)
{
    if (!certified)
        return TipLayer::code("fcm_1023");
    // The callback is a member of this view, so it runs before the view is closed.
    onCertified_();
    TipLayer::play2(ConfigHelp::getTipStr("fcm_1025"));
    onClose();
}

} // namespace qv
