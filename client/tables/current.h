#pragma once

#include "client/tables/table_store.h"

namespace qv
{

/// The tables of the current session. Asking while there are none is a broken promise.
TableStore& tables();
/// tableOf<HeroChangeRow>().find(3): a data table of the current session, loaded at its first use.
template <class Row>
const Table<Row>& tableOf()
{
    return tables().rows<Row>();
}
/// Called by the session alone: when it makes its store, and with nullptr before that store ends.
void setCurrentTables(TableStore* store);

} // namespace qv
