// What one hears in the city: builders at work, and each kind of house when it is touched.

#include "art/book.h"
#include "art/noise.h"
#include "art/sound/instruments.h"
#include "art/sound/noises.h"

namespace qv
{

namespace
{

using enum Thing;

// Strokes fall 0.17 apart, so three from 0 come at 0, 0.17 and 0.34. A quiet iron tick at five
// times the pitch goes with the wood, and the changing last number sets the strokes apart.
void hammer(Take& take, float at, float hertz, int strokes)
{
    for (int stroke = 0; stroke < strokes; ++stroke) {
        const float when = at + 0.17f * static_cast<float>(stroke);
        take.add(struck(Wood, hertz, 1.3f, stroke + 1), {.at = when});
        take.add(struck(Iron, hertz * 5, 0.12f, stroke + 1), {.at = when, .loudness = 0.25f});
    }
}

/// They fall as they like, each against another. The last one rings.
void coins(Take& take, float at, int count, float apart, int chance)
{
    for (int coin = 0; coin < count; ++coin) {
        // Gives each call its own run of hashes. Runs stay apart up to 20 coins, and up to 7 coins
        // the + 7 below meets no other coin's number.
        const int own = chance * 20 + coin;
        const bool last = coin + 1 == count;
        // Each coin keeps to its own slot, for hashes from 0 to 1, so the order holds. The last
        // has a fixed place: with 5 coins 0.05 apart it falls 0.225 after the start.
        const float when = at + apart * (static_cast<float>(coin) + (last ? 0.5f : 0.9f * hashed(own, 1)));
        const float loudness = last ? 0.6f : 0.2f + 0.5f * hashed(own, 2),
                    hertz = 3000 + 1200 * hashed(own, 3);
        const float side = 0.8f * (hashed(own, 4) - 0.5f);
        take.add(struck(Coin, hertz, last ? 1.5f : 0.7f, own), {when, loudness, side});
        // The answering coin: a little higher, 0.016 later, half as loud and on the other side.
        take.add(struck(Coin, hertz * 1.21f, 0.5f, own + 7), {when + 0.016f, loudness * 0.5f, -side});
    }
}

// The pitches jump about instead of climbing: 210, 345, 300, 255, then again from 210. Sides
// alternate, beginning at -0.3.
void logs(Take& take, float at, int count)
{
    for (int log = 0; log < count; ++log)
        take.add(struck(Wood, 210 + 45 * static_cast<float>(log * 3 % 4), 1.8f, log + 1),
                 {.at = at + 0.1f * static_cast<float>(log), .side = log % 2 ? 0.3f : -0.3f});
}

/// A reward rings out, over within a second. Keep its notes to g, a, b, d and e: several sound together, and
/// the city's music plays on.
void flourish(Take& take, float at, std::initializer_list<float> pitches)
{
    take.setRoom(0.4f);
    for (const float pitch : pitches) {
        const bool last = &pitch == pitches.end() - 1;
        // Two octaves above the lute, which softly doubles the same note.
        take.add(instrument::glockenspiel({pitch + 24, last ? 0.4f : 0.1f, 0.8f}),
                 {.at = at, .loudness = last ? 1.3f : 1.0f});
        take.add(instrument::lute({pitch, 0.05f, 0.7f}), {.at = at, .loudness = 0.25f});
        // `at` is a copy, so the caller's time stays as it was.
        at += 0.07f;
    }
    // `at` is now one step past the final note. Four notes from 0.1 leave it at 0.38, and the take
    // ends at 1.18. Sounds that a recipe adds besides must fit in this time.
    take.endAfter(at + 0.8f);
}

const Chapter building([](Book& book) {
    // The recipe is a plain function pointer, so the lambdas below can capture nothing; all they
    // need comes through the take.
    const auto play = [&](const std::string& name, float loudness, void (*recipe)(Take&)) {
        // Loudness and recipe are copied into the inner lambda, which therefore stays valid even
        // if it runs after this chapter has returned.
        book.play(name, [=](Take& take) {
            // Set before the recipe runs, so this is the level a recipe starts from.
            take.setLoudness(loudness);
            recipe(take);
        });
    };
    play("build_up", 0.8f, [](Take& take) { hammer(take, 0, 330, 3); });
    play("build_end", 0.85f, [](Take& take) {
        hammer(take, 0, 360, 1);
        // The notes g, b, d and g, all from the set that flourish asks for.
        flourish(take, 0.1f, {67, 71, 74, 79});
    });
    play("build_end_soldier", 0.85f, [](Take& take) {
        take.add(instrument::snare({60, 0.1f, 0.7f}));
        take.add(instrument::drum({60, 0.1f, 0.9f}), {.at = 0.1f, .loudness = 0.5f});
        // The first note comes with the drum, the second a fifth higher at 0.24, once the 0.1 of
        // the first is over.
        take.add(instrument::trumpet({67, 0.1f, 0.8f}), {.at = 0.1f, .loudness = 0.6f});
        take.add(instrument::trumpet({74, 0.3f, 0.9f}), {.at = 0.24f, .loudness = 0.7f});
    });
    play("build_end_coin", 0.8f, [](Take& take) {
        // The last number is different in each recipe that calls coins, 1 to 6, so no two of them
        // drop their coins alike.
        coins(take, 0, 5, 0.05f, 1);
        flourish(take, 0.1f, {74, 79});
    });
    play("build_end_wood", 0.8f, [](Take& take) {
        logs(take, 0, 3);
        // Starts before the third log falls at 0.2, so that work and reward overlap.
        flourish(take, 0.15f, {69, 74});
    });
    play("build_move", 0.6f, [](Take& take) { // it is lifted
        take.add(blown({260, 620, 0.2f, 0.6f, 1.2f}), {.loudness = 0.7f});
        take.add(struck(Wood, 300, 1.2f), {.at = 0.02f, .loudness = 0.5f});
    });
    play("build_can_not_down", 0.6f, [](Take& take) {
        // The second knock is lower, 470 after 620. The first pair names its type and the other
        // takes it over.
        for (const auto& [at, hertz] : {std::pair{0.0f, 620.0f}, {0.14f, 470.0f}}) { // no, no
            take.add(struck(Wood, hertz, 1.2f), {.at = at});
            take.add(slid({hertz * 1.5f, hertz * 1.3f, 0.13f, 1}), {.at = at, .loudness = 0.7f});
        }
    });
    play("build/building_destroy", 0.75f, [](Take& take) {
        take.setRoom(1);
        take.add(slid({110, 38, 0.8f, 0.3f}), {.loudness = 0.9f});
        take.add(blown({900, 160, 1.1f, 0.04f, 1.8f}), {.loudness = 0.9f});
        for (int piece = 0; piece < 12; ++piece) {
            const auto nth = static_cast<float>(piece);
            // Every third piece is wood, the rest stone. The pitch steps through 170, 470, 350,
            // 230, 530, 410, 290 and repeats. Loudness falls from 0.8 to 0.25 at the twelfth
            // piece; at a seventeenth it would reach zero.
            take.add(
                struck(piece % 3 ? Stone : Wood, 170 + 60 * static_cast<float>(piece * 5 % 7), 2, piece + 1),
                {.at = 0.05f + 0.07f * nth,
                 .loudness = 0.8f - 0.05f * nth,
                 .side = piece % 2 ? 0.5f : -0.5f});
        }
    });

    // Houses that are touched.
    play("build_city", 0.7f, [](Take& take) {
        take.setRoom(1.2f);
        take.endAfter(2.8f);
        take.add(instrument::bell({67, 1, 0.8f}));
        // An octave below the bell, and soft under it.
        take.add(instrument::horn({55, 0.5f, 0.5f}), {.loudness = 0.4f});
    });
    play("build_soldier", 0.7f, [](Take& take) {
        take.add(instrument::drum({60, 0.1f, 0.8f}));
        take.add(instrument::drum({64, 0.1f, 0.7f}), {.at = 0.11f});
        take.add(struck(Iron, 1350, 0.7f, 2), {.at = 0.2f, .loudness = 0.4f});
    });
    play("build_dec", 0.5f, [](Take& take) { // leaves, and a bird
        take.add(blown({3000, 4200, 0.3f, 0.4f, 1.2f}), {.loudness = 0.3f});
        // The chirps last 0.07 and start 0.1 apart, which leaves a short gap between them.
        for (const float at : {0.05f, 0.15f, 0.25f})
            take.add(slid({3300, 4100, 0.07f}), {.at = at, .loudness = 0.4f, .side = 0.3f});
    });
    play("build_sociaty", 0.7f, [](Take& take) {
        take.setRoom(1);
        // The side follows the pitch: 55 sits at -0.5, 62 near the middle and 67 at 0.5.
        for (const float pitch : {55.0f, 62.0f, 67.0f})
            take.add(instrument::horn({pitch, 0.5f, 0.7f}), {.loudness = 0.6f, .side = (pitch - 61) / 12});
    });
    play("build_equipStrengthen", 0.75f, [](Take& take) { // an anvil
        take.add(struck(Iron, 980, 1.1f));
        take.add(struck(Iron, 990, 0.6f, 2), {.at = 0.19f, .loudness = 0.4f});
        take.add(blown({300, 500, 0.5f, 0.5f, 1.5f}), {.loudness = 0.15f});
    });
    play("build_storage_coin", 0.65f, [](Take& take) {
        take.add(struck(Wood, 250, 1.2f), {.loudness = 0.7f});
        coins(take, 0.05f, 4, 0.06f, 2);
    });
    play("build_storage_wood", 0.7f, [](Take& take) { logs(take, 0, 3); });
    play("build_make_soldierItem", 0.6f, [](Take& take) { // saw and wood
        take.add(blown({1300, 2200, 0.15f, 0.5f, 0.8f}), {.loudness = 0.6f});
        // The same stroke drawn back: the pitches are swapped, and it starts 0.01 after the first
        // has ended.
        take.add(blown({2100, 1300, 0.15f, 0.5f, 0.8f}), {.at = 0.16f, .loudness = 0.6f});
        take.add(struck(Wood, 380, 1.2f), {.at = 0.33f});
    });
    play("build_make_battleItem", 0.6f, [](Take& take) { // a kettle bubbles
        for (int bubble = 0; bubble < 8; ++bubble) {
            // Pitches go 320, 530, 390, 600, 460 and around again, so the bubbles do not sound
            // like a scale. Each slides up to nearly twice its pitch.
            const float hertz = 320 + 70 * static_cast<float>(bubble * 3 % 5);
            take.add(slid({hertz, hertz * 1.9f, 0.07f}),
                     {.at = 0.06f * static_cast<float>(bubble), .side = bubble % 2 ? 0.4f : -0.4f});
        }
        // Falls together with the eighth bubble, 7 times 0.06.
        take.add(struck(Glass, 2300, 0.5f), {.at = 0.42f, .loudness = 0.5f});
    });
    play("build_other", 0.6f, [](Take& take) { // a door
        take.add(struck(Wood, 280, 1.5f));
        take.add(struck(Iron, 1500, 0.2f), {.at = 0.07f, .loudness = 0.25f});
    });

    // What is gained.
    play("award/get_coin", 0.7f, [](Take& take) { coins(take, 0, 6, 0.045f, 3); });
    play("award/get_wood", 0.7f, [](Take& take) { logs(take, 0, 4); });
    play("award/add_resource", 0.6f, [](Take& take) {
        coins(take, 0, 2, 0.05f, 4);
        flourish(take, 0.05f, {74});
    });
    play("award/add_key", 0.7f, [](Take& take) {
        take.add(struck(Iron, 2500, 0.4f, 1), {.loudness = 0.5f});
        take.add(struck(Iron, 2900, 0.4f, 2), {.at = 0.07f, .loudness = 0.5f});
        flourish(take, 0.15f, {69, 74});
    });
    play("award/get_item_fly", 0.5f, [](Take& take) {
        take.add(blown({700, 3200, 0.35f, 0.7f, 0.6f}));
        take.add(slid({900, 1900, 0.3f}), {.loudness = 0.2f});
    });
    play("award/get_item_appear", 0.7f, [](Take& take) { flourish(take, 0, {74, 79, 83}); });
    play("award/open_chest_beat", 0.75f, [](Take& take) { // it shakes, then its lid opens
        // The pitch rises with the time: 230, 254, 274.
        for (const float at : {0.0f, 0.12f, 0.22f})
            take.add(struck(Wood, 230 + 200 * at, 1.3f, 1), {.at = at, .loudness = 0.7f});
        // Slides for 0.3 and so ends at 0.64, just as the lid knocks and the coins start at 0.62.
        take.add(slid({190, 420, 0.3f, 0.7f}), {.at = 0.34f, .loudness = 0.2f});
        take.add(struck(Wood, 170, 2), {.at = 0.62f});
        coins(take, 0.62f, 5, 0.04f, 5);
    });
    play("award/open_chest_item", 0.8f, [](Take& take) {
        take.setRoom(1);
        flourish(take, 0, {67, 71, 74, 79, 83});
    });
    play("award/train_end", 0.75f, [](Take& take) {
        take.setRoom(0.4f);
        take.add(instrument::trumpet({62, 0.1f, 0.7f}), {.loudness = 0.7f});
        take.add(instrument::trumpet({67, 0.32f, 0.9f}), {.at = 0.14f, .loudness = 0.8f});
        // Snare and drum wait for the second, longer trumpet note and land on it.
        take.add(instrument::snare({60, 0.1f, 0.8f}), {.at = 0.14f});
        take.add(instrument::drum({60, 0.2f, 0.8f}), {.at = 0.14f, .loudness = 0.5f});
    });
    play("open_box", 0.75f, [](Take& take) {
        take.add(struck(Wood, 260, 1.6f));
        take.add(blown({400, 1800, 0.3f, 0.5f, 0.9f}), {.at = 0.03f, .loudness = 0.4f});
        flourish(take, 0.16f, {74, 79});
    });
    play("box/box_baozhu", 0.85f, [](Take& take) { // fireworks
        take.setRoom(0.9f);
        for (int bang = 0; bang < 9; ++bang) {
            // The added 0.03 makes the gaps 0.12, 0.09 and 0.06 in turn, so the bangs do not tick
            // evenly. Crack and thud share one cue and are heard as a single bang.
            const Cue cue{.at = 0.09f * static_cast<float>(bang) + (bang % 3 ? 0.03f : 0),
                          .loudness = bang % 2 ? 0.6f : 0.9f,
                          .side = bang % 2 ? 0.5f : -0.4f};
            take.add(blown({2600, 700, 0.09f, 0.03f, 1.7f}), cue);
            take.add(slid({260, 90, 0.07f, 0.4f}), cue);
        }
    });
    play("firework", 0.6f, [](Take& take) { // bursts, and glitters down
        take.setRoom(0.8f);
        take.add(slid({190, 50, 0.22f, 0.3f}), {.loudness = 0.7f});
        take.add(blown({2200, 420, 0.3f, 0.03f, 1.8f}), {.loudness = 0.9f});
        for (const float side : {-0.6f, 0.6f})
            take.add(crackled({.from = 7500, .to = 2600, .seconds = 1, .count = 40, .chance = side > 0}),
                     {.at = 0.16f, .loudness = 1.2f, .side = side});
        // The crackle starts at 0.16 and lasts 1, so it is over before this cut.
        take.endAfter(1.4f);
    });
    play("country/country_technology_donate", 0.7f, [](Take& take) {
        coins(take, 0, 3, 0.07f, 6);
        // The last coin falls at 0.175, just before this knock.
        take.add(struck(Wood, 310, 1.4f), {.at = 0.2f, .loudness = 0.8f});
        flourish(take, 0.25f, {74});
    });
    play("country/country_technology_baoji", 0.9f, [](Take& take) { // several times as much
        take.add(instrument::deepDrum({62, 0.3f, 0.7f}), {.loudness = 0.3f});
        // Five notes, the most that any reward here gets, over a deep drum that comes 0.03
        // earlier.
        flourish(take, 0.03f, {67, 74, 79, 83, 86});
    });
});

} // namespace

} // namespace qv
