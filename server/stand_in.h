#pragma once

#include "base/clock.h"
#include "base/value.h"
#include "engine/store/twin_store.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qv
{

/// The game server that stands in for the real one: version check, hot updates, log and command channel on
/// one port of the loopback address, the socket channel on another. It works only inside poll().
class StandInServer
{
public:
    /// `clock`: the client's, or one of its own; the server's time follows it. `file` keeps the players
    /// between starts; empty: in memory.
    StandInServer(const Clock& clock, const std::string& file);
    ~StandInServer();

    /// 0 takes any free port.
    Result<void> listen(uint16_t port);
    /// Of the file with the players.
    TwinStore::Fault storageFault() const;
    /// What a client has to know: {http, version, log, tcp, key}.
    Value address() const;

    /// Handles what has arrived, answers whether there was anything.
    bool poll();
    /// Requests without an answer, on purpose.
    size_t heldBack() const;

    /// Orders of a test or play script, by name; several in one map happen together:
    ///   {"clock": S}  moves the server's clock forward
    ///   {"fail": [CODE, "fcec0027"]}  refuses the next command CODE
    ///   {"say": [CODE, TEXT]}  answers the next one with mere words, in place of carrying it out
    ///   {"lose": CODE}  the next one is carried out, but its answer never comes
    ///   {"cut": CODE}  likewise, and the client knows it at once: the connection breaks
    ///   {"delay": [CODE, S]}  its answer comes S seconds later
    ///       For these five, CODE 0 is whichever comes next
    ///   {"plain": true}  leaves out what only this server tells (server/README.md), until false
    ///   {"calm": true}  forgets those that still wait, and ends "down" and "mute"
    ///   {"down": true}  refuses every connection, until false
    ///   {"set": {"coin": 5, "buildings.10009_0.level": 3}}  changes the record of the player who logged in
    ///       last. His client learns it with the next answer, and changed buildings by a push
    ///   {"share": {"guild 12": {...}}}  replaces documents that belong to no player
    ///   {"push": [ID, DATA]}  sends him this
    ///   {"elsewhere": true}  he logs in on another device
    ///   {"close": true}  cuts the socket; {"mute": true} keeps it open and silent, until false or a new one
    ///   {"version": {"ret": 2, "left_time": 120}}  the next version check; also {"status": 500} or
    ///       {"text": "no JSON"}
    ///   {"login": {"result": 2, "close_reason": "..."}}  lays these fields over the next login answer
    ///   {"update": {"version": "1.0.1", "files": {NAME: TEXT}, "cut": N}}  offers a hot update; file N,
    ///       counted from 1, breaks off until the next such order
    /// Answers {"ok": true}, or {"ok": false, "error": text}.
    Value order(const Value& orders);

    /// The data of all commands received, by command number.
    const std::map<int, std::vector<Value>>& sent() const;
    /// The result of the last command whose answer was lost: what the client never heard.
    const Value& lost() const;
    /// What the log endpoint got: {"type", "data"}.
    const std::vector<Value>& logs() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
