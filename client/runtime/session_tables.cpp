#include "client/runtime/session_tables.h"

#include "client/runtime/globals.h"
#include "client/tables/current.h"
#include "engine/host/host.h"
#include "engine/store/files.h"
#include "engine/store/key_value_store.h"

namespace qv
{

namespace
{
/// The player's own choice, else the device's language when the client offers it. Arabic is there for those
/// who chose it earlier.
std::string chooseLanguage()
{
    if (theHost().isDesktop() && theStore().flag("is_lang_en"))
        return "en";
    const std::string stored = theStore().text("default_lang");
    if (TableStore::hasLanguage(stored))
        return stored;
    const std::string device = theHost().language();
    return device == "cn" || device == "tw" ? device : "en";
}
} // namespace

SessionTables::SessionTables() : store_(tableFiles())
{
    setCurrentTables(&store_);
    setLANGUAGE(chooseLanguage());
}

SessionTables::~SessionTables() { setCurrentTables(nullptr); }

TableFiles tableFiles()
{
    return {[](std::string_view name) { return theFiles().read(name); },
            [](std::string_view folder) { return theFiles().list(folder); }};
}

} // namespace qv
