/*
 * Short ways to the state of the current session: the flags and the server's time come from its
 * services, the language from the current tables, so a restart changes what these functions
 * answer.
 */
#include "client/runtime/session/globals.h"

#include "base/text.h"
#include "client/runtime/session/server_clock.h"
#include "client/runtime/session/session.h"
#include "client/tables/current.h"
#include "client/tables/table_store.h"
#include "engine/text/fonts.h"

namespace qv
{

Globals& globals() { return session().get<Globals>(); }

int64_t SERVERTIME() { return session().get<ServerClock>().now(); }
// What is no number counts as 0.
void SET_SERVER_TIME(const Value& seconds) { session().get<ServerClock>().set(checkint(seconds)); }

const std::string& LANGUAGE() { return tables().language(); }

void setLANGUAGE(const std::string& code)
{
    tables().setLanguage(code);
    // Passes on what the tables report after the change, not `code`.
    setTextLanguage(tables().language());
}

std::string LANG_PATH(std::string_view file) { return concat("language/", LANGUAGE(), "/", file); }

} // namespace qv
