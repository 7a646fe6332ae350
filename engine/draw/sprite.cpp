/*
 * Shows a shared picture in the node's area. Setting one by name goes through show(), which clears
 * the name, so the name is stored afterwards.
 */
#include "engine/draw/sprite.h"

#include "engine/draw/blur.h"
#include "engine/draw/draw_picture.h"
#include "engine/draw/picture_shape.h"

namespace qv
{

Sprite::Sprite(std::string_view picture) : Sprite()
{
    setPicture(picture);
    if (picture_)
        setAnchor(picture_->anchor);
}

void Sprite::setPicture(std::string_view picture, bool keepSize)
{
    std::string name(picture); // which may be a part of name_
    show(name.empty() ? nullptr : thePictures().get(name), keepSize);
    name_ = std::move(name);
}

void Sprite::show(std::shared_ptr<const Picture> picture, bool keepSize)
{
    name_.clear();
    picture_ = std::move(picture);
    // Insets set once hold for later pictures too.
    if (picture_ && insets_)
        setInsets(*insets_);
    if (picture_ && !keepSize)
        setSize(picture_->size);
}

void Sprite::setInsets(const Insets& insets)
{
    insets_ = insets;
    // The picture may be shared with other holders, so a copy gets the new insets.
    if (picture_)
        picture_ = std::make_shared<Picture>(picture_->with(insets));
}

void Sprite::blur(float radius)
{
    // The blurred picture replaces the sharp one: a second call blurs it further, and only setting
    // the picture again brings the sharp one back.
    if (picture_)
        picture_ = blurred(*picture_, radius);
}

void Sprite::draw(Canvas& canvas)
{
    if (picture_)
        drawPicture(canvas, *picture_, area());
}

bool Sprite::covers(Point local) const { return picture_ && picture_->texture && area().contains(local); }

bool Sprite::showsAt(Point local, float threshold) const
{
    return picture_ && qv::showsAt(*picture_, area(), local, threshold);
}

} // namespace qv
