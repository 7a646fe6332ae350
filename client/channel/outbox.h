#pragma once

#include "client/channel/http.h"
#include "engine/scene/timer.h"

#include <map>
#include <memory>
#include <vector>

namespace qv
{

/// Reports of what has happened, which the server must hear. Each is kept on the device, by account, and sent
/// every 3 s until it is taken or refused; those of an earlier run after the next login. It may arrive twice:
/// the server has to book it once, and to answer a repetition as it did the first.
class Outbox
{
public:
    /// What came of the report of an earlier login, with what was kept for that.
    using LateAnswer = std::function<void(const Value& about, const Value& result)>;

    /// `options` as for Http::post; they end with the session. `onError` hears of a refusal that is final.
    void tell(int action, const Value& data, const Value& about = {}, Http::Options options = {});
    bool holds(int action) const;

    /// A feature that wants to hear of late answers registers when it starts.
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
        int tries = 0;
        Timer pause;
    };
    void send(const std::shared_ptr<Report>& report);
    void ended(const std::shared_ptr<Report>& report, Http::End end, bool isBusy);
    void keep() const;

    std::vector<std::shared_ptr<Report>> reports_;
    std::map<int, LateAnswer> late_;
};

Outbox& outbox();

} // namespace qv
