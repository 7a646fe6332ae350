/*
 * Samples that open the window of layouts, and the editor on layouts 1 and 2.
 */
#include "app/samples/sample.h"
#include "client/city/layouts/city_layouts.h"

namespace qv
{

namespace
{

const Sample samples[] = {
    {"city_layouts", openCityLayouts},
    {"city_layout_in_force", [] { openCityLayoutEditor(1); }},
    {"city_layout_empty", [] { openCityLayoutEditor(2); }},
};

} // namespace

} // namespace qv
