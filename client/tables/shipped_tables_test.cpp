#include "base/places.h"
#include "base/text.h"
#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/store/files.h"

#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

using namespace qv;

namespace
{

Value readData(const std::string& name)
{
    std::ostringstream text;
    text << std::ifstream(dataFolder() + "/" + name + ".json").rdbuf();
    const Result<Value> read = parseJson(text.str());
    if (!read)
        FAIL(name << ": " << read.error());
    return *read;
}

constexpr std::string_view digits = "0123456789";
constexpr std::string_view letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";

/// The part of a text from its first character through the first that is not in `between`, when that is one
/// of `last`; else empty.
std::string_view run(std::string_view text, const std::string& between, std::string_view last)
{
    const size_t end = text.find_first_not_of(between, 1);
    const bool ends = end != std::string_view::npos && last.find(text[end]) != std::string_view::npos;
    return ends ? text.substr(0, end + 1) : std::string_view();
}

/// What a translation must keep: directives in their order, markers and colour tags in any.
std::string structureOf(std::string_view text)
{
    const std::string name = concat(digits, letters);
    std::string directives;
    std::multiset<std::string_view> marks;
    for (size_t i = 0; i < text.size(); ++i) {
        const std::string_view rest = text.substr(i);
        std::string_view found;
        if (rest.starts_with("%%")) {
            ++i;
        } else if (rest[0] == '%') {
            // In "50% silver" the sign belongs to the number, or to the marker of one.
            if (i == 0 || concat(digits, "#").find(text[i - 1]) == std::string::npos)
                directives += replaceAll(std::string(run(rest, "-+ #.0123456789", letters)), " ", "");
        } else if (rest[0] == '#') {
            found = run(rest, name, "#");
        } else if (rest.starts_with("[color") || rest.starts_with("[/color")) {
            found = run(rest, name + "/=", "]");
        }
        if (!found.empty()) {
            marks.insert(found);
            i += found.size() - 1;
        }
    }
    for (const std::string_view mark : marks)
        directives += mark;
    return directives;
}

} // namespace

TEST_CASE("every language has the same texts with the same markers and directives")
{
    std::set<std::string> seen;
    for (const auto& file : std::filesystem::directory_iterator(dataFolder() + "/texts/en")) {
        const std::string name = file.path().stem();
        const Value english = readData("texts/en/" + name);
        for (const Value::Entry& entry : english.entries()) {
            CAPTURE(entry.key);
            CHECK_FALSE(ConfigHelp::checkEnText(entry.value.textView()));
            CHECK_MESSAGE((name == "update" || seen.insert(entry.key).second), "the key is in two files");
        }
        for (const std::string language : {"cn", "tw", "ar"}) {
            if (name == "update" && language == "tw")
                continue; // ships none
            CAPTURE(language);
            const Value texts = readData("texts/" + language + "/" + name);
            CHECK(texts.size() == english.size());
            for (const Value::Entry& entry : english.entries()) {
                CAPTURE(entry.key);
                CHECK(texts[entry.key].isText());
                CHECK(structureOf(texts[entry.key].textView()) == structureOf(entry.value.textView()));
            }
        }
    }
    CHECK(seen.size() > 50);
}

TEST_CASE("the shipped files load, and every setting is a number or a list")
{
    Files files({dataFolder(), {}, {}});
    TableStore store({[&](std::string_view name) { return files.read(name); },
                      [&](std::string_view folder) { return files.list(folder); }});
    setCurrentTables(&store);
    for (const Value::Entry& row : store.requireConfig("system").entries()) {
        CAPTURE(row.key);
        const Value& setting = ConfigHelp::getSystemConfig(row.key);
        CHECK((setting.isNumber() || setting.isList()));
    }
    CHECK(ConfigHelp::getSystemConfig("produce_battle_item") == 40);
    CHECK(ConfigHelp::getSystemConfig("time_range").size() == 5);
    CHECK(ConfigHelp::getSystemConfig("no such setting").size() == 45);
    CHECK(ConfigHelp::getSystemConfig().size() == 45);
    CHECK(ConfigHelp::getTipStr(1104) == "Account");
    setCurrentTables(nullptr);
}
