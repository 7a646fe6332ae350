#include "client/modes/hero_town/relic_choice.h"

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
    const auto title = std::ranges::find(titles, kind, [](const auto& one) { return one.first; });
    return title == std::end(titles) ? "trial_1020" : title->second;
}

} // namespace

HeroTownYiWuSelectView::HeroTownYiWuSelectView(int64_t floor, const Value& choice)
    : Dialog("shilianta/Layer_HeroTown_YiWu_Select_View", {.dim = 0.7f}),
      isForSale_(choice["award_type"] == "buy_item")
{
    const std::string kind = choice["award_type"].toText();
    setTitle(ConfigHelp::getTipStr(titleOf(kind)));
    std::vector<TowerReward> rewards;
    for (const Value& award : choice["awards"].items())
        rewards.push_back(TowerReward::of(kind, award));
    const auto taken = [this] {
        isTaken_ = true;
        onClose();
    };
    const auto take = [this, floor, taken](int64_t number) {
        RpcCode::onHeroTowerChoseBox(floor, number, {this, taken});
    };
    ui.put("cards", create<RewardCards>(std::move(rewards), Callback<int64_t>{this, take}));
}

void HeroTownYiWuSelectView::onClose()
{
    if (isForSale_ && !isTaken_)
        RpcCode::getHeroTownGiftOrBuyItem({}, true);
    Dialog::onClose();
}

} // namespace qv
