#include "engine/guard.h"

#include "base/error.h"
#include "base/log.h"

#include <exception>
#include <utility>
#include <vector>

namespace qv
{

namespace
{

/// The guarded calls that are running, innermost first.
struct Place {
    std::string_view name;
    const Place* outer;
};

const Place* innermost = nullptr;
std::function<void(const CaughtError&)> errorTrap;
bool trapRuns = false;
std::vector<CaughtError> waiting; // came up while the trap ran

/// Steps into a place and, however the call ends, out of it.
class Visit
{
public:
    explicit Visit(std::string_view name) : place_{name, innermost} { innermost = &place_; }
    ~Visit() { innermost = place_.outer; }
    Visit(const Visit&) = delete;
    Visit& operator=(const Visit&) = delete;

private:
    Place place_;
};

CaughtError describe(const std::exception& error)
{
    CaughtError caught{error.what(), error.what()};
    if (const auto* broken = dynamic_cast<const BrokenPromise*>(&error))
        caught.trace += "\n  at " + broken->where();
    for (const Place* place = innermost; place; place = place->outer)
        caught.trace.append("\n  in ").append(place->name);
    return caught;
}

void callTrap(const CaughtError& caught)
{
    try {
        const auto trap = errorTrap; // it may set another one
        trap(caught);
    } catch (const std::exception& error) {
        logError(caught.trace);
        logError("the error trap failed: " + describe(error).trace);
    }
}

/// The trap may itself call what is guarded. An error in there gets its turn when the trap has returned;
/// a trap that only leads to further errors is left after a few.
void report(const CaughtError& caught)
{
    if (!errorTrap) {
        logError(caught.trace);
        return;
    }
    if (trapRuns) {
        waiting.push_back(caught);
        return;
    }
    trapRuns = true;
    callTrap(caught);
    constexpr int most = 8;
    for (int i = 0; i < most && !waiting.empty(); ++i) {
        const CaughtError next = waiting.front();
        waiting.erase(waiting.begin());
        if (errorTrap)
            callTrap(next);
    }
    for (const CaughtError& left : std::exchange(waiting, {}))
        logError(left.trace);
    trapRuns = false;
}

} // namespace

bool guard(std::string_view where, const std::function<void()>& call)
{
    const Visit visit(where);
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        report(describe(error));
        return false;
    }
}

void setErrorTrap(std::function<void(const CaughtError&)> trap) { errorTrap = std::move(trap); }

} // namespace qv
