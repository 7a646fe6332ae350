/*
 * Builds the result panels of a training stage and of a sweep from the server's answer. The shared
 * base draws the grid, the experience and the diamonds; the derived constructors fill `prizes`
 * with the chest first, which must be done before `onPlayCompleteHandle` shows the cells. A tap on
 * a check box reaches `onCheck`: after a stage it marks a prize, and the marked ones are paid
 * together on leaving, while after a sweep it asks for a number of chests and buys them at once.
 * Changes go into `prizes` and become visible through `refresh`.
 */
#include "client/fight/training/training_results.h"

#include "client/battle/result/result_pieces.h"
#include "client/fight/training/rpc_training.h"
#include "client/fight/training/training_box.h"
#include "client/fight/training/training_hall_info_view.h"
#include "client/guide/guide.h"
#include "client/kit/items/item_count_view.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/tables/config_help.h"

#include <numeric>

namespace qv
{

using namespace action;

namespace
{

constexpr size_t cellsOfStage = 9, mostCells = 60;
constexpr double secondsForCell = 0.2;

} // namespace

TrainingPrizesView::TrainingPrizesView(bool isWin, int64_t stars, Value told)
    : FightResultBase({.content = isWin ? "interface/training/Node_Result_Prizes" : lossContent,
                       .isWin = isWin,
                       .starNum = stars}),
      answer(std::move(told))
{
    panel.setVisible("exp", answer["awards"]["exp"].toInt() > 0);
    // A defeat has no grid, so `cells_` stays empty; `refresh` uses it unchecked and must not be
    // called then.
    if (!isWin)
        return;
    // Hidden until `onPlayCompleteHandle` shows it, one second after the panel has played.
    panel.setVisible("btn_goon", false);
    panel.child("side").add(create<TrainingBox>());
    content.onTap("recharge", [] {
        if (!guideController().isInGuide())
            goShopBuy({.page = "gems"});
    });
    // `prizes` is still empty here, because the derived constructors fill it later. The rows hold
    // only indexes, and `fillCell` looks up the prize each time, so changed picks show on a
    // refresh.
    cells_.emplace(content, RowListNames{.row = "interface/training/Node_Prize", .list = "win_scroll"},
                   [this](Ui& cell, size_t index) { fillCell(cell, index); });
}

void TrainingPrizesView::onPlayCompleteHandle()
{
    // An award of 230 with a rate of 10 reads "+230 (+10%)"; a rate of 0 leaves the bracket out.
    const int64_t bonus = answer["exp_add_rate"].toInt();
    numChangeEffect(panel.child<Label>("ttf_exp"), answer["awards"]["exp"].toInt(),
                    {.prefix = "+", .suffix = bonus > 0 ? concat(" (+", bonus, "%)") : ""});
    after(isWin ? 1 : 0, [this] {
        Node& button = panel.child("btn_goon");
        button.setVisible(true);
        guideController().addArrow({.node = button,
                                    .pos = {button.width() * 0.2f, button.height() / 2},
                                    .step = {GuideType::leaveFirstBattle},
                                    .rotation = -45});
    });
    if (!isWin)
        return;
    // Cut before the indexes are made, so that there is one row for each prize that stays.
    prizes.resize(std::min(prizes.size(), mostCells));
    std::vector<size_t> indexes(prizes.size());
    std::iota(indexes.begin(), indexes.end(), 0);
    cells_->show(std::move(indexes));
    refresh();
    showCellsInTurn();
    // Diamonds can change while the panel is open; the picks are then measured against the new
    // balance.
    GameEvent::addEventListener(GameEvent::EVENT_QV_CREDITS_CHANGE, {this, [this] { refresh(); }});
    if (isBoxFree())
        after(1, [this] { flyBox(); });
}

void TrainingPrizesView::showCellsInTurn()
{
    // Each cell starts 0.2 seconds after the one before, so the cell at index 3 waits 0.6 seconds.
    // An index for which the list gives no row is passed over.
    for (size_t index = 0; index < prizes.size(); ++index)
        if (Node* cell = cells_->view().row(static_cast<int>(index))) {
            cell->setOpacity(0);
            cell->run(sequence(delay(secondsForCell * static_cast<double>(index)), fadeIn(0.4)));
        }
}

void TrainingPrizesView::flyBox()
{
    // Flies the chest's icon to the chests at the side. It relies on the chest being `prizes[0]`,
    // and the target is converted because the icon moves in the coordinates of `from`.
    Node &from = content.child("box_start"), &icon = from.add(createItemIcon(prizes[0].id).node);
    const Point to = from.toLocal(panel.child("side").toWorld({}));
    icon.run(
        sequence(together(moveTo(0.6, to, ease::sineInOut), scaleTo(0.6, 0.6f)), fadeOut(0.2), removeSelf()));
}

void TrainingPrizesView::fillCell(Ui& cell, size_t index)
{
    const Prize& prize = prizes[index];
    // Price and count give four cases: both above 0 is for sale, a count without a price is
    // already his, a price without a count is bought up, and neither means the prize was withheld
    // and has no check box.
    const bool isForSale = prize.price > 0 && prize.count > 0, hasAny = prize.count > 0 || prize.price > 0;
    fillRewardCell(cell, prize.id, prize.count);
    // Takes the cell's own status text as the reason for a withheld prize; that label itself is
    // hidden in this case.
    const std::string whyNone = hasAny ? "" : cell.child<Label>("ttf_status").text();
    cell.setText("ttf_withheld", whyNone);
    cell.setVisible("ttf_status", hasAny);
    cell.setVisible("ttf_num", prize.count > 0);
    cell.setVisible("diamond", isForSale);
    cell.setNumber("ttf_diamond", prize.price);
    cell.setVisible("ck_bg", hasAny);
    cell.setPicture("ck_bg", !isForSale || prize.isPicked ? "check_box_on.png" : "check_box_off.png");
    if (!isForSale && cell.child<Label>("ttf_status").text().empty() && hasAny)
        cell.setText("ttf_status", ConfigHelp::getTipStr(prize.price > 0 ? "shop_1007" : "3107"));
    // `onCheck` is reached only for a prize that was for sale when the cell was filled.
    cell.onTap("ck_bg", [this, index, isForSale] {
        if (isForSale)
            onCheck(index);
    });
}

void TrainingPrizesView::refresh()
{
    cells_->refresh();
    // Shows what would remain after paying: 30 diamonds with a pick of 18 read 12, although
    // nothing is spent yet.
    numChangeEffect(content.child<Label>("recharge/ttf"), ownPlayer().getCredits() - pickedPrice());
}

std::vector<Prize> TrainingPrizesView::freePrizes() const
{
    std::vector<Prize> free;
    // Experience has its own label, and the chest is left out because the derived constructors put
    // it first themselves.
    for (const auto& [id, count] : answer["awards"].entries())
        if (id != "exp" && id != answer["boxId"].toText())
            free.push_back({id, count.toInt()});
    // The sort is stable, so that everything after coins and wood keeps the order of the answer.
    std::ranges::stable_sort(free, {}, [](const Prize& prize) {
        return prize.id == "coin" ? 0 : prize.id == "wood" ? 1 : 2;
    });
    return free;
}

Prize TrainingPrizesView::paidPrize(size_t index) const
{
    // A row is id, count, price: [50055, 6, 18] at index 0 is six pieces of 50055 for 18 diamonds,
    // with place 1.
    const Value& row = answer["payAwards"][index];
    return {row[0].toText(), row[1].toInt(), row[2].toInt(), static_cast<int64_t>(index) + 1};
}

int64_t TrainingPrizesView::pickedPrice() const
{
    int64_t sum = 0;
    for (const Prize& prize : prizes)
        sum += prize.isPicked ? prize.price : 0;
    return sum;
}

// --- a stage ---------------------------------------------------------------------------------------------

FightResultTrainingView::FightResultTrainingView(bool isWin, const Value& told, int64_t stage)
    : TrainingPrizesView(isWin, starsOf(told["starNum"]), told)
{
    const Value& awards = answer["awards"];
    if (!isWin) {
        showLoss(awards["coin"].toInt(), awards["wood"].toInt(),
                 std::array{Way::soldierLvUp, Way::buildAltar, Way::addCityDef, Way::makeItem});
        // Counts today's battles from the answer to this battle, not from the player's stored
        // data.
        const bool hasAttempts =
            answer["training"]["today_battle_num"].toInt() < ownPlayer().getTrainMaxNumConfig();
        if (hasAttempts && !guideController().isInGuide())
            offerAgain({this, [this, stage] {
                            RpcCode::onRequestTrainingDateHandle(stage, {this, [this] { closeFunc({}); }});
                        }});
        return;
    }
    const std::string boxId = answer["boxId"].toText();
    prizes = freePrizes();
    prizes.insert(prizes.begin(), {boxId, awards[boxId].toInt()});
    // Paid rows go to the end, except one for the chest itself: it replaces the first cell if the
    // chest was not awarded, and is dropped if it was.
    for (size_t index = 0; index < answer["payAwards"].items().size(); ++index) {
        if (const Prize paid = paidPrize(index); paid.id != boxId)
            prizes.push_back(paid);
        else if (!awards.has(boxId))
            prizes[0] = paid;
    }
    // Cuts from the end, so paid prizes go before the chest and the free ones.
    prizes.resize(std::min(prizes.size(), cellsOfStage));
}

void FightResultTrainingView::onCheck(size_t index)
{
    Prize& prize = prizes[index];
    // The price is tested together with the earlier picks: with 30 diamonds a first pick of 18
    // passes, a second one would need 36. Taking a pick back needs no test.
    if (!prize.isPicked && !hasDiamonds(pickedPrice() + prize.price))
        return;
    prize.isPicked = !prize.isPicked;
    refresh();
}

void FightResultTrainingView::refresh()
{
    // Without this the lower balance would count against picks that are already paid, and clear
    // them on the screen.
    if (isBuying_) // his diamonds have just paid for the picks
        return;
    // Goes through the picks in order and keeps those that the balance still covers: with 30 left
    // and two picks of 18, the first stays and the second is cleared.
    int64_t left = ownPlayer().getCredits();
    for (Prize& prize : prizes) {
        prize.isPicked = prize.isPicked && prize.price <= left;
        left -= prize.isPicked ? prize.price : 0;
    }
    TrainingPrizesView::refresh();
}

void FightResultTrainingView::onGoonClickHandle()
{
    std::vector<int64_t> places;
    for (const Prize& prize : prizes)
        if (prize.isPicked)
            places.push_back(prize.place);
    if (places.empty())
        return closeFunc({});
    // A second tap during the request must not buy again. The flag is not reset, as the panel
    // closes afterwards.
    if (std::exchange(isBuying_, true))
        return;
    const Callback<> close{this, [this] { closeFunc({}); }};
    // With a result, the panel closes through the callback given to the awards; any other end
    // closes it here.
    RpcCode::onRequestTrainningBuyItemHandle(
        places, {this, [close](const Value& bought) { openBoxShowAwards(bought, close); }},
        {this, [close](Http::End end) {
             if (end != Http::End::Result)
                 close();
         }});
}

// --- a sweep ---------------------------------------------------------------------------------------------

FightResultTrainingSaoDangView::FightResultTrainingSaoDangView(const Value& told)
    : TrainingPrizesView(true, 1, told)
{
    // The count is the number of chests from the sweep. The price comes from the matching row of
    // `payAwards` and stays 0 without one, so the cell is then not for sale.
    Prize box{concat(answer["boxId"].toInt()), answer["awards"][answer["boxId"].toText()].toInt()};
    for (size_t index = 0; index < answer["payAwards"].items().size(); ++index)
        if (paidPrize(index).id == box.id)
            box.price = paidPrize(index).price;
    prizes = freePrizes();
    prizes.insert(prizes.begin(), box);
}

void FightResultTrainingSaoDangView::onCheck(size_t index)
{
    const int64_t boxId = answer["boxId"].toInt();
    const auto buy = [this, index, boxId](int64_t count) {
        RpcCode::onSaoDangBuyBoxes(boxId, count, {this, [this, index, count] {
                                                      // The count falls only once the purchase has
                                                      // succeeded, and not below 0. At 0 the price
                                                      // remains, which `fillCell` shows as bought up.
                                                      prizes[index].count =
                                                          std::max<int64_t>(prizes[index].count - count, 0);
                                                      refresh();
                                                  }});
    };
    AlertBoxesBuyView::show(boxId, prizes[index].count, prizes[index].price, {this, buy});
}

} // namespace qv
