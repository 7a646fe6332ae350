#pragma once

namespace qv
{

class TableStore;

/// The tables of the current session. Asking while there are none is a broken promise.
TableStore& tables();
/// Called by the session alone: when it makes its store, and with nullptr before that store ends.
void setCurrentTables(TableStore* store);

} // namespace qv
