#pragma once

namespace qv
{

class SocketModel;

/// The handlers that need no feature; a feature registers its own when it starts.
void registerCommonPushes(SocketModel& model);
/// Those of them that change the player's record.
void registerRecordPushes(SocketModel& model);

} // namespace qv
