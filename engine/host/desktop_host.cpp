/*
 * Answers for a plain computer: the language comes from the constructor or else from the
 * environment's locale, and browser and clipboard go through SDL. Failures of either end in the
 * log, not with the caller; only call() hands one back. endApplication() is passed on to the
 * engine instead of leaving the process here.
 */
#include "engine/host/desktop_host.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/engine.h"
#include "engine/net/http_client.h"

#include <SDL.h>
#include <SDL_clipboard.h>
#include <SDL_misc.h>

#include <cstdlib>
#include <memory>
#include <utility>

namespace qv
{

namespace
{

/// The variables in the order in which programs look at them.
std::string_view environmentLocale()
{
    // A variable that is set but empty counts as unset, so an empty LC_ALL still lets LANG decide.
    // The view points into the environment, so it has to be read before that changes.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value)
            return value;
    return {};
}

} // namespace

std::string languageOfLocale(std::string_view locale)
{
    // Cuts off encoding and modifier first: "zh_TW.UTF-8" gives "zh_TW", then "zh". Without that
    // the comparisons with whole names would miss, and "C.UTF-8" would not count as none.
    const std::string_view name = locale.substr(0, locale.find_first_of(".@"));
    const std::string_view language = name.substr(0, name.find('_'));
    if (language == "zh")
        return name == "zh_TW" || name == "zh_HK" || name == "zh_MO" ? "tw" : "cn";
    const bool isNone = language.empty() || language == "C" || language == "POSIX";
    return isNone ? "en" : std::string(language);
}

DesktopHost::DesktopHost(std::string appVersion, std::string language)
    : appVersion_(std::move(appVersion)), language_(std::move(language))
{
    if (language_.empty())
        language_ = languageOfLocale(environmentLocale());
}

void DesktopHost::openAddress(std::string_view url)
{
    const std::string address(url);
    if (!readWebAddress(address))
        logError("only http and https addresses are opened in the browser");
    else if (SDL_OpenURL(address.c_str()) != 0) // hands it to the browser without a shell
        logError(std::string("the browser did not open: ") + SDL_GetError());
}

void DesktopHost::endApplication() { theEngine().end(); }

// Without a window there is no clipboard of the system.

std::string DesktopHost::copiedText() const
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return Host::copiedText();
    // SDL allocates the text, so it has to go back through SDL_free, not delete.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void DesktopHost::copyText(const std::string& text)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        Host::copyText(text);
    else if (SDL_SetClipboardText(text.c_str()) != 0)
        logError(std::string("the clipboard took no text: ") + SDL_GetError());
}

Result<void> DesktopHost::call(std::string_view method, std::vector<Value>, std::function<void(const Value&)>,
                               std::string_view)
{
    return fail(concat("a desktop has no ", method));
}

} // namespace qv
