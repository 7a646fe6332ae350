#pragma once

#include "engine/draw/canvas.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/facets.h"
#include "engine/draw/recent_images.h"
#include "engine/draw/shade.h"
#include "engine/scene/map_layer.h"

#include <memory>
#include <optional>
#include <vector>

namespace qv
{

class KeptPicture;
class ReadAhead;

/// What a node hands down to all that is drawn in it.
struct Pen {
    Transform toPixels; // from the node's coordinates to the target's, which start at its lower left
    float red = 1, green = 1, blue = 1, opacity = 1;
    bool grey = false;
    bool adds = false; // light to what was drawn before
    MapLayer layer = MapLayer::Standing;
    bool lit = false;
    Shade shade = Shade::Tinted; // not handed down
};

/// What a picture may do to be done sooner.
struct Shortcuts {
    bool keepsMaps = false;     // and the frame
    ReadAhead* ahead = nullptr; // a map waits for sharper textures until this has read them
    bool onlyAsks = false;      // leaves out what is not there yet, and lets `ahead` read all of it
};

/// Collects what nodes draw and hands it to the driver in as few calls as their order allows.
/// What lies outside the target or the clip is left out.
class Batcher final : public Canvas
{
public:
    explicit Batcher(Gpu& gpu);

    /// Begins a picture of this many pixels.
    void start(int width, int height, Shortcuts shortcuts = {});
    /// The same for pictures that look the same.
    uint64_t fingerprint();
    /// Paints what changed since the last frame into the kept one, and leaves only that to be shown. Does
    /// nothing while most changes.
    void keepIn(KeptPicture& frame);
    /// Hands all to the driver. Only now its target must be chosen: maps have drawn into theirs before.
    void finish();
    /// Whether something was left out.
    bool lacks() const { return lacks_; }
    /// After files have changed.
    void forgetFiles() { recent_.clear(); }
    /// In place of finish(), for a picture that is not needed.
    void drop();
    void setPen(const Pen& pen)
    {
        // Piece by piece: a copy of the whole would wait until the pieces written last have arrived.
        pen_ = {pen.toPixels, pen.red,  pen.green, pen.blue, pen.opacity,
                pen.grey,     pen.adds, pen.layer, pen.lit,  pen.shade};
    }
    /// Until the next setPen().
    void loseColors() { pen_.grey = true; }
    /// Likewise.
    void shade(Shade shade);
    /// Sends a texture to the driver before it is drawn. Between pictures only.
    void prepare(const Texture& texture) { texture.on(gpu_, {.frame = frames_, .recent = &recent_}); }

    /// Around all that lies on a map. Takes the pen of its node, and answers the one to draw with.
    Pen beginMap(KeptPicture& kept, Pen pen);
    void endMap();
    bool onMap() const { return map_.has_value(); }

    void quads(const Texture& texture, std::span<const Quad> quads, Blend blend) override;
    void fill(const Rect& place, const std::array<Color, 4>& corners) override;
    void fill(const Polygon& shape, Color color) override;
    void line(std::span<const Point> points, float width, Color color, bool closed) override;
    void pushClip(const Rect& place) override;
    void pushClip(const Polygon& shape) override;
    void popClip() override;
    /// Those that wait for their popClip().
    size_t clipCount() const { return clips_.size(); }
    float pixelsPerUnit() const override;
    Point snap(Point place) const override;

private:
    struct Clip {
        PixelBox box;             // that the driver cuts to
        std::vector<Facet> shape; // to which the batcher cuts; may be empty
    };

    /// A kept one is painted when all in front of it is known: what a window hides is not worth the time.
    struct Map {
        KeptPicture* kept; // nothing: it is drawn as all else is
        PixelBox place;    // on the target
    };

    void paintMap();
    /// By a quad from `low` to `high`, in front of a map.
    void noteHidden(const GpuTexture& image, const Rect& source, Point low, Point high);
    void fill(std::span<const Facet> facets, Color color);
    bool visible(std::span<const Point> corners) const;
    /// A box in pixels.
    bool visible(Point low, Point high) const;
    /// How often a texture is best halved for this quad.
    int halvingsFor(const Quad& quad) const;
    /// Nothing when it is to be left out.
    const GpuTexture* use(const Texture& texture, Gpu::Program program, int halved = 0);
    /// The number of the first of `count` new vertices.
    uint16_t room(size_t count);
    std::array<uint8_t, 4> paint(Color color) const;
    /// The triangles of a convex polygon whose corners are these vertices.
    void addFan(size_t first, size_t count);
    /// A convex polygon of the running batch, cut to the shapes of the clips from this one on.
    void add(std::span<const Vertex> polygon, size_t clip);
    /// Must come before the clips change.
    void cutToShapes();
    void flush();
    void send();

    Gpu& gpu_;
    RecentImages recent_;
    Texture white_;
    Pen pen_;
    std::vector<Clip> clips_;
    Shortcuts shortcuts_;
    int64_t frames_ = 0;
    int64_t allowance_ = 0; // see Texture::Need
    bool lacks_ = false;
    DrawList picture_;
    std::optional<Map> map_, unpainted_;
    std::vector<PixelBox> hidden_;   // of the unpainted one, in its own pixels
    std::array<DrawList, 3> layers_; // of either
    bool mapMoved_ = false;          // since the last frame

    // The running batch.
    DrawList* list_ = &picture_;
    DrawList::Look look_;
    std::vector<Vertex> vertices_;
    std::vector<uint16_t> indices_;
    size_t cutVertices_ = 0, cutIndices_ = 0; // that are cut to their clips already
};

} // namespace qv
