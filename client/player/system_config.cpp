/*
 * Copies figures from the server's record into the session's one SystemConfig, which
 * systemConfig() hands out by reference for reading and changing.
 */
#include "client/player/system_config.h"

#include "client/rules/figure.h"
#include "client/runtime/session/session.h"

namespace qv
{

void SystemConfig::take(const Value& sent)
{
    const auto setting = [&sent](std::string_view name, int64_t& kept) {
        if (sent.has(name))
            kept = figureOf(sent[name]);
    };
    // Key and field are paired by hand, so a new setting needs a field in the header and a line
    // here.
    setting("DIFF_FACTION_SOLDIER_LEVEL_DIFF", DIFF_FACTION_SOLDIER_LEVEL_DIFF);
    setting("BATTLE_SPEED_CONFIG", BATTLE_SPEED_CONFIG);
    setting("ACTIVITY_OPEN_CONFIG", ACTIVITY_OPEN_CONFIG);
    setting("TRIAL_TOWER_OPEN_CONFIG", TRIAL_TOWER_OPEN_CONFIG);
    setting("REWARD_TASK_OPEN_CONFIG", REWARD_TASK_OPEN_CONFIG);
    setting("TRAIN_SAODANG_OPEN_CONFIG", TRAIN_SAODANG_OPEN_CONFIG);
}

SystemConfig& systemConfig() { return session().get<SystemConfig>(); }

} // namespace qv
