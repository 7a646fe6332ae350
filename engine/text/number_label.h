#pragma once

#include "engine/draw/pictures.h"
#include "engine/scene/node.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// Shows digits and signs as pictures. The fonts for it stand as "numbers" in the manifest of the made
/// pictures.
class NumberLabel : public Node
{
public:
    explicit NumberLabel(std::string_view font, std::string_view text = {});

    void setFont(std::string_view font);
    /// A sign that the font lacks is left out, and logged as an error.
    void setText(std::string_view text);
    const std::string& text() const { return text_; }

    std::string_view kind() const override { return "text"; }
    std::string shownText() const override { return text_; }
    void draw(Canvas&) override;
    bool covers(Point local) const override { return area().contains(local); }

private:
    struct Sign {
        std::shared_ptr<const Picture> picture;
        float x;
    };

    std::string font_, text_;
    std::vector<Sign> signs_;
};

} // namespace qv
