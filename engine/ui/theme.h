#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "engine/text/text_style.h"

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// How a panel, button or field is put together from pictures, back to front.
struct PanelLook {
    /// Left and Right: in its own size at that end of the panel.
    enum class Fit { Stretch, Tile, Left, Right };
    struct Layer {
        std::string picture;
        Fit fit = Fit::Stretch;
        Insets margin; // distance from the panel's edges; negative reaches outside
    };
    std::vector<Layer> layers;
    Insets padding; // space that contents should keep free
};

/// Named looks of panels and texts. Layouts and code use the names.
class Theme
{
public:
    /// An unknown name answers the one called "default" and is logged as an error, once.
    const TextStyle& text(std::string_view name) const;
    bool hasText(std::string_view name) const;
    const PanelLook& panel(std::string_view name) const;
    bool hasPanel(std::string_view name) const;

    /// Takes the place of all that was loaded before. What cannot be read is logged and left out.
    void load(const Value& description);

private:
    std::map<std::string, TextStyle, std::less<>> texts_;
    std::map<std::string, PanelLook, std::less<>> panels_;
    mutable std::set<std::string, std::less<>> unknown_;
};

/// From the layout "theme".
Theme readTheme();

Theme& theTheme();

} // namespace qv
