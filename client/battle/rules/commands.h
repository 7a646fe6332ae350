#pragma once

#include "client/battle/rules/skills/skill_commands.h"

#include <cstdint>
#include <variant>

/// What the player and the world around a battle can do to it. Plain values, so that they can be kept.
namespace qv::battle
{

/// The attacker's guild marches in; once.
struct CallHelp {
};

/// While one of them is on, nobody moves or acts. What is in the air still lands.
enum class Hold : uint8_t {
    pause,
    network,  // the clock and the timer go on
    tutorial, // everybody also takes the standing pose
};

struct SetHold {
    Hold hold;
    bool isOn;
};

/// The application was in the background: the timer loses that time.
struct Away {
    int64_t seconds;
};

/// The server has answered a ReportDue.
struct ReportAnswered {
};

/// The player gives up. Refused after the end.
struct Leave {
};

/// After the end: the winners cheer, the losers stand.
struct TakeEndPoses {
};

using Command =
    std::variant<CallHelp, SetHold, Away, ReportAnswered, Leave, TakeEndPoses, Cast, UseItem, SetAuto>;

} // namespace qv::battle
