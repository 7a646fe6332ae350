/*
 * Turns a note's pitch, seconds, force and chance into samples, in one of three ways. Bowed, blown
 * and sung instruments describe a Tone, from which held makes two wave tables and mixes them under
 * a swelling and fading level. Plucked ones describe a String, which plucked sounds by sending one
 * pull round a loop that dulls it. The struck ones layer noises with scaled and together. An
 * instrument is thus little more than its numbers, while a change in held or plucked is heard in
 * all that use it.
 */
#include "art/sound/instruments.h"

#include "art/noise.h"
#include "art/sound/noises.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

constexpr float turn = 2 * std::numbers::pi_v<float>;

// Pitch counts half-tones, with 69 at 440 hertz, and twelve more double it: 81 gives 880, 57 gives
// 220.
float hertzOf(float pitch) { return 440 * exp2f((pitch - 69) / 12); }

/// Where its body makes a wind or bowed instrument louder.
struct Body {
    // The gain comes on top of 1: with 2.2 an overtone at `hertz` becomes 3.2 times as loud, and
    // one a full width away about 1.8 times. A width of 0 marks an unused place.
    float hertz, width, gain;
};

// The instruments name these fields in their order here, which the language demands. Attack and
// release are divisors and must be above 0, and there must be at least one player.
struct Tone {
    float slope;    // how fast its overtones fade
    float even = 1; // every second of them
    std::array<Body, 3> bodies{};
    float attack = 0.05f, release = 0.08f; // seconds
    int players = 1;
    float vibrato = 0; // half-tones
    float breath = 0;
    float puff = 0; // of air, or of the bow, before the tone stands
};

// A Cycle has one entry more, which closes the circle, so that reading between an entry and the
// next needs no special case at the end.
constexpr size_t cycle = 1024;
using Cycle = std::array<float, cycle + 1>;

/// One turn of the wave.
Cycle cycleOf(const Tone& tone, float hertz, float slope)
{
    Cycle wave{};
    float power = 0;
    // High notes get fewer overtones: at 440 hertz the 25th would reach 11000, so 24 remain. The
    // first one has to fit, or `power` stays 0 and there is nothing to divide by.
    for (int n = 1; n <= 48 && static_cast<float>(n) * hertz < 11000; ++n) {
        const auto nth = static_cast<float>(n);
        float loudness = powf(nth, -slope) * (n % 2 ? 1 : tone.even);
        for (const Body& body : tone.bodies)
            if (body.width > 0) {
                const float off = (nth * hertz - body.hertz) / body.width;
                loudness *= 1 + body.gain * expf(-off * off);
            }
        power += loudness * loudness;
        const float angle = turn * nth / cycle, c = cosf(angle), s = sinf(angle);
        // The start depends on the overtone alone, not on the slope, so the dark and the bright
        // wave of a note run in step and can be mixed without cancelling each other.
        const float start = turn * hashed(n, 3);
        float x = loudness * cosf(start), y = loudness * sinf(start);
        for (float& sample : wave) {
            sample += y;
            // Turns the point (x, y) by one angle, which saves a sine for each sample. The new x
            // must wait, since y still needs the old one.
            const float next = x * c - y * s;
            y = x * s + y * c;
            x = next;
        }
    }
    // Brings each wave to the same power, whatever its slope and bodies, so that mixing dark and
    // bright changes the colour more than the loudness.
    for (float& sample : wave)
        sample /= std::sqrt(power);
    return wave;
}

/// Bowed or blown.
Samples held(const Tone& tone, const Note& note)
{
    const float hertz = hertzOf(note.pitch);
    const Cycle dark = cycleOf(tone, hertz, tone.slope + 1), bright = cycleOf(tone, hertz, tone.slope);
    Samples sound(samplesIn(note.seconds + tone.release * 5));
    // Pitch and level need costly functions, so they are worked out once in 64 samples; between
    // them the level moves on by `rise`.
    constexpr size_t slice = 64;
    const auto levelAt = [&](float time) {
        const float up = std::min(time / tone.attack, 1.0f), after = std::max(time - note.seconds, 0.0f);
        // A long note sinks to three quarters of its level, over its own length but never in less
        // than a second.
        const float tired = 1 - 0.25f * std::min(time / std::max(note.seconds, 1.0f), 1.0f);
        // After five releases the exponential fade is still at about 0.7 percent; this brings it
        // down to 0, so the sound does not end with a click.
        const float end = std::clamp((note.seconds + tone.release * 5 - time) / tone.release, 0.0f, 1.0f);
        return up * up * (3 - 2 * up) * tired * expf(-after / tone.release) * end;
    };
    for (int player = 0; player < tone.players; ++player) {
        // Several players are up to a tenth of a half-tone off, and each starts 0.02 seconds after
        // the one before. A single player is exact.
        const float off = tone.players > 1 ? 0.2f * (hashed(player, note.chance, 1) - 0.5f) : 0;
        const float wobble = turn * hashed(player, note.chance, 2), late = 0.02f * static_cast<float>(player);
        float phase = cycle * hashed(player, note.chance, 4), step = 0, level = 0, rise = 0, shine = 0;
        for (size_t i = 0; i < sound.size(); ++i) {
            if (i % slice == 0) {
                const float time = static_cast<float>(i) / soundRate;
                const float vibrato = tone.vibrato * std::clamp((time - 0.15f) * 2, 0.0f, 1.0f) *
                                      sinf(wobble + turn * (5.1f + 0.3f * static_cast<float>(player)) * time);
                step = hertz * exp2f((off + vibrato) / 12) * cycle / soundRate;
                level = levelAt(time - late);
                // Before a player's start the time is negative, and levelAt would square it into a
                // level above 0.
                if (time < late)
                    level = 0;
                const float next = std::max(time + slice / soundRate - late, 0.0f);
                rise = (levelAt(next) - level) / slice;
                // Force and level together choose the colour: at force 1 and full level only the
                // bright wave is heard, at force 0 only the dark one. A note so brightens as it
                // swells.
                shine = note.force * (0.4f + 0.6f * level) * (1 + vibrato);
            }
            const auto index = static_cast<size_t>(phase);
            const float part = phase - static_cast<float>(index);
            const float soft = dark[index] + (dark[index + 1] - dark[index]) * part,
                        hard = bright[index] + (bright[index + 1] - bright[index]) * part;
            sound[i] += (soft + (hard - soft) * shine) * level;
            level += rise;
            phase += step;
            if (phase >= cycle)
                phase -= cycle;
        }
    }
    // Players out of step add up like the root of their number, so this keeps five about as loud
    // as one. Even at force 0 a note keeps 0.3 of its loudness.
    const float share = (0.3f + 0.7f * note.force) / std::sqrt(static_cast<float>(tone.players));
    for (float& sample : sound)
        sample *= share;
    // Air longer than the note is cut, so it never lengthens the sound. Instruments without breath
    // or puff skip the work.
    const auto blow = [&](float loudness, const Gust& gust) {
        if (loudness == 0)
            return;
        const Samples air = blown(gust);
        for (size_t i = 0; i < std::min(air.size(), sound.size()); ++i)
            sound[i] += air[i] * loudness;
    };
    blow(tone.breath, {hertz, hertz * 1.01f, note.seconds + 0.05f, 0.1f, 0.3f});
    blow(tone.puff * note.force, {hertz * 3, hertz * 2, 0.04f + tone.attack, 0.3f, 1.2f});
    return sound;
}

struct String {
    float seconds; // until a thousandth is left, at 220 Hz
    float nail;    // 0: a soft finger, 1: a hard nail
    float dull;    // how fast its overtones fade
};

/// A wave that runs along the string and back, and loses a little each time.
Samples plucked(const String& string, const Note& note)
{
    // The loop must take one period in all. Mixing each sample with the one before delays the wave
    // by about `dull` samples, so the line is that much shorter.
    const float hertz = hertzOf(note.pitch), length = soundRate / hertz - string.dull;
    // Taking 0.3 off first leaves a rest between 0.3 and 1.3 samples, which the filter in the loop
    // makes up. Length 100.5 gives whole 100, rest 0.5 and tuning 0.33; length 100.2 gives 99, 1.2
    // and -0.09. Without it high notes would be out of tune.
    const auto whole = static_cast<size_t>(length - 0.3f);
    const float rest = length - static_cast<float>(whole), tuning = (1 - rest) / (1 + rest);
    const float seconds = string.seconds * powf(220 / hertz, 0.6f);
    // 2 to the power of -10 is about a thousandth, spread over all rounds: 220 hertz for 3.2
    // seconds makes 704 rounds, each keeping 0.990.
    const float kept = exp2f(-10 / (hertz * seconds));

    Samples line(whole);
    float mean = 0, soft = 0;
    // A harder nail or more force lets the pull through with sharper edges, and so with more
    // overtones. `place` is where along the string it is pulled.
    const float finger = 0.05f + 0.6f * (string.nail * 0.5f + note.force * 0.5f), place = 0.22f;
    for (int round = 0; round < 2; ++round) // the second begins as the first ended
        for (size_t i = 0; i < whole; ++i) {
            const float at = static_cast<float>(i) / static_cast<float>(whole);
            const float pulled = (at < place ? 1 - place : -place) +
                                 0.25f * (hashed(static_cast<int>(i), note.chance, 6) - 0.5f);
            soft += (pulled - soft) * finger;
            line[i] = soft;
        }
    for (const float value : line)
        mean += value / static_cast<float>(whole);

    Samples sound(samplesIn(std::min(seconds * 0.8f, note.seconds + 2.5f)));
    const size_t damped = samplesIn(note.seconds + 0.8f); // another hand may need the string
    float before = 0, passedIn = 0, passedOut = 0, damping = 1;
    size_t at = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        // The mean is taken off during the first round only, since what is written back is already
        // free of it. Left in, it would go round as a slow thump.
        const float out = line[at] - (i < whole ? mean : 0);
        sound[i] = out * damping;
        const float duller = (out * (1 - string.dull) + before * string.dull) * kept;
        before = out;
        // Needs the previous `passedIn`, so that one may be replaced only afterwards.
        passedOut = tuning * (duller - passedOut) + passedIn;
        passedIn = duller;
        line[at] = passedOut;
        at = at + 1 == whole ? 0 : at + 1;
        if (i > damped)
            damping *= 0.99993f;
    }
    // The string may still sound when its time is up, so the last 0.05 seconds fade, the final
    // sample to 0. A shorter sound fades over its whole length.
    const size_t fade = std::min(samplesIn(0.05f), sound.size());
    for (size_t i = 0; i < fade; ++i)
        sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
    for (float& sample : sound)
        sample *= 1.6f * (0.3f + 0.7f * note.force);
    return sound;
}

Samples scaled(Samples sound, float loudness)
{
    for (float& sample : sound)
        sample *= loudness;
    return sound;
}

// The result is as long as the longer of the two, and nothing is turned down, so callers scale the
// parts or the sum.
Samples together(Samples one, const Samples& other)
{
    one.resize(std::max(one.size(), other.size()));
    for (size_t i = 0; i < other.size(); ++i)
        one[i] += other[i];
    return one;
}

} // namespace

namespace instrument
{

Samples harp(const Note& note) { return plucked({3.2f, 0.15f, 0.3f}, note); }
Samples lute(const Note& note) { return plucked({1.5f, 0.6f, 0.25f}, note); }

Samples bass(const Note& note)
{
    // The thump stays at 110 hertz whatever the pitch, as a body does not change with the note.
    return together(
        plucked({2.2f, 0.05f, 0.45f}, note),
        scaled(struck(Thing::Skin, 110, 0.35f), 0.35f * note.force)); // the finger, and a large body
}

Samples flute(const Note& note)
{
    return held(
        {.slope = 1.9f, .attack = 0.07f, .release = 0.07f, .vibrato = 0.14f, .breath = 0.05f, .puff = 0.15f},
        note);
}

Samples whistle(const Note& note)
{
    return held(
        {.slope = 1.5f, .attack = 0.025f, .release = 0.04f, .vibrato = 0.08f, .breath = 0.06f, .puff = 0.4f},
        note);
}

Samples oboe(const Note& note)
{
    return held({.slope = 1.15f,
                 .bodies = {{{1100, 450, 2.2f}, {2700, 600, 0.8f}}},
                 .attack = 0.05f,
                 .release = 0.06f,
                 .vibrato = 0.1f,
                 .puff = 0.12f},
                note);
}

Samples clarinet(const Note& note)
{
    // With `even` at 0.12 almost only the odd overtones are left, which gives the hollow sound.
    return held(
        {.slope = 1.1f, .even = 0.12f, .attack = 0.05f, .release = 0.06f, .breath = 0.02f, .puff = 0.12f},
        note);
}

Samples horn(const Note& note)
{
    return held({.slope = 1.1f,
                 .bodies = {{{420, 350, 1.8f}, {900, 400, 0.6f}}},
                 .attack = 0.07f,
                 .release = 0.09f,
                 .vibrato = 0.04f,
                 .puff = 0.15f},
                note);
}

Samples trumpet(const Note& note)
{
    return held({.slope = 0.75f,
                 .bodies = {{{1250, 500, 1.6f}, {2500, 700, 1.1f}}},
                 .attack = 0.03f,
                 .release = 0.06f,
                 .vibrato = 0.06f,
                 .puff = 0.25f},
                note);
}

Samples strings(const Note& note)
{
    return held({.slope = 1.25f,
                 .bodies = {{{300, 140, 0.8f}, {480, 200, 0.6f}, {2600, 900, 0.5f}}},
                 .attack = 0.16f,
                 .release = 0.2f,
                 .players = 5,
                 .vibrato = 0.12f},
                note);
}

Samples cello(const Note& note)
{
    return held({.slope = 1.15f,
                 .bodies = {{{230, 120, 0.9f}, {600, 250, 0.7f}, {1500, 500, 0.4f}}},
                 .attack = 0.08f,
                 .release = 0.12f,
                 .vibrato = 0.16f},
                note);
}

Samples fiddle(const Note& note)
{
    return held({.slope = 0.95f,
                 .bodies = {{{470, 180, 0.8f}, {1100, 350, 0.5f}, {2900, 800, 0.9f}}},
                 .attack = 0.035f,
                 .release = 0.06f,
                 .vibrato = 0.12f,
                 .breath = 0.03f,
                 .puff = 0.35f},
                note);
}

Samples choir(const Note& note)
{
    // The bodies stay at their hertz while the pitch moves, so each note is sung on the same
    // vowel.
    return held({.slope = 1.2f,
                 .bodies = {{{680, 160, 3}, {1120, 200, 1.6f}, {2700, 400, 0.6f}}},
                 .attack = 0.22f,
                 .release = 0.22f,
                 .players = 5,
                 .vibrato = 0.18f,
                 .breath = 0.02f},
                note);
}

Samples chimes(const Note& note)
{
    return scaled(struck(Thing::Glass, hertzOf(note.pitch), std::clamp(0.4f + note.seconds, 0.5f, 1.5f)),
                  0.5f * note.force);
}

Samples glockenspiel(const Note& note)
{
    // The ring is twice the note's length within limits: 0.1 seconds gives 0.2, and all from 0.75
    // up give 1.5.
    const float hertz = hertzOf(note.pitch), ring = std::clamp(note.seconds * 2, 0.2f, 1.5f);
    const Samples bars = together(struck(Thing::Glass, hertz, ring), // two of one pitch are never quite alike
                                  scaled(struck(Thing::Glass, hertz * 1.003f, ring * 0.8f), 0.6f));
    return scaled(together(bars, scaled(struck(Thing::Wood, 2100, 0.3f), 0.5f)),
                  0.4f * note.force); // the mallet
}

Samples bell(const Note& note)
{
    return scaled(struck(Thing::Bell, hertzOf(note.pitch), 1.3f), 0.5f * note.force);
}

Samples drum(const Note& note)
{
    // Pitch 60 is the drum's own 105 hertz, and 72 would be 210. The length of the note is not
    // used.
    const float hertz = 105 * exp2f((note.pitch - 60) / 12);
    return scaled(struck(Thing::Skin, hertz, 1, note.chance + 1), 0.9f * note.force);
}

Samples deepDrum(const Note& note)
{
    // Only the skin follows the pitch; the slide under it always falls from 120 to 48.
    return scaled(together(struck(Thing::Skin, 62 * exp2f((note.pitch - 60) / 12), 1.8f, note.chance + 1),
                           scaled(slid({120, 48, 0.35f}), 0.9f)),
                  1.2f * note.force);
}

Samples snare(const Note& note)
{
    const Samples wires =
        together(blown({5200, 4600, 0.13f, 0.02f, 1.2f}), blown({2300, 2000, 0.1f, 0.02f, 1.2f}));
    return scaled(
        together(scaled(struck(Thing::Skin, 185, 0.4f, note.chance + 1), 0.4f), scaled(wires, 1.2f)),
        0.5f * note.force);
}

Samples shaker(const Note& note)
{
    // Pitch, length and chance play no part, so shakes differ only in force.
    return scaled(blown({7000, 8500, 0.09f, 0.35f, 0.7f}), 0.25f * note.force);
}

Samples tambourine(const Note& note)
{
    const Samples jingles =
        together(scaled(clashed(4200, note.chance), 0.5f),
                 crackled({.from = 6000, .to = 11000, .seconds = 0.16f, .count = 16, .chance = note.chance}));
    return scaled(together(jingles, scaled(struck(Thing::Skin, 260, 0.3f), 0.4f)), 0.3f * note.force);
}

} // namespace instrument

} // namespace qv
