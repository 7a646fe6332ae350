/*
 * Shows the training stages as a scrolling trail of flags, under a header with stars, bonus,
 * attempts and the time to the reset. It reads the player's training data and keeps copies of what
 * it shows: `shownStages_` tells whether the flags must be rebuilt, `shownStars_` holds the old
 * star total back while a battle is open. Server events and replies lead to `refreshTrainView`,
 * and the close of a battle leads to `playKey`, which brings the star total up to date.
 * `createCheckpoint` has to run before a refresh or a scroll, as both index `checkpoint_List_`.
 */
#include "client/fight/training/training_hall_view.h"

#include "client/battle/battle.h"
#include "client/fight/training/rpc_training.h"
#include "client/fight/training/training_box.h"
#include "client/fight/training/training_hall_info_view.h"
#include "client/guide/guide.h"
#include "client/kit/rewards/key_flight.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/kit/tips/common_tip_view.h"
#include "client/player/game_user.h"
#include "client/rules/training_bonus.h"
#include "client/runtime/device/cutout.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/effects/motions.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/sound/sound_type.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/rows/train_row.h"
#include "engine/ui/scroll_view.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

// A page has 20 places for flags, so one stage takes 4626 / 20 = 231.3 units of the trail before
// scaling.
constexpr int64_t stagesOnPage = 20, starsOfStage = 3;
constexpr float pageWidth = 4626, pageHeight = 720;
constexpr int64_t arrowEndsAt = 10; // cleared stages

const Value& training() { return ownPlayer().getTraining(); }
int64_t stageCount() { return static_cast<int64_t>(tableOf<TrainRow>().size()); }
// Counts the entries of `stage_info` as cleared stages and adds one for the next: no entries give
// 1. Once all stages are cleared the result is `stageCount()` + 1, which has no flag, so places
// are looked up through `jumpNum`.
int64_t clearanceNum() { return std::ssize(training()["stage_info"].entries()) + 1; }
// Zero or negative once the reset time has passed; `tick` then hides the countdown.
int64_t secondsToReset() { return training()["trainingResetTime"].toInt() - SERVERTIME(); }

/// "2.8"
std::string bonusPercent()
{
    // The bonus is a fraction, so times 1000 it gives tenths of a percent: 0.028 becomes 28 and
    // reads "2.8", 0.03 becomes 30 and reads "3". Rounding to a whole number first keeps stray
    // decimals out of the text.
    const int64_t tenths = std::llround(starBonusOf(training()["sum_star"].toInt()) * 1000);
    return tenths % 10 == 0 ? concat(tenths / 10) : concat(tenths / 10, ".", tenths % 10);
}

} // namespace

TrainingHallView::TrainingHallView(Ui& hub)
    : HubPage("interface/Layer_Training_Hall", hub),
      trail_(ui.child<ScrollView>("scroll")),
      shownStars_(training()["sum_star"].toInt())
{
    reachUnderCutout(trail_);
    ui.child("node_box").add(create<TrainingBox>(true));
    resetTime_ = header.child("reset_time").add(createCountDownRichText(0, {.isOnlyTwo = true}));
    resetTime_->setAnchor(0.5f, 0.5f);
    // Both buttons lead to the same stage; `showJumpButtons` shows the one on the side where that
    // stage lies.
    for (const char* button : {"btn_left", "btn_right"})
        ui.onTap(button, [this] { scrollToCheckpoint(0.5); });
    trail_.onScroll([this](ScrollNotice) { showJumpButtons(); });
    wireHeaderTips();
    // The order matters: the points must exist before the flags are put on them, and the content
    // needs its width before the scroll is limited by it.
    createCheckpoint();
    refreshTrainView();
    scrollToCheckpoint(0);

    using namespace GameEvent;
    addEventListener(UPDATE_SERVERTIME, {this, &TrainingHallView::tick});
    addEventListener(EVENT_FIGHT_CLOSE, {this, &TrainingHallView::playKey});
    for (const std::string_view event : {EVENT_TRAINING_REFRESH, EVENT_QV_LEVEL_UPGRADE})
        addEventListener(event, {this, &TrainingHallView::refreshTrainView});
    // The new data has to be stored first, because `refreshTrainView` reads the player and not the
    // event.
    addEventListener(EVENT_QV_BATTLE_END, {this, [this](const Event& end) {
                                               ownPlayer().setTraining(end["data"]["training"]);
                                               refreshTrainView();
                                           }});
    RpcCode::onRequestTrainingHallHandle({this, &TrainingHallView::refreshTrainView});
}

// --- the trail -------------------------------------------------------------------------------------------

void TrainingHallView::createCheckpoint()
{
    Node& forest = trail_.content().add(create<Node>());
    forest.setPosition(GlobalLiuHaiW(), 0); // its first flag stays clear of the tabs
    // Fits the 720 units of a page to the height of the trail; the widths shrink or grow by the
    // same factor.
    forest.setScale(trail_.height() / pageHeight);
    // Whole pages, rounded down. The loop goes one page further for the rest: 45 stages give 2
    // here, and the pages 0, 1 and 2 with 60 points.
    const int64_t wholePages = stageCount() / stagesOnPage;
    // The first is only seen under a cut-out, and while the trail is drawn beyond its start.
    for (int64_t page = -1; page <= wholePages; ++page) {
        Ui part = Layout::loadNode("interface/training/Node_Traing_Hall_Forest");
        part.addTo(forest, static_cast<int>(-page)).setPosition(pageWidth * static_cast<float>(page), 0);
        // The page before the start adds no points. If it did, stage 1 would no longer be at index
        // 0 of the list.
        for (int point = 1; page >= 0 && point <= stagesOnPage; ++point)
            checkpoint_List_.emplace_back(part.child(concat("point_", point)));
    }
    // The trail ends up to two places after the last stage, but not beyond its page: 45 stages
    // give 40 + 7 = 47 places, 59 give 40 + 20 = 60.
    const int64_t places =
        wholePages * stagesOnPage + std::min(stageCount() % stagesOnPage + 2, stagesOnPage);
    trail_.setContentSize(
        {pageWidth * static_cast<float>(places) / stagesOnPage * forest.scale() + 2 * GlobalLiuHaiW(),
         trail_.height()});
}

// Updates the header at each call but rebuilds the flags only when `stage_info` differs from what
// is shown, so a change of level alone leaves the trail as it is.
void TrainingHallView::refreshTrainView()
{
    if (!battleScreen()) // else the new stars wait, to fly in when it has closed
        shownStars_ = training()["sum_star"].toInt();
    createStarInfo();
    // While `shownStages_` is none the flags are built even for a player without any `stage_info`;
    // an empty map then takes its place.
    if (const Value& stages = training()["stage_info"]; shownStages_.isNone() || stages != shownStages_) {
        shownStages_ = stages.isNone() ? Value::map() : stages;
        for (int64_t stage = 1; stage <= stageCount(); ++stage)
            setCheckpointView(stage);
        showJumpButtons();
        doGuide();
    }
}

// Builds the flag of one stage anew in one of three forms: locked, next (glow and another flag
// picture) or cleared (stars). Stages count from 1, the list from 0.
void TrainingHallView::setCheckpointView(int64_t stage)
{
    Node& point = *checkpoint_List_[stage - 1];
    point.removeChildren();
    const bool isNext = stage == clearanceNum(), isLocked = stage > clearanceNum();
    Ui flag = Layout::loadNode(isLocked ? "interface/training/Node_Checkpoint_Locked"
                                        : "interface/training/Node_Checkpoint");
    flag.addTo(point).setName(concat("stage_", stage));
    // Set before the return for locked stages, since a tap on one of those must still answer with
    // a tip.
    flag.onTap("flag", [this, stage] { onCheckpointTapped(stage); });
    if (isLocked)
        return;
    flag.setNumber("ttf", stage);
    flag.setVisible("stars", !isNext);
    flag.setVisible("glow", isNext);
    // Limits the stars to 0 to 3, so that no picture beyond `star_3` is asked for. With 2 stars
    // won, only `star_3` gets the empty place.
    const int64_t won = std::clamp<int64_t>(shownStages_[concat(stage)].toInt(), 0, starsOfStage);
    for (int64_t star = won + 1; star <= starsOfStage; ++star)
        flag.setPicture(concat("star_", star), "fight_result_star_place.png");
    if (!isNext)
        return;
    flag.setPicture("flag", "training_flag_1.png");
    flag.child("glow").run(getBreatheAction());
    const GameUser& me = ownPlayer();
    // The arrow hangs on the point beside the flag, so the next rebuild of this stage removes it
    // too.
    if (!guideController().isInGuide() && me.getTrainingNumberOfPlies() < arrowEndsAt &&
        !me.trainingArrowSign) {
        arrow_ = guideArrowAction().addTo(point);
        arrow_->setPosition(0, 150);
    }
}

void TrainingHallView::onCheckpointTapped(int64_t stage)
{
    // A tap on any flag ends the arrow, and the sign on the player keeps later rebuilds from
    // adding it again.
    if (arrow_) {
        arrow_->remove();
        ownPlayer().trainingArrowSign = true;
    }
    // A locked stage scrolls to the stage that must be won first and names it in the tip.
    if (stage > clearanceNum()) {
        scrollToCheckpoint(0.5);
        return TipLayer::play(formatText(getTipStr(3048), clearanceNum()));
    }
    showDialog<TrainingHallInfoView>(stage)->onExitCallback = {this, &TrainingHallView::doGuide};
}

float TrainingHallView::placeOf(int64_t stage) const
{
    // The points lie in a shifted and scaled forest, so the way goes through world coordinates.
    // The result does not depend on how far the trail is scrolled.
    const Node& point = *checkpoint_List_[stage - 1];
    return trail_.content().toLocal(point.toWorld({})).x;
}

int64_t TrainingHallView::jumpNum() const { return std::min(stageCount(), clearanceNum()); }

void TrainingHallView::scrollToCheckpoint(double seconds)
{
    // Puts the stage in the middle, within the ends of the trail: in a view 1280 wide, a stage at
    // 2000 scrolls to 1360, and one at 300 stays at 0 instead of -340.
    trail_.scrollTo({std::clamp(placeOf(jumpNum()) - trail_.width() / 2, 0.0f, trail_.furthest().x), 0},
                    seconds);
    showJumpButtons();
}

void TrainingHallView::showJumpButtons()
{
    // Measured from the left edge of the view. A stage within the cut-out's width of an edge, or
    // beyond it, counts as out of sight.
    const float x = placeOf(jumpNum()) - trail_.scrolled().x;
    ui.setVisible("btn_left", x < GlobalLiuHaiW());
    ui.setVisible("btn_right", x > trail_.width() - GlobalLiuHaiW());
}

void TrainingHallView::doGuide()
{
    guideController().addArrow({.node = checkpoint_List_[0],
                                .pos = {0, 50},
                                .step = {GuideType::firstTrainingStage},
                                .rotation = -45});
}

// --- the header ------------------------------------------------------------------------------------------

void TrainingHallView::createStarInfo()
{
    header.setText("node_star/ttf", concat(shownStars_, "/", stageCount() * starsOfStage));
    header.setText("ttf_percent", concat(getTipStr("train_1002"), " ", bonusPercent(), "%"));
    header.setText("node_tili/ttf", concat(trainingAttemptsLeft(), "/", ownPlayer().getTrainMaxNumConfig()));
    tick();
}

void TrainingHallView::wireHeaderTips()
{
    // Both header tips share `tip_`; the counter's node is the place of the tip as well as its
    // touch node.
    const auto toggle = [this](const char* counter, std::string text, float arrowAt) {
        Node& node = header.child(counter);
        CommonTipView::toggle(tip_, *getRunningScene(),
                              {.value = std::move(text),
                               .type = CommonTipView::Type::UP,
                               .posNode = node,
                               .touchNode = node,
                               .width = 300,
                               .anchorPointX = arrowAt,
                               .offsetY = -16,
                               .alignment = Align::Center});
    };
    header.onTap("node_star",
                 [toggle] { toggle("node_star", formatText(getTipStr(3047), bonusPercent()), 0.5f); });
    header.onTap("node_tili", [this, toggle] {
        toggle("node_tili", getTipStr("train_1000"), 0.7f);
        // The toggle can leave no tip open, so the countdown needs this check.
        if (tip_)
            tip_->addCountDown({.time = secondsToReset(), .frontText = getTipStr("xs_1001") + " "});
    });
}

void TrainingHallView::tick()
{
    resetTime_->setVisible(secondsToReset() > 0);
    resetTime_->setString(secondsToReset(), getTipStr("xs_1001") + " ");
}

void TrainingHallView::playKey()
{
    // Equal totals mean that no stars were held back, and nothing is played.
    if (shownStars_ == training()["sum_star"].toInt())
        return;
    after(0.5, [this] {
        scrollToCheckpoint(0.8);
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec53);
        QuorvaleAnimate::playKey({.node = header.child("node_piao"),
                                  .endNode = header.child("node_star/icon"),
                                  .startOffset = {0, 50},
                                  .key_url = "fight_result_star_lit.png"});
    });
    // Starts 1.5 seconds after the flight, so the number changes when the star should have
    // arrived. The total is read at that moment, not when the battle closed.
    after(2, [this] {
        using namespace action;
        shownStars_ = training()["sum_star"].toInt();
        createStarInfo();
        header.child("node_star/icon").run(sequence(scaleTo(0.1, 1.4f), scaleTo(0.25, 1, ease::backOut)));
        SoundTypeQV::QUORVALE_EFFECT(SoundTypeQV::sec54);
    });
}

} // namespace qv
