#include "client/kit/items/item_popup_view.h"

#include "client/channel/rpc_items.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/items/item_showcase.h"
#include "client/kit/items/item_sources.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/locks.h"
#include "client/player/game_user.h"
#include "client/rules/speed_up.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"
#include "engine/anim/figure.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int popupTag = 54321;

struct HourglassNeed {
    int64_t item;
    std::string_view type, job; // of the building
    const char* without;        // the toast
};
constexpr HourglassNeed hourglassNeeds[] = {
    {trainingHourglass, "soldier", "", "beibao_1003"},
    {battleItemHourglass, "make", "battleItem", "beibao_1004"},
    {soldierItemHourglass, "make", "soldierItem", "beibao_1005"},
};

/// The stages that drop it, a line for each stretch of them.
std::string createSourceDes(const Value& row)
{
    std::string lines;
    for (const Value& place : row["source_des"].items()) {
        const char* key = place[0] == "training" ? "tiem_source_1000" : "tiem_source_1001";
        lines += concat(
            lines.empty() ? "" : "\n", "• ",
            ConfigHelp::getAssistMsgStr(key, Value::map({{"value1", place[1]}, {"value2", place[2]}})));
    }
    return lines;
}

/// Where an emblem raises its soldier or its hero; empty for all else.
std::string_view placeOfEmblem(int64_t item)
{
    const auto isIts = [item](const auto& row) { return row.item == item; };
    if (std::ranges::any_of(tableOf<SoldierRow>(), isIts))
        return "soldierLvUp";
    return std::ranges::any_of(tableOf<HeroRow>(), isIts) ? "buildAltar" : "";
}

void showRewards(const Value& answer) { showDialog(screens().rewards(answer, answer["awardLimit"], {})); }

} // namespace

Ref<ItemPopupView> ItemPopupView::show(const Value& item, FromPack options)
{
    const auto popup = showWindow<ItemPopupView>(item, std::move(options));
    if (popup)
        popup->setZ(Layer::dialog); // dialogs open it too
    return popup;
}

ItemPopupView::ItemPopupView(const Value& item, FromPack options)
    : Dialog("alert2/Layer_Item_Popup"),
      item_(item, ownPlayer().getItemNum(item)),
      options_(std::move(options))
{
    setTag(popupTag);
    setTitle(ConfigHelp::getConfigName(item));
    offerUse();
    fillShowcase(ui, item);
    describe();
    offerSources();
}

void ItemPopupView::describe()
{
    const bool isBuilding = ConfigHelp::getItemType(item_.getId()) == ITEM_BUILD;
    ui.setText("desc_ttf", isBuilding ? ConfigHelp::getConfigText(item_.getConfig()["shopdesc"])
                                      : ConfigHelp::getItemConfigDescribe1(item_.getId()));
    const std::string places = createSourceDes(item_.getConfig());
    ui.setVisible("places", !places.empty());
    ui.setText("ttf_places", places);
    ui.setVisible("ttf_owned", item_.getItemNum() > 0);
    showOwned();
    GameEvent::addEventListener(GameEvent::EVENT_QV_ITEM_CHANGE, {this, &ItemPopupView::showOwned});
    if (places.empty()) { // the words stand in the middle beside the picture
        Node &owned = ui.child("ttf_owned"), &words = ui.child("desc_ttf");
        const float top = (owned.visible() ? owned : words).box().top();
        const Point shift{0, ui.child("showcase").position().y - (top + words.box().y) / 2};
        owned.setPosition(owned.position() + shift);
        words.setPosition(words.position() + shift);
    }
}

/// Also when the answer about his last use was lost, or he would use another one.
void ItemPopupView::showOwned()
{
    item_.setItemNum(ownPlayer().getItemNum(item_.getId()));
    ui.setText("ttf_owned", formatText(getTipStr("item_owned"), withThousands(item_.getItemNum())));
}

void ItemPopupView::offerSources()
{
    const std::vector<const ItemSource*> sources = sourcesOf(id());
    if (!options_.isCanGet || sources.empty())
        return;
    Node& panel = ui.child("bg_list");
    constexpr float rowPitch = 70;
    ui.resize(panel, {panel.width(), panel.height() + rowPitch * static_cast<float>(sources.size() - 1)});
    RowList<const ItemSource*>(ui, {.row = "button/button_new_other_long"},
                               [this](Ui& row, const ItemSource* source) {
                                   row.setPicture("icon", source->picture);
                                   row.setText("ttf", getTipStr(source->label));
                                   row.onTap("bg", [this, source, item = id()] {
                                       remove();
                                       source->go(item, {});
                                   });
                               })
        .show(sources);
    ui.setVisible("btn_search", true);
    ui.onTap("btn_search", [&panel] { panel.setVisible(!panel.visible()); });
}

void ItemPopupView::offerUse()
{
    const bool isHourglass = item_.isSandglassAndCanUse();
    Node &body = ui.child("bg"), &one = ui.child("btn_use"), &all = ui.child("btn_batch");
    const std::string_view place = placeOfEmblem(id());
    one.setVisible(options_.isUse && (item_.isItemCanUse() || isHourglass || !place.empty()));
    if (!place.empty())
        ui.setText("btn_use", getTipStr("build_popup_1003"));
    all.setVisible(one.visible() && item_.getItemType() == "pack" && item_.getItemNum() > 1);
    if (!one.visible())
        ui.resize(body, {body.width(), body.height() - one.height() - 14});
    lineUp({all, one}, {body.width() / 2, one.position().y}, 30);
    ui.onTap("btn_use", [this, isHourglass, place] {
        if (!place.empty())
            return runningView()->goTo(place);
        isHourglass ? useHourglass() : use(1);
    });
    ui.onTap("btn_batch", [this] { use(ownPlayer().getItemNum(id())); });
}

void ItemPopupView::use(int64_t count)
{
    RpcCode::onRequestPackUseHandle(item_.getItemType() == "pack", id(), count, {this, &ItemPopupView::used});
}

void ItemPopupView::useHourglass()
{
    for (const HourglassNeed& need : hourglassNeeds)
        if (need.item == id() && !ownPlayer().isHaveBuildByType(need.type, need.job))
            return showLock(getTipStr(need.without), [need] {
                need.job.empty() ? goToSoldierProduction()
                                 : goMakeMaterialView({.soldierItem = need.job == "soldierItem"});
            });
    RpcCode::onUseHourglass(id(), {this, &ItemPopupView::used});
}

void ItemPopupView::used(const Value& answer)
{
    const NodeRef self(this);
    options_.func();
    if (!self)
        return;
    if (const std::string opening = item_.getConfig()["effects"].toText(); !opening.empty()) {
        ui.root().setVisible(false);
        node_bg = {};
        auto& chest = add(create<Figure>(opening));
        chest.setPosition(area().center() - Point{0, chest.height() / 2});
        removeFunc = {this, [answer] { showRewards(answer); }}; // the back key only cuts it short
        chest.onEnd = [this](const std::string&) { onClose(); };
        chest.play("OPEN");
    } else if (item_.getItemType() == "pack") {
        remove();
        showRewards(answer);
    } else {
        remove();
        TipLayer::play2(getTipStr(3347));
    }
}

} // namespace qv
