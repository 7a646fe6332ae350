/*
 * Turns the words of the command line into Options or into one message about what is wrong. A
 * table holds a small function for each option that needs a value, and a loop walks through the
 * words, handling the other options itself. The functions and the loop share the options being
 * filled and the text wrong, and the first text in it ends the loop. Player and nation are checked
 * last.
 */
#include "app/options.h"

#include "base/text.h"
#include "server/players/make_player.h"

#include <algorithm>
#include <functional>
#include <map>

namespace qv
{

// Printed by main below the message when readOptions fails. An option added there needs its line
// here.
const char* const usage = R"(./play                 opens the window
./play --drive [FILE]  runs without a window and reads one order a line from FILE or standard input
                       (see app/README.md)
./play --gallery [PAGE]  shows widgets and screens with sample data, also with --drive
./play --gallery windows  pages through all samples; the name of one begins there
./play --prove PATH,...  tests the samples of these files or folders, as ./check does
  --player KIND        starts in the city of a sample player, on a fresh home: new, grown or full;
                       in the tutorial: first, or step-18 for any of its steps
  --nation NAME        his nation: human, elf or orc
  --home DIR           the device's storage
  --size WxH           of the window, in pixels
  --lang CODE          en, cn, tw or ar
  --phone              behaves as a phone build would
  --channel NAME       as the build of a store (MI, HUAWEI ...), or with the maker's own software (sdk)
  --cutout L,R         of the phone's display, in pixels
  --server JSON        uses this server: the line that ./serve prints
  --seed N, --steps N  of driven runs: seed of all chance, steps in a second
)";

namespace
{

/// "1280x720" with separator 'x'.
Result<Size> readPair(const std::string& text, char separator)
{
    // Exactly two parts are wanted: "1280x720" gives width 1280 and height 720, while "1280" and
    // "1x2x3" fail.
    const auto parts = split(text, separator);
    if (parts.size() != 2)
        return fail(
            concat("two numbers with \"", std::string(1, separator), "\" between them, please, not ", text));
    return Size{static_cast<float>(Value(parts[0]).toReal()), static_cast<float>(Value(parts[1]).toReal())};
}

} // namespace

Result<Options> readOptions(const std::vector<std::string>& arguments)
{
    Options options;
    std::string wrong;
    // The functions hold references to options and wrong, so the table is of use only within this
    // call. They report by setting wrong, as they return nothing.
    const std::map<std::string, std::function<void(const std::string&)>> withValue{
        {"--home", [&](const std::string& value) { options.home = value; }},
        {"--prove",
         [&](const std::string& value) {
             // Several paths come in one value, with commas between them. Testing samples is a
             // driven run too, hence the second line.
             options.prove = split(value, ',');
             options.drive = true;
         }},
        {"--player", [&](const std::string& value) { options.player = value; }},
        {"--channel", [&](const std::string& value) { options.channel = value; }},
        {"--nation", [&](const std::string& value) { options.nation = value; }},
        {"--lang",
         [&](const std::string& value) {
             options.language = value;
             if (value != "en" && value != "cn" && value != "tw" && value != "ar")
                 wrong = "--lang knows en, cn, tw and ar";
         }},
        {"--seed",
         [&](const std::string& value) { options.seed = static_cast<uint64_t>(Value(value).toInt()); }},
        {"--steps",
         [&](const std::string& value) {
             options.stepsPerSecond = Value(value).toReal();
             // Zero is refused along with everything else below 1, as a step must have a length.
             if (options.stepsPerSecond < 1)
                 wrong = "--steps wants at least 1";
         }},
        {"--size",
         [&](const std::string& value) {
             constexpr float largest = 16384; // that graphics drivers draw
             const auto size = readPair(value, 'x');
             // The smaller side guards the lower bound and the larger one the upper: 0x720 fails
             // the first test, 20000x720 the second. Text that is no pair ends in the same
             // message.
             if (size && std::min(size->width, size->height) >= 1 &&
                 std::max(size->width, size->height) <= largest)
                 options.frame = *size;
             else
                 wrong = "--size wants something like 1280x720";
         }},
        {"--cutout",
         [&](const std::string& value) {
             // The pair is borrowed from sizes: width is the left side and height the right, so
             // 88,0 means 88 on the left and none on the right.
             if (const auto sides = readPair(value, ','))
                 options.cutout = Value::map({{"left", sides->width}, {"right", sides->height}});
             else
                 wrong = "--cutout wants something like 88,0";
         }},
        {"--server",
         [&](const std::string& value) {
             const auto server = parseJson(value);
             // JSON that parses is not enough, it must have an "http" entry too.
             if (server && server->has("http"))
                 options.server = *server;
             else
                 wrong = "--server wants the line that ./serve prints";
         }},
    };
    // Stops at the first mistake, so a later one cannot replace its message.
    for (size_t i = 0; i < arguments.size() && wrong.empty(); ++i) {
        const std::string& argument = arguments[i];
        const bool followed = i + 1 < arguments.size();
        if (argument == "--drive") {
            options.drive = true;
            // The file is optional. A next word that begins with two dashes is left for the loop
            // as an option of its own; otherwise it is taken here and skipped.
            if (followed && !arguments[i + 1].starts_with("--"))
                options.script = arguments[++i];
        } else if (argument == "--gallery") {
            options.gallery = true;
            if (followed && !arguments[i + 1].starts_with("--"))
                options.page = arguments[++i];
        } else if (argument == "--phone") {
            options.phone = true;
        } else if (const auto known = withValue.find(argument); known == withValue.end()) {
            // Tested before the missing value, so an unknown option at the very end is called
            // unknown.
            wrong = concat("there is no option ", argument);
        } else if (!followed) {
            wrong = concat(argument, " wants a value");
        } else {
            // The value is required here, so the next word is taken whatever it begins with.
            known->second(arguments[++i]);
        }
    }
    if (!wrong.empty())
        return fail(wrong);
    // Waits until all words are read, since --player and --nation may come in either order.
    // Without a player "new" stands in, so that a nation given alone is checked as well.
    if (!server::sampleProfile(options.player.empty() ? "new" : options.player, options.nation))
        return fail("--player knows new, grown, full, first and step-18; --nation human, elf and orc");
    return options;
}

} // namespace qv
