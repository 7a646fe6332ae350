/*
 * Fills one card with a reward and plays its timeline. The card is used again for the next reward,
 * so reveal() first stops what the last one left running. For heroes and soldiers showEmblems()
 * adds a count towards the next level, which starts at the amount owned before and runs up to the
 * new one after a second. finish() jumps to the end of the timeline but leaves that count alone.
 */
#include "client/kit/rewards/chest_card.h"

#include "client/player/game_user.h"
#include "client/runtime/effects/count.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_heroes.h"
#include "client/tables/config_items.h"
#include "engine/layout/timeline.h"

namespace qv
{

using namespace action;

ChestCard::ChestCard() : ui_(Layout::loadNode("common/Node_Box_Alert"))
{
    ui_.addTo(*this);
    ui_.child("circle_guang").run(forever(rotateBy(5, 360)));
    setVisible(false);
}

void ChestCard::reveal(const Reward& reward, int64_t owned, std::function<void()> onShown)
{
    setVisible(true);
    // Drops the delayed count of the reward before, which would write its numbers over the new
    // ones. The glow turns on a child and goes on.
    stopAllActions();
    ui_.put("item_icon", createItemIcon(reward.key).node);
    setCommonQualityBg(ui_.child("img_quality"), reward.key);
    ui_.setText("ttf_name", ConfigHelp::getConfigName(reward.key));
    ui_.setText("item_num", shopNum(reward.count));
    ui_.setVisible("new_sign", reward.isNew);
    showEmblems(ConfigHelp::getItemConfig(reward.key), owned, reward.count);

    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec60);
    // Set before play(), so that no event is missed. The event's name is not looked at: whichever
    // the timeline raises calls onShown.
    ui_.timeline().onEvent = [onShown = std::move(onShown)](const std::string&) { onShown(); };
    ui_.timeline().play();
}

void ChestCard::finish()
{
    if (ui_.timeline().playing())
        ui_.timeline().finish();
}

void ChestCard::showEmblems(const Value& item, int64_t owned, int64_t gained)
{
    const std::string kind = item["itemType"].toText();
    const bool isHero = kind == "hero", isEmblem = isHero || kind == "soldier";
    ui_.setVisible("ttf_type", isEmblem);
    ui_.setVisible("huizhang", isEmblem);
    ui_.child("words").setPosition(ui_.child("words").position().x, isEmblem ? 0 : -30);
    // The emblem parts keep their old contents but are hidden, so nothing needs to be reset.
    if (!isEmblem)
        return;
    ui_.setText("ttf_type", ConfigHelp::getTipStr(isHero ? 2968 : 2969));
    ui_.setPicture("huizhang/icon", isHero ? "com_emblem_hero_2.png" : "com_emblem_soldier_2.png");

    const int64_t unit = item["classify"].toInt();
    const int64_t level = isHero ? ownPlayer().getHeroLevel(unit) : ownPlayer().getSoldierLevel(unit);
    // Asked for the level after the present one. A result of 0 or less means there is nothing to
    // collect for, and a text takes the place of the count.
    const int64_t need = ConfigHelp::getUpNeedNumById(unit, kind, level + 1);
    ui_.setVisible("huizhang/ttf", need > 0);
    ui_.setText("ttf_2", ConfigHelp::getTipStr(3098));
    ui_.setVisible("ttf_2", need <= 0);
    showProgress(owned, need);

    Label& count = ui_.child<Label>("huizhang/ttf");
    // An earlier count may still be running on this label and would overwrite the text set below.
    count.stopAllActions();
    startCountAt(count, owned);
    count.setText(concat(owned, "/", need));
    // Owning 3 and gaining 4 with a need of 10 shows 3/10 and, a second later, runs to 7/10. The
    // sum is taken now, and the label lives as long as the card that runs the delay.
    after(1, [this, &count, have = owned + gained, need] {
        numChangeEffect(count, have, {.suffix = concat("/", need), .plain = true});
        showProgress(have, need);
    });
}

void ChestCard::showProgress(int64_t have, int64_t need)
{
    // Exactly enough counts as full. A need of 0 also ends here, so the full bar stands beside the
    // text for the highest level.
    ui_.setVisible("bar_man", have >= need);
    ui_.setVisible("bar", have < need);
    ui_.setShare("bar", have, need);
}

} // namespace qv
