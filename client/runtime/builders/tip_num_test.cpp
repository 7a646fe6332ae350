/*
 * Tests badges through their visible parts: which face shows, whether it shines, what it says and
 * how opaque it is. The first test compares a badge that is updated again and again with one made
 * anew for each case; the second follows one badge while its count comes and goes.
 */
#include "client/runtime/builders/tip_num.h"

#include "client/runtime/effects/shine.h"
#include "engine/layout/find_below.h"
#include "tests/process_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(ProcessFixture, "a badge shows one face, made anew or brought up to date")
{
    struct Case {
        Value count;
        BadgeStyle style;
        std::string face, text;
        float scale = 1;
    };
    const Case cases[] = {
        {99, BadgeStyle::Count, "bg", "99"},       {100, BadgeStyle::Count, "bg", "99+", 0.7f},
        {150, BadgeStyle::Word, "bg", "150"},      {"Gratis", BadgeStyle::Free, "bg_free", "Gratis"},
        {"New", BadgeStyle::New, "bg_new", "New"}, {"7", BadgeStyle::Count, "bg", "7"},
    };
    // Kept through all cases, so a face, shine or scale left over from the case before would be
    // noticed.
    Node& kept = scene().add(createTipNum(1));
    for (const Case& one : cases) {
        createTipNum(one.count, kept, one.style);
        const auto made = createTipNum(one.count, one.style);
        for (const Node* badge : {&kept, static_cast<Node*>(made.get())}) {
            CAPTURE(one.text);
            for (const std::string name : {"bg", "bg_free", "bg_new"}) {
                Node* face = findBelow(*badge, name);
                CHECK(face->shown() == (name == one.face));
                CHECK(bool(lightNode(face)) == (name == one.face && one.style != BadgeStyle::Count));
            }
            const Node& text = *findBelow(*badge, one.face + "/ttf");
            CHECK(text.shownText() == one.text);
            CHECK(text.scale() == one.scale);
            // Holds for the longer words and for "99+" as well.
            CHECK(text.width() <= 40);
        }
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a count fades in when there is something, and goes at once at 0")
{
    Node& badge = scene().add(createTipNum(3));
    GlobalUpdateTipNum(0, badge);
    CHECK_FALSE(badge.visible());
    GlobalUpdateTipNum(1, badge);
    wait(0.2);
    GlobalUpdateTipNum(2, badge); // does not begin anew
    // The fade takes 0.5 s, so after 0.2 s the opacity is 255 * 0.2 / 0.5 = 102. The update to 2
    // has left it running.
    CHECK(badge.opacity() == doctest::Approx(102));

    // An empty value counts as 0.
    GlobalUpdateTipNum(Value(), badge);
    CHECK_FALSE(badge.visible());
    createTipNum("New", badge, BadgeStyle::New);
    wait(0.1);
    // A word does not fade: after 0.1 s a fade would have reached only 51.
    CHECK((badge.visible() && badge.opacity() == 255));
    // An empty badge reference is accepted.
    GlobalUpdateTipNum(5, {});
}
