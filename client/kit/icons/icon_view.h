#pragma once

#include "client/kit/ui.h"
#include "client/runtime/navigation/screens.h"

#include <optional>

namespace qv
{

/// The picture of an item, a resource or a unit, with its middle at its position. It holds its sheet itself.
class IconView : public Node
{
public:
    explicit IconView(const Value& id, const IconOptions& options = {});

    const Value& getId() const { return id_; }
    /// The name of the picture that it was last given.
    const std::string& getUrl() const { return url_; }
    /// A name that no picture has leaves it as it is.
    void initSprite(std::string picture);

    /// Coins, wood and diamonds become a heap that fits the amount.
    IconView& setNumHandle(int64_t count, float scale = 1);
    /// Larger or smaller, to this width, or else to this height.
    IconView& setToMaxWidthHandle(std::optional<float> width, std::optional<float> height = {});
    /// Only smaller.
    IconView& setToMaxHeightHandle(float height);
    /// `scale`, unless that is wider than `maxWidth`; 0: any width.
    IconView& setToMaxWidth(float maxWidth, float scale);

    /// Whether it is the plain picture of a resource, which has no twin of double size.
    static bool checkInvalid(std::string_view picture);

    std::string_view className() const override { return "IconView"; }

private:
    void showMarks(const Value& item);
    void takeShopLook();

    Value id_;
    std::string url_;
    Ui ui_;
};

} // namespace qv
