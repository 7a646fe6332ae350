#pragma once

/// What the client says on the socket channel.
namespace qv::SocketSend
{
inline constexpr int authenticate = 1; // [AUTH_KEY, UID]
inline constexpr int worldChat = 17;   // the text
inline constexpr int guildChat = 19;   // [text, 0]; for a help request [text, 1] or [text, 1, soldiers]
inline constexpr int speedWatch = 31;  // [report]
inline constexpr int batch = 55;       // pairs [id, data]
inline constexpr int heartbeat = 100;  // {}
} // namespace qv::SocketSend

/// What the server says on it.
namespace qv::PushId
{
inline constexpr int authenticated = 1; // [0] when it accepts
inline constexpr int resync = 2;        // a refresh type, bare or in a list
inline constexpr int loginEnded = 4;    // somebody has logged in elsewhere
inline constexpr int guildMembers = 7;  // the uid of who came or went
inline constexpr int refresh = 8;       // a refresh type; 4: the friends
inline constexpr int attacked = 10;
inline constexpr int guildNotice = 12;      // [kind, ...]
inline constexpr int guildMemberState = 13; // [uid, state]
inline constexpr int tasks = 14;
inline constexpr int worldChat = 18;        // a row
inline constexpr int guildRequestTime = 19; // [_, time]
inline constexpr int guildChat = 20;        // a row or a help request
inline constexpr int soldiers = 21;         // {soldier id: count}
inline constexpr int guildDonation = 22;    // [chat id, delta]
inline constexpr int tutorialSoldiers = 23; // {soldier id: count}
inline constexpr int buildings = 24;        // {map id: row}
inline constexpr int newSigns = 26;         // {activity_common, activity_type}
inline constexpr int deltas = 28;           // like the updateData of an answer
inline constexpr int kickedOut = 30;        // of the guild
inline constexpr int speedWatch = 32;
inline constexpr int refreshTime = 34; // a new day
inline constexpr int seasonOver = 36;  // {activity_over: [_, trophies]}
inline constexpr int baseValues = 38;  // {type, baseData, data}
inline constexpr int landBox = 39;     // {building: {action: {landId}}}
inline constexpr int maintenance = 40; // {state, end_time}
inline constexpr int loggedOut = 48;   // by the operator
inline constexpr int onlineTime = 50;  // [seconds, notice]
inline constexpr int batch = 55;       // pairs [id, data], handed on one by one
inline constexpr int heartbeat = 100;
inline constexpr int together = 200; // the same pairs, handed on in one go
} // namespace qv::PushId
