#include "client/army/barracks/barracks_list.h"

#include "base/text.h"
#include "client/army/barracks/queue_strip.h"
#include "client/kit/ways/city_ways.h"
#include "client/kit/ways/own_buildings.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "client/tables/config_limits.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

constexpr int notBuilt = 3016, beingBuilt = 2926, idle = 2932; // texts
constexpr const char* limitKey = "b10004";
constexpr int trainSoldiers = 2928, build = 2338; // of the button

/// Why nobody can be trained there; 0 when he can.
int hindranceOf(const MapId& id)
{
    const auto barracks = ownPlayer().getBuildByBid(id);
    return !barracks ? notBuilt : barracks->isBusy() ? beingBuilt : 0;
}

int64_t topLevel() { return std::ssize(ConfigHelp::getCanBuildWith()); }

/// The level of the main city that allows so many of them.
int64_t mainCityFor(int number)
{
    int64_t level = 1;
    while (level < topLevel() && ConfigHelp::getBuildNumLimit(level, limitKey) < number)
        ++level;
    return level;
}

} // namespace

BarracksList::BarracksList(const MapId& kind, Callback<const MapId&, int> chosen)
    : ui_(Layout::loadNode("barracks/Node_List")),
      chosen_(std::move(chosen)),
      rows_(ui_, {.row = "barracks/Node_Barracks_Row"}, std::bind_front(&BarracksList::fillRow, this))
{
    ui_.addTo(*this);
    std::vector<Place> places;
    for (const auto& barracks : ownPlayer().getBuildByID(ownPlayer().getBuildByBid(kind)->getBid()))
        places.push_back({static_cast<int>(places.size()) + 1, barracks->mapId()});
    const int64_t most = ConfigHelp::getBuildNumLimit(topLevel(), limitKey);
    while (std::ssize(places) < most)
        places.push_back({static_cast<int>(places.size()) + 1});
    rows_.show(std::move(places));
}

void BarracksList::fillRow(Ui& row, const Place& place)
{
    const auto barracks = ownPlayer().getBuildByBid(place.barracks);
    row.setText("ttf_name", barracks
                                ? replaceAll(replaceAll(getTipStr(2930), "#value1#", concat(place.number)),
                                             "#value2#", concat(barracks->getLevel()))
                                : formatText(getTipStr(2931), place.number));
    row.put("picture", barracks ? createBuildIcon(barracks->getBid(), barracks).node : nullptr);
    row.setVisible("lock", !barracks);
    row.setVisible("total", barracks != nullptr);
    row.onTap("btn_train", [this, place] {
        if (!place.barracks) {
            clearTheCity();
            goStore("army", *getBuildIdByTypeJob("soldier"));
        } else if (const int hindrance = hindranceOf(place.barracks))
            TipLayer::code(hindrance);
        else
            chosen_(place.barracks, place.number);
    });

    // The strip is made anew with each filling, so what listens for it ends in time.
    const NodeRef strip =
        row.put("queue", barracks ? create<QueueStrip>(place.barracks, row.child("queue").size(),
                                                       QueueStrip::Use::Look)
                                  : nullptr);
    showQueue(row, place);
    if (!strip)
        return;
    const auto tick = [this, &row, place, strip] {
        strip.as<QueueStrip>()->refresh();
        showQueue(row, place);
    };
    GameEvent::addEventListener(GameEvent::EVENT_UPDATA_SOLDIER_CREATE_STATE, {strip, tick});
}

void BarracksList::showQueue(Ui& row, const Place& place)
{
    const int hindrance = hindranceOf(place.barracks);
    const bool trains = place.barracks && createSoldierModel().getSolderListqueueByBid(place.barracks);
    const int64_t city = place.barracks ? 0 : mainCityFor(place.number);
    const bool isLocked = city > ownPlayer().getMainCityBuildLevel();
    const bool isShut = isLocked || (hindrance && place.barracks);
    row.child<Button>("btn_train").setLook(isShut ? Button::Look::Disabled : Button::Look::Normal);
    row.setText("btn_train", getTipStr(place.barracks ? trainSoldiers : build));
    row.setVisible("queue", trains && !hindrance);
    row.setText("ttf_state", isLocked    ? formatText(getTipStr(3099), city)
                             : hindrance ? getTipStr(hindrance)
                             : trains    ? ""
                                         : getTipStr(idle));
    row.setText(
        "ttf_total",
        durationText(trains ? createSoldierModel().getProduceSoldierListTotalTime(place.barracks) : 0));
    letRing(row.child("clock"), trains);
}

} // namespace qv
