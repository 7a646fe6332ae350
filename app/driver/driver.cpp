/*
 * Turns a line of text into what a player does with fingers and keys. order() trims the line and
 * hands it to carryOut(), which finds the order in a table filled by the constructor, counts the
 * words and runs the function stored there. The functions for fingers and keys pass events to the
 * input and then step the game, so that it can act on them. What cannot be done is thrown as
 * Refused from any depth and becomes an error answer in order().
 */
#include "app/driver/driver.h"

#include "app/driver/screen_search.h"
#include "app/game_run.h"
#include "base/text.h"
#include "engine/audio/audio.h"
#include "engine/input/input.h"
#include "engine/scene/is_below.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

/// Blanks separate words, except within double quotes, which stay.
std::vector<std::string> wordsOf(std::string_view line)
{
    // A word begins at the first character after a blank, so several blanks in a row make no empty
    // words. The line "Gold Mine" 5 gives two words, the first with its quotes.
    std::vector<std::string> words;
    bool inside = false, quoted = false;
    for (const char c : line) {
        if (c == '"')
            quoted = !quoted;
        if (c == ' ' && !quoted) {
            inside = false;
            continue;
        }
        if (!inside)
            words.emplace_back();
        inside = true;
        words.back() += c;
    }
    return words;
}

/// "tap", or "expect text".
std::string_view nameIn(std::string_view line)
{
    constexpr std::string_view expect = "expect ";
    // For "expect text Hello" the search starts behind "expect ", at 7, and finds the blank at 11,
    // which leaves "expect text". Without a blank the whole line is the name.
    return line.substr(0, line.find(' ', line.starts_with(expect) ? expect.size() : 0));
}

/// "click" for "quorvale_sd/sound/click.mp3".
std::string soundStem(std::string_view file)
{
    constexpr std::string_view folder = "quorvale_sd/sound/";
    if (file.starts_with(folder))
        file.remove_prefix(folder.size());
    return std::string(file.substr(0, file.rfind('.')));
}

} // namespace

std::string wordsFor(Point at) { return concat(std::lround(at.x), " ", std::lround(at.y)); }

// The stored functions hold this driver's address, so it must stay where it was made.
Driver::Driver(GameRun& run) : run_(run)
{
    addPlayerOrders();
    addQuestions();
    addExpectations();
    addSurroundings();
    addSampleOrders();
}

Value Driver::order(std::string_view line)
{
    while (!line.empty() && (line.back() == '\r' || line.back() == ' '))
        line.remove_suffix(1);
    if (line.empty() || line.front() == '#')
        return {};
    // Other exceptions pass through to the caller; a refusal alone is an answer.
    try {
        return carryOut(line);
    } catch (const Refused& refused) {
        return Value::map({{"ok", false}, {"error", refused.what()}});
    }
}

Value Driver::carryOut(std::string_view line)
{
    // An order without words is as long as its name, and substr() would throw for a start beyond
    // the end. For "resume" the start is 6, not 7.
    const std::string_view name = nameIn(line), rest = line.substr(std::min(name.size() + 1, line.size()));
    const auto known = orders_.find(name);
    if (known == orders_.end())
        throw Refused(concat("there is no order ", name));
    const auto& [count, form, run] = known->second;
    // A text order keeps its blanks as one word. With nothing behind the name there are no words
    // at all, so "host" passes with its least of 0 and "type" is refused.
    const Words words = count.isText && !rest.empty() ? Words{std::string(rest)} : wordsOf(rest);
    if (words.size() < count.least || words.size() > count.most)
        throw Refused(concat("it goes: ", name, " ", form));
    return run(words);
}

// --- what a player does ------------------------------------------------------------------------

void Driver::press(std::string_view key)
{
    static const std::map<std::string_view, Key> keys{
        {"back", Key::Back},     {"enter", Key::Enter}, {"tab", Key::Tab},     {"backspace", Key::Backspace},
        {"delete", Key::Delete}, {"left", Key::Left},   {"right", Key::Right}, {"up", Key::Up},
        {"down", Key::Down},     {"home", Key::Home},   {"end", Key::End},     {"ctrl+a", Key::SelectAll},
        {"ctrl+c", Key::Copy},   {"ctrl+x", Key::Cut},  {"ctrl+v", Key::Paste}};
    // The key is looked up whole first, then without one leading modifier after another.
    // "ctrl+shift+left" holds control, then shift, and finds "left"; "ctrl+a" is in the table
    // itself, so nothing is held for it.
    HeldKeys held;
    auto found = keys.find(key);
    for (std::string_view rest = key; found == keys.end(); found = keys.find(rest)) {
        const size_t plus = rest.find('+');
        const std::string_view with = rest.substr(0, plus);
        if (plus == std::string_view::npos || (with != "ctrl" && with != "shift"))
            throw Refused(concat("there is no key ", key));
        (with == "ctrl" ? held.control : held.shift) = true;
        rest.remove_prefix(plus + 1);
    }
    theInput().hold(held);
    theInput().key(found->second);
    // Let go at once, or the next key would still count as pressed with these.
    theInput().hold({});
    run_.step();
}

SeenNode Driver::visibleNode(const std::string& query) const
{
    const auto found = ScreenSearch().find(query);
    if (found.empty())
        throw Refused(concat("there is no ", query));
    if (!found.front().visible())
        throw Refused(concat(pathOf(*found.front().node), " is hidden or off the screen"));
    return found.front();
}

void Driver::tap(const Words& words, double seconds)
{
    const Point at = aim(words);
    NodeRef wanted;
    // With two numbers nothing particular is wanted, so whatever lies there may take the touch.
    if (words.size() == 1)
        wanted = *visibleNode(words[0]).node;
    theInput().press(0, at);
    // Something without a picture may lie in front and take the touch, such as the loading overlay.
    const NodeRef taker = theInput().takenBy(0);
    // A taker above or below the wanted node in the tree is fine, such as a button around the
    // label that was named.
    if (wanted && taker && !isBelow(*taker, *wanted) && !isBelow(*wanted, *taker)) {
        const ScreenSearch search;
        const auto place = [&](const Node* node) {
            return std::find_if(search.seen().begin(), search.seen().end(),
                                [&](const SeenNode& seen) { return seen.node == node; });
        };
        // A later place in the search counts as in front. A taker that the search does not list
        // gets the end as its place, and so counts as in front too.
        if (place(taker.get()) > place(wanted.get())) {
            // Without this the finger would stay down after the refusal.
            theInput().cancel(0);
            throw Refused(concat(pathOf(*taker), " is in the way of ", pathOf(*wanted)));
        }
    }
    run_.step();
    run_.wait(seconds);
    theInput().release(0, at);
    run_.step();
}

/// Passes time step by step and tells after each which share of it is over, so that fingers are at the same
/// place at the same time however long the steps are.
void Driver::during(double seconds, const std::function<void(float share)>& act)
{
    const double start = theClock().deviceTimeExact(); // the game's clock may stand
    for (double share = 0; share < 1;) {
        run_.step();
        // The small extra keeps a rounding error from costing one more step when the steps add up
        // to just under the time. No time at all means one step and the full share, without a
        // division by zero.
        share = seconds > 0 ? std::min(1.0, (theClock().deviceTimeExact() - start) / seconds + 1e-4) : 1;
        act(static_cast<float>(share));
    }
}

void Driver::drag(Point from, Point to, double seconds)
{
    theInput().press(0, from);
    during(seconds, [&](float share) { theInput().move(0, from + (to - from) * share); });
    theInput().release(0, to);
    run_.step();
}

/// Two fingers that come nearer to `middle` or leave it.
void Driver::pinch(Point middle, double factor)
{
    constexpr float near = 60, seconds = 0.3f;
    // The nearer end of the way is 60 from the middle: a factor of 0.5 goes from 120 to 60, a
    // factor of 2 from 60 to 120. The factor must be above zero.
    const float start = factor < 1 ? near / static_cast<float>(factor) : near;
    const float end = start * static_cast<float>(factor);
    const auto both = [&](void (Input::*act)(int, Point), float reach) {
        (theInput().*act)(0, middle - Point{reach, 0});
        (theInput().*act)(1, middle + Point{reach, 0});
    };
    both(&Input::press, start);
    during(seconds, [&](float share) { both(&Input::move, start + (end - start) * share); });
    both(&Input::release, end);
    run_.step();
}

bool Driver::waitFor(const std::function<bool()>& isSo, double seconds)
{
    const double end = theClock().deviceTimeExact() + seconds; // the game's clock may stand
    // The question comes before the clock, so what is already so costs no step, and a time of 0
    // still asks once.
    while (!isSo()) {
        if (theClock().deviceTimeExact() >= end)
            return false;
        run_.step();
    }
    return true;
}

void Driver::hearSounds()
{
    for (const std::string& file : theAudio().takeStarted())
        sounds_.push_back(soundStem(file));
}

void Driver::pause()
{
    if (paused_)
        throw Refused("the application is in the background already");
    paused_ = true;
    run_.engine().onBackground();
}

void Driver::resume()
{
    if (!paused_)
        throw Refused("the application is not in the background");
    paused_ = false;
    run_.engine().onForeground();
    run_.step();
}

} // namespace qv
