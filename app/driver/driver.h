#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <functional>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

class GameRun;
class StandInServer;
struct SeenNode;

/// A place as orders name it: "640 360".
std::string wordsFor(Point at);

/// Plays the client as a player would, by orders of one line each ("tap btn_login"). Play scripts, tests and
/// people use the same orders; app/README.md lists them.
class Driver
{
public:
    explicit Driver(GameRun& run);

    /// {"ok": true, ...} or {"ok": false, "error": "..."}. Empty lines and comments answer nothing.
    Value order(std::string_view line);

    /// Thrown by an order that cannot be carried out; its text is the answer's "error".
    struct Refused : std::runtime_error {
        using std::runtime_error::runtime_error;
    };

private:
    using Words = std::vector<std::string>;
    /// How many words follow an order's name.
    struct Count {
        size_t least, most;
        bool isText = false; // all that follows is one word, blanks included
    };
    static constexpr Count text{1, 1, true};
    struct Order {
        Count count;
        std::string form;
        std::function<Value(const Words&)> run;
    };

    Value carryOut(std::string_view line);

    // --- the table of orders, in driver_orders.cpp
    void add(std::string name, Count count, std::string form, std::function<Value(const Words&)> run);
    void addPlayerOrders();
    void addQuestions();
    void addExpectations();
    void addSurroundings();
    void addSampleOrders();

    /// Passes time until `done`, at most `seconds`.
    bool waitFor(const std::function<bool()>& done, double seconds);
    SeenNode visibleNode(const std::string& query) const;
    void press(std::string_view key);
    void during(double seconds, const std::function<void(float share)>& act);
    void drag(Point from, Point to, double seconds);
    void pinch(Point middle, double factor);
    /// The place of a node where a finger reaches it, or that of two numbers.
    Point aim(const Words& words) const;
    void tap(const Words& words, double seconds);
    void hearSounds();
    void pause();
    void resume();
    StandInServer& server() const;

    std::map<std::string, Order, std::less<>> orders_; // "expect text" is one, too
    GameRun& run_;
    bool paused_ = false;
    unsigned roams_ = 0;              // so far: each has its own chance
    std::vector<std::string> sounds_; // that began and were not asked for yet
};

} // namespace qv
