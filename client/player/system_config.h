#pragma once

#include "base/value.h"

namespace qv
{

/// What the server's `system_config` sets for all players; it comes with every record.
struct SystemConfig {
    /// So many levels below the own counterpart fights a soldier of another nation.
    int64_t DIFF_FACTION_SOLDIER_LEVEL_DIFF = 0;

    // The stages of the training hall that open something.
    int64_t BATTLE_SPEED_CONFIG = 0;
    int64_t ACTIVITY_OPEN_CONFIG = 0;
    int64_t TRIAL_TOWER_OPEN_CONFIG = 0;
    int64_t REWARD_TASK_OPEN_CONFIG = 0;
    int64_t TRAIN_SAODANG_OPEN_CONFIG = 0;

    /// What `sent` lacks stays as it is.
    void take(const Value& sent);
};

/// Of the current session.
SystemConfig& systemConfig();

} // namespace qv
