/*
 * Shows one kind of soldier in a dialog, at the level asked for or, if that is not above 0, at the
 * player's own, and gives the close button a second duty when the caller passes `closeAll`.
 */
#include "client/army/barracks/training_troops_info.h"

#include "base/text.h"
#include "client/army/soldiers/soldier_page.h"
#include "client/player/game_user.h"
#include "client/runtime/screen/click.h"
#include "client/tables/config_help.h"

namespace qv
{

TrainingTroopsInfo::TrainingTroopsInfo(int64_t soldierId, int64_t level, Callback<> closeAll)
    : Dialog("barracks/Layer_TrainingTroops_Info", {.dim = 0.4f})
{
    const SoldierModel soldier(soldierId, 0, level > 0 ? level : ownPlayer().getSoldierLevel(soldierId));
    setTitle(soldier.getName() + formatText(ConfigHelp::getTipStr(3116), soldier.getLevel()));
    showSoldierPage(ui, soldier, SoldierUse::Trained);
    shrinkToSoldierPage(ui);

    ui.setVisible("btn_return", static_cast<bool>(closeAll));
    ui.onTap("btn_return", [this] { onClose(); });
    if (closeAll)
        addCloseButtonListener(ui.child("btn_close"), [this, closeAll](Node&) {
            // The copy lives on the stack, so it can still be called if onClose() takes down the
            // dialog and this handler with its captures.
            const Callback<> then = closeAll;
            onClose();
            then();
        });
}

} // namespace qv
