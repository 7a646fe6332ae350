/*
 * Turns the server's help rows into requests for display, and tells from the player's own record
 * how long the wait behind one of his still takes. All four kinds of wait end up in `progress`, as
 * seconds left and whole length.
 */
#include "client/guild/pages/help_request.h"

#include "client/player/game_user.h"
#include "client/rules/training_boxes.h"
#include "client/runtime/session/globals.h"

#include <algorithm>

namespace qv
{

namespace
{

HelpRequest requestOf(const Value& row)
{
    const auto isMe = [](const Value& uid) { return uid.toInt() == checkint(UID()); };
    // Kinds outside 1 to 4 are pulled to the nearest: 9 becomes crafting. A negative `maxNum`
    // becomes 0 before the cast to an unsigned type would make it huge.
    HelpRequest request{.id = row["id"],
                        .name = row["player"]["name"].toText(),
                        .kind = static_cast<HelpRequest::Kind>(std::clamp<int64_t>(
                            row["htlpType"].toInt(), HelpRequest::captivity, HelpRequest::crafting)),
                        .helpers = row["list"].size(),
                        .mostHelpers = static_cast<size_t>(std::max<int64_t>(row["maxNum"].toInt(), 0)),
                        .isOwn = isMe(row["uid"]),
                        .hasHelped = std::ranges::any_of(row["list"].items(), isMe),
                        .slave = row["slaveId"].toText(),
                        .workshop = MapId(row["bid"].toText())};
    // After the rest, as the field to read depends on the kind already clamped.
    request.item = row[request.kind == HelpRequest::trainingChest ? "boxId" : "itemId"].toInt();
    return request;
}

HelpProgress progress(int64_t left, int64_t whole)
{
    // 500 left of 2000 is 1500 * 100 / 2000 = 75 percent. A length of 0 gives 0 instead of a
    // division by zero, and an overrun is held at 100 percent and 0 seconds.
    const int64_t done = whole > 0 ? (whole - left) * 100 / whole : 0;
    return {std::max<int64_t>(left, 0), static_cast<int>(std::clamp<int64_t>(done, 0, 100))};
}

std::optional<HelpProgress> progressOf(const record::Servitude& term)
{
    if (term.end_time == 0)
        return {};
    return progress(term.secondsLeft(), term.end_time - term.begin_time);
}

} // namespace

std::vector<HelpRequest> helpRequests(const Value& rows)
{
    std::vector<HelpRequest> requests;
    for (const Value& row : rows.items())
        requests.push_back(requestOf(row));
    // Stable, so the server's order is kept within both groups.
    std::ranges::stable_partition(requests, &HelpRequest::isOwn);
    return requests;
}

std::optional<HelpProgress> progressOf(const HelpRequest& own)
{
    switch (own.kind) {
    case HelpRequest::captivity:
        return progressOf(ownPlayer().getMySlave());
    case HelpRequest::slaveWork: {
        const record::SlaveSlot* slave = ownPlayer().getSlaveInfo(own.slave);
        return slave ? progressOf(*slave) : std::nullopt;
    }
    case HelpRequest::trainingChest: {
        const TrainingBoxes boxes(ownPlayer().getTrainingBoxData());
        return progress(boxes.secondsLeft(SERVERTIME()),
                        ownPlayer().getTraining()["box_config"][std::to_string(own.item)].toInt());
    }
    case HelpRequest::crafting: {
        const auto workshop = ownPlayer().getBuildByBid(own.workshop);
        if (!workshop || workshop->getction().empty())
            return {};
        return progress(workshop->getCurrentMakeSurplusTimeShow(), workshop->getction()["cd"].toInt());
    }
    }
    // Reached only by a `kind` outside the enumerators, as each case returns.
    return {};
}

} // namespace qv
