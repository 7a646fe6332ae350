/*
 * Clips the children of a node to its area or to a polygon. Each setter stores a maker, which
 * shape() runs when the polygon is first needed; drawing and hit tests then share the result.
 */
#include "engine/draw/clip.h"

#include "engine/draw/canvas.h"
#include "engine/draw/picture_shape.h"
#include "engine/draw/pictures.h"

namespace qv
{

Clip::Clip(Size size, float radius)
{
    setAnchor(0.5f, 0.5f);
    setSize(size);
    setRadius(radius);
}

void Clip::setRadius(float radius)
{
    if (radius > 0)
        setMaker([radius](const Rect& area) { return Polygon::roundedBox(area, radius); });
    else
        setMaker(nullptr);
}

void Clip::setShape(Polygon shape)
{
    setMaker([shape = std::move(shape)](const Rect&) { return shape; });
}

void Clip::setPicture(std::string_view name, float threshold, std::optional<Insets> insets)
{
    const std::shared_ptr<const Picture> picture = thePictures().get(name);
    setSize(picture->size);
    // The maker shares ownership of the picture, which thus lives as long as the maker does.
    setMaker([picture, threshold, insets](const Rect& area) {
        return shapeOf(insets ? picture->with(*insets) : *picture, area, threshold);
    });
}

void Clip::setMaker(std::function<Polygon(const Rect& area)> make)
{
    make_ = std::move(make);
    // The kept polygon came from the former maker.
    shape_.reset();
}

const Polygon& Clip::shape() const
{
    if (!shape_)
        shape_ = make_(area());
    return *shape_;
}

void Clip::beforeChildren(Canvas& canvas)
{
    // Without a maker the plain rectangle is enough, and shape() must not be called: it would have
    // nothing to run.
    if (make_)
        canvas.pushClip(shape());
    else
        canvas.pushClip(area());
}

void Clip::afterChildren(Canvas& canvas) { canvas.popClip(); }

bool Clip::clips(Point local) const { return !(make_ ? shape().contains(local) : area().contains(local)); }

} // namespace qv
