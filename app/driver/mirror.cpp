/*
 * Compares what the client holds of its player with a record loaded from the server. checkMirror()
 * tries up to three times and stops at the first match; compareOnce() asks for the record and
 * steps the game until the request has ended, the login is gone or 40 seconds are over.
 */
#include "app/driver/mirror.h"

#include "app/game_run.h"
#include "base/text.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/player/owned.h"
#include "client/runtime/session/globals.h"

#include <memory>
#include <optional>

namespace qv
{

namespace
{

/// An attack whose save was refused waits for its next save, and until then the server has another one.
void leaveOutUnsaved(Value& record)
{
    Value formations = record["cust_army_list"]["list"];
    // The client's own isSaved decides for both records, so the same numbers are left out of each
    // and the others still compare.
    for (int number = 1; number <= GameUser::battleFormation; ++number)
        if (!ownPlayer().getAtkFormation(number).isSaved)
            formations.erase(std::to_string(number));
    record.set("cust_army_list", Value::map({{"list", formations}}));
}

/// Empty when nothing differs.
std::string compareOnce(GameRun& run)
{
    struct Comparison {
        std::string differences = "the server did not send the record";
        bool ended = false;
    };
    // Shared with the callbacks, which may still run after this function has given up and
    // returned.
    const auto comparison = std::make_shared<Comparison>();
    const auto compare = [comparison](const Value& record) {
        Value here = ownedBy(ownPlayer());
        Result<Value> there = ownedIn(record);
        leaveOutUnsaved(here);
        if (there)
            leaveOutUnsaved(*there);
        comparison->differences = there ? differences(here, *there) : there.error();
    };
    RpcCode::fetchOwnRecord(compare, withSession([comparison] { comparison->ended = true; }));
    const double giveUp = theClock().deviceTimeExact() + 40;
    while (!comparison->ended && hasOwnRecord() && theClock().deviceTimeExact() < giveUp)
        run.step();
    return comparison->differences;
}

} // namespace

bool hasOwnRecord() { return app() && !AUTH_KEY().empty() && playerOf(UID()); }

Value ownedAt(std::string_view path)
{
    Value found = ownedBy(ownPlayer());
    // Each part of the path goes one level down, as an index into a list and as a name otherwise.
    for (const std::string& name : split(path, '.'))
        found = Value(found.isList() ? found[static_cast<int>(checkint(name))] : found[name]);
    return found.isNone() ? 0 : found;
}

Result<void> checkMirror(GameRun& run)
{
    std::string differences;
    // The waits add up to 0, 0.5 and 3.5 s, besides the loading; a failure tells the differences
    // of the last try.
    for (const double pause : {0.0, 0.5, 3.0}) {
        run.wait(pause);
        if (!hasOwnRecord())
            return fail("nobody is logged in");
        differences = compareOnce(run);
        if (differences.empty())
            return {};
    }
    return fail(differences);
}

} // namespace qv
