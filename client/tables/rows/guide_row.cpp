/*
 * Describes the steps of the tutorial and checks that they form a way a player can walk to its
 * end. The check follows nextStep from firstRun until finished and collects the steps it passes,
 * then adds steps that serve for coming back after a restart. With that set it looks at each row
 * for steps out of reach and for missing words or targets. Last, checkBuilding compares the steps
 * at which a building is hurried with the table of buildings.
 */
#include "client/tables/rows/guide_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/config_help.h"
#include "client/tables/guide_type.h"
#include "client/tables/rows/build_row.h"

#include <set>

namespace qv
{

namespace
{

using namespace GuideType;

/// The screens know these steps: at each the player hurries a building to a level.
void checkBuilding(int64_t step, int building, int level, TableFaults& faults)
{
    faults.expectRows<GuideRow>({step});
    // A missing step has been asked for by expectRows just above, so there is nothing more to look
    // at here.
    const GuideRow* row = tableOf<GuideRow>().find(step);
    if (!row)
        return;
    const GuideRow* tip = tableOf<GuideRow>().find(step - 1);
    // This holds for level 1 alone, where the building is still to be placed. The row numbered one
    // lower must exist, be of type 20 and name this step as its nextStep, or cancelling would not
    // bring the player back here.
    if (level == 1 && (!tip || tip->type != 20 || tip->nextStep != step))
        faults.add(*row, "step",
                   concat("who cancels goes back to ", step - 1, ", which must be a tip that leads here"));
    for (int nation = 0; nation < 3; ++nation) {
        // The same building has a number 100 higher for each further nation: 10017 becomes 10117
        // and 10217. Entries of bid count from 1, so the second must be 10117_0.
        const int id = building + nation * 100;
        if (atLevel(row->bid, nation + 1, Outside::Nothing) != concat(id, "_0"))
            faults.add(*row, "bid", concat("entry ", nation + 1, ": should be ", id, "_0"));
        // The next step waits until the experience has been shown.
        if (const BuildRow* built = tableOf<BuildRow>().find(id);
            built && (built->growth.buildExp.at(level) == 0 || built->growth.buildCd.at(level) < 60))
            faults.add(*built, "growth",
                       concat("the tutorial needs experience and a minute for level ", level));
    }
}

} // namespace

void GuideLine::describe(Columns<GuideLine>& c)
{
    c.languageKey("text", &GuideLine::text);
    c.figure("tutor", &GuideLine::tutor);
    c.text("animation", &GuideLine::animation);
    c.text("filled", &GuideLine::filled).orEmpty();
    c.inOrder();
}

void GuideRow::describe(Columns<GuideRow>& c)
{
    c.number("step", &GuideRow::step, 0, 310);
    c.number("type", &GuideRow::type, 1, 20);
    // A step has to name a next one, so 0 is out of range here, while backStep may be 0.
    c.number("nextStep", &GuideRow::nextStep, 1, 310);
    c.number("backStep", &GuideRow::backStep, 0, 310);
    c.number("doNext", &GuideRow::doNext, 0, 1);
    c.number("touch_type", &GuideRow::touch_type, 0, 5);
    c.number("target_tag", &GuideRow::target_tag, 0, 1e6);
    c.number("pos_change", &GuideRow::pos_change, -1000, 1000).entries(0, 2);
    c.flag("isMask", &GuideRow::isMask);
    c.number("guide_scale", &GuideRow::guide_scale, 0, 4);
    c.flag("isFlipX", &GuideRow::isFlipX);
    c.number("guide_diff_pos", &GuideRow::guide_diff_pos, -1000, 1000).entries(0, 2);
    c.number("dialog_diff_pos", &GuideRow::dialog_diff_pos, -1000, 1000).entries(0, 2);
    c.sound("play_sound", &GuideRow::play_sound, {"guide/{}"}).orEmpty();
    c.sound("play_nation_sound", &GuideRow::play_nation_sound, {"guide/{}"}).entries(0, 3);
    c.records("dialogText", &GuideRow::dialogText);
    c.any("isShowBtn", &GuideRow::isShowBtn);
    c.text("face_transtion", &GuideRow::face_transtion).entries(0, 2);
    c.figure("specialGuider", &GuideRow::specialGuider).entries(0, 3);
    c.languageKey("text", &GuideRow::text).orEmpty();
    c.number("dialog_dir", &GuideRow::dialog_dir, 0, 1);
    c.link("text_human_build", &GuideRow::text_human_build, "build").orEmpty();
    c.link("text_elf_build", &GuideRow::text_elf_build, "build").orEmpty();
    c.link("text_orc_build", &GuideRow::text_orc_build, "build").orEmpty();
    c.text("bid", &GuideRow::bid).entries(0, 3);
    c.unread({"tag", "toServer", "text_human", "text_elf", "text_orc"});
}

void GuideRow::check(TableFaults& faults)
{
    std::set<int> passed;
    // The row is looked up in the body before the loop asks at for its nextStep, so a gap ends in
    // a fault. A step met twice ends it as well: with 10, 20, 10 the second insert fails, and
    // without that test the loop would run forever. The later checks need the complete way, so
    // nothing else is checked after such a fault.
    for (int step = firstRun; step != finished; step = tableOf<GuideRow>().at(step).nextStep) {
        const GuideRow* row = tableOf<GuideRow>().find(step);
        if (!row || !passed.insert(step).second)
            return faults.add(GuideRow(), "nextStep",
                              concat("the tutorial does not lead on from step ", step));
    }
    // If step 50 goes back to 45 and 45 leads to 50, then 45 joins the set though no step leads to
    // it. There is one pass in the order of the table, so the nextStep of such a step must be in
    // the set by the time its row is reached.
    for (const GuideRow& row : tableOf<GuideRow>()) // a step may serve only to lead back in after a restart
        if (const GuideRow* back = tableOf<GuideRow>().find(row.backStep);
            back && passed.contains(back->nextStep))
            passed.insert(back->step);
    for (const GuideRow& row : tableOf<GuideRow>()) {
        if (row.step != row.number || !passed.contains(row.step) ||
            (row.backStep != 0 && !passed.contains(row.backStep)))
            faults.add(row, "step", "the tutorial never comes here, or back to a step that it does not have");
        const bool isTalk = row.type == 1 || row.type == 5 || row.type == 7 || row.type == 9;
        const bool isHole = row.type == 8 || row.type == 10;
        if ((isTalk || isHole) && row.dialogText.empty())
            faults.add(row, "dialogText", "the tutor has nothing to say");
        if ((isHole || row.type == 20) && row.target_tag == 0)
            faults.add(row, "target_tag", "points at nothing");
        // The two sides are equal in both bad cases: a marker in the text with nothing to fill it,
        // and a filling for a text without a marker.
        for (const GuideLine& line : row.dialogText)
            if (line.filled.empty() == (ConfigHelp::getTipStr(line.text).find("%s") != std::string::npos))
                faults.add(row, "dialogText", concat("what fills ", line.text, "?"));
    }
    checkBuilding(placeTreasury, 10017, 1, faults);
    checkBuilding(placeLumberYard, 10018, 1, faults);
    checkBuilding(placeTower, 10022, 1, faults);
    // This one raises a building that already stands, so level 2 is looked up in its growth and no
    // tip is asked for before it.
    checkBuilding(hurryUpgrade, 10009, 2, faults);
}

} // namespace qv
