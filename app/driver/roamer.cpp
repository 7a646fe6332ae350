/*
 * Plays the game by random orders until something goes wrong or the time is up. roam() and learn()
 * each run their loop inside answerOf(), which turns a thrown Finding into the failed answer.
 * Orders pass through ask(): it counts the time played, keeps the lines needed to repeat the run,
 * throws on a logged error or an ended game, and calls look(), which renews the state of the
 * screen on which the loops and the next touch depend. At the end both compare the client's record
 * with the server's.
 */
#include "app/driver/roamer.h"

#include "app/driver/driver.h"
#include "app/driver/mirror.h"
#include "app/driver/screen_search.h"
#include "app/game_run.h"
#include "base/log.h"
#include "base/text.h"
#include "client/guide/models/guide_controller.h"
#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/start/app.h"
#include "client/tables/config_help.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "server/refusal.h"
#include "server/stand_in.h"

#include <algorithm>
#include <stdexcept>

namespace qv
{

namespace
{

// Seconds.
constexpr double longestStay = 45;    // in windows, before it looks for the way back
constexpr double longestSearch = 120; // for that way; an answer that is lost holds the screen for 35
constexpr int longestAnswer = 40;
constexpr double longestOutside = 8; // at the login, when it began in the game
constexpr double longestUnled = 10;  // of the tutorial

// Thrown from deep within an act to end the whole run; answerOf() catches this type alone, so
// other exceptions pass on.
struct Finding : std::runtime_error {
    using std::runtime_error::runtime_error;
};

bool isLarge(const SeenNode& seen, float share)
{
    const Size screen = theStage().size();
    return seen.box.width * seen.box.height >= share * screen.width * screen.height;
}

bool blocks(const SeenNode& seen)
{
    const std::string_view name = seen.node->className();
    const bool isLoading = name == "Loading" || name == "LoadingView";
    return isLarge(seen, 0.9f) && (isLoading || dynamic_cast<PopUpBaseMask*>(seen.node));
}

} // namespace

Value Roamer::roam(double seconds)
{
    return answerOf([&] { play(seconds); });
}

Value Roamer::learn(double seconds)
{
    return answerOf([&] { followTutorial(seconds); });
}

Value Roamer::answerOf(const std::function<void()>& play)
{
    Value answer = Value::map({{"ok", true}});
    try {
        play();
    } catch (const Finding& finding) {
        answer = Value::map({{"ok", false}, {"error", finding.what()}, {"orders", orders_}});
    }
    Value windows = Value::list();
    for (const std::string& window : windows_)
        windows.push(window);
    answer.set("windows", windows);
    return answer;
}

void Roamer::play(double seconds)
{
    look();
    // Time outside the main scene is limited only for a run that began in it, and once "player
    // again" is refused it is not tried again.
    bool comesBack = inGame_;
    while (played_ < seconds) {
        act();
        if (played_ - restedAt_ > longestStay)
            getBack();
        if (comesBack && played_ - inGameAt_ > longestOutside) {
            order(R"(server {"calm": true})");
            comesBack = order("player again");
        }
    }
    getBack();
    compare();
}

void Roamer::compare()
{
    if (!run_.server())
        return;
    // The client learns of a lost answer only when it gives up waiting.
    for (int waited = 0; waited < longestAnswer && run_.server()->heldBack() > 0; ++waited)
        order("wait 1");
    if (inGame_)
        order("expect mirror");
}

void Roamer::act()
{
    struct Habit {
        int weight;
        void (Roamer::*act)();
    };
    static constexpr Habit habits[] = {
        {45, &Roamer::tapControl}, {8, &Roamer::tapTwice}, {15, &Roamer::tapAnything},
        {8, &Roamer::drag},        {3, &Roamer::zoom},     {5, &Roamer::pressBack},
        {9, &Roamer::wait},        {2, &Roamer::goAway},   {5, &Roamer::upsetServer}};
    // The weights add up to 100; with less, the walk below could run past the last habit. A draw
    // of 50 leaves 5 after tapControl and -3 after tapTwice, so it means tapTwice.
    int64_t drawn = chance_.whole(0, 99);
    const Habit* habit = habits;
    while ((drawn -= habit->weight) >= 0)
        ++habit;
    (this->*habit->act)();
    if (theInput().focused() && chance_.whole(0, 1) == 0)
        order(concat("type ",
                     chance_.pick<std::string>({"Lena", "0", "99999999999", "مرحبا", "城 <b>%s#value1#"})));
    linger(chance_.pick<double>({0.1, 0.3, 0.6})); // often less than a window takes to come or go
}

void Roamer::linger(double seconds)
{
    order(concat("wait ", seconds));
    // Goes straight to order(), as tap() drops its touch while staying_ is set.
    if (!staying_.empty())
        order("tap " + staying_);
}

void Roamer::getBack()
{
    order(R"(server {"calm": true})");
    const double start = played_;
    while (!open_.empty()) {
        if (played_ - start > longestSearch)
            throw Finding(concat("there is no way on from ", open_));
        // Of six equal draws two press back, one taps near the corner and three tap a control, so
        // a window that ignores one way out meets the others too.
        if (const int64_t way = chance_.whole(0, 5); way < 2)
            pressBack();
        else if (way == 2)
            tap({4, 4}); // beside it
        else
            tapControl();
        if (theInput().focused()) { // it may want a name
            order("key ctrl+a");
            order("type Lena");
        }
        linger(0.6);
    }
}

// --- the tutorial --------------------------------------------------------------------------------

void Roamer::followTutorial(double seconds)
{
    const auto isFree = [this] { return inGame_ && hasOwnRecord() && !guideController().isInGuide(); };
    look();
    double ledAt = played_;
    while (!isFree() || (linger(2), !isFree())) { // a game that starts anew has yet to hear of its tutorial
        const std::string where = concat(" at step ", guideController().currentState);
        if (played_ > seconds)
            throw Finding(concat("after ", seconds, " s he is still", where));
        if (chance_.whole(0, 9) == 0) {
            disturb();
            ledAt = played_;
        }
        const bool isServed = run_.server()->heldBack() == 0 && !open_.starts_with("Loading");
        // The order matters: followOnce() comes first, and a question is answered only when that
        // touched nothing. The rest excuse the silence while the server holds something back, a
        // loading screen is open, the main scene is not running or a fight goes on.
        if (followOnce() || answerQuestion() || !isServed || !inGame_ || runningView()->isInFightView())
            ledAt = played_;
        if (played_ - ledAt > longestUnled)
            throw Finding("nothing is pointed at" + where);
        if (played_ - inGameAt_ > longestOutside) {
            order(R"(server {"calm": true})");
            order("player again");
        }
    }
    order(R"(server {"calm": true})");
    compare();
}

bool Roamer::followOnce()
{
    // A limit below the follower's pause of 0.5 s allows one look, so a failed answer is normal
    // here. Whether something was touched is read from its orders, in which waits do not count.
    const Value answer = ask(concat("follow ", GuideType::finished, " 0.4"));
    const auto touches = [](const Value& order) { return !order.textView().starts_with("wait"); };
    return answer["ok"].toBool() || std::ranges::any_of(answer["orders"].items(), touches);
}

bool Roamer::answerQuestion()
{
    const ScreenSearch search;
    // Cancel is looked for before sure, so a question is declined, and sure is tapped only where
    // no cancel is seen.
    for (const char* button : {"AlertYesNo/bg/btn_cancel", "AlertYesNo/bg/btn_sure", "SetView/bg/btn_close"})
        if (const auto found = search.find(button); !found.empty() && found.front().visible())
            return order(concat("tap ", button));
    return false;
}

void Roamer::disturb()
{
    using Habit = void (Roamer::*)();
    const auto habit = chance_.pick<Habit>({&Roamer::tapControl, &Roamer::tapTwice, &Roamer::tapAnything,
                                            &Roamer::drag, &Roamer::zoom, &Roamer::pressBack, &Roamer::goAway,
                                            &Roamer::startAnew, &Roamer::upsetServer, &Roamer::upsetServer});
    (this->*habit)();
    linger(0.3);
}

// --- what a player may do ------------------------------------------------------------------------

void Roamer::tapControl() { tap(chooseControl().value_or(anywhere())); }

void Roamer::tapTwice()
{
    // Chosen once for both taps: a second choice would raise the counts again and could be another
    // control.
    const Point at = chooseControl().value_or(anywhere());
    tap(at);
    tap(at);
}

/// A map listens for all that stands on it.
void Roamer::tapAnything()
{
    const ScreenSearch search;
    tap(search.seen().empty() ? anywhere() : somewhereIn(chance_.pick(search.seen()).box));
}

void Roamer::drag()
{
    if (!staying_.empty())
        return;
    const Point from = anywhere(), to = anywhere();
    order(concat("drag ", wordsFor(from), " ", wordsFor(to), " ", chance_.pick<double>({0.1, 0.5})));
}

void Roamer::zoom()
{
    if (!staying_.empty())
        return;
    const std::string at = wordsFor(anywhere());
    const bool nearer = chance_.whole(0, 1) == 0;
    order(chance_.whole(0, 1) == 0 ? concat("wheel ", at, nearer ? " 3" : " -3")
                                   : concat("pinch ", at, nearer ? " 1.6" : " 0.6"));
}

void Roamer::pressBack() { order("key back"); }

void Roamer::wait() { order(concat("wait ", chance_.whole(1, 3))); }

/// For a moment; long enough to ask for news; so long that the game starts anew.
void Roamer::goAway() { order(concat("pause ", chance_.pick<int>({1, 1, 20, 100, 100, 400}))); }

void Roamer::startAnew() { order("player again"); }

void Roamer::upsetServer()
{
    namespace Refused = server::Refused;
    const std::string fault = chance_.pick<std::string>(
        {concat(R"({"fail": [0, ")", Refused::outOfDate, R"("]})"),
         concat(R"({"fail": [0, ")", Refused::serverFault, R"("]})"), R"({"delay": [0, 0.5]})",
         R"({"delay": [0, 4]})", R"({"lose": 0})", R"({"close": true})", R"({"down": true})"});
    order("server " + fault);
    // Only this fault is taken back here, after a tap and a wait of 1 to 3 seconds in which the
    // client can run into it.
    if (fault.find("down") == fault.npos)
        return;
    tapControl();
    wait();
    order(R"(server {"down": false})");
}

// --- finger and eye ------------------------------------------------------------------------------

std::optional<Point> Roamer::chooseControl()
{
    struct Control {
        double rank;
        std::string path;
        const SeenNode* seen;
    };
    const std::vector<const Node*> listening = theInput().listeningNodes();
    const std::set<const Node*> listens(listening.begin(), listening.end());
    const ScreenSearch search;
    std::vector<Control> controls;
    // A node that covers half the screen or more does not count as a control; tapAnything() can
    // still hit it.
    for (const SeenNode& seen : search.seen())
        if (listens.contains(seen.node) && !isLarge(seen, 0.5f)) {
            std::string path = pathOf(*seen.node);
            // The draw adds up to 2 to the count, so the turns are not strict: an untapped path
            // with 0.9 ranks 1.8, behind one tapped once with 0.1 at 1.2, but not behind one
            // tapped three times. Braces are evaluated left to right, so path is read before it is
            // moved.
            controls.push_back({taps_[path] + 2 * chance_.real(), std::move(path), &seen});
        }
    std::sort(controls.begin(), controls.end(),
              [](const Control& a, const Control& b) { return a.rank < b.rank; });
    for (const Control& control : controls)
        if (const ScreenSearch::Aim aim = search.aimAt(*control.seen); !aim.inTheWay) {
            ++taps_[control.path];
            // A note for whoever reads the orders: the path of the control that the next tap is
            // meant for.
            orders_.push("# " + control.path);
            return aim.at;
        }
    return {};
}

Point Roamer::somewhereIn(const Rect& box)
{
    return {box.x + box.width * static_cast<float>(chance_.real()),
            box.y + box.height * static_cast<float>(chance_.real())};
}

Point Roamer::anywhere() { return somewhereIn({0, 0, theStage().size().width, theStage().size().height}); }

void Roamer::tap(Point at)
{
    // While the game asks whether to leave, a random touch might agree to it; linger() answers the
    // question instead.
    if (staying_.empty())
        order("tap " + wordsFor(at));
}

bool Roamer::order(const std::string& line) { return ask(line)["ok"].toBool(); }

Value Roamer::ask(const std::string& line)
{
    const double before = theClock().deviceTimeExact(); // the game's clock may stand
    Value answer = driver_.order(line);
    const bool taken = answer["ok"].toBool(), expects = line.starts_with("expect ");
    // Refused orders are left out, with two exceptions: a failed expect is what the run ends on,
    // and a failed follow may still have touched something.
    if (taken || expects || line.starts_with("follow "))
        orders_.push(line);
    // A pause of 400 s would otherwise use up the time to play.
    if (!line.starts_with("pause "))
        played_ += theClock().deviceTimeExact() - before;
    // Looked at first, so a logged error is what gets told even when the same order also failed an
    // expectation.
    if (const std::vector<std::string> errors = takeLoggedErrors(); !errors.empty())
        throw Finding("an error was logged: " + errors.front());
    if (run_.engine().ended())
        throw Finding("the game has ended");
    if (expects && !taken)
        throw Finding(answer["error"].toText());
    look();
    return answer;
}

void Roamer::look()
{
    const SceneBase* view = runningView();
    const bool stacked = view && (!view->isNotPop() || view->isInFightView());
    const std::string leaving = ConfigHelp::getTipStr(1476),
                      refusing = ConfigHelp::getTipStr("agreement_refusal");
    open_.clear();
    staying_.clear();
    std::string front;
    const ScreenSearch search;
    for (const SeenNode& seen : search.seen()) {
        const std::string_view name = seen.node->className();
        // emplace gives the place in the set whether or not the name was already there. Later
        // nodes overwrite earlier ones, so front ends as the last large one.
        if (name != "Node" && isLarge(seen, 0.5f))
            front = *windows_.emplace(name).first;
        if (blocks(seen))
            open_ = name;
        if (name == "UpdateAlert")
            staying_ = "UpdateAlert/bg/btn_sure";
        else if (const std::string words = seen.node->shownText(); words == leaving || words == refusing)
            staying_ = "AlertYesNo/bg/btn_cancel";
    }
    // A stacked view or a fight counts as open even when nothing blocks, under the name of the
    // last large node; if there was none, open_ stays empty.
    if (open_.empty() && stacked)
        open_ = front;
    if (open_.empty())
        restedAt_ = played_;
    inGame_ = view && view->getName() == "MainScene";
    // Stands still once the main scene is gone, so its distance from played_ is the time spent
    // outside.
    if (inGame_)
        inGameAt_ = played_;
}

} // namespace qv
