/*
 * Works out from the times of a player's commands on which days he came and how long he played.
 * Each command goes through notePresence, which begins the day if it is new and then adds the
 * pause since the last noted time. The state lies in the player's secret fields, and timePlayed
 * reads the same sum for the record.
 */
#include "server/players/presence.h"

#include "base/time_spans.h"
#include "client/channel/codec/socket_ids.h"
#include "server/events/festival.h"
#include "server/goals/deeds.h"
#include "server/guild/gifts.h"

#include <algorithm>

namespace qv::server
{

namespace
{

/// Presence is noted no finer: each note is a write.
constexpr int64_t step = minute;
/// Who does nothing for longer has left.
constexpr int64_t longestPause = 15 * minute;

int64_t secondsPlayed(const Player& player)
{
    // The sum is stored with its day, so yesterday's counts as nothing and needs no reset at
    // midnight.
    const Value& played = player.secret("played");
    return played["day"] == player.now() / day ? played["seconds"].toInt() : 0;
}

/// Whoever has certified his name is spared.
int noticeAfter(const Player& player, int64_t seconds)
{
    constexpr int64_t much = 3 * hour, tooMuch = 5 * hour;
    if (player.secret("certified").toBool())
        return 0;
    // Exactly three hours still gives 0; a second more gives 1.
    return seconds > tooMuch ? 2 : seconds > much ? 1 : 0;
}

void beginDay(Call& call, Player& player)
{
    const int64_t today = player.now() / day, last = player.secret("login_day").toInt();
    if (last == today)
        return;
    player.setSecret("login_day", today);
    did(player, "logon", 1, "days");
    // True only if he also came the day before, which keeps a row of days unbroken.
    countLoginDay(call, player, last == today - 1);
}

void countTime(Call& call, Player& player)
{
    const int64_t pause = player.now() - player.secret("seen").toInt(), before = secondsPlayed(player);
    // Leaves `seen` untouched, so short pauses add up until they reach a step.
    if (pause < step)
        return;
    // Also after a long pause, so that the next count starts from his return.
    player.setSecret("seen", player.now());
    if (pause > longestPause)
        return;
    // After midnight only today's part counts: a pause of ten minutes that ends at 00:04 adds
    // four.
    const int64_t seconds = before + std::min(pause, player.now() % day);
    player.setSecret("played", Value::map({{"day", player.now() / day}, {"seconds", seconds}}));
    // Pushed only when the sum crosses a limit, not at each command.
    if (const int notice = noticeAfter(player, seconds); notice != noticeAfter(player, before))
        call.push(player, PushId::onlineTime, Value::list({seconds, notice}));
}

} // namespace

void notePresence(Call& call, Player& player)
{
    beginDay(call, player);
    noteFestivalDay(player); // the festival does not begin with a day
    countTime(call, player);
}

Value timePlayed(const Player& player)
{
    const int64_t seconds = secondsPlayed(player);
    return Value::map({{"total_online_time", seconds}, {"notice_type", noticeAfter(player, seconds)}});
}

} // namespace qv::server
