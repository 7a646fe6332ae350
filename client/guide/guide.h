#pragma once

#include "client/guide/models/guide_controller.h"

namespace qv
{

/// Lets the record, the server's pushes and the lower floors reach the tutorial.
void startGuide();

} // namespace qv
