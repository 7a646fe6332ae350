#pragma once

#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"

#include <memory>

namespace qv
{

/// Draws with OpenGL. Needs a current context from its making to its end.
///
/// The driver for machines without a graphics card has a way that is several times as quick. It takes it only
/// for upright boxes, with textures and target in the order blue, green, red, and with shaders that are highp
/// throughout; quickest of all without a tint.
class GlGpu final : public Gpu
{
public:
    /// `mayBeQuick`: false draws as with a graphics card, whatever the driver.
    explicit GlGpu(bool mayBeQuick);
    ~GlGpu() override;

    std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind kind,
                                            const uint8_t* pixels) override;
    void changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                       const uint8_t* pixels) override;
    std::shared_ptr<GpuTexture> makeTarget(int width, int height) override;
    void startTarget(const GpuTexture& target) override;

    enum class Ground { Black, Clear };
    /// What follows is drawn into the window, on black, or into a picture that readTarget() answers.
    void startWindow(int width, int height);
    void startPicture(int width, int height, Ground ground);
    Bitmap readTarget() const;
    /// Waits until all is drawn.
    void finish();

    /// After the driver lost all that it was given and works again: then this one must be replaced.
    bool hasRecovered();

    void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const GpuTexture& texture,
              Program program, const PixelBox& clip) override;

private:
    struct State;
    void start(unsigned target, int width, int height);
    void clear(Ground ground);
    std::unique_ptr<State> state_;
};

} // namespace qv
