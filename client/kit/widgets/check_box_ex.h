#pragma once

#include "engine/draw/sprite.h"

#include <functional>
#include <optional>
#include <string>
#include <variant>

namespace qv
{

/// A picture that a tap selects, and only its screen deselects: one of several to choose from. It lets
/// touches through, so that a list around it scrolls. For a plain tick take the engine's CheckBox.
class CheckBoxEx : public Node
{
public:
    struct Image {
        std::string image;
        std::optional<Rect> rect; // the part of the picture that stretches, from its upper left corner
        Size size;                // with `rect`
    };
    /// Lies over the picture.
    struct Border {
        Image border;
    };
    /// A figure that plays over the picture.
    struct Animation {
        std::string animateName;
    };
    /// An Image takes the place of the picture.
    using Look = std::variant<Image, Border, Animation>;
    /// Along which a finger that moves makes no tap.
    enum class Axis { Both, Vertical, Horizontal };

    struct Params {
        Image normal;
        Look selected;
        std::function<void(CheckBoxEx&)> onChange;
        Axis axis = Axis::Both;
        bool dark = false;
        std::optional<float> pressScale;
    };

    explicit CheckBoxEx(Params params);

    bool isClicked() const { return isClicked_; }
    void setSelected(bool notify = true);
    /// Deselects it, without a word.
    void setDefault();
    /// Another normal picture, shown at once.
    void changeEnabled(Image image);

    /// While it is disabled, neither a tap nor the screen changes whether it is selected.
    CheckBoxEx& setEnabled(bool enabled);
    CheckBoxEx& setIsScale(float pressScale);
    /// A tap on the selected box no longer calls back.
    CheckBoxEx& closeRepeatResponse();
    /// Where a press may begin, in the coordinates of its parent's parent.
    void setClickRect(Rect rect) { clickRect_ = rect; }
    /// Likewise, in those of the screen.
    void setTouchRect(Rect rect) { touchRect_ = rect; }

    std::string_view className() const override { return "CheckBoxEx"; }

private:
    void show(const Image& image);
    void showLook();
    void addLook(std::unique_ptr<Node> look, int tag, float lift);
    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void release();

    Params params_;
    Ref<Sprite> image_;
    NodeRef look_; // the border or the animation
    std::optional<Rect> clickRect_, touchRect_;
    bool isClicked_ = false;
    bool isEnable_ = true;
    bool repeatResponse_ = true;
    bool canClick_ = false;

    struct AtRest {
        Point anchor, shift;
        float scaleX, scaleY;
    };
    std::optional<AtRest> atRest_; // while it is pressed and scaled
};

} // namespace qv
