/*
 * Builds layouts from JSON in the tests or from files and compares places, sizes, texts and fault
 * messages with expected values. build() parses a description and builds it under the name "test";
 * addPiece() and save() write files through theFiles(), which has to happen before a layout uses
 * them. Shares of a parent count from the size handed to the build, so tests about the shape of
 * the screen call setFrameSize() before they read theStage().size().
 */
#include "base/places.h"
#include "engine/layout/loaded_layout.h"
#include "engine/text/rich_label.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/panel.h"
#include "engine/ui/text_field.h"
#include "engine/ui/zoom_view.h"
#include "tests/engine_fixture.h"

#include <filesystem>

using namespace qv;

namespace
{

Result<LoadedLayout> build(std::string_view json, Size size = {})
{
    const Result<Value> description = parseJson(json);
    // Broken JSON ends the test here, so a fault in the result comes from the layout itself. The
    // name "test" returns in fault messages as "layout test:".
    REQUIRE(description.ok());
    return buildLayout(*description, "test", size);
}

/// For the pieces of a test: a hot update brings them.
void addPiece(const std::string& name, std::string_view json)
{
    REQUIRE(theFiles().write("updates/99.0.0/layout/quorvale/pieces/" + name + ".json", json).ok());
    theFiles().refresh();
}

} // namespace

TEST_CASE_FIXTURE(EngineFixture, "Nodes stand and stretch with their parent")
{
    Result<LoadedLayout> layout = build(R"({"children": [
        {"kind": "panel", "name": "bg", "at": ["50%", "100%-28"], "size": ["100%-40", 60], "anchor": [0.5, 1],
         "children": [{"name": "inner", "at": ["25%+10", 0], "size": ["50%", "100%"], "scale": 0.5,
                       "hidden": true, "tag": 7}]}]})",
                                        {800, 600});
    REQUIRE(layout.ok());
    const Node& bg = layout->child("bg");
    CHECK(layout->root().size() == Size{800, 600});
    // The place is 50% of 800 and 600 - 28; the width below is 800 - 40.
    CHECK(bg.position() == Point{400, 572});
    CHECK(bg.size() == Size{760, 60});
    const Node& inner = layout->child("inner");
    // 25% of the 760 of bg plus 10 is 200, and 50% is 380. The scale of 0.5 does not enter into
    // the size.
    CHECK(inner.position() == Point{200, 0});
    CHECK(inner.size() == Size{380, 60});
    CHECK(!inner.visible());
    CHECK(bg.childByTag(7) == &inner);

    layout->addTo(scene());
    layout->resize({1000, 600});
    CHECK(bg.position() == Point{500, 572});
    CHECK(inner.size() == Size{480, 60});
    // Resizing a single node leaves its own place alone, here the one set by hand, while its child
    // follows: 25% of 300 + 10 = 85 and 50% of 300 = 150.
    layout->child("bg").setPosition(1, 2);
    layout->resize(layout->child("bg"), {300, 90});
    CHECK(bg.position() == Point{1, 2});
    CHECK(inner.position() == Point{85, 0});
    CHECK(inner.size() == Size{150, 90});
}

TEST_CASE_FIXTURE(EngineFixture, "A dialog with a size of its own stands in a layer as large as the screen")
{
    Result<LoadedLayout> layout =
        build(R"({"name": "bg", "at": ["50%", "50%"], "size": [620, 420]})", theStage().size());
    REQUIRE(layout.ok());
    CHECK(layout->root().size() == theStage().size());
    CHECK(layout->child("bg").size() == Size{620, 420});
    CHECK(layout->child("bg").position() == theStage().center());
}

TEST_CASE_FIXTURE(EngineFixture, "A piece takes changes, also of nodes within it, and more children")
{
    addPiece("choice", R"({"name": "choice", "size": [200, 80], "children": [
        {"use": "button_green", "name": "yes"}, {"use": "button_red", "name": "no"}]})");
    Result<LoadedLayout> layout = build(R"({"children": [
        {"use": "choice", "name": "ask", "size": [300, 80], "yes/ttf.text": "Yes", "no.at": ["100%", 5],
         "children": [{"kind": "text", "name": "more", "text": "..."}]}]})");
    REQUIRE(layout.ok());
    CHECK(layout->find("choice") == nullptr);
    CHECK(layout->child("ask").width() == 300);
    CHECK(layout->child<Button>("yes").title().text() == "Yes");
    CHECK(layout->child<Label>("no/ttf").text() == "");
    // 100% counts from the new width 300, not from the 200 in the piece, so the changed size has
    // to be known before the nodes within are placed.
    CHECK(layout->child("no").position() == Point{300, 5});
    CHECK(layout->child("more").parent() == &layout->child("ask"));
}

TEST_CASE_FIXTURE(EngineFixture,
                  "A name means the outermost node that has it, also when a piece within uses it")
{
    addPiece("badge", R"({"children": [{"name": "bg", "size": [30, 30]}]})");
    Result<LoadedLayout> layout = build(R"({"children": [
        {"name": "bg", "size": [600, 400], "children": [{"name": "tab", "children": [{"use": "badge"}]}]},
        {"name": "row", "children": [{"children": [{"children": [{"use": "badge"}]}]},
                                     {"children": [{"name": "bg", "size": [200, 50]}]}]}]})");
    REQUIRE(layout.ok());
    CHECK(layout->child("bg").size() == Size{600, 400});
    CHECK(layout->child("tab/bg").size() == Size{30, 30});
    // Below row, the bg of the badge comes first in the text but lies four levels down, the other
    // one two levels. The nearer one wins; a search that followed a branch to its end first would
    // give 30 by 30.
    CHECK(layout->child("row/bg").size() == Size{200, 50});
}

TEST_CASE_FIXTURE(EngineFixture, "Screens of other shapes have rules of their own")
{
    constexpr std::string_view json = R"({"name": "bg", "size": [620, 420],
        "children": [{"name": "list", "at": [10, 10]}],
        "narrow": {"size": [560, 420], "list.at": [5, 5]}, "wide": {"bg.size": [700, 420]}})";
    struct Case {
        Size frame;
        float width, x;
    };
    for (const Case& c : {Case{{1280, 720}, 620, 10}, {{1024, 768}, 560, 5}, {{1600, 720}, 700, 10}}) {
        CAPTURE(c.frame.width);
        // One layout is built at 1280x720 and then resized, the other is built for the final
        // shape. Both must agree, so narrow and wide rules also have to take hold on a later
        // resize. Where a rule is silent the usual value stays: the wide case keeps the list at x
        // 10.
        theStage().setFrameSize({1280, 720});
        Result<LoadedLayout> turned = build(json, theStage().size());
        theStage().setFrameSize(c.frame);
        Result<LoadedLayout> built = build(json, theStage().size());
        // The resize below needs a layout that was built, so a failure has to stop the test here.
        REQUIRE((built.ok() && turned.ok()));
        turned->resize(theStage().size());
        for (const Result<LoadedLayout>* layout : {&built, &turned}) {
            CHECK((*layout)->find("bg")->width() == c.width);
            CHECK((*layout)->find("list")->position().x == c.x);
        }
    }
}

TEST_CASE_FIXTURE(EngineFixture, "What stands in a view that scrolls has its place in the content")
{
    theStage().setFrameSize({1024, 768});
    Result<LoadedLayout> layout = build(R"({"children": [
        {"kind": "scroll", "name": "scroll", "size": [200, 100], "content": ["100%", 400], "noBounce": true,
         "children": [{"kind": "text", "name": "ttf", "at": ["50%", "100%-30"]}]},
        {"kind": "list", "name": "list", "ways": "horizontal", "size": [200, 100], "gap": 3, "columns": 2},
        {"kind": "zoom", "name": "map", "size": [200, 100], "content": [400, 400], "zoom": [0.22, 1]}]})",
                                        theStage().size());
    REQUIRE(layout.ok());
    const Node& text = layout->child("ttf");
    CHECK(text.parent() == &layout->child<ScrollView>("scroll").content());
    // Shares count from the content, 200 by 400: 50% is 100, and 100% - 30 is 370. Counted from
    // the view, which is 100 high, it would be 70.
    CHECK(text.position() == Point{100, 370});
    theStage().setFrameSize({1280, 720});
    layout->resize(theStage().size());
    CHECK(text.position() == Point{100, 370});
    CHECK(layout->child<ListView>("list").ways() == ScrollWays::Horizontal);
    layout->child<ZoomView>("map").setZoom(0);
    CHECK(layout->child<ZoomView>("map").zoom() == 0.22f);
}

TEST_CASE_FIXTURE(EngineFixture, "Texts of parts, texts with few lines and fields are written in layouts")
{
    Result<LoadedLayout> layout = build(R"({"children": [
        {"kind": "rich", "name": "price", "area": [200, 0], "parts": [
            {"picture": "star.png", "height": 20}, {"text": "25", "style": "heading", "fontSize": 30}]},
        {"kind": "text", "name": "news", "text": "a b c d e f g h i j", "area": [40, 0], "maxLines": 2},
        {"kind": "field", "name": "code", "maxLength": 3, "masked": true}]})");
    REQUIRE(layout.ok());
    const auto& price = layout->child<RichLabel>("price");
    CHECK(price.shownText() == "25");
    // Elements count from 0 and the picture is one of them, so 1 is the text. Its own fontSize
    // holds although the part names a style too.
    CHECK(price.element(1).size == 30);
    CHECK(price.element(1).font == "fonts/display.ttf");
    CHECK(price.width() == 200);
    CHECK(layout->child<Label>("news").lineCount() == 2);
    auto& code = layout->child<TextField>("code");
    code.setText("12345");
    CHECK(code.shownText() == "•••");
}

TEST_CASE_FIXTURE(EngineFixture, "A broken layout says where its fault is")
{
    // These two pieces use each other. A build has to notice the second hen on its way down, or it
    // would go on without end.
    addPiece("hen", R"({"children": [{"use": "egg"}]})");
    addPiece("egg", R"({"children": [{"use": "hen"}]})");
    struct Case {
        std::string_view json, fault;
    };
    // A fault starts with the name of the layout and the path of the node, where pathBelow() takes
    // the name, else the piece, else the kind. Pieces on the way add their own names. "nan%"
    // passes from_chars as a number and is refused when readLength() checks the finished length.
    const Case cases[] = {
        {R"({"kind": "buton"})", "layout test: buton: unknown kind buton"},
        {R"({"name": "bg", "children": [{"kind": "text", "name": "ttf", "postion": [1, 2]}]})",
         "layout test: bg/ttf: a text has no postion"},
        {R"({"name": "bg", "at": ["half", 2]})", R"(layout test: bg: at cannot be ["half",2])"},
        {R"({"name": "bg", "size": ["nan%", 2]})", R"(layout test: bg: size cannot be ["nan%",2])"},
        {R"({"kind": "text", "color": "brown"})", R"(layout test: text: color cannot be "brown")"},
        {R"({"kind": "text", "align": "middle"})", R"(layout test: text: align cannot be "middle")"},
        {R"({"kind": "rich", "parts": [{"txt": "a"}]})", "layout test: rich: parts: a part has no txt"},
        {R"({"name": "bg", "children": ["btn_sure"]})", "layout test: bg: a node must be {...}"},
        {R"({"name": "bg", "narrow": {"hidden": true}})",
         "layout test: bg: narrow: hidden is not about a place"},
        {R"({"name": "bg", "narrow": {"scale": 2}})",
         "layout test: bg: narrow: scale has no value for other screens"},
        {R"({"name": "bg", "children": [{"use": "hen"}]})",
         "layout test: bg/hen: piece hen: bg/hen/egg: piece egg: bg/hen/egg/hen: piece hen: it contains "
         "itself"},
        {R"({"use": "nothing"})",
         "layout test: nothing: piece nothing: no file layout/quorvale/pieces/nothing"},
        {R"({"use": "button_red", "icon.at": [1, 2]})",
         "layout test: button_red: piece button_red: icon.at changes a node that is not there"},
    };
    // The test of other shapes above expects narrow rules to hold at this size, and two of the
    // cases have their fault in such rules.
    theStage().setFrameSize({1024, 768});
    for (const Case& c : cases)
        CHECK(build(c.json).error() == c.fault);
}

TEST_CASE_FIXTURE(EngineFixture, "A child that the layout lacks is an error, but the screen goes on")
{
    Result<LoadedLayout> layout = build(R"({"children": [{"kind": "text", "name": "ttf"}]})");
    REQUIRE(layout.ok());
    // The first name is missing and the second belongs to a text, not a button. Both calls still
    // have to return something that can be used, and together they log two errors.
    layout->child<Button>("btn_sure").title().setText("OK");
    layout->child<Button>("ttf").title().setText("OK");
    CHECK(takeLoggedErrors().size() == 2);
    CHECK(layout->find("btn_sure") == nullptr);
}

TEST_CASE_FIXTURE(EngineFixture, "A layout that changed on disk is read anew with the other looks")
{
    const auto save = [](int width) {
        REQUIRE(theFiles().write("updates/99/layout/quorvale/changing.json",
                                 concat(R"({"size": [)", width, ", 10]}")));
    };
    save(10);
    theFiles().refresh();
    CHECK(loadLayout("changing").root().width() == 10);
    save(20);
    // Nothing refreshes the files after the second save, so reloadLooks() alone has to bring the
    // new width.
    theEngine().reloadLooks();
    CHECK(loadLayout("changing").root().width() == 20);
}

TEST_CASE_FIXTURE(EngineFixture, "All shipped layouts can be built for every shape of screen")
{
    const std::filesystem::path folder = dataFolder() + "/layouts";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = std::filesystem::relative(entry.path(), folder).replace_extension().string();
        if (!entry.is_regular_file() || name == "theme")
            continue;
        for (const Size frame : {Size{1280, 720}, Size{1024, 768}, Size{1600, 720}}) {
            theStage().setFrameSize(frame);
            // CHECK_NOTHROW records a failure and goes on, so one broken layout does not hide the
            // others.
            CHECK_NOTHROW(loadLayout(name, theStage().size()));
        }
    }
}
