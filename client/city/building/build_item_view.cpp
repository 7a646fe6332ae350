/*
 * Shows one building from its model, its owner's record and a few flags of its own. The
 * constructor makes floor, picture and marks, and listen() then subscribes to the events that
 * matter to this type. Most of them lead to showState(), which works out the whole look anew and
 * can therefore be called at any time after the constructor has made the parts. What must happen
 * once, such as an effect or an event, hangs on a flag that remembers the state before.
 */
#include "client/city/building/build_item_view.h"

#include "client/city/building/building_marks.h"
#include "client/city/building/building_picture.h"
#include "client/festival/models/festival_model.h"
#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/values/constants.h"
#include "client/runtime/values/number_format.h"
#include "client/tables/config_help.h"
#include "engine/anim/figure.h"
#include "engine/draw/sprite.h"
#include "engine/engine.h"
#include "engine/scene/map_layer.h"

namespace qv
{

namespace
{

/// "(Lv. 3)"; empty for what has no levels.
std::string levelText(const BuildItemModel& building)
{
    if (!building.isBuildCanUp() || isChestOrPlot(building) || building.isCountryAndNotOpened())
        return {};
    // A level of 0 is shown as 1.
    return kuoHaoLink(formatText(ConfigHelp::getTipStr(3119), std::max<int64_t>(building.getLevel(), 1)));
}

} // namespace

BuildItemView::BuildItemView(std::shared_ptr<BuildItemModel> model, std::string uid, Role role)
    : model_(std::move(model)), uid_(std::move(uid)), role_(role)
{
    // Loaded before the sprites below are made, since these name their frames.
    for (const char* sheet : {"build_common", "build_floor", "item"})
        GlobalFun::loadSpriteFrames(this, sheet);
    setName(mapId().text());
    setSize(static_cast<float>(numTiles() * tileWidth), static_cast<float>(numTiles() * tileHeight));
    setAnchor(0.5f, 0.5f);

    // The floor picture is chosen by size: a building of 2 tiles takes "d_kb_2.png".
    floor_ = &add(create<Sprite>(concat("d_kb_", numTiles(), ".png")));
    floor_->setPosition(area().center());
    setMapLayer(*floor_, MapLayer::Floor);
    const Point corner = Point{width() / 2, 0} + model_->getBuildOffset();
    Node& stand = add(create<Node>(), 2); // so that the picture's own place is 0, 0 after every hop
    stand.setPosition(corner);
    picture_ = &stand.add(create<BuildingPicture>());
    marks_ = &add(create<BuildingMarks>(), 3);
    marks_->setPosition(corner);
    marks_->onHarvest = [this] { tapHarvest(); };
    marks_->onCraftingHelp = [this] { askForHelp(4); };

    // Notes work that is already running, so that its end can later be told from a building that
    // was idle all along.
    isWorking_ = role_ != Role::Thumbnail && model_->isBusy() && !isChestOrPlot(*model_);
    showState();
    if (model_->isGemBoxAnim() && FestivalLoginModel::getInstance().isInAction())
        if (const auto dress = FestivalModel::getFestivalByBuildId(model_->getBid()))
            picture_->dressChest(dress->layout, dress->idle, dress->opening);
    if (role_ != Role::Thumbnail)
        listen();
}

BuildItemView::~BuildItemView() = default;

void BuildItemView::listen()
{
    using namespace GameEvent;
    // Registered before the return for "dec", because names and texts change with the language for
    // those too.
    const Listener show{this, &BuildItemView::showState};
    addEventListener(EVENT_QV_CHANGE_LANGUAGE, show);
    if (model_->isBuildType("dec"))
        return; // most of a city, and nothing of them ever changes
    addEventListener(UPDATE_SERVERTIME, {this, [this] {
                                             if (model_->isBuildType("make") && isMine())
                                                 model_->setCurrentMakeSurplusTimeShowReduce();
                                             tick();
                                         }});
    addEventListener(EVENT_QV_WORK_LINE_SPEED, show);
    // listen() runs inside the constructor, when no parent can hold this node yet. The delay lets
    // the event go out after that.
    if (model_->isBusy()) // the HUD counts its builders anew
        after(0, [] { dispatchEvent(Event_QV_CITY_LOADING_COMPLETE); });
    if (model_->isBuildType("storage") || model_->isBuildType("collect")) {
        // Whether the store is full depends on the owner's stock, so a change of it can change the
        // signs here. Any job but "wood" follows the coins.
        addEventListener(model_->getBuildJob() == "wood" ? EVENT_QV_WOOD_CHANGE : EVENT_QV_COIN_CHANGE, show);
        addEventListener(EVENT_BUILD_BUILD_OR_UP_COMPLETE, show);
    }
    if (model_->isBuildTypeHero())
        addEventListener(HERO_BUILD_CHANGE_SKIN, show);
    if (model_->isCity())
        addEventListener(EVENT_GUIDE, {this, &BuildItemView::doGuide});
    if (model_->isBuildType("land"))
        addEventListener(EVENT_PUSH_LAND_BOX, {this, &BuildItemView::followPlot});
    else if (isChestOrPlot(*model_))
        addEventListener(EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE, {this, &BuildItemView::setBoxOpenByCode});
}

GameUser& BuildItemView::owner() const
{
    // The reference outlives the local pointer only because of the registry. An unknown uid gives
    // the own player.
    const auto player = playerOf(uid_); // the registry keeps it
    return player ? *player : ownPlayer();
}

// Compares ids instead of asking owner(), which also answers with the own player when the uid is
// unknown.
bool BuildItemView::isMine() const { return uid_ == UID(); }

void BuildItemView::tick()
{
    showState();
    if (role_ == Role::Thumbnail)
        return;
    if (model_->isBuildType("land"))
        return followPlot();
    if (isChestOrPlot(*model_))
        return followChest();
    followHero();
    followWork();
}

void BuildItemView::showState()
{
    const GameUser& user = owner();
    if (role_ == Role::Thumbnail)
        return picture_->show(layersOf(*model_, user));

    const bool isOccupied = model_->isCity() && user.checkCityNotMine();
    // The tutorial's "not burning" holds only as long as the record still says occupied. Once both
    // agree it is dropped, and the record decides again. An empty value does not equal false, so
    // it passes by here.
    if (burnsForGuide_ == false && !isOccupied)
        burnsForGuide_.reset();
    // The old value is kept to find the moment of change: from false to true the effect plays
    // once, and on later ticks, true to true, it does not.
    const bool wasBurning = std::exchange(isBurning_, burnsForGuide_.value_or(isOccupied));
    picture_->show(layersOf(*model_, user, {isSaving_, isBurning_}));
    picture_->setGrey(model_->isCountryAndNotOpened() ? Grey::Tree : Grey::None); // a ruin
    if (isBurning_ && !wasBurning)
        playEffect(*picture_, "touxiang", {-200, picture_->top() - 65}, 100);
    if (wasBurning && !isBurning_)
        marks_->showHelp({});

    // Undoes what tapHarvest() set, as soon as there is room again. It has to come before the
    // harvest is worked out.
    if (!isStoreFull(user, model_->getBuildJob()))
        model_->setIsHide(false);
    const GuideController& guide = guideController();
    const auto harvest = harvestOf(*model_, user); // first: it lets a workshop finish what is due
    // harvestOf() is called even while a request is on its way, for its effect on workshops; only
    // the bubble is held back. During the tutorial the second argument is true in the harvest step
    // alone.
    marks_->showHarvest(isHarvesting_ ? std::nullopt : harvest,
                        !guide.isInGuide() || guide.isInStep(GuideType::harvest));
    picture_->showJob(isAtWork(*model_, user));
    picture_->setDecorationsMoving(!isBrimful(*model_));

    // A building from the store gets its prompt once the server has given it an id, though its
    // role stays New.
    const bool showsPrompt =
        !isNamed_ && !isSaving_ && !guide.isInGuide() && (role_ != Role::New || !isNewBuilding());
    marks_->showPrompt(showsPrompt ? promptOf(*model_, user) : "");
    marks_->showBar(hasRunOut_ ? std::nullopt : barOf(*model_, user));
    marks_->showHaste(hasteOf(*model_, user), numTiles());
    marks_->showName(isNamed_ ? model_->getName() : "", isNamed_ ? levelText(*model_) : "");
    marks_->showPlayer(playerText(isOccupied));
    marks_->showSign(cageSignOf(*model_, user, leaver_));
    marks_->arrange(picture_->top());
}

std::string BuildItemView::playerText(bool isOccupied) const
{
    // While the tutorial decides about the fire, the occupier's name is not shown, even if the
    // record has one.
    if (isOccupied && !burnsForGuide_.has_value())
        return formatText(ConfigHelp::getTipStr(1428), owner().getOwnerName());
    return record::readText(model_->slave_info["player"]["name"]);
}

void BuildItemView::showSlot(int slot)
{
    const record::SlaveSlot& slave = owner().getSlave(slot);
    model_->updaSlaveInfo(slave.row);
    // The old prisoner must be read before addSlave() replaces him. If "12" leaves and the slot is
    // empty, leaver_ becomes "12" and the sign can tell of him; if somebody enters an empty cage,
    // leaver_ becomes empty. The same uid again only redraws.
    if (slave.uid != model_->getSlave()) {
        leaver_ = model_->getSlave();
        model_->addSlave(slave.uid);
        owner().slaveState.erase(slave.uid); // of an earlier term
        isNamed_ = false;
        cageShake();
    }
    showState();
}

/// Now and then, while somebody is in it.
void BuildItemView::cageShake()
{
    using namespace action;
    constexpr int shakeTag = 9355;
    Node& stand = *picture_->parent();
    stand.stopActionsByTag(shakeTag);
    // Stopping a rattle half way can leave the stand up to 8 units off, so it is put back to the
    // corner that it shares with the marks.
    stand.setPosition(marks_->position());
    if (model_->getSlave().empty())
        return;
    const auto rattle = [] { return sequence(moveBy(0.05, {8, 0}), moveBy(0.05, {-8, 0})); };
    const auto pause = static_cast<double>(theRandom().whole(1, 4));
    // Two rattles of 0.1 s follow a pause of 1 to 4 s, then the method calls itself for a new
    // pause. The chain ends at the check above once the cage is empty, and the tag keeps a second
    // chain from running beside it.
    stand.run(sequence(delay(pause), rattle(), rattle(), call([this] { cageShake(); })), shakeTag);
}

void BuildItemView::doGuide(const Event& event)
{
    // Other steps leave the tutorial's word as it is, and only the picture is drawn again.
    if (event["step"] == GuideType::occupied)
        burnsForGuide_ = true;
    else if (guideController().isInStep(GuideType::freed) && event["isScale"].toBool())
        burnsForGuide_ = false;
    showState();
}

void BuildItemView::followHero()
{
    const auto& hero = model_->getHero();
    // The event needs a hero who was dead at the last look and lives now. A hero who is alive at
    // the first look raises nothing, nor does one who was taken out of the building, since that
    // clears the flag.
    const bool wasReviving = std::exchange(isReviving_, hero && !hero->checkIsLive());
    if (hero && wasReviving && !isReviving_ && isMine())
        GameEvent::dispatchEvent(GameEvent::EVENT_HERO_RESURRECTION,
                                 Value::map({{"hid_", model_->getHid()}}));
}

void BuildItemView::setSignsVisible(bool visible) { marks_->setVisible(visible); }

float BuildItemView::pictureHeight() const { return picture_->top(); }

Point BuildItemView::getWorldPos() const { return toWorld({width() / 2, 0}); }

} // namespace qv
