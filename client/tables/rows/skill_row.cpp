/*
 * Reads skills with their targets and their growth by level, and checks that a skill can take
 * effect. A summon is held to other demands than a skill that hits: it needs a soldier and
 * animations to load, the other needs "visual1". Several columns may therefore be empty when read,
 * and check() decides by the kind of skill whether that is allowed.
 */
#include "client/tables/rows/skill_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void SkillTarget::describe(Columns<SkillTarget>& c)
{
    c.number("kind", &SkillTarget::kind, 0, 4);
    c.number("factor", &SkillTarget::factor, 0, 10);
    c.inOrder();
}

void SkillGrowth::describe(Columns<SkillGrowth>& c)
{
    c.number("value", &SkillGrowth::value, -1e5, 1e5).entries(1, 10);
    c.link("status", &SkillGrowth::status, "status").entries(1, 10);
    c.link("newItem", &SkillGrowth::newItem, "soldier").orEmpty();
    c.number("summon_level", &SkillGrowth::summon_level, 1, 25).orEmpty();
}

void SkillRow::describe(Columns<SkillRow>& c)
{
    c.languageKey("name", &SkillRow::name);
    c.languageKey("skill_up_info", &SkillRow::skill_up_info);
    c.languageKey("targetDesc", &SkillRow::targetDesc);
    c.languageKey("typeDesc", &SkillRow::typeDesc);
    // The word "zhaohuan" makes isSummon() true, and so chooses which demands check() makes.
    c.word("skilltype", &SkillRow::skilltype, {"gongji", "zhaohuan"});
    c.flag("attack_type", &SkillRow::attack_type);
    c.flag("_self", &SkillRow::_self);
    c.flag("center", &SkillRow::center);
    c.flag("isLine", &SkillRow::isLine);
    c.number("index", &SkillRow::index, 1, 3);
    c.number("enegy", &SkillRow::enegy, 0, 10);
    c.number("delay", &SkillRow::delay, 0, 10);
    c.number("action_delay", &SkillRow::action_delay, -1, 10);
    // Either all four of x, y, width and height, or nothing; check() allows nothing only to a
    // skill with "_self".
    c.number("attack_area", &SkillRow::attack_area, -20, 40).entries(4).orEmpty();
    c.records("target", &SkillRow::target);
    c.file("visual1", &SkillRow::visual1).orEmpty();
    c.number("zuhe", &SkillRow::zuhe, 0, 3);
    c.file("visual2", &SkillRow::visual2).orEmpty();
    c.file("needName", &SkillRow::needName);
    c.record("skillup", &SkillRow::skillup);
    c.unread({"skill_info", "name_icon", "name_color"});
}

void SkillRow::check(TableFaults& faults)
{
    for (const SkillRow& row : tableOf<SkillRow>()) {
        // The soldier of level 1 stands for the whole list: 0 there means that nobody is summoned.
        if (row.isSummon() ? row.skillup.newItem.at(1) == 0 || row.needName.empty() : row.visual1.empty())
            faults.add(row, "", row.isSummon() ? "summons nobody" : "without \"visual1\" it hits nobody");
        if (row.attack_area.empty() && !row._self)
            faults.add(row, "attack_area", "a skill against enemies needs one");
        // Only when "zuhe" is 0 does "visual1" name an animation, which then must be among those
        // loaded before the battle; "range1" is exempt.
        const bool isAnimation = row.zuhe == 0 && !row.visual1.empty() && row.visual1 != "range1";
        if (isAnimation &&
            std::find(row.needName.begin(), row.needName.end(), row.visual1) == row.needName.end())
            faults.add(row, "needName", concat(row.visual1, " is shown but not loaded"));
    }
}

} // namespace qv
