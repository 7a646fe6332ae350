/*
 * Shows awards as a grid of tiles and sends them to the HUD on closing. The constructor reads the
 * awards and builds the grid, and onEnter lets the tutorial step in. The button, a tap outside and
 * the back key go through onClose, which leads to `closed` by way of `removeFunc`. There the
 * flights start before the opener's callback runs or the extra for a VIP is shown.
 */
#include "client/kit/rewards/reward_view.h"

#include "client/kit/rewards/animation_controller_view.h"
#include "client/kit/rewards/purse_news.h"
#include "client/kit/rewards/reward_hints.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_items.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

using namespace action;

namespace
{

constexpr Size tile{150, 180};
constexpr int columns = 4;

const Value& limitsOf(const Value& data, const Value& given)
{
    // The caller's limits go before those of the answer, and `limitList` before `awardLimit`.
    return !given.isNone() ? given : data.has("limitList") ? data["limitList"] : data["awardLimit"];
}

std::unique_ptr<Node> createItem(const Reward& reward)
{
    Ui item = Layout::loadNode("node_icon/Node_Reward_Item_1");
    item.put("layout_icon", createItemIcon(reward.key).node);
    setCommonQualityBg(item.child("img_quality"), reward.key);
    item.setText("name_ttf", ConfigHelp::getConfigName(reward.key));
    item.setText("num_ttf", shopNum(reward.count));
    item.setVisible("limit_tip", reward.isLimited);
    if (reward.key != "coin" && reward.key != "wood") // these are cut by full stores alone
        item.setText("ttf_limit_tip", ConfigHelp::getTipStr("cage_1014"));
    // Nothing of this reward has arrived, so its tile is greyed, though still listed.
    if (reward.count == 0)
        item.child("tile").setColor({150, 150, 150});
    return item.takeRoot();
}

} // namespace

RewardView::RewardView(const Value& data, Options options)
    : Dialog(options.isVip ? "alert/Layer_Alert_Reward_Vip" : "alert/Layer_Alert_Reward"),
      rewards_(readRewards(awardsIn(data), limitsOf(data, options.limits))),
      vipAwards_(data["vipAwards"]),
      onClosed_(std::move(options.onClosed))
{
    removeFunc = {this, &RewardView::closed};
    ui.onTap("btn", [this] { onClose(); });
    ui.setVisible("btn_close", !options.isGuide);
    ui.child("rays").setColor({255, 200, 90});
    ui.child("rays").run(forever(rotateBy(24, 360)));
    createShowView();
}

Ref<RewardView> RewardView::show(const Value& data, Options options)
{
    return showDialog<RewardView>(data, std::move(options));
}

void RewardView::onEnter()
{
    Dialog::onEnter();
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec28);
    rewardHints().popUpOpened(*this, ui.child("btn"));
}

void RewardView::createShowView()
{
    // Rounds up: 4 rewards make 1 row, 5 make 2, and none make 0.
    const int count = static_cast<int>(rewards_.size()), rows = (count + columns - 1) / columns;
    if (rows > 1) { // of a third row a part is seen, which tells that the list goes on
        Node& bg = ui.child("bg");
        // Two rows add 180 to the height; three or more add 234 and are scrolled.
        ui.resize(bg, {bg.width(), bg.height() + tile.height * (rows > 2 ? 1.3f : 1)});
    }
    auto& list = ui.child<ScrollView>("listView");
    // At least as high as the list, because tiles are placed down from the top edge. 30 rewards
    // make 8 rows and need 1440.
    const float height = std::max(list.height(), tile.height * static_cast<float>(rows));
    list.setContentSize({list.width(), height});
    list.setTouchable(rows > 2);
    list.scrollTo({0, 0});

    const auto across = static_cast<float>(std::min(count, columns));
    // The free width is shared by the gaps between the tiles and at both ends: 4 tiles in a width
    // of 660 leave 60, so 12 for each of 5 gaps. A single tile ends up in the middle. Later rows
    // keep these columns, so a fifth tile stands below the first.
    const float gap = (list.width() - tile.width * across) / (across + 1);
    for (int i = 0; i < count; ++i) {
        Node& item = list.content().add(createItem(rewards_[static_cast<size_t>(i)]));
        const auto column = static_cast<float>(i % columns), row = static_cast<float>(i / columns);
        item.setAnchor(0.5f, 0.5f);
        item.setPosition(gap + column * (gap + tile.width) + tile.width / 2,
                         height - (row + 0.5f) * tile.height);
        item.setScale(0.01f);
        // The tiles pop up 0.05 seconds apart until the twelfth at 0.6; the rest come together
        // with that one, so a long list does not keep the player waiting.
        item.run(sequence(delay(0.05 * std::min(i + 1, 3 * columns)), scaleTo(0.22, 1, ease::backOut)));
    }
}

void RewardView::onTouchEndedHandle(bool inside, Point /*point*/)
{
    if (isCloseStatus_ && !isTouched && !inside)
        onClose();
}

void RewardView::onBackKey()
{
    if (isCloseStatus_)
        onClose();
}

void RewardView::launchFlights() const
{
    bool pursesFollow = false;
    int index = 0;
    for (const Reward& reward : rewards_) {
        // Counted before the skip below, so a reward keeps its place in the list even when an
        // earlier one has nothing to fly.
        ++index;
        const Value flight = flightOf(reward);
        if (flight.isNone())
            continue;
        const bool guides =
            reward.key == "box_key_gold" && ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::takeKeys;
        AnimationControllerView::show(flight, {.index = index, .guideSignType = guides ? "boxGold" : ""});
        pursesFollow = pursesFollow || isCurrency(flight) || reward.key == "exp";
    }
    // With coins in the air, telling the purses now would show the new sum before the coins
    // arrive. With no such flight they would not hear of the change, for example when full stores
    // let no coin in.
    if (!rewards_.empty() && !pursesFollow)
        announcePurses();
}

void RewardView::closed()
{
    setVisible(false);
    launchFlights();
    const Callback<> onClosed = onClosed_; // which may remove this view
    // An opener with a callback goes on by itself, and `vipAwards` is then not shown. Otherwise
    // the extra opens as a bare map of awards, in a pop-up that has no extra of its own.
    if (onClosed)
        onClosed();
    else if (!vipAwards_.entries().empty())
        show(vipAwards_, {.isVip = true});
    // Goes through the session and touches no member, since this view may be gone by now.
    rewardHints().popUpClosed();
}

} // namespace qv
