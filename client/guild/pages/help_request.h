#pragma once

#include "base/value.h"
#include "client/rules/map_id.h"

#include <optional>
#include <string>
#include <vector>

namespace qv
{

/// A member asks the others to make something end sooner.
struct HelpRequest {
    enum Kind { captivity = 1, slaveWork = 2, trainingChest = 3, crafting = 4 };

    Value id;
    std::string name; // of who asks
    Kind kind = captivity;
    size_t helpers = 0, mostHelpers = 0;
    bool isOwn = false, hasHelped = false;
    std::string slave; // his uid, for slaveWork
    int64_t item = 0;  // what is unlocked or crafted
    MapId workshop;    // for crafting

    bool canHelp() const { return !isOwn && !hasHelped && helpers < mostHelpers; }
};

/// From the server's rows; the player's own come first.
std::vector<HelpRequest> helpRequests(const Value& rows);

struct HelpProgress {
    int64_t secondsLeft = 0;
    int percent = 0;
};
/// How far the player's own wait has come, by his record. Nothing when there is none to be seen.
std::optional<HelpProgress> progressOf(const HelpRequest& own);

} // namespace qv
