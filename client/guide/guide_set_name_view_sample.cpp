/*
 * Opens the naming dialog with an empty callback, so nothing follows.
 */
#include "app/samples/sample.h"
#include "client/guide/guide_set_name_view.h"

namespace qv
{

namespace
{
const Sample naming("city_name", [] { showDialog<GuideSetNameView>(Callback<>()); });
}

} // namespace qv
