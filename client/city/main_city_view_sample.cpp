/*
 * Registers two samples, each a name with a function: one puts a loading view above the dialogs,
 * the other starts a visit.
 */
#include "app/samples/sample.h"
#include "client/city/city.h"
#include "client/city/loading_view.h"
#include "client/runtime/screen/layers.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"

namespace qv
{

namespace
{

const Sample samples[] = {
    {"city_loading",
     [] { runningView()->add(create<LoadingView>(true), Layer::aboveDialogs).setPercentage(2, 3); }},
    {"city_visit", [] { visit(1004); }},
};

} // namespace

} // namespace qv
