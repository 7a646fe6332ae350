#pragma once

#include "engine/draw/gpu.h"

#include <vector>

namespace qv
{

/// Draws nothing and keeps what it is handed, for tests and measurements without graphics.
class RecordingGpu final : public Gpu
{
public:
    struct Call {
        std::vector<Vertex> vertices;
        std::vector<uint16_t> indices;
        const GpuTexture* texture;
        Program program;
        PixelBox clip;
    };
    std::vector<Call> calls; // for the user to clear

    std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind, const uint8_t*) override
    {
        auto texture = std::make_shared<GpuTexture>();
        texture->width = width;
        texture->height = height;
        texture->driver = life_;
        return texture;
    }
    void changeTexture(const GpuTexture&, const PixelBox&, Texture::Kind, const uint8_t*) override {}
    void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const GpuTexture& texture,
              Program program, const PixelBox& clip) override
    {
        calls.push_back(
            {{vertices.begin(), vertices.end()}, {indices.begin(), indices.end()}, &texture, program, clip});
    }
};

} // namespace qv
