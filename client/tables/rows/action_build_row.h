#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How a building looks on the city map.
struct ActionBuildRow : TableRow {
    static constexpr const char* table = "action_build";

    using Points = std::vector<std::vector<std::array<float, 2>>>; // for each level where the copies stand
    using Scales = std::vector<std::vector<float>>;

    struct Params {
        PerLevel<std::string> build_pic;  // by the picture index
        PerLevel<std::string> build_pic2; // in front of it
        Points pos, pos2;                 // of the animations
        Scales scale, scale2;

        static void describe(Columns<Params>& c);
    };
    struct Growth {
        PerLevel<int> index; // of the picture

        static void describe(Columns<Growth>& c) { c.number("index", &Growth::index, 1, 6); }
    };

    std::string floor_image;
    std::string build_icon; // empty: the picture
    Params params;
    Growth growth;
    std::string anim_name;
    std::string anim_name_2;
    std::vector<std::string> skeleton; // and its animation, in place of `anim_name`
    bool depth_down = false;           // behind the building
    std::string build_animation;       // while it works
    std::vector<float> offset;         // of the picture

    static void describe(Columns<ActionBuildRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
