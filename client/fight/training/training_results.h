#pragma once

#include "client/battle/result/fight_result_base.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

class setFightWorld;

/// One cell of the prizes.
struct Prize {
    std::string id;
    int64_t count = 0;
    int64_t price = 0; // in diamonds; 0: he has it
    int64_t place = 0; // in `payAwards`, from 1
    bool isPicked = false;
};

/// What the results of a battle and of a sweep share: experience, chests, diamonds and the grid of prizes.
class TrainingPrizesView : public FightResultBase
{
protected:
    /// Lost: the content is `lossContent`.
    TrainingPrizesView(bool isWin, int64_t stars, Value answer);
    void onPlayCompleteHandle() override;

    /// The box beside a prize that costs diamonds was tapped.
    virtual void onCheck(size_t prize) = 0;
    /// The diamonds have changed, or a pick.
    virtual void refresh();
    virtual bool isBoxFree() const = 0;

    /// The awards that are no experience and no chest: coins and wood first.
    std::vector<Prize> freePrizes() const;
    Prize paidPrize(size_t index) const;
    int64_t pickedPrice() const;

    const Value answer;
    std::vector<Prize> prizes; // the chest first

private:
    void fillCell(Ui& cell, size_t index);
    void showCellsInTurn();
    void flyBox();

    std::optional<RowList<size_t>> cells_;
};

/// The result of a stage: after a victory he may pick prizes for diamonds, after a defeat try again.
class FightResultTrainingView : public TrainingPrizesView
{
public:
    FightResultTrainingView(bool isWin, const Value& answer, int64_t stage);

private:
    void onCheck(size_t prize) override;
    void refresh() override;
    bool isBoxFree() const override { return prizes[0].price == 0 && prizes[0].count > 0; }
    void onGoonClickHandle() override;

    bool isBuying_ = false;
};

/// The result of a sweep, whose chests he may buy.
class FightResultTrainingSaoDangView : public TrainingPrizesView
{
public:
    explicit FightResultTrainingSaoDangView(const Value& answer);

private:
    void onCheck(size_t prize) override;
    bool isBoxFree() const override { return answer["box_buy_num"].toInt() == 0; }
};

/// Asks how often to sweep the stage of a setup, and shows the result. Both go with `phase`.
void offerSweep(Node& phase, std::shared_ptr<const setFightWorld> setup);

} // namespace qv
