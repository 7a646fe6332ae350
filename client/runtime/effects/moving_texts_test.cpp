/*
 * Checks moving texts in both directions of reading. Each test looks at fixed moments of a round
 * and does so twice, so that a round that doesn't return to its start is noticed. The waits of one
 * pass add up to exactly one round.
 */
#include "client/runtime/effects/moving_texts.h"

#include "tests/process_fixture.h"

using namespace qv;
using doctest::Approx;

TEST_CASE_FIXTURE(ProcessFixture, "the halves of a slogan meet in its place, in the order of reading")
{
    struct Case {
        const char *language, *text, *first, *second;
        float firstFrom; // the side
    };
    // `firstFrom` is -1 where the first half comes from the left, and 1 where it comes from the
    // right, as in Arabic.
    const Case cases[] = {
        {"en", "Build #value1#twice as fast", "Build ", "twice as fast", -1},
        {"en", "Only today", "Only today", "", -1},
        {"ar", "ابنِ #value1#أسرع مرتين", "ابنِ ", "أسرع مرتين", 1},
    };
    for (const Case& one : cases) {
        CAPTURE(one.text);
        setLANGUAGE(one.language);
        Node& card = scene().add(create<Node>());
        Label& slogan = card.add(create<Label>(one.text));
        slogan.setPosition(400, 100);
        CreateTextFlyEffect(slogan);
        // The second call must add nothing: the card keeps the slogan and two halves.
        CreateTextFlyEffect(slogan);
        REQUIRE(card.children().size() == 3);
        CHECK_FALSE(slogan.visible());
        const Node &first = *card.children()[1], &second = *card.children()[2];
        CHECK(first.shownText() == one.first);
        CHECK(second.shownText() == one.second);
        for (int round = 0; round < 2; ++round) {
            // Within the first 0.1 s the halves wait unseen, each 150 from the seam and so 300
            // apart.
            wait(0.05, 0.01);
            CHECK(first.opacity() == 0);
            CHECK(first.position().x - second.position().x == Approx(300 * one.firstFrom));
            // One second into the round the halves have landed, after 0.5 s, and rest at full
            // size.
            wait(0.95, 0.01);
            const Rect left = (one.firstFrom < 0 ? first : second).box();
            const Rect right = (one.firstFrom < 0 ? second : first).box();
            CHECK(left.right() == Approx(right.x));
            // Twice the slogan's x of 400: the pair is centred on it.
            CHECK(left.x + right.right() == Approx(800));
            CHECK(first.opacity() == 255);
            // 0.05 + 0.95 + 6.23 = 7.23 s, the length of a round.
            wait(6.23, 0.07);
        }
    }
}

TEST_CASE_FIXTURE(ProcessFixture, "a title that is too long scrolls from its beginning to its end")
{
    CHECK(horseRaceLampTTF("Chest", 20, {120, 22})->kind() == "text");
    for (const bool arabic : {false, true}) {
        setLANGUAGE(arabic ? "ar" : "en");
        Node& clip = scene().add(horseRaceLampTTF(arabic ? "صندوق كبير مليء بكنوز الملك القديم"
                                                         : "The great chest of the old king",
                                                  20, {120, 22}));
        const Node& label = *clip.childByName("ttf");
        const auto showsLeftEnd = [&] { return std::abs(label.box().x) < 0.1; };
        const auto showsRightEnd = [&] { return std::abs(label.box().right() - 120) < 0.1; };
        CHECK(clip.height() >= label.height());
        for (int round = 0; round < 2; ++round) {
            // A round is 1 s of rest, 2 s of way, 1 s of rest. The looks at 0.9 s and 3.1 s fall
            // into the two rests, and the last wait completes 4 s.
            wait(0.9);
            CHECK((arabic ? showsRightEnd() : showsLeftEnd()));
            wait(2.2);
            CHECK((arabic ? showsLeftEnd() : showsRightEnd()));
            wait(0.9);
        }
    }
}
