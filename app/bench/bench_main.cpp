// Measures what must stay fast: ./bench [NAME]. Prints one line of JSON for each figure.

#include "app/bench/figures.h"
#include "base/log.h"
#include "base/value.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <string_view>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace
{

double median(const qv::Measurement& one)
{
    std::vector<double> found(static_cast<size_t>(one.runs));
    if (one.runs > 1)
        one.measure(); // finds the files, and fills what remembers
    std::generate(found.begin(), found.end(), one.measure);
    std::sort(found.begin(), found.end());
    return found[found.size() / 2];
}

bool measure(const qv::Measurement& one)
{
    try {
        const qv::Value line = qv::Value::map({{"name", one.name}, {"value", median(one)}});
        std::puts(qv::writeJson(line).c_str());
        return true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "cannot measure %s: %s\n", one.name, error.what());
        return false;
    }
}

/// In a process of its own, since what one leaves in memory slows the next.
bool measureApart(const qv::Measurement& one)
{
    const pid_t child = fork();
    if (child == 0)
        std::exit(measure(one) ? 0 : 1);
    int status = -1;
    return child > 0 && waitpid(child, &status, 0) == child && status == 0;
}

} // namespace

int main(int count, char** arguments)
{
    const std::string_view wanted = count > 1 ? arguments[1] : "";
    qv::setLogVerbose(false);
    bool any = false;
    for (const qv::Measurement& one : qv::allMeasurements())
        if (std::string_view(one.name).find(wanted) != std::string_view::npos) {
            any = true;
            if (!measureApart(one))
                return 1;
        }
    if (!any) {
        std::fputs("usage: ./bench [NAME], where NAME is a part of one of these:\n", stderr);
        for (const qv::Measurement& one : qv::allMeasurements())
            std::fprintf(stderr, "  %s\n", one.name);
    }
    return any ? 0 : 2;
}
