#pragma once

#include "engine/draw/draw_list.h"

namespace qv
{

/// What was last seen of a map, in square cells, each with a hash of all that was drawn into it. It is a
/// little larger than the view and wraps round: a cell that scrolls out makes room for one that scrolls in.
/// Boxes are in pixels of the map, which do not change while it scrolls. A whole frame is kept likewise.
class KeptPicture
{
public:
    /// False when the driver has no such picture.
    bool moveTo(Gpu& gpu, const PixelBox& view);
    const PixelBox& view() const { return view_; }
    /// The whole cells around the view. What touches them must be in the layers.
    PixelBox window() const;
    /// Paints those cells anew in which something else lies than before, but for those in one of the `hidden`
    /// boxes. `white`: a plain texture.
    void repaint(Gpu& gpu, std::span<const DrawList> layers, std::span<const PixelBox> hidden,
                 const std::shared_ptr<const GpuTexture>& white);
    /// The same while little changes from call to call; answers false, and paints nothing, when much did.
    bool repaintLittle(Gpu& gpu, const DrawList& all, const std::shared_ptr<const GpuTexture>& white);
    /// The view, to a place of the same size.
    void copyTo(DrawList& frame, const PixelBox& place) const;

private:
    /// A triangle, or an upright box of one colour.
    struct Piece {
        const DrawList::Look* look;
        std::array<Vertex, 4> corners;
        bool isBox;
        PixelBox reach; // within clip and window
    };

    void collect(const DrawList& layer);
    std::vector<uint64_t> hashCells() const;
    /// Paints what has been collected, where it differs.
    void paint(Gpu& gpu, const std::vector<PixelBox>& changed,
               const std::shared_ptr<const GpuTexture>& white);
    void forgetCollected();
    /// In boxes, of which none crosses an edge of the picture.
    std::vector<PixelBox> changedCells(const std::vector<uint64_t>& hashes, std::span<const PixelBox> hidden);
    void addCut(const Piece& piece, const PixelBox& part);
    /// Where in the picture a box of the map begins.
    PixelBox stored(const PixelBox& box) const;

    std::shared_ptr<GpuTexture> picture_; // with the hashes of its cells
    PixelBox view_;
    PixelBox cells_;             // the window, counted in cells
    std::vector<uint64_t> last_; // hashes that repaintLittle() saw, also those that it did not paint
    std::vector<Piece> pieces_;  // these two only keep their memory
    DrawList strokes_;
};

} // namespace qv
