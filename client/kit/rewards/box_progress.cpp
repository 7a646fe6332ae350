/*
 * Shows how many keys or points the player has towards a chest. onDrawAwardsBox() finds the
 * scene's display or makes it, and show() fills it and hands back the icon to fly to with two
 * callbacks. These hang on showing_, which every show() ends first, so an earlier flight cannot
 * touch what a later one displays. The count is read from the own player at the start and once
 * more when the last key lands.
 */
#include "client/kit/rewards/box_progress.h"

#include "client/kit/rewards/reward_hints.h"
#include "client/kit/widgets/common_progress_view.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_items.h"

namespace qv
{

using namespace action;

namespace
{

constexpr int64_t weeklyChest = 59032;
constexpr int belowFlights = 110;

struct OfScene {
    Ref<BoxProgress> display;
    bool isHidden = false;
};

} // namespace

BoxProgress::Showing BoxProgress::onDrawAwardsBox(Node& scene, const Value& id, std::string_view keyPicture,
                                                  bool guide)
{
    // The flag is kept beside the display, so hiding also works before there is one.
    auto& [display, isHidden] = scene.data<OfScene>();
    if (!display)
        display = scene.add(create<BoxProgress>(), belowFlights);
    // Hides the layout and not the node itself, whose visibility show() and its closing sequence
    // switch for their own purpose.
    display->ui_.root().setVisible(!isHidden);
    return display->show(id, keyPicture, guide);
}

void BoxProgress::setHidden(Node& scene, bool hidden)
{
    auto& [display, isHidden] = scene.data<OfScene>();
    isHidden = hidden;
    if (display)
        display->ui_.root().setVisible(!hidden);
}

BoxProgress::BoxProgress() : ui_(Layout::loadNode("Node_Box_Node"))
{
    ui_.addTo(*this);
    setPosition(250 + GlobalLiuHaiW(), 160);
    Node& place = ui_.child("bar_node");
    Node& bar = place.add(CreateCommonProgressView({.oldNode = place}));
    // showCount() finds the bar by this name.
    bar.setName("bar");
    bar.setAnchor(0.5f, 0.5f);
    bar.setPosition(place.area().center());
}

BoxProgress::Showing BoxProgress::show(const Value& id, std::string_view keyPicture, bool guide)
{
    id_ = id;
    showing_.endCallbacks();
    // A fade left from the flight before would hide the display again; it may also have lowered
    // the opacity, which is restored below.
    stopAllActions();
    setVisible(true);
    setOpacity(255);

    // The score is no item, so the weekly chest lends its icon and name. id_ keeps "taskScore", by
    // which showCount() chooses its source.
    const Value chest = id == "taskScore" ? Value(weeklyChest) : id;
    ui_.setPicture("icon", ConfigHelp::getConfigIcon(chest));
    ui_.setText("title", ConfigHelp::getConfigName(chest));
    ui_.setPicture("key", keyPicture);
    showCount();

    // With a guide no timer runs: the display stays until the callback given to the hints hides
    // it.
    if (guide)
        rewardHints().keysShown(ui_.child("btn_box"), {this, [this] { setVisible(false); }});
    else
        run(sequence(delay(2.2), fadeOut(0.2), hide()));

    const NodeRef key = ui_.child("key");
    return {key, {showing_, [key] { PlayTimelineByLayout(key, "obtain/anim_qv_key"); }}, {showing_, [this] {
                                                                                              showCount();
                                                                                          }}};
}

void BoxProgress::showCount()
{
    const bool isScore = id_ == "taskScore";
    const int64_t have = isScore ? ownPlayer().getTaskScore() : ownPlayer().getKeyNumsByBoxID(id_.toInt());
    const int64_t need = isScore ? ownPlayer().need_score : ConfigHelp::getItemConfigNeedKeyNum(id_);
    ui_.setText("ttf", concat(have, "/", need));
    // 3 of 4 gives 75. A need of 0 would divide by zero and shows an empty bar. More than needed
    // is passed on uncapped: 6 of 4 gives 150.
    if (const auto bar = NodeRef(ui_.child("bar_node").childByName("bar")).as<CommonProgressView>())
        bar->setPercentNew(need > 0 ? 100.0 * static_cast<double>(have) / static_cast<double>(need) : 0);
}

} // namespace qv
