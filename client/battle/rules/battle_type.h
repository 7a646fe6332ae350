#pragma once

namespace qv
{

/// What a battle is fought for. The numbers are the server's; it knows more of them than the client can
/// start.
enum BattleType : int {
    TYPE_TRAIN = -1,      // a stage of the training hall
    TYPE_OCCUPY = 0,      // an attack on a city, to enslave it
    TYPE_HELP_FRIEND = 1, // against the owner of a friend's city
    TYPE_EXPANDLAND = 2,
    TYPE_TASK = 3,
    TYPE_ARENA = 4,
    TYPE_HELPER = 5, // against those who defend a city together
    TYPE_PVE = 6,
    TYPE_PARADE = 7,
    TYPE_COMPETITION = 8,
    TYPE_HERO_TOWER = 9, // a floor of the hero town
    TYPE_ACTIVE_1 = 10,  // "summoner_trial": the player defends
    TYPE_ACTIVE_2 = 11,  // "exploration"
    TYPE_OCCUPY_SALVE = 15,
    TYPE_RESIST = 16, // the revolt against the own owner
    TYPE_MINERAL = 17,
    TYPE_HEROFIGHT = 20,
    TYPE_REALHEROFIGHT = 21,
    TYPE_HEROFIGHTCHART = 22,
    TYPE_SOCIATY_CITY = 23,
    TYPE_XMASFIGHT = 24,
    TYPE_NULLFIGHT = 25,
    TYPE_STONEFIGHT = 26,
    TYPE_PK = 27, // a friendly duel
    TYPE_FOURWAR = 28,
    TYPE_SOCIATY = 29,
    TYPE_EXPEDITION = 30,
    TYPE_GUIDE_BATTLE = 31, // the tutorial's enemy attacks the player
    TYPE_REPLAY = 33,
    TYPE_TEST = 34,
    TYPE_GUIDE_BATTLE_RESIST = 35, // the tutorial's revolt
};

} // namespace qv
