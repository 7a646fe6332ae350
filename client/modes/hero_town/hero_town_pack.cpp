/*
 * Turns the relics held in the model into a sorted row of cards and a set of counters. RelicShelf
 * does the work on a layout that it is lent, and two screens embed it as a member built from their
 * own ui. refresh() reads the model afresh, so it can run at any time. A tap on a card opens the
 * story dialog, which the shelf remembers in order to remove it at the next refresh.
 */
#include "client/modes/hero_town/hero_town_pack.h"

#include "client/modes/hero_town/reward_cards.h"
#include "client/modes/models/hero_town_model.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/node_tool.h"
#include "client/tables/config_help.h"

#include <algorithm>

namespace qv
{

RelicShelf::RelicShelf(Ui& ui)
    : ui_(ui), cards_(ui, {.row = "shilianta/Node_HeroTown_Pack_Item"}, [this](Ui& card, int64_t id) {
          showTowerReward(card, TowerReward::ofRelic(id));
          card.onTap("bg", [this, id] { story_ = showDialog<HeroTownPackItemInfo>(id); });
      })
{
    refresh();
}

void RelicShelf::refresh()
{
    NodeTool::remove(story_); // of a relic that he may no longer have
    const HeroTownModel& town = HeroTownModel::getInstance();
    const auto counts = town.getHeroTownQualityNum();
    // The labels are named by quality while the counts start at index 0: ttf_num_2 takes
    // counts[1]. Quality 1 gets no number.
    for (size_t quality = 2; quality <= counts.size(); ++quality)
        ui_.setNumber(concat("ttf_num_", quality), counts[quality - 1]);

    std::vector<const TrialItemModel*> relics;
    for (const auto& [id, relic] : town.getBoxItemModel())
        relics.push_back(&relic);
    // Stable, so relics of equal quality keep the order in which the model lists them.
    std::ranges::stable_sort(relics, std::greater(), &TrialItemModel::getQuality);
    std::vector<int64_t> copies;
    // A relic held twice puts its id in the list twice, and so gets two cards.
    for (const TrialItemModel* relic : relics)
        copies.insert(copies.end(), static_cast<size_t>(relic->getNum()), relic->getId());
    cards_.show(std::move(copies));
}

HeroTownPack::HeroTownPack()
    : CommonBgView({.layout = "shilianta/Layer_HeroTown_Pack",
                    .title = ConfigHelp::getTipStr("trial_1007"),
                    .purses = Purses::AllAndVouchers})
{
    GameEvent::addEventListener(GameEvent::EVENT_QV_HERO_TOWN_REFRESH, {this, [this] { shelf_.refresh(); }});
}

HeroTownFightPack::HeroTownFightPack(Callback<> onClosed)
    : Dialog("shilianta/Layer_HeroTown_Fight_Pack", {.dim = 0.7f})
{
    onExitCallback = std::move(onClosed);
}

HeroTownPackItemInfo::HeroTownPackItemInfo(int64_t id)
    : Dialog("shilianta/Layer_HeroTown_Pack_Item_Info", {.dim = 0.6f})
{
    TowerReward relic = TowerReward::ofRelic(id);
    // A relic without a story keeps the description that ofRelic() gave it.
    if (!relic.story.empty())
        relic.description = relic.story;
    showTowerReward(ui, relic);
}

} // namespace qv
