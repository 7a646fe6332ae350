#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The stages of a time-limited combat, which are fought in order. It stays open below their battles.
class TimeLimitedCombatView : public CommonBgView
{
public:
    /// `type`: "exploration" or "summoner_trial". `answer`: of RpcCode::getTimeLimitedCombatInfo.
    TimeLimitedCombatView(std::string type, const Value& answer);

private:
    struct Stage {
        enum State { cleared, next, later };

        int64_t id = 0;
        State state = later;
        int64_t condition = 0; // the stage of the training hall that it takes
        int64_t figure = 0;
        std::vector<std::pair<Value, int64_t>> awards;
    };
    static std::vector<Stage> readStages(const Value& byId);

    void refreshView(const Value& answer);
    void showTimeLeft();
    void fillCard(Ui& card, const Stage& stage);

    std::string type_;
    int64_t endTime_ = 0;
    RowList<Stage> stages_;
};

} // namespace qv
