/*
 * Stands in for a graphics driver: textures get a size but no pixels, and `draw` appends its
 * arguments to three growing lists until `forget` empties them.
 */
#pragma once

#include "engine/draw/gpu.h"

#include <vector>

namespace qv
{

/// Draws nothing and keeps what it is handed, for tests and measurements without graphics.
class RecordingGpu final : public Gpu
{
public:
    // The counts are the only way to find a call's share of the common lists: add up those of the
    // calls before it.
    struct Call {
        size_t vertices, indices; // how many
        // Does not keep the texture alive, so it may dangle once its owners let go.
        const GpuTexture* texture;
        Program program;
        PixelBox clip;
    };
    std::vector<Call> calls;
    std::vector<Vertex> vertices; // of all calls, like the indices
    std::vector<uint16_t> indices;

    void forget()
    {
        calls.clear();
        vertices.clear();
        indices.clear();
    }

    std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind, const uint8_t*) override
    {
        auto texture = std::make_shared<GpuTexture>();
        texture->width = width;
        texture->height = height;
        texture->driver = life_;
        return texture;
    }
    void changeTexture(const GpuTexture&, const PixelBox&, Texture::Kind, const uint8_t*) override {}
    std::shared_ptr<GpuTexture> makeTarget(int width, int height) override
    {
        return makeTexture(width, height, Texture::Kind::Color, nullptr);
    }
    void startTarget(const GpuTexture&) override {}
    void draw(std::span<const Vertex> some, std::span<const uint16_t> corners, const GpuTexture& texture,
              Program program, const PixelBox& clip) override
    {
        vertices.insert(vertices.end(), some.begin(), some.end());
        // Copied unchanged, so the numbers count from the first vertex of their own call, not from
        // the start of `vertices`.
        indices.insert(indices.end(), corners.begin(), corners.end());
        calls.push_back({some.size(), corners.size(), &texture, program, clip});
    }
};

} // namespace qv
