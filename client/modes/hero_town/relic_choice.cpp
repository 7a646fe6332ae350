/*
 * Offers the rewards of one floor as cards and sends the player's pick to the server. The
 * constructor turns the awards into TowerReward values for RewardCards, which answers with a card
 * number from 1; that number also finds the award in the choice and goes into the request. Only
 * the answer to the request marks the choice as taken, reports a relic to the caller and closes
 * the dialog.
 */
#include "client/modes/hero_town/relic_choice.h"

#include "client/kit/rewards/claim.h"
#include "client/modes/hero_town/reward_cards.h"
#include "client/modes/models/hero_town_model.h"
#include "client/modes/rpc_modes.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

const char* titleOf(std::string_view kind)
{
    constexpr std::pair<std::string_view, const char*> titles[] = {{"hero", "trial_1018"},
                                                                   {"soldier", "trial_1019"},
                                                                   {"item", "trial_1010"},
                                                                   {"trial_item", "trial_1017"}};
    // A kind without an entry, "buy_item" among them, gets the title trial_1020.
    const auto title = std::ranges::find(titles, kind, [](const auto& one) { return one.first; });
    return title == std::end(titles) ? "trial_1020" : title->second;
}

} // namespace

HeroTownYiWuSelectView::HeroTownYiWuSelectView(int64_t floor, const Value& choice,
                                               Callback<TakenRelic> onRelic)
    : Dialog("shilianta/Layer_HeroTown_YiWu_Select_View", {.dim = 0.7f}),
      isForSale_(choice["award_type"] == "buy_item")
{
    const std::string kind = choice["award_type"].toText();
    setTitle(ConfigHelp::getTipStr(titleOf(kind)));
    ui.setVisible("ttf_note", kind == "hero" || kind == "trial_item");
    std::vector<TowerReward> rewards;
    for (const Value& award : choice["awards"].items())
        rewards.push_back(TowerReward::of(kind, award));
    // The choice is captured by value, since a card can be pressed long after the constructor's
    // reference has ended.
    const auto take = [this, floor, kind, choice, onRelic](int64_t number) {
        const Value& award = choice["awards"][static_cast<size_t>(number - 1)];
        const int64_t relic = checkint(award["trialItemId"]);
        const auto taken = [this, onRelic, number, relic] {
            // Set before onClose, which reads it; otherwise a purchase would be treated as an
            // offer left behind.
            isTaken_ = true;
            // The relic is looked up only now, after the answer. Its place is read before the
            // dialog closes, while the cards still stand on the screen.
            if (HeroTownModel::getInstance().getBoxItemModel(relic)) // one heals instead, and is gone
                onRelic(TakenRelic{relic, cards_->placeOf(number)});
            onClose();
        };
        const TowerReward reward = TowerReward::of(kind, award);
        // Only a free reward is named to claimWithRoom; with a price of 30 the list stays empty.
        const Awards free = reward.price > 0 ? Awards() : Awards{{reward.thing, reward.count}};
        claimWithRoom(free, {this, [this, floor, number, taken] {
                                 RpcCode::onHeroTowerChoseBox(floor, number, {this, taken});
                             }});
    };
    cards_ = ui.put("cards", create<RewardCards>(std::move(rewards), Callback<int64_t>{this, take}))
                 .as<RewardCards>();
}

void HeroTownYiWuSelectView::onClose()
{
    if (isForSale_ && !isTaken_)
        RpcCode::getHeroTownGiftOrBuyItem({}, true);
    Dialog::onClose();
}

} // namespace qv
