#pragma once

#include "art/drawing.h"
#include "base/value.h"

#include <memory>
#include <set>
#include <string>
#include <vector>

namespace qv
{

/// Pictures that are loaded together. Recipes add one and draw into what they get.
class Sheet
{
public:
    /// `scale` pixels are drawn for each design unit.
    explicit Sheet(float scale) : scale_(scale) {}
    float scale() const { return scale_; }
    std::set<std::string> names() const;

    /// Clear borders are cut off when the sheet is written; the manifest remembers where the rest belongs.
    Drawing& add(std::string name, Size size);
    /// Nine-slice: `inset` does not stretch. It should hold everything that would look wrong when stretched.
    Drawing& addSlice(std::string name, Size size, Insets inset);
    /// To be repeated side by side.
    Drawing& addTile(std::string name, Size size);
    /// A finished one. `anchor`: in parts of its size, from the lower left.
    void add(std::string name, Drawing drawing, Point anchor);
    /// Meant to show nothing.
    void addEmpty(std::string name, Size size);

    /// The same for the same pictures.
    std::string fingerprint() const;

    struct Finished {
        std::vector<std::string> files; // PNG or JPG; more than one when it is large
        Value pictures;                 // for the manifest
    };
    /// With `fewColors` all pictures of a file share 250.
    Finished finish(bool fewColors);

private:
    enum class Kind { Plain, Slice, Tile, Empty };
    struct Picture;

    Drawing& add(Picture picture);
    /// Gives every picture its file and its place there, and answers the sizes of the files in pixels.
    std::vector<Size> arrange();
    Drawing joined(size_t file, Size size) const;
    Value describe(const Picture& picture) const;

    float scale_;
    std::vector<std::shared_ptr<Picture>> pictures_;
};

} // namespace qv
