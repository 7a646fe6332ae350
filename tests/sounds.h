/*
 * Builds a WAV in memory: a 44-byte header, then a square wave.
 */
#pragma once

#include <cstdint>
#include <string>

namespace qv
{

/// A sound file: a tone of that length, mono, 8 bits, 8,000 samples a second.
inline std::string wavFile(double seconds)
{
    // Lowest byte first: 8000 in 4 bytes becomes 40 1F 00 00.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8)
            text += static_cast<char>(value & 0xFF);
        return text;
    };
    std::string samples(static_cast<size_t>(seconds * 8000), '\0');
    // A period of 16 samples gives 500 Hz; read as unsigned bytes, the levels are 64 and 192,
    // evenly about 128.
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = i % 16 < 8 ? 64 : -64;
    const auto size = static_cast<uint32_t>(samples.size());
    // 36 is the header less its first 8 bytes.
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(size, 4) +
           samples;
}

} // namespace qv
