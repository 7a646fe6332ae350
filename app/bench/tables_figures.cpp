// What the rules of the game and its texts cost: all tables, as they stand in their files and as typed rows,
// and one language.

#include "app/bench/figures.h"
#include "app/bench/stopwatch.h"
#include "base/error.h"
#include "base/places.h"
#include "client/tables/rows/table_types.h"
#include "engine/store/files.h"

#include <malloc.h>
#include <memory>
#include <vector>

namespace qv
{

namespace
{

std::unique_ptr<TableStore> loadTables()
{
    // Both functions of the store copy this object, so they stay valid after it goes out of scope
    // here.
    const Files files({dataFolder(), {}, {}});
    auto store = std::make_unique<TableStore>(
        TableFiles{[files](std::string_view name) { return files.read(name); },
                   [files](std::string_view folder) { return files.list(folder); }});
    // Reads each table as it stands in its file, then has its type build the rows from the same
    // store.
    for (const TableType& type : tableTypes()) {
        store->requireConfig(type.name);
        type.load(*store);
    }
    store->requireLanguageConfig();
    return store;
}

} // namespace

double tablesLoadMs()
{
    std::unique_ptr<TableStore> store; // ends after the measurement
    return milliseconds([&] { store = loadTables(); });
}

double tablesMemoryMb()
{
    // Compares the heap bytes in use before and after loading. The store must still be alive at
    // the second reading; what loading has freed again does not count.
    const size_t before = mallinfo2().uordblks;
    const std::unique_ptr<TableStore> store = loadTables();
    return static_cast<double>(mallinfo2().uordblks - before) / 1e6;
}

double tablesLookupNs()
{
    const std::unique_ptr<TableStore> store = loadTables();
    struct Place {
        std::string table, key;
    };
    // All keys are gathered before the clock starts, so only the lookups are timed.
    std::vector<Place> places;
    for (const TableType& type : tableTypes())
        for (const Value::Entry& row : store->requireConfig(type.name).entries())
            places.push_back({std::string(type.name), row.key});
    for (const Value::Entry& text : store->requireLanguageConfig().entries())
        places.push_back({"language", text.key});

    constexpr size_t rounds = 100;
    // Counting gives each lookup a result that is used, and proves afterwards that every key was
    // found.
    size_t found = 0;
    const double taken = milliseconds([&] {
        for (size_t round = 0; round < rounds; ++round)
            for (const Place& place : places)
                found += !store->getConfig(place.table, place.key).isNone();
    });
    ensure(found == rounds * places.size(), "a row was not found");
    // From milliseconds to nanoseconds for one lookup: 50 ms for a million lookups are 50 ns.
    return taken * 1e6 / static_cast<double>(found);
}

} // namespace qv
