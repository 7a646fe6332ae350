// All orders: how they are written, and what each does.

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
#include "engine/host/recording_host.h"
#include "engine/input/input.h"
#include "engine/scene/is_below.h"
#include "engine/scene/stage.h"
#include "server/players/make_player.h"
#include "server/stand_in.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// Seconds that an order waits for something to appear or go when the line names no time.
constexpr double longestUntil = 30;

Value done() { return Value::map({{"ok", true}}); }

Value done(std::string_view field, const Value& value)
{
    // The field is read through data() as a C string, so it has to end in a null character, as the
    // literals passed here do.
    return Value::map({{"ok", true}, {field.data(), value}});
}

Value listOf(const std::vector<std::string>& texts)
{
    return Value::list(Value::Items(texts.begin(), texts.end()));
}

double number(const std::string& word)
{
    // The word is read as JSON and has to be a number there, so a 5 within quotes is refused like
    // any other text.
    const auto value = parseJson(word);
    if (!value || !value->isNumber())
        throw Driver::Refused(concat(word, " is no number"));
    return value->toReal();
}

// Needs two words from `first` on. The counts given to add() see to that before an order runs.
Point pointOf(const std::vector<std::string>& words, size_t first)
{
    return {static_cast<float>(number(words[first])), static_cast<float>(number(words[first + 1]))};
}

/// With the number of a command in place of each text that is its name.
Value withCommandNumbers(const Value& value)
{
    // Works at any depth, on values but not on the keys of a map. In {"delay":
    // ["ACT_SAVEMAP_CODE", 2]} the name becomes its number, while "delay" and 2 stay.
    if (value.textView().starts_with("ACT_")) {
        if (const auto command = commandNumber(value.textView()))
            return *command;
        throw Driver::Refused(concat("there is no command ", value));
    }
    // A list starts empty because its items are pushed anew; a copy would end up with each of them
    // twice. A map can start as a copy, since set() replaces the field under the same key.
    Value changed = value.isList() ? Value::list() : value;
    for (const Value& item : value.items())
        changed.push(withCommandNumbers(item));
    for (const auto& [key, field] : value.entries())
        changed.set(key, withCommandNumbers(field));
    return changed;
}

std::string unquoted(std::string text)
{
    // A lone quote is both the first and the last character, so without the check of the length
    // the size passed to substr() would wrap around below zero.
    return text.size() >= 2 && text.front() == '"' && text.back() == '"' ? text.substr(1, text.size() - 2)
                                                                         : text;
}

Value describe(const SeenNode& seen)
{
    // Each number is rounded by itself, so x and w may miss the rounded right edge by one: 10.4
    // and 20.4 give 10 and 20, though the edge at 30.8 would be 31.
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

/// From the top of the screen down.
std::vector<std::string> textsOnScreen()
{
    const ScreenSearch search;
    std::vector<SeenNode> labels = search.seen();
    std::erase_if(labels, [](const SeenNode& seen) {
        return seen.node->kind() != "text" || seen.node->shownText().empty();
    });
    // Heights grow upwards, so the greater comes first. Labels at the same height keep the order
    // in which the search lists them.
    std::ranges::stable_sort(labels, std::greater(),
                             [](const SeenNode& seen) { return seen.box.center().y; });
    std::vector<std::string> texts;
    for (const SeenNode& seen : labels)
        texts.emplace_back(seen.node->shownText());
    return texts;
}

} // namespace

void Driver::add(std::string name, Count count, std::string form, std::function<Value(const Words&)> run)
{
    // A name that is added again replaces the earlier order.
    orders_.insert_or_assign(std::move(name), Order{count, std::move(form), std::move(run)});
}

// --- what a player does ------------------------------------------------------------------------

Point Driver::aim(const Words& words) const
{
    // Two numbers are taken as they are, with no look at what lies there. A single word is a
    // query: its node must be visible and have a spot that nothing covers, or the order is
    // refused.
    if (words.size() == 2)
        return pointOf(words, 0);
    const SeenNode seen = visibleNode(words[0]);
    const auto aim = ScreenSearch().aimAt(seen);
    if (aim.inTheWay)
        throw Refused(concat(pathOf(*aim.inTheWay), " is in the way of ", pathOf(*seen.node)));
    return aim.at;
}

void Driver::addPlayerOrders()
{
    add("wait", {1, 1}, "SECONDS", [this](const Words& words) {
        run_.wait(number(words[0]));
        return done();
    });
    add("tap", {1, 2}, "NODE, or X Y", [this](const Words& words) {
        tap(words, 0);
        return done();
    });
    // The second word is the time, so unlike "tap" this takes a node and no pair of numbers.
    add("hold", {2, 2}, "NODE SECONDS", [this](const Words& words) {
        tap({words[0]}, number(words[1]));
        return done();
    });
    add("drag", {4, 5}, "X Y X2 Y2 [SECONDS]", [this](const Words& words) {
        drag(pointOf(words, 0), pointOf(words, 2), words.size() > 4 ? number(words[4]) : 0.3);
        return done();
    });
    add("pinch", {3, 3}, "X Y FACTOR", [this](const Words& words) {
        // Refused here because pinch() divides by a factor below 1, and a negative one would put
        // the fingers on each other's side.
        if (number(words[2]) <= 0)
            throw Refused("fingers cannot pinch by such a factor");
        pinch(pointOf(words, 0), number(words[2]));
        return done();
    });
    add("wheel", {3, 3}, "X Y NOTCHES", [this](const Words& words) {
        // The wheel turns where the pointer is, so the pointer has to be placed first.
        theInput().hover().pointAt(pointOf(words, 0));
        theInput().hover().turnWheel({0, static_cast<float>(number(words[2]))});
        theInput().hover().leave(); // nothing stays lit
        run_.step();
        return done();
    });
    // The pointer stays there after the order, unlike after "wheel", so that later orders can look
    // at what it lit.
    add("point", {1, 2}, "NODE, or X Y", [this](const Words& words) {
        theInput().hover().pointAt(aim(words));
        run_.step();
        return done();
    });
    add("type", text, "TEXT", [this](const Words& words) {
        // Checked first so that a script learns of a missing focus instead of typing to nobody.
        if (!theInput().focused())
            throw Refused("no text field has the focus");
        theInput().type(words[0]);
        run_.step();
        return done();
    });
    add("key", {1, 1}, "a key, such as back, enter or ctrl+shift+left", [this](const Words& words) {
        press(words[0]);
        return done();
    });
    add("roam", {1, 2}, "SECONDS [tutorial]", [this](const Words& words) {
        // With seed 7 the roams get 7000, 7001 and so on: different within a run, yet the same
        // when the run is repeated with that seed. Neighbouring seeds share none before the
        // thousandth roam.
        Roamer roamer(*this, run_, run_.seed() * 1000 + roams_++);
        const double seconds = number(words[0]);
        return words.size() > 1 && words[1] == "tutorial" ? roamer.learn(seconds) : roamer.roam(seconds);
    });
    add("guide", {0, 0}, "", [](const Words&) { return Follower::state(); });
    add("follow", {1, 2}, "STEP [SECONDS]", [this](const Words& words) {
        return Follower(*this).follow(static_cast<int64_t>(number(words[0])),
                                      words.size() > 1 ? number(words[1]) : longestUntil);
    });
}

// --- what a player sees --------------------------------------------------------------------------

void Driver::addQuestions()
{
    // This helper is gone when addQuestions() returns, while the orders run much later, so both of
    // them below keep a copy of it. One waits until the node is there, the other until it is not;
    // running out of time is a refusal.
    const auto await = [this](const Words& words, bool isThere, const char* problem) {
        const double seconds = words.size() > 1 ? number(words[1]) : longestUntil;
        if (!waitFor([&] { return isOnScreen(words[0]) == isThere; }, seconds))
            throw Refused(concat(words[0], problem));
        return done();
    };
    add("until", {1, 2}, "NODE [SECONDS]",
        [await](const Words& words) { return await(words, true, " did not appear"); });
    add("gone", {1, 2}, "NODE [SECONDS]",
        [await](const Words& words) { return await(words, false, " stayed"); });
    // Lists the visible matches, however many. No match is an empty list and no refusal, so a
    // script can ask without knowing.
    add("find", {1, 1}, "NODE", [](const Words& words) {
        Value found = Value::list();
        for (const SeenNode& seen : ScreenSearch().find(words[0]))
            if (seen.visible())
                found.push(describe(seen));
        return done("found", found);
    });
    add("texts", {0, 0}, "", [](const Words&) { return done("texts", listOf(textsOnScreen())); });
    add("tree", {0, 1}, "[NODE]", [this](const Words& words) {
        // Without a word the tree starts at the scene. There may be none yet, and then the answer
        // is an empty list.
        const Node* root = words.empty() ? theStage().scene() : visibleNode(words[0]).node;
        Value tree = Value::list();
        const ScreenSearch search;
        for (const SeenNode& seen : search.seen())
            if (root && isBelow(*seen.node, *root))
                tree.push(describe(seen));
        return done("tree", tree);
    });
    // Taken as text so that the name of the file may hold blanks.
    add("shot", text, "FILE", [this](const Words& words) {
        if (const auto saved = run_.engine().savePicture(words[0]); !saved)
            throw Refused(saved.error());
        return done();
    });
    add("user", {1, 1}, "PATH", [](const Words& words) { return done("value", ownedAt(words[0])); });
    add("errors", {0, 0}, "", [](const Words&) { return done("errors", listOf(takeLoggedErrors())); });
    add("sounds", {0, 0}, "", [this](const Words&) {
        // Fetches what began since the last look before the list is handed over. The exchange
        // leaves the list empty, so a second "sounds" tells only of later ones.
        hearSounds();
        return done("sounds", listOf(std::exchange(sounds_, {})));
    });
}

void Driver::addExpectations()
{
    // Part of a shown text is enough: "Gold" is found in "Gold Mine". It looks once and does not
    // wait, so what is still to appear needs an "until" before it.
    add("expect text", text, "TEXT", [](const Words& words) {
        const std::string wanted = unquoted(words[0]);
        const ScreenSearch search;
        if (std::ranges::none_of(search.seen(), [&](const SeenNode& seen) {
                return seen.node->shownText().find(wanted) != std::string::npos;
            }))
            throw Refused(concat("nobody can read \"", wanted, "\" on the screen"));
        return done();
    });
    add("expect errors", {1, 1}, "N", [](const Words& words) {
        const auto errors = takeLoggedErrors();
        // Compared as real numbers, so an N of 1.5 or -1 simply matches no count instead of being
        // cut or wrapped to one that might.
        if (static_cast<double>(errors.size()) != number(words[0]))
            throw Refused(concat(errors.size(), " errors were logged",
                                 errors.empty() ? "" : ", the first: " + errors.front()));
        return done();
    });
    add("expect sound", {1, 1}, "NAME", [this](const Words& words) {
        hearSounds();
        const auto sound = std::ranges::find(sounds_, words[0]);
        if (sound == sounds_.end())
            throw Refused(concat("nobody heard ", words[0]));
        // One sound answers one expectation: after two clicks "expect sound click" holds twice and
        // fails the third time. The other sounds stay for later questions.
        sounds_.erase(sound);
        return done();
    });
    add("expect sent", {2, 2}, "CODE N", [this](const Words& words) {
        const auto& sent = server().sent();
        // The command may be given by name or by number. A name becomes its number first; a number
        // passes through as text and is read by number().
        const auto of = sent.find(static_cast<int>(number(withCommandNumbers(words[0]).toText())));
        // A command that is not in the record counts as sent 0 times, which lets a script expect
        // that nothing was sent.
        const size_t times = of == sent.end() ? 0 : of->second.size();
        if (static_cast<double>(times) != number(words[1]))
            throw Refused(concat("command ", words[0], " was sent ", times, " times"));
        return done();
    });
    add("expect user", {2, 2}, "PATH VALUE", [](const Words& words) {
        // Compared as text, not as numbers: where the value reads 2, an expected 2.0 is refused.
        // Quotes around the expected value are dropped, so it may hold blanks.
        if (const std::string owned = ownedAt(words[0]).toText(); owned != unquoted(words[1]))
            throw Refused(concat(words[0], " is ", owned));
        return done();
    });
    add("expect mirror", {0, 0}, "", [this](const Words&) {
        // The reason for a difference comes from the comparison itself and is passed on as the
        // error.
        if (const Result<void> same = checkMirror(run_); !same)
            throw Refused(same.error());
        return done();
    });
}

void Driver::addSampleOrders()
{
    add("samples", {0, 0}, "", [](const Words&) {
        Value names = Value::list();
        for (const Sample* sample : allSamples())
            names.push(sample->name);
        return done("samples", names);
    });
    add("open", {1, 1}, "SAMPLE", [this](const Words& words) {
        const Sample* sample = findSample(words[0]);
        if (!sample)
            throw Refused(concat("there is no sample ", words[0]));
        SampleShow& show = run_.samples();
        show.show(*sample);
        // The sample may take a while to load, so time passes until something of it has been
        // added. A script can thus take a picture right after "open".
        if (!waitFor([&] { return !show.added().empty(); }, longestUntil))
            throw Refused(concat(words[0], " did not appear"));
        run_.wait(0.4); // it pops in
        return done();
    });
}

// --- what surrounds the client -------------------------------------------------------------------

StandInServer& Driver::server() const
{
    if (!run_.server())
        throw Refused("another server is in use");
    return *run_.server();
}

void Driver::addSurroundings()
{
    add("server", text, "JSON", [this](const Words& words) {
        const auto orders = parseJson(words[0]);
        if (!orders)
            throw Refused(orders.error());
        // Command names are replaced before the server sees them, and its own answer is returned
        // instead of a plain "ok".
        return server().order(withCommandNumbers(*orders));
    });
    add("host", {0, 1, true}, "[JSON]", [this](const Words& words) {
        // The cast gives null for any other kind of host, and then there is nobody to ask or to
        // answer for.
        auto* phone = dynamic_cast<RecordingHost*>(&theHost());
        if (!phone)
            throw Refused("there is no phone: start with --phone");
        // Without JSON the order only tells which methods wait for a reply.
        if (words.empty())
            return done("waiting", listOf(phone->waiting()));
        const auto replies = parseJson(words[0]);
        if (!replies || replies->empty() || !replies->isMap())
            throw Refused(R"(a reply looks like {"startPay": {"result": 1}})");
        // The replies are given in turn. If the second finds nobody waiting, the first has been
        // given already.
        for (const auto& [method, reply] : replies->entries())
            if (!phone->answer(method, reply))
                throw Refused(concat("no ", method, " waits for a reply"));
        // Gives the client a step in which to act on the replies.
        run_.step();
        return done();
    });
    add("player", {1, 2}, "new, grown, full, first, step-N or again [NATION]", [this](const Words& words) {
        const std::string nation = words.size() > 1 ? words[1] : "";
        // This only asks whether the word names a known kind of player, with human filled in for a
        // nation left out. playAs() still gets the nation as it was written, empty or not.
        if (server::sampleProfile(words[0], nation.empty() ? "human" : nation))
            run_.playAs(words[0], nation);
        else if (words[0] != "again" || !run_.playAgain())
            throw Refused("there is no such player");
        // The view may exist before its city is loaded, so both are asked for. Orders that follow
        // can then count on the map.
        if (!waitFor([] { return ownCityView() && ownCityView()->isLoaded(); }, longestUntil))
            throw Refused("his city did not appear");
        return done();
    });
    add("pause", {0, 1}, "[SECONDS]", [this](const Words& words) {
        pause();
        // With a time, the clock moves between the two calls and no step is made, so the client
        // finds the whole gap on its return: "pause 60" is a minute away. Without one the game
        // stays in the background until "resume".
        if (!words.empty()) {
            // The device's clock goes on, the game stands still.
            theClock().setDeviceTime(theClock().deviceTimeExact() + number(words[0]));
            resume();
        }
        return done();
    });
    // Refused unless a "pause" without a time came before, since one with a time has already
    // resumed.
    add("resume", {0, 0}, "", [this](const Words&) {
        resume();
        return done();
    });
}

} // namespace qv
