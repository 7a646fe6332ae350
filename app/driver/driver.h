#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

class GameRun;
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

private:
    using Words = std::vector<std::string>;
    using Order = std::function<Value(const Words&)>;

    void addPlayerOrders();
    void addQuestions();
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
    Value tap(const Words& words, double seconds);
    void hearSounds();

    struct Entry {
        size_t least, most; // words after the order's name
        std::string form;
        bool restOfLine; // everything after the name is one word, blanks included
        Order run;
    };
    std::map<std::string, Entry, std::less<>> orders_;
    GameRun& run_;
    bool paused_ = false;
    unsigned roams_ = 0;              // so far: each has its own chance
    std::vector<std::string> sounds_; // that began and were not asked for yet
};

} // namespace qv
