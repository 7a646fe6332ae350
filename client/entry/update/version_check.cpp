/*
 * Builds the address of the version check, reads its answer into a VersionAnswer and words the
 * message for a maintenance. The answer's number picks the kind, and url and time are read just
 * where that kind needs them.
 */
#include "client/entry/update/version_check.h"

#include "base/codec.h"
#include "base/text.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/table_store.h"
#include "engine/host/host.h"
#include "engine/net/http_client.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr int64_t longestMaintenance = 30 * 86400;
}

// The parts are simply joined, so SERVER_STATE_URL must bring its closing slash.
std::string versionCheckAddress(const std::string& resourceVersion)
{
    return concat(startUp().SERVER_STATE_URL, "version_check.php?version_code=", urlEncode(GAME_VERSION()),
                  "&platform=", urlEncode(theHost().platform()), "&res_version=", urlEncode(resourceVersion),
                  "&imei=", urlEncode(IMEI()), "&channel_id=", urlEncode(CHANNEL_ID()));
}

VersionAnswer readVersionAnswer(const HttpAnswer& answer, bool secure)
{
    using Kind = VersionAnswer::Kind;
    if (!answer.good())
        return {Kind::NoConnection};
    // An unreadable body becomes an empty value, matches no number below and so ends as HotUpdate.
    const Value reply = parseJson(answer.body).valueOr({});
    // Compared as text, so that 0 and "0" mean the same.
    const std::string ret = reply["ret"].toText();
    const std::string url = reply["url"].toText();
    if (ret == "0")
        return {Kind::Start};
    if (ret == "1")
        return {Kind::NewPackage, url};
    // A negative time becomes 0, and one above 30 days becomes 2592000 seconds.
    if (ret == "2")
        return {Kind::Maintenance, "",
                std::clamp<int64_t>(reply["left_time"].toInt(), 0, longestMaintenance)};
    if (ret != "9")
        return {Kind::HotUpdate}; // also when the answer cannot be read
    const auto address = readWebAddress(url);
    if (!address || (secure && !address->encrypted))
        return {Kind::NoConnection};
    return {Kind::OtherServer, url};
}

std::string maintenanceMessage(int64_t secondsLeft, TableStore& texts)
{
    if (secondsLeft <= 0)
        return texts.updateSceneText("UPDATE_RECONNECT_RETRY");
    std::string duration;
    const auto append = [&](int64_t amount, std::string_view unit) {
        if (amount > 0)
            duration += concat(amount, texts.updateSceneText(unit));
    };
    // Units that are 0 are left out: 4800 seconds give 1 hour and 20 minutes without seconds, 3601
    // give 1 hour and 1 second.
    append(secondsLeft / 3600, "UPDATE_HOUR");
    append(secondsLeft / 60 % 60, "UPDATE_MINUTE");
    append(secondsLeft % 60, "UPDATE_SECOND");
    return formatText(texts.updateSceneText("UPDATE_RECONNECT_RETRY_TIME"), duration);
}

} // namespace qv
