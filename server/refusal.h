#pragma once

#include <string>
#include <string_view>

namespace qv::server
{

/// Ends a call and drops all that it has changed. The client shows the text of its code.
struct Refusal {
    std::string code;
};

/// Keys of data/texts/*/refusals.json, or of channel.json.
namespace Refused
{
/// What an honest client with a true record never asks; it then refreshes the record.
inline constexpr std::string_view outOfDate = "fcec0027";
inline constexpr std::string_view notLoggedIn = "fcec0076";
inline constexpr std::string_view noMoreLand = "fcec0019";
inline constexpr std::string_view lacksItems = "fcec0058";
inline constexpr std::string_view storeFull = "fcec0204";
inline constexpr std::string_view notReached = "fcec0205";
inline constexpr std::string_view serverFault = "fcec0300";
inline constexpr std::string_view lost = "fcec0311"; // damaged beyond repair
inline constexpr std::string_view lacksCoin = "fcec0301";
inline constexpr std::string_view lacksWood = "fcec0302";
inline constexpr std::string_view lacksDiamonds = "fcec0303";
inline constexpr std::string_view noFreeWorker = "fcec0304";
inline constexpr std::string_view noRoom = "fcec0305";
inline constexpr std::string_view tooMany = "fcec0306";
inline constexpr std::string_view levelTooLow = "fcec0307";
inline constexpr std::string_view busy = "fcec0308";
inline constexpr std::string_view noSuchPlayer = "fcec0309";
inline constexpr std::string_view enoughForToday = "fcec0310";
inline constexpr std::string_view eventOver = "fcec0312";
inline constexpr std::string_view noTroops = "fcec0350";
inline constexpr std::string_view cityIsSafe = "fcec0351";
inline constexpr std::string_view badName = "fcec0330";
inline constexpr std::string_view nameTaken = "fcec0331";
inline constexpr std::string_view noSuchOrder = "fcec0370";
} // namespace Refused

[[noreturn]] inline void refuse(std::string_view code) { throw Refusal{std::string(code)}; }

inline void require(bool holds, std::string_view code = Refused::outOfDate)
{
    if (!holds)
        refuse(code);
}

} // namespace qv::server
