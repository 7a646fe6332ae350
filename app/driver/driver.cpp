#include "app/driver/driver.h"

#include "app/driver/follower.h"
#include "app/driver/mirror.h"
#include "app/driver/roamer.h"
#include "app/driver/screen_search.h"
#include "app/game_run.h"
#include "app/samples/sample.h"
#include "app/samples/sample_show.h"
#include "base/log.h"
#include "base/text.h"
#include "client/channel/codec/command_names.h"
#include "client/city/city.h"
#include "engine/audio/audio.h"
#include "engine/input/input.h"
#include "engine/scene/is_below.h"
#include "engine/scene/stage.h"
#include "server/players/make_player.h"
#include "server/stand_in.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace qv
{

namespace
{

constexpr double longestUntil = 30;

/// An order that cannot be carried out; its text is the answer's "error".
struct Refused : std::runtime_error {
    using std::runtime_error::runtime_error;
};

Value done() { return Value::map({{"ok", true}}); }

Value done(std::string_view field, const Value& value)
{
    return Value::map({{"ok", true}, {field.data(), value}});
}

/// Blanks separate words, except within double quotes, which stay.
std::vector<std::string> wordsOf(std::string_view line)
{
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

double number(const std::string& word)
{
    const auto value = parseJson(word);
    if (!value || !value->isNumber())
        throw Refused(concat(word, " is no number"));
    return value->toReal();
}

/// With the number of a command in place of each text that is its name.
Value withCommandNumbers(const Value& value)
{
    if (value.textView().starts_with("ACT_")) {
        if (const auto command = commandNumber(value.textView()))
            return *command;
        throw Refused(concat("there is no command ", value));
    }
    Value changed = value.isList() ? Value::list() : value;
    for (const Value& item : value.items())
        changed.push(withCommandNumbers(item));
    for (const auto& [key, field] : value.entries())
        changed.set(key, withCommandNumbers(field));
    return changed;
}

Point pointOf(const std::vector<std::string>& words, size_t first)
{
    return {static_cast<float>(number(words[first])), static_cast<float>(number(words[first + 1]))};
}

std::string unquoted(std::string text)
{
    return text.size() >= 2 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2)
                                                                         : text;
}

Value describe(const SeenNode& seen)
{
    const auto whole = [](float value) { return std::lround(value); };
    return Value::map({{"name", seen.node->name()},
                       {"path", pathOf(*seen.node)},
                       {"kind", seen.node->kind()},
                       {"text", seen.node->shownText()},
                       {"x", whole(seen.box.x)},
                       {"y", whole(seen.box.y)},
                       {"w", whole(seen.box.width)},
                       {"h", whole(seen.box.height)}});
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

Driver::Driver(GameRun& run) : run_(run)
{
    addPlayerOrders();
    addQuestions();
    addSurroundings();
    addSampleOrders();
}

Value Driver::order(std::string_view line)
{
    while (!line.empty() && (line.back() == '\r' || line.back() == ' '))
        line.remove_suffix(1);
    if (line.empty() || line.front() == '#')
        return {};
    const std::string_view name = line.substr(0, line.find(' '));
    const auto refuse = [](const std::string& error) {
        return Value::map({{"ok", false}, {"error", error}});
    };
    const auto known = orders_.find(name);
    if (known == orders_.end())
        return refuse(concat("there is no order ", name));
    const Entry& entry = known->second;
    const std::string_view rest =
        line.size() > name.size() ? line.substr(name.size() + 1) : std::string_view();
    Words words = entry.restOfLine && !rest.empty() ? Words{std::string(rest)} : wordsOf(rest);
    if (words.size() < entry.least || words.size() > entry.most)
        return refuse(concat("it goes: ", name, " ", entry.form));
    try {
        return entry.run(words);
    } catch (const Refused& refused) {
        return refuse(refused.what());
    }
}

// --- what a player does ------------------------------------------------------------------------

void Driver::addPlayerOrders()
{
    orders_["wait"] = {1, 1, "SECONDS", false, [this](const Words& words) {
                           run_.wait(number(words[0]));
                           return done();
                       }};
    orders_["tap"] = {1, 2, "NODE, or X Y", false, [this](const Words& words) { return tap(words, 0); }};
    orders_["hold"] = {2, 2, "NODE SECONDS", false,
                       [this](const Words& words) { return tap({words[0]}, number(words[1])); }};
    orders_["drag"] = {4, 5, "X Y X2 Y2 [SECONDS]", false, [this](const Words& words) {
                           drag(pointOf(words, 0), pointOf(words, 2),
                                words.size() > 4 ? number(words[4]) : 0.3);
                           return done();
                       }};
    orders_["pinch"] = {3, 3, "X Y FACTOR", false, [this](const Words& words) {
                            if (number(words[2]) <= 0)
                                throw Refused("fingers cannot pinch by such a factor");
                            pinch(pointOf(words, 0), number(words[2]));
                            return done();
                        }};
    orders_["wheel"] = {3, 3, "X Y NOTCHES", false, [this](const Words& words) {
                            theInput().hover().pointAt(pointOf(words, 0));
                            theInput().hover().turnWheel({0, static_cast<float>(number(words[2]))});
                            theInput().hover().leave(); // nothing stays lit
                            run_.step();
                            return done();
                        }};
    orders_["point"] = {1, 2, "NODE, or X Y", false, [this](const Words& words) {
                            theInput().hover().pointAt(aim(words));
                            run_.step();
                            return done();
                        }};
    orders_["roam"] = {1, 1, "SECONDS", false, [this](const Words& words) {
                           return Roamer(*this, run_, run_.seed() * 1000 + roams_++).roam(number(words[0]));
                       }};
    orders_["guide"] = {0, 0, "", false, [](const Words&) { return Follower::state(); }};
    orders_["follow"] = {1, 2, "STEP [SECONDS]", false, [this](const Words& words) {
                             return Follower(*this).follow(static_cast<int64_t>(number(words[0])),
                                                           words.size() > 1 ? number(words[1])
                                                                            : longestUntil);
                         }};
    orders_["type"] = {1, 1, "TEXT", true, [this](const Words& words) {
                           if (!theInput().focused())
                               throw Refused("no text field has the focus");
                           theInput().type(words[0]);
                           run_.step();
                           return done();
                       }};
    orders_["key"] = {1, 1, "a key, such as back, enter or ctrl+shift+left", false,
                      [this](const Words& words) {
                          press(words[0]);
                          return done();
                      }};
}

void Driver::press(std::string_view key)
{
    static const std::map<std::string_view, Key> keys{
        {"back", Key::Back},     {"enter", Key::Enter}, {"tab", Key::Tab},     {"backspace", Key::Backspace},
        {"delete", Key::Delete}, {"left", Key::Left},   {"right", Key::Right}, {"up", Key::Up},
        {"down", Key::Down},     {"home", Key::Home},   {"end", Key::End},     {"ctrl+a", Key::SelectAll},
        {"ctrl+c", Key::Copy},   {"ctrl+x", Key::Cut},  {"ctrl+v", Key::Paste}};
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

Point Driver::aim(const Words& words) const
{
    if (words.size() == 2)
        return pointOf(words, 0);
    const SeenNode seen = visibleNode(words[0]);
    const auto aim = ScreenSearch().aimAt(seen);
    if (aim.inTheWay)
        throw Refused(concat(pathOf(*aim.inTheWay), " is in the way of ", pathOf(*seen.node)));
    return aim.at;
}

Value Driver::tap(const Words& words, double seconds)
{
    const Point at = aim(words);
    NodeRef wanted;
    if (words.size() == 1)
        wanted = *visibleNode(words[0]).node;
    theInput().press(0, at);
    // Something without a picture may lie in front and take the touch, such as the loading overlay.
    const NodeRef taker = theInput().takenBy(0);
    if (wanted && taker && !isBelow(*taker, *wanted) && !isBelow(*wanted, *taker)) {
        const ScreenSearch search;
        const auto place = [&](const Node* node) {
            return std::find_if(search.seen().begin(), search.seen().end(),
                                [&](const SeenNode& seen) { return seen.node == node; });
        };
        if (place(taker.get()) > place(wanted.get())) {
            theInput().cancel(0);
            throw Refused(concat(pathOf(*taker), " is in the way of ", pathOf(*wanted)));
        }
    }
    run_.step();
    run_.wait(seconds);
    theInput().release(0, at);
    run_.step();
    return done();
}

/// Passes time step by step and tells after each which share of it is over, so that fingers are at the same
/// place at the same time however long the steps are.
void Driver::during(double seconds, const std::function<void(float share)>& act)
{
    const double start = theClock().deviceTimeExact(); // the game's clock may stand
    for (double share = 0; share < 1;) {
        run_.step();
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

// --- what a player sees --------------------------------------------------------------------------

bool Driver::waitFor(const std::function<bool()>& isSo, double seconds)
{
    const double end = theClock().deviceTimeExact() + seconds; // the game's clock may stand
    while (!isSo()) {
        if (theClock().deviceTimeExact() >= end)
            return false;
        run_.step();
    }
    return true;
}

void Driver::addQuestions()
{
    const auto seconds = [](const Words& words) {
        return words.size() > 1 ? number(words[1]) : longestUntil;
    };
    orders_["until"] = {1, 2, "NODE [SECONDS]", false, [this, seconds](const Words& words) {
                            if (!waitFor([&] { return isOnScreen(words[0]); }, seconds(words)))
                                throw Refused(concat(words[0], " did not appear"));
                            return done();
                        }};
    orders_["gone"] = {1, 2, "NODE [SECONDS]", false, [this, seconds](const Words& words) {
                           if (!waitFor([&] { return !isOnScreen(words[0]); }, seconds(words)))
                               throw Refused(concat(words[0], " stayed"));
                           return done();
                       }};
    orders_["find"] = {1, 1, "NODE", false, [](const Words& words) {
                           Value found = Value::list();
                           for (const SeenNode& seen : ScreenSearch().find(words[0]))
                               if (seen.visible())
                                   found.push(describe(seen));
                           return done("found", found);
                       }};
    orders_["texts"] = {0, 0, "", false, [](const Words&) {
                            const ScreenSearch search;
                            std::vector<SeenNode> texts;
                            for (const SeenNode& seen : search.seen())
                                if (seen.node->kind() == "text" && !seen.node->shownText().empty())
                                    texts.push_back(seen);
                            std::stable_sort(texts.begin(), texts.end(),
                                             [](const SeenNode& a, const SeenNode& b) {
                                                 return a.box.center().y > b.box.center().y;
                                             });
                            Value list = Value::list();
                            for (const SeenNode& seen : texts)
                                list.push(seen.node->shownText());
                            return done("texts", list);
                        }};
    orders_["tree"] = {0, 1, "[NODE]", false, [this](const Words& words) {
                           const Node* root = words.empty() ? theStage().scene() : visibleNode(words[0]).node;
                           Value tree = Value::list();
                           const ScreenSearch search;
                           for (const SeenNode& seen : search.seen())
                               if (root && isBelow(*seen.node, *root))
                                   tree.push(describe(seen));
                           return done("tree", tree);
                       }};
    orders_["shot"] = {1, 1, "FILE", true, [this](const Words& words) {
                           if (const auto saved = run_.engine().savePicture(words[0]); !saved)
                               throw Refused(saved.error());
                           return done();
                       }};
    orders_["user"] = {1, 1, "PATH", false,
                       [](const Words& words) { return done("value", ownedAt(words[0])); }};
    orders_["errors"] = {0, 0, "", false, [](const Words&) {
                             Value errors = Value::list();
                             for (const std::string& error : takeLoggedErrors())
                                 errors.push(error);
                             return done("errors", errors);
                         }};
    orders_["sounds"] = {0, 0, "", false, [this](const Words&) {
                             hearSounds();
                             Value sounds = Value::list();
                             for (const std::string& sound : std::exchange(sounds_, {}))
                                 sounds.push(sound);
                             return done("sounds", sounds);
                         }};
    orders_["expect"] = {
        1, 3, "text TEXT, errors N, sound NAME, sent CODE N, user PATH VALUE, or mirror", false,
        [this](const Words& words) {
            if (words[0] == "mirror") {
                if (const Result<void> same = checkMirror(run_); !same)
                    throw Refused(same.error());
            } else if (words.size() == 1) {
                throw Refused(concat("expect ", words[0], " wants more words"));
            } else if (words[0] == "user" && words.size() == 3) {
                if (const std::string owned = ownedAt(words[1]).toText(); owned != unquoted(words[2]))
                    throw Refused(concat(words[1], " is ", owned));
            } else if (words[0] == "text") {
                std::string text;
                for (size_t i = 1; i < words.size(); ++i)
                    text += (i > 1 ? " " : "") + words[i];
                text = unquoted(text);
                const ScreenSearch search;
                if (std::none_of(search.seen().begin(), search.seen().end(), [&](const SeenNode& seen) {
                        return seen.node->shownText().find(text) != std::string::npos;
                    }))
                    throw Refused(concat("nobody can read \"", text, "\" on the screen"));
            } else if (words[0] == "errors") {
                const auto errors = takeLoggedErrors();
                if (static_cast<double>(errors.size()) != number(words[1]))
                    throw Refused(concat(errors.size(), " errors were logged",
                                         errors.empty() ? "" : ", the first: " + errors.front()));
            } else if (words[0] == "sound") {
                hearSounds();
                const auto sound = std::find(sounds_.begin(), sounds_.end(), words[1]);
                if (sound == sounds_.end())
                    throw Refused(concat("nobody heard ", words[1]));
                sounds_.erase(sound);
            } else if (words[0] == "sent" && words.size() == 3 && run_.server()) {
                const auto& sent = run_.server()->sent();
                const auto of = sent.find(static_cast<int>(number(withCommandNumbers(words[1]).toText())));
                const size_t times = of == sent.end() ? 0 : of->second.size();
                if (static_cast<double>(times) != number(words[2]))
                    throw Refused(concat("command ", words[1], " was sent ", times, " times"));
            } else {
                throw Refused("it goes: expect text TEXT, errors N, sound NAME, sent CODE N, user PATH "
                              "VALUE, or mirror");
            }
            return done();
        }};
    orders_["expect"].most = 100; // a text of many words
}

void Driver::hearSounds()
{
    for (const std::string& file : theAudio().takeStarted())
        sounds_.push_back(soundStem(file));
}

void Driver::addSampleOrders()
{
    orders_["samples"] = {0, 0, "", false, [](const Words&) {
                              Value names = Value::list();
                              for (const Sample* sample : allSamples())
                                  names.push(sample->name);
                              return done("samples", names);
                          }};
    orders_["open"] = {1, 1, "SAMPLE", false, [this](const Words& words) {
                           const Sample* sample = findSample(words[0]);
                           if (!sample)
                               throw Refused(concat("there is no sample ", words[0]));
                           SampleShow& show = run_.samples();
                           show.show(*sample);
                           if (!waitFor([&] { return !show.added().empty(); }, longestUntil))
                               throw Refused(concat(words[0], " did not appear"));
                           run_.wait(0.4); // it pops in
                           return done();
                       }};
}

// --- what surrounds the client -------------------------------------------------------------------

void Driver::addSurroundings()
{
    orders_["server"] = {1, 1, "JSON", true, [this](const Words& words) {
                             if (!run_.server())
                                 throw Refused("another server is in use");
                             const auto orders = parseJson(words[0]);
                             if (!orders)
                                 throw Refused(orders.error());
                             return run_.server()->order(withCommandNumbers(*orders));
                         }};
    orders_["player"] = {
        1, 2, "new, grown, full, first, step-N or again [NATION]", false, [this](const Words& words) {
            const std::string nation = words.size() > 1 ? words[1] : "";
            if (server::sampleProfile(words[0], nation.empty() ? "human" : nation))
                run_.playAs(words[0], nation);
            else if (words[0] != "again" || !run_.playAgain())
                throw Refused("there is no such player");
            if (!waitFor([] { return ownCityView() && ownCityView()->isLoaded(); }, longestUntil))
                throw Refused("his city did not appear");
            return done();
        }};
    const auto resume = [this] {
        if (!paused_)
            throw Refused("the application is not in the background");
        paused_ = false;
        run_.engine().onForeground();
        run_.step();
        return done();
    };
    orders_["pause"] = {0, 1, "[SECONDS]", false, [this, resume](const Words& words) {
                            if (paused_)
                                throw Refused("the application is in the background already");
                            paused_ = true;
                            run_.engine().onBackground();
                            if (words.empty())
                                return done();
                            // The device's clock goes on, the game stands still.
                            theClock().setDeviceTime(theClock().deviceTimeExact() + number(words[0]));
                            return resume();
                        }};
    orders_["resume"] = {0, 0, "", false, [resume](const Words&) { return resume(); }};
}

} // namespace qv
