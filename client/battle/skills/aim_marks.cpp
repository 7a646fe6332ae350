/*
 * Draws what the player sees on the field while he aims a skill, and greys the units that
 * battle::aim() picks. open() takes the skill and sets its looks, setSkillPosition() works out
 * everything that hangs on the point, and close() lets the units go. Each update runs
 * setSkillPosition() again with the last point. The floor hangs in the view while the line and the
 * labels hang in this node, so both have to be shown and hidden. setRefused() recolours only the
 * grid; the other marks take it up at the next setSkillPosition().
 */
#include "client/battle/skills/aim_marks.h"

#include "client/battle/effects/rune_ring.h"
#include "client/battle/rules/field.h"
#include "client/battle/view/field_view.h"
#include "client/battle/view/fight_item_view.h"
#include "client/kit/animate_figures.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "engine/draw/sketch.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{
namespace
{

using battle::fieldHeight, battle::fieldWidth;

// The area colour tints the ring and the gates' arrows, the outline colour edges the labels and
// the gates' circles, and the target colour is for the text on whom the skill hits.
struct Looks {
    const char* line;
    Color area, outline, target;
};
constexpr Looks hostile{"fight_skill_line_yellow.png", {255, 206, 60}, {56, 9, 0}, {255, 178, 178}};
constexpr Looks friendly{"fight_skill_line_green.png", {190, 255, 225}, {17, 52, 4}, {183, 255, 178}};

Color faint(Color color, uint8_t alpha) { return {color.r, color.g, color.b, alpha}; }

void drawGrid(Sketch& grid)
{
    // Both loops start one tile in and stop short of the far edge, because the box below draws the
    // rim.
    constexpr Color thin{255, 255, 255, 50};
    for (float x = gridCW; x < fieldWidth; x += gridCW)
        grid.line({{x, 0}, {x, fieldHeight}}, 1, thin);
    for (float y = gridCH; y < fieldHeight; y += gridCH)
        grid.line({{0, y}, {fieldWidth, y}}, 1, thin);
    grid.box({0, 0, fieldWidth, fieldHeight}, 4, {255, 255, 255, 24}, 3, {255, 255, 255, 170});
}

} // namespace

AimMarks::AimMarks(const battle::Field& field, FieldView& view)
    : field_(field), view_(&view), ui_(Layout::loadNode("fight_world/Node_Skill_Aim"))
{
}

void AimMarks::init()
{
    // close() comes last: it can hide the floor only once addFloor() has made it.
    ui_.addTo(*this);
    addFloor();
    close();
}

void AimMarks::addFloor()
{
    // Not a child of this node, so hiding this node would leave it showing; open() and close()
    // switch it themselves.
    floor_ = &view_->getFloorLand().add(create<Node>());
    grid_ = &floor_->add(create<Sketch>());
    grid_->setName("fightGrid");
    grid_->setSize(fieldWidth, fieldHeight);
    drawGrid(*grid_);

    area_ = &floor_->add(create<RuneRing>());
    gates_ = &floor_->add(create<Sketch>());
    whirl_ = &floor_->add(create<Node>());
    // The yellow ring gets tag 1 and the other tag 0, which dress() compares with isHostile.
    for (const bool isYellow : {true, false})
        whirl_->add(QuorvaleAnimate::playDoSkillAnim(isYellow)).setTag(isYellow);
}

void AimMarks::open(const SkillModel& skill)
{
    // dress() reads skill_, so it is set first. The line from an earlier aim is dropped here, and
    // drawLineFrom() has to follow open() to bring one back.
    skill_ = skill;
    hasLine_ = false;
    setRefused(false);
    dress();
    setVisible(true);
    setUpdating(true);
    floor_->setVisible(true);
    floor_->setOpacity(0);
    floor_->run(action::fadeIn(0.12));
}

void AimMarks::close()
{
    skill_.reset();
    setVisible(false);
    setUpdating(false);
    // This empties marked_ as well, so whoever still needs the list has to copy it before closing,
    // as Aiming::release() does.
    if (view_ && floor_) {
        mark({});
        floor_->setVisible(false);
    }
}

void AimMarks::dress()
{
    const SkillRow& row = skill_->getConfig();
    // A summon gets the friendly looks even where its _self is 0.
    const bool isHostile = !row._self && !row.isSummon();
    const Looks& looks = isHostile ? hostile : friendly;
    area_->setColor(looks.area);
    for (const std::unique_ptr<Node>& ring : whirl_->children())
        ring->setVisible(ring->tag() == isHostile);

    ui_.setPicture("line", looks.line);
    ui_.setText("ttf_level", formatText(ConfigHelp::getTipStr(3119), skill_->getLevel()));
    ui_.setText("ttf_name", skill_->getName());
    ui_.setText("ttf_target",
                concat(ConfigHelp::getTipStr(row.targetDesc), " ", ConfigHelp::getTipStr(row.typeDesc)));

    auto& level = ui_.child<Label>("ttf_level");
    auto& name = ui_.child<Label>("ttf_name");
    auto& target = ui_.child<Label>("ttf_target");
    level.setOutline(looks.outline, 3);
    name.setOutline(looks.outline, 3);
    target.setOutline(looks.outline, 2);
    target.setTextColor(looks.target);
    constexpr float gap = 10;
    // Centres the pair on 0 whatever their lengths, so the texts must be set before they are
    // measured. Widths of 40 and 100 with the gap of 10 put the level at -75 and the name at -25,
    // which ends at 75.
    const float left = -(level.width() + gap + name.width()) / 2;
    level.setPosition(left, level.position().y);
    name.setPosition(left + level.width() + gap, name.position().y);
}

void AimMarks::setSkillPosition(Point point)
{
    if (!view_ || !skill_)
        return;
    point_ = point;
    battle::Aim aim = battle::aim(field_, *skill_, field_.playerSide(), point);
    // A refused aim marks nobody, so units that were grey a moment ago are let go at once.
    mark(isRefused_ ? std::vector<int>{} : std::move(aim.marked));
    showArea(aim.area);
    showGates(aim.gates);
    whirl_->setPosition(point);
    stretchLine();

    // Above those whom it marks, and never cut off at the ends of the field.
    constexpr float margin = 150, headroom = 45;
    // Needs showArea() to have run for this point, as a hidden ring leaves only the point to go
    // by. A ring whose top is at 300 puts the labels at 345.
    const float top = area_->visible() ? area_->box().top() + headroom : point.y + headroom;
    ui_.child("labels").setPosition(std::clamp(point.x, margin, fieldWidth - margin),
                                    std::min(top, fieldHeight + headroom));
}

void AimMarks::mark(std::vector<int> serials)
{
    const auto roll = [this](int serial, bool inside) {
        if (FightItemView* unit = view_->viewOf(serial))
            unit->setSkillRollHandle(inside);
    };
    // Compared before marked_ is overwritten. Going from {3, 5} to {5, 8} lets go of 3 and then
    // marks 5 and 8; a serial that has no view is passed over.
    for (const int serial : marked_)
        if (std::ranges::count(serials, serial) == 0)
            roll(serial, false);
    marked_ = std::move(serials);
    for (const int serial : marked_)
        roll(serial, true);
}

void AimMarks::showArea(const Rect& area)
{
    // The rules take the bodies that touch it; the eye goes by the feet, half a tile further out.
    const float left = std::max(0.0f, area.x - gridCW / 2.0f);
    const float right = std::min<float>(fieldWidth, area.right() + gridCW / 2.0f);
    // The bottom gets no half tile, unlike the other three sides, and all four stop at the edge of
    // the field. Were a tile 40 wide, an area from 0 to 200 would be drawn from 0 to 220.
    const float bottom = std::max(0.0f, area.y);
    const float top = std::min<float>(fieldHeight, area.top() + gridCH / 2.0f);
    // An area without height, or one that lies wholly off the field, shows no ring.
    area_->setVisible(!isRefused_ && area.height > 0 && right > left && top > bottom);
    if (area_->visible()) {
        area_->setPosition((left + right) / 2, (bottom + top) / 2);
        area_->setSize(Size{right - left, top - bottom});
    }
}

void AimMarks::showGates(const std::vector<Point>& gates)
{
    // Runs on each update, so without clearing the circles and arrows would pile up.
    gates_->clear();
    gates_->setVisible(!isRefused_);
    const auto way = static_cast<float>(battle::directionOf(field_.playerSide()));
    for (const Point gate : gates) {
        gates_->circle(gate, 22, faint(friendly.outline, 150), 5, friendly.area);
        for (int i = 1; i <= 4; ++i) {
            // Four arrowheads lead away from the gate in the player's direction, their tips 46,
            // 72, 98 and 124 from its middle, fading with alphas of 240, 190, 140 and 90.
            const Point tip = gate + Point{way * static_cast<float>(20 + 26 * i), 0};
            gates_->line({tip + Point{-10 * way, 11}, tip, tip + Point{-10 * way, -11}}, 5,
                         faint(friendly.area, static_cast<uint8_t>(290 - 50 * i)));
        }
    }
}

void AimMarks::drawLineFrom(Point start)
{
    ui_.child("line").setPosition(start);
    hasLine_ = true;
}

void AimMarks::stretchLine()
{
    constexpr float shortest = 48; // its ends, which do not shrink
    Node& line = ui_.child("line");
    const Point way = point_ - line.position();
    const float length = std::hypot(way.x, way.y);
    // Too short a line is hidden rather than squeezed. From the start to a point 30 right and 40
    // up the length is 50, so it shows, turned by about -53 degrees; the sign flips because atan2
    // counts the other way round.
    line.setVisible(hasLine_ && length >= shortest);
    line.setSize(std::max(length, shortest), line.height());
    line.setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
}

void AimMarks::setRefused(bool isRefused)
{
    isRefused_ = isRefused;
    // There is no grid before addFloor() has run.
    if (grid_)
        grid_->setColor(isRefused ? Color{255, 0, 0} : Color{});
}

} // namespace qv
