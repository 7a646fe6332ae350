/*
 * Draws the land that a player does not own: each plot starts as a wood and, in the own city,
 * turns into a sign once it can be bought. LandPlots::setLand compares the record with the views
 * and adds, removes or changes them, so it can be called again after every change. A tap goes to
 * the first sign hit, which hops and then reports its plot number.
 */
#include "client/city/map/land_plots.h"

#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/rules/ground.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_limits.h"
#include "engine/anim/figure.h"
#include "engine/engine.h"
#include "engine/scene/map_layer.h"

#include <algorithm>

namespace qv
{

using namespace action;

namespace
{
constexpr int woods = 10;
constexpr Point signOffset{5, 20};
constexpr float signScale = 1.2f; // readable at the first zoom

/// What moves in a clearing, from the middle of the plot.
struct Dweller {
    int wood;
    const char* figure;
    Point at;
    float scale;
};
constexpr Dweller dwellers[] = {{7, "work_ripple", {10, -22}, 1.8f}, {9, "work_deer", {6, -6}, 1.25f}};

// Other nations get the default Color.
Color tintOf(std::string_view nation)
{
    return nation == "elf" ? Color{205, 250, 255} : nation == "orc" ? Color{255, 214, 190} : Color{};
}
} // namespace

ExtTreeView::ExtTreeView(int64_t plot, Color tint)
{
    Sprite& ground = add(create<Sprite>("common_build_ext_bg.png"));
    setName(concat("plot_", plot));
    // The size comes before the positions below, because area() is measured from it.
    setSize(ground.size());
    setAnchor(0.5f, 0.5f);
    ground.setPosition(area().center());
    ground.setColor(tint);
    setMapLayer(ground, MapLayer::Floor);

    // The result lies between 1 and 10. Plots 1, 2, 3 and 4 get woods 8, 5, 2 and 9, so plot 4 has
    // the deer. As 7 and 10 share no factor, ten plots in a row show ten different woods.
    const int64_t wood = 1 + plot * 7 % woods; // unlike its neighbours, and the same at each visit
    build_ = &add(create<Sprite>(concat("build_exland_ext_tree", wood, ".png")));
    build_->setPosition(area().center());
    build_->setColor(tint);
    for (const Dweller& one : dwellers)
        if (one.wood == wood) {
            Figure& figure = build_->add(create<Figure>(one.figure));
            figure.setPosition(build_->area().center() + one.at);
            figure.setScale(one.scale);
            figure.play("work", Loop::Yes);
        }
}

void ExtTreeView::setExtNew(bool isAllowed)
{
    // Only the first call swaps the wood, and what moves in it, for the sign; later calls just set
    // how pale the sign is.
    if (std::exchange(is_tree_, false)) {
        build_->remove();
        build_ = &add(create<Sprite>("ext_new.png"));
        build_->setName("sign");
        build_->setScale(signScale);
        build_->setPosition(area().center() + signOffset);
    }
    build_->setOpacity(isAllowed ? 255 : 110);
}

bool ExtTreeView::onCheckClickedHandle(Point screen) const
{
    return !is_tree_ && build_->showsAt(build_->toLocal(screen));
}

void ExtTreeView::hop(Callback<> done)
{
    // Worked out afresh, not read from the sign, which may be in mid-hop when tapped again.
    // Stopping the old hop also drops its `done`, so a quick second tap reports once.
    const Point rest = area().center() + signOffset;
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec4);
    build_->stopAllActions();
    build_->run(sequence(moveTo(0.05, rest + Point{0, 30}), moveTo(0.05, rest), call(done)));
}

void LandPlots::setLand(const GameUser& owner, BeingCleared beingCleared)
{
    const std::vector<int64_t> cleared = owner.getLandList();
    // Plots bought but not yet cleared count too: with a limit of 5 and 5 bought, the signs are
    // pale even if only 4 are cleared.
    const bool isAllowed =
        std::ssize(owner.getLandListAll()) < ConfigHelp::getOpenLand(owner.getMainCityBuildLevel()).toInt();
    const auto& bare = beingCleared == BeingCleared::Signs ? cleared : owner.getLandListAll();
    for (int64_t plot = 1; plot <= plotCount; ++plot) {
        Ref<ExtTreeView>& view = landArray_[plot];
        if (std::ranges::count(bare, plot) > 0) {
            if (view)
                view->remove();
            continue;
        }
        if (!view) {
            const Footprint place = plotFootprint(plot);
            view = &map_.add(create<ExtTreeView>(plot, tintOf(owner.faction())),
                             place.x + place.y + plotSide + 1000);
            view->setPosition(MapViewport::placeFor(*view, {place.x, place.y}));
        }
        // Compares addresses, so the record has to be the very object that ownPlayer() returns; a
        // copy would show woods only.
        if (&owner == &ownPlayer() && checkLandCanExpand(plot, cleared))
            view->setExtNew(isAllowed);
    }
}

bool LandPlots::tap(Point screen, Callback<int64_t> onSign)
{
    for (const auto& [plot, view] : landArray_)
        if (view && view->onCheckClickedHandle(screen)) {
            // The number is copied, since the hop ends long after this loop.
            view->hop({onSign.owner(), [onSign, number = plot] { onSign(number); }});
            return true;
        }
    return false;
}

ExtTreeView* LandPlots::firstForSale(const GameUser& owner) const
{
    // The map is sorted by plot number, so the lowest one for sale is found.
    for (const auto& [plot, view] : landArray_)
        if (view && checkLandCanExpand(plot, owner.getLandList()))
            return view.get();
    return nullptr;
}

} // namespace qv
