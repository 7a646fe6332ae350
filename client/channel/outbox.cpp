/*
 * Keeps reports for the server in a list that is mirrored in the device's store, and sends each
 * again until its fate is final. `tell` stores a report before `send` gives it to `Http::report`;
 * each try comes back through `ended`, where `isFinal` decides between `settle` and another try
 * after a pause. After a login, `resume` rebuilds the list from the store, so it must run when
 * `UID()` already names the account.
 */
#include "client/channel/outbox.h"

#include "base/text.h"
#include "client/channel/question.h"
#include "client/channel/renewal.h"
#include "client/channel/rpc_account.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr double secondsBetweenTries = 3;
// `patienceOf` reaches this with the fourth try: 10, 20, 30, then 35 s instead of 40.
constexpr double longestPatience = 35;
constexpr double ignoredForGood = 300, faultyForGood = 60; // seconds
constexpr int mostRepeats = 10;                            // after a fault

/// At a login the city waits for the first try. Further ones hear a slow server, too.
double patienceOf(int attempt) { return std::min(10.0 * attempt, longestPatience); }

// Contains the account, so that players sharing a device keep separate lists.
std::string storeKey() { return concat("outbox of ", UID()); }

} // namespace

Outbox& outbox() { return session().get<Outbox>(); }

void Outbox::tell(int action, const Value& data, const Value& about, Http::Options options)
{
    options.showLoading = false;
    options.tellsLoss = false;
    reports_.push_back(std::make_shared<Report>(action, data, about, std::move(options)));
    // Stored before it is sent: if the program ends in between, the report is found at the next
    // login.
    keep();
    send(reports_.back());
}

bool Outbox::holds(int action) const
{
    return std::ranges::any_of(reports_, [action](const auto& report) { return report->action == action; });
}

void Outbox::resume(Callback<> tried)
{
    const Value kept = parseJson(theStore().text(storeKey(), "[]")).valueOr({});
    reports_.clear();
    // Counts the first tries that have not ended. With an empty list it would start at 0 and wrap
    // around when decremented, which is why that case returns early below.
    const auto left = std::make_shared<size_t>(kept.size());
    const auto triedOne = [tried, left] {
        if (--*left == 0)
            tried();
    };
    for (const Value& row : kept.items()) {
        auto report = std::make_shared<Report>(static_cast<int>(row[0].toInt()), row[1], row[2]);
        report->isLate = true;
        report->asker = {.showLoading = false, .tellsLoss = false};
        // The callbacks of the earlier run are gone. What is left is the handler registered for
        // the action, which gets the stored `about` ahead of the result.
        if (const auto heard = late_.find(report->action); heard != late_.end())
            report->asker.apply = std::bind_front(heard->second, report->about);
        report->tried = withSession(triedOne);
        reports_.push_back(std::move(report));
    }
    if (reports_.empty())
        return tried();
    // A copy, because a try that ended within `send` could drop its report from `reports_` during
    // the loop.
    for (const auto& report : std::vector(reports_))
        send(report);
}

void Outbox::send(const std::shared_ptr<Report>& report)
{
    // Only the first try sets the start here. Later on `isFinal` moves `since` to the end of each
    // try, so the pause before the next one counts too.
    if (++report->tries == 1)
        report->since = theClock().now();
    // Shared by the callbacks of this one try: `onError` and the words fill it, and `onEnd`, which
    // comes last, reads it.
    const auto refusal = std::make_shared<Refusal>();
    Http::Options options = report->asker;
    options.changes.clear(); // until it is refused for good
    options.onError = withSession([refusal](const std::string& code) { refusal->code = code; });
    options.onEnd = withSession([this, report, refusal](Http::End end) { ended(report, end, *refusal); });
    Http::report(report->action, report->data, options, patienceOf(report->tries),
                 withSession([refusal](const std::string& words) { refusal->words = words; }));
}

void Outbox::ended(const std::shared_ptr<Report>& report, Http::End end, const Refusal& refusal)
{
    // Without a login nothing is decided: the report stays stored, with no timer, until the next
    // `resume`.
    const bool loginLasts = !AUTH_KEY().empty();
    if (loginLasts && isFinal(*report, end, refusal))
        settle(report, end, refusal);
    else if (loginLasts)
        report->pause = after(secondsBetweenTries, [this, waiting = std::weak_ptr(report)] {
            if (const auto again = waiting.lock())
                send(again);
        });
    else if (report->isLate && report->tries == 1 && refusal.code == Http::loginHasEnded)
        drop(report); // it would end each login as soon as that has begun
    // Emptied before the call, so that only the first try counts down in `resume`. Counting
    // repetitions would run the caller's `tried` too early.
    std::exchange(report->tried, {})();
}

bool Outbox::isFinal(Report& report, Http::End end, const Refusal& refusal)
{
    const double now = theClock().now();
    const double last = std::exchange(report.since, now);
    // At most 38 s per try. If the device slept for an hour, that hour does not use up the
    // report's time.
    const double passed = std::min(now - last, longestPatience + secondsBetweenTries); // not while away
    if (end == Http::End::NoConnection) {
        // Silence counts only if something else was answered since the last try ended; otherwise
        // the server may simply be out of reach.
        if (Http::lastAnswerAt() > last)
            report.ignored += passed;
        return report.ignored >= ignoredForGood;
    }
    if (refusal.code != Http::serverFault && !refusal.words)
        return true;
    report.faulty += passed;
    return ++report.faults > mostRepeats || report.faulty >= faultyForGood;
}

void Outbox::settle(const std::shared_ptr<Report>& report, Http::End end, const Refusal& refusal)
{
    const bool isHeard = end == Http::End::Result;
    // Dropped first, so that callbacks which ask `holds` or tell a new report find this one gone.
    drop(report);
    if (!isHeard)
        renewal().begin(report->asker.changes);
    if ((!isHeard || report->tries > 1) && app()->getObject(UID())) // a try may have been booked unheard
        renewal().begin({RpcCode::catchUpUserdata});
    if (!refusal.code.empty())
        report->asker.onError(refusal.code);
    if (refusal.words && late_.contains(report->action))
        AlertYesNo::create({.msg = *refusal.words, .isOnlySure = true});
    report->asker.onEnd(end);
}

void Outbox::drop(const std::shared_ptr<Report>& report)
{
    std::erase(reports_, report);
    keep();
}

void Outbox::keep() const
{
    // Writes the whole list anew. Callbacks and counters are not kept, so after a restart the
    // tries and seconds start from zero. The order within a row must match what `resume` reads.
    Value rows = Value::list();
    for (const auto& report : reports_)
        rows.push(Value::list({report->action, report->data, report->about}));
    theStore().setText(storeKey(), writeJson(rows));
}

} // namespace qv
