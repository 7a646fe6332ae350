/*
 * Draws a box as the stack of picture layers that the theme lists under the panel's look. The look
 * is kept by name and resolved at each draw, so setLook() has nothing else to renew.
 */
#include "engine/ui/panel.h"

#include "engine/draw/draw_picture.h"
#include "engine/draw/pictures.h"

namespace qv
{

Panel::Panel(std::string look) : look_(std::move(look)) { setAnchor(0.5f, 0.5f); }

void Panel::setLook(std::string look) { look_ = std::move(look); }

void Panel::draw(Canvas& canvas)
{
    if (look_.empty())
        return;
    for (const PanelLook::Layer& layer : theTheme().panel(look_).layers) {
        const std::shared_ptr<const Picture> picture = thePictures().get(layer.picture);
        const Insets& margin = layer.margin;
        Rect place{margin.left, margin.bottom, width() - margin.left - margin.right,
                   height() - margin.top - margin.bottom};
        // These two keep the picture's own size and hang from the top margin; y counts upwards,
        // hence height minus margin minus picture height.
        if (layer.fit == PanelLook::Fit::Left || layer.fit == PanelLook::Fit::Right) {
            place = {margin.left, height() - margin.top - picture->size.height, picture->size.width,
                     picture->size.height};
            if (layer.fit == PanelLook::Fit::Right)
                place.x = width() - margin.right - place.width;
        }
        if (layer.fit == PanelLook::Fit::Tile)
            drawTiles(canvas, *picture, place);
        else
            drawPicture(canvas, *picture, place);
    }
}

// Without a look it covers no point, whatever its size.
bool Panel::covers(Point local) const { return !look_.empty() && area().contains(local); }

} // namespace qv
