/*
 * Gathers triangles into batches of one look and hands them to the driver later, with one call for
 * each batch. A batch is only a pair of ranges in the shared vectors of vertices and indices, so
 * these grow at their ends and are cleared together. What is added goes through roomFor(), which
 * picks the batch before a vertex goes in. The fingerprint chains mixed() over the finished list,
 * so two lists can be compared without being drawn.
 */
#include "engine/draw/draw_list.h"

#include <bit>

namespace qv
{

namespace
{

// Takes the bits, not the values, so that two numbers of four bytes go into the hash in one step.
template <class Half>
uint64_t joined(Half high, Half low)
{
    return uint64_t{std::bit_cast<uint32_t>(high)} << 32 | std::bit_cast<uint32_t>(low);
}

} // namespace

uint64_t mixed(uint64_t hash, const Vertex& vertex)
{
    hash = mixed(mixed(hash, joined(vertex.x, vertex.y)), joined(vertex.u, vertex.v));
    return mixed(hash, std::bit_cast<uint32_t>(vertex.color));
}

uint64_t mixed(uint64_t hash, const PixelBox& box)
{
    return mixed(mixed(hash, joined(box.x, box.y)), joined(box.width, box.height));
}

// The look must have a texture, as its edition is read here.
uint64_t mixed(uint64_t hash, const DrawList::Look& look)
{
    return mixed(mixed(hash, look.texture->edition), static_cast<uint64_t>(look.program));
}

// A new batch begins when the look or its clip changes, or when 16-bit indices would run out:
// behind 65,534 vertices two more fit, but a box of four does not. It starts at the present ends
// of the vectors, so this must come before inserting.
DrawList::Batch& DrawList::roomFor(const Look& look, size_t vertices)
{
    if (batches_.empty() || batches_.back().look != look ||
        batches_.back().vertexCount + vertices > mostVertices)
        batches_.push_back({look, vertices_.size(), 0, indices_.size(), 0});
    return batches_.back();
}

void DrawList::add(const Look& look, std::span<const Vertex> vertices, std::span<const uint16_t> indices)
{
    Batch& batch = roomFor(look, vertices.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    indices_.insert(indices_.end(), indices.begin(), indices.end());
    // The indices come counted from 0: behind 4 vertices, 0 1 2 become 4 5 6. So the batch's count
    // may grow only afterwards.
    if (batch.vertexCount > 0)
        for (uint16_t& index : std::span(indices_).last(indices.size()))
            index = static_cast<uint16_t>(index + batch.vertexCount);
    batch.vertexCount += vertices.size();
    batch.indexCount += indices.size();
}

void DrawList::addPolygon(const Look& look, std::span<const Vertex> corners)
{
    if (corners.size() < 3)
        return;
    Batch& batch = roomFor(look, corners.size());
    vertices_.insert(vertices_.end(), corners.begin(), corners.end());
    // A fan around the first corner, which is why the polygon must be convex: five corners give 0
    // 1 2, 0 2 3 and 0 3 4.
    for (size_t i = 2; i < corners.size(); ++i)
        for (const size_t corner : {size_t{0}, i - 1, i})
            indices_.push_back(static_cast<uint16_t>(batch.vertexCount + corner));
    batch.vertexCount += corners.size();
    batch.indexCount += 3 * (corners.size() - 2);
}

void DrawList::addBox(const Look& look, const PixelBox& place, const Rect& source,
                      std::array<uint8_t, 4> color)
{
    const Rect at = place.rect();
    addPolygon(look, std::array<Vertex, 4>{{{at.x, at.y, source.x, source.y, color},
                                            {at.right(), at.y, source.right(), source.y, color},
                                            {at.right(), at.top(), source.right(), source.top(), color},
                                            {at.x, at.top(), source.x, source.top(), color}}});
}

void DrawList::add(const DrawList& other)
{
    for (const Batch& batch : other.batches_)
        add(batch.look, other.verticesOf(batch), other.indicesOf(batch));
}

void DrawList::clear()
{
    batches_.clear();
    vertices_.clear();
    indices_.clear();
}

std::span<const Vertex> DrawList::verticesOf(const Batch& batch) const
{
    return std::span(vertices_).subspan(batch.firstVertex, batch.vertexCount);
}

std::span<const uint16_t> DrawList::indicesOf(const Batch& batch) const
{
    return std::span(indices_).subspan(batch.firstIndex, batch.indexCount);
}

uint64_t DrawList::fingerprint() const
{
    // From 0, a first value of 0 would leave the hash at 0 and so go unnoticed.
    uint64_t hash = 1;
    for (const Batch& batch : batches_) {
        hash = mixed(mixed(mixed(hash, batch.look), batch.look.clip), batch.indexCount);
        for (const Vertex& vertex : verticesOf(batch))
            hash = mixed(hash, vertex);
    }
    return hash;
}

void DrawList::drawOn(Gpu& gpu) const
{
    // In the order of adding, as later triangles cover earlier ones.
    for (const Batch& batch : batches_)
        gpu.draw(verticesOf(batch), indicesOf(batch), *batch.look.texture, batch.look.program,
                 batch.look.clip);
}

} // namespace qv
