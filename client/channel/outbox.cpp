#include "client/channel/outbox.h"

#include "base/text.h"
#include "client/channel/question.h"
#include "client/channel/renewal.h"
#include "client/channel/rpc_account.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr double secondsBetweenTries = 3;
constexpr std::string_view serverFault = "fcec0300";

std::string storeKey() { return concat("outbox of ", UID()); }

} // namespace

Outbox& outbox() { return session().get<Outbox>(); }

void Outbox::tell(int action, const Value& data, const Value& about, Http::Options options)
{
    options.showLoading = false;
    options.tellsLoss = false;
    reports_.push_back(std::make_shared<Report>(action, data, about, std::move(options)));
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
    const auto left = std::make_shared<size_t>(kept.size());
    const auto triedOne = [tried, left] {
        if (--*left == 0)
            tried();
    };
    for (const Value& row : kept.items()) {
        auto report = std::make_shared<Report>(static_cast<int>(row[0].toInt()), row[1], row[2]);
        report->asker = {.showLoading = false, .tellsLoss = false};
        if (const auto heard = late_.find(report->action); heard != late_.end())
            report->asker.apply = std::bind_front(heard->second, report->about);
        report->tried = withSession(triedOne);
        reports_.push_back(std::move(report));
    }
    if (reports_.empty())
        return tried();
    for (const auto& report : std::vector(reports_))
        send(report);
}

void Outbox::send(const std::shared_ptr<Report>& report)
{
    ++report->tries;
    const auto isBusy = std::make_shared<bool>(false);
    Http::Options options = report->asker;
    options.onError = withSession([report, isBusy](const std::string& code) {
        *isBusy = code == serverFault;
        if (!*isBusy && code != "fcec0076") // the login has ended, which has its own notice
            report->asker.onError(code);
    });
    options.onEnd = withSession([this, report, isBusy](Http::End end) { ended(report, end, *isBusy); });
    Http::report(report->action, report->data, options);
}

void Outbox::ended(const std::shared_ptr<Report>& report, Http::End end, bool isBusy)
{
    const bool loginLasts = !AUTH_KEY().empty();
    const bool isHeard = loginLasts && !isBusy && end != Http::End::NoConnection;
    if (isHeard) {
        std::erase(reports_, report);
        keep();
        if (report->tries > 1 &&
            app()->getObject(UID())) { // an earlier try may have been booked, and counted
            renewal().begin({RpcCode::catchUpUserdata});
            renewal().begin(report->asker.changes);
        }
        report->asker.onEnd(end);
    } else if (loginLasts) {
        report->pause = after(secondsBetweenTries, [this, waiting = std::weak_ptr(report)] {
            if (const auto again = waiting.lock())
                send(again);
        });
    }
    std::exchange(report->tried, {})();
}

void Outbox::keep() const
{
    Value rows = Value::list();
    for (const auto& report : reports_)
        rows.push(Value::list({report->action, report->data, report->about}));
    theStore().setText(storeKey(), writeJson(rows));
}

} // namespace qv
