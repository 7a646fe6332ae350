/*
 * Keeps a fixed population of players who are computed and not stored. A uid gives a position in
 * the list of names, and from it follow nation, main level, variant, guild, signature and the time
 * last seen, so each question about a resident gets an answer that fits the others.
 * makeResidentGlimpse answers with a few fields, makeResident with the full record through
 * makePlayer, which in turn asks isResident what to leave out.
 */
#include "server/players/residents.h"

#include "base/time_spans.h"
#include "client/tables/rows/build_row.h"
#include "server/guild/resident_guilds.h"
#include "server/player.h"
#include "server/players/make_player.h"

namespace qv::server
{

namespace
{

// The uids run on from here without a gap, one for each name.
constexpr int64_t firstId = 1001;

/// Human, elf and orc in turn. Short and long, and in all scripts that screens must cope with.
constexpr std::string_view names[] = {"Pip",
                                      "Fernwhisper",
                                      "Grub",
                                      "Marigold",
                                      "Dewdrop",
                                      "Snaggle",
                                      "Tom Thatcher",
                                      "青叶",
                                      "Mudtusk",
                                      "Bramblewick",
                                      "Willowmere",
                                      "صخر",
                                      "Hilda",
                                      "Moonpetal",
                                      "Big Bonk",
                                      "长安客",
                                      "Lark",
                                      "Rotgut",
                                      "Sir Cedric",
                                      "نسيم الغابة",
                                      "Skullsplitter",
                                      "Odette",
                                      "Thistledown",
                                      "铁牙",
                                      "Baron von Turnip",
                                      "Elowen",
                                      "Krag",
                                      "ليلى",
                                      "Starling",
                                      "Ashmaw",
                                      "Roland",
                                      "月下听松",
                                      "Urzul",
                                      "Lady Isolde",
                                      "Mistwalker",
                                      "Stonebelly",
                                      "Wystan",
                                      "Briarwen",
                                      "ذئب الصحراء",
                                      "雲中君",
                                      "Nightingale",
                                      "Gutgrinder",
                                      "Queen Maud",
                                      "Aeloria",
                                      "Drogmar",
                                      "فارس الشمال",
                                      "Frostbloom",
                                      "赤岩战歌",
                                      "Godfrey the Bold",
                                      "Ilsavel",
                                      "Chief Brakka",
                                      "Eleanor",
                                      "Evergreen",
                                      "Blackanvil",
                                      "Lionheart of Harrow",
                                      "霜叶城主",
                                      "Ragehammer",
                                      "King Osric",
                                      "Dawnsinger",
                                      "Morgash"};
// Sets the range of uids and the spread of levels, so a name added or removed shifts the main
// levels of many residents.
constexpr int count = std::size(names);

/// What they have written on their pages, in turn; many have not.
constexpr std::string_view signatures[] = {"",
                                           "Trading oats for arrows. Fair prices!",
                                           "",
                                           "月下一壶酒，城头万点星。",
                                           "ME SMASH. YOU BRING CAKE.",
                                           "",
                                           "الصبر مفتاح الفرج"};

Profile profileOfResident(const std::string& uid)
{
    // Valid only for a uid that isResident accepts, as the result indexes the names without a
    // check.
    const int i = static_cast<int>(Value(uid).toInt() - firstId);
    // The position also serves as variant. The step is left at its default, a finished tutorial.
    return {std::string(names[i]), i % 3, mainLevelOfResident(uid), i};
}

} // namespace

std::vector<std::string> residentIds()
{
    std::vector<std::string> ids;
    for (int i = 0; i < count; ++i)
        ids.push_back(std::to_string(firstId + i));
    return ids;
}

bool isResident(const std::string& uid)
{
    const int64_t number = Value(uid).toInt();
    // Comparing with the number written out again refuses other spellings of it, such as "01001".
    return number >= firstId && number < firstId + count && uid == std::to_string(number);
}

int mainLevelOfResident(const std::string& uid)
{
    // Multiplies before dividing, to spread the levels evenly over the list. With 60 names and a
    // highest level of 12, each level has five residents: position 0 is at 1 and position 59 at
    // 12. The position stays below count, so the highest level is never exceeded.
    return 1 + static_cast<int>(Value(uid).toInt() - firstId) * BuildRow::highestMain / count;
}

int64_t residentLastSeen(const std::string& uid, int64_t now)
{
    // Depends only on the hour and the uid, so that repeated questions within an hour agree. The
    // value goes up by one each hour and returns to 0 after 6; the uid sets where in the round a
    // resident stands.
    const int64_t away = (now / hour + Value(uid).toInt() * 977) % 7;
    // For 0 and 1 he is here now, two hours of every seven. For 2 to 6 he was last seen 0, 2, 6,
    // 12 and 20 hours before the current hour began.
    return away < 2 ? now : now - now % hour - (away - 2) * (away - 1) * hour;
}

Value makeResidentGlimpse(const std::string& uid)
{
    // Must come before the profile is made; any other uid gets an empty value.
    if (!isResident(uid))
        return {};
    Value glimpse = makeGlimpse(uid, profileOfResident(uid));
    glimpse.set("mySociatyID", guildOfResident(uid));
    // Uses the trophies of the glimpse, which come from the same formula as in the full record, so
    // both show the same famous heroes.
    const Value heroes = heroTrophiesFor(profileOfResident(uid), glimpse["trophy_num"].toInt());
    glimpse.set("player_slave", Value::map({{"hero_trophy", heroes}}));
    return glimpse;
}

Value makeResident(const std::string& uid, int64_t now)
{
    if (!isResident(uid))
        return {};
    Player player(makePlayer(uid, profileOfResident(uid), now), now);
    // Needs the finished record, because it works from the trophies that makePlayer has set.
    inventVictories(player, profileOfResident(uid));
    player.set("mySociatyID", guildOfResident(uid));
    // Goes by the uid itself and not by the position: 1002 leaves 1 when divided by 7 and takes
    // the entry at index 1.
    player.set("signature", signatures[static_cast<size_t>(Value(uid).toInt()) % std::size(signatures)]);
    return player.record();
}

} // namespace qv::server
