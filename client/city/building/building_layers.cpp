/*
 * Turns the state of one building into the ordered list of pictures and figures that make it up,
 * back to front. The order in which layers are appended is the drawing order, so moving a call in
 * `layersOf` changes what covers what. A gem box or a building under construction is answered
 * early with a single layer. Otherwise `layersOf` walks through a `Stack`, which holds the nation
 * and stage, both clamped so that they can index the tables here.
 */
#include "client/city/building/building_look.h"

#include "client/player/game_user.h"
#include "client/runtime/values/constants.h"
#include "engine/draw/pictures.h"

namespace qv
{

namespace
{

using Kind = BuildingLayer::Kind;
using Layers = std::vector<BuildingLayer>;

// Sizes the second dimension of `heapHeights` and bounds `stage_`. Raised without new rows, the
// table would be filled up with zeros and the coins would lie on the ground.
constexpr int stages = 5;
constexpr Point onCageFloor{-8, 186};

/// Where the small and the large heap of coins lie, by nation and level.
constexpr float heapHeights[3][stages][2] = {{{120, 113}, {113, 98}, {125, 111}, {125, 112}, {150, 148}},
                                             {{143, 138}, {130, 127}, {135, 135}, {143, 140}, {150, 149}},
                                             {{126, 116}, {118, 108}, {124, 113}, {122, 112}, {134, 123}}};

// Points are in the coordinates of the castle picture; `addFires` moves them to the middle of the
// ground. The third small fire doubles as the reference for that, so the order within `small`
// matters.
struct Blaze {
    Point large, smoke, small[3];
};
/// On an occupied main city, by nation and by its pictures 1, 5 and 6.
constexpr Blaze blazes[3][3] = {{{{170, 206}, {119, 636}, {{123, 328}, {381, 326}, {253, 426}}},
                                 {{212, 214}, {156, 674}, {{127, 316}, {410, 306}, {284, 457}}},
                                 {{198, 230}, {147, 671}, {{137, 352}, {401, 338}, {280, 460}}}},
                                {{{126, 227}, {49, 672}, {{66, 337}, {293, 324}, {183, 472}}},
                                 {{217, 243}, {173, 746}, {{141, 372}, {442, 414}, {300, 529}}},
                                 {{209, 212}, {140, 720}, {{125, 356}, {412, 396}, {274, 517}}}},
                                {{{173, 213}, {122, 602}, {{108, 332}, {392, 312}, {255, 402}}},
                                 {{212, 240}, {163, 744}, {{149, 393}, {420, 395}, {290, 527}}},
                                 {{209, 234}, {150, 746}, {{135, 387}, {409, 385}, {283, 534}}}}};
// Shares its index with the second dimension of `blazes`; both need an entry for each step that
// `addFires` can choose.
constexpr float largeFireScales[] = {1.15f, 1.95f, 2};

/// Collects the layers of one building.
class Stack
{
public:
    // A nation outside 0 to 2 takes the nearest one, and a level of 0 or 9 becomes stage 1 or 5.
    // The table lookups rely on this and check nothing themselves.
    Stack(const BuildItemModel& building, const GameUser& owner)
        : building_(building),
          owner_(owner),
          nation_(std::clamp(owner.getNationId(), 0, 2)),
          stage_(static_cast<int>(std::clamp<int64_t>(building.getLevel(), 1, stages)))
    {
    }

    Layers layers;

    // An empty name adds nothing, so callers may pass on a building's picture name without testing
    // it.
    void addPicture(const std::string& name)
    {
        if (!name.empty())
            layers.push_back({.name = fileOf(name)});
    }

    /// Made for six tiles.
    void addScaffold(const char* picture)
    {
        // Three tiles give 0.5. The cast comes before the division, which would otherwise drop the
        // fraction.
        const float scale = static_cast<float>(building_.getNumTileX()) / 6;
        layers.push_back({.name = picture, .scale = {scale, scale}});
    }

    void addStock()
    {
        const bool isWood = building_.getBuildJob() == "wood";
        const double share = isWood ? owner_.getWoodLimitProp() : owner_.getGoldLimitProp();
        // The bounds themselves belong to the lower step: a share of exactly 0.8 gives 1 and
        // exactly 0.5 gives 0.
        const int fill = share > 0.8 ? 2 : share > 0.5 ? 1 : 0;
        if (isWood) {
            // Takes the part before the first underscore; a name without one is used whole, as
            // `substr` then runs to the end.
            const std::string first = building_.getBuildPic(1);
            // Wood has pictures 1 to 3, so even a nearly empty store gets one, whereas coins are
            // left out at step 0.
            addPicture(concat(first.substr(0, first.find('_')), "_wood_", fill + 1));
        } else if (fill > 0) {
            // For nation 0 at stage 2, step 1 reads 113 and step 2 reads 98. The file name is
            // complete already and must not pass through `fileOf`.
            layers.push_back({.name = concat("build_coin_", fill, ".png"),
                              .at = {0, heapHeights[nation_][stage_ - 1][fill - 1]}});
        }
        // Comes after the stock and so covers its lower part wherever the two overlap.
        addPicture(building_.getBuildPic2());
    }

    void addAltar(const HeroModel& hero)
    {
        // Stage 0 is shown as 1. The same number picks the altar, the statue's clip, its offset
        // and the front picture, so they stay in step.
        const int64_t stage = std::max<int64_t>(owner_.getSeasonHeroStage(building_.getHid()), 1);
        const std::string altar = building_.getHeroBuildPic(stage);
        addPicture(altar);
        // Pictures stand on their lower middle, so half the height is the altar's centre, from
        // which the statue's offset counts.
        const Point middle{0, thePictures().get(fileOf(altar))->size.height / 2};
        layers.push_back({Kind::Statue, hero.getConfigHandle().hero_statue, concat("lv_", stage),
                          middle + building_.getStatueOffset(building_.getHid(), nation_, stage)});
        // Added after the statue, so that this part of the altar stands before it.
        addPicture(building_.getHeroBuildFrontPic(stage));
    }

    void addCage()
    {
        // The back of the cage. The prisoner goes between it and the "_2" picture, which is why
        // the cage is drawn in two parts.
        addPicture(building_.getBuildPic() + "_1");
        if (building_.getSlave().empty()) // it stands open
            return;
        layers.push_back({Kind::Decoration, "animQV_Slave01", "despair", onCageFloor, {2, 2}});
        addPicture(building_.getBuildPic() + "_2");
    }

    /// The table has places and scales in half their size, from the lower left of the ground.
    void addDecorations(bool second)
    {
        const auto& skeleton = building_.getActionSkeleton();
        // The skeleton entry is a fallback for the first set alone: it needs an empty animation
        // name and exactly two values, the figure and its clip.
        const bool isSkeleton = !second && building_.getAnimName().empty() && skeleton.size() == 2;
        const std::string name = isSkeleton ? skeleton[0] : building_.getAnimName(second);
        if (name.empty())
            return;
        // Half the width of the ground. Subtracting it moves the origin from the left edge to the
        // lower corner: a table x of half this value, once doubled, ends at 0.
        const float left = static_cast<float>(building_.getNumTileX() * tileWidthHalf);
        const auto& scales = building_.getActionScale(second);
        size_t index = 0;
        for (const auto& [x, y] : building_.getActionPos(second)) {
            // When there are fewer scales than places, the last one repeats: {0.5, 0.4} for three
            // places gives 1, 0.8 and 0.8. Without any scale the result is 0.6.
            const float scale = 2 * (scales.empty() ? 0.3f : scales[std::min(index++, scales.size() - 1)]);
            layers.push_back({Kind::Decoration,
                              name,
                              isSkeleton ? skeleton[1] : "",
                              {2 * x - left, 2 * y},
                              {scale, scale}});
        }
    }

    void addJob()
    {
        // The layer is listed while the building idles too. `BuildingPicture` creates it hidden
        // and `showJob` reveals it, so starting work does not change the list.
        if (const auto job = building_.getBuildAnimation(stage_))
            layers.push_back({Kind::Job, job->name, concat("Level0", stage_), job->offset});
    }

    void addFires()
    {
        // Growth index 4 or less takes the first entry, 5 the second, 6 or more the third.
        const int index = building_.getActionBuildGrowthIndex(), step = index >= 6 ? 2 : index == 5 ? 1 : 0;
        const Blaze& blaze = blazes[nation_][step];
        // Only x is shifted; the heights already count from the bottom. For nation 0 and step 0
        // the small fires land at x -130, 128 and 0, and the large one at -83.
        const Point middle{blaze.small[2].x, 0}; // that fire burns on the summit
        constexpr Point toRoof{110, -60};        // our castles are slimmer at that height
        const float large = largeFireScales[step];
        // The negative x scale mirrors the smoke. With the same numbers it stands at 119 - 253 +
        // 110 = -24 and 636 - 60 = 576. It is added first and so rises behind the flames.
        layers.push_back({Kind::Fire, "zhuchengbeiji_yan", "", blaze.smoke - middle + toRoof, {-2, 2}});
        layers.push_back({Kind::Fire, "zhuchengbeiji_dahuo", "", blaze.large - middle, {large, large}});
        for (const Point at : blaze.small)
            layers.push_back({Kind::Fire, "zhuchengbeiji_xiaohuo", "", at - middle, {2, 2}});
    }

private:
    std::string fileOf(const std::string& name) const
    {
        // Frames type 0 means single files in a folder per faction; for other types the name with
        // its ending is enough.
        const bool isLoose = building_.getFramesType() == 0;
        return isLoose ? concat("build_", owner_.faction(), "/", name, ".png") : name + ".png";
    }

    // Borrowed, not copied: building and owner must outlive the stack, which `layersOf` ensures by
    // keeping it local.
    const BuildItemModel& building_;
    const GameUser& owner_;
    int nation_, stage_;
};

} // namespace

Layers layersOf(const BuildItemModel& building, const GameUser& owner, BuildingMoment moment)
{
    if (building.isGemBoxAnim()) {
        // Half the height of the ground, so the chest stands at its centre and not on the lower
        // corner.
        const Point middle{0, static_cast<float>(building.getNumTileX() * tileHeightHalf)};
        return {{Kind::Chest, building.getBuildPic(), "", middle}};
    }
    Stack stack(building, owner);
    const bool isWorkedOn = building.isBusy() && !isChestOrPlot(building);
    // A site shows nothing but its scaffold. A building that is busy without `isBuilding` keeps
    // its looks and gets the other scaffold at the end.
    if (moment.isSaving || (isWorkedOn && building.isBuilding())) {
        stack.addScaffold("build_ing.png");
        return stack.layers;
    }

    constexpr int orcs = 2; // whose castle loses its decorations while it burns
    const bool isDecorated = !moment.isBurning || owner.getNationId() != orcs;
    // The flag decides whether the first set goes behind the building here or in front of it
    // further down; the two conditions exclude each other, so it is never added twice.
    if (isDecorated && building.getActionDepthDown())
        stack.addDecorations(false);
    // The altar replaces the plain picture. A hero without a statue name falls back to that
    // picture.
    if (const auto& hero = building.getHero(); hero && !hero->getConfigHandle().hero_statue.empty())
        stack.addAltar(*hero);
    else
        stack.addPicture(building.getBuildPic());
    if (building.isBuildType("storage"))
        stack.addStock();
    if (building.isBuildType("occuWorld"))
        stack.addCage();
    if (isDecorated && !building.getActionDepthDown())
        stack.addDecorations(false);
    if (isDecorated)
        stack.addDecorations(true);
    stack.addJob();
    if (moment.isBurning)
        stack.addFires();
    // Last, so that the scaffold stands before everything else, fires included.
    if (isWorkedOn)
        stack.addScaffold("build_up.png");
    return stack.layers;
}

} // namespace qv
