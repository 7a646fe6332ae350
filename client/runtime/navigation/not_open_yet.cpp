/*
 * Plays the table's text for "not_open_yet" as a toast.
 */
#include "client/runtime/navigation/not_open_yet.h"

#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"

namespace qv
{

void notOpenYet() { TipLayer::play2(ConfigHelp::getTipStr("not_open_yet")); }

} // namespace qv
