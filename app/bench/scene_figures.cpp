// What a frame costs the game's only thread. Nothing is drawn: only the work before the graphics driver
// counts.

#include "app/bench/bench_engine.h"
#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "base/text.h"
#include "engine/draw/batcher.h"
#include "engine/draw/painter.h"
#include "engine/draw/recording_gpu.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/text/label.h"

#include <algorithm>
#include <numbers>

namespace qv
{

namespace
{

// Frames measured for each figure; the two that return milliseconds divide by it, while in the
// ratio it cancels out.
constexpr int frames = 20;

/// A running scene without a window.
class Bench
{
public:
    Bench() : engine(benchSettings()), canvas(gpu)
    {
        // scene() dereferences the stage's scene, so one is put there and stepped by zero seconds
        // before a figure can add nodes.
        theStage().replaceScene(create<Scene>());
        engine.step(0);
    }
    Scene& scene() { return *theStage().scene(); }

    /// Draws a frame with a function.
    template <class Paint>
    void frame(Paint paint)
    {
        gpu.forget();
        canvas.start(1280, 720);
        paint();
        canvas.finish();
    }
    void drawScene()
    {
        frame([this] { paintTree(scene(), canvas, {theStage().toPixels()}); });
    }

    // The order matters: members are built from top to bottom, and canvas is built from gpu.
    Engine engine;
    RecordingGpu gpu;
    Batcher canvas;
};

} // namespace

// Divides the time for 10,000 moving sprites in the scene tree by the time for as many quads
// written straight to the batcher. A result of 3 would mean that the tree makes the same number of
// pictures three times as dear.
double sceneSpritesRatio()
{
    constexpr int count = 10'000;
    Bench bench;
    thePictures().hold(bench.scene(), "common");
    const auto star = thePictures().get("star.png");
    std::vector<Sprite*> sprites;
    std::vector<Pen> pens;
    for (int i = 0; i < count; ++i) {
        Sprite& sprite = bench.scene().add(create<Sprite>("star.png"));
        // A grid of 100 by 100 that stays within 1280 x 720: sprite 1234 starts at (408, 84), the
        // last one at (1188, 693).
        sprite.setPosition(static_cast<float>(i % 100) * 12, static_cast<float>(i / 100) * 7);
        sprite.setRotation(static_cast<float>(i));
        // The cast wraps at 256 just as the pen's i % 256 does, so sprite 300 has a red of 44 on
        // both sides.
        sprite.setColor({static_cast<uint8_t>(i), 200, 100});
        sprites.push_back(&sprite);
        // Worked out before the clock starts, so the direct side pays for no transforms.
        pens.push_back({theStage().toPixels() * sprite.transform(), static_cast<float>(i % 256) / 255,
                        200.0f / 255, 100.0f / 255});
    }
    const Quad quad{star->visible, star->source, {}};

    bench.drawScene(); // reads the picture
    const double asNodes = milliseconds([&] {
        for (int frame = 0; frame < frames; ++frame) {
            // Every sprite moves and turns in each frame, so no transform from the frame before
            // still holds.
            for (Sprite* sprite : sprites) {
                sprite->setPosition(sprite->position() + Point{0.1f, 0.1f});
                sprite->setRotation(sprite->rotation() + 1);
            }
            bench.drawScene();
        }
    });
    const double written = milliseconds([&] {
        for (int frame = 0; frame < frames; ++frame)
            bench.frame([&] {
                for (const Pen& pen : pens) {
                    bench.canvas.setPen(pen);
                    bench.canvas.quads(*star->texture, {&quad, 1}, Blend::Normal);
                }
            });
    });
    return asNodes / written;
}

// The mean time of a frame in which 50 of 500 labels get a new text.
double labelsChangedMs()
{
    constexpr int count = 500, changed = 50;
    Bench bench;
    std::vector<Label*> labels;
    for (int i = 0; i < count; ++i) {
        Label& label = bench.scene().add(create<Label>(concat("Barracks ", i), 20));
        label.setPosition(static_cast<float>(i % 10) * 120 + 60, static_cast<float>(i / 10) * 14 + 7);
        label.setOutline({0, 0, 0}, 1);
        labels.push_back(&label);
    }
    int value = 12'345;
    const auto change = [&] {
        // Takes every tenth label: 0, 10 and so on to 490. The value grows with each label, so no
        // text equals the one it replaces; it ends at 26,345 and so keeps five digits throughout.
        for (int i = 0; i < changed; ++i)
            labels[static_cast<size_t>(i * count / changed)]->setText(concat("Barracks ", value += 7));
        bench.drawScene();
    };
    for (int frame = 0; frame < frames; ++frame)
        change(); // paints the digits
    return milliseconds([&] {
               for (int frame = 0; frame < frames; ++frame)
                   change();
           }) /
           frames;
}

// The mean time of an engine step with 5,000 endless actions; nothing is painted here.
double actionsFrameMs()
{
    using namespace action;
    constexpr int count = 5'000;
    Bench bench;
    for (int i = 0; i < count; ++i) {
        Node& node = bench.scene().add(create<Node>());
        node.run(forever(sequence(moveBy(1, {100, 0}), moveBy(1, {-100, 0}))));
    }
    // The first step stays out of the measurement. With it, 21 steps make 0.7 seconds, so all of
    // them fall within the first one-second move.
    bench.engine.step(1.0 / 30);
    return milliseconds([&] {
               for (int frame = 0; frame < frames; ++frame)
                   bench.engine.step(1.0 / 30);
           }) /
           frames;
}

} // namespace qv
