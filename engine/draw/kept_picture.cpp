/*
 * Repaints only those square cells of a picture whose content has changed. Draw lists are split
 * into boxes and triangles, each cell gets a hash of what reaches into it, and a cell is painted
 * when that differs from the hash stored with the texture. A pixel's place in the texture is its
 * position modulo the texture's size, so scrolling moves no pixels. moveTo() must come first and
 * succeed, then a repaint, then copyTo(), which puts the view together again in the frame.
 */
#include "engine/draw/kept_picture.h"

#include "engine/draw/facets.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numeric>
#include <utility>

namespace qv
{

namespace
{

constexpr int cell = 32; // pixels

/// From 0 to below `length`, also for negative numbers.
int wrapped(int number, int length) { return (number % length + length) % length; }

// Rounds down below zero too, where a plain division would round up: pixel -1 gives (-1 - 31) / 32
// = -1, not 0.
int cellOf(int pixel) { return (pixel - wrapped(pixel, cell)) / cell; }

/// As the batcher makes them of quads and fills that are not turned.
bool isBox(std::span<const Vertex> vertices, std::span<const uint16_t> indices)
{
    if (indices.size() < 6 || indices[3] != indices[0] || indices[4] != indices[2])
        return false;
    const Vertex &a = vertices[indices[0]], &b = vertices[indices[1]], &c = vertices[indices[2]],
                 &d = vertices[indices[5]];
    // cutBox() takes u from x alone and v from y alone, keeps the colours and divides by both
    // sides; hence the tests for matching sides, a single colour and no zero length.
    const bool upright = a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x && a.x != c.x && a.y != c.y;
    const bool straight = a.v == b.v && b.u == c.u && c.v == d.v && d.u == a.u;
    return upright && straight && a.color == b.color && a.color == c.color && a.color == d.color;
}

PixelBox reachOf(std::span<const Vertex> corners, const PixelBox& clip)
{
    Point low{corners[0].x, corners[0].y}, high = low;
    for (const Vertex& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    const Rect most = clip.rect();
    // The box is cut by the clip while still in floats, since a corner far outside might not fit
    // into an int.
    low = {std::max(most.x, std::floor(low.x)), std::max(most.y, std::floor(low.y))};
    high = {std::min(most.right(), std::ceil(high.x)), std::min(most.top(), std::ceil(high.y))};
    if (low.x >= high.x || low.y >= high.y)
        return {};
    return {static_cast<int>(low.x), static_cast<int>(low.y), static_cast<int>(high.x - low.x),
            static_cast<int>(high.y - low.y)};
}

/// It stays a box, which the software driver fills much faster than triangles.
std::array<Vertex, 4> cutBox(std::array<Vertex, 4> corners, const Rect& part)
{
    const Vertex from = corners[0], to = corners[2];
    for (Vertex& corner : corners) {
        corner.x = std::clamp(corner.x, part.x, part.right());
        corner.y = std::clamp(corner.y, part.y, part.top());
        // A box from x = 0 to 100 with u from 0 to 1, cut to 25 to 50, gets u = 0.25 and 0.5.
        corner.u = from.u + (to.u - from.u) * (corner.x - from.x) / (to.x - from.x);
        corner.v = from.v + (to.v - from.v) * (corner.y - from.y) / (to.y - from.y);
    }
    return corners;
}

/// What a piece shows of a kept picture, within a part of its reach.
uint64_t mixedCells(uint64_t hash, const GpuTexture& kept, const Vertex& corner, const PixelBox& part)
{
    // It is shown pixel by pixel, and none of its pieces crosses its edge.
    const int x =
        part.x + static_cast<int>(std::lround(corner.u * static_cast<float>(kept.width) - corner.x));
    // The rounded term is the distance from target to picture: if y = 40 shows the picture's row
    // 100, 60 is added to part.y.
    const int y =
        part.y + static_cast<int>(std::lround(corner.v * static_cast<float>(kept.height) - corner.y));
    for (int row = y / cell; row * cell < y + part.height; ++row)
        for (int column = x / cell; column * cell < x + part.width; ++column)
            hash = mixed(hash, kept.cells[static_cast<size_t>(row * (kept.width / cell) + column)]);
    return hash;
}

} // namespace

bool KeptPicture::moveTo(Gpu& gpu, const PixelBox& view)
{
    // One cell is added as a view may begin inside a cell: 100 pixels from pixel 31 on touch 5
    // cells, and 100 pixels give 4 + 1.
    const auto cellsFor = [](int pixels) { return (pixels + cell - 1) / cell + 1; };
    view_ = view;
    cells_ = {cellOf(view.x), cellOf(view.y), cellsFor(view.width), cellsFor(view.height)};
    const PixelBox whole = window();
    // A move alone keeps the picture, as cells that are still in the window keep their place in
    // it. A new one starts with hashes of 0, the mark of cells not yet painted.
    if (!picture_ || !gpu.owns(*picture_) || picture_->width != whole.width ||
        picture_->height != whole.height) {
        picture_ = gpu.makeTarget(whole.width, whole.height);
        if (picture_)
            picture_->cells.assign(static_cast<size_t>(cells_.width * cells_.height), 0);
    }
    return picture_ != nullptr;
}

PixelBox KeptPicture::window() const
{
    return {cells_.x * cell, cells_.y * cell, cells_.width * cell, cells_.height * cell};
}

PixelBox KeptPicture::stored(const PixelBox& box) const
{
    // Only the start is wrapped, so the box may run past the picture's edge. In a width of 160, x
    // = -10 is at 150.
    return {wrapped(box.x, picture_->width), wrapped(box.y, picture_->height), box.width, box.height};
}

// Pieces keep a pointer to the look of their batch, so the layer must stay until
// forgetCollected(). They stand in the order of drawing, which hashes and painting both need.
void KeptPicture::collect(const DrawList& layer)
{
    for (const DrawList::Batch& batch : layer.batches()) {
        const std::span<const Vertex> vertices = layer.verticesOf(batch);
        for (std::span<const uint16_t> indices = layer.indicesOf(batch); !indices.empty();) {
            const bool box = isBox(vertices, indices);
            // A triangle repeats its third corner to fill the fourth place.
            const std::array<Vertex, 4> corners{vertices[indices[0]], vertices[indices[1]],
                                                vertices[indices[2]], vertices[indices[box ? 5 : 2]]};
            if (const PixelBox reach = reachOf(corners, batch.look.clip); !reach.empty())
                pieces_.push_back({&batch.look, corners, box, reach});
            indices = indices.subspan(box ? 6 : 3);
        }
    }
}

/// Row by row of the window.
std::vector<uint64_t> KeptPicture::hashCells() const
{
    std::vector<uint64_t> hashes(picture_->cells.size(), 1); // never 0: that of a cell without a picture
    for (const Piece& piece : pieces_) {
        const GpuTexture& texture = *piece.look->texture;
        const bool ofCells = !texture.cells.empty();
        // A kept picture counts by the hashes of the cells it shows, so a change in one of them
        // reaches only the cells that show it.
        uint64_t own = ofCells ? 2 : mixed(1, *piece.look);
        for (const Vertex& corner : piece.corners)
            own = mixed(own, corner);
        const PixelBox& reach = piece.reach;
        const int left = cellOf(reach.x), right = cellOf(reach.right() - 1), top = cellOf(reach.top() - 1);
        for (int row = cellOf(reach.y); row <= top; ++row)
            for (int column = left; column <= right; ++column) {
                // Each reach must lie within the window, or the index leaves the list.
                uint64_t& hash =
                    hashes[static_cast<size_t>((row - cells_.y) * cells_.width + column - cells_.x)];
                // Only this much of the clip counts: the window's moves while the map scrolls.
                const PixelBox part = overlap(reach, {column * cell, row * cell, cell, cell});
                hash = mixed(mixed(hash, own), part);
                if (ofCells)
                    hash = mixedCells(hash, texture, piece.corners[0], part);
            }
    }
    return hashes;
}

std::vector<PixelBox> KeptPicture::changedCells(const std::vector<uint64_t>& hashes,
                                                std::span<const PixelBox> hidden)
{
    std::vector<PixelBox> changed;
    const auto add = [&](const PixelBox& run) {
        const auto below = std::find_if(changed.begin(), changed.end(), [&](const PixelBox& box) {
            return box.x == run.x && box.width == run.width && box.top() == run.y;
        });
        // A run joins the box below it unless the picture's edge lies between them, where the two
        // are stored at opposite ends.
        if (below != changed.end() && stored(run).y > 0)
            below->height += cell;
        else if (!run.empty())
            changed.push_back(run);
    };
    auto hash = hashes.begin();
    for (int row = cells_.y; row < cells_.top(); ++row) {
        PixelBox run;
        for (int column = cells_.x; column < cells_.right(); ++column, ++hash) {
            const int x = wrapped(column, cells_.width), y = wrapped(row, cells_.height);
            uint64_t& known = picture_->cells[static_cast<size_t>(y * cells_.width + x)];
            const PixelBox own{column * cell, row * cell, cell, cell};
            // Only a cell wholly inside one hidden box is passed over. It keeps its old hash, so
            // the difference is still found once it shows.
            const bool differs =
                known != *hash && std::none_of(hidden.begin(), hidden.end(),
                                               [&](const PixelBox& box) { return overlap(own, box) == own; });
            if (differs)
                known = *hash;
            // A run also ends where the stored column starts again at 0, so that each box lies in
            // one piece in the picture.
            if (!differs || x == 0)
                add(std::exchange(run, {}));
            if (differs)
                run = {run.empty() ? column * cell : run.x, row * cell, run.width + cell, cell};
        }
        add(run);
    }
    return changed;
}

void KeptPicture::addCut(const Piece& piece, const PixelBox& part)
{
    const DrawList::Look look{
        piece.look->texture, piece.look->program, {0, 0, picture_->width, picture_->height}};
    const Rect from = part.rect(), to = stored(part).rect();
    const auto add = [&](auto corners) {
        for (Vertex& corner : corners) {
            // From window pixels to the stored place. One shift is enough, as the part lies in a
            // changed box and those do not cross the picture's edge.
            corner.x += to.x - from.x;
            corner.y += to.y - from.y;
        }
        strokes_.addPolygon(look, corners);
    };
    if (piece.isBox)
        return add(cutBox(piece.corners, from));
    const Facet facet{
        {{from.x, from.y}, {from.right(), from.y}, {from.right(), from.top()}, {from.x, from.top()}}};
    add(cutTo(facet, std::span(piece.corners).first(3)));
}

void KeptPicture::repaint(Gpu& gpu, std::span<const DrawList> layers, std::span<const PixelBox> hidden,
                          const std::shared_ptr<const GpuTexture>& white)
{
    for (const DrawList& layer : layers)
        collect(layer);
    paint(gpu, changedCells(hashCells(), hidden), white);
    forgetCollected();
}

bool KeptPicture::repaintLittle(Gpu& gpu, const DrawList& all, const std::shared_ptr<const GpuTexture>& white)
{
    collect(all);
    std::vector<uint64_t> hashes = hashCells();
    last_.resize(hashes.size());
    const auto same = std::inner_product(hashes.begin(), hashes.end(), last_.begin(), size_t{0}, std::plus(),
                                         std::equal_to());
    // Of 40 cells, 20 equal ones are enough. With fewer, the picture and its hashes stay as they
    // are but last_ still moves on, so a next call with the same content does paint.
    const bool little = 2 * same >= hashes.size();
    if (little)
        paint(gpu, changedCells(hashes, {}), white);
    last_ = std::move(hashes);
    forgetCollected();
    return little;
}

void KeptPicture::paint(Gpu& gpu, const std::vector<PixelBox>& changed,
                        const std::shared_ptr<const GpuTexture>& white)
{
    if (!changed.empty()) {
        // Copy replaces what was there; otherwise pieces that let something through would mix with
        // the old pixels.
        const DrawList::Look wipe{white, Gpu::Program::Copy, {0, 0, picture_->width, picture_->height}};
        for (const PixelBox& box : changed)
            strokes_.addBox(wipe, stored(box), {0, 0, 1, 1}, {0, 0, 0, 255});
        // With the pieces in the outer loop, the order of drawing holds within each box.
        for (const Piece& piece : pieces_)
            for (const PixelBox& box : changed)
                if (const PixelBox part = overlap(piece.reach, box); !part.empty())
                    addCut(piece, part);
        gpu.startTarget(*picture_);
        strokes_.drawOn(gpu);
        picture_->edition = gpu.newEdition();
    }
}

void KeptPicture::forgetCollected()
{
    strokes_.clear();
    pieces_.clear();
}

void KeptPicture::copyTo(DrawList& frame, const PixelBox& place) const
{
    const int width = picture_->width, height = picture_->height;
    // The view may wrap round both ways, hence up to four boxes. In a width of 160, a view of 100
    // that starts at 100 takes 100 to 160 and then 0 to 40.
    const PixelBox start = stored(view_);
    for (const int y : {0, height})
        for (const int x : {0, width}) {
            const PixelBox part = overlap(start, {x, y, width, height});
            if (part.empty())
                continue;
            const Rect source = stored(part).rect();
            const float across = static_cast<float>(width), up = static_cast<float>(height);
            frame.addBox({picture_, Gpu::Program::Copy, place},
                         {place.x + part.x - start.x, place.y + part.y - start.y, part.width, part.height},
                         {source.x / across, source.y / up, source.width / across, source.height / up},
                         {255, 255, 255, 255});
        }
}

} // namespace qv
