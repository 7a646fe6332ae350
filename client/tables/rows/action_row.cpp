/*
 * Binds the columns of `action` to a row, and the lists inside it to small structs. Structs that
 * end with `inOrder` are read by position: their first call stands for the first entry of the
 * list, the second call for the second, so the order of these calls is part of the data format.
 * `StatueOffset` and the row itself go by column name instead. What the data leaves out under
 * `orEmpty` keeps the value set in the struct, such as a scale of 1.
 */
#include "client/tables/rows/action_row.h"

namespace qv
{

namespace
{

// Bounds places on both sides of zero, from -1000 to 1000, and also the height `bezier`, from 0 to
// 1000.
constexpr double far = 1000; // pixels

} // namespace

void WindUpPlace::describe(Columns<WindUpPlace>& c)
{
    c.number("x", &WindUpPlace::x, -far, far).orEmpty();
    c.number("y", &WindUpPlace::y, -far, far).orEmpty();
    c.number("delay", &WindUpPlace::delay, 0, 10).orEmpty();
    c.inOrder();
}

void WindUp::describe(Columns<WindUp>& c)
{
    c.file("onUnit", &WindUp::onUnit).orEmpty();
    c.file("onFloor", &WindUp::onFloor).orEmpty();
    c.number("scale", &WindUp::scale, 0.1, 10).orEmpty();
    c.flag("isTimeline", &WindUp::isTimeline).orEmpty();
    c.inOrder();
}

void LaunchPlace::describe(Columns<LaunchPlace>& c)
{
    c.number("x", &LaunchPlace::x, -far, far).orEmpty();
    c.number("y", &LaunchPlace::y, -far, far).orEmpty();
    // The range leaves out 0, since that is the field's value for an absent rotation and means
    // turning towards the target. A fixed direction of zero degrees has to be written as 360.
    c.number("rotation", &LaunchPlace::rotation, 1, 360).orEmpty();
    c.inOrder();
}

// A list that stops after a name and a `kind` of 1 leaves `kind2` at 0, `isTimeline` false and
// `scale` at 1. The scale is the fifth entry, so a list that sets it needs the four places before
// it as well.
void Projectile::describe(Columns<Projectile>& c)
{
    c.file("name", &Projectile::name).orEmpty();
    c.number("kind", &Projectile::kind, 0, 4).orEmpty();
    c.number("kind2", &Projectile::kind2, 0, 4).orEmpty();
    c.flag("isTimeline", &Projectile::isTimeline).orEmpty();
    c.number("scale", &Projectile::scale, 0.1, 10).orEmpty();
    c.inOrder();
}

void HitPlace::describe(Columns<HitPlace>& c)
{
    c.number("x", &HitPlace::x, -far, far).orEmpty();
    c.number("y", &HitPlace::y, -far, far).orEmpty();
    c.inOrder();
}

void HitEffect::describe(Columns<HitEffect>& c)
{
    c.file("name", &HitEffect::name).orEmpty();
    c.number("scale", &HitEffect::scale, 0.1, 10).orEmpty();
    // Keeps the third place of the list taken. Without this line `isTimeline`, which stands
    // fourth, would be read from the third entry.
    c.number("unused", &HitEffect::unused, 0, 10).orEmpty();
    c.flag("isTimeline", &HitEffect::isTimeline).orEmpty();
    c.inOrder();
}

void HitUnder::describe(Columns<HitUnder>& c)
{
    c.file("name", &HitUnder::name).orEmpty();
    c.number("x", &HitUnder::x, -far, far).orEmpty();
    c.number("y", &HitUnder::y, -far, far).orEmpty();
    c.inOrder();
}

void SkillEffect::describe(Columns<SkillEffect>& c)
{
    c.file("onUnit", &SkillEffect::onUnit).orEmpty();
    c.file("onFloor", &SkillEffect::onFloor).orEmpty();
    c.file("underUnit", &SkillEffect::underUnit).orEmpty();
    c.file("view", &SkillEffect::view).orEmpty();
    c.number("shakeDelay", &SkillEffect::shakeDelay, 0, 10).orEmpty();
    c.inOrder();
}

void SkillPlace::describe(Columns<SkillPlace>& c)
{
    c.number("x", &SkillPlace::x, -far, far).orEmpty();
    c.number("y", &SkillPlace::y, -far, far).orEmpty();
    c.number("floorX", &SkillPlace::floorX, -far, far).orEmpty();
    c.number("floorY", &SkillPlace::floorY, -far, far).orEmpty();
    c.inOrder();
}

void SkillDelay::describe(Columns<SkillDelay>& c)
{
    c.number("wait", &SkillDelay::wait, 0, 10).orEmpty();
    c.number("visible", &SkillDelay::visible, 0, 10).orEmpty();
    c.flag("hidesUntilThen", &SkillDelay::hidesUntilThen).orEmpty();
    c.inOrder();
}

void StatueOffset::describe(Columns<StatueOffset>& c)
{
    // The x and y of a stage share an index, so `human_x[2]` belongs to `human_y[2]`, and the six
    // lists must have the same length.
    constexpr size_t stages = 6;
    c.number("human_x", &StatueOffset::human_x, -far, far).entries(stages);
    c.number("human_y", &StatueOffset::human_y, -far, far).entries(stages);
    c.number("elf_x", &StatueOffset::elf_x, -far, far).entries(stages);
    c.number("elf_y", &StatueOffset::elf_y, -far, far).entries(stages);
    c.number("orc_x", &StatueOffset::orc_x, -far, far).entries(stages);
    c.number("orc_y", &StatueOffset::orc_y, -far, far).entries(stages);
}

void ActionRow::describe(Columns<ActionRow>& c)
{
    c.number("aDelay", &ActionRow::aDelay, 0, 10);
    c.number("aSpeed", &ActionRow::aSpeed, 0, 10);
    c.record("attackPos1", &ActionRow::attackPos1).orEmpty();
    c.record("aVisual1", &ActionRow::aVisual1).orEmpty();
    c.record("attackPos2", &ActionRow::attackPos2).orEmpty();
    c.record("aVisual2", &ActionRow::aVisual2).orEmpty();
    c.number("bezier", &ActionRow::bezier, 0, far);
    c.number("isOpacity", &ActionRow::isOpacity, 0, 2);
    c.record("attackPos3", &ActionRow::attackPos3).orEmpty();
    c.flag("beHitPosY", &ActionRow::beHitPosY);
    c.record("aVisual3", &ActionRow::aVisual3).orEmpty();
    c.record("aVisual3_under", &ActionRow::aVisual3_under).orEmpty();
    c.flag("isArea", &ActionRow::isArea);
    c.file("skill_timeline_1", &ActionRow::skill_timeline_1).orEmpty();
    c.file("skill_timeline_2", &ActionRow::skill_timeline_2).orEmpty();
    c.file("skill_timeline_3", &ActionRow::skill_timeline_3).orEmpty();
    // Left empty, these three scales stay 0, unlike the scales in the lists above, which start at
    // 1 and may not go below 0.1. Code that uses them has to expect 0.
    c.number("skill_timeline_scale1", &ActionRow::skill_timeline_scale1, 0, 10).orEmpty();
    c.number("skill_timeline_scale2", &ActionRow::skill_timeline_scale2, 0, 10).orEmpty();
    c.number("skill_timeline_scale3", &ActionRow::skill_timeline_scale3, 0, 10).orEmpty();
    c.record("skill1", &ActionRow::skill1).orEmpty();
    c.record("skill2", &ActionRow::skill2).orEmpty();
    c.record("skill3", &ActionRow::skill3).orEmpty();
    c.record("skillPos1", &ActionRow::skillPos1).orEmpty();
    c.record("skillPos2", &ActionRow::skillPos2).orEmpty();
    c.record("skillPos3", &ActionRow::skillPos3).orEmpty();
    c.record("delay1", &ActionRow::delay1).orEmpty();
    c.record("delay2", &ActionRow::delay2).orEmpty();
    c.record("delay3", &ActionRow::delay3).orEmpty();
    // Left empty, this stays 75 and not 0.
    c.number("buffPosY", &ActionRow::buffPosY, 0, 500).orEmpty();
    c.file("dyingAction", &ActionRow::dyingAction).orEmpty();
    // Has no `orEmpty`, unlike the other file columns of this row, so the animations to load have
    // to be given.
    c.file("needname", &ActionRow::needname);
    c.record("offset", &ActionRow::offset).orEmpty();
    // Columns of the table that have no field in the row. To use one, give it a field and a call
    // of its own and take its name off this list.
    c.unread({"frame1", "frame2", "frame3", "skeleton1", "skeleton2", "skeleton3"});
}

} // namespace qv
