/*
 * Lists variants of the yes/no alert, one button for each, on a page laid out by BoardPage. The
 * constructor only ties buttons to handlers; an alert and its texts are made anew on each tap, and
 * the handlers capture nothing, so they do not depend on the page's state.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

class AlertsPage : public BoardPage
{
public:
    explicit AlertsPage(Size size) : BoardPage("alerts", size, {})
    {
        onButton("btn_1", "alerts_question", [] { AlertYesNo::create({.msg = getTipStr(1476)}); });
        onButton("btn_2", "alerts_notice", [] {
            AlertYesNo::create({.msg = getTipStr("maintain_1003"),
                                .isOnlySure = true,
                                .ttf_title = getTipStr("maintain_1002")});
        });
        onButton("btn_3", "alerts_worker",
                 [] { AlertYesNo::create({.msg = galleryText("alerts_busy"), .isBuyWorker = true}); });
        onButton("btn_4", "toasts_long", [] {
            AlertYesNo::create({.msg = galleryText("toasts_raid"), .ttf_title = getTipStr("maintain_1000")});
        });
        onButton("btn_5", "alerts_remind", [] {
            AlertYesNo::create({.msg = galleryText("toasts_buy_wood"), .isShowRemind = "isShowRemindSlave"});
        });
        // The argument is a moment on the server's clock, not a length. It is worked out inside
        // the handler, so each tap starts again with the full 75 to go.
        onButton("btn_6", "tips_countdown", [] {
            AlertYesNo::create({.msg = galleryText("alerts_shield")})->initContinueTime(SERVERTIME() + 75);
        });
    }
};

} // namespace

std::unique_ptr<Node> alertsPage(Size size) { return create<AlertsPage>(size); }

} // namespace qv
