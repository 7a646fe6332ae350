/*
 * Registers two samples that lay buildings out on a grid of grass drawn over the scene. One builds
 * full views from hand-made rows that put the models into states such as busy, ready or placed;
 * the other shows a card for each of a list of building numbers. Both take their models from
 * modelOf and hand the views to Meadow::put, which scales them and gives out cells in call order,
 * so an added or removed call shifts the views after it.
 */
#include "app/samples/sample.h"
#include "client/city/building/build_card.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/session/globals.h"
#include "client/tables/item_ids.h"
#include "engine/draw/shapes.h"
#include "engine/scene/stage.h"

namespace qv
{

namespace
{

constexpr float firstZoom = 0.3f;

/// Grass with rows of buildings, above all else.
class Meadow
{
public:
    Meadow(int columns, int rows) : columns_(columns), rows_(rows)
    {
        auto grass = create<ColorBox>(Color{143, 191, 73}, theStage().size());
        grass->setAnchor(0, 0);
        grass->setPosition(0, 0);
        grass_ = showOnScene(std::move(grass), {.z = 50});
    }

    template <class View>
    View& put(std::unique_ptr<View> view, float zoom)
    {
        const Size cell{grass_->width() / static_cast<float>(columns_),
                        grass_->height() / static_cast<float>(rows_)};
        // Cells fill left to right from the row with the highest y: in a 7 by 3 meadow the eighth
        // view, at count_ 7, gets column 0 and row 1. A view past columns_ * rows_ gets a negative
        // row and lands off the grass.
        const int column = count_ % columns_, row = rows_ - 1 - count_++ / columns_;
        view->setScale(zoom);
        // Adding half the scaled height lines a row up by the feet, 6 above the cell's edge,
        // however tall the views are.
        view->setPosition(cell.width * (static_cast<float>(column) + 0.5f),
                          cell.height * static_cast<float>(row) + 6 + view->height() * zoom / 2);
        return grass_->add(std::move(view));
    }

private:
    int columns_, rows_, count_ = 0;
    NodeRef grass_;
};

// Each nation's ids lie 100 apart: for nation 2, 10019 becomes 10219.
int64_t own(int64_t humanId) { return humanId + 100 * ownPlayer().getNationId(); }

// The three fields are set last and so override the same keys in the row. The 90 is fixed, so two
// models of one id share a map id.
std::shared_ptr<BuildItemModel> modelOf(int64_t id, int64_t level, Value row = Value::map())
{
    row.set("cid", id);
    row.set("map_id", MapId(id, 90).text());
    row.set("level", level);
    return std::make_shared<BuildItemModel>(row);
}

// 2000 of 7200 have passed, which leaves 5200 to go.
Value busy() { return Value::map({{"build_start_time", SERVERTIME() - 2000}, {"build_cd", 7200}}); }
Value doing(Value action) { return Value::map({{"action", std::move(action)}}); }

void showStates()
{
    Meadow meadow(7, 3);
    const auto put = [&](std::shared_ptr<BuildItemModel> model) -> BuildItemView& {
        return meadow.put(create<BuildItemView>(std::move(model), UID()), firstZoom);
    };
    const int64_t now = SERVERTIME();
    const Value sinceLong = doing(Value::map({{"startTime", now - 3600}}));
    const int64_t item = modelOf(own(10019), 1)->getBuildLockSoldierListMaterial().front();

    put(modelOf(own(10002), 2, sinceLong));
    put(modelOf(own(10003), 7, sinceLong)).showBuildName();
    put(modelOf(own(10003), 1, busy()));
    put(modelOf(own(10009), 1)).showBuildName();
    put(modelOf(own(10004), 1));
    put(modelOf(own(10004), 6, busy())).showBuildName();
    ownPlayer().setCountryApplyTime(now + 250);
    put(modelOf(own(10030), 1));

    put(modelOf(own(10019), 3, doing(Value::map({{"itemId", item}, {"harvestNum", 1}}))));
    put(modelOf(
        own(10020), 3,
        doing(Value::map({{"itemId", item}, {"itemNum", 3}, {"cd", 600}, {"startTime", now - 200}}))));
    put(modelOf(own(10012), 2));
    put(modelOf(own(10017), 5));
    put(modelOf(own(10018), 3));
    put(modelOf(own(10003), 4, Value::map({{"speed_time", now}, {"speed_duration", 3600}})));

    for (const int64_t deadUntil : {now + 400, now}) {
        const auto hero = std::make_shared<HeroModel>(40001);
        hero->setState(HeroState::normal, deadUntil);
        const auto altar = modelOf(own(10005), 1);
        altar->setHero(hero);
        put(altar);
    }
    put(modelOf(BoxBuildId, 1));
    put(modelOf(LandBuildId, 1, busy()));
    put(modelOf(own(10028), 1)).showHelpBtn(1);
    // setGrid comes first because openBuildMenu reads its verdict to enable the sure button.
    for (const bool valid : {true, false}) {
        BuildItemView& placed = put(modelOf(own(10001), 1));
        placed.setGrid(valid);
        placed.openBuildMenu({}, {});
        placed.moveAction();
    }
}

void showThumbnails()
{
    Meadow meadow(7, 3);
    // The 21 numbers fill the 7 by 3 cells exactly; one more needs a larger meadow.
    for (const int number : {1, 2, 3, 4, 5, 9, 12, 13, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 30}) {
        const int64_t id = number == 13 ? 10013 : own(10000 + number); // all nations have the same wall
        auto& card = meadow.put(create<BuildItemComView>(modelOf(id, 1), UID()), firstZoom);
        if (number == 30)
            card.onDarkHandle();
    }
}

const Sample states("buildings_states", showStates);
const Sample thumbnails("buildings_thumbnails", showThumbnails);

} // namespace

} // namespace qv
