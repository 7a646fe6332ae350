#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "engine/text/text_style.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// How a panel, button or field is put together from pictures, back to front.
struct PanelLook {
    struct Layer {
        std::string picture;
        bool tile = false; // repeated instead of stretched
        Insets margin;     // distance from the panel's edges; negative reaches outside
    };
    std::vector<Layer> layers;
    Insets padding; // space that contents should keep free
};

/// Named looks of panels and texts, from "layout/theme". Layouts and code use the names.
class Theme
{
public:
    /// An unknown name answers the style "default" and logs an error.
    const TextStyle& text(std::string_view name) const;
    bool hasText(std::string_view name) const;
    const PanelLook& panel(std::string_view name) const;
    bool hasPanel(std::string_view name) const;

    void load(const Value& description);

private:
    std::vector<std::pair<std::string, TextStyle>> texts_;
    std::vector<std::pair<std::string, PanelLook>> panels_;
};

Theme& theTheme();

} // namespace qv
