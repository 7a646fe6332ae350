/*
 * Checks how names lead to files, how an update is chosen, and that names cannot leave the
 * writable folder. Each case lays out a real folder tree and asks a Files object built on its
 * roots.
 */
#include "engine/store/files.h"

#include "tests/temp_folder.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

// The folder stands before the roots, which are built from its path.
struct FileTree {
    TempFolder folder;
    FileRoots roots{folder / "data", folder / "art", folder / "home"};

    void put(std::string_view file, std::string_view text) { REQUIRE(writeFile(folder / file, text).ok()); }
};

} // namespace

TEST_CASE("names lead to the shipped files, whatever their ending")
{
    FileTree tree;
    tree.put("data/layouts/alert/Alert_Yes.json", "layout");
    tree.put("data/tables/system.json", "table");
    tree.put("data/texts/en/entry.json", "texts");
    tree.put("data/project.manifest", "manifest");
    tree.put("art/common/bg.png", "picture");
    tree.put("art/common/bg.2.png", "another picture");
    // Empty, yet a name that got out to it would read as "" and not as "none".
    tree.put("home/secret.txt", "");
    const Files files(tree.roots);

    // "bg.jpg" must find bg.png and not bg.2.png, whose stem is "bg.2".
    const std::pair<const char*, const char*> cases[] = {
        {"layout/quorvale/alert/Alert_Yes.layout", "layout"},
        {"configs/system", "table"},
        {"texts/en/entry.json", "texts"},
        {"res/project.manifest", "manifest"},
        {"quorvale_sd/common/bg.jpg", "picture"},
        {"quorvale_sd/common/bg.2.png", "another picture"},
        {"configs/syst", "none"},
        {"configs", "none"},
        {"system.json", "none"},
        {"configs/../../home/secret.txt", "none"},
        {"/etc/passwd", "none"},
        {"", "none"},
    };
    for (const auto& [name, text] : cases) {
        CAPTURE(name);
        CHECK(files.read(name).valueOr("none") == text);
    }
}

TEST_CASE("the newest hot update wins, but not over a newer installation")
{
    FileTree tree;
    tree.put("data/project.manifest", R"({"version": "1.0.9"})");
    tree.put("data/tables/system.json", "shipped");
    tree.put("data/tables/build.json", "shipped");
    Files files(tree.roots);
    // The constructor has looked already, so it is refresh() that has to pass these over: 1.0.8 is
    // below 1.0.9, and "loading" is no version.
    tree.put("home/updates/1.0.8/configs/system.json", "older than the installation");
    tree.put("home/updates/loading/configs/system.json", "not complete");
    files.refresh();
    CHECK(*files.read("configs/system") == "shipped");

    // As text 1.0.10 would sort before 1.0.9; as numbers it is newer.
    tree.put("home/updates/1.0.10/configs/system.json", "updated");
    tree.put("home/updates/1.0.10/configs/hero.json", "new");
    files.refresh();
    CHECK(*files.read("configs/system") == "updated");
    CHECK(*files.read("configs/build") == "shipped");
    // "system" lies in both places and is listed once.
    CHECK(files.list("configs") == std::vector<std::string>{"build", "hero", "system"});
}

TEST_CASE("the writable folder keeps what was written and nothing outside it")
{
    FileTree tree;
    const Files files(tree.roots);
    CHECK(files.write("pictures/share.jpg", "first").ok());
    // Replaces the first. The length is given, since the text starts with a zero byte that would
    // else end it.
    CHECK(files.write("pictures/share.jpg", std::string("\0second", 7)).ok());
    CHECK(files.readHome("pictures/share.jpg").valueOr("") == std::string("\0second", 7));
    files.removeFromHome("pictures/share.jpg");
    CHECK_FALSE(files.existsInHome("pictures/share.jpg"));

    // Lies beside home, just where "../other.txt" would lead.
    tree.put("other.txt", "stays");
    CHECK_FALSE(files.write("../other.txt", "").ok());
    CHECK_FALSE(files.readHome("../other.txt").ok());
    files.removeFromHome("../other.txt");
    CHECK(readFile(tree.folder / "other.txt").valueOr("gone") == "stays");
}
