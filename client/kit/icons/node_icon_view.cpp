#include "client/kit/icons/node_icon_view.h"

#include "client/kit/layout_format.h"
#include "client/kit/price_label.h"
#include "client/player/game_user.h"
#include "client/rules/half_price.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr float headShare = 0.93f; // of the card's width
constexpr int64_t highestStage = 6;

std::string layoutOf(NodeIconView::Type type)
{
    switch (type) {
    case NodeIconView::FIGHT_HERO_SOLDIER:
        return "node_icon/Node_Icon_1";
    case NodeIconView::h_n_1:
        return "node_icon/Node_Icon_PlayerInfo_Hero";
    case NodeIconView::s_n_2:
        return "node_icon/Node_Icon_PlayerInfo_Soldier";
    default:
        return concat("node_icon/Node_Icon_", static_cast<int>(type));
    }
}

/// Why a hero cannot be taken; empty when he can.
std::string absenceOf(const NodeIconView::Params& hero)
{
    if (hero.isHeroDie)
        return hero.isCantReborn ? getTipStr("fight_cant_use") : getTipStr(1566);
    if (hero.isHome)
        return getTipStr(1592);
    return hero.isRewardOffer ? getTipStr("fight_reward_offer") : "";
}

} // namespace

NodeIconView::NodeIconView(Params params)
    : enements(Layout::loadNode(layoutOf(params.type))), params_(std::move(params))
{
    setAnchor(0.5f, 0.5f);
    setSize(enements.root().size());
    enements.addTo(*this);
    showUnit();
    showSituation();
    wireButtons();
    if (Node* light = enements.find("light"))
        light->setColor({255, 176, 40}); // pale gold is lost on parchment
    setIsShowCanMake(params_.isShowCanMake);
    if (has("img_frame"))
        showTrophies();
    if (has("node_dazhe") && params_.isDaZhe)
        showHalfPrice();
}

void NodeIconView::onRefreshHeroSoldierHandle(int64_t id, int64_t num, int64_t level)
{
    params_.id = id;
    params_.num = num;
    params_.level = level;
    showUnit();
}

void NodeIconView::showUnit()
{
    setCommonQualityBg(enements.child("img_quality"), params_.id);
    if (params_.type == ITEM)
        showItem();
    else
        showHead();
    if (has("ttf_name"))
        showName();
    setNum(params_.num);
    setLevel(params_.level);
}

void NodeIconView::showHead()
{
    auto& head = enements.child<Sprite>("icon_node_cont");
    const bool isUnit = params_.id != 0;
    head.setVisible(
        showFromAnySheet(head, isUnit ? ConfigHelp::getConfigIconHero(params_.id) : params_.buildUrl));
    const float scale = head.visible() ? bg().width() * (isUnit ? headShare : 0.8f) / head.width() : 1;
    head.setScale(!isUnit && params_.isScaleX ? -scale : scale, scale);
    if (has("nation")) {
        const std::string faction = ConfigHelp::getSoliderHeroFac(params_.id).name;
        enements.setPicture("nation", concat("nation_", faction.empty() ? "any" : faction, ".png"));
    }
}

void NodeIconView::showItem()
{
    enements.put("icon_node", createItemIcon(params_.id).node);
    const Value use = ConfigHelp::getItemConfig(params_.id)["itemType_2"];
    enements.setVisible("nation", use == "buff" || use == "skill");
    enements.setPicture("nation", use == "buff" ? "node_icon_icon_1.png" : "node_icon_icon_2.png");
}

void NodeIconView::showName() { enements.setText("ttf_name", ConfigHelp::getConfigName(params_.id)); }

void NodeIconView::setLevel(int64_t level)
{
    params_.level = level;
    if (has("level"))
        enements.setNumber("level", std::max<int64_t>(level, 1));
}

void NodeIconView::setNum(int64_t num)
{
    showCount(num);
    showIfThere("num", num > 0 && ConfigHelp::getItemType(params_.id) != ITEM_HERO);
}

void NodeIconView::showCount(int64_t num)
{
    params_.num = num;
    if (Label* count = enements.find<Label>("num")) {
        count->setText(shopNum(num));
        count->setVisible(ConfigHelp::getItemType(params_.id) != ITEM_HERO);
    }
}

void NodeIconView::showSituation()
{
    if (const std::string absence = absenceOf(params_); !absence.empty() && has("btn_resurrection")) {
        enements.setVisible("btn_resurrection", true);
        enements.setText("ttf_res", absence);
        if (params_.isHeroDie && !params_.isCantReborn)
            enements.setPicture("btn_resurrection", "node_icon_bottom_green.png");
        setDarkNode();
    }
    if (params_.isHeroFull && has("state")) {
        enements.setText("ttf_state", getTipStr(3340));
        setStateVisible(true);
    }
    showIfThere("sign_send", params_.isHeroTown);
    if (params_.isHeroTownMutex) {
        setDarkNode();
        setLockVisible(true);
    }
}

void NodeIconView::showTrophies()
{
    enements.setNumber("ttf_cup_num", params_.hero_trophy);
    const int64_t stage =
        std::min(ownPlayer().getSeasonHeroStage(params_.id, params_.hero_trophy), highestStage);
    enements.setVisible("img_frame", stage > 1);
    if (stage > 1)
        enements.setPicture("img_frame", concat("head_frame", stage - 1, ".png"));
}

void NodeIconView::showHalfPrice()
{
    Node& badge = enements.child("node_dazhe");
    badge.setVisible(true);
    LayoutFormat::horseRaceLampTTF(enements.child("dazhe_ttf"), enements.child("dazhe_cont"));
    enements.setPicture("bottom_bg", "node_icon_bottom_green.png");
    badge.every(1, [this, &badge] {
        if (params_.dazhe_time > SERVERTIME())
            return;
        params_.isDaZhe = false;
        getAndSetCostTtf(pay_wood_count);
        enements.setPicture("bottom_bg", "node_icon_bottom.png");
        badge.setVisible(false);
        badge.stopAllActions();
    });
}

void NodeIconView::wireButtons()
{
    if (has("btn_details")) {
        enements.setVisible("btn_details", static_cast<bool>(params_.detailsFunc));
        enements.onTap("btn_details", params_.detailsFunc);
    }
    Node* reduce = enements.find("btn_reduce");
    if (!reduce || !params_.reduceTouchCallback)
        return;
    const auto tell = [this, reduce](Press press) {
        reduce->setScale(press == Press::Began || press == Press::Moved ? 0.88f : 1);
        params_.reduceTouchCallback(press, *this);
    };
    const auto began = [reduce, tell](const Touch& touch) {
        const bool hits = reduce->area().contains(reduce->toLocal(touch.at));
        if (hits)
            tell(Press::Began);
        return hits;
    };
    reduce->listen(TouchListener{.began = began,
                                 .moved = [tell](const Touch&) { tell(Press::Moved); },
                                 .ended = [tell](const Touch&) { tell(Press::Ended); },
                                 .cancelled = [tell](const Touch&) { tell(Press::Cancelled); }});
}

Label& NodeIconView::getAndSetCostTtf(int64_t cost)
{
    pay_wood_count = cost;
    enements.setNumber("cost_ttf", trainingWood(cost, params_.isDaZhe));
    auto& label = enements.child<Label>("cost_ttf");
    enements.child("icon_cost_ttf").setPosition(label.position() - Point{label.width() / 2 + 2, 0});
    return label;
}

Label& NodeIconView::setCostEnought(bool isShort)
{
    auto& label = enements.child<Label>("cost_ttf");
    showAffordable(label, !isShort);
    return label;
}

void NodeIconView::setTTFState()
{
    if (has("ttf_state"))
        enements.setText("ttf_state", getTipStr("fwe_using"));
}

void NodeIconView::setStateVisible(bool visible)
{
    showIfThere("state", visible && !params_.isHeroTownMutex);
}

bool NodeIconView::cannotClick() const
{
    const Node* state = enements.find("state");
    return (state && state->visible()) || params_.isHeroTownMutex;
}

void NodeIconView::setLockVisible(bool visible)
{
    showIfThere("sign_lock", visible);
    if (Node* sign = enements.find("sign_send"))
        sign->setGrey(visible ? Grey::Alone : Grey::None);
}

void NodeIconView::setDarkNode()
{
    darkNode(bg());
    if (params_.type != ITEM)
        return;
    bg().setGrey(Grey::Alone); // scrolls are told apart by their colours
    enements.child("img_quality").setGrey(Grey::Alone);
    enements.child("icon_node").setOpacity(180);
}

void NodeIconView::showIfThere(std::string_view name, bool visible)
{
    if (Node* node = enements.find(name))
        node->setVisible(visible);
}

void NodeIconView::hide(std::initializer_list<std::string_view> names)
{
    for (const std::string_view name : names)
        showIfThere(name, false);
}

} // namespace qv
