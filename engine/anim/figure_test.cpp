/*
 * Plays small figures from a manifest that the fixture writes, and checks what they call out and
 * what they draw. The callbacks set by addFigure append to one string, so the order of starts,
 * events and ends is checked along with their number. Most expected texts follow from two lengths:
 * "stop" takes 0.4 s, and "hit" takes 0.3 s with its blow after 0.2 s.
 */
#include "engine/anim/figure.h"
#include "tests/drawing_fixture.h"

#include <functional>

using namespace qv;

namespace
{

/// A figure whose clips "stop" and "hit" last 0.4 and 0.3 s, and a screen of 60 x 40 units.
class Figures : public Drawing
{
public:
    Figures()
    {
        // The soldier's anchor of 0.25 puts the feet 2 units from the left edge of a picture 8
        // wide. The clip of "bad" has 0 seconds, which readClip refuses.
        write("manifest.json", R"({
            "sheets": {
                "sheet": {"file": "sheet.png", "scale": 1, "pictures": {
                    "a.png": {"rect": [0, 0, 4, 4], "size": [4, 4], "anchor": [0, 0]}}},
                "hs/Soldier001": {"file": "sheet.png", "scale": 1, "pictures": {
                    "a.png": {"rect": [0, 0, 8, 8], "size": [8, 8], "anchor": [0.25, 0]},
                    "b.png": {"rect": [8, 0, 8, 8], "size": [8, 8], "anchor": [0.25, 0]}}}},
            "figures": {
                "Soldier001": {"sheet": "hs/Soldier001", "clips": [
                    {"name": "stop", "seconds": 0.2, "frames": ["a.png", "b.png"]},
                    {"name": "hit", "seconds": 0.1, "frames": ["b.png", "b.png", "a.png"], "events": {"2": "blow"}}]},
                "bad": {"sheet": "sheet", "clips": [{"name": "stop", "seconds": 0, "frames": ["a.png"]}]}}})");
        thePictures().reload();
    }

    Figure& addFigure(std::string_view name)
    {
        Figure& figure = scene().add(create<Figure>(name));
        // "+" marks a start, "-" an end, and a colon an event.
        figure.onStart = [this](const std::string& clip) { notes += "+" + clip + " "; };
        figure.onEnd = [this](const std::string& clip) { notes += "-" + clip + " "; };
        figure.onEvent = [this](const std::string& clip, const std::string& event) {
            notes += clip + ":" + event + " ";
        };
        return figure;
    }

    std::string notes;
};

struct PlayCase {
    std::string_view name;
    std::string_view figure;
    void (*play)(Figure&);
    std::string_view notes; // within a second
    std::string_view playing;
};

const PlayCase playCases[] = {
    {"once", "Soldier001", [](Figure& f) { f.play("hit"); }, "+hit hit:blow -hit ", ""},
    {"looping", "Soldier001", [](Figure& f) { f.play("stop", Loop::Yes); }, "+stop -stop -stop ", "stop"},
    {"by its number", "Soldier001", [](Figure& f) { f.playMovement(2); }, "+hit hit:blow -hit ", ""},
    {"a queue, which ends a loop", "Soldier001",
     [](Figure& f) {
         // The first round ends at 0.4 s and gives way to "hit", which lasts until 0.7 s. The last
         // "stop" would end at 1.1 s, too late to be noted.
         f.play("stop", Loop::Yes);
         f.queue("hit");
         f.queue("stop");
     },
     "+stop -stop +hit hit:blow -hit +stop ", "stop"},
    {"at once in place of everything", "Soldier001",
     [](Figure& f) {
         // The second play drops both the running clip and the waiting one, so no "-stop" is
         // noted.
         f.play("stop");
         f.queue("stop");
         f.play("hit");
     },
     "+stop +hit hit:blow -hit ", ""},
    {"two tracks", "Soldier001",
     [](Figure& f) {
         // On its own track "hit" ends at 0.3 s, between the start of "stop" and its ends at 0.4
         // and 0.8 s.
         f.play("stop", Loop::Yes);
         f.play("hit", Loop::No, 1);
     },
     "+stop +hit hit:blow -hit -stop -stop ", "stop"},
    {"half as fast", "Soldier001",
     [](Figure& f) {
         // At this speed the 0.3 s of "hit" take 0.75 s. The speed counts from the next step on,
         // so it may be set after play.
         f.play("hit");
         f.setSpeed(0.4f);
     },
     "+hit hit:blow -hit ", ""},
    {"standing still", "Soldier001",
     [](Figure& f) {
         f.play("hit");
         f.setSpeed(0);
     },
     "+hit ", "hit"},
    {"with the time of what it stands in", "Soldier001",
     [](Figure& f) {
         // Twice the time gives about 2 s: the first "stop" ends at 0.4, the looping one at 0.8,
         // 1.2, 1.6 and 2.0.
         f.parent()->setTimeScale(2);
         f.play("stop");
         f.queue("stop", Loop::Yes);
     },
     "+stop -stop +stop -stop -stop -stop -stop ", "stop"},
    {"cleared", "Soldier001",
     [](Figure& f) {
         // Clearing calls no onEnd, and the waiting clip never starts.
         f.play("hit");
         f.queue("stop");
         f.clearTracks();
     },
     "+hit ", ""},
    {"a clip that it lacks", "Soldier001", [](Figure& f) { f.play("dance"); }, "+dance -dance ", ""},
    {"a figure that nobody made", "Soldier999", [](Figure& f) { f.play("hit"); }, "+hit -hit ", ""},
    {"an effect that nobody made", "Soldier999", [](Figure& f) { f.playMovement(); }, "+1 -1 ", ""},
};

} // namespace

TEST_CASE_FIXTURE(Figures, "a figure plays and tells of it")
{
    for (const PlayCase& c : playCases) {
        CAPTURE(c.name);
        notes.clear();
        // One of the cases doubles the scene's time scale, which would otherwise carry over to the
        // next.
        scene().setTimeScale(1);
        Figure& figure = addFigure(c.figure);
        c.play(figure);
        // Slightly more than a second, since the last end of the case with doubled time is due
        // right at 1 s.
        wait(1.01);
        CHECK(notes == c.notes);
        CHECK(figure.playing() == c.playing);
        figure.remove();
    }
}

TEST_CASE_FIXTURE(Figures, "what a figure calls may change and remove it")
{
    Ref<Figure> figure = addFigure("Soldier001");
    int rounds = 0;
    SUBCASE("the next clip begins where the last one ended, within a step")
    {
        figure->onEnd = [&](const std::string&) {
            ++rounds;
            figure->restart();
        };
        figure->play("hit");
        // Ten rounds of 0.3 s fit into 3.1 s only if the rest of each step goes to the next round.
        // Otherwise each round would take two steps, or 0.5 s.
        wait(3.1, 0.25);
        CHECK(rounds == 10);
    }
    SUBCASE("an event that starts its own clip anew comes once in each step")
    {
        figure->onEvent = [&](const std::string&, const std::string&) {
            ++rounds;
            figure->play("hit");
        };
        figure->play("hit");
        // The blow comes 0.2 s after each start and the new round gets what is left of the step,
        // so 0.5 s has time for two. The check asks for four in all.
        wait(2.05, 0.5);
        CHECK(rounds >= 4);
    }
    SUBCASE("removed in its own event")
    {
        figure->onEvent = [&](const std::string&, const std::string&) { figure->remove(); };
        figure->play("hit", Loop::Yes);
        wait(1);
        CHECK(!figure);
        // After the removal running() is false, so the rest of the step calls nothing more.
        CHECK(notes == "+hit ");
    }
}

TEST_CASE_FIXTURE(Figures, "an effect removes itself, also one that nobody made")
{
    for (const std::string_view name : {"Soldier001", "Soldier999"}) {
        const Ref<Figure> effect = playEffect(scene(), name, {10, 10});
        wait(0.35);
        CHECK(effect);
        wait(0.3);
        CHECK(!effect);
    }
}

TEST_CASE_FIXTURE(Figures, "a figure shows its own frames, on its feet, mirrored as well")
{
    Figure& figure = addFigure("Soldier001");
    figure.setPosition(30, 10);
    CHECK(figure.size() == Size{12, 8}); // as far to the left of the feet as to the right
    // With the feet at x = 30 the picture covers 28 to 36, so the spots at 27 and 36 lie just
    // outside. Mirrored, it covers 24 to 32.
    const Spot plain[] = {{27, 11, black}, {28, 11, red}, {35, 11, red}, {36, 11, black}, {31, 13, green}};
    const Spot mirrored[] = {{23, 11, black}, {24, 11, red}, {31, 11, red}, {32, 11, black}};
    const Spot second[] = {{28, 11, white}, {35, 11, white}, {28, 17, blue}};
    draw();
    checkSpots(plain);
    figure.setScale(-1, 1);
    draw();
    checkSpots(mirrored);
    figure.setScale(1);

    figure.play("stop", Loop::Yes);
    wait(0.25);
    draw();
    checkSpots(second);
    figure.play("hit", Loop::No, 1);
    wait(0.25); // the lower track shows its first frame, the upper one its last
    draw();
    checkSpots(plain);
    // At 0.7 s "stop" is 0.3 s into its second round and shows b.png. Had the ended track still
    // covered it, a.png would be seen.
    wait(0.2); // the upper track has ended
    draw();
    checkSpots(second);
}

TEST_CASE_FIXTURE(Figures, "a figure that is described badly is a stand-in and one error")
{
    addFigure("bad").play("stop");
    wait(1);
    CHECK(notes == "+stop -stop ");
    CHECK(takeLoggedErrors() == std::vector<std::string>{"figure bad: clip stop: bad seconds"});
}
