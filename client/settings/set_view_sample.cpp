/*
 * Offers the settings and the language choice as samples, the latter on its own with empty
 * callbacks.
 */
#include "app/samples/sample.h"
#include "client/settings/set_lang_view.h"
#include "client/settings/settings.h"

namespace qv
{

namespace
{

const Sample settings("settings", openSettings);
const Sample language("settings_language",
                      [] { showDialog<SetLangView>(Callback<const std::string&>(), Callback<>()); });

} // namespace

} // namespace qv
