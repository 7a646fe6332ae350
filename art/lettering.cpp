/*
 * Turns a text into closed polygons that can be bent, measured and painted. The constructor has
 * Pango lay out the text and copies the flattened outline into loops_; bend moves those points in
 * place, and the other methods read them as they then stand. Each Path holds its own copy of the
 * loops, so it outlives the Lettering and does not see later bends. Fonts are offered before the
 * first text and released after the last.
 */
#include "art/lettering.h"

#include "base/places.h"

#include <fontconfig/fontconfig.h>
#include <pango/pangocairo.h>

namespace qv
{

namespace
{

/// Adds `to`, and points on the way there, so that long edges bend as well.
void extend(std::vector<Point>& loop, Point to)
{
    constexpr float longest = 1.5f;
    const Point from = loop.back();
    // An edge of 4 units gets ceil(2.67) = 3 steps of 1.33 each. An edge without length still adds
    // its end point once.
    const int steps = std::max(1, static_cast<int>(std::ceil(from.distance(to) / longest)));
    for (int i = 1; i <= steps; ++i)
        loop.push_back(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
}

} // namespace

Lettering::Lettering(const std::string& text, const std::string& font, float size)
{
    // Cairo drops letters that lie far outside the surface, so it gets one without borders.
    const std::shared_ptr<cairo_surface_t> paper(cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr),
                                                 cairo_surface_destroy);
    const std::shared_ptr<cairo_t> context(cairo_create(paper.get()), cairo_destroy);
    cairo_t* cr = context.get();
    cairo_set_tolerance(cr, 0.02);
    const std::shared_ptr<PangoLayout> layout(pango_cairo_create_layout(cr), g_object_unref);
    const std::shared_ptr<PangoFontDescription> description(pango_font_description_from_string(font.c_str()),
                                                            pango_font_description_free);
    // Replaces any size in the font string and counts in device units, so the result does not
    // depend on a screen's dpi.
    pango_font_description_set_absolute_size(description.get(), size * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), description.get());
    pango_layout_set_text(layout.get(), text.c_str(), -1);

    const std::shared_ptr<cairo_font_options_t> options(cairo_font_options_create(),
                                                        cairo_font_options_destroy);
    cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(pango_layout_get_context(layout.get()), options.get());
    // The layout was made before the options were set, so it must be told to drop what it worked
    // out from the old ones.
    pango_layout_context_changed(layout.get());

    // Pango places a layout by its top left corner. Moving up by the baseline puts the base line
    // at y = 0, which centred relies on.
    cairo_move_to(cr, 0, -pango_layout_get_baseline(layout.get()) / static_cast<double>(PANGO_SCALE));
    pango_cairo_layout_path(cr, layout.get());
    const std::shared_ptr<cairo_path_t> path(cairo_copy_path_flat(cr), cairo_path_destroy);
    // The length counts the header too, so it leads to the next header, and data[1] is the first
    // point. A flattened path holds no curves.
    for (int i = 0; i < path->num_data; i += path->data[i].header.length) {
        const cairo_path_data_t* data = &path->data[i];
        const auto point = [data] {
            return Point{static_cast<float>(data[1].point.x), static_cast<float>(data[1].point.y)};
        };
        if (data->header.type == CAIRO_PATH_MOVE_TO)
            loops_.push_back({point()});
        else if (data->header.type == CAIRO_PATH_LINE_TO)
            extend(loops_.back(), point());
        else if (data->header.type == CAIRO_PATH_CLOSE_PATH)
            extend(loops_.back(), loops_.back().front());
    }
    // Cairo puts a move after a closed contour, which can leave a loop of one point.
    std::erase_if(loops_, [](const auto& loop) { return loop.size() < 3; });
}

Lettering& Lettering::bend(const std::function<Point(Point)>& move)
{
    for (auto& loop : loops_)
        for (Point& point : loop)
            point = move(point);
    return *this;
}

Rect Lettering::bounds() const
{
    Point low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const auto& loop : loops_)
        for (const Point& point : loop) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Path Lettering::path() const
{
    return [loops = loops_](cairo_t* cr) {
        for (const auto& loop : loops)
            polygon(loop)(cr);
    };
}

Path Lettering::solid() const
{
    return [loops = loops_](cairo_t* cr) {
        for (const auto& loop : loops) {
            // Holes run the other way round.
            float area = 0;
            // Twice the signed area, complete only because closing a contour repeated its first
            // point at the end. With y downward, the square (0,0), (1,0), (1,1), (0,1), (0,0)
            // gives 2, and run backwards -2.
            for (size_t i = 0; i + 1 < loop.size(); ++i)
                area += loop[i].x * loop[i + 1].y - loop[i + 1].x * loop[i].y;
            if (area > 0)
                polygon(loop)(cr);
        }
    };
}

Path Lettering::centred(Point middle) const
{
    const Rect around = bounds();
    Lettering moved = *this;
    // Only x is corrected by the bounds; y moves by middle.y alone, so letters that hang below the
    // base line do not lift the text.
    moved.bend([&](Point point) { return point + middle - Point{around.x + around.width / 2, 0}; });
    return moved.path();
}

void offerFonts()
{
    FcConfigAppFontAddDir(nullptr, reinterpret_cast<const FcChar8*>((dataFolder() + "/fonts").c_str()));
}

void releaseFonts()
{
    // The font map holds on to Cairo and Fontconfig objects, so it goes first and Fontconfig last.
    pango_cairo_font_map_set_default(nullptr);
    cairo_debug_reset_static_data();
    FcFini();
}

} // namespace qv
