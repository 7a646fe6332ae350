#pragma once

#include "client/tables/table.h"

#include <array>

namespace qv
{

/// A kind of activity. Which one is on, and for how long, is the server's choice.
struct ActivityCommonGroupRow : TableRow {
    static constexpr const char* table = "activityCommonGroup";

    std::string activity_type;
    int city_level = 0;       // from this level of the main city on
    bool integration = false; // has points and a ranking; else it is the shop
    bool show = false;        // in the list of what is going on
    int sort = 0;
    bool tip = false; // new points open that list

    static void describe(Columns<ActivityCommonGroupRow>& c);
};

/// A variant of an activity: how it looks, and what it is made of.
struct ActivityDetailRow : TableRow {
    static constexpr const char* table = "activityDetail";

    /// An id with a number before or behind it.
    struct Task {
        int model = 0;
        int grade = 0;

        static void describe(Columns<Task>& c);
    };
    struct StageAward {
        int grade = 0;
        int awards = 0;

        static void describe(Columns<StageAward>& c);
    };
    struct RankingAward {
        int grade = 0;
        int awards = 0;

        static void describe(Columns<RankingAward>& c);
    };

    std::string name;
    std::string title;
    std::string desc;
    std::string banner_icon;
    std::string bg;
    std::string award_icon;
    std::string title_icon;
    std::vector<Task> task_list;
    std::array<StageAward, 3> stage_award;
    std::array<RankingAward, 3> ranking_award;

    static void describe(Columns<ActivityDetailRow>& c);
};

/// An activity.
struct ActivityCommonRow : TableRow {
    static constexpr const char* table = "activityCommon";

    struct Variant {
        int detail = 0;
        int weight = 0; // out of 10000

        static void describe(Columns<Variant>& c);
    };

    int group_id = 0;
    std::vector<Variant> activity_detail_list;
    int ranking_open = 0; // points that a place in the ranking needs

    static void describe(Columns<ActivityCommonRow>& c);
    static void check(TableFaults& faults);
};

/// When the festival shop opens; for the server.
struct ActivityShopStyleRow : TableRow {
    static constexpr const char* table = "activityShopStyle";

    std::string start_time;
    int duration_time = 0;      // days
    int shop_duration_time = 0; // days

    static void describe(Columns<ActivityShopStyleRow>& c);
};

/// Awards for some levels of a player; for the server.
struct ActivityLevelRow : TableRow {
    static constexpr const char* table = "activityLevel";

    static void describe(Columns<ActivityLevelRow>& c);
};

} // namespace qv
