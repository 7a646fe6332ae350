#include "base/text.h"
#include "client/runtime/scene_base.h"
#include "client/tables/config_help.h"
#include "engine/input/input.h"
#include "engine/net/http_client.h"
#include "engine/store/key_value_store.h"
#include "engine/ui/button.h"
#include "engine/ui/text_field.h"
#include "server/stand_in.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

bool onScreen(const Node& node)
{
    return Rect{0, 0, theStage().size().width, theStage().size().height}.contains(node.worldBox().center());
}

/// A player in front of the login scene.
class LoginFixture : public ProcessFixture
{
public:
    LoginFixture()
    {
        REQUIRE(server.listen(0).ok());
        engine.onPoll([this] { server.poll(); });
        startUp().PRODUCT_MODE = false;
        startUp().SERVER_URL = server.address()["http"].toText();
        startUp().channelKey = server.address()["key"].toText();
        theStore().setText("openid", "Lena");
        theStore().setText("password", "from an earlier version");
        process.start();
        pass(0.1);
    }
    ~LoginFixture() { engine.onPoll({}); }

    /// Lets time pass, but not while something is on its way.
    void pass(double seconds)
    {
        for (double end = theClock().now() + seconds; theClock().now() < end; engine.step(1.0 / 30))
            while (theHttpClient().inFlight() > server.heldBack())
                engine.step(0);
    }
    /// The front-most one that is on screen.
    Node* find(const Node& below, const std::function<bool(const Node&)>& fits)
    {
        const auto& children = below.children();
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            if (!(*child)->visible())
                continue;
            if (Node* found = find(**child, fits))
                return found;
            if (fits(**child) && onScreen(**child))
                return child->get();
        }
        return nullptr;
    }
    Node& named(std::string_view name)
    {
        Node* node = find(scene(), [&](const Node& each) { return each.name() == name; });
        REQUIRE_MESSAGE(node, name);
        return *node;
    }
    bool reads(const Value& tip)
    {
        const std::string text = ConfigHelp::getTipStr(tip);
        return find(scene(), [&](const Node& each) { return startsWith(each.shownText(), text); });
    }
    void tap(std::string_view name)
    {
        const Point at = named(name).worldBox().center();
        theInput().press(0, at);
        theInput().release(0, at);
        pass(0.5);
    }
    void type(std::string_view field, std::string_view text)
    {
        tap(field);
        theInput().type(text);
        theInput().key(Key::Enter);
        pass(0.5);
    }
    std::string view() { return runningView()->getName(); }

    StandInServer server{theClock(), ""};
};

} // namespace

TEST_CASE_FIXTURE(LoginFixture,
                  "an account is made, logs in and is remembered, its password in the safe place")
{
    CHECK(theCredentials().password("Lena") == "from an earlier version");
    CHECK_FALSE(theStore().has("password"));

    tap("btn_register");
    type("account_box", "Omar");
    theInput().type("open sesame"); // Enter led on to the password
    theInput().key(Key::Enter);
    pass(0.5);
    CHECK(reads(1103));
    CHECK(dynamic_cast<TextField&>(named("account_box")).text() == "Omar");
    pass(5);
    CHECK(theStore().text("openid") == "Lena"); // until he logs in

    tap("btn_login");
    CHECK(view() == "MainScene");
    CHECK(theStore().text("openid") == "Omar");
    CHECK(theCredentials().password("Omar") == "open sesame");
    CHECK_FALSE(theStore().has("password"));
}

TEST_CASE_FIXTURE(LoginFixture, "however a login fails, the player hears why and can try again")
{
    tap("btn_register");
    type("account_box", "Lena");
    theInput().key(Key::Enter);
    pass(5);

    const struct {
        const char* order;
        double seconds;
        Value says;
        const char* closedBy; // nothing: a toast
    } cases[] = {
        {R"({"fail": [1, "fcec0001"]})", 0, "fcec0001", nullptr},
        {R"({"login": {"result": 9}})", 0, 3339, nullptr},
        {R"({"login": {"result": 2, "close_end_time": 99}})", 0, "system_banned_1001", "btn_sure"},
        {R"({"down": true})", 0, "login_no_connection", "btn_cancel"},
        {R"({"lose": 1})", 36, "login_no_answer", "btn_cancel"},
    };
    for (const auto& each : cases) {
        CAPTURE(each.order);
        REQUIRE(server.order(*parseJson(each.order))["ok"].toBool());
        tap("btn_login");
        pass(each.seconds);
        CHECK(reads(each.says));
        if (each.closedBy)
            tap(each.closedBy);
        server.order(*parseJson(R"({"down": false})"));
        CHECK(view() == "LoginScene");
    }
    server.order(*parseJson(R"({"delay": [1, 20]})"));
    tap("btn_login");
    pass(19);
    CHECK(view() == "LoginScene");
    pass(2);
    CHECK(view() == "MainScene");
}

TEST_CASE_FIXTURE(LoginFixture, "a city that does not load can be loaded again")
{
    tap("btn_register");
    type("account_box", "Lena");
    theInput().key(Key::Enter);
    pass(5);
    server.order(*parseJson(R"({"lose": 77})"));
    tap("btn_login");
    CHECK(reads("city_loading"));
    pass(36);
    CHECK(reads("load_city_failed"));
    tap("btn_sure");
    CHECK(find(scene(), [](const Node& node) { return node.shownText() == "You are logged in as Lena."; }));
}
