#pragma once

#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

#include <optional>
#include <string>

namespace qv
{

/// Shows a picture. At another size than its own, a picture with insets stretches only its middle
/// and any other is scaled.
class Sprite : public Node
{
public:
    Sprite() { setAnchor(0.5f, 0.5f); }
    /// Takes the size and the anchor of the picture.
    explicit Sprite(std::string_view picture);

    const std::string& picture() const { return name_; }
    void setPicture(std::string_view picture, bool keepSize = false);
    /// One that was made or read at run time: see makePicture().
    void show(std::shared_ptr<const Picture> picture, bool keepSize = false);
    /// What does not stretch, in place of the picture's own insets.
    void setInsets(const Insets& insets);
    /// Shows its picture blurred, over `radius` design units of the picture to all sides.
    void blur(float radius);

    std::string_view kind() const override { return "picture"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override;
    /// Whether the picture is more opaque than `threshold`, from 0 to 1, at a point of the node's
    /// coordinates: for taps on what has an odd shape.
    bool showsAt(Point local, float threshold = 0) const;

private:
    std::string name_;
    std::shared_ptr<const Picture> picture_;
    std::optional<Insets> insets_;
};

} // namespace qv
