#include "app/samples/sample.h"
#include "base/time_spans.h"
#include "client/guide/guide.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

/// The server tells nothing of a camp to a player who has none, so the record keeps it while the board is
/// open.
void openAt(int64_t dayNum, Value tasks, Value taken)
{
    ownPlayer().setTrainingCampData(Value::map({{"campTask", std::move(tasks)},
                                                {"campTaskAwards", std::move(taken)},
                                                {"dayNum", dayNum},
                                                {"endTime", SERVERTIME() + 3 * day},
                                                {"resetTime", dayNum < 5 ? SERVERTIME() + day / 3 : 0}}));
    openNewPlayerTasks();
}

/// [count, state] for the first tasks.
Value finished(int64_t claimed, int64_t complete)
{
    Value tasks = Value::map();
    for (int64_t id = 1; id <= claimed + complete; ++id)
        tasks.set(std::to_string(id), Value::list({100, id <= claimed ? 2 : 1}));
    return tasks;
}

const Sample samples[] = {
    {"camp", "new", [] { openNewPlayerTasks(); }},
    {"camp_begun", "new", [] { openAt(1, finished(0, 1), Value::map()); }},
    {"camp_midway", "new",
     [] {
         openAt(3, finished(24, 6), Value::map({{"1", 1}}));
     }},
    {"camp_last_day", "new",
     [] {
         openAt(5, finished(50, 4), Value::map({{"1", 1}, {"2", 1}, {"3", 1}, {"4", 1}, {"5", 1}}));
     }},
};

} // namespace

} // namespace qv
