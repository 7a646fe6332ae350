#include "client/city/map/land_plots.h"

#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/rules/ground.h"
#include "client/runtime/sound/sound_type.h"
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

Color tintOf(std::string_view nation)
{
    return nation == "elf" ? Color{205, 250, 255} : nation == "orc" ? Color{255, 214, 190} : Color{};
}
} // namespace

ExtTreeView::ExtTreeView(int64_t plot, Color tint)
{
    Sprite& ground = add(create<Sprite>("common_build_ext_bg.png"));
    setName(concat("plot_", plot));
    setSize(ground.size());
    setAnchor(0.5f, 0.5f);
    ground.setPosition(area().center());
    ground.setColor(tint);
    setMapLayer(ground, MapLayer::Floor);

    const int64_t wood = 1 + plot * 7 % woods; // unlike its neighbours, and the same at each visit
    build_ = &add(create<Sprite>(concat("build_exland_ext_tree", wood, ".png")));
    build_->setPosition(area().center());
    build_->setColor(tint);
}

void ExtTreeView::setExtNew()
{
    if (!std::exchange(is_tree_, false))
        return;
    build_->remove();
    build_ = &add(create<Sprite>("ext_new.png"));
    build_->setName("sign");
    build_->setScale(signScale);
    build_->setPosition(area().center() + signOffset);
}

bool ExtTreeView::onCheckClickedHandle(Point screen) const
{
    return !is_tree_ && build_->showsAt(build_->toLocal(screen));
}

void ExtTreeView::hop(Callback<> done)
{
    const Point rest = area().center() + signOffset;
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec4);
    build_->stopAllActions();
    build_->run(sequence(moveTo(0.05, rest + Point{0, 30}), moveTo(0.05, rest), call(done)));
}

void LandPlots::setLand(const GameUser& owner, BeingCleared beingCleared)
{
    const std::vector<int64_t> cleared = owner.getLandList();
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
        if (&owner == &ownPlayer() && checkLandCanExpand(plot, cleared))
            view->setExtNew();
    }
}

bool LandPlots::tap(Point screen, Callback<int64_t> onSign)
{
    for (const auto& [plot, view] : landArray_)
        if (view && view->onCheckClickedHandle(screen)) {
            view->hop({onSign.owner(), [onSign, number = plot] { onSign(number); }});
            return true;
        }
    return false;
}

ExtTreeView* LandPlots::firstForSale(const GameUser& owner) const
{
    for (const auto& [plot, view] : landArray_)
        if (view && checkLandCanExpand(plot, owner.getLandList()))
            return view.get();
    return nullptr;
}

} // namespace qv
