/*
 * Shows one building in a dialog: its figures, a strip of soldiers or unlocked things and, in
 * upgrade mode, a footer with time, price and button. The constructor fills the page once, and
 * showFigures lays it out for both kinds of content. A tap on the button goes through pay, which
 * either upgrades at once or opens the shop and continues in bought. The dialog does not upgrade
 * anything itself: it removes itself and calls func_. The price in cost_ is set by loadInfoBtn and
 * must be there before showPrice or pay uses it.
 */
#include "client/works/build_desc_view.h"

#include "client/army/army.h"
#include "client/city/city.h"
#include "client/guide/guide.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/icons/node_icon_view.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/price_label.h"
#include "client/kit/ways/locks.h"
#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/city_commands.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/text/label.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int upgradeButton = 2; // of a building's menu

// The player whose city is being visited, or the own player when there is none.
const GameUser& cityOwner()
{
    const auto visited = playerOf(VISIT_UID());
    return visited ? *visited : ownPlayer();
}

std::unique_ptr<Node> makeRow(const StatRow& stat, bool isStriped, float height)
{
    Ui row = Layout::loadNode("build_windows/Node_Build_Info_Or_Up");
    row.resize({row.root().width(), height});
    row.setVisible("img_icon", isStriped);
    row.setPicture("icon1", stat.icon);
    row.setText("ttf_str", stat.label);
    row.setText("ttf_nums", stat.value);
    row.setText("ttf_nums2", stat.increase > 0 ? "+" + withThousands(stat.increase) : "");
    // The increase stands to the right of the value, so the value moves left by its width and a
    // gap of 10. Both texts must be set before, as the width depends on them.
    if (Node& value = row.child("ttf_nums"); stat.increase > 0)
        value.setPosition(value.position() - Point{row.child("ttf_nums2").width() + 10, 0});
    return row.takeRoot();
}

} // namespace

// Gives nothing when the owner of the city has no such building, so callers must test the result.
std::unique_ptr<BuildDescView> BuildDescView::of(const MapId& building, Mode mode, Callback<> func)
{
    auto model = cityOwner().getBuildByBid(building);
    return model ? create<BuildDescView>(std::move(model), mode, std::move(func)) : nullptr;
}

BuildDescView::BuildDescView(std::shared_ptr<BuildItemModel> building, Mode mode, Callback<> func)
    : Dialog("build_windows/Layer_Build_InfoAndUp", {.dim = mode == Mode::Nested ? 0.3f : 0.6f}),
      build_model(std::move(building)),
      mode_(mode),
      func_(std::move(func))
{
    // Must come before the page is loaded: showFigures adds the footer's height to the body only
    // if it is visible.
    ui.setVisible("footer", mode == Mode::Upgrade);
    // A building at its highest level has no next level to show, so it gets the plain information
    // even in upgrade mode. The footer then tells why.
    if (mode == Mode::Upgrade && !build_model->isLevelLimit())
        loadUpComView();
    else
        loadInfoDescNew();
    if (mode == Mode::Upgrade)
        loadInfoBtn();
    const NodeRef picture = ui.put("icon_bg", createBuildIcon(build_model->getBid(), build_model).node);
    picture->setScale(std::min(picture->scale(), 1.4f)); // a hedge would blur
    ui.setVisible("btn_close", mode != Mode::Nested);
    ui.setVisible("btn_return", mode == Mode::Nested);
    ui.onTap("btn_return", [this] { onClose(); });
}

void BuildDescView::onEnter()
{
    Dialog::onEnter();
    if (mode_ != Mode::Upgrade)
        return;
    const Rect button = ui.child("btn_addspeed").box();
    guideController().addArrow({.node = ui.child("footer"),
                                .pos = {button.x + 30, button.top() - 10},
                                .step = {GuideType::pressUpgrade},
                                .rotation = -45});
}

// A nested dialog just closes and leaves the one below as it is. Otherwise the player goes back to
// the building's menu, unless the guide is running.
void BuildDescView::onClose()
{
    Dialog::onClose();
    if (mode_ == Mode::Nested)
        return;
    GuideController& guide = guideController();
    if (!guide.isInGuide())
        return mapTools().alertMenuByBid(build_model->mapId());
    // In other steps of the guide, closing has no further effect. In these two the player has left
    // before upgrading, so the guide goes back to the step that opens the main city's menu.
    if (!guide.isInStep(GuideType::pressUpgrade) && !guide.isInStep(GuideType::hurryUpgrade))
        return;
    guide.reset(GuideType::openCityToUpgrade);
    if (const auto city = ownPlayer().getMainCityBuild())
        dispatchFEA(CityCommand::OpenMenu, city->mapId(), {upgradeButton});
    guide.stepManage(GuideType::openCityToUpgrade);
}

// --- what it tells -------------------------------------------------------------------------------

void BuildDescView::loadInfoDescNew()
{
    // Buildings of the type "occuWorld" show their name without a level.
    const std::string name = build_model->getName();
    const bool hasLevels = !build_model->isBuildType("occuWorld");
    setTitle(hasLevels ? name + formatText(getTipStr(3116), build_model->getLevel()) : name);
    ui.setText("ttf_des",
               replaceAll(ConfigHelp::getConfigText(build_model->getConfig().desc), "#value#", name));
    showFigures(infoRows(*build_model), build_model->isBuildTypeSociaty()
                                            ? guildSoldierStrip(cityOwner().getCountryHelperList())
                                            : dispatchStrip(*build_model));
}

void BuildDescView::loadUpComView()
{
    // The title names the level to be reached: 5 for a building at level 4.
    setTitle(formatText(getTipStr(3155), build_model->getLevel() + 1));
    ui.setText("ttf_name", build_model->getName());
    const std::vector<StatRow> rows = upgradeRows(*build_model);
    const Strip strip = unlockStrip(*build_model);
    // Up to three rows leave room for a description, but only one row does when there is a strip.
    // The text must be set before showFigures, which measures it.
    if (rows.size() <= (strip.entries.empty() ? 3 : 1)) // there is room to say what it is for
        ui.setText("ttf_des",
                   build_model->isFightDefBuild() ? getTipStr("tower_rule") : build_model->getShopDesc());
    showFigures(rows, strip);
}

// Places everything from the top down, with depth as the height used so far, and then enlarges the
// dialog if the stage is too low. Rows have no upper limit here, since the body grows with them.
void BuildDescView::showFigures(const std::vector<StatRow>& rows, const Strip& strip)
{
    constexpr float gap = 12;
    Node &body = ui.child("bg"), &column = ui.child("layout_right"), &stripBox = ui.child("strip");
    const Label& description = ui.child<Label>("ttf_des");
    float depth = description.text().empty() ? 0 : description.height() + gap; // below the column's top
    Node& stage = ui.child("stage");
    // A few rows spread out beside the picture.
    const float room = strip.entries.empty() ? stage.height() - depth : 0;
    // Without a strip or description, five rows on a stage of 300 get 60 each, and two rows get 72
    // instead of 150. With a strip the room is 0, so rows take the least height, 40. The count is
    // at least 1 to avoid a division by zero.
    const float rowHeight =
        std::clamp(room / static_cast<float>(std::max<size_t>(rows.size(), 1)), 40.f, 72.f);
    for (size_t i = 0; i < rows.size(); ++i) {
        Node& row = column.add(makeRow(rows[i], i % 2 == 0, rowHeight));
        // Depth grows first, because a row's position is its lower edge: with no description, a
        // first row of 40 stands at -40.
        row.setPosition(0, -(depth += row.height()));
    }
    stripBox.setVisible(!strip.entries.empty());
    if (stripBox.visible())
        depth += gap + stripBox.height();

    // Only what exceeds the stage is added. With a depth of 350, a stage of 300 and a footer of
    // 80, the stage grows by 50 and the body by 130.
    const float more = std::max(0.f, depth - stage.height());
    const float footer = ui.child("footer").visible() ? ui.child("footer").height() : 0;
    const Size stageSize{stage.width(), stage.height() + more};
    ui.resize(body, {body.width(), body.height() + more + footer});
    ui.resize(stage, stageSize);
    // The strip sits at the bottom of the stage, so it needs the new height.
    stripBox.setPosition(0, -stageSize.height);

    ui.setText("ttf_unLock", strip.heading);
    RowList<Strip::Entry>(ui, {.row = "build_windows/Node_Build_Up_Unlock_Item"},
                          std::bind_front(&BuildDescView::fillStripItem, this))
        .show(strip.entries);
}

void BuildDescView::fillStripItem(Ui& item, const Strip::Entry& entry)
{
    const int64_t type = ConfigHelp::getItemType(entry.id);
    item.setVisible("img_quality", type == ITEM_ITEM);
    if (type == ITEM_SOLDIER) {
        auto card = create<NodeIconView>(
            NodeIconView::Params{.id = entry.id, .num = entry.count, .level = entry.level});
        // Level 0 means that the entry has no level to show.
        if (entry.level == 0)
            card->setLvHeroHide();
        item.put("icon_node", std::move(card));
    } else if (type == ITEM_BUILD) {
        item.put("icon_node", createBuildIcon(entry.id).node, 12);
    } else {
        setCommonQualityBg(item.child("img_quality"), entry.id);
        item.put("icon_node", createItemIcon(entry.id).node, 12);
    }
    // The entry is copied, because the strip it belongs to is gone once the page has been built.
    item.onTap("bg", [this, entry] { showDetails(entry); });
}

void BuildDescView::showDetails(const Strip::Entry& entry)
{
    // This building need not stand in the city, so a model of level 1 is made from its id.
    if (ConfigHelp::getItemType(entry.id) == ITEM_BUILD)
        add(create<BuildDescView>(std::make_shared<BuildItemModel>(entry.id, 1), Mode::Nested),
            Layer::dialog);
    else if (ConfigHelp::getItemType(entry.id) == ITEM_SOLDIER)
        openSoldierInfo(entry.id, entry.level, {this, &BuildDescView::onClose});
    else
        ItemPopupView::show(entry.id);
}

// --- the upgrade ---------------------------------------------------------------------------------

void BuildDescView::loadInfoBtn()
{
    // At the highest level there is neither time nor button, and the warning moves to the middle
    // of the footer. Returning here leaves cost_ unset, which is fine as nothing can be tapped to
    // pay.
    if (build_model->isLevelLimit()) {
        ui.setVisible("time_bg", false);
        ui.setVisible("btn_addspeed", false);
        ui.child("warning_bg").setPosition(ui.child("footer").area().center());
        return warn(getTipStr(2891));
    }
    // The price is in one currency: wood if the building asks for any, otherwise coins.
    const int64_t wood = build_model->getUpgradeWood(true);
    cost_ = wood != 0 ? Award{"wood", wood} : Award{"coin", build_model->getUpgradeCoin(true)};
    ui.setPicture("icon_cost", cost_.thing.toText() + ".png");
    ui.setText("ttf_time",
               GlobalTimeFormat(build_model->getLevelTime(true), {.shortForm = true, .isDuration = true}));
    showPrice();
    // Time and price are already shown, so a player sees them even when the upgrade is locked. The
    // gate has given the button its own tap, which must not be replaced by paying.
    if (showGate())
        return;
    ui.onTap("btn_addspeed", [this] { pay(); });
    // Only a notice: these buildings can still be upgraded.
    if (build_model->isBuildType("soldier") || build_model->isBuildType("make")) {
        warn(getTipStr("works_rests"));
        ui.setPicture("warning_bg/sign", "icon_time.png");
    }
}

void BuildDescView::showPrice()
{
    auto& price = ui.child<Label>("ttf_cost");
    ui.setNumber("ttf_cost", cost_.count);
    showAffordable(price, ownPlayer().getItemNum(cost_.thing) >= cost_.count);
    // The icon and the number are centred on the button together, after the number is set, because
    // its width counts.
    lineUp({ui.child("icon_cost"), price}, {ui.child("btn_addspeed").width() / 2, price.position().y}, 4);
}

void BuildDescView::warn(const std::string& why)
{
    ui.setVisible("warning_bg", true);
    ui.setText("ttf_up", why);
}

// Returns true when the upgrade is locked, and has then set up the warning and the button.
bool BuildDescView::showGate()
{
    const int nation = ownPlayer().getNationId();
    const int64_t need = build_model->getBuildUpNeed(nation);
    // The need is read in two ways. For the main city it is the player level required: with a need
    // of 12, level 12 passes and 11 does not. For other buildings it is an upper bound, which the
    // building's level must not exceed.
    if (build_model->isCity() ? need <= ownPlayer().getLevel() : need >= build_model->getBuildLevel(true))
        return false;
    // The grey button still takes taps, to explain the lock or lead to the main city.
    ui.child("btn_addspeed").setGrey(Grey::Alone);
    if (build_model->isCity()) {
        warn(formatText(getTipStr(2389), need));
        ui.onTap("btn_addspeed", [need] { showPlayerLevelLock(need); });
    } else {
        const int64_t mainCity = build_model->getBuildUpNeedMainCityLevel(nation);
        warn(formatText(getTipStr(2977), mainCity));
        ui.onTap("btn_addspeed", [mainCity] { gotoMainCityUp(mainCity); });
    }
    return true;
}

// The stock is read again at the tap, as it may have changed since the price was shown.
void BuildDescView::pay()
{
    if (ownPlayer().getItemNum(cost_.thing) >= cost_.count)
        return upgrade();
    // The shop gets the whole cost and not just the missing part. If the storage is full, the
    // dialog goes away without an upgrade.
    goShopBuy({.kind = cost_.thing.toText(),
               .need = cost_.count,
               .onDone = {this, &BuildDescView::bought},
               .onStorageFull = {this, &Node::remove}});
}

void BuildDescView::bought()
{
    // A "cure" building that has soldiers in its current action first asks the player to confirm,
    // and func_ is handed to that question. All others go on at once.
    if (!build_model->isBuildType("cure") || build_model->getction()["soldier"].empty())
        return upgrade();
    remove();
    AlertYesNo::confirm({.msg = getTipStr(3147), .ttf_title = getTipStr(3148)}, func_);
}

void BuildDescView::upgrade()
{
    remove();
    func_();
}

} // namespace qv
