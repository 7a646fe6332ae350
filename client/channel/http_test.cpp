/*
 * Sends requests through `Http::post` and `Http::ask` and checks what callbacks, listeners, clock,
 * overlay and dialogs make of the answers. A test posts, calls `deliver` so that the request shows
 * up in `waiting`, and then `answer`, which takes the first one there. To let answers arrive in
 * another order, the entries are swapped or rotated before that. The callbacks of
 * `HttpFixture::heard` and the `Player` object write into the same `log`, so comparing one string
 * proves both what happened and in which order. An empty list as the answer counts as unreadable
 * and ends as `NoConnection`.
 */
#include "client/channel/codec/command_codes.h"
#include "client/channel/http.h"

#include "base/text.h"
#include "client/channel/question.h"
#include "client/channel/rpc_code.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/start/restart.h"
#include "engine/ui/text_field.h"
#include "tests/channel_fixture.h"

using namespace qv;

namespace
{

// Adds to the channel fixture callbacks that write into `log`, and a count of the loading
// overlays. Texts are appended with a leading space, which the expected strings must repeat.
class HttpFixture : public ChannelFixture
{
public:
    /// What callbacks say, in their order.
    Http::Options heard(Owner owner = sessionLifetime())
    {
        // Indexes `names` by the numeric value of `End`, so the names must stay in the order in
        // which the enum declares its values.
        const auto ended = [this](Http::End end) {
            constexpr const char* names[] = {"result", "refused", "no connection", "dropped"};
            log += concat(" end:", names[static_cast<int>(end)]);
        };
        // All three callbacks hang on `owner`. When a test passes a node and removes it before the
        // answer, none of them writes, and the log then shows only what runs without the asker.
        return {.reply = {owner, [this](const Value& result) { log += " " + result.toText(); }},
                .onError = {owner, [this](const std::string& code) { log += " " + code; }},
                .onEnd = {owner, ended}};
    }
    void post(int action) { Http::post(action, Value::map(), heard()); }
    size_t overlays()
    {
        // Counts the overlays instead of asking whether there is one, so that a second one stacked
        // on the first would be noticed.
        size_t count = 0;
        for (const auto& child : theStage().scene()->children())
            count += child->className() == "Loading";
        return count;
    }
};

// Stands in for the player's record: it stores nothing and only logs what it is given. Tests
// register it under 7; those that leave it out see no request for the record after a lost answer.
class Player : public AppObject
{
public:
    explicit Player(std::string& log) : log_(log) {}
    void update(const Value& data) override
    {
        log_ += " update" + data["coin"].toText();
        // Raised in the middle of taking the answer, before `baseInfoUpdate` has run. The test
        // with listeners relies on this to show that events are held back until everything is
        // applied.
        GameEvent::dispatchEvent("coins", data);
    }
    void baseInfoUpdate(const Value& data) override
    {
        log_ += " base" + data["wood"].toText() + data["isAlertPiao"].toText();
    }

private:
    // The `log` of the fixture, held by reference so that record changes and callbacks form one
    // sequence. It must outlive this object.
    std::string& log_;
};

} // namespace

TEST_CASE_FIXTURE(HttpFixture, "without a login only commands up to 15 are sent")
{
    // An empty key means that nobody is logged in. Command 16 ends at once: its end is logged
    // before `deliver`, and no overlay opens. Command 15 goes out, so `waiting` holds one request
    // and not two.
    globals().AUTH_KEY.clear();
    post(16);
    CHECK(log == " end:dropped");
    CHECK(overlays() == 0);
    post(15);
    CHECK(overlays() == 1);
    deliver();
    CHECK(waiting.size() == 1);
}

TEST_CASE_FIXTURE(HttpFixture, "clock and player are up to date before anybody hears of an answer")
{
    app()->setObject(7, std::make_shared<Player>(log));
    // The clock carries over from case to case: 3000 stays where an answer brings no `servertime`.
    // It also stays in the fifth case, because an answer with `result` 0 and a `msg` is refused
    // before its 9000 or its coins are taken. Error codes are different: their `updateData` is
    // applied first, and the code is the same whether it comes bare or inside an object.
    const struct {
        const char* answer;
        std::string heard;
        int64_t clock;
    } cases[] = {
        {R"({"result": true, "servertime": 2000})", " true end:result", 2000},
        {R"({"result": {"errorCode": "fcec0190"}, "servertime": 3000, "updateData": {"coin": 5}})",
         " update5 fcec0190 end:refused", 3000},
        {R"({"result": "fcec0190", "updateData": {"coin": 5}})", " update5 fcec0190 end:refused", 3000},
        {R"({"result": 4, "updateData": {"coin": 6}, "baseData": {"wood": 7}})",
         " update6 base7false 4 end:result", 3000},
        {R"({"result": 0, "msg": "Hello", "servertime": 9000, "updateData": {"coin": 5}})", " end:refused",
         3000},
        {R"({"result": {"data": {"server_close": 1, "state": 1}}})", " end:refused", 3000},
    };
    for (const auto& each : cases) {
        CAPTURE(each.answer);
        log.clear();
        post(100);
        deliver();
        answer(*parseJson(each.answer));
        CHECK(log == each.heard);
        CHECK(SERVERTIME() == each.clock);
    }
    CHECK(AUTH_KEY().empty()); // ended by the maintenance
}

TEST_CASE_FIXTURE(HttpFixture, "his record is taken when no command has been answered since it was asked for")
{
    app()->setObject(7, std::make_shared<Player>(log));
    Http::Options options = heard();
    options.apply = [this](const Value&) { log += " taken"; };
    options.ifOutdated = [this](const Value&) { log += " told"; };
    Http::ask(100, {}, options);
    // Two rounds, because the repeated question can be outdated just like the first. The command
    // is sent after the question but answered before it, so the record in the answer may lack what
    // the command did.
    for (const char* command : {" 1", " 2"}) {
        log.clear();
        post(101);
        deliver();
        std::swap(waiting[0], waiting[1]);
        answer(Value::map({{"result", command}}));
        answer(*parseJson(R"({"result": "old", "updateData": {"coin": 5}})"));
        // There is no " update5" here: the outdated record is not applied, nor do `reply` and
        // `onEnd` hear of it. They wait for the answer to the repetition.
        CHECK(log == concat(" ", command, " end:result told"));
        REQUIRE(waiting.size() == 1); // asked again
    }
    log.clear();
    answer(*parseJson(R"({"result": "new", "updateData": {"coin": 6}})"));
    CHECK(log == " update6 taken new end:result");
    CHECK(waiting.empty());

    // Commands that were sent before it are told of in it: one more time is enough.
    post(101);
    post(102);
    Http::ask(100, {}, options);
    deliver();
    answer(Value::map({{"result", 1}}));
    // Now the question is answered between the two commands. 101 was answered since it was asked,
    // so it is outdated and goes out again behind 102. The later answer to 102 does not outdate
    // the repetition, which was sent after that command.
    std::swap(waiting[0], waiting[1]);
    log.clear();
    answer(Value::map({{"result", "old"}}));
    answer(Value::map({{"result", 2}}));
    answer(Value::map({{"result", "new"}}));
    CHECK(log == " told 2 end:result taken new end:result");
    CHECK(waiting.empty());
}

TEST_CASE_FIXTURE(HttpFixture, "an answer that a later one has overtaken is followed by his record")
{
    app()->setObject(7, std::make_shared<Player>(log));
    // The same two answers arrive once in the order of sending and once reversed. Only the
    // reversed order may lead to a request for the record, as the answer to 100 may then bring
    // older values than those of 101.
    for (const bool isOvertaken : {false, true}) {
        post(100);
        post(101);
        deliver();
        if (isOvertaken)
            std::swap(waiting[0], waiting[1]);
        answer(Value::map({{"result", 1}, {"servertime", 2000}}));
        wait(5);
        answer(Value::map({{"result", 1}, {"servertime", 2001}}));
        // The first answer sets 2000 and five seconds pass, so the clock shows 2005. The 2001 of
        // the late answer is behind that and is not taken.
        CHECK(SERVERTIME() == 2005); // no countdown goes back
        REQUIRE(waiting.size() == (isOvertaken ? 1 : 0));
    }
    CHECK(decodeRequest(waiting[0].body(), key)->code == ACT_REQUEST_UPDATE_USERDATA_CODE);
}

TEST_CASE_FIXTURE(HttpFixture, "what a lost answer held is fetched, but not in a circle")
{
    app()->setObject(7, std::make_shared<Player>(log));
    post(100);
    deliver();
    answer(Value::list()); // no answer that could be read
    CHECK(log == " end:no connection");
    REQUIRE(waiting.size() == 1);
    CHECK(decodeRequest(waiting[0].body(), key)->code == ACT_REQUEST_UPDATE_USERDATA_CODE);
    // The request for the record is lost as well. It is not repeated at once, which would go on
    // without end while the server is away, but stays owed until some answer proves that the
    // server can be reached.
    answer(Value::list());
    CHECK(waiting.empty());
    post(101); // the server answers again
    deliver();
    answer(Value::map({{"result", 1}}));
    REQUIRE(waiting.size() == 1);
    CHECK(decodeRequest(waiting[0].body(), key)->code == ACT_REQUEST_UPDATE_USERDATA_CODE);
}

TEST_CASE_FIXTURE(HttpFixture,
                  "after a lost or refused answer, what the command changes is fetched until it comes")
{
    static constexpr int fetchCode = 102;
    // Counts by the decoded command code, so that other requests in `waiting` do not disturb the
    // result.
    const auto fetches = [this] {
        return std::ranges::count(waiting, fetchCode, [](const HttpExchange& exchange) {
            return decodeRequest(exchange.body(), key)->code;
        });
    };
    // Passes `onEnd` on to its own request. Through it the caller learns whether the fetch
    // succeeded, was lost and has to wait, or may run again.
    const Http::Fetch fetch = [](Http::OnEnd onEnd) {
        Http::post(fetchCode, {}, {.onEnd = std::move(onEnd), .showLoading = false});
    };
    const struct {
        const char* answer;
        int fetches;
    } cases[] = {{R"({"result": 1})", 0}, {R"({"result": {"errorCode": "fcec0190"}})", 1}, {"[]", 1}};
    for (const auto& each : cases) {
        CAPTURE(std::string(each.answer));
        Http::post(100, {}, {.changes = {fetch}});
        deliver();
        answer(*parseJson(each.answer));
        REQUIRE(fetches() == each.fetches);
        if (each.fetches > 0)
            answer(Value::list()); // lost too: it waits
        CHECK(waiting.empty());
    }
    // The fetch lost in the loop above is still owed. The successful answer to an unrelated
    // command sets it going.
    post(101);
    deliver();
    answer(Value::map({{"result", 1}}));
    CHECK(fetches() == 1);

    // Asked for while it runs, it runs once more: it may bring what was true before.
    for (int i = 0; i < 3; ++i)
        Http::post(100, {}, {.changes = {fetch}});
    deliver();
    // The fetch that is still running moves from the front to the back, so that the three refusals
    // are answered while it runs.
    std::ranges::rotate(waiting, waiting.begin() + 1);
    for (int i = 0; i < 3; ++i)
        answer(*parseJson(R"({"result": {"errorCode": "fcec0190"}})"));
    // Three refusals ask for three fetches but cause just one more run: one is under way, one
    // follows when it is answered, then none is left.
    for (const int left : {1, 1, 0}) {
        CHECK(fetches() == left);
        if (left > 0)
            answer(Value::map({{"result", 1}}));
    }
    CHECK(waiting.empty());
}

TEST_CASE_FIXTURE(HttpFixture,
                  "without an answer the player is told, and only dialogs in which he types stay")
{
    const auto isOpen = [](const NodeRef& dialog) { return static_cast<bool>(dialog); };
    const struct {
        const char* name;
        // A pointer to `post` also fits `ask`, since both have the same signature. Default
        // arguments do not work through a pointer, so data and options are passed in each call.
        decltype(&Http::post) send;
        Http::Options options;
        bool isTold, closes;
    } cases[] = {{"a command", Http::post, {}, true, true},
                 {"a question", Http::ask, {}, true, false},
                 {"a background report", Http::post, {.showLoading = false}, false, false},
                 {"one whose screen tells", Http::post, {.tellsLoss = false}, false, false}};
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        const NodeRef question = AlertYesNo::create({.msg = "Buy it?"});
        const NodeRef form = runningView()->add(create<PopUpBaseMask>());
        // The text field is what keeps this dialog open; `question` has none and closes in the
        // first case.
        form->add(create<TextField>());
        // Sent twice, so that two lost answers show whether the player gets a single notice for
        // both.
        each.send(100, {}, each.options);
        each.send(100, {}, each.options);
        deliver();
        answer(Value::list());
        answer(Value::list());
        CHECK(isOpen(question) != each.closes);
        CHECK(isOpen(form));
        size_t notices = 0;
        // Leaves out `question`, which has the same class as the notice and stays open in three of
        // the four cases.
        for (const auto& child : runningView()->children())
            notices += child->className() == "AlertYesNo" && NodeRef(child) != question;
        CHECK(notices == (each.isTold ? 1 : 0));
        // Walks over a copy, because `remove` changes the list of children. Without the clearing,
        // dialogs of one case would be counted in the next.
        for (const auto& child :
             std::vector<NodeRef>(runningView()->children().begin(), runningView()->children().end()))
            if (child.as<PopUpBaseMask>())
                child->remove();
    }
}

TEST_CASE_FIXTURE(HttpFixture, "listeners hear of an answer when all of it is applied, and before the asker")
{
    app()->setObject(7, std::make_shared<Player>(log));
    GameEvent::addEventListener(
        "coins", withSession([&](const Event& event) { log += " heard" + event["coin"].toText(); }));
    // `heard6` comes from the record and `heard8` from `apply`; both follow " apply", although
    // both events were raised before that word was logged. In the third case the error code wins
    // over `"ret":1`, so `apply` does not run. With the screen closed, `apply` and the listeners
    // still run while reply, error and end fall silent.
    const struct {
        const char* name;
        bool askerGoes;
        const char *result, *heard;
    } cases[] = {
        {"success", false, R"({"ret":1})", R"( update6 base7false apply heard6 heard8 {"ret":1} end:result)"},
        {"no success", false, R"({"ret":0})", " update6 base7false heard6 end:refused"},
        {"an error", false, R"({"ret":1,"errorCode":"fcec0190"})",
         " update6 base7false heard6 fcec0190 end:refused"},
        {"success for a closed screen", true, R"({"ret":1})", " update6 base7false apply heard6 heard8"},
        {"an error for a closed screen", true, R"({"errorCode":"fcec0027"})", " update6 base7false heard6"},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        log.clear();
        Node& asker = runningView()->add(create<Node>());
        Http::Options options = heard(asker);
        options.onlyIf = RpcCode::succeeded;
        options.apply = [&](const Value&) {
            GameEvent::dispatchEvent("coins", Value::map({{"coin", 8}}));
            log += " apply";
        };
        Http::post(100, Value::map(), options);
        // Removed after sending and before the answer, as when a player closes the screen while
        // the request is on its way.
        if (each.askerGoes)
            asker.remove();
        deliver();
        answer(*parseJson(
            concat(R"({"updateData": {"coin": 6}, "baseData": {"wood": 7}, "result": )", each.result, "}")));
        CHECK(log == each.heard);
    }
    CHECK(sceneChild(TipLayer::bandTag)); // nobody else could tell of the last error
}

TEST_CASE_FIXTURE(HttpFixture, "one overlay covers all requests, until the last of them has ended")
{
    post(100);
    post(101);
    CHECK(overlays() == 1);
    // Never answered here. As it does not want the overlay, it must not keep it open either.
    Http::post(102, {}, {.showLoading = false});
    deliver();
    answer(Value::map({{"result", 1}}));
    wait(0.05);
    CHECK(overlays() == 1);
    answer(Value::map({{"result", 1}}));
    // Posted with no time passing after the last answer, so the overlay has to stay without a gap.
    // Its 35 s start here: after 34.5 s the overlay is still there, after 35.5 s it is gone.
    post(103); // from within the answer, as it were
    wait(34.5);
    CHECK(overlays() == 1);
    wait(1);
    CHECK(overlays() == 0);
}

TEST_CASE_FIXTURE(HttpFixture, "answers to an earlier login are dropped")
{
    post(100);
    post(101);
    deliver();
    // Each subcase runs the test from its start, with two fresh requests. A changed key alone is
    // enough to disown them.
    SUBCASE("after another login") { globals().AUTH_KEY = "second login"; }
    SUBCASE("after a restart, even with the same key")
    {
        reStartGame(false);
        wait(5);
        // Sets the key by hand after the restart, so that comparing keys could not tell the old
        // requests from new ones.
        globals().AUTH_KEY = "first login";
    }
    SUBCASE("after the server ended the login")
    {
        answer(*parseJson(R"({"result": {"errorCode": "fcec0076"}})"));
        CHECK(log == " fcec0076 end:refused");
        CHECK(runningView()->alertView); // only a new login leads on
        log.clear();
    }
    // The late answers carry a clock of 5000, so that taking even a part of one would show.
    while (!waiting.empty())
        answer(Value::map({{"result", 1}, {"servertime", 5000}}));
    CHECK(log.empty());
    CHECK(SERVERTIME() < 5000);
    wait(0.05);
    CHECK(overlays() == 0);
}

TEST_CASE_FIXTURE(HttpFixture, "a notice of maintenance that can be closed leads to a new login")
{
    // A reference that turns empty when its view is destroyed, which later proves that the old
    // screen was really replaced.
    const NodeRef before(runningView());
    post(100);
    deliver();
    answer(*parseJson(
        R"({"result": {"data": {"server_close": 1, "state": 2, "end_time": 90}}, "servertime": 1})"));
    Ref<AlertYesNo> notice;
    for (const auto& child : runningView()->children())
        if (child->className() == "AlertYesNo")
            notice = NodeRef(child).as<AlertYesNo>();
    REQUIRE(notice);
    notice->onSureHandle();
    wait(5);
    CHECK_FALSE(before);
    CHECK(runningView()->getName() == "LoginScene");
}

TEST_CASE_FIXTURE(HttpFixture, "an answer may end the session that asked")
{
    // The restart is requested while the answer is still being handled. `onEnd` must nevertheless
    // be called afterwards, or buttons and queues that wait for it would hang until the login
    // scene appears.
    Http::post(100, Value::map(), {.reply = withSession([] { reStartGame(false); }), .onEnd = heard().onEnd});
    deliver();
    answer(Value::map({{"result", 1}}));
    CHECK(log == " end:result");
    wait(5);
    CHECK(runningView()->getName() == "LoginScene");
}
