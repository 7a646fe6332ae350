#pragma once

#include "engine/draw/gpu.h"

#include <vector>

namespace qv
{

/// Triangles that wait for the driver, so that they can be looked at first.
class DrawList
{
public:
    /// What the triangles of one call have in common.
    struct Look {
        std::shared_ptr<const GpuTexture> texture;
        Gpu::Program program = Gpu::Program::Color;
        PixelBox clip;
        bool operator==(const Look&) const = default;
    };
    struct Batch {
        Look look;
        size_t firstVertex, vertexCount, firstIndex, indexCount;
    };
    static constexpr size_t mostVertices = 1 << 16; // of a batch: what an index can count

    /// They join the last batch if they can.
    void add(const Look& look, std::span<const Vertex> vertices, std::span<const uint16_t> indices);
    /// A convex one.
    void addPolygon(const Look& look, std::span<const Vertex> corners);
    /// `source`: from 0 to 1, its y and top being those of the box's lower and upper edge.
    void addBox(const Look& look, const PixelBox& place, const Rect& source, std::array<uint8_t, 4> color);
    void add(const DrawList& other);
    void clear();

    const std::vector<Batch>& batches() const { return batches_; }
    std::span<const Vertex> verticesOf(const Batch& batch) const;
    std::span<const uint16_t> indicesOf(const Batch& batch) const;

    /// The same for lists that give the same picture.
    uint64_t fingerprint() const;
    void drawOn(Gpu& gpu) const;

private:
    Batch& roomFor(const Look& look, size_t vertices);

    std::vector<Batch> batches_;
    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_; // they count from the first vertex of their batch
};

/// A hash that goes on with something more. The order counts.
inline uint64_t mixed(uint64_t hash, uint64_t more)
{
    hash = (hash ^ more) * 0x9E3779B97F4A7C15;
    return hash ^ hash >> 32;
}
uint64_t mixed(uint64_t hash, const Vertex& vertex);
uint64_t mixed(uint64_t hash, const PixelBox& box);
/// Without its clip.
uint64_t mixed(uint64_t hash, const DrawList::Look& look);

} // namespace qv
