/*
 * Builds the table store of a session, makes it the current one for as long as the session keeps
 * it, and picks the language it starts in.
 */
#include "client/runtime/session/session_tables.h"

#include "client/runtime/session/globals.h"
#include "client/tables/current.h"
#include "engine/host/host.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{
/// The player's own choice, else the device's language when the client offers it.
std::string chooseLanguage()
{
    if (theHost().isDesktop() && theStore().flag("is_lang_en"))
        return "en";
    // Checked against the languages the tables know, not LANGUAGE_LIST, so a stored "ar" still
    // holds.
    const std::string stored = theStore().text("default_lang");
    if (TableStore::hasLanguage(stored))
        return stored;
    const std::string device = theHost().language();
    const bool offered = std::find(LANGUAGE_LIST.begin(), LANGUAGE_LIST.end(), device) != LANGUAGE_LIST.end();
    return offered ? device : "en";
}
} // namespace

SessionTables::SessionTables() : store_(tableFiles())
{
    // Must come before setLANGUAGE(), which works on the current tables.
    setCurrentTables(&store_);
    setLANGUAGE(chooseLanguage());
}

SessionTables::~SessionTables() { setCurrentTables(nullptr); }

TableFiles tableFiles()
{
    // Files are looked up at each call, not when the store is made.
    return {[](std::string_view name) { return theFiles().read(name); },
            [](std::string_view folder) { return theFiles().list(folder); }};
}

} // namespace qv
