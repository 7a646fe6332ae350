// Measures what must stay fast: ./bench [NAME]. Prints one line of JSON for each figure.

#include "app/bench/figures.h"
#include "base/value.h"

#include <algorithm>
#include <cstdio>
#include <exception>
#include <string_view>
#include <vector>

namespace
{

double median(double (*measure)())
{
    std::vector<double> found(9);
    measure(); // finds the files, and fills what remembers
    std::generate(found.begin(), found.end(), measure);
    std::nth_element(found.begin(), found.begin() + 4, found.end());
    return found[4];
}

} // namespace

int main(int count, char** arguments)
{
    const std::string_view wanted = count > 1 ? arguments[1] : "";
    bool any = false;
    try {
        for (const qv::Measurement& one : qv::allMeasurements())
            if (std::string_view(one.name).find(wanted) != std::string_view::npos) {
                any = true;
                const qv::Value line = qv::Value::map({{"name", one.name}, {"value", median(one.measure)}});
                std::puts(qv::writeJson(line).c_str());
                std::fflush(stdout);
            }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "cannot measure: %s\n", error.what());
        return 1;
    }
    if (!any) {
        std::fputs("usage: ./bench [NAME], where NAME is a part of one of these:\n", stderr);
        for (const qv::Measurement& one : qv::allMeasurements())
            std::fprintf(stderr, "  %s\n", one.name);
    }
    return any ? 0 : 2;
}
