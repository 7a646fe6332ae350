#pragma once

#include "base/geometry.h"
#include "base/random.h"
#include "base/value.h"

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

namespace qv
{

class Driver;
class GameRun;
class ScreenSearch;
struct SeenNode;

/// Plays at random among what is on the screen, with an unsteady finger and an unsteady server. It gives the
/// driver's ordinary orders and has its own chance, so that they repeat the run when they follow the same
/// start.
class Roamer
{
public:
    Roamer(Driver& driver, GameRun& run, uint64_t seed) : driver_(driver), run_(run), chance_(seed) {}

    /// The driver's answer, with the "windows" seen. It fails on a logged error, on a window that cannot be
    /// left, and on a record that differs from the server's in the end; then it has the "orders" as well.
    Value roam(double seconds);
    /// Likewise through the tutorial: mostly he follows it, and now and then he does as he likes, restarts
    /// the game, or an answer fails. It fails as well unless he reaches the end in that time, and when the
    /// tutorial points at nothing for 10 seconds although the server answers.
    Value learn(double seconds);

private:
    Value answerOf(const std::function<void()>& play);
    void play(double seconds);
    void followTutorial(double seconds);
    /// One thing that the tutorial points at; whether there was any.
    bool followOnce();
    /// Answers a question or a notice, as who reads it, or closes the settings; whether there was one.
    bool answerQuestion();
    void disturb();
    /// Waits for what the server holds back, and compares the records.
    void compare();
    void act();
    void linger(double seconds);
    /// Closes what is open, without new faults.
    void getBack();

    // What a player may do.
    void tapControl();
    void tapTwice();
    void tapAnything();
    void drag();
    void zoom();
    void pressBack();
    void wait();
    void goAway();
    void startAnew();
    void upsetServer();

    /// Those that were tapped least come first, so that all get their turn.
    std::optional<Point> chooseControl();
    Point anywhere();
    Point somewhereIn(const Rect& box);
    void tap(Point at);
    /// Whether the driver took it.
    bool order(const std::string& line);
    Value ask(const std::string& line);
    void look();

    Driver& driver_;
    GameRun& run_;
    Random chance_;
    Value orders_ = Value::list();
    std::set<std::string> windows_;
    std::map<std::string, int> taps_; // by path
    double played_ = 0;
    std::string open_;    // the front window that keeps the player from the plain scene, if any
    double restedAt_ = 0; // when none did
    double inGameAt_ = 0; // when he was logged in
    bool inGame_ = false;
    std::string staying_; // the button for it, when the game asks whether to leave
};

} // namespace qv
