#include "client/channel/http.h"

#include "base/log.h"
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/codec/envelope.h"
#include "client/channel/codec/secrets.h"
#include "client/channel/question.h"
#include "client/channel/renewal.h"
#include "client/channel/request.h"
#include "client/channel/rpc_account.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/loading.h"
#include "client/kit/open_dialogs.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/start/app.h"
#include "client/runtime/start/restart.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/values/characters.h"
#include "client/runtime/values/records.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/guard.h"
#include "engine/host/host.h"
#include "engine/net/http_client.h"
#include "engine/scene/timer.h"

#include <algorithm>
#include <array>
#include <map>
#include <optional>

namespace qv::Http
{

using ConfigHelp::getTipStr;

namespace
{

/// One loading overlay serves all requests, until the last of them has ended.
class Overlay
{
public:
    void begin()
    {
        ++requests_;
        closing_.stop();
        if (!view_)
            view_ = Loading::showBg({}, true);
    }
    void end()
    {
        const auto close = [this] {
            if (view_)
                view_->close();
        };
        if (--requests_ == 0)
            closing_ = after(0.02, close); // not yet: the answer may send the next request
    }

private:
    int requests_ = 0;
    Timer closing_;
    Ref<Loading> view_;
};

void showWords(const std::string& words) { AlertYesNo::create({.msg = words, .isOnlySure = true}); }

/// What the senders below differ in.
struct Manner {
    bool isQuestion = false;
    int timesBefore = 0;  // that it was asked
    double patience = 35; // seconds without a byte
    OnWords onWords = withSession(showWords);
};

/// Under which login a command was sent. Another login, or another session, does not get its answer.
class Login
{
public:
    bool sessionLasts() const { return session_.lives() && app(); }
    bool lasts() const { return sessionLasts() && key_ == AUTH_KEY(); }

private:
    std::string key_ = AUTH_KEY();
    Owner session_ = sessionLifetime();
};

/// Tells when newer answers have come before an older one.
struct Order {
    int64_t sent = 0;    // requests
    int64_t changes = 0; // commands that were answered, and pushes that changed his record
    int64_t newest = 0;  // which of those commands, and of the records that were taken, was sent last
    std::map<std::string, int64_t> pushed; // by field of his record: what `sent` was when a push changed it
    std::optional<int64_t> pushedAt;       // when one last did, on the server's clock
};

Order& order() { return session().get<Order>(); }

/// A request on its way.
struct Trip {
    Value data;
    OpenDialogs dialogs;
    int64_t number = ++order().sent;
    int64_t changes = order().changes;
    double sentAt = theClock().now();
};

/// Whether it holds a field that a push has changed since. A refresh has them in its result.
bool isBehindPush(const Trip& trip, const Value& answer)
{
    const auto isPushed = [&](const Value::Entry& field) {
        const auto push = order().pushed.find(field.key);
        return push != order().pushed.end() && push->second >= trip.number;
    };
    return std::ranges::any_of(std::array{"updateData", "baseData", "result"}, [&](const char* delta) {
        return std::ranges::any_of(answer[delta].entries(), isPushed);
    });
}

/// Whether a push came at about the time when his record was written, or later: then it may lack that.
bool mayLackPush(const Value& record)
{
    constexpr int64_t clocksApart = 2; // at most, in seconds
    return order().pushedAt && *order().pushedAt + clocksApart >= checkint(record["servertime"]);
}

/// Answers whether what has come since the request was sent may be newer than this answer to it.
bool noteArrival(const Trip& trip, const Manner& manner, bool isWholeRecord, const Value& answer)
{
    // A record mostly tells already of a push, and of a command that was sent before it. So it is asked for
    // only once more, or three times when it may lack a push: else that would never end while he trains
    // soldiers on a slow line.
    const int mostTimes = mayLackPush(answer) ? 3 : 1;
    const bool isUnsure = isWholeRecord ? manner.timesBefore < mostTimes && order().changes > trip.changes
                                        : isBehindPush(trip, answer);
    const bool isOlder = order().newest > trip.number || isUnsure;
    if (!manner.isQuestion)
        ++order().changes;
    if (!manner.isQuestion || (isWholeRecord && !isOlder))
        order().newest = std::max(order().newest, trip.number);
    return isOlder;
}

std::string localTime() { return localTimeText(theClock().deviceTime(), "%y-%m-%d %H:%M:%S"); }

constexpr int replayUpload = RpcCode::ACT_SAVE_REPLAY_BATTLE_DATA;
constexpr int replayDownload = RpcCode::ACT_GET_REPLAY_BATTLE_DATA;

void traceRequest(int action, const Value& data)
{
    if (theHost().isDesktop())
        logInfo(concat("act-------->>>> ", localTime(), " ", action, " ",
                       action == replayUpload ? "(a replay)" : writeJson(maskCommand(action, data))));
}

void traceAnswer(int action, const Value& answer)
{
    if (!theHost().isDesktop() || action == ACT_GET_USER_INFO_CODE)
        return;
    const bool isLong =
        action == replayDownload || action == ACT_GET_MAIL_INFO_CODE || action == ACT_RANK_DATE_CODE;
    logInfo(concat("response======>>> ", localTime(), " ", action, " ",
                   isLong ? "(too long to show)" : writeJson(maskSecrets(answer))));
}

void applyToPlayer(const Value& answer, bool isAlertPiao, double secondsUnderWay)
{
    // No countdown goes back because the answer has taken its time.
    if (const int64_t time = checkint(answer["servertime"]); answer.has("servertime"))
        SET_SERVER_TIME(time >= SERVERTIME()
                            ? time
                            : std::min(SERVERTIME(), time + static_cast<int64_t>(secondsUnderWay)));
    const std::shared_ptr<AppObject> player = app()->getObject(UID());
    if (!player)
        return;
    // Each under its own guard: what was paid for must not be lost to an error in the step before.
    if (!answer["updateData"].empty())
        guard("updateData", [&] { player->update(answer["updateData"]); });
    if (Value base = answer["baseData"]; !base.empty()) {
        base.set("isAlertPiao", isAlertPiao);
        guard("baseData", [&] { player->baseInfoUpdate(base); });
    }
}

/// His record merges chests, and is told only once which are gone: also by an answer that is not taken.
void takeGoneChests(const Value& answer)
{
    Value gone = Value::map();
    for (const char* delta : {"result", "updateData", "baseData"}) {
        const Value& chests = answer[delta]["map_box"];
        for (const auto& [id, chest] :
             record::entriesOf(chests.has("box_list") ? chests["box_list"] : chests))
            if (!isTableAndNums(chest))
                gone.set(id, Value::map());
    }
    const std::shared_ptr<AppObject> player = app()->getObject(UID());
    if (player && !gone.empty())
        guard("gone chests", [&] { player->update(Value::map({{"map_box", gone}})); });
}

void refused(int action, const std::string& code, const Options& options)
{
    const bool loginEnded = code == loginHasEnded;
    if (options.onError)
        options.onError(code);
    else if (!loginEnded)
        showError(code);

    if (loginEnded)
        RpcCode::loginEnded(code);
    else if ((code == "fcec0027" || code == "fcec0028") && action != ACT_REQUEST_UPDATE_USERDATA_CODE)
        renewal().begin({RpcCode::catchUpUserdata});
}

void closedForMaintenance(const Value& result)
{
    // Some notices can be closed: without a login the game behind them would be dead.
    Callback<> onClosed;
    if (!AUTH_KEY().empty())
        onClosed = withSession([] { reStartGame(false); });
    Request::closeRequestAndHeart();
    if (const NodeRef scene = getRunningScene())
        scene->add(create<AlertMaintainView>(result, onClosed), Layer::dialog);
}

/// A failure may also come as the bare code in place of the record.
bool isErrorCode(std::string_view text)
{
    return text.size() == 8 && text.starts_with("fcec") &&
           text.find_first_not_of("0123456789", 4) == std::string_view::npos;
}

End receive(int action, const Value& answer, const Options& options, const OnWords& onWords,
            double secondsUnderWay, bool isOutdated)
{
    traceAnswer(action, answer);
    const Value& result = answer["result"];
    if (answer.has("msg") && checkint(result) == 0) {
        onWords(answer["msg"].toText());
        return End::Refused;
    }
    const Value& error = isErrorCode(result.textView()) ? result : result["errorCode"];
    const bool isError = !error.isNone();
    const bool isClosed = checkint(result["data"]["server_close"]) == 1;
    const bool isGood = !isError && !isClosed && (!options.onlyIf || options.onlyIf(result));
    GameEvent::raiseAfter([&] {
        if (isGood && isOutdated) {
            takeGoneChests(answer);
            return options.ifOutdated(result);
        }
        applyToPlayer(answer, options.isAlertPiao, secondsUnderWay);
        if (isGood && options.apply)
            options.apply(result);
    });
    if (isError)
        refused(action, error.toText(), options);
    else if (isClosed)
        closedForMaintenance(result);
    else if (isGood && !isOutdated)
        options.reply(result);
    return isGood ? End::Result : End::Refused;
}

/// The server believes that the client has heard what an answer held, also when it never came.
void renew(int action, End end, const Options& options)
{
    if (end != End::NoConnection)
        renewal().answerArrived();
    else if (action == ACT_REQUEST_UPDATE_USERDATA_CODE)
        renewal().wait(RpcCode::catchUpUserdata); // at once it would go round in a circle
    else if (app()->getObject(UID()))
        renewal().begin({RpcCode::catchUpUserdata});
    if (end != End::Result)
        renewal().begin(options.changes);
}

struct Server {
    bool isAnswering = true;
    double answeredAt = 0;
};

void noteIfServerAnswers(bool isAnswering)
{
    Server& server = session().get<Server>();
    if (isAnswering)
        server.answeredAt = theClock().now();
    if (std::exchange(server.isAnswering, isAnswering) != isAnswering)
        GameEvent::dispatchEvent(GameEvent::EVENT_SERVER_ANSWERS, Value::map({{"isAnswering", isAnswering}}));
}

/// However many are lost together, he reads it once; of a change rather than of a question.
void tellOfLoss(bool isQuestion, const OpenDialogs& dialogs)
{
    struct Told {
        Ref<AlertYesNo> notice;
    };
    auto& notice = session().get<Told>().notice;
    if (!isQuestion)
        dialogs.withdraw();
    else if (notice)
        return;
    if (notice)
        notice->remove();
    notice = AlertYesNo::create(
        {.msg = getTipStr(isQuestion ? "login_no_answer" : "no_answer"), .isOnlySure = true});
    // An impatient tap on what he has pressed would close it unread.
    const Ref<Loading> shield = Loading::showBg();
    if (shield)
        shield->run(action::sequence(action::delay(0.4), action::removeSelf()));
}

void send(int action, const Value& data, const Options& options, const Manner& manner = {});

void ended(int action, const HttpAnswer& reply, const Options& options, const Manner& manner,
           const Trip& trip)
{
    End end = End::NoConnection;
    const bool isWholeRecord = static_cast<bool>(options.ifOutdated);
    bool isOlder = false;
    if (reply.good()) {
        const Result<Value> answer = decodeAnswer(reply.body, startUp().channelKey);
        if (!answer)
            logInfo(concat("answer to ", action, ": ", answer.error()));
        else if (answer->isMap())
            // An error in a callback must not keep those waiting who wait for the end.
            guard(concat("answer to ", action), [&] {
                end = End::Result;
                isOlder = noteArrival(trip, manner, isWholeRecord, *answer);
                end = receive(action, *answer, options, manner.onWords, theClock().now() - trip.sentAt,
                              isOlder && isWholeRecord);
            });
    }
    if (!AUTH_KEY().empty()) {
        noteIfServerAnswers(end != End::NoConnection);
        renew(action, end, options);
        if (isOlder && !isWholeRecord && app()->getObject(UID()))
            renewal().begin({RpcCode::catchUpUserdata});
        if (end == End::NoConnection && options.tellsLoss.value_or(options.showLoading))
            tellOfLoss(manner.isQuestion, trip.dialogs);
    }
    if (isOlder && isWholeRecord && end == End::Result)
        return send(action, trip.data, options, {.isQuestion = true, .timesBefore = manner.timesBefore + 1});
    options.onEnd(end);
}

void send(int action, const Value& data, const Options& options, const Manner& manner)
{
    ensure(action > 0, "a command without a number");
    constexpr int lastWithoutLogin = 15;
    if (AUTH_KEY().empty() && action > lastWithoutLogin) {
        options.onEnd(End::Dropped);
        return;
    }
    if (IMEI().empty())
        startUp().IMEI = theHost().deviceId();
    if (options.showLoading)
        session().get<Overlay>().begin();
    traceRequest(action, data);

    const CommandRequest request{.uid = UID(),
                                 .authKey = AUTH_KEY(),
                                 .code = action,
                                 .data = data.isNone() ? Value::map() : data,
                                 .language = LANGUAGE(),
                                 .version = GAME_VERSION()};
    theHttpClient().send({.url = SERVER_URL(),
                          .body = encodeRequest(request, startUp().channelKey),
                          .stalledSeconds = manner.patience},
                         [=, login = Login(), trip = Trip{data}](const HttpAnswer& reply) {
                             if (login.sessionLasts() && options.showLoading)
                                 session().get<Overlay>().end();
                             if (login.lasts())
                                 Request::handOnWaiting(); // which may end the login
                             if (login.lasts())
                                 ended(action, reply, options, manner, trip);
                         });
}

} // namespace

void post(int action, const Value& data, Options options) { send(action, data, options); }

void ask(int action, const Value& data, Options options)
{
    send(action, data, options, {.isQuestion = true});
}

void report(int action, const Value& data, Options options, double patience, OnWords onWords)
{
    send(action, data, options, {.patience = patience, .onWords = std::move(onWords)});
}

void recordPushed(const Value& changed)
{
    ++order().changes;
    order().pushedAt = SERVERTIME();
    for (const Value::Entry& field : changed.entries())
        order().pushed[field.key] = order().sent;
}

double lastAnswerAt() { return session().get<Server>().answeredAt; }

void showError(const std::string& code)
{
    if (getTipStr(code).empty())
        TipLayer::play(formatText(getTipStr("request_refused"), cutText(code, 32)));
    else
        TipLayer::playErrorCode(code);
}

} // namespace qv::Http
