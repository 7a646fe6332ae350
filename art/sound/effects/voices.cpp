// What is heard of people: blows and shouts of those who fight, what their skills call up, the tutor.

#include "art/book.h"
#include "art/noise.h"
#include "art/sound/instruments.h"
#include "art/sound/noises.h"
#include "base/places.h"
#include "base/text.h"
#include "base/value.h"

#include <cmath>
#include <fstream>
#include <sstream>

namespace qv
{

namespace
{

using enum Thing;
using namespace instrument;

// `tone` makes each of a kind a little higher or deeper than the others.
using Voice = void (*)(Take&, float tone);

/// Notes move together, or they would not fit each other.
float moved(float pitch, float tone) { return pitch + 12 * (tone - 1); }

/// A dull, dry knock: noise, which has no note.
Samples knocked(float hertz, float seconds) { return blown({hertz, hertz * 0.7f, seconds, 0.04f, 0.7f}); }

// Like most voices here it multiplies its hertz by `tone`, while the times stay as they are, so
// the parts keep their order at any tone.
void blade(Take& take, float tone)
{
    take.add(blown({900 * tone, 2600 * tone, 0.1f, 0.7f, 0.7f}));
    // Cut to a whole number, so tone 0.953 gives 95 and 1.026 gives 102. The second clash takes
    // the next number, so that it is no copy of the first.
    const int chance = static_cast<int>(100 * tone); // no two strike alike
    take.add(clashed(1500 * tone, chance), {.at = 0.06f, .side = -0.15f});
    take.add(clashed(1640 * tone, chance + 1), {.at = 0.088f, .loudness = 0.6f, .side = 0.15f});
}

void spear(Take& take, float tone)
{
    take.setRoom(0.1f);
    take.add(blown({900 * tone, 1900 * tone, 0.08f, 0.8f, 0.7f}), {.loudness = 0.4f});
    // The dull knock and the wood share the start 0.07, just before the thrust of 0.08 seconds is
    // over, and so make one hit.
    take.add(knocked(480 * tone, 0.08f), {.at = 0.07f, .loudness = 1.5f, .distance = 0.05f});
    take.add(struck(Wood, 210 * tone, 0.3f), {.at = 0.07f, .distance = 0.05f});
}

void arrow(Take& take, float tone)
{
    take.add(slid({330 * tone, 150 * tone, 0.07f, 0.6f}), {.loudness = 0.5f}); // the string
    take.add(blown({5200 * tone, 2300 * tone, 0.16f, 0.2f, 0.5f}), {.at = 0.02f, .loudness = 1.5f});
    // The flight lasts from 0.02 to 0.18, so the hit at 0.19 follows as soon as it is over.
    take.add(struck(Wood, 410 * tone), {.at = 0.19f, .loudness = 0.7f});
}

void bomb(Take& take, float tone)
{
    take.add(slid({1500 * tone, 600 * tone, 0.3f}), {.loudness = 0.25f});
    // The burst begins at 0.28, before the whistle of 0.3 seconds ends, so no silence parts them.
    // Its hertz are fixed: only the whistle follows `tone`.
    take.add(slid({150, 45, 0.4f, 0.4f}), {.at = 0.28f});
    take.add(blown({1300, 260, 0.5f, 0.04f, 1.8f}), {.at = 0.28f});
}

void catapult(Take& take, float tone)
{
    // The gaps shrink from 0.045 to 0.02, and each creak is higher than the last: 1100 at first,
    // 1412.5 at 0.125, before `tone`.
    for (const float at : {0.0f, 0.045f, 0.08f, 0.105f, 0.125f}) // the rope creaks, faster and faster
        take.add(knocked((1100 + 2500 * at) * tone, 0.018f), {.at = at, .loudness = 1.3f, .distance = 0.05f});
    take.add(knocked(2600 * tone, 0.04f), {.at = 0.16f, .distance = 0.05f});                  // and is let go
    take.add(knocked(230 * tone, 0.12f), {.at = 0.18f, .loudness = 1.2f, .distance = 0.05f}); // the arm stops
    take.add(slid({120 * tone, 55, 0.1f}), {.at = 0.18f, .loudness = 0.6f, .distance = 0.05f});
    take.add(blown({600 * tone, 1700 * tone, 0.45f, 0.35f, 0.7f}), {.at = 0.24f, .loudness = 1.1f});
}

void fire(Take& take, float tone)
{
    take.add(blown({350 * tone, 1400 * tone, 0.7f, 0.2f, 1.6f}), {.loudness = 0.7f});
    for (const float side : {-0.6f, 0.6f})
        take.add(crackled({.from = 900, .to = 6500, .seconds = 0.75f, .chance = side > 0}),
                 {.loudness = 1.4f, .side = side});
}

// Also the ground layer of earth and smash. It sets neither room nor loudness of the take, so
// those of the caller stay.
void boom(Take& take, float tone)
{
    take.add(slid({95 * tone, 36, 0.8f, 0.4f}));
    take.add(blown({420 * tone, 120, 0.9f, 0.1f, 1.8f}), {.loudness = 0.8f});
}

void earth(Take& take, float tone)
{
    boom(take, tone);
    // rock * 3 % 5 runs 0, 3, 1, 4, 2 and starts again, so the hertz leap about (260, 470, 330,
    // 540, 400) instead of climbing like a scale. Each rock still has its own chance number.
    for (int rock = 0; rock < 7; ++rock)
        take.add(struck(Stone, 260 + 70 * static_cast<float>(rock * 3 % 5), 2.5f, rock + 1),
                 {.at = 0.08f + 0.08f * static_cast<float>(rock), .side = rock % 2 ? 0.4f : -0.4f});
}

/// A giant's blow: rocks tumble where it lands.
void smash(Take& take, float tone)
{
    boom(take, tone);
    struct Rock {
        float at, hertz, loudness;
    };
    // The side is chosen by the hertz in the list, before `tone` is applied, so a rock stays on
    // its side however high the voice is.
    for (const auto& [at, hertz, loudness] :
         {Rock{0.07f, 900, 4}, Rock{0.11f, 1700, 2}, Rock{0.2f, 650, 4.5f}, Rock{0.23f, 2100, 2},
          Rock{0.34f, 1200, 4.5f}, Rock{0.38f, 800, 4}, Rock{0.51f, 1500, 6}})
        take.add(knocked(hertz * tone, 0.05f),
                 {.at = at, .loudness = loudness, .side = hertz > 1000 ? 0.4f : -0.4f, .distance = 0.05f});
}

void light(Take& take, float tone)
{
    // Callers set their own room before they call a voice, so a voice that wants another one sets
    // it here, after them.
    take.setRoom(1.2f);
    // One shifted base serves chimes and choir, so the chord stays in tune with itself. At tone
    // 0.8 it is 72 - 2.4 = 69.6.
    const float lowest = moved(72, tone);
    // The step sets all three: the pitch, the start from 0 to 0.32 and the side from -0.5 to 0.5,
    // so the chord unfolds across the room from low to high.
    for (const float step : {0.0f, 4.0f, 7.0f, 12.0f, 16.0f})
        take.add(chimes({lowest + step, 0.3f, 0.7f}), {.at = step * 0.02f, .side = step / 16 - 0.5f});
    for (const float step : {-12.0f, -5.0f, 4.0f})
        take.add(choir({lowest + step, 0.5f, 0.6f}), {.loudness = 0.25f});
}

/// What a soldier's staff throws.
void spark(Take& take, float tone)
{
    take.add(blown({1200 * tone, 5200 * tone, 0.3f, 0.6f, 0.6f}));
    // 2640 and 3960 stand as two to three, a fifth, and both are scaled by `tone`, which keeps the
    // interval.
    take.add(struck(Glass, 2640 * tone, 0.3f), {.at = 0.05f, .loudness = 0.35f, .side = -0.3f});
    take.add(struck(Glass, 3960 * tone, 0.25f), {.at = 0.1f, .loudness = 0.35f, .side = 0.3f});
    take.add(crackled({.from = 3500, .to = 9000, .seconds = 0.35f, .count = 14}), {.at = 0.1f});
}

void stars(Take& take, float tone)
{
    take.setRoom(1.2f);
    for (int star = 0; star < 8; ++star) {
        const float when = 0.07f * static_cast<float>(star), side = star % 2 ? 0.6f : -0.6f;
        // The stars fall from 3400 for the first to 3400 - 7 * 240 = 1720 for the last, before
        // `tone`.
        const float hertz = (3400 - 240 * static_cast<float>(star)) * tone;
        take.add(slid({hertz, hertz / 2, 0.16f}), {.at = when, .loudness = 0.3f, .side = side});
        // The slide ends at hertz / 2, and the glass rings at that pitch 0.1 after the start,
        // while the slide is still sounding.
        take.add(struck(Glass, hertz / 2, 0.5f), {.at = when + 0.1f, .loudness = 0.4f, .side = side});
    }
}

void ice(Take& take, float tone)
{
    take.add(blown({5200 * tone, 2600 * tone, 0.6f, 0.1f, 0.8f}), {.loudness = 0.4f});
    // splinter * 3 % 7 visits all seven pitches from 1900 to 4420 in leaps (0, 3, 6, 2, 5, 1, 4)
    // before it repeats. The last three splinters reuse pitches but not chance numbers.
    for (int splinter = 0; splinter < 10; ++splinter)
        take.add(
            struck(Glass, (1900 + 420 * static_cast<float>(splinter * 3 % 7)) * tone, 0.3f, splinter + 1),
            {.at = 0.045f * static_cast<float>(splinter),
             .loudness = 0.5f,
             .side = splinter % 2 ? 0.5f : -0.5f});
}

void water(Take& take, float tone)
{
    for (int drop = 0; drop < 9; ++drop) {
        // The same scattering as for splinters, with steps 0, 4, 1, 5, 2, 6, 3: neighbouring drops
        // never have the same hertz. Each then rises to 1.8 times its start.
        const float hertz = (420 + 110 * static_cast<float>(drop * 4 % 7)) * tone;
        take.add(slid({hertz, hertz * 1.8f, 0.09f}),
                 {.at = 0.065f * static_cast<float>(drop), .side = drop % 2 ? 0.5f : -0.5f});
    }
    take.add(harp({moved(76, tone), 0.5f, 0.6f}), {.at = 0.2f, .loudness = 0.6f});
    take.add(harp({moved(83, tone), 0.5f, 0.6f}), {.at = 0.35f, .loudness = 0.6f});
}

void swamp(Take& take, float tone)
{
    for (int bubble = 0; bubble < 7; ++bubble) {
        const float hertz = (150 + 45 * static_cast<float>(bubble * 3 % 5)) * tone;
        // A bubble lasts 0.13 but the next starts after 0.09, so they overlap, each rising by an
        // octave.
        take.add(slid({hertz, hertz * 2, 0.13f, 0.3f}), {.at = 0.09f * static_cast<float>(bubble)});
    }
    take.add(blown({500 * tone, 260, 0.8f, 0.4f, 1.2f}), {.loudness = 0.6f});
}

void potion(Take& take, float tone)
{
    take.add(struck(Glass, 1500 * tone, 0.25f), {.loudness = 0.6f});
    // The flask's glass sounds at the very start, over the first drops; water brings its own times
    // and counts them from 0.
    water(take, tone);
}

void call(Take& take, float tone)
{
    take.setRoom(1.4f);
    take.add(horn({moved(55, tone), 0.3f, 0.8f}));
    // A fifth above the first call, which lasts 0.3; starting at 0.32 keeps the two notes apart.
    take.add(horn({moved(62, tone), 0.8f, 0.95f}), {.at = 0.32f});
}

void hooves(Take& take, float tone)
{
    for (int hoof = 0; hoof < 12; ++hoof) {
        const auto nth = static_cast<float>(hoof);
        // Every third hoof comes 0.04 early, so the beats fall at 0, 0.11, 0.18, then 0.33, 0.44,
        // 0.51: groups of three with a longer gap between them.
        const float when = 0.11f * nth - (hoof % 3 == 2 ? 0.04f : 0); // they gallop
        take.add(struck(Wood, (620 + 130 * static_cast<float>(hoof % 3)) * tone, 0.8f, hoof + 1),
                 {.at = when, .side = nth / 8 - 0.7f});
        take.add(struck(Stone, 1300 * tone, 0.8f, hoof + 1), {.at = when, .loudness = 0.4f});
        take.add(struck(Skin, 75 * tone, 0.6f, hoof + 1), {.at = when, .loudness = 0.25f});
    }
}

/// A single rider passes.
void gallop(Take& take, float tone)
{
    // For soldiers addVoice sets an end of 0.75 before it calls the voice, so this has to come
    // from within the voice to take its place.
    take.endAfter(0); // the last hoof is heard whole
    take.setRoom(0.1f);
    // Two groups of three, the second 0.34 after the first. The side grows with the time, from
    // -0.5 to 0.52, which carries the rider past.
    for (const float at : {0.0f, 0.09f, 0.17f, 0.34f, 0.43f, 0.51f}) {
        const float hertz = (760 + 90 * at) * tone;
        take.add(knocked(hertz, 0.05f), {.at = at, .side = 2 * at - 0.5f, .distance = 0.05f});
        take.add(struck(Wood, hertz, 0.15f),
                 {.at = at, .loudness = 0.5f, .side = 2 * at - 0.5f, .distance = 0.05f});
    }
}

void roar(Take& take, float tone)
{
    // The first three numbers are the hertz at the start, at the height and at the end of the cry.
    // The last two are size and roughness, as in Throat.
    take.add(called({75 * tone, 125 * tone, 60 * tone, 0.95f, 'o', 'a', 1.35f, 0.8f}));
    take.add(blown({500, 300, 0.9f, 0.3f, 1.5f}), {.loudness = 0.25f});
}

void bones(Take& take, float tone)
{
    // bone * 5 % 6 runs 0, 5, 4, 3, 2, 1, so after the first bone the clatter steps down, from
    // 1270 to 620 before `tone`, and then does so again.
    for (int bone = 0; bone < 12; ++bone)
        take.add(struck(Wood, (620 + 130 * static_cast<float>(bone * 5 % 6)) * tone, 0.8f, bone + 1),
                 {.at = 0.055f * static_cast<float>(bone), .side = bone % 2 ? 0.5f : -0.5f});
    take.add(called({140, 170, 110, 0.8f, 'u', 'o', 1.1f, 0.4f}), {.loudness = 0.4f, .distance = 0.7f});
}

void chain(Take& take, float tone)
{
    for (int link = 0; link < 9; ++link)
        take.add(struck(Iron, (1300 + 160 * static_cast<float>(link * 2 % 5)) * tone, 0.25f, link + 1),
                 {.at = 0.05f * static_cast<float>(link), .loudness = 0.5f});
    // The last link sounds at 0.4, so the thump at 0.47 closes the rattle.
    take.add(struck(Skin, 95, 0.8f), {.at = 0.47f, .loudness = 0.5f});
}

void hammers(Take& take, float tone)
{
    for (int blow = 0; blow < 3; ++blow) {
        const float when = 0.2f * static_cast<float>(blow);
        // Each blow is a little higher, 760, 850 and 940 before `tone`, and has its own chance
        // number, while the thump below stays the same.
        take.add(struck(Iron, (760 + 90 * static_cast<float>(blow)) * tone, 0.9f, blow + 1), {.at = when});
        take.add(struck(Skin, 85, 0.8f), {.at = when, .loudness = 0.8f});
    }
}

void shadow(Take& take, float tone)
{
    // The side also sets start and hertz: -0.8 whispers first at 0.04 from 1300, 0 follows at 0.2
    // from 1700 and 0.8 at 0.36 from 2100, at tone 1. The order of the list does not matter.
    for (const float side : {-0.8f, 0.8f, 0.0f}) // they whisper from all sides
        take.add(blown({1700 * tone + 500 * side, 3100 * tone, 0.45f, 0.5f, 0.35f}),
                 {.at = 0.2f + 0.2f * side, .side = side});
    take.add(slid({260 * tone, 130, 0.8f, 0.2f}), {.loudness = 0.3f, .distance = 0.6f});
}

void storm(Take& take, float tone)
{
    take.add(blown({500 * tone, 1300 * tone, 1.1f, 0.5f, 0.5f}), {.side = -0.5f});
    take.add(blown({800 * tone, 1900 * tone, 1, 0.6f, 0.4f}), {.at = 0.1f, .side = 0.5f});
    for (const float at : {0.3f, 0.5f, 0.62f})
        take.add(struck(Glass, 2600 * tone + 900 * at, 0.3f), {.at = at, .loudness = 0.3f});
}

void thunder(Take& take, float tone)
{
    take.setRoom(1.6f);
    take.add(blown({6000, 900, 0.16f, 0.02f, 1.9f}));
    take.add(blown({300 * tone, 90, 1.3f, 0.08f, 1.9f}), {.at = 0.06f, .loudness = 0.7f});
    take.add(slid({85, 34, 0.9f, 0.3f}), {.at = 0.06f, .loudness = 0.4f});
    // Later rolls start lower and softer: 2408 and 1.02 at 0.08, 1280 and 0.55 at 0.55. All start
    // above 650, so each of them falls.
    for (const float at : {0.08f, 0.2f, 0.36f, 0.55f}) // it rolls away
        take.add(blown({2600 - 2400 * at, 650, 0.45f, 0.04f, 1.4f}), {.at = at, .loudness = 1.1f - at});
}

void wings(Take& take, float tone)
{
    take.add(called({620 * tone, 1050 * tone, 700 * tone, 0.35f, 'e', 'a', 0.6f, 0.3f}), {.loudness = 0.5f});
    for (const float at : {0.1f, 0.3f})
        take.add(blown({300, 700, 0.2f, 0.4f, 1.2f}), {.at = at});
}

// Searched by the whole name before its ending is looked at, so an entry here wins over the cries
// addVoice makes for "_dth" and "_atk". It stands above the chapters because objects of one file
// are built in order, and theirs need it.
const std::map<std::string, Voice, std::less<>> voices{
    {"20001_voice", blade},         {"20002_voice", spear},         {"20003_voice", bomb},
    {"20004_voice", catapult},      {"20005_voice", arrow},         {"20006_voice", fire},
    {"20007_voice", smash},         {"20008_voice", spark},         {"20009_voice", gallop},
    {"20010_voice", blade},         {"20011_voice", wings},         {"30001_skill_voice", light},
    {"30003_skill_voice", ice},     {"30004_skill_voice", light},   {"30005_skill_voice", call},
    {"30006_skill_voice", stars},   {"30007_skill_voice", water},   {"30008_skill_voice", call},
    {"30009_skill_voice", hooves},  {"30010_skill_voice", roar},    {"30011_skill_voice", earth},
    {"30012_skill_voice", swamp},   {"30013_skill_voice", bones},   {"30014_skill_voice", chain},
    {"30015_skill_voice", hammers}, {"30016_skill_voice", hammers}, {"30017_skill_voice", fire},
    {"30019_skill_voice", fire},    {"30020_skill_voice", shadow},  {"30021_skill_voice", shadow},
    {"30022_skill_voice", storm},   {"30023_skill_voice", ice},     {"30025_skill_voice", earth},
    {"41001_skl1", roar},           {"31000_voice", potion},        {"31001_voice", fire},
    {"31003_voice", potion},        {"31004_voice", light},         {"31005_voice", earth},
    {"31006_voice", roar},          {"31008_voice", thunder},
};

// The deeper the throat, the larger its size, with 1 for the man. addVoice scales only the hertz
// by the tone; size and roughness go to the cry as they are.
struct Throat {
    float hertz, size, rough;
};

// Takes the part of a name before the first underscore. Numbers not in the map get the man's
// throat, so a new hero needs an entry only to sound otherwise.
Throat throatOf(std::string_view hero)
{
    constexpr Throat woman{235, 0.86f, 0}, man{135, 1, 0.05f}, orc{92, 1.18f, 0.5f}, giant{68, 1.35f, 0.75f};
    static const std::map<std::string, Throat, std::less<>> throats{
        {"40001", woman}, {"40101", woman}, {"40303", woman}, {"40306", woman}, {"40201", orc},
        {"40202", orc},   {"40203", orc},   {"40301", orc},   {"41001", giant},
    };
    const auto found = throats.find(hero);
    return found == throats.end() ? man : found->second;
}

/// Different for each name, around 1.
float toneOf(std::string_view name)
{
    // The remainder keeps the number small enough that the next product fits an int. "ab" gives
    // 97, then 97 * 31 + 98 = 3105. The same name always gives the same number, so its sound does
    // not change from one run to the next.
    int number = 0;
    for (const char letter : name)
        number = (number * 31 + letter) % 65521;
    return 0.92f + 0.16f * hashed(number, 11);
}

// `file` is where the sound is kept and decides loudness and room; `name` decides what is heard.
// Several files can thus be made from one name, told apart by `higher`.
void addVoice(Book& book, const std::string& file, const std::string& name, float higher = 1)
{
    if (book.sounds().contains(file))
        return; // several share it
    book.play(file, [file, name, higher](Take& take) {
        // An army's blows are heard by the dozen, over music.
        const bool isSoldier = file.starts_with("soldier/"), isShout = file.starts_with("hero/attack/");
        take.setLoudness(isSoldier ? 0.4f : isShout ? 0.45f : 0.7f);
        take.setRoom(isSoldier ? 0.2f : isShout ? 0.3f : 0.5f);
        if (isSoldier)
            take.endAfter(0.75f);
        // It comes from the name, not the file, so the variants of a soldier's sound stay centred
        // on one tone.
        const float tone = toneOf(name) * higher;
        // "40201_dth" is cut to "40201", an orc. Without an underscore find gives npos and the
        // whole name is looked up.
        const Throat throat = throatOf(name.substr(0, name.find('_')));
        const float hertz = throat.hertz * tone;
        if (const auto known = voices.find(name); known != voices.end()) {
            // The general settings are made above, before this call, so that a voice may replace
            // them.
            known->second(take, tone);
        } else if (name.ends_with("_dth")) {
            // A man at tone 1 starts at 175.5 hertz, rises to 202.5 and sinks to 81. The body
            // falls at 0.62, before the cry of 0.75 seconds is over.
            take.add(called(
                {hertz * 1.3f, hertz * 1.5f, hertz * 0.6f, 0.75f, 'a', 'u', throat.size, throat.rough}));
            take.add(struck(Skin, 85, 0.7f), {.at = 0.62f, .loudness = 0.3f});
        } else if (name.ends_with("_atk")) {
            take.add(called({hertz * 1.1f, hertz * 1.6f, hertz, 0.3f, 'e', 'a', throat.size, throat.rough}));
            take.add(blown({800, 2300, 0.22f, 0.6f, 0.7f}), {.at = 0.06f, .loudness = 0.3f});
        } else {
            light(take, tone);
        }
    });
}

// If the text cannot be parsed, the caller gets an empty Value instead of an error. The unnamed
// file stream lives to the end of its statement, long enough to be copied.
Value tableOf(const std::string& name)
{
    std::stringstream text;
    text << std::ifstream(concat(dataFolder(), "/tables/", name, ".json")).rdbuf();
    return parseJson(text.str()).valueOr({});
}

/// The tutor says no words: a few notes, as bright as a question, others for each name.
void addGreeting(Book& book, const std::string& name)
{
    const std::string file = "guide/" + name;
    // Rows may leave the name empty or repeat one that is already in the book; both are passed
    // over, so callers need not check.
    if (!name.empty() && !book.sounds().contains(file))
        book.play(file, [name](Take& take) {
            take.setRoom(0.8f);
            take.setLoudness(0.7f);
            // The two keys are seven half-tones apart. All notes below count from this one, so a
            // greeting moves as a whole.
            const float lowest = toneOf(name) < 1 ? 67 : 74; // both fit the city's music
            float at = 0;
            for (const float step : {0.0f, 4.0f, 7.0f, 12.0f, 9.0f, 12.0f}) {
                take.add(harp({lowest + step, 0.3f, 0.8f}), {.at = at, .side = step / 12 - 0.5f});
                take.add(glockenspiel({lowest + step + 12, 0.1f, 0.6f}), {.at = at, .loudness = 0.4f});
                at += 0.11f;
            }
            // The sixth harp note starts at 5 * 0.11 = 0.55, and the whistle joins it on the same
            // pitch, then goes up four half-tones to end like a question.
            take.add(whistle({lowest + 12, 0.12f, 0.7f}), {.at = 0.55f, .loudness = 0.4f});
            take.add(whistle({lowest + 16, 0.4f, 0.7f}), {.at = 0.68f, .loudness = 0.4f});
        });
}

// A step can name one sound and, besides, a list of them; each goes through addGreeting, which
// sorts out repeats.
const Chapter tutor([](Book& book) {
    const Value steps = tableOf("guide");
    for (const auto& [step, row] : steps.entries()) {
        addGreeting(book, row["play_sound"].toText());
        for (const Value& name : row["play_nation_sound"].items())
            addGreeting(book, name.toText());
    }
});

/// The moment at which a skill or scroll strikes: its element, over a thump.
const Chapter strikes([](Book& book) {
    const std::pair<std::string, Voice> elements[] = {
        {"light", light}, {"fire", fire},   {"ice", ice},        {"water", water},
        {"stars", stars}, {"swamp", swamp}, {"shadow", shadow},  {"roar", roar},
        {"earth", earth}, {"storm", storm}, {"thunder", thunder}};
    for (const auto& [name, element] : elements)
        book.play("effect/" + name, [element](Take& take) {
            take.setLoudness(0.75f);
            // A fixed tone, lower than toneOf is meant to give, makes the strike heavier than the
            // same element as a skill's voice. The element may still change the room, as light and
            // stars do.
            element(take, 0.8f);
            take.add(slid({170, 50, 0.25f, 0.3f}), {.loudness = 0.4f});
            take.add(blown({2400, 700, 0.2f, 0.03f, 1.6f}), {.loudness = 0.5f});
        });
});

const Chapter fighters([](Book& book) {
    const Value table = tableOf("heroVoice");
    for (const auto& [id, row] : table.entries()) {
        // The ids are compared as text, which agrees with their order as numbers only while they
        // all have five digits.
        const std::string who = id < "30000" ? "soldier" : id < "40000" ? "item" : "hero";
        // "attack" and "attacked" share a folder, so a name found in both columns leads to the
        // same file and is recorded once.
        for (const auto& [when, folder] : {std::pair{"death", "dying"},
                                           {"attack", "attack"},
                                           {"attacked", "attack"},
                                           {"skill1", "skill"},
                                           {"skill2", "skill"},
                                           {"skill3", "skill"}})
            if (const std::string name = row[when].toText(); !name.empty()) {
                const std::string file = concat(who, "/", folder, "/", name);
                addVoice(book, file, name);
                if (who == "soldier") { // heard so often that one recording would tire
                    // The file gets a new ending but the name does not, or the voice would no
                    // longer be found in `voices`. The variants differ by 7 percent down and up.
                    addVoice(book, file + "_2", name, 0.93f);
                    addVoice(book, file + "_3", name, 1.07f);
                }
            }
    }
    book.play("hero/move/41001_move", [](Take& take) { // a giant walks
        take.setLoudness(0.7f);
        // Two steps half a second apart. Drum, gravel and stone start together, and the iron
        // trails each step by 0.09.
        for (const float at : {0.0f, 0.5f}) {
            take.add(deepDrum({58, 0.3f, 0.8f}), {.at = at, .loudness = 0.4f});
            take.add(blown({1500, 600, 0.28f, 0.04f, 1.2f}),
                     {.at = at, .loudness = 1.4f}); // gravel gives way
            take.add(struck(Stone, 560, 2.5f, 1), {.at = at});
            take.add(struck(Iron, 1400, 0.3f, 2),
                     {.at = at + 0.09f, .loudness = 0.3f}); // and his armour rattles
        }
    });
});

} // namespace

} // namespace qv
