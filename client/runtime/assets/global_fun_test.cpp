/*
 * Checks that sheets are loaded once, shared, and dropped with their last holder, mainly by
 * counting the living textures before and after. The first cases work on small made-up sheets in a
 * folder of their own, so widths and counts are known. The last two use the real sheets of the
 * game, where windows are drawn and compared byte by byte.
 */
#include "client/runtime/assets/global_fun.h"

#include "base/text.h"
#include "client/runtime/assets/skeleton.h"
#include "client/runtime/screen/layout.h"
#include "engine/census.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/ui/theme.h"
#include "tests/drawing_fixture.h"
#include "tests/process_fixture.h"

using namespace qv;
using namespace GlobalFun;

namespace
{

// The tests compare this with an earlier count, as other textures may be alive already.
size_t textures() { return Counted<Living::Texture>::count(); }

/// Each sheet has one picture; the copies of "logo" differ in their width.
class Sheets : public MadePictures, public EngineFixture
{
public:
    // The members process, first and second are built before this body runs, so their start must
    // not need the manifest that is written at its end.
    Sheets() : EngineFixture({1280, 720}, folder_.path())
    {
        Value sheets;
        // The sheets share one picture file and the same rect; "size" alone changes with width,
        // which lets a Sprite tell the two logos apart.
        const auto add = [&](std::string_view sheet, std::string_view picture, int width = 8) {
            sheets.set(sheet,
                       *parseJson(concat(R"({"file": "sheet.png", "scale": 1, "pictures": {")", picture,
                                         R"(": {"rect": [0, 0, 8, 8], "size": [)", width, ", 8]}}}")));
        };
        for (const char* sheet : {"item", "unlisted", "skill_plist/anim_qv_dzjz", "skill_plist/anim_qv_kbjz"})
            add(sheet, concat(sheet, ".png"));
        add("language/en/logo", "logo", 10);
        add("language/ar/logo", "logo", 20);
        write("manifest.json", writeJson(Value::map({{"sheets", sheets}})));
    }
    Process process{gameWiring()};
    Node &first = scene().add(create<Node>()), &second = scene().add(create<Node>());
};

} // namespace

TEST_CASE_FIXTURE(Sheets, "a sheet is held once by each who loads it, and goes with the last")
{
    const size_t before = textures();
    // first loads twice but gets one hold, so a single release is enough for it.
    for (Node* holder : {&first, &first, &second})
        load(holder, "item");
    CHECK(textures() == before + 1);
    // The second release finds no hold of first, and must not take that of second instead.
    for (int again = 0; again < 2; ++again)
        release(first, "item");
    CHECK(thePictures().has("item.png"));
    release(second, "item");
    CHECK(textures() == before);

    load(first, "skill_plist");
    CHECK(textures() == before + 2);
    // The listed member is released, the unknown one passed over, so the other sheet of the group
    // stays.
    const std::string_view some[] = {"anim_qv_dzjz", "no member"};
    releasePlistFiles(first, "skill_plist", some);
    releaseFiles(first, "no group");
    CHECK_FALSE(thePictures().has("skill_plist/anim_qv_dzjz.png"));
    CHECK(thePictures().has("skill_plist/anim_qv_kbjz.png"));
    releaseFiles(first, "skill_plist");
    CHECK(textures() == before);
}

TEST_CASE_FIXTURE(Sheets, "names that are not listed are errors, listed ones without pictures are not")
{
    CHECK_THROWS_WITH(load(first, "unlisted"), "路径为unlisted的文件不存在，请查证！");
    CHECK_THROWS(loadLang(first, "unlisted"));
    // Listed, but the made-up manifest has no such sheet: this must not throw.
    load(first, "xuanshang");
    load({}, "item");
    // Takes the sheet straight by its manifest name, without asking the list.
    loadSpriteFrames(first, "unlisted");
    // Neither release may touch the sheet: release() ignores unlisted names, and releaseLang()
    // finds no remembered copy. The check below shows the picture still there.
    release(first, "unlisted");
    releaseLang(first, "unlisted");
    CHECK(thePictures().has("unlisted.png"));

    constexpr std::string_view nested = "Layer_Activity_Festival";
    CHECK(layout("obtain", "anim_qv_coin") == "obtain/anim_qv_coin");
    CHECK(layout("festival", nested) == concat("activity_festival/festival/", nested));
    // The start of a folder's name is not enough, and neither is a part of a word.
    CHECK_THROWS(layout("activity_festival", nested));
    CHECK_THROWS(layout("val", nested));
}

TEST_CASE_FIXTURE(Sheets,
                  "the pictures of a language sheet are those of the language now, whoever holds others")
{
    const size_t before = textures();
    // Returns the width of whichever "logo" counts after loading: 10 for English, 20 for Arabic.
    const auto logoAfter = [](const char* language, Node& holder) {
        setLANGUAGE(language);
        loadLang(holder, "logo");
        return Sprite("logo").width();
    };
    CHECK(logoAfter("en", first) == 10);
    CHECK(logoAfter("ar", second) == 20);
    // first holds the English copy already, but second asked for Arabic since; loading again must
    // bring English back to the front.
    CHECK(logoAfter("en", first) == 10);
    CHECK(logoAfter("ar", first) == 20);
    CHECK(textures() == before + 1); // nobody reads English any more
    // The language differs now from that of the copies held, so the releases work only if they go
    // by what was remembered.
    setLANGUAGE("en");
    releaseLang(first, "logo");
    releaseLang(second, "logo");
    CHECK(textures() == before);
}

TEST_CASE_FIXTURE(ProcessFixture, "closing one window never takes a picture from another")
{
    // Shows five things from five sources: two sheets that the window holds by itself, then a
    // skeleton, a figure and a loose picture that look after their own.
    const auto fill = [](Node& window) {
        window.removeChildren();
        window.add(create<Sprite>("logo_title_Tarnholt.png")).setPosition(100, 100);
        window.add(create<Sprite>("head0.png")).setPosition(50, 50);
        window.add(Skeleton_getAvatar("Soldier001")).setPosition(150, 20);
        window.add(create<Figure>("qv_dl")).setPosition(100, 100);
        window.add(create<Sprite>("build_elf/build101_1.png")).setPosition(100, 220);
    };
    const auto open = [&]() -> Node& {
        Node& window = scene().add(create<Node>());
        window.setSize(200, 200);
        load(window, "head");
        loadLang(window, "logo");
        fill(window);
        return window;
    };
    const auto looks = [](Node& window) { return theScreen().pictureOf(window)->bytes; };
    looks(scene()); // drawing and the theme have textures that stay
    theTheme();
    const size_t before = textures();

    Node &older = open(), &staying = open(), &newer = open();
    const auto whole = looks(staying);
    // Three windows, yet five textures and not fifteen.
    CHECK(textures() == before + 5);
    // Two ways of closing are tried: older just goes, newer releases its sheets first.
    older.remove();
    release(newer, "head");
    releaseLang(newer, "logo");
    newer.remove();
    wait(0.1);
    // The extra brackets keep doctest from taking the comparison apart and printing all the bytes
    // when it fails.
    CHECK((looks(staying) == whole));
    staying.removeChildren(); // now only its own holds are left
    wait(0.1);
    // The head and logo sheets remain through the window's holds; the other three textures went
    // with the nodes that showed them.
    CHECK(textures() == before + 2);
    fill(staying);
    CHECK((looks(staying) == whole));

    staying.remove();
    wait(0.1);
    CHECK(textures() == before);
}

TEST_CASE_FIXTURE(ProcessFixture, "every sheet that is made for screens can be loaded by its name")
{
    const Value manifest = *parseJson(*theFiles().read("quorvale_sd/manifest"));
    // Goes through the whole manifest, so a sheet added there without an entry in the list fails
    // here, and INFO names it.
    for (const auto& [name, sheet] : manifest["sheets"].entries()) {
        // Loose pictures, figures and number fonts load themselves.
        const bool loadsItself = name.find_first_of("./") != std::string::npos || name == "numbers";
        INFO("data/assets.json must list ", name);
        if (!loadsItself)
            CHECK_NOTHROW(load(scene(), name));
    }
    CHECK(Layout::loadNode(layout("obtain", "anim_qv_coin")).loaded());
}
