/*
 * Lets the player pick one of the difficulties offered for a season and sends the choice to the
 * server. The constructor fills a card for each offer and marks one in advance through select(),
 * which keeps the choice in selectDiffId_. The button sends that value, and the answer sets
 * isChosen_ and closes the dialog. onClose() then tells the owner whether a choice was made,
 * whichever way the dialog went.
 */
#include "client/modes/hero_town/hero_town_select_diffict_view.h"

#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/player/record_readers.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/trial_tower_row.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

// The number of cards the code fills; an offer beyond the second would not be shown.
constexpr int options = 2;
constexpr const char* pictures[] = {"shilianta_difficulty_jiandan.png", "shilianta_difficulty_zhongdeng.png",
                                    "shilianta_difficulty_kunnan.png"};

/// Of a whole climb.
int64_t vouchersOf(int64_t difficulty)
{
    // Adds up the vouchers of the table's rows for this difficulty; without such a row the sum is
    // 0.
    int64_t sum = 0;
    for (const TrialTowerRow& row : tableOf<TrialTowerRow>())
        if (row.difficulty == difficulty)
            sum += row.voucher_num;
    return sum;
}

} // namespace

std::string difficultyName(int64_t difficulty)
{
    // Difficulty 0 reads trial_1033, 1 reads trial_1034 and 2 reads trial_1035. Anything else,
    // such as the -1 of a season not yet begun, gives an empty name.
    return difficulty >= 0 && difficulty < std::ssize(pictures)
               ? getTipStr(concat("trial_", 1033 + difficulty))
               : "";
}

HeroTownSelectDiffictView::HeroTownSelectDiffictView(Callback<bool> onClosed)
    : Dialog("shilianta/Layer_HeroTown_Difficulty_View", {.closesEasily = false}),
      onClosed_(std::move(onClosed))
{
    const HeroTownModel& town = HeroTownModel::getInstance();
    const Value::Items& offered = town.getSelectDifficulty().items();
    for (int option = 0; option < options; ++option) {
        const std::string card = concat("option_", option + 1);
        ui.setVisible(card, option < std::ssize(offered));
        if (option >= std::ssize(offered))
            continue;
        const int64_t difficulty = checkint(offered[option]);
        // Clamped, so that an unknown difficulty still finds a picture: 5 would show the last one,
        // though with an empty name.
        ui.setPicture(card + "/icon", pictures[std::clamp<int64_t>(difficulty, 0, std::ssize(pictures) - 1)]);
        ui.setText(card + "/ttf_name", difficultyName(difficulty));
        showFromAnySheet(ui.child<Sprite>(card + "/voucher"), featureFacts().voucherUrl(), true);
        ui.setText(card + "/ttf_num", shopNum(vouchersOf(difficulty)));
        ui.onTap(card, [this, difficulty] { select(difficulty); });
    }
    if (offered.size() == 1) { // alone in the middle
        Node& only = ui.child("option_1");
        only.setPosition(only.parent()->width() / 2, only.position().y);
        ui.setText("ttf_desc", getTipStr("trial_only_one"));
    }
    // The last difficulty is marked if it is offered again, otherwise the first offer: with 0 and
    // 1 offered and 2 played last, 0 is marked. If nothing is offered, the last one is kept, since
    // front() needs an item.
    const bool hasLast = std::ranges::count(offered, Value(town.getLastDifficulty())) > 0;
    select(hasLast || offered.empty() ? town.getLastDifficulty() : checkint(offered.front()));
    // The dialog closes in the answer, not at the tap, so it stays open until the server has
    // accepted. isChosen_ has to be set before onClose(), which passes it on.
    ui.onTap("btn_sure", [this] {
        RpcCode::heroTownSelectDiffict(selectDiffId_, {this, [this] {
                                                           isChosen_ = true;
                                                           onClose();
                                                       }});
    });
}

void HeroTownSelectDiffictView::select(int64_t difficulty)
{
    selectDiffId_ = difficulty;
    const Value::Items& offered = HeroTownModel::getInstance().getSelectDifficulty().items();
    // Bounded by both the cards and the offers, as the model may hold fewer offers than there are
    // cards.
    for (int option = 0; option < std::min<int>(options, static_cast<int>(offered.size())); ++option)
        ui.setVisible(concat("option_", option + 1, "/chosen"), checkint(offered[option]) == difficulty);
}

void HeroTownSelectDiffictView::onClose()
{
    // Both members are copied because Dialog::onClose() may destroy this object. The owner is
    // called last, when the dialog is already closed, and may itself close or open windows.
    const Callback<bool> closed = onClosed_;
    const bool isChosen = isChosen_;
    Dialog::onClose();
    closed(isChosen);
}

} // namespace qv
