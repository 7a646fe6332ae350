/*
 * Tests files by reading them, and keeps lists as JSON text that is parsed and written anew for
 * each addition, with nothing held in memory between calls.
 */
#include "client/runtime/device/device_files.h"

#include "engine/draw/bitmap.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

bool file_exists(const std::filesystem::path& path) { return readFile(theFiles().roots().home / path).ok(); }

bool image_file_ok(const std::filesystem::path& path)
{
    return readBitmap(theFiles().roots().home / path).ok();
}

Value storedList(std::string_view key)
{
    const Value kept = parseJson(theStore().text(key)).valueOr({});
    return kept.isList() ? kept : Value::list();
}

void addToStoredList(std::string_view key, const Value& entry)
{
    Value list = storedList(key);
    // A duplicate returns before the write, so the stored text keeps even its spacing.
    if (std::ranges::any_of(list.items(), [&](const Value& each) { return each.toText() == entry.toText(); }))
        return;
    list.push(entry);
    theStore().setText(key, writeJson(list));
}

} // namespace qv
