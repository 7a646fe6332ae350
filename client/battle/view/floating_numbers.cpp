/*
 * Shows hits and healing as numbers that float up from a unit. show() first asks whether the
 * number is worth its place, then takes a label from the pool of its group, dresses it for the
 * kind of hit and starts its motion. The end of the motion gives the label back. The children of a
 * layer less those that are idle are therefore the numbers in the air, and that count decides what
 * is shown next.
 */
#include "client/battle/view/floating_numbers.h"

#include "base/text.h"
#include "client/battle/view/unit_number.h"
#include "client/runtime/effects/battle_numbers.h"

namespace qv
{

namespace
{

/// Rises, sinks back and fades.
void doDropAction(NodeRef label, FloatEnd onEnd)
{
    using namespace action;
    // A label comes back as its last use left it, so opacity and scale are set anew before each
    // run.
    label->setOpacity(0);
    label->setScale(0.3f);
    label->run(sequence(delay(0.1), together(fadeIn(0.15), scaleTo(0.15, 1)), delay(0.25), fadeOut(0.2)));
    // This action lasts 0.8 seconds and the one above 0.7, so the label has faded before it is
    // handed back. It rises 40 and sinks 20 twice, ending where it began.
    label->run(sequence(delay(0.2), moveBy(0.15, {0, 40}), moveBy(0.25, {0, -20}), moveBy(0.2, {0, -20}),
                        call([label, onEnd] { onEnd(*label); })));
}

// Each motion must call its FloatEnd once: without it the label never returns to the pool and
// counts as in the air for good.
struct NumberStyle {
    const char *font, *sign;
    void (*motion)(NodeRef, FloatEnd);
    int z;
};

/// In the order of Hit::Kind.
constexpr NumberStyle styles[] = {{"fonts/fight_jian_num.fnt", "-", GlobalDoDropAction, 5},
                                  {"fonts/fight_du_num.fnt", "-", GlobalBattlePoisondAction, 4},
                                  {"fonts/fight_bao_num.fnt", "b-", GlobalDoDropAction, 6},
                                  {"fonts/fight_jia_num.fnt", "+", GlobalBattleAddBloodAction, 5},
                                  {"fonts/fight_jia_num.fnt", "+", doDropAction, 5}};

constexpr float plainSize = 0.68f; // in a crowd they must not hide the fight

} // namespace

void FloatingNumbers::init()
{
    plain_.layer = &add(create<Node>());
    plain_.layer->setScale(plainSize);
    great_.layer = &add(create<Node>());
}

bool FloatingNumbers::isWorthShowing(const battle::Hit& hit) const
{
    constexpr double few = 14, most = 30;
    constexpr double greatShare = 0.3; // of its hit points
    const battle::Unit& unit = *hit.unit;
    const auto inTheAir = static_cast<double>(plain_.layer->children().size() - plain_.idle.size());
    if (inTheAir < few || hit.kind == battle::Hit::Kind::crit || unit.isHero())
        return true;
    // From 14 numbers on, the least amount for a soldier grows evenly to 0.3 of maxHP at 30. With
    // 22 in the air and a maxHP of 1000 it is 0.3 * 1000 * 8 / 16 = 150. Walls are spared this
    // test but not the limit of 30. Critical hits are not counted, since they live in the other
    // group.
    return inTheAir < most &&
           (unit.isWall() || hit.amount >= greatShare * unit.maxHP * (inTheAir - few) / (most - few));
}

// Changes the fan of the unit, so it is to be called once for each number that is really shown.
// Blows less than 0.4 seconds apart take places 0, 1, 2, 3 and then 0 again; a longer pause starts
// over at 0.
Point FloatingNumbers::asideFor(const battle::Unit& unit)
{
    constexpr double quickly = 0.4; // seconds
    constexpr Point places[] = {{0, 0}, {-18, -15}, {20, -29}, {22, 13}};
    fans_.resize(std::max(fans_.size(), static_cast<size_t>(unit.serial) + 1));
    Fan& fan = fans_[static_cast<size_t>(unit.serial)];
    fan.count = unit.tick - fan.lastAt < quickly ? fan.count + 1 : 0;
    fan.lastAt = unit.tick;
    const Point place = places[fan.count % std::size(places)];
    return {unit.isWall() ? 0 : place.x, place.y};
}

void FloatingNumbers::show(const battle::Hit& hit)
{
    if (!isWorthShowing(hit))
        return;
    const battle::Unit& unit = *hit.unit;
    const NumberStyle& style = styles[static_cast<size_t>(hit.kind)];
    const bool isCrit = hit.kind == battle::Hit::Kind::crit;
    Group& group = isCrit ? great_ : plain_;
    // A new label goes through the pool too, so that get() is the one way to a label. A group
    // grows to the most numbers it ever had in the air at once.
    if (group.idle.size() == 0)
        group.idle.push(group.layer->add(create<UnitNumber>(style.font)));
    NumberLabel& label = group.idle.get();

    label.setText({}); // the new font may lack its old signs
    label.setFont(style.font);
    label.setText(concat(style.sign, hit.amount));
    label.setZ(style.z);
    // Those of a wall stay on the screen.
    label.setAnchor(!unit.isWall() ? 0.5f : unit.trueAward == battle::Side::attacker ? 0 : 1, 0.5f);
    const Point lift = Point{0, unit.isHero() ? 90.0f : 45.0f} + asideFor(unit);
    // The layer shrinks positions as well as labels, so the point is enlarged first: at a scale of
    // 0.68, x = 340 on the field becomes 500 in the layer.
    label.setPosition((unit.feet() + lift + (isCrit ? Point{2, -12} : Point{})) * (1 / group.layer->scale()));
    style.motion(label, [&group, &label](Node&) { group.idle.push(label); });
}

} // namespace qv
