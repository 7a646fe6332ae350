#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/modes/models/reward_offer_model.h"
#include "client/rules/map_id.h"

namespace qv
{

/// The board of bounties. Whoever opens it has asked the server for it before.
class RewardOffer : public CommonBgView
{
public:
    /// `altar`: the building whose menu comes back when it closes.
    explicit RewardOffer(MapId altar);

    void onEnter() override;
    void onClose() override;

private:
    struct Row {
        std::string id;
        RewardTask task;
    };

    void rebuild();
    void fillRow(Ui& row, const Row& entry);
    void press(const Row& entry);
    void choose(const Row& entry);
    void collect(const std::string& id);
    void askToRefresh();

    void tick();
    void showResetTime();
    void fetchNewDay();
    void celebrateLevel();
    /// Shows the newcomer where to begin.
    void pointAtFirst();

    MapId altar_;
    RowList<Row> rows_;
    int fetches_ = 0; // since the board's day has ended
    bool isFetching_ = false;
};

} // namespace qv
