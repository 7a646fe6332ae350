#include "client/events/activity_alert.h"

#include "client/events/events.h"
#include "client/kit/icons/icon_view.h"
#include "client/kit/text/time_left.h"
#include "client/kit/ways/city_ways.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

AlertActivityView::AlertActivityView(Notice notice)
    : Dialog("activity/Layer_Activity_Alert", {.closesEasily = false})
{
    setTitle(notice.title);
    ui.setText("ttf_msg", notice.text);
    ui.setText("btn_sure", notice.button);
    ui.put("picture", std::move(notice.picture), 8);
    showTimeLeft(ui, notice.endTime);
    ui.onTap("btn_sure", [this, go = std::move(notice.go)] {
        onClose();
        go();
    });
    if (const int64_t left = notice.endTime - SERVERTIME(); left > 0)
        after(static_cast<double>(left), [this] { onClose(); });
}

void offerHalfPrice(int64_t endTime)
{
    const auto soldier = ActivityModel::getInstance().getMaxNationContactModel();
    if (!soldier)
        return;
    showDialog<AlertActivityView>(AlertActivityView::Notice{
        .title = getTipStr("activity_title_half_price"),
        .text = formatText(getTipStr("activity_low_price_training"), soldier->getName()),
        .button = getTipStr("activity_goto_training"),
        .picture = create<IconView>(soldier->getId()),
        .endTime = endTime,
        .go = [] { goToSoldierProduction(); }});
}

void tellShopEnds(int64_t endTime, const std::string& picture)
{
    showDialog<AlertActivityView>(AlertActivityView::Notice{
        .title = getTipStr("activity_title_will_end"),
        .text = getTipStr("activity_used_cards"),
        .button = getTipStr("activity_goto_shop"),
        .picture = create<IconView>(ActivityModel::VOUCHER_NUM, IconOptions{.frame = picture}),
        .endTime = endTime,
        .go = openActivityShop});
}

} // namespace qv
