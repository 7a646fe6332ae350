/*
 * Keeps one pointer, not owned, to the store that tables() hands out; exchangeTables returns the
 * previous one so it can be put back.
 */
#include "client/tables/current.h"

#include "base/error.h"
#include "client/tables/exchange.h"

namespace qv
{

namespace
{

TableStore* current = nullptr;

} // namespace

TableStore& tables()
{
    ensure(current, "tables were asked for while there is no session");
    return *current;
}

void setCurrentTables(TableStore* store) { current = store; }

TableStore* exchangeTables(TableStore* store) { return std::exchange(current, store); }

} // namespace qv
