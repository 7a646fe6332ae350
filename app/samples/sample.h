#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// A window in one of its states, to be opened at once. It stands in `NAME_sample.cpp` beside the window and
/// in no list:
///     const Sample empty("mail_empty", [] { showDialog<MailView>(std::vector<Letter>{}); });
class Sample
{
public:
    /// `open` runs in the main scene of whoever is logged in, else of the sample player "grown". It adds
    /// something to the running scene, at once or with an answer of the server, and changes nothing that the
    /// next sample would meet.
    Sample(std::string name, std::function<void()> open,
           std::source_location place = std::source_location::current());
    /// For one sample player: "new", "grown" or "full".
    Sample(std::string name, std::string player, std::function<void()> open,
           std::source_location place = std::source_location::current());
    Sample(const Sample&) = delete;

    const std::string name, player;
    const std::string file; // from the root: "client/kit/dialog_sample.cpp"
    const std::function<void()> open;
};

/// By their files, and within a file as they are written.
std::vector<const Sample*> allSamples();
/// nullptr for a name that none has.
const Sample* findSample(std::string_view name);

} // namespace qv
