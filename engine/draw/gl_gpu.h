#pragma once

#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"

#include <memory>

namespace qv
{

/// Draws with OpenGL. Needs a current context from its making to its end.
class GlGpu final : public Gpu
{
public:
    GlGpu();
    ~GlGpu() override;

    std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind kind,
                                            const uint8_t* pixels) override;
    void changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                       const uint8_t* pixels) override;

    enum class Ground { Black, Clear };
    /// What follows is drawn into the window, on black, or into a picture that readTarget() answers.
    void startWindow(int width, int height);
    void startPicture(int width, int height, Ground ground);
    Bitmap readTarget() const;

    /// After the driver lost all that it was given and works again: then this one must be replaced.
    bool hasRecovered();

    void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const GpuTexture& texture,
              Program program, const PixelBox& clip) override;

private:
    struct State;
    void start(unsigned target, int width, int height, Ground ground);
    std::unique_ptr<State> state_;
};

} // namespace qv
