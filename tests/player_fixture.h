#pragma once

#include "base/places.h"
#include "client/player/game_user.h"
#include "tests/channel_fixture.h"

#include <fstream>

namespace qv
{

/// "record", "updateData" or "baseData" of tests/player/record.jsonc.
inline Value sampleOf(std::string_view part)
{
    std::ifstream file(sourceFolder() + "/tests/player/record.jsonc");
    std::string json;
    for (std::string line; std::getline(file, line);)
        if (line.find("//") == std::string::npos)
            json += line;
    return (*parseJson(json))[part];
}

/// Rows of buildings as the server sends them. A busy one has `seconds` to go until it has that level.
inline Value idle(const char* mapId, int level)
{
    return Value::map({{"map_id", mapId}, {"cid", MapId(mapId).buildingId()}, {"level", level}});
}
inline Value busy(const char* mapId, int level, int seconds = 600)
{
    Value row = idle(mapId, level);
    row.set("build_start_time", SERVERTIME());
    row.set("build_cd", seconds);
    return row;
}
/// The logged-in player has these buildings and no others.
inline void setCity(const Value::Items& rows) { ownPlayer().initBuildings(Value::list({Value::list(rows)})); }

/// Logged in as the player of that file, at its time.
class PlayerFixture : public ChannelFixture
{
public:
    static constexpr int64_t sampleTime = 1'700'000'000;

    PlayerFixture()
    {
        globals().UID = "1001";
        SET_SERVER_TIME(sampleTime);
        load();
    }

    /// Anew, with these fields in place of the file's.
    static void load(std::string_view changes = "{}")
    {
        Value record = sampleOf("record");
        for (const Value fields = json(changes); const auto& [name, value] : fields.entries())
            record.set(name, value);
        REQUIRE(loadOwnPlayer(record).ok());
    }
    static Value json(std::string_view text) { return *parseJson(text); }
    static GameUser& me() { return ownPlayer(); }

    /// Listens to these events; heard() tells their names, since it was last asked.
    void listen(std::initializer_list<std::string_view> events)
    {
        for (const std::string_view name : events)
            GameEvent::addEventListener(name, withSession([this](const Event& event) {
                                            log += concat(log.empty() ? "" : " ", event.name);
                                            lastFields = event.fields;
                                        }));
    }
    std::string heard() { return std::exchange(log, {}); }

    Value lastFields;
};

} // namespace qv
