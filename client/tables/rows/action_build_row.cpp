#include "client/tables/rows/action_build_row.h"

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
    c.file("anim_name", &ActionBuildRow::anim_name).orEmpty();
    c.file("anim_name_2", &ActionBuildRow::anim_name_2).orEmpty();
    c.file("skeleton", &ActionBuildRow::skeleton).entries(2).orEmpty();
    c.flag("depth_down", &ActionBuildRow::depth_down).orEmpty();
    c.word("build_animation", &ActionBuildRow::build_animation,
           {"anim_qv_bhj_jl", "anim_qv_by_jl", "anim_qv_zdj_jl", "anim_qv_bhj_r", "anim_qv_by_r",
            "anim_qv_zdj_r", "anim_qv_bhj_s", "anim_qv_by_s", "anim_qv_zdj_s"})
        .orEmpty();
    c.number("offset", &ActionBuildRow::offset, -1000, 1000).entries(2).orEmpty();
}

} // namespace qv
