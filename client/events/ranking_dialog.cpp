#include "client/events/ranking_dialog.h"

#include "client/events/award_row.h"
#include "client/events/models/activity_names.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

RankedPlayer entryOf(const Value& row, Rank rank)
{
    RankedPlayer entry{PlayerLine::of(row), rank};
    entry.player.trophies = checkint(row["score"]);
    return entry;
}

/// For who is not on the list.
RankedPlayer ownEntry(int64_t score)
{
    const GameUser& me = ownPlayer();
    return {{.uid = UID(),
             .name = me.getName(),
             .portrait = me.getPortrait(),
             .level = me.getLevel(),
             .trophies = score,
             .nation = static_cast<int>(me.getNationId())},
            -1};
}

void fillPlayer(Ui& row, const RankedPlayer& entry)
{
    fillRankedPlayer(row, entry);
    row.setPicture("trophy", "taskScore.png");
}

} // namespace

ActivityRankingView::ActivityRankingView(std::shared_ptr<ActivityItemModel> activity)
    : Dialog("activity/Layer_Activity_Ranking"),
      activity_(std::move(activity)),
      players_(ui, {.row = "ranking/Node_Ranking_List_item_1", .list = "players", .empty = "none"},
               fillPlayer),
      prizes_(ui, {.row = "activity/Node_Activity_Ranking_Awards", .list = "prizes", .empty = "none"},
              fillPrize)
{
    setTitle(activity_->getName());
    ui.setText("ttf_least", formatText(getTipStr("activity_ranking_join_least"),
                                       withThousands(activity_->getRankingOpen())));
    prizes_.show(activity_->getRankingModel().getRankingConfig());
    GameEvent::addEventListener(ActivityNames::RANKING_FETCHED, {this, [this] { show(); }});
    if (activity_->getRanking())
        show();
    else
        activity_->onRequestRankingData();
}

void ActivityRankingView::show()
{
    Ranking<RankedPlayer> ranking;
    for (const Value& row : activity_->getRanking().value_or(Value::Items{}))
        ranking.entries.push_back(entryOf(row, std::ssize(ranking.entries) + 1));
    ui.setVisible("nobody", ranking.entries.empty());
    if (const auto mine = activity_->checkIsMine())
        ranking.own = entryOf(mine->row, mine->place);
    else if (!ranking.entries.empty())
        ranking.own = ownEntry(activity_->getActivityScore());
    players_.show(ranking);
}

void ActivityRankingView::fillPrize(Ui& row, const Prize& prize)
{
    constexpr int lastMedal = 3;
    const bool isPlace = prize.ranking_type == 1;
    const bool hasMedal = isPlace && prize.ranking <= lastMedal;
    row.setVisible("medal", hasMedal);
    if (hasMedal)
        row.setPicture("medal", concat("medal_", prize.ranking, ".png"));
    row.setText("ttf_rank", hasMedal ? ""
                                     : formatText(getTipStr(isPlace ? "activity_no" : "activity_no_percent"),
                                                  prize.ranking));
    showAwardRow(row.child("awards"), prize.awards);
}

} // namespace qv
