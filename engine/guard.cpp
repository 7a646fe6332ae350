#include "engine/guard.h"

#include "base/error.h"
#include "base/log.h"

#include <exception>
#include <utility>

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

/// The trap may itself call what is guarded: an error in there must not come back to it.
void report(const CaughtError& caught)
{
    if (!errorTrap || trapRuns) {
        logError(caught.trace);
        return;
    }
    trapRuns = true;
    try {
        const auto trap = errorTrap; // it may set another one
        trap(caught);
    } catch (const std::exception& error) {
        logError(caught.trace);
        logError("the error trap failed: " + describe(error).trace);
    }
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
