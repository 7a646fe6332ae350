/*
 * Tests how the game and the phone's application talk, with a recording host in the phone's place.
 * `host.replies` prepares an answer before the call, `last.reply()` gives one later,
 * `host.failing` lets a call fail, and play() runs scripted taps, waits and checks. The tests
 * compare a call as text and then look at what the game shows, stores or sends to the server.
 */
#include "client/platform/platform.h"

#include "base/log.h"
#include "client/channel/codec/command_codes.h"
#include "client/channel/rpc_account.h"
#include "client/platform/real_name_view.h"
#include "client/platform/tools_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/start/start_up.h"
#include "engine/draw/bitmap.h"
#include "engine/host/recording_host.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"
#include "tests/game_fixture.h"

using namespace qv;
using namespace qv::JniUtil;

namespace
{

Value json(std::string_view text) { return *parseJson(text); }

struct Phone : GameFixture {
    Phone() : GameFixture("new", {.phone = true}) {}
    // A logged error that a test has not taken itself fails that test when the fixture goes.
    ~Phone() { CHECK(takeLoggedErrors() == std::vector<std::string>{}); }

    /// "startPay ["A",1]", and forgets it.
    std::string lastCall()
    {
        REQUIRE(!host.calls.empty());
        // Takes the latest call and drops the earlier ones, so a later host.calls.empty() speaks
        // only of calls made since. `last` keeps the call, for replying after other steps.
        last = std::exchange(host.calls, {}).back();
        Value arguments = Value::list();
        for (const Value& argument : last.arguments)
            arguments.push(argument);
        return concat(last.method, " ", writeJson(arguments));
    }
    /// For commands whose answer does not matter here.
    void refuse(int command) { ask(concat(R"(server {"fail": [)", command, R"(, "fcec0300"]})")); }
    bool gameRuns()
    {
        // Asking moves the game on by one step; a clock that stands still means the game is held.
        const double before = theClock().now();
        run.step();
        return theClock().now() > before;
    }

    RecordingHost& host = static_cast<RecordingHost&>(theHost());
    RecordingHost::Call last;
};

struct Desktop : GameFixture {
    Desktop() : GameFixture("new") {}
};

const PayOrder order{.orderId = "T1",
                     .price = 6,
                     .productId = 12,
                     .name = "Gems",
                     .desc = "60",
                     .notifyUrl = "url",
                     .extend = "x",
                     .signature = "sig"};

} // namespace

TEST_CASE_FIXTURE(Phone, "each store is asked for a payment in its own way, and any reply is handed on")
{
    const std::string player = writeJson(ownPlayer().getUid()) + "," + writeJson(ownPlayer().getName());
    const struct {
        const char *channel, *package;
        void (*pay)(const PayOrder&, OnPayReply);
        // JSON keeps the kinds apart: where the price 6 is passed it arrives as the text "6", or
        // "6.00" for GUOPAN, while the product stays the number 12.
        std::string arguments;
    } stores[] = {{"", "quorvale_new", sdkStartPay, R"("T1","6",12,"","Gems","60","x","url")"},
                  {"MI", "mi", miStartPay, R"("T1",12,"1")"},
                  {"OPPO", "gamecenter", oppoStartPay, R"("T1","6",12,"Gems","60","url")"},
                  {"VIVO", "vivo", vivoStartPay, R"("T1","6",12,"Gems","60","url","sig")"},
                  {"HUAWEI", "huawei", huaweiStartPay, R"("T1",12,"1")"},
                  {"UC", "aligames", ucStartPay, R"("T1",12,"6","url","sig")"},
                  {"GUOPAN", "guopan", guopanStartPay,
                   R"("T1","6.00",12,1,"Gems","60",)" + player + R"(,"qv","Quorvale")"}};
    for (const auto& store : stores) {
        INFO(std::string(store.channel));
        startUp().CHANNEL_ID = store.channel;
        Value heard;
        store.pay(order, withSession([&](const Value& reply) { heard = reply; }));
        CHECK(lastCall() == "startPay [" + store.arguments + "]");
        CHECK(last.target.ends_with(concat(store.package, "/MainActivity")));
        // Of these stores only MI holds the game during a payment; with the others it runs on.
        CHECK(gameRuns() == (CHANNEL_ID() != "MI"));
        last.reply(R"({"result": "1", "purchaseToken": "a+b"})");
        CHECK(heard["result"] == Value(1));
        // For HUAWEI the plus is encoded as %2B, since a bare one in form data would be read as a
        // space.
        CHECK(heard["purchaseToken"].toText() == (CHANNEL_ID() == "HUAWEI" ? "a%2Bb" : "a+b"));
        CHECK(gameRuns());
    }
}

TEST_CASE_FIXTURE(Phone, "the game waits for a long payment, and never stands for good")
{
    startUp().CHANNEL_ID = "MI";
    host.failing = {"startPay"};
    miStartPay(order, {});
    // Taking the error here keeps the fixture's destructor from failing the test.
    CHECK(takeLoggedErrors().size() == 1);
    // A call that failed will get no reply, so both the hold and the payment data must be undone
    // at once.
    CHECK(gameRuns());
    CHECK(payData().isNone());

    host.failing = {};
    miStartPay(order, {});
    lastCall();
    // While the payment is open, a pause of 900 does not restart the game; once the reply is in,
    // the same pause below does.
    play({"pause 900", "wait 1"});
    CHECK(count("MainScene") > 0);
    CHECK(gameRuns()); // although the store has not replied
    last.reply(json(R"({"result": 0})"));
    play({"pause 900", "gone MainScene"});
}

TEST_CASE_FIXTURE(Phone, "a store's login reaches its own command, with what the server passes on encoded")
{
    const struct {
        const char* channel;
        int command;
        const char* encoded;
    } stores[] = {{"MI", ACT_MI_LOGIN_CALLBACK_CODE},
                  {"OPPO", ACT_OPPO_LOGIN_CALLBACK_CODE},
                  {"VIVO", ACT_VIVO_LOGIN_CALLBACK_CODE},
                  {"HUAWEI", ACT_HUAWEI_LOGIN_CALLBACK_CODE, "playerSSign"},
                  {"UC", ACT_UC_LOGIN_CALLBACK_CODE},
                  {"GUOPAN", ACT_GUOPAN_LOGIN_CALLBACK_CODE},
                  {"LENOVO", ACT_LENOVO_LOGIN_CALLBACK_CODE, "token"},
                  {"360", ACT_360_LOGIN_CALLBACK_CODE, "token"},
                  {"PELLWICK", ACT_CHANNEL_LOGIN_CALLBACK_CODE}};
    // Both fields that some store needs encoded are in every reply, so encoding the wrong one, or
    // both, would show.
    const Value reply = json(R"({"result": 1, "token": "+/=", "playerSSign": "+/="})");
    for (const auto& store : stores) {
        INFO(std::string(store.channel));
        startUp().CHANNEL_ID = store.channel;
        refuse(store.command);
        showLogin();
        CHECK(lastCall() == "showLogin []");
        last.reply(reply);
        run.wait(0.2);
        Value expected = reply;
        if (store.encoded)
            expected.set(store.encoded, "%2B%2F%3D");
        CHECK(sent(store.command).at(0)["data"] == expected);
    }
    // CHANNEL_ID is still PELLWICK from the loop's last round. A refusal shows its message and
    // does not offer the login again.
    showLogin();
    lastCall();
    last.reply(json(R"({"result": 0})"));
    play({"wait 0.5", "expect text The login was not allowed."});
    CHECK(host.calls.empty());

    startUp().CHANNEL_ID = "YYB";
    userData() = {};
    showLoginWith("QQ");
    CHECK(lastCall() == R"(showLogin ["QQ"])");
    last.reply(reply);
    CHECK(userData().isNone());
}

TEST_CASE_FIXTURE(Phone, "the maker's software starts once, and offers its login until the player takes it")
{
    // The first round calls initSDK and then showLogin; in the second the software is already
    // running, so only the login follows.
    for (const size_t calls : {2, 1}) {
        host.replies["initSDK"] = "";
        initSDK();
        run.wait(0.3);
        CHECK(host.calls.size() == calls);
        CHECK(lastCall() == "showLogin [true]");
    }
    // A reply that cannot be read counts as no login, and the next offer passes `false`, so that
    // the player is asked.
    last.reply("no JSON");
    run.wait(0.3);
    CHECK(lastCall() == "showLogin [false]");
    refuse(ACT_SDK_LOGIN_CALLBACK_CODE);
    last.reply(json(R"({"result": 1, "auth": 1, "age": 30})"));
    run.wait(0.2);
    CHECK(sent(ACT_SDK_LOGIN_CALLBACK_CODE).size() == 1);
    CHECK_FALSE(IsAntiAddiction());

    showUserCentre();
    lastCall();
    last.reply({});
    play({"gone MainScene"});
}

TEST_CASE_FIXTURE(Phone, "on iOS the store's prices are fetched once, and an order that was left is claimed")
{
    host.platformName = "ios";
    host.replies["checkProductInfo"] =
        json(R"({"result": 1, "productList": [{"productId": "c01", "price": "0.99", "symbol": "$"}]})");
    checkProductInfo();
    // The short `c01` is asked for under its full product name, and the stored prices are keyed by
    // the short one again.
    CHECK(lastCall().find("com.qvg.quorvale.diamonds.c01") != std::string::npos);
    CHECK(last.target == "GameManager");
    run.step();
    CHECK(startUp().IOS_PRODUCT_INFO == json(R"({"c01": {"price": "0.99", "symbol": "$"}})"));
    checkProductInfo();
    CHECK(host.calls.empty());

    host.replies["dealWithUncompleted"] = json(R"({"result": 1, "orderId": "T9"})");
    refuse(ACT_SHOP_BUY_PAY_REWARD_CODE);
    dealWithUncompleted();
    // The claim waits 1 s before its first request, so 1.5 s is enough to see it.
    run.wait(1.5);
    CHECK(sent(ACT_SHOP_BUY_PAY_REWARD_CODE).at(0)["transaction"] == Value("T9"));

    Value state;
    GameEvent::addEventListener(GameEvent::NETWORK_STATE_UPDATE,
                                withSession([&](const Event& event) { state = event["params"]; }));
    host.say("appGlobalOnNetworkStateChanged", R"({"networkState": 1})");
    run.step();
    CHECK(state["networkState"] == Value(1));
}

TEST_CASE("identity numbers")
{
    // The four that fail have a small x, a wrong check digit where X is due, one character too
    // few, and letters in place of digits.
    const std::pair<const char*, bool> numbers[] = {
        {"11010519491231002X", true},  {"440524188001010014", true}, {"11010519491231002x", false},
        {"110105194912310021", false}, {"1101051949123100X", false}, {"AAAAAAAAAAAAAAAAA1", false}};
    for (const auto& [number, valid] : numbers) {
        INFO(std::string(number));
        CHECK(RealNameView::canAntiaddIdentity(number) == valid);
    }
}

TEST_CASE_FIXTURE(Phone, "the time online counts on, and certifying frees an adult but not a minor")
{
    // Five seconds short of three hours, 10800 s: 4.5 s later the text is still Healthy, and 2.6 s
    // after that, at about 10802, it is Tired.
    ownPlayer().setOnLineTime(10795);
    userData() = json(R"({"auth": 0})");
    openPlayTime();
    play({"wait 4.5", "expect text Healthy", "wait 2.6", "expect text Tired", "tap btn_certify", "wait 0.5",
          "tap RealNameView/btn_sure", "wait 0.3", "tap name_box", "type Lena", "key enter", "type 123",
          "key enter", "expect text That is not a valid ID number."});
    CHECK(host.calls.empty());

    play({"wait 4.5", "tap number_box", "key ctrl+a", "type 11010519491231002X", "key enter"});
    CHECK(lastCall() == R"(certification ["Lena","11010519491231002X"])");
    last.reply(json(R"({"result": 0})"));
    play({"wait 0.2", "expect text Your name could not be verified."});
    // Success with `auth` 0 means still undecided, so the form stays open.
    last.reply(json(R"({"result": 1, "auth": 0})"));
    CHECK(count("RealNameView") == 1);

    refuse(ACT_REAL_NAME_CERTIFICATION_CODE);
    // At 15 the name is certified and the form closes, but the limit still holds, so Tired
    // remains. At 18, below, the play-time window goes away by itself.
    last.reply(json(R"({"result": 1, "age": 15})"));
    play({"wait 0.2", "gone RealNameView", "gone btn_certify", "expect text Tired",
          "expect sent ACT_REAL_NAME_CERTIFICATION_CODE 1", "key back"});
    userData().set("age", 18);
    openPlayTime();
    play({"gone AntiAddictionView 0.2"});
}

TEST_CASE_FIXTURE(Phone, "the diamonds for a certified name outlast a silent server and a new start")
{
    const Value proof = json(R"({"result": 1, "auth": 1, "age": 30, "token": "the proof"})");
    // The body runs once for each SUBCASE, each time with a fresh fixture, so the diamonds are
    // counted from here.
    const int64_t diamonds = ownPlayer().getCredits();
    SUBCASE("the answer is lost")
    {
        play({R"(server {"cut": "ACT_REAL_NAME_CERTIFICATION_CODE"})"});
        RpcCode::realNameCertification(proof);
    }
    SUBCASE("the server is away until the next login")
    {
        play({R"(server {"down": true})"});
        RpcCode::realNameCertification(proof);
        play({"wait 15"});
        // Whatever is kept for the next start must not hold the proof in readable form.
        for (const std::string& key : theStore().keys())
            CHECK(theStore().text(key).find("the proof") == std::string::npos);
        play({R"(server {"calm": true})", "player again"});
        CHECK(ownPlayer().getCredits() == diamonds);
        // The proof was not found in the store, so it comes again with the user's data before the
        // claim is taken up.
        userData() = proof;
        dealWithUncompleted();
    }
    play({"wait 12"});
    // Exactly ten, although the request may have gone out more than once.
    CHECK(ownPlayer().getCredits() == diamonds + 10);
    const size_t tries = sent(ACT_REAL_NAME_CERTIFICATION_CODE).size();
    dealWithUncompleted();
    play({"wait 12"});
    CHECK(sent(ACT_REAL_NAME_CERTIFICATION_CODE).size() == tries);
}

TEST_CASE_FIXTURE(Desktop, "a desktop, which cannot certify a name, does not ask for it")
{
    openPlayTime();
    play({"until AntiAddictionView", "gone btn_certify 0.2"});
}

TEST_CASE_FIXTURE(Phone, "the masks of pictures")
{
    Bitmap column{1, 6, {}};
    // Any alpha above 0 counts as solid: the six values give the bits 101101, filled up with zeros
    // to 10110100, which is B4.
    for (const uint8_t alpha : {255, 0, 1, 90, 0, 255})
        column.bytes.insert(column.bytes.end(), {0, 0, 0, alpha});
    CHECK(ToolsView::maskOf(column) == json(R"({"1": 1, "2": 6, "3": {"0": "B4", "1": "00"}})"));
    create<ToolsView>();
    CHECK(theFiles().existsInHome("res/orc_hero_5.json"));
}
