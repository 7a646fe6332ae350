/*
 * Writes log lines to standard error and keeps the error texts in one process-wide list until
 * takeLoggedErrors() empties it.
 */
#include "base/log.h"

#include <cstdio>
#include <utility>

namespace qv
{

namespace
{

struct Log {
    bool verbose = true;
    std::vector<std::string> errors;
};

Log& log()
{
    // Made at the first call, so logging also works while other statics are being set up.
    static Log instance;
    return instance;
}

void print(std::string_view kind, std::string_view text)
{
    const std::string line = std::string(kind).append(text).append("\n");
    std::fwrite(line.data(), 1, line.size(), stderr);
}

} // namespace

void logInfo(std::string_view text)
{
    if (log().verbose)
        print("", text);
}

void logError(std::string_view text)
{
    print("error: ", text);
    constexpr size_t kept = 1000; // nobody takes them while a player plays for days
    // Later errors are still printed; the list keeps the first 1000.
    if (log().errors.size() < kept)
        log().errors.emplace_back(text);
}

std::vector<std::string> takeLoggedErrors() { return std::exchange(log().errors, {}); }

void setLogVerbose(bool verbose) { log().verbose = verbose; }

} // namespace qv
