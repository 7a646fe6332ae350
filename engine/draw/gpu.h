#pragma once

#include "engine/draw/texture.h"

#include <array>
#include <cstdint>
#include <memory>
#include <span>

namespace qv
{

/// A corner of a triangle: pixels of the target from its lower left, place in the texture from 0 to 1,
/// premultiplied colour.
struct Vertex {
    float x, y;
    float u, v;
    std::array<uint8_t, 4> color;
};

/// Whole pixels: of the target from its lower left, of a texture from its upper left.
struct PixelBox {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const PixelBox&) const = default;
};

/// A texture in the driver's memory, as long as somebody keeps it.
struct GpuTexture {
    virtual ~GpuTexture() = default;
    int width = 0, height = 0;
    std::weak_ptr<const void> driver; // nothing once the driver is gone
};

/// The graphics driver as the canvas uses it: GlGpu draws, RecordingGpu only remembers.
class Gpu
{
public:
    enum class Program { Color, Grey, DarkGrey };

    virtual ~Gpu() = default;

    /// Rows from the top; four bytes a pixel, or one for a mask.
    virtual std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind kind,
                                                    const uint8_t* pixels) = 0;
    virtual void changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                               const uint8_t* pixels) = 0;
    /// Whether this driver has it.
    bool owns(const GpuTexture& texture) const
    {
        // As lock() == life_, which takes long for something that each quad asks.
        return !texture.driver.owner_before(life_) && !life_.owner_before(texture.driver);
    }

    /// Three indices for each triangle.
    virtual void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                      const GpuTexture& texture, Program program, const PixelBox& clip) = 0;

protected:
    std::shared_ptr<const void> life_ = std::make_shared<int>();
};

} // namespace qv
