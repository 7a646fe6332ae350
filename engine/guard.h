#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace qv
{

/// An error that nothing caught, as the error trap gets it.
struct CaughtError {
    std::string text;  // what went wrong; equal texts are one error
    std::string trace; // the text and where it came from
};

/// The engine calls our code at many places: timers, touches, answers, actions, frame events.
/// Each call runs under guard(), so that an error costs that call and nothing else.
/// `where` names the place for the trace, such as "timer" or "touch on btn_login". Answers false after an
/// error.
bool guard(std::string_view where, const std::function<void()>& call);

/// Calls a callback that somebody may have set. It may itself be replaced or destroyed while it runs.
template <class... Parameters, class... Arguments>
void callBack(std::string_view where, std::function<void(Parameters...)> callback,
              const Arguments&... arguments)
{
    if (callback)
        guard(where, [&] { callback(arguments...); });
}

/// Until one is set, errors go to the log.
void setErrorTrap(std::function<void(const CaughtError&)> trap);

} // namespace qv
