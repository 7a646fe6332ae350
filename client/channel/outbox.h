#pragma once

#include "client/channel/http.h"
#include "engine/scene/timer.h"

#include <map>
#include <memory>
#include <vector>

namespace qv
{

/// Reports of what has happened, which the server must hear. Each is kept on the device, by account, and sent
/// until it is taken, or refused for good; those of an earlier run after the next login. It may arrive twice:
/// the server has to book it once, and to answer a repetition as it did the first.
///
/// Any error code is final but two: the end of the login, and a fault of the server, which like an answer of
/// mere words must last for a minute. Silence is final when others have been answered for five.
class Outbox
{
public:
    /// What came of the report of an earlier login, with what was kept for that.
    using LateAnswer = std::function<void(const Value& about, const Value& result)>;

    /// `options` as for Http::post; they end with the session. They hear only of the end: `onError` of the
    /// final refusal, `onEnd` of `NoConnection` when it was given up.
    void tell(int action, const Value& data, const Value& about = {}, Http::Options options = {});
    bool holds(int action) const;

    /// A feature that wants to hear of late answers registers when it starts. The player is shown mere words
    /// only about its reports.
    void onLateAnswer(int action, LateAnswer heard) { late_[action] = std::move(heard); }
    /// After a login: tells what is left. `tried` runs when all has been sent once. A record that is loaded
    /// only then knows already what came of it.
    void resume(Callback<> tried);

private:
    struct Report {
        int action = 0;
        Value data, about;
        Http::Options asker;
        Callback<> tried;
        bool isLate = false; // of an earlier login
        int tries = 0, faults = 0;
        double since = 0;               // when the last try ended
        double ignored = 0, faulty = 0; // seconds of tries that ended so
        Timer pause;
    };
    struct Refusal {
        std::string code;                 // empty: none
        std::optional<std::string> words; // an answer that holds nothing else
    };
    void send(const std::shared_ptr<Report>& report);
    void ended(const std::shared_ptr<Report>& report, Http::End end, const Refusal& refusal);
    static bool isFinal(Report& report, Http::End end, const Refusal& refusal);
    void settle(const std::shared_ptr<Report>& report, Http::End end, const Refusal& refusal);
    void drop(const std::shared_ptr<Report>& report);
    void keep() const;

    std::vector<std::shared_ptr<Report>> reports_;
    std::map<int, LateAnswer> late_;
};

Outbox& outbox();

} // namespace qv
