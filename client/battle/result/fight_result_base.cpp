/*
 * Builds the panel that the result views share and offers helpers to fill it. The constructor puts
 * the subclass's content, the hero and the go-on button in place. onEnter then adds the crest,
 * lets the panel grow from nothing, plays the crest and calls onPlayCompleteHandle, where a
 * subclass can start its own effects. By default the go-on button leaves through `closeFunc`,
 * which the owner has to set before a tap can arrive.
 */
#include "client/battle/result/fight_result_base.h"

#include "client/battle/result/result_pieces.h"
#include "client/kit/items/item_popup_view.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"

namespace qv
{

using namespace action;

namespace
{

struct Shortcut {
    std::string_view gotoModel, text, picture;
};
/// In the order of FightResultBase::Way.
constexpr Shortcut shortcuts[] = {{"buildAltar", "2366", "btn_check_hero.png"},
                                  {"addCityDef", "fight_result_up_city_def", "btn_set_defense.png"},
                                  {"makeItem", "fight_result_make_tools", "btn_make.png"},
                                  {"soldierLvUp", "1560", "btn_upgroup.png"}};
/// In place of better soldiers, for whom no academy stands yet.
constexpr Shortcut moreSoldiers{"barracks", "fight_result_more_soldiers", "btn_train.png"};

// Full means a proportion of 1 or more. Keys other than coin and wood have no limit here and give
// false.
bool isStorageFull(std::string_view key)
{
    return (key == "coin" && ownPlayer().getGoldLimitProp() >= 1) ||
           (key == "wood" && ownPlayer().getWoodLimitProp() >= 1);
}

} // namespace

FightResultBase::FightResultBase(const Look& look)
    : PopUpBaseMask({.swallow = true, .alpha = 0}),
      panel(loadResultLayout(*this, "fight_world/result/Layer_FightResult_Training")),
      content(Layout::loadNode(look.content)),
      isWin(look.isWin),
      starNum_(look.starNum)
{
    content.addTo(panel.child("content"));
    Node& hero = panel.child("avatar").add(createNationHero(look.nation.value_or(ownPlayer().getNationId())));
    if (!isWin) {
        hero.setColor({175, 175, 190});
        panel.child("banner").setGrey(Grey::Alone);
    }
    panel.onTap("btn_goon", [this] { onGoonClickHandle(); });
}

void FightResultBase::onEnter()
{
    auto& crest = panel.child("title").add(create<ResultCrest>(isWin, resultTitle(isWin)));
    crest.hideRays();
    panel.setVisible("rays", isWin);
    panel.child("rays").run(forever(rotateBy(14, 360)));
    Node& root = panel.root();
    // Keeps the scale that the layout gave the root, so that the growth ends there and not at a
    // fixed 1.
    const float scale = root.scale();
    root.setScale(0);
    // Stars are lit only after a win: a lost battle shows none even if its `starNum` is given.
    root.run(sequence(scaleTo(0.4, scale, ease::backOut), delay(0.1), call([this, &crest] {
                          crest.play();
                          if (isWin && starNum_)
                              crest.lightStars(*starNum_, 0.5, 0.3);
                          onPlayCompleteHandle();
                      })));
}

void FightResultBase::onBackKey()
{
    // The back key stands for the go-on button, so it does nothing while that is hidden.
    if (panel.child("btn_goon").visible())
        onGoonClickHandle();
}

void FightResultBase::tellOfBedless(int64_t count)
{
    showBedless(panel, count,
                {this, [this] {
                     // Wraps the present `closeFunc` instead of replacing it: the old one is
                     // caught by value and gets `infirmaryWay` whatever name comes in. The go-on
                     // handler can then run as usual, also where a subclass overrides it, and a
                     // close through `closeFunc` leads to the infirmary.
                     closeFunc = {this, [close = closeFunc](std::string_view) { close(infirmaryWay); }};
                     onGoonClickHandle();
                 }});
}

void FightResultBase::offerAgain(Callback<> again)
{
    panel.setVisible("btn_again", true);
    panel.onTap("btn_again", again);
}

void FightResultBase::showLoss(int64_t coin, int64_t wood, std::span<const Way, 4> ways)
{
    content.setText("item_1/ttf_num", shopNum(coin));
    content.setText("item_2/ttf_num", shopNum(wood));
    // With neither coin nor wood both items go, and the title moves to the height of the first
    // while it keeps its own x.
    if (coin <= 0 && wood <= 0) {
        content.setVisible("item_1", false);
        content.setVisible("item_2", false);
        content.setText("ttf_title", ConfigHelp::getTipStr("fight_result_no_loot"));
        Node& title = content.child("ttf_title");
        title.setPosition(title.position().x, content.child("item_1").position().y);
    }
    const bool hasAcademy = ownPlayer().isHaveBuildByType("lvUp");
    for (int place = 1; const Way way : ways) {
        // The value of `way` is the index into `shortcuts`, so the two orders must agree: makeItem
        // is 2 and takes the third entry.
        const Shortcut& shortcut =
            way == Way::soldierLvUp && !hasAcademy ? moreSoldiers : shortcuts[static_cast<int>(way)];
        const std::string name = concat("way_", place++);
        content.setText(name + "/ttf_name", ConfigHelp::getTipStr(shortcut.text));
        content.setPicture(name + "/icon", shortcut.picture);
        // `shortcut` may be caught by reference because it refers to a constant at namespace
        // scope, which outlives the view.
        content.onTap(name, [this, &shortcut] { closeFunc(shortcut.gotoModel); });
    }
}

void fillRewardCell(Ui& cell, const std::string& key, int64_t count)
{
    // A full storage only adds the status text, while the grey of the icon depends on the count
    // alone. A cell with 0 coins and a full storage therefore gets both.
    const bool isFull = isStorageFull(key);
    cell.put("cont", createItemIcon(key).node)
        ->setColor(count == 0 ? Color{150, 150, 150} : Color{255, 255, 255});
    setCommonQualityBg(cell.child("img_quality"), key);
    cell.setText("ttf_num", shopNum(count));
    cell.setText("ttf_status", isFull ? ConfigHelp::getTipStr("fcec0204") : "");
    cell.onTap("bg", [key] { ItemPopupView::show(key); });
}

} // namespace qv
