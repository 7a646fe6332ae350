#pragma once

#include "engine/draw/bitmap.h"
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

/// A texture in the driver's memory; deletes itself there unless the driver is gone.
struct GpuTexture {
    ~GpuTexture();
    unsigned number = 0;
    int width = 0, height = 0;
    std::weak_ptr<const void> driver;
};

/// The graphics driver. Needs a current context from its making to its end.
class Gpu
{
public:
    enum class Program { Color, Grey };

    Gpu();
    ~Gpu();

    /// Rows from the top; four bytes a pixel, or one for a mask.
    std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind kind, const uint8_t* pixels);
    void changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                       const uint8_t* pixels);
    /// Whether this driver has it.
    bool owns(const GpuTexture& texture) const { return texture.driver.lock() == life_; }

    /// What follows is drawn on black, into the window or into a picture that readTarget() answers.
    void startWindow(int width, int height);
    void startPicture(int width, int height);
    Bitmap readTarget() const;

    /// Three indices for each triangle.
    void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const GpuTexture& texture,
              Program program, const PixelBox& clip);

private:
    struct State;
    void start(unsigned target, int width, int height);
    std::unique_ptr<State> state_;
    std::shared_ptr<const void> life_;
};

} // namespace qv
