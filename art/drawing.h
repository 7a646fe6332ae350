#pragma once

#include "art/paint.h"

namespace qv
{

/// A picture while it is drawn. Measures are design units from the top left, y downward;
/// `scale` is the number of pixels for each unit.
class Drawing
{
public:
    Drawing(Size size, float scale);
    Drawing(Drawing&&) = default;
    Drawing& operator=(Drawing&&) = default;

    Size size() const { return size_; }
    float scale() const { return scale_; }
    int pixelWidth() const;
    int pixelHeight() const;

    void fill(const Path& path, const Brush& brush);
    /// A colour for each point, for what no gradient can do.
    void paint(const Path& path, const std::function<Color(Point)>& colorAt);
    /// Round ends and corners.
    void stroke(const Path& path, float width, const Brush& brush);
    /// What `draw` paints is kept inside the path.
    void inside(const Path& path, const std::function<void()>& draw);
    /// Takes away what is already there.
    void erase(const Path& path);

    /// A soft copy of the shape, moved by `offset`: a shadow below it or a glow around it.
    void shadow(const Path& path, Color color, float blur, Point offset = {});
    /// The same seen from inside, as if the shape were cut into the picture (or, in a light colour, lit
    /// there).
    void innerShadow(const Path& path, Color color, float blur, Point offset = {});

    /// Makes all that is drawn so far look raised: its edges turn light towards the upper left and dark
    /// towards the lower right, over a width of `depth`.
    void raise(float depth, Color light, Color dark);

    void draw(const Drawing& other, Point at = {}, float opacity = 1);
    /// The silhouette of the other drawing in one colour, `grow` units larger on all sides.
    void silhouette(const Drawing& other, float grow, Color color, Point at = {});
    /// `radius` is about the distance over which an edge fades.
    void blur(float radius);

    /// Premultiplied 0xAARRGGBB. Drawing and pixel access may be mixed freely.
    uint32_t* row(int y);
    const uint32_t* row(int y) const { return const_cast<Drawing*>(this)->row(y); }

    cairo_t* cairo() const { return cairo_.get(); }
    cairo_surface_t* surface() const { return surface_.get(); }

private:
    Size size_;
    float scale_;
    std::shared_ptr<cairo_surface_t> surface_;
    std::shared_ptr<cairo_t> cairo_;
};

} // namespace qv
