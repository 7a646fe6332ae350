/*
 * Tests the store on files in memory and the writing of tables on a real temporary folder. A Shelf
 * plays the part of the file system and counts the reads, which shows what the store keeps. Broken
 * promises are turned into their messages, so that a test can compare them as text.
 */
#include "base/error.h"
#include "base/log.h"
#include "client/tables/produce_config.h"
#include "client/tables/table_store.h"

#include <doctest/doctest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

using namespace qv;

namespace
{

/// Files in memory, which counts how often each is read.
struct Shelf {
    std::map<std::string, std::string, std::less<>> files;
    std::map<std::string, int, std::less<>> reads;

    // Both functions hold a pointer to this shelf, so it must stay in place and outlive the store.
    TableFiles source()
    {
        return {[this](std::string_view name) -> Result<std::string> {
                    // Counted before the lookup, so a read that fails counts as well.
                    ++reads[std::string(name)];
                    const auto found = files.find(name);
                    return found == files.end() ? Result<std::string>(fail("no such file")) : found->second;
                },
                [this](std::string_view folder) {
                    std::vector<std::string> names;
                    // The slash keeps "texts/en" from matching a folder whose name merely starts
                    // the same. "texts/en/kit" becomes "kit".
                    for (const auto& [name, text] : files)
                        if (name.starts_with(std::string(folder) + "/"))
                            names.push_back(name.substr(folder.size() + 1));
                    return names;
                }};
    }
};

// Gives the message of the broken promise, or "kept" when the action ends normally. Other
// exceptions pass through and fail the test.
std::string brokenPromiseOf(const std::function<void()>& action)
{
    try {
        action();
    } catch (const BrokenPromise& broken) {
        return broken.what();
    }
    return "kept";
}

} // namespace

TEST_CASE("tables are loaded once and read along a path")
{
    Shelf shelf{{{"configs/build", R"({"10001":{"name":"b10001","size":[4,4]}})"},
                 {"configs/sub/extra", R"({"1":{}})"},
                 {"configs/broken", "{"},
                 {"configs/list", "[]"}},
                {}};
    TableStore store(shelf.source());
    CHECK(store.getConfig("build", "10001", "name") == "b10001");
    CHECK(store.getConfig("build", "99999").isNone());
    CHECK(store.getConfig("build", 10001).isNone());
    // If the folder counted, this would look for "configs/10001/build", which is not on the shelf.
    CHECK(&store.requireConfig("build", "10001") == &store.getConfig("build")); // the folder no longer counts
    // Five requests so far have led to one read.
    CHECK(shelf.reads["configs/build"] == 1);
    CHECK(store.requireConfig("extra", "sub").size() == 1);

    CHECK(brokenPromiseOf([&] { store.getConfig(); }) == "Get config need key!!!");
    // The message lists the keys behind the table's name, up to the one whose value is no map.
    CHECK(brokenPromiseOf([&] { store.getConfig("build", "99999", "name"); }) == "配置表错误: 99999");
    CHECK(brokenPromiseOf([&] { store.getConfig("build", "10001", "name", "x"); }) ==
          "配置表错误: 10001 name");
    // The first three fail at reading, at parsing and at the test for a map. The other three are
    // refused by their names and never reach the shelf.
    for (const char* name : {"missing", "broken", "list", "../build", "", "build.json"}) {
        CAPTURE(name);
        CHECK_THROWS_AS(store.requireConfig(name), BrokenPromise);
    }
}

TEST_CASE("texts follow the language and join the files of all folders")
{
    Shelf shelf{{{"texts/en/kit", R"({"1":"one"})"},
                 {"texts/en/entry", R"({"2":"two"})"},
                 {"texts/en/update", R"({"UPDATE_EXIT":"Exit"})"},
                 {"texts/cn/kit", R"({"1":"一"})"},
                 {"texts/cn/entry", "{"},
                 {"texts/cn/update", R"({"UPDATE_EXIT":"退出"})"},
                 {"texts/tw/kit", R"({"1":"壹"})"},
                 {"texts/tw/update", R"({"UPDATE_EXIT":"離開"})"},
                 {"configs/en/sub/names", R"({"1":"Ann"})"}},
                {}};
    TableStore store(shelf.source());
    // The texts of "kit" and "entry" are joined, and that of "update" stays out.
    CHECK(store.requireLanguageConfig() ==
          *parseJson(R"({"1":{"configSign":0,"text":"one"},"2":{"configSign":0,"text":"two"}})"));
    CHECK(store.requireLanguageConfig("names", "sub")["1"] == "Ann");
    CHECK(store.GlobalUpdateByKey("UPDATE_EXIT") == "Exit");
    CHECK(store.GlobalUpdateByKey("UPDATE_AGE_OF_USE") == "");

    // Drops earlier errors, so that the count below covers the Chinese texts alone.
    takeLoggedErrors();
    CHECK(store.setLanguage("cn"));
    CHECK(store.getConfig("language", "1", "text") == "一");
    CHECK(takeLoggedErrors().size() == 1); // the broken file costs its own texts only

    CHECK(store.setLanguage("tw"));
    CHECK(store.GlobalUpdateByKey("UPDATE_EXIT") == "");
    // Unlike GlobalUpdateByKey, this one makes no exception for "tw".
    CHECK(store.updateSceneText("UPDATE_EXIT") == "離開");

    // Codes are compared exactly, so capitals are refused too.
    for (const char* code : {"de", "", "../cn", "EN"})
        CHECK_FALSE(store.setLanguage(code));
    CHECK(store.language() == "tw");
    store.setLanguage("en");
    store.requireLanguageConfig();
    // The English texts were kept while other languages were current. Reading the updater's texts
    // skipped this file without opening it.
    CHECK(shelf.reads["texts/en/kit"] == 1);
}

TEST_CASE("a produced table reads back as it was")
{
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / "qv_produce_config_test";
    std::filesystem::create_directories(folder);
    // The key holds a quote, a backslash and a line break, which must be escaped on writing.
    // Nested lists, an empty map and a Chinese character are covered as well.
    const Value table = *parseJson(R"({"a\"b\\\n":{"list":[1,[2.5,"x"]],"none":{}},"2":"城"})");
    REQUIRE(produceConfig("table", table, "dev_", folder));
    std::ostringstream text;
    text << std::ifstream(folder / "dev_table.json").rdbuf();
    CHECK(parseJson(text.str()).valueOr({}) == table);
    // The prefix is put straight before the name, so this one points into a folder that does not
    // exist, and the writing fails.
    CHECK_FALSE(produceConfig("table", table, "no_such_folder/", folder));
    std::filesystem::remove_all(folder);
}
