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

    /// What follows is drawn on black, into the window or into a picture that readTarget() answers.
    void startWindow(int width, int height);
    void startPicture(int width, int height);
    Bitmap readTarget() const;

    void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const GpuTexture& texture,
              Program program, const PixelBox& clip) override;

private:
    struct State;
    void start(unsigned target, int width, int height);
    std::unique_ptr<State> state_;
};

} // namespace qv
