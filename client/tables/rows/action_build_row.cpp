/*
 * Binds the columns of `action_build` to the fields of a row and compares the rows with the
 * buildings. The `describe` methods set the ranges and file patterns; `check` then goes through
 * the levels of a building, takes the picture index of a level from `growth` and uses it to look
 * into `build_pic`. So a change to either list, or to a building's highest level, can bring up a
 * fault here.
 */
#include "client/tables/rows/action_build_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

void ActionBuildRow::Params::describe(Columns<Params>& c)
{
    c.picture("build_pic", &Params::build_pic, {"{}.png"});
    c.picture("build_pic2", &Params::build_pic2, {"{}.png"}).orEmpty();
    c.number("pos", &Params::pos, -2000, 2000).orEmpty();
    c.number("pos2", &Params::pos2, -2000, 2000).orEmpty();
    c.number("scale", &Params::scale, 0.1, 10).orEmpty();
    c.number("scale2", &Params::scale2, 0.1, 10).orEmpty();
}

void ActionBuildRow::describe(Columns<ActionBuildRow>& c)
{
    c.picture("floor_image", &ActionBuildRow::floor_image, {"{}.png"});
    c.picture("build_icon", &ActionBuildRow::build_icon, {"{}.png"}).orEmpty();
    c.record("params", &ActionBuildRow::params);
    c.record("growth", &ActionBuildRow::growth);
    c.figure("anim_name", &ActionBuildRow::anim_name).orEmpty();
    c.figure("anim_name_2", &ActionBuildRow::anim_name_2).orEmpty();
    c.file("skeleton", &ActionBuildRow::skeleton).entries(2).orEmpty();
    c.flag("depth_down", &ActionBuildRow::depth_down).orEmpty();
    c.word("build_animation", &ActionBuildRow::build_animation,
           {"anim_qv_bhj_jl", "anim_qv_by_jl", "anim_qv_zdj_jl", "anim_qv_bhj_r", "anim_qv_by_r",
            "anim_qv_zdj_r", "anim_qv_bhj_s", "anim_qv_by_s", "anim_qv_zdj_s"})
        .orEmpty();
    c.number("offset", &ActionBuildRow::offset, -1000, 1000).entries(2).orEmpty();
}

void ActionBuildRow::check(TableFaults& faults)
{
    for (const BuildRow& building : tableOf<BuildRow>()) {
        faults.expectRows<ActionBuildRow>({building.key});
        // Null when the building has no row; the loop below then ends before its first turn, and
        // the missing row is left to `expectRows`.
        const ActionBuildRow* row = tableOf<ActionBuildRow>().find(building.key);
        for (int64_t level = 1; row && level <= building.highestLevel(); ++level) {
            // For a city, the indexes 2 to 4 are faults even when `build_pic` has such a picture:
            // a level with index 3 is reported, while 1, 5 and 6 pass this part.
            const int index = row->growth.index.at(level);
            // Flames on a main city have their places only on these pictures.
            const bool burns = building.buildtype != "city" || index == 1 || index >= 5;
            if (row->params.build_pic.at(index, Outside::Nothing).empty() || !burns)
                faults.add(*row, "growth.index",
                           concat("entry ", level, ": picture ", index, " cannot be shown"));
        }
    }
}

} // namespace qv
