/*
 * Computes noises sample by sample, without recordings. Blows, clashes and crackles are sums of
 * fading tones; gusts are hiss sent through narrow filters; slides are a gliding wave; calls are
 * pulses of a throat shaped by four filters. Chance comes from hashes of a number and a seed, so
 * the same arguments give the same sound again. Nothing is kept between calls.
 */
#include "art/sound/noises.h"

#include "art/noise.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <span>

namespace qv
{

namespace
{

constexpr float turn = 2 * std::numbers::pi_v<float>;

float hiss(size_t i, int chance) { return hashed(static_cast<int>(i), chance, 71) * 2 - 1; }

/// Lets pass what lies around a height.
class Band
{
public:
    // The tangent grows without bound at half the sound rate, so the height is capped; this needs
    // a rate above 36000. What the filter remembers is left alone, so it can be retuned amid a
    // sound without a click.
    void tune(float hertz, float width)
    {
        g_ = tanf(turn / 2 * std::min(hertz, 18000.0f) / soundRate);
        k_ = width;
        a_ = 1 / (1 + g_ * (g_ + k_));
    }
    float pass(float in)
    {
        // Both results need the old memories, so these are renewed only afterwards. Multiplying by
        // the width gives a tone at the tuned height a strength of 1, however narrow the band.
        const float band = a_ * (g_ * (in - low_) + band_), low = low_ + g_ * band;
        band_ = 2 * band - band_;
        low_ = 2 * low - low_;
        return band * k_;
    }

private:
    float g_ = 0, k_ = 1, a_ = 1, band_ = 0, low_ = 0;
};

constexpr size_t slice = 32; // samples between two looks at what moves slowly

float between(float from, float to, float part) { return from + (to - from) * part; }
// Moves by equal ratios, as the ear hears pitch: halfway from 100 to 400 is 200. Both ends must be
// above zero.
float glide(float from, float to, float part) { return from * powf(to / from, part); }

/// One of the tones of a thing that was struck.
struct Ringing {
    float ratio; // to its deepest tone
    float loudness;
    float seconds; // until a third is left
};

std::span<const Ringing> ringingsOf(Thing thing)
{
    // The tables are static because the returned span only points to them.
    static constexpr Ringing wood[] = {
        {1, 1, 0.055f}, {2.57f, 0.5f, 0.035f}, {4.9f, 0.3f, 0.02f}, {7.2f, 0.15f, 0.01f}};
    static constexpr Ringing stone[] = {
        {1, 1, 0.03f}, {1.71f, 0.8f, 0.025f}, {2.63f, 0.6f, 0.02f}, {3.94f, 0.5f, 0.015f}};
    static constexpr Ringing skin[] = {
        {1, 1, 0.16f}, {1.59f, 0.6f, 0.1f}, {2.14f, 0.4f, 0.07f}, {2.65f, 0.25f, 0.05f}};
    static constexpr Ringing iron[] = {{1, 1, 0.35f},        {2.32f, 0.7f, 0.28f}, {3.85f, 0.55f, 0.2f},
                                       {5.13f, 0.4f, 0.15f}, {6.71f, 0.3f, 0.1f},  {8.9f, 0.2f, 0.06f}};
    static constexpr Ringing coin[] = {
        {1, 1, 0.11f}, {1.43f, 0.8f, 0.1f}, {2.18f, 0.5f, 0.07f}, {2.95f, 0.35f, 0.05f}};
    static constexpr Ringing glass[] = {{1, 1, 0.4f}, {2.76f, 0.3f, 0.18f}, {5.4f, 0.14f, 0.08f}};
    // The bell also hums below the height asked for: struck at 400, it has a tone at 200.
    static constexpr Ringing bell[] = {{0.5f, 0.5f, 1.1f},  {1, 1, 0.9f},        {1.19f, 0.45f, 0.6f},
                                       {1.5f, 0.3f, 0.5f},  {2, 0.6f, 0.45f},    {2.51f, 0.25f, 0.3f},
                                       {3.01f, 0.2f, 0.2f}, {4.1f, 0.15f, 0.12f}};
    // The order must be that of the values of Thing, which serve as index.
    const std::span<const Ringing> all[] = {wood, stone, skin, iron, coin, glass, bell};
    return all[static_cast<size_t>(thing)];
}

/// Adds a tone that rings out. `seconds`: until a third is left.
void ring(std::span<float> sound, float hertz, float loudness, float seconds)
{
    // A point circles and shrinks with each sample, which spares a sine per sample. After the
    // given seconds 1/e, about 0.37, is left. It starts at height zero, so the tone begins without
    // a click.
    const float fade = expf(-1 / (seconds * soundRate)), angle = turn * hertz / soundRate;
    const float c = cosf(angle) * fade, s = sinf(angle) * fade;
    float x = loudness, y = 0;
    for (float& sample : sound) {
        sample += y;
        // The old x is still needed for y, so the new one waits here.
        const float next = x * c - y * s;
        y = x * s + y * c;
        x = next;
    }
}

/// What strikes makes a sound of its own.
void touch(Samples& sound, float seconds, float loudness, int chance)
{
    const size_t length = std::min(sound.size(), samplesIn(seconds));
    for (size_t i = 0; i < length; ++i)
        sound[i] += loudness * hiss(i, chance) * static_cast<float>(length - i) / static_cast<float>(length);
}

} // namespace

Samples struck(Thing thing, float hertz, float longer, int chance)
{
    const std::span<const Ringing> ringings = ringingsOf(thing);
    float longest = 0;
    for (const Ringing& ringing : ringings)
        longest = std::max(longest, ringing.seconds);
    // After seven times its fading time a tone is down to about a thousandth, so the cut is not
    // heard. Stone, with 0.03 seconds, gets 0.21.
    Samples sound(samplesIn(longest * longer * 7));
    int number = 0;
    for (const Ringing& ringing : ringings) {
        // Without chance the tones are exact; otherwise each is shifted by up to 3 percent, so
        // that blows differ.
        const float other = chance ? 0.97f + 0.06f * hashed(number++, chance) : 1;
        const float tone = hertz * ringing.ratio * other;
        // Tones above half the sound rate would fold back as false low ones. Iron at 2500 loses
        // its highest, 8.9 * 2500 = 22250.
        if (tone > 18000)
            continue;
        ring(sound, tone, ringing.loudness, ringing.seconds * longer);
    }
    touch(sound, 0.006f, 0.4f, chance);
    return sound;
}

Samples clashed(float hertz, int chance)
{
    constexpr int tones = 34;
    constexpr float seconds = 0.075f;
    Samples sound(samplesIn(seconds * 6));
    for (int tone = 0; tone < tones; ++tone) {
        // Each tone falls at random within its own slot, so the range up to 7.5 times the height
        // is filled without gaps or a clear pitch.
        const float part = (static_cast<float>(tone) + hashed(tone, chance, 21)) / tones;
        const float loudness = (0.4f + 0.6f * hashed(tone, chance, 22)) * (1 - 0.5f * part);
        // Some begin upwards and some downwards, or they would all meet in one click.
        ring(sound, std::min(hertz * (1 + 6.5f * part), 16000.0f), loudness * (tone % 2 ? 0.3f : -0.3f),
             seconds * (1.2f - 0.7f * part));
    }
    touch(sound, 0.012f, 1, chance);
    return sound;
}

Samples crackled(const Cracks& cracks)
{
    constexpr float seconds = 0.004f;
    Samples sound(samplesIn(cracks.seconds));
    // A crack is never longer than the sound, so the subtraction below can't drop under zero and
    // even the last crack fits.
    const size_t length = std::min(samplesIn(seconds * 6), sound.size());
    for (int crack = 0; crack < cracks.count; ++crack) {
        // The strength is squared below, so weak cracks outnumber strong ones: 0.5 gives 0.1 + 0.9
        // * 0.25 = 0.325.
        const float at = hashed(crack, cracks.chance, 31), strength = hashed(crack, cracks.chance, 32);
        const auto start = static_cast<size_t>(at * static_cast<float>(sound.size() - length));
        ring(std::span(sound).subspan(start, length),
             glide(cracks.from, cracks.to, hashed(crack, cracks.chance, 33)),
             0.1f + 0.9f * strength * strength, seconds);
    }
    return sound;
}

Samples blown(const Gust& gust)
{
    Samples sound(samplesIn(gust.seconds));
    Band first, second;
    float level = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        if (i % slice == 0) {
            const float part = static_cast<float>(i) / static_cast<float>(sound.size());
            const float hertz = glide(gust.from, gust.to, part);
            first.tune(hertz, gust.width);
            second.tune(hertz, gust.width);
            // The swell must lie strictly between 0 and 1, since both sides divide by it. With
            // 0.25 the gust is full after a quarter and, squared, down to a quarter at part 0.625.
            const float up = std::min(part / gust.swell, 1.0f),
                        down = std::clamp((1 - part) / (1 - gust.swell), 0.0f, 1.0f);
            // A narrow or low band lets less hiss through; the root evens that out.
            level = up * up * down * down / std::sqrt(gust.width * hertz / soundRate);
        }
        sound[i] = second.pass(first.pass(hiss(i, static_cast<int>(gust.from)))) * level * 0.35f;
    }
    return sound;
}

Samples slid(const Slide& slide)
{
    Samples sound(samplesIn(slide.seconds));
    float phase = 0, step = 0, level = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        if (i % slice == 0) {
            const float part = static_cast<float>(i) / static_cast<float>(sound.size());
            step = turn * glide(slide.from, slide.to, part) / soundRate;
            // Renewed every 32 samples, the start climbs in steps of 0, 0.5 and 1, which softens
            // the attack.
            level = (1 - part) * (1 - part) * std::min(static_cast<float>(i) / 64, 1.0f);
        }
        // Adding up steps keeps the wave unbroken while the pitch glides. The overtones are whole
        // multiples, so going back by a full turn leaves no seam.
        phase = phase + step > turn ? phase + step - turn : phase + step;
        sound[i] = level * (sinf(phase) + slide.edge * (0.5f * sinf(2 * phase) + 0.3f * sinf(3 * phase)));
    }
    return sound;
}

Samples called(const Call& call)
{
    struct Vowel {
        char name;
        std::array<float, 4> bands; // hertz
    };
    constexpr Vowel vowels[] = {{'a', {730, 1190, 2500, 3400}},
                                {'e', {480, 1850, 2550, 3400}},
                                {'i', {290, 2250, 2950, 3500}},
                                {'o', {500, 880, 2450, 3300}},
                                {'u', {320, 780, 2250, 3200}}};
    constexpr std::array<float, 4> loudness{1, 1.1f, 1.3f, 0.9f};
    // The letter must be one of the five above, since the result of the search is used directly.
    const auto vowel = [&](char name) {
        return std::find_if(std::begin(vowels), std::end(vowels),
                            [&](const Vowel& v) { return v.name == name; })
            ->bands;
    };
    const auto first = vowel(call.first), last = vowel(call.last);

    Samples sound(samplesIn(call.seconds));
    std::array<Band, 4> mouth;
    // The loudest starts just above zero, so that a silent sound can still be divided by it.
    float phase = 0, growl = 0, step = 0, level = 0, throat = 0, loudest = 1e-6f;
    for (size_t i = 0; i < sound.size(); ++i) {
        if (i % slice == 0) {
            const float part = static_cast<float>(i) / static_cast<float>(sound.size());
            const float hertz = part < 0.33f ? glide(call.from, call.top, part / 0.33f)
                                             : glide(call.top, call.to, (part - 0.33f) / 0.67f);
            const float shiver = noise(static_cast<float>(i) / 900, 0, static_cast<int>(call.from)) - 0.5f;
            step = hertz * (1 + shiver * (0.03f + 0.2f * call.rough)) / soundRate;
            // A larger size lowers all four bands, as a larger mouth does: size 2 brings the 730
            // of an a down to 365.
            for (size_t m = 0; m < mouth.size(); ++m)
                mouth[m].tune(between(first[m], last[m], part) / call.size, m == 0 ? 0.16f : 0.1f);
            level = std::min(part / 0.08f, 1.0f) * std::min((1 - part) / 0.45f, 1.0f);
        }
        phase += step;
        phase -= floorf(phase);
        // It runs at half the speed of the phase, so roughness weakens every other opening of the
        // throat and growls an octave below.
        growl += step / 2;
        growl -= floorf(growl);
        // The throat opens for a part of each turn; breath goes with it.
        const float open = phase < 0.6f ? phase * phase * (0.6f - phase) * 12 : 0;
        const float rough = 1 - call.rough * (growl < 0.5f ? 0.7f : 0);
        const float air = open * rough + hiss(i, 5) * (0.03f + 0.1f * call.rough) * (0.3f + open);
        // Only the change of the air is passed on, which brightens the voice.
        const float pushed = air - throat;
        throat = air;
        float sum = 0;
        // Neighbouring bands take opposite signs, or they would cancel each other between their
        // peaks.
        for (size_t m = 0; m < mouth.size(); ++m)
            sum += mouth[m].pass(pushed) * loudness[m] * (m % 2 ? -1.0f : 1.0f);
        sound[i] = sum * level;
        loudest = std::max(loudest, std::abs(sound[i]));
    }
    for (float& sample : sound) // each throat gives what it has
        sample /= loudest;
    return sound;
}

} // namespace qv
