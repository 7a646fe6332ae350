/*
 * Tests sounds in two ways: finished files from the art folder are decoded and measured, while
 * instruments and written music are run directly in memory. `Played` opens a file and hands out
 * stretches of it as samples, which the free functions reduce to one number each, such as the
 * loudest sample or the share of high tones. The files and the manifest that lists them have to be
 * there before the first two tests run.
 */
#include "art/sound/instruments.h"
#include "art/sound/score.h"
#include "base/places.h"
#include "base/text.h"
#include "base/value.h"

#include <doctest/doctest.h>

#include <cmath>
#include <fstream>
#include <numbers>
#include <numeric>
#include <sstream>
#include <utility>

#include <vorbis/vorbisfile.h>

using namespace qv;

namespace
{

/// A made sound, its left side.
class Played
{
public:
    explicit Played(const std::string& name)
    {
        // Ends the test case on failure, so nothing reads from a file that did not open.
        REQUIRE(ov_fopen(concat(artFolder(), "/sound/", name, ".ogg").c_str(), &file_) == 0);
        seconds = ov_time_total(&file_, -1);
    }
    ~Played() { ov_clear(&file_); }

    Samples listen(double from, float length)
    {
        Samples heard;
        ov_time_seek(&file_, from);
        float** sides = nullptr;
        int stream = 0;
        // Whole blocks are added, so more than `length` may come back, and less where the file
        // ends. A negative count is an error and stops the loop too.
        for (long count = 1; count > 0 && heard.size() < samplesIn(length);) {
            count = ov_read_float(&file_, &sides, 4096, &stream);
            heard.insert(heard.end(), sides[0], sides[0] + std::max(count, 0L));
        }
        return heard;
    }

    double seconds;

private:
    OggVorbis_File file_{};
};

float loudest(const Samples& sound)
{
    float most = 0;
    for (const float sample : sound)
        most = std::max(most, std::abs(sample));
    return most;
}

/// How strongly this tone sounds.
float strength(const Samples& sound, float hertz)
{
    // The sound has to be at least 24000 samples long. The first 4000 are left out, so its onset
    // does not count.
    const size_t start = 4000, count = 20000;
    double across = 0, up = 0;
    for (size_t i = 0; i < count; ++i) {
        const double angle = 2 * std::numbers::pi * hertz * static_cast<double>(i) / soundRate;
        // Measured against a cosine and a sine at once, so the result does not depend on the phase
        // of the tone.
        across += sound[start + i] * std::cos(angle);
        up += sound[start + i] * std::sin(angle);
    }
    return static_cast<float>(std::hypot(across, up));
}

/// The share of its power that lies above this height.
float shareAbove(Samples sound, float hertz)
{
    // Called once before the filter and once after it; `sound` is a copy and is filtered in place.
    const auto power = [&] { return std::inner_product(sound.begin(), sound.end(), sound.begin(), 0.0f); };
    const float all = power(), angle = 2 * std::numbers::pi_v<float> * hertz / soundRate;
    const float c = std::cos(angle), damping = std::sin(angle) * 0.7071f;
    float in1 = 0, in2 = 0, out1 = 0, out2 = 0;
    for (float& sample : sound) { // a high-pass of the second order
        const float out =
            ((1 + c) / 2 * (sample - 2 * in1 + in2) + 2 * c * out1 - (1 - damping) * out2) / (1 + damping);
        in2 = std::exchange(in1, sample);
        out2 = std::exchange(out1, out);
        sample = out;
    }
    return power() / all;
}

} // namespace

TEST_CASE("every made sound can be heard, is not cut off, and music returns to its beginning unnoticed")
{
    std::stringstream text;
    text << std::ifstream(artFolder() + "/manifest.json").rdbuf();
    const Value manifest = parseJson(text.str()).valueOr({});
    // Without this, a manifest that could not be read would be an empty list, and the loop would
    // pass with nothing checked.
    REQUIRE(manifest["sounds"].items().size() > 100);
    for (const Value& name : manifest["sounds"].items()) {
        CAPTURE(name.toText());
        Played played(name.toText());
        // The ending asks for a whole second from half a second before the end, so that it reaches
        // the very last sample.
        const Samples beginning = played.listen(0, 3),
                      end = played.listen(std::max(played.seconds - 0.5, 0.0), 1);
        CHECK(loudest(beginning) > 0.05f);
        CHECK(loudest(beginning) < 1);
        if (name.toText().starts_with("soldier/"))
            CHECK(played.seconds < 0.8); // dozens sound at once
        // What is shorter than half a minute is held to be an effect and must end in near silence.
        // Anything longer is treated as music that loops.
        if (played.seconds < 30) {
            CHECK(std::abs(end.back()) < 0.01f);
            continue;
        }
        float usual = 0; // from one sample to the next
        for (size_t i = 1; i < end.size(); ++i)
            usual = std::max(usual, std::abs(end[i] - end[i - 1]));
        // The step from the last sample back to the first must stay below one and a half times the
        // largest step within the ending.
        CHECK(std::abs(beginning.front() - end.back()) < 1.5f * usual);
    }
}

TEST_CASE("a phone, which plays nothing deep, keeps enough of sounds that are deep by nature")
{
    const std::tuple<const char*, float, float> cases[] = {{"hero/move/41001_move", 500, 0.25f},
                                                           {"item/skill/31008_voice", 500, 0.25f},
                                                           {"soldier/attack/20009_voice", 500, 0.25f},
                                                           {"battle_start", 500, 0.25f},
                                                           {"build_can_not_down", 500, 0.25f},
                                                           {"click", 4000, 0.06f},
                                                           {"back", 4000, 0.12f},
                                                           {"home", 4000, 0.008f}};
    for (const auto& [name, hertz, least] : cases) {
        CAPTURE(name);
        Played played(name);
        CHECK(shareAbove(played.listen(played.seconds > 30 ? 40 : 0, 2), hertz) > least);
    }
}

TEST_CASE("instruments are in tune")
{
    for (const Instrument play :
         {instrument::harp, instrument::lute, instrument::bass, instrument::flute, instrument::oboe,
          instrument::clarinet, instrument::horn, instrument::chimes, instrument::trumpet,
          instrument::whistle, instrument::fiddle, instrument::glockenspiel})
        for (const float pitch : {45.0f, 62.0f, 79.0f}) {
            CAPTURE(pitch);
            const Samples note = play({pitch, 1.2f});
            // Pitch 69 is 440 Hz and 12 steps double it: 45 is two octaves down, at 110 Hz.
            const float hertz = 440 * std::exp2((pitch - 69) / 12), most = strength(note, hertz);
            CHECK(most > strength(note, hertz * 1.015f)); // a quarter of a half-tone
            CHECK(most > strength(note, hertz / 1.015f));
        }
}

TEST_CASE("a slip in written music is reported")
{
    // The second has 3 + 5 eighths, which fill the 8 of its section, so it passes the count and
    // fails only at the bar line after 3.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"G", "g4 - - - | d5 - - -", "4 eighths are needed"},
        {"G | C", "g4 - - | c5 - - - -", "a bar that is not full"},
        {"G | C", "g4 - - - | d5 - - -", "bar 2 begins beside its chord"},
        {"G | C", "g4 - - - | h5 - - -", "no note: h5"},
    };
    for (const auto& [chords, notes, fault] : cases) {
        CAPTURE(fault);
        Take take;
        Score score(take, 120, 4);
        score.section(chords);
        // Stays empty if nothing is thrown, and then the check below fails.
        std::string told;
        try {
            score.melody(instrument::flute, notes);
        } catch (const std::exception& error) {
            told = error.what();
        }
        CHECK(told.find(fault) != told.npos);
    }
}
