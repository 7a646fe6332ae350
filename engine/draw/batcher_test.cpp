/*
 * Draws quads through a batcher into a recording driver and checks which calls arrive. A batch
 * goes on across blends and moved pens, while a clip or a grey pen starts another.
 */
#include "engine/draw/batcher.h"
#include "engine/draw/recording_gpu.h"

#include <doctest/doctest.h>

namespace qv
{

TEST_CASE("what stands together goes to the driver together, and nothing that cannot be seen")
{
    RecordingGpu gpu;
    Batcher batcher(gpu);
    Canvas& canvas = batcher;
    const Texture one(4, 4, Texture::Kind::Color), other(4, 4, Texture::Kind::Color);
    const Quad quad{{0, 0, 10, 10}, {0, 0, 4, 4}, {}};
    batcher.start(100, 100);
    batcher.setPen({});
    canvas.quads(one, {&quad, 1});
    canvas.quads(one, {&quad, 1}, Blend::Add);
    batcher.setPen({{1, 0, 0, 1, 100, 0}});
    // Starts at x = 100, where the target ends, so it must not break the batch by its other
    // texture.
    canvas.quads(other, {&quad, 1});
    batcher.setPen({{1, 0, 0, 1, 50, 0}});
    canvas.quads(one, {&quad, 1});
    canvas.pushClip({0, 0, 5, 5});
    canvas.quads(one, {&quad, 1});
    canvas.popClip();
    batcher.setPen({{1, 0, 0, 1, 100, 0}});
    canvas.quads(Texture("unread.png"), {&quad, 1}); // would leave an error in the log
    Pen grey;
    grey.grey = true;
    batcher.setPen(grey);
    canvas.quads(one, {&quad, 1});
    batcher.finish();

    REQUIRE(gpu.calls.size() == 3);
    // Three quads are left, with 4 vertices and 6 indices each.
    CHECK(gpu.calls[0].vertices == 12);
    CHECK(gpu.calls[0].indices == 18);
    // The clip follows the pen, which has moved by 50.
    CHECK(gpu.calls[1].clip == PixelBox{50, 0, 5, 5});
    CHECK(gpu.calls[2].program == Gpu::Program::Grey);
}

} // namespace qv
