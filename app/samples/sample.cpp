/*
 * Keeps pointers to the samples in one list, which each sample joins in its constructor, and
 * answers from it in the order of files or by name.
 */
#include "app/samples/sample.h"

#include <algorithm>

namespace qv
{

namespace
{

/// Filled before main begins, and constant from then on.
std::vector<const Sample*>& registered()
{
    static std::vector<const Sample*> samples;
    return samples;
}

std::string fromRoot(std::string_view path)
{
    // The last "/client/" counts, so "/home/client/qv/client/kit/a.cpp" gives "client/kit/a.cpp";
    // a path without one stays whole.
    const size_t folder = path.rfind("/client/");
    return std::string(folder == path.npos ? path : path.substr(folder + 1));
}

} // namespace

Sample::Sample(std::string name, std::function<void()> open, std::source_location place)
    : Sample(std::move(name), "", std::move(open), place)
{
}

Sample::Sample(std::string name, std::string player, std::function<void()> open, std::source_location place)
    : name(std::move(name)),
      player(std::move(player)),
      file(fromRoot(place.file_name())),
      open(std::move(open))
{
    registered().push_back(this);
}

std::vector<const Sample*> allSamples()
{
    std::vector<const Sample*> samples = registered();
    // Stable, so samples of one file keep the order in which they were constructed.
    std::ranges::stable_sort(samples, {}, &Sample::file);
    return samples;
}

const Sample* findSample(std::string_view name)
{
    const auto found = std::ranges::find(registered(), name, &Sample::name);
    return found == registered().end() ? nullptr : *found;
}

} // namespace qv
