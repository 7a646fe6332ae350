/*
 * Checks the size, the children and the taps of a RichLabel within a scene. Expected widths come
 * from a plain Label, so they follow the font, while heights rest on a line of 25 at the default
 * size of 20.
 */
#include "engine/text/rich_label.h"

#include "engine/input/input.h"
#include "engine/text/label.h"
#include "tests/engine_fixture.h"

using namespace qv;

namespace
{

RichElement words(std::string text, std::string name = {})
{
    RichElement element;
    element.text = std::move(text);
    element.name = std::move(name);
    return element;
}

RichElement box(float width, float height)
{
    RichElement element;
    element.node = create<Node>();
    element.node->setSize(width, height);
    return element;
}

} // namespace

TEST_CASE_FIXTURE(EngineFixture, "A rich text is as large as its elements after each change")
{
    const auto widthOf = [](std::string text) { return Label(std::move(text)).width(); };
    auto& text = scene().add(create<RichLabel>());
    CHECK(text.size() == Size{});
    text.append(words("Level 12"));
    text.insert(0, words("Hero "));
    CHECK(text.shownText() == "Hero Level 12");
    CHECK(text.width() == doctest::Approx(widthOf("Hero Level 12")));

    // The box goes between the two texts: it adds its 30 to the width, and its 40 outgrow the
    // line's 25.
    text.insert(1, box(30, 40));
    CHECK(text.width() == doctest::Approx(widthOf("Hero Level 12") + 30));
    CHECK(text.height() == 40);
    const Node& node = *text.children().at(0);
    CHECK(node.position().x == doctest::Approx(widthOf("Hero ")));
    CHECK(node.position().y == 0);
    // Text in place of the box must also take the box's node out of the children.
    text.replace(1, words("!"));
    CHECK(text.height() == 25);
    CHECK(text.children().empty());

    text.setArea({60, 0});
    CHECK(text.lineCount() == 3);
    // The width is that of the area, and the height grows with the text: three lines of 25.
    CHECK(text.size() == Size{60, 75});
    text.setElements({});
    CHECK(text.size() == Size{60, 0});
}

TEST_CASE_FIXTURE(EngineFixture, "A named element hears taps on each of its lines, and no drags")
{
    auto& text = scene().add(create<RichLabel>());
    text.setPosition(400, 300);
    text.setArea({120, 0});
    text.append(words("Ahmed asks for help: "));
    text.append(words("send soldiers", "help"));
    text.append(words(" or not"));
    std::string tapped;
    text.onTap([&](const std::string& name) {
        tapped += name;
        // Removes the very link whose tap is being handled.
        text.setElements({}); // goes with its own links
    });
    // The parts hold no nodes, so the children are the links. Their middles are taken beforehand,
    // as points outlive the links.
    const auto links = [&] {
        std::vector<Point> middles;
        for (const auto& child : text.children())
            middles.push_back(child->worldBox().center());
        return middles;
    }();
    // The area's width of 120 wraps the named part, which gives it one link for each of its two
    // lines.
    REQUIRE(links.size() == 2);
    theInput().press(0, links[1]);
    // Released 30 away, beyond the 20 at which a touch becomes a drag.
    theInput().release(0, links[1] + Point{0, 30});
    CHECK(tapped == "");
    theInput().press(0, links[1]);
    theInput().release(0, links[1]);
    CHECK(tapped == "help");
    CHECK(text.children().empty());
}
