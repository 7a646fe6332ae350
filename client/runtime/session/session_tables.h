#pragma once

#include "client/tables/table_store.h"

namespace qv
{

/// The tables and texts of one session, in the language chosen at its start.
class SessionTables
{
public:
    SessionTables();
    ~SessionTables();
    SessionTables(const SessionTables&) = delete;

private:
    TableStore store_;
};

/// Tables and texts as they lie on this device now: of the newest hot update, else as shipped.
TableFiles tableFiles();

} // namespace qv
