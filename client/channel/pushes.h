#pragma once

namespace qv
{

class SocketModel;

/// The handlers that need no feature. A feature registers its own when it starts.
void registerCommonPushes(SocketModel& model);

} // namespace qv
