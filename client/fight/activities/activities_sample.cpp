/*
 * Offers the activities map and the stage window as samples, the latter fed with a made-up answer
 * in the shape that TimeLimitedCombatView reads, so no request is needed to open it.
 */
#include "app/samples/sample.h"
#include "client/fight/activities/time_limited_combat_view.h"
#include "client/fight/fight.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// Ten stages with one to three awards.
void showStages(const char* type, int cleared, int64_t condition)
{
    constexpr int64_t leaders[] = {41001, 40201, 40102, 40303, 40001};
    const Value::Items awards = parseJson(R"([[58000, 5], ["coin", 1250000], ["credits", 50]])")->items();
    Value stages = Value::map();
    // The remainder varies the cards: stage 1 drops one award and shows two, stage 2 shows one,
    // stage 3 all three. Stages up to `cleared` have state 1, which makes the one after them the
    // next to fight.
    for (int id = 1; id <= 10; ++id)
        stages.set(
            concat(id),
            Value::map({{"state", id <= cleared ? 1 : 0},
                        {"condition", condition},
                        {"state_figure", leaders[id % 5]},
                        {"awards", Value::list(Value::Items(awards.begin(), awards.end() - id % 3))}}));
    showWindow<TimeLimitedCombatView>(
        type, Value::map({{"end_time", SERVERTIME() + 200'000}, {"stage_info", stages}}));
}

const Sample samples[] = {
    {"activities_map", [] { openPlayHub(PlayTab::activities); }},
    {"activities_map_locked", "new", [] { openPlayHub(PlayTab::activities, true); }},
    {"combat_stages", [] { showStages("exploration", 2, 1); }},
    {"combat_stages_too_early", [] { showStages("summoner_trial", 1, 99); }},
};

} // namespace

} // namespace qv
