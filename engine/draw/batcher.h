#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/gpu.h"

#include <memory>
#include <vector>

namespace qv
{

/// What a node hands down to all that is drawn in it.
struct Pen {
    Transform toPixels; // from the node's coordinates to the target's, which start at its lower left
    float red = 1, green = 1, blue = 1, opacity = 1;
};

/// Collects what nodes draw and hands it to the driver in as few calls as their order allows.
/// What lies outside the target or the clip is left out.
class Batcher final : public Canvas
{
public:
    explicit Batcher(Gpu& gpu);

    /// Begins a picture of this many pixels.
    void start(int width, int height);
    /// Hands over what is left.
    void finish();
    void setPen(const Pen& pen) { pen_ = pen; }

    void quads(const Texture& texture, std::span<const Quad> quads, Blend blend) override;
    void fill(const Rect& place, const std::array<Color, 4>& corners) override;
    void polygon(std::span<const Point> corners, Color color) override;
    void pushClip(const Rect& place) override;
    void popClip() override;
    /// Those that wait for their popClip().
    size_t clipCount() const { return clips_.size(); }
    float pixelsPerUnit() const override;
    Point snap(Point place) const override;

private:
    /// Colours repeat when there are fewer of them than corners.
    void shape(std::span<const Point> corners, std::span<const Color> colors);
    bool visible(std::span<const Point> corners) const;
    const GpuTexture& use(const Texture& texture, Gpu::Program program);
    /// The number of the first of `count` new vertices.
    uint16_t room(size_t count);
    std::array<uint8_t, 4> paint(Color color) const;
    void flush();

    Gpu& gpu_;
    Texture white_;
    Pen pen_;
    std::vector<PixelBox> clips_;

    // The running batch.
    std::shared_ptr<const GpuTexture> texture_;
    Gpu::Program program_ = Gpu::Program::Color;
    PixelBox clip_;
    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
};

} // namespace qv
