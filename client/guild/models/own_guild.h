#pragma once

#include "client/guild/models/country_new_need_model.h"

namespace qv
{

/// Of the player, for the sources of this feature.
inline CountryNewNeedModel& guild() { return CountryNewNeedModel::getInstance(); }

} // namespace qv
