/*
 * Describes rewards in one common form, TowerReward, and shows them as a row of cards. The
 * factories fill that form from an award or from a relic's id, and showTowerReward writes it into
 * a card's layout. RewardCards builds the row and keeps which card is chosen: a tap on a card's
 * background chooses it and uncovers its button, and the button passes the card's number to the
 * owner. Numbers count from 1 because 0 stands for no choice, while the vectors count from 0.
 */
#include "client/modes/hero_town/reward_cards.h"

#include "client/kit/price_label.h"
#include "client/kit/text/ribbon_text.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/rules/trial_item_model.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{
constexpr float cardsApart = 18;
constexpr float chosenScale = 1.06f;
} // namespace

TowerReward TowerReward::of(std::string_view kind, const Value& award)
{
    // A relic's award gives only its id here, so count and price stay 0 and the card shows
    // neither.
    if (kind == "trial_item")
        return ofRelic(checkint(award["trialItemId"]));
    // The field names depend on the kind: a hero has its id in "hid" but shares "itemNum" with
    // items, while a soldier has both "sid" and "snum".
    const char* id = kind == "hero" ? "hid" : kind == "soldier" ? "sid" : "itemId";
    const char* count = kind == "soldier" ? "snum" : "itemNum";
    return {.thing = award[id],
            .name = ConfigHelp::getConfigName(award[id]),
            .description = ConfigHelp::getItemConfigDescribe1(award[id]),
            .count = checkint(award[count]),
            .price = checkint(award["price"]),
            .oldPrice = checkint(award["origPrice"])};
}

TowerReward TowerReward::ofRelic(int64_t id)
{
    const TrialItemModel relic(id);
    return {.thing = id,
            .picture = relic.getIcon(),
            .name = relic.getName(),
            .description = relic.getDesc(),
            .story = relic.getLongDesc(),
            .quality = relic.getQualityText(),
            .qualityColor = relic.getQualityColor()};
}

void showTowerReward(Ui& card, const TowerReward& reward)
{
    card.setText("ttf_title", reward.name);
    card.setText("ttf_info", reward.description);
    card.setText("ttf_type", reward.quality);
    if (reward.qualityColor)
        showOnRibbon(card.child<Label>("ttf_type"), *reward.qualityColor);
    card.setVisible("sp_icon", !reward.picture.empty());
    // Without a picture of its own, as for anything but a relic, the reward is shown by the icon
    // of its thing.
    if (reward.picture.empty())
        card.put("cont", createItemIcon(reward.thing, {.big = true}).node);
    else
        card.setPicture("sp_icon", reward.picture);
    card.setVisible("ttf_num", reward.count > 0);
    card.setText("ttf_num", shopNum(reward.count));
    card.setVisible("price", reward.price > 0);
    card.setNumber("price/ttf_old", reward.oldPrice);
    card.setNumber("price/ttf_new", reward.price);
    showAffordable(card.child<Label>("price/ttf_new"), ownPlayer().getCredits() >= reward.price);
    // The button starts hidden; RewardCards::choose shows it on the chosen card alone.
    card.setVisible("btn", false);
}

RewardCards::RewardCards(std::vector<TowerReward> rewards, Callback<int64_t> taken)
    : rewards_(std::move(rewards)), taken_(std::move(taken))
{
    float x = 0;
    for (size_t index = 0; index < rewards_.size(); ++index) {
        // This reference holds only for the current round, since a later emplace_back may move the
        // cards. The tap handlers therefore capture the index and not the card.
        Ui& card = cards_.emplace_back(Layout::loadNode("shilianta/Node_HeroTown_YiWu_Select_Item"));
        Node& node = card.addTo(*this);
        // The row ends at the right edge of the latest card, without a gap behind it. Two cards
        // 200 wide have their centres at 100 and 318, and the row is 418 wide.
        setSize(x + node.width(), node.height());
        node.setPosition(x + node.width() / 2, node.height() / 2);
        x += node.width() + cardsApart;
        showTowerReward(card, rewards_[index]);
        card.onTap("bg", [this, index] { choose(index + 1); });
        card.onTap("btn", [this, index] {
            if (hasDiamonds(rewards_[index].price))
                taken_(static_cast<int64_t>(index + 1));
        });
    }
    setAnchor(0.5f, 0.5f);
}

void RewardCards::choose(size_t number)
{
    // The new number is stored and compared with the old one in one step, so a second tap on the
    // chosen card changes nothing and starts no animation.
    if (std::exchange(chosen_, number) == number)
        return;
    for (size_t index = 0; index < cards_.size(); ++index) {
        const bool isChosen = index + 1 == number;
        Ui& card = cards_[index];
        card.setVisible("btn", isChosen);
        // The cards that are not chosen are darkened, but with number 0 all get their plain colour
        // back.
        card.child("bg").setColor(isChosen || number == 0 ? Color{} : Color{150, 150, 150});
        // The chosen card tells its story if it has one; the others go back to the description,
        // which also undoes an earlier choice.
        card.setText("ttf_info", isChosen && !rewards_[index].story.empty() ? rewards_[index].story
                                                                            : rewards_[index].description);
        card.root().setZ(isChosen ? 1 : 0);
        card.root().run(action::scaleTo(0.15, isChosen ? chosenScale : 1));
    }
}

} // namespace qv
