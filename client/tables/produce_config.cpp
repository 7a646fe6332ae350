/*
 * Writes a table to a JSON file, one row to a line, and returns whether that succeeded.
 */
#include "client/tables/produce_config.h"

#include "base/text.h"

#include <fstream>

namespace qv
{

bool produceConfig(std::string_view name, const Value& table, std::string_view prefix,
                   const std::string& folder)
{
    std::ofstream file(concat(folder, "/", prefix, name, ".json"), std::ios::binary);
    // Opening the object with the first separator avoids a trailing comma.
    const char* separator = "{\n";
    for (const Value::Entry& row : table.entries()) {
        file << separator << "  " << writeJson(row.key) << ": " << writeJson(row.value);
        separator = ",\n";
    }
    file << (table.empty() ? "{}\n" : "\n}\n");
    // Closing flushes the buffer, so good() also sees late write errors.
    file.close();
    return file.good();
}

} // namespace qv
