#include "engine/draw/clip.h"

#include "engine/draw/canvas.h"

namespace qv
{

Clip::Clip(Size size, float radius) : radius_(radius)
{
    setAnchor(0.5f, 0.5f);
    setSize(size);
}

void Clip::setRadius(float radius)
{
    radius_ = radius;
    ownShape_ = false;
    sizeChanged();
}

void Clip::setShape(Polygon shape)
{
    shape_ = std::move(shape);
    ownShape_ = true;
}

void Clip::sizeChanged()
{
    if (ownShape_)
        return;
    shape_.reset();
    if (radius_ > 0)
        shape_ = Polygon::roundedBox(area(), radius_);
}

void Clip::beforeChildren(Canvas& canvas)
{
    if (shape_)
        canvas.pushClip(*shape_);
    else
        canvas.pushClip(area());
}

void Clip::afterChildren(Canvas& canvas) { canvas.popClip(); }

bool Clip::clips(Point local) const { return !(shape_ ? shape_->contains(local) : area().contains(local)); }

} // namespace qv
