/*
 * Mixes mono sounds into a left and a right channel and a third one that feeds the echo, then
 * turns them into interleaved samples. `add` places the sounds. `loopAfter` folds what hangs over
 * the end of a loop back onto its beginning, so it has to follow the last `add`. `finish` applies
 * echo, brightness, cut, loudness, trimming and fade, in that order. The three channels share one
 * length, since one index serves them all.
 */
#include "art/sound/take.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr float full = 0.85f; // what is encoded may overshoot

/// The loudest tenth of a second, as the ear weighs it: it hardly hears what is deep.
float loudnessOf(const Samples& left, const Samples& right)
{
    const size_t window = samplesIn(0.1f);
    float loudest = 0, deep = 0;
    for (size_t start = 0; start < left.size(); start += window / 2) {
        float sum = 0;
        for (size_t i = start; i < std::min(start + window, left.size()); ++i) {
            const float both = (left[i] + right[i]) / 2;
            deep += (both - deep) * 0.03f;
            sum += (both - deep) * (both - deep);
        }
        loudest = std::max(loudest, sum);
    }
    return std::sqrt(loudest / static_cast<float>(window));
}

/// Rounds off what would be cut.
float softened(float sample)
{
    // Unchanged up to the knee, then bent towards `full`, which it does not pass: 1.0 becomes 0.55
    // + 0.3 * tanh(1.5), about 0.82.
    constexpr float knee = 0.55f;
    const float over = std::abs(sample) - knee;
    return over <= 0 ? sample : std::copysign(knee + (full - knee) * tanhf(over / (full - knee)), sample);
}

void brighten(Samples& sound, float more, bool loops)
{
    float low = 0, rest = 0;
    const auto bright = [&](float sample) {
        low += (sample - low) * 0.3f;
        const float high = sample - low;
        rest += (high - rest) * 0.3f;
        return high - rest;
    };
    // Run only to fill `low` and `rest`; the results are dropped.
    if (loops) // the end still sounds when the beginning returns
        for (size_t i = sound.size() - std::min<size_t>(sound.size(), 100); i < sound.size(); ++i)
            bright(sound[i]);
    for (float& sample : sound)
        sample += bright(sample) * more;
}

void cutSoftly(Samples& sound, size_t length)
{
    sound.resize(std::min(sound.size(), length));
    for (size_t i = length / 2; i < sound.size(); ++i) {
        // The fall starts at half of `length` and is squared: at three quarters `left` is 0.5 and
        // the gain 0.25.
        const float left = 2 * static_cast<float>(length - i) / static_cast<float>(length);
        sound[i] *= left * left;
    }
}

} // namespace

void Take::add(const Samples& sound, const Cue& cue)
{
    const size_t start = samplesIn(std::max(cue.at, 0.0f)), end = start + sound.size();
    if (ears_.left.size() < end)
        for (Samples* ear : {&ears_.left, &ears_.right, &ears_.echo})
            ear->resize(end);
    const float direct = cue.loudness * (1 - cue.distance);
    // The squares of both gains add up to that of `direct`, so a sound keeps its power wherever it
    // stands: in the middle each has 0.707 of it. `side` runs from -1, left, to 1.
    const float left = direct * std::sqrt((1 - cue.side) / 2), right = direct * std::sqrt((1 + cue.side) / 2);
    const float echo = cue.loudness * cue.distance;
    for (size_t i = 0; i < sound.size(); ++i) {
        ears_.left[start + i] += sound[i] * left;
        ears_.right[start + i] += sound[i] * right;
        ears_.echo[start + i] += sound[i] * echo;
    }
}

void Take::loopAfter(float seconds)
{
    loop_ = samplesIn(seconds);
    for (Samples* ear : {&ears_.left, &ears_.right, &ears_.echo}) {
        ear->resize(std::max(ear->size(), loop_));
        // With a loop of 1000 samples, sample 1250 is added to 250.
        for (size_t i = loop_; i < ear->size(); ++i)
            (*ear)[i % loop_] += (*ear)[i];
        ear->resize(loop_);
    }
}

/// Eight ways through the room that feed each other.
void Take::echo(Ears& ears, float seconds, bool loops)
{
    constexpr size_t ways = 8;
    // All are prime, so the ways seldom repeat at the same moment.
    constexpr std::array<size_t, ways> lengths{1103, 1327, 1559, 1801, 2053, 2311, 2593, 2879};
    std::array<Samples, ways> lines;
    std::array<size_t, ways> at{};
    std::array<float, ways> kept{}, dull{};
    for (size_t w = 0; w < ways; ++w) {
        lines[w].resize(lengths[w]);
        // The longer a way, the more it loses at each pass, so that all of them fade equally fast.
        kept[w] = exp2f(-10 * static_cast<float>(lengths[w]) / (seconds * soundRate)); // a thousandth is left
    }
    const auto step = [&](float in) {
        std::array<float, ways> out{};
        float sum = 0;
        for (size_t w = 0; w < ways; ++w) {
            dull[w] += (lines[w][at[w]] * kept[w] - dull[w]) * 0.6f; // walls swallow what is high
            out[w] = dull[w];
            sum += out[w];
        }
        for (size_t w = 0; w < ways; ++w) {
            // Mixes the ways without gaining or losing power: a lone 1 becomes 0.75 in its own way
            // and -0.25 in the seven others, and 0.5625 + 7 * 0.0625 = 1. Loss is left to `kept`
            // and `dull`.
            lines[w][at[w]] = out[w] - sum * 2 / ways + in;
            at[w] = at[w] + 1 == lengths[w] ? 0 : at[w] + 1;
        }
        return out;
    };
    if (loops) // the end still sounds when the beginning returns
        for (size_t i = ears.echo.size() - std::min(ears.echo.size(), samplesIn(seconds));
             i < ears.echo.size(); ++i)
            step(ears.echo[i]);
    for (size_t i = 0; i < ears.echo.size(); ++i) {
        const auto out = step(ears.echo[i]);
        ears.left[i] += (out[0] + out[2] - out[4] - out[6]) / 2;
        ears.right[i] += (out[1] + out[3] - out[5] - out[7]) / 2;
    }
}

std::vector<float> Take::finish()
{
    Ears ears = std::exchange(ears_, {});
    if (!loop_)
        for (Samples* ear : {&ears.left, &ears.right, &ears.echo})
            ear->resize(ear->size() + samplesIn(room_ * 0.7f));
    echo(ears, room_, loop_ > 0);
    for (Samples* ear : {&ears.left, &ears.right}) {
        if (brilliance_ > 0)
            brighten(*ear, brilliance_, loop_ > 0);
        if (end_ > 0)
            cutSoftly(*ear, end_);
    }
    constexpr float wanted = 0.15f; // so that a battle over its music is not cut off
    // Measured after echo, brightness and cut, so that those count too. The lower bound avoids
    // dividing by zero in a silent take.
    const float gain = wanted * loudness_ / std::max(loudnessOf(ears.left, ears.right), 1e-6f);
    size_t length = ears.left.size();
    constexpr float silence = 0.0015f;
    while (!loop_ && length > 0 && std::abs(ears.left[length - 1] + ears.right[length - 1]) * gain < silence)
        --length;
    std::vector<float> both;
    both.reserve(2 * length);
    const size_t fading = samplesIn(0.04f);
    for (size_t i = 0; i < length; ++i) {
        const size_t rest = length - 1 - i;
        // The last sample has `rest` 0 and so is silent, which keeps a trimmed ending from
        // clicking. A loop is not faded, as it has to join its beginning.
        const float fade =
            loop_ || rest >= fading ? 1 : static_cast<float>(rest) / static_cast<float>(fading);
        both.push_back(softened(ears.left[i] * gain) * fade);
        both.push_back(softened(ears.right[i] * gain) * fade);
    }
    return both;
}

} // namespace qv
