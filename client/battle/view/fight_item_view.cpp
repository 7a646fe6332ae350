/*
 * Shows one unit, as a figure with clips or as a building's picture, with its bar, level and side
 * disc. init() makes the body first, as the bar and what hangs on it exist only with one. In
 * battle, clips, pace, hit points and tints are set from outside; while units are being placed,
 * the same view also carries marks for its cell and its reach. Tints share one rule,
 * restingTint(), to which each passing colour returns. The reach and the seat lie in a foreign
 * layer, so they are moved and removed here by hand.
 */
#include "client/battle/view/fight_item_view.h"

#include "client/battle/rules/board.h"
#include "client/battle/view/hp_strip.h"
#include "client/battle/view/unit_number.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/screen/node_tool.h"
#include "client/runtime/session/setting_model.h"
#include "client/tables/rows/action_row.h"
#include "engine/anim/figure.h"
#include "engine/draw/shapes.h"
#include "engine/draw/sprite.h"

namespace qv
{

using namespace action;

namespace
{

// Order within the view: what is negative lies under the avatar, the rest above it.
enum { Shade = -3, Refusal = -2, Disc = -1, Avatar = 0, Bar = 2, Level = 3, Counter = 4 };
// Each kind of motion has its own tag, so a new tint can stop the old one without halting a
// tremble.
enum { Tint = 1, Tremble, Swell, Float };

constexpr float madePace = 50; // pixels a second, at which the clip "walk" keeps to the ground as it is made
constexpr float buildingScale = 1.5f, buildingHeight = 76;
constexpr Point buildingRest{0, -16};
constexpr Color white, seated{245, 180, 180}, aimedAt{142, 133, 133};
constexpr Color attackerHurt{129, 181, 210}, defenderHurt{233, 157, 157};

bool loops(std::string_view clip) { return clip == "stop" || clip == "walk" || clip == "idle"; }

// Time of one frame times the number of frames: 12 frames of 0.05 make 0.6 seconds. A clip that is
// not listed gives 0.
double madeSeconds(const std::string& figure, std::string_view name)
{
    for (const Value& clip : thePictures().figure(figure)["clips"].items())
        if (clip["name"].textView() == name)
            return clip["seconds"].toReal() * static_cast<double>(clip["frames"].size());
    return 0;
}

std::unique_ptr<Sprite> stretched(std::string_view picture, Size size)
{
    auto sprite = create<Sprite>(picture);
    sprite->setSize(size);
    sprite->setAnchor(0.5f, 0.5f);
    return sprite;
}

std::unique_ptr<Node> levelBadge(const UnitLook& look)
{
    auto badge = stretched(look.isMine ? "qv_fw_level_bg_green.png" : "qv_fw_level_bg.png",
                           {look.level < 10 ? 17.0f : 20.0f, 17});
    NumberLabel& number = badge->add(create<UnitNumber>("fonts/qv_num2.fnt", concat(look.level)));
    number.setScale(0.8f);
    number.setPosition(badge->area().center());
    return badge;
}

battle::Side sideOf(const UnitLook& look)
{
    return look.award ? battle::Side::attacker : battle::Side::defender;
}

} // namespace

FightItemView::FightItemView(UnitLook look) : look_(std::move(look))
{
    look_.level = std::max(look_.level, 1);
}

void FightItemView::init()
{
    thePictures().hold(*this, "fight_world");
    // The size comes first, because the width of the bar and the disc are measured by it.
    setSize(footprintOf(look_.id));
    avatar_ = &add(create<Node>(), Avatar);
    avatar_->setPosition(feetOf(look_.id));
    addBody();
    if (body_) {
        bar_ = &add(create<HpStrip>(width() > gridCW ? 56.0f : 28.0f, look_.isMine), Bar);
        bar_->setVisible(false);
    }
    // Last, as it turns the body and the bar and places the disc and the level, which need both to
    // exist.
    setAward(look_.award);
}

void FightItemView::addBody()
{
    figureName_ = figureOf(look_);
    if (!figureName_.empty()) {
        body_ = figure_ = &avatar_->add(create<Figure>(figureName_));
        // A clip that plays once falls back to standing, so nobody has to end an attack. After
        // "dying" the figure is left as it lies.
        figure_->onEnd = [this](const std::string& clip) {
            if (!loops(clip) && clip != "dying")
                avatarState("stop");
        };
        avatarState("stop");
    } else if (!look_.icon.empty()) {
        body_ = &avatar_->add(create<Sprite>(look_.icon));
        body_->setAnchor(0.5f, 0.1f);
        body_->setScale(buildingScale);
        body_->setPosition(buildingRest);
    }
}

float FightItemView::barHeight() const
{
    return figure_ ? static_cast<float>(rowOrBlank<ActionRow>(look_.id).buffPosY) : buildingHeight;
}

void FightItemView::setLevel(int level)
{
    look_.level = std::max(level, 1);
    showLevel();
}

void FightItemView::setLevelVisible(bool show)
{
    levelVisible_ = show;
    showLevel();
}

void FightItemView::setAward(bool award)
{
    look_.award = award;
    // Pictures face right, and the defender is mirrored. The bar turns with him, but the level is
    // made anew instead, since mirrored digits could not be read.
    avatar_->setScale(award ? 1.0f : -1.0f, 1);
    if (bar_)
        bar_->setScale(award ? 1.0f : -1.0f, 1);
    showSide();
    showLevel();
}

/// The side that it fights for now.
void FightItemView::showSide()
{
    NodeTool::remove(disc_);
    if (!figure_)
        return;
    // Being charmed means fighting for another side than at the start, and it swaps the disc: the
    // player's own unit shows the foe's, and a charmed foe shows the player's.
    const bool isCharmed = look_.award != placedAsAttacker_;
    const float across = width() + 7;
    disc_ = add(stretched(look_.isMine != isCharmed ? "fight_side_mine.png" : "fight_side_foe.png",
                          {across, 0.42f * across}),
                Disc);
    disc_->setName("side");
    disc_->setPosition(getAvatarPos());
}

/// A number at the rear end of the bar, or a sign of rank at its heel, as the player has chosen.
void FightItemView::showLevel()
{
    NodeTool::remove(level_);
    if (!bar_)
        return;
    // The attacker faces right, so ahead is 1 for him and -1 for the defender, and one sum serves
    // both.
    const float ahead = look_.award ? 1 : -1;
    const Point overHead = getAvatarPos() + Point{0, barHeight()};
    // Placed before the level is looked at, so a bar without a badge returns to the middle.
    bar_->setPosition(overHead);
    if (!levelVisible_)
        return;
    if (SettingModel::getInstance().isBattleLevel()) {
        level_ = add(levelBadge(look_), Level);
        level_->setName("level_bg");
        level_->setScale(width() > gridCW ? 1.0f : 0.85f);
        // The bar gives way by 5 pixels forwards, and the badge sits half a bar behind the middle:
        // for an attacker to the left, for a defender to the right.
        bar_->setPosition(overHead + Point{ahead * 5, 0});
        level_->setPosition(overHead - Point{ahead * bar_->width() / 2, 0});
    } else if (const auto sign = levelSignOf(look_); sign && figure_) {
        level_ = add(create<Sprite>(concat("soldier_lv", *sign, ".png")), Level);
        level_->setName("lv_sign");
        level_->setScale(width() > gridCW ? 1.0f : 0.75f);
        level_->setPosition(getAvatarPos() - Point{ahead * width() / 4, 0});
    }
}

void FightItemView::setFightItemPriority()
{
    // The position is turned back into a cell by rounding, so the order follows the cell and not
    // the exact pixel.
    setZ(battle::drawPriority(battle::UnitConfig(look_.id), sideOf(look_),
                              static_cast<int>(std::lround(position().x / gridCW)),
                              static_cast<int>(std::lround(position().y / gridCH))));
}

// --- in battle --------------------------------------------------------------------------------------------

void FightItemView::avatarState(std::string_view clip, double seconds)
{
    // A loop that already plays is left alone, as starting it again at each call would freeze it
    // on its first frames. A clip that plays once does start afresh.
    if (!figure_ || (loops(clip) && figure_->playing() == clip))
        return;
    figure_->play(clip, loops(clip) ? Loop::Yes : Loop::No);
    // Walking goes by the pace over the ground and ignores the seconds given.
    if (clip == "walk")
        setPace(pace_);
    else
        stretchClip(seconds);
}

void FightItemView::stretchClip(double seconds)
{
    // A clip made for 0.6 seconds and wanted in 0.3 runs at speed 2. Zero seconds mean the speed
    // it was made with.
    if (figure_)
        figure_->setSpeed(seconds > 0 ? static_cast<float>(madeSeconds(figureName_, clip()) / seconds) : 1);
}

std::string_view FightItemView::clip() const { return figure_ ? figure_->playing() : ""; }

void FightItemView::setPace(float speed)
{
    // Kept even when another clip plays, so that the next walk begins at the right speed. A pace
    // of 75 runs the clip at 1.5.
    pace_ = speed;
    if (clip() == "walk")
        figure_->setSpeed(speed / madePace);
}

void FightItemView::setHp(float share, bool quiet)
{
    if (!bar_ || fallen_)
        return;
    bar_->setShare(share);
    // A quiet change updates the share without revealing the bar, but does not hide one that is
    // already seen.
    bar_->setVisible(bar_->visible() || !quiet);
}

// Being aimed at goes before being seated or lifted. Whoever changes one of these must call
// showTint() afterwards.
Color FightItemView::restingTint() const { return aimedAt_ ? aimedAt : seat_ || lifted_ ? seated : white; }

void FightItemView::showTint()
{
    if (!body_)
        return;
    body_->stopActionsByTag(Tint);
    body_->setColor(restingTint());
}

void FightItemView::attacedToShake()
{
    constexpr double beat = 1.0 / 15;
    // The mark of being aimed at must not be washed out by a blow.
    if (!body_ || aimedAt_)
        return;
    body_->stopActionsByTag(Tint);
    // The flash ends in the resting tint as it is now, about 0.27 seconds from the call.
    body_->run(sequence(delay(0.1), tintTo(beat, placedAsAttacker_ ? attackerHurt : defenderHurt),
                        delay(beat / 2), tintTo(beat, restingTint())),
               Tint);
    // A figure just flashes. A building also jolts twice, and each jolt ends at buildingRest, so a
    // stopped tremble leaves no lasting shift.
    if (figure_)
        return;
    Action jolt = sequence(moveTo(beat, buildingRest + Point{3.5f, 0}), moveTo(beat, buildingRest));
    body_->stopActionsByTag(Tremble);
    body_->run(sequence(delay(0.1), repeat(std::move(jolt), 2)), Tremble);
}

void FightItemView::setStrong(bool strong)
{
    if (!figure_)
        return;
    figure_->stopActionsByTag(Swell);
    figure_->run(scaleTo(0.2, strong ? 1.1f : 1), Swell);
}

void FightItemView::onDyingHandle()
{
    // Fallen is marked even without a body, and a second call does nothing. From here on setHp()
    // is ignored, so the bar cannot come back.
    if (std::exchange(fallen_, true) || !body_)
        return;
    bar_->setVisible(false);
    if (level_)
        level_->run(fadeOut(0.4));
    if (disc_)
        disc_->run(fadeOut(0.3));
    // A building waits 0.07 and fades in 0.27 seconds, a figure takes 0.5. The view hides at 0.5,
    // when both are through.
    avatar_->run(figure_ ? fadeOut(0.5) : sequence(delay(0.07), fadeOut(0.27)));
    run(sequence(delay(0.5), hide()));
}

void FightItemView::setSkillRollHandle(bool inside)
{
    if (std::exchange(aimedAt_, inside) != inside)
        showTint();
}

// --- while it is placed -----------------------------------------------------------------------------------

void FightItemView::setAvatarUp()
{
    // For buildings alone. The mark is set last in the test, so a figure is never taken for
    // lifted.
    if (figure_ || !body_ || std::exchange(lifted_, true))
        return;
    showTint();
    body_->stopActionsByTag(Float);
    body_->run(forever(sequence(moveTo(1.5, buildingRest + Point{0, 20}), moveTo(1, buildingRest))), Float);
}

void FightItemView::setAvatarDown()
{
    avatarState("stop");
    // Figures go back to standing above and leave here, as they were never lifted.
    if (!std::exchange(lifted_, false))
        return;
    showTint();
    body_->stopActionsByTag(Float);
    body_->run(moveTo(0.1, buildingRest), Float);
}

void FightItemView::setGridVisible(bool show)
{
    // Made when first wanted, and afterwards just shown or hidden.
    if (show && !shade_) {
        ColorBox& box = add(create<ColorBox>(Color{0, 255, 0, 102}, size()), Shade);
        box.setBorder(1, {0, 255, 0});
        box.setRadius(5);
        box.setPosition(area().center());
        shade_ = box;
    }
    if (shade_)
        shade_->setVisible(show);
}

void FightItemView::setCanUseHandle(bool refused)
{
    if (refused && !red_) {
        red_ = add(stretched("qv_fw_red.png", {width() - 2, height()}), Refusal);
        red_->setPosition(area().center());
    }
    if (red_)
        red_->setVisible(refused);
}

void FightItemView::addArea(Node& layer)
{
    // The old marks go first, so a second call does not leave a pair behind in the layer.
    removeAreaSeat();
    // A unit with no reach, or without a figure, gets the seat alone.
    if (const Rect reach = attackArea(); figure_ && reach.width > 0)
        area_ = layer.add(stretched("qv_fw_head_win8.png", {reach.width, reach.height}), -1);
    const Size seat{width() + (width() > gridCW ? 16.0f : 10.0f), height() + 14};
    seat_ = layer.add(stretched("qv_fw_head_win5.png", seat), -1);
    placeMarks();
    // After the seat is set, as the resting tint depends on it.
    showTint();
}

void FightItemView::removeAreaSeat()
{
    NodeTool::remove(area_);
    NodeTool::remove(seat_);
    showTint();
}

void FightItemView::setFightPos(Point position)
{
    // The marks do not hang on this view, so a plain setPosition() would leave them behind.
    setPosition(position);
    placeMarks();
}

Rect FightItemView::attackArea() const
{
    return battle::attackRect(battle::UnitConfig(look_.id), position(), sideOf(look_));
}

void FightItemView::placeMarks()
{
    if (area_)
        area_->setPosition(attackArea().center());
    if (seat_)
        seat_->setPosition(position() + area().center());
}

void FightItemView::onAtypeBuffVisible(int attacker)
{
    NodeTool::remove(counter_);
    if (attacker == 0 || !figure_)
        return;
    const double factor = battle::atypeFactor(battle::UnitConfig(attacker), battle::UnitConfig(look_.id));
    // An even match shows no sign at all.
    if (factor == 1)
        return;
    counter_ = add(create<Sprite>(factor > 1 ? "qv_fw_atype_reduce.png" : "qv_fw_atype_add.png"), Counter);
    counter_->setPosition(getAvatarPos() + Point{0, barHeight() + 10});
}

// The marks belong to another layer and would outlive the view there.
void FightItemView::onExit() { removeAreaSeat(); }

} // namespace qv
