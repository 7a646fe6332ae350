#pragma once

#include "base/geometry.h"
#include "base/random.h"
#include "base/value.h"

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

private:
    void play(double seconds);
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
    void upsetServer();

    /// Those that were tapped least come first, so that all get their turn.
    std::optional<Point> chooseControl();
    Point anywhere();
    Point somewhereIn(const Rect& box);
    void tap(Point at);
    /// Whether the driver took it.
    bool order(const std::string& line);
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
    bool asksToLeave_ = false;
};

} // namespace qv
