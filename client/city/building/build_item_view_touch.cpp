// A building under the player's finger: hit, selected, lifted and set down.

#include "client/city/building/build_item_view.h"
#include "client/player/record/short_guides.h"

#include "client/city/building/building_marks.h"
#include "client/city/building/building_picture.h"
#include "client/guide/guide.h"
#include "client/guide/models/army_hints.h"
#include "client/player/game_user.h"
#include "client/rules/ground.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/sound/sound_type.h"
#include "client/runtime/values/tiles.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"

namespace qv
{

namespace
{

using namespace action;

// Separate tags let the lift and the pulse run on the picture together, and let each be found
// running before it is started again.
constexpr int liftTag = 1, pulseTag = 2;

// The first matching row wins, and a row without a job takes any job of its kind. Storage for wood
// gives 45, while storage for a job not listed falls through to 50.
int clickSound(const BuildItemModel& building)
{
    constexpr struct {
        std::string_view kind, job; // no job: any
        int sound;
    } sounds[] = {{"soldier", "", 39},
                  {"city", "", 40},
                  {"dec", "", 41},
                  {"sociaty", "", 42},
                  {"equipStrengthen", "", 43},
                  {"storage", "coin", 44},
                  {"storage", "wood", 45},
                  {"collect", "coin", 46},
                  {"collect", "wood", 47},
                  {"make", "soldierItem", 48},
                  {"make", "battleItem", 49}};
    for (const auto& [kind, job, sound] : sounds)
        if (building.isBuildType(kind) && (job.empty() || job == building.getBuildJob()))
            return sound;
    return 50;
}

} // namespace

// Kinds not listed may be moved, so a new kind that must stay in place has to be added here.
bool BuildItemView::moveEnabled() const
{
    constexpr std::array<std::string_view, 5> fixed{"occuWorld", "equipStrengthen", "sociaty", "land", "box"};
    return std::ranges::find(fixed, model_->getBuildType()) == fixed.end();
}

// Keeps the view's tile and the model's index in step. The node itself is not moved.
void BuildItemView::setTilePosition(TileXY tile)
{
    tile_ = tile;
    model_->map_pos = getTileIndex(tile.x, tile.y);
}

// The cages are numbered from 1 by the second part of their map id: number 2 gets {-20, 10}. Other
// buildings, and numbers beyond the table, get no shift.
Point BuildItemView::getBuildDiff() const
{
    constexpr std::array<Point, 4> cages{{{20, 0}, {-20, 10}, {-20, 0}, {5, -10}}};
    const int64_t cage = model_->isBuildType("occuWorld") ? checkint(mapId().which()) : 0;
    return cage >= 1 && cage <= std::ssize(cages) ? cages[static_cast<size_t>(cage - 1)] : Point{};
}

// Measures the distance from the middle in shares of width and height, which makes the area a
// diamond. In a 200 by 100 view, (150, 50) gives 0.25 and is inside, while (180, 80) gives 0.4 +
// 0.3 and is outside. The edge itself does not count.
bool BuildItemView::inDiamondPoints(Point point) const
{
    return std::abs(point.x / width() - 0.5f) + std::abs(point.y / height() - 0.5f) < 0.5f;
}

bool BuildItemView::getClickedEnable(Point point) const
{
    // "Train" above a roof invites a tap as much as the roof does.
    const Point screen = toWorld(point);
    // Marks and picture are both asked through the screen point, so a picture that is lifted or
    // squashed is hit where it is drawn.
    return isOnPrompt(screen) || picture_->showsAt(picture_->toLocal(screen));
}

bool BuildItemView::isOnPrompt(Point screen) const { return marks_->isOnPrompt(screen); }

void BuildItemView::clickAction(bool noName, Callback<> done)
{
    leaver_.clear();
    // Resets the picture first, so that quick taps do not pile up. It also ends the pulse and
    // hides the name, which is why both are started again below.
    stopFeedback();
    clickActionShan();
    // done is called after the squash, 0.1 seconds in, and does not wait for the last spring back.
    picture_->run(sequence(together(moveTo(0.05, {0, 30}, ease::sineOut), scaleTo(0.05, 0.95f, 1.08f)),
                           together(moveTo(0.05, {0, 0}), scaleTo(0.05, 1.06f, 0.94f)), call(done),
                           scaleTo(0.14, 1, ease::backOut)));
    // A cage shows its name only while it holds no slave, and noName has no say there; for the
    // others noName decides.
    if (model_->isBuildType("occuWorld") ? model_->getSlave().empty() : !noName)
        showBuildName();
    SoundTypeQV::QUORVALE_EFFECT(clickSound(*model_));
}

void BuildItemView::clickActionShan()
{
    if (!picture_->hasAction(pulseTag))
        picture_->run(forever(sequence(tintTo(0.5, {155, 155, 155}), tintTo(0.5, {}))), pulseTag);
}

void BuildItemView::moveAction()
{
    // A second call leaves the running loop alone instead of starting it over with a jerk.
    if (!picture_->hasAction(liftTag))
        picture_->run(
            forever(sequence(moveTo(0.5, {0, 34}, ease::sineInOut), moveTo(0.5, {0, 14}, ease::sineInOut))),
            liftTag);
}

void BuildItemView::stopFeedback()
{
    closeBuildMenu();
    // Stopping leaves the picture wherever the loops had brought it, so colour, scale and position
    // are put back by hand.
    picture_->stopAllActions();
    picture_->setColor({});
    picture_->setScale(1);
    picture_->setPosition({});
    isNamed_ = false;
    showState();
}

void BuildItemView::showBuildName()
{
    isNamed_ = !model_->isBuildType("land");
    showState();
}

void BuildItemView::setGrid(bool valid)
{
    // mayStand_ is empty while no grid is shown, and empty equals neither true nor false. The
    // first call therefore draws the grid, and later calls draw only when the verdict changes.
    if (std::exchange(mayStand_, valid) == valid)
        return;
    floor_->setPicture(concat("dk_jl_", numTiles(), valid ? "_1.png" : "_0.png"));
    marks_->enableSure(valid);
}

void BuildItemView::hideGrid()
{
    // Asks whether there was a grid at all, not whether the place was good: a stored false also
    // passes. Repeated calls end here, so the effect and the sound come once.
    if (!std::exchange(mayStand_, std::nullopt))
        return;
    floor_->setPicture(concat("d_kb_", numTiles(), ".png"));
    // The effect is sized for a width of 230: a view 460 wide doubles it and starts it 60 above
    // the centre.
    const float scale = width() / 230;
    playEffect(*this, "anim_fx", area().center() + Point{0, 30 * scale}, 1).setScale(scale);
    SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec18);
}

void BuildItemView::openBuildMenu(Callback<> onSure, Callback<> onCancel)
{
    const auto confirm = [this, onSure] {
        // Without a grid mayStand_ is empty, which differs from false and so counts as allowed.
        // The guide hears only of a spot that may be built on, but onSure is called in both cases.
        if (mayStand_ != false)
            guideController().baseBuildCancelTouch(1);
        onSure(); // which tells why it may not
    };
    Node& sure = marks_->showPlacing(confirm, [onCancel] {
        guideController().baseBuildCancelTouch(0);
        onCancel();
    });
    marks_->enableSure(mayStand_ != false);
    goOnWith(sure, model_->getBid() == Ground::wallId); // quick taps build a row of walls
    if (ownPlayer().newPlayerHeroSummonGuideStep == HeroGuide::placeAltar)
        sure.after(0.2, [&sure] { showHeroGuideMask(sure, HeroGuide::placeAltar); });
    marks_->arrange(picture_->top());
    const NodeRef arrow =
        guideController().addArrow({.node = sure,
                                    .pos = {sure.width() / 2, sure.height() - 30},
                                    .step = {GuideType::placeTreasury, GuideType::placeLumberYard,
                                             GuideType::placeTower, GuideType::placeWall},
                                    .LightNode = sure,
                                    .lightScale = 2});
    // The guide may give no arrow back, so it is checked before it is scaled.
    if (arrow)
        arrow->setScale(2.5f);
}

void BuildItemView::closeBuildMenu() { marks_->hidePlacing(); }

} // namespace qv
