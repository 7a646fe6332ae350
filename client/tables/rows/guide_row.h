#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What the tutor says.
struct GuideLine {
    std::string text;
    std::string tutor;
    std::string animation;
    std::string filled; // "nation", "build", "soldier" or the key of another text; "" for nothing

    static void describe(Columns<GuideLine>& c);
};

/// A step of the tutorial. It is shown when what the step before asked for has been done.
struct GuideRow : TableRow {
    static constexpr const char* table = "guide";

    int step = 0;
    int type = 0; // 1, 5, 7, 9 talk; 8, 10 a hole over a control; 2 tells the screens; 20 that and a tip
    int nextStep = 0;
    int backStep = 0;   // where to go on after a restart; 0 for here
    int doNext = 0;     // 1: a screen leads on after the talk
    int touch_type = 0; // where the tutor stands
    int target_tag = 0; // of the control
    std::vector<double> pos_change;
    bool isMask = false;
    double guide_scale = 0; // 0 for the usual 1.8
    bool isFlipX = false;
    std::vector<double> guide_diff_pos;
    std::vector<double> dialog_diff_pos;
    std::string play_sound;
    std::vector<std::string> play_nation_sound;
    std::vector<GuideLine> dialogText;
    Value isShowBtn; // for each line 0, or the key of a button's text
    std::vector<std::string> face_transtion;
    std::vector<std::string> specialGuider; // by nation
    std::string text;                       // of a tip
    int dialog_dir = 0;                     // 1: the tip stands on the left
    std::string text_human_build;
    std::string text_elf_build;
    std::string text_orc_build;
    std::vector<std::string> bid; // by nation

    static void describe(Columns<GuideRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
