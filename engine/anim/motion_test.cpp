/*
 * Runs many kinds of motion together for four seconds and writes their final state into one text,
 * which must be the same for steps of 1/10, 1/30 and 1/60 s. Many callbacks start further motions,
 * so time lost or gained at a handover would shift what follows. The counts of events and ticks
 * show whether a long step skips or repeats any.
 */
#include "engine/anim/figure.h"
#include "engine/layout/loaded_layout.h"
#include "engine/layout/timeline.h"
#include "engine/scene/timer.h"
#include "engine/ui/list_view.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/zoom_view.h"
#include "tests/drawing_fixture.h"

using namespace qv;
using namespace qv::action;

namespace
{

// Bases are built in the order written: MadePictures comes first because the path of its folder
// goes to EngineFixture.
struct Motion : MadePictures, EngineFixture {
    Motion() : EngineFixture({1280, 720}, folder_.path())
    {
        write("manifest.json", R"({"sheets": {"sheet": {"file": "sheet.png", "scale": 1, "pictures": {
            "a.png": {"rect": [0, 0, 8, 8], "size": [8, 8]}}}},
            "figures": {"Soldier001": {"sheet": "sheet", "clips": [
                {"name": "walk", "seconds": 0.07, "frames": ["a.png", "a.png", "a.png"], "events": {"1": "step"}},
                {"name": "hit", "seconds": 0.03, "frames": ["a.png", "a.png"], "events": {"1": "blow"}}]}}})");
        thePictures().reload();
    }
};

/// A soldier walks, hits ten times and stops; a door opens by its timeline; a coin flies; arrows come and go.
/// A list goes to a row and loses it; a map flies; a bar fills, and empties when a timer has counted.
/// Answers all that can be seen and was heard at the end.
std::string play(double step)
{
    Motion motion;
    Scene& scene = motion.scene();
    std::string notes;
    int steps = 0, blows = 0, ticks = 0, arrows = 0;

    Ref<Figure> soldier = scene.add(create<Figure>("Soldier001"));
    soldier->onEvent = [&](const std::string&, const std::string& event) {
        // Whatever is not a step counts as a blow. The figures that playEffect makes below have no
        // onEvent and add nothing here.
        ++(event == "step" ? steps : blows);
    };
    soldier->play("walk", Loop::Yes);
    // A round of "walk" takes 0.21 s. The queue fills at 0.9 s, within the fifth round, which
    // still runs to 1.05 s and brings the fifth step at 0.91 s. Ten hits of 0.06 s follow, until
    // 1.65 s.
    soldier->run(sequence(moveBy(0.9, {200, 30}, ease::sineInOut), call([&] {
                              for (int i = 0; i < 10; ++i)
                                  soldier->queue("hit");
                          })));
    soldier->onEnd = [&](const std::string& clip) {
        // onEnd comes before the next waiting clip begins, so nothing plays after any of the hits;
        // the count of blows is what picks out the tenth.
        if (clip == "hit" && blows == 10 && soldier->playing().empty())
            soldier->after(0.35, [&] { soldier->run(moveBy(0.4, {-55, 5})); });
    };

    Result<LoadedLayout> layout = buildLayout(
        *parseJson(
            R"({"name": "door", "keys": {"by": {"0": [0, 0], "31": {"to": [0, 90], "ease": "bounceOut"}},
            "rotation": {"3": 5, "40": 70}}, "events": {"17": "creak", "40": "end"}})"),
        "door", {});
    REQUIRE(layout.ok());
    Node& door = layout->addTo(scene);
    layout->timeline().onEvent = [&](const std::string& event) {
        notes += event + " ";
        // The tag remembers that the timeline was played again; without it "end" would start it
        // for ever.
        if (event == "end" && door.tag() != 1) {
            door.setTag(1);
            layout->timeline().play();
        }
    };
    layout->timeline().play();

    Node& coin = scene.add(create<Node>());
    // Five tints of -10 take each colour from 255 to 205, and the fade leaves an opacity of 0.
    coin.run(sequence(moveOnCurve(0.77, {0, 300}, {400, 300}, {400, 0}, ease::exponentialOut),
                      repeat(together(rotateBy(0.13, 360), tintBy(0.07, -10, -10, -10)), 5), fadeOut(0.21)));
    coin.setTimeScale(1.5f);
    // Interval and stop both run in the coin's own time: 1.2 / 0.01 gives 120 ticks, which
    // 1.5-fold speed fits into 0.8 s. The 7 is the tag by which the next line stops them.
    coin.every(
        0.01, [&] { ++ticks; }, 7);
    coin.after(1.2, [&] { coin.stopActionsByTag(7); });

    // The last arrow starts at 1.52 s and plays "walk" for 0.21 s, so none is left among the nodes
    // counted at the end.
    scene.run(repeat(sequence(delay(0.19), call([&] {
                                  ++arrows;
                                  playEffect(scene, "Soldier001", {5, 5});
                              })),
                     8));

    ListView& list = scene.add(create<ListView>(ScrollWays::Vertical, Size{200, 300}));
    list.setRows({.make = [](int) { return create<Node>(); },
                  .fill = [](Node& row, int index) { row.setTag(index); },
                  .length = [](int index) { return 40.0f + static_cast<float>(index % 3); }},
                 50);
    int notices = 0;
    list.onScroll([&](ScrollNotice notice) {
        // Rows are removed at the first end only, while later ones would still show in the count.
        if (notice == ScrollNotice::Ended && ++notices == 1)
            list.removed(20, 2);
    });
    list.scrollToRow(20, 0.77);

    ZoomView& map = scene.add(create<ZoomView>(Size{400, 300}));
    map.setContentSize({2000, 2000});
    map.lookAt({700, 900}, 0.83f, 0.47);

    ProgressBar& bar = scene.add(create<ProgressBar>("a.png"));
    bar.runTo(80, 0.61);
    int beats = 0;
    Timer heart = every(0.23, [&] {
        // The seventh beat comes at 1.61 s, long after the bar has reached 80.
        if (++beats == 7) {
            heart.stop();
            bar.runTo(15, 0.35);
        }
    });
    // Long enough for all to come to rest; the soldier's last move, for one, ends at about 2.4 s.
    motion.wait(4, step);

    notes += concat(" nodes ", scene.children().size(), " steps ", steps, " blows ", blows, " ticks ", ticks,
                    " arrows ", arrows);
    // Rounded to hundredths, so that tiny differences between sums of long and short steps do not
    // show.
    for (const Node* node : {static_cast<const Node*>(soldier.get()), static_cast<const Node*>(&door),
                             static_cast<const Node*>(&coin)})
        notes += concat(" | ", std::lround(node->position().x * 100), " ",
                        std::lround(node->position().y * 100), " ", std::lround(node->rotation() * 100), " ",
                        std::lround(node->opacity()), " ", node->color().r);
    notes += concat(" | list ", std::lround(list.scrolled().y), " notices ", notices, " row ",
                    std::lround(list.row(20)->position().y), " | map ", std::lround(map.scrolled().x), " ",
                    std::lround(map.scrolled().y), " ", std::lround(map.zoom() * 100), " | bar ",
                    bar.percent(), " beats ", beats);
    return notes;
}

} // namespace

TEST_CASE("all that moves comes to the same rest, whatever the step")
{
    const std::string at30 = play(1.0 / 30);
    CHECK(at30 == "creak end creak end  nodes 6 steps 5 blows 10 ticks 120 arrows 8"
                  " | 14500 3500 0 255 255 | 0 9000 7000 255 255 | 40000 0 36000 0 205"
                  " | list 690 notices 1 row 1149 | map 381 763 83 | bar 15 beats 7");
    // A step of 0.1 s is longer than a whole "hit" of 0.06 s, so a single step must pass several
    // events and ends.
    CHECK(play(1.0 / 10) == at30);
    CHECK(play(1.0 / 60) == at30);
}
