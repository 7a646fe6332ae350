#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>

namespace qv
{

struct Bitmap;
class Gpu;
struct GpuTexture;
class PixelMask;
class ReadAhead;
class RecentImages;

/// Pixels that a canvas draws. They are read, and go to the graphics driver, when they are drawn first:
/// runs without a picture pay for none. After the driver lost them they go there again.
class Texture
{
public:
    /// Four bytes for each pixel (red, green, blue, alpha; premultiplied), or one that says how much of the
    /// quad's colour shows: glyphs. Coarse: given as Color, but the driver keeps only two bytes, with fewer
    /// shades and no alpha.
    enum class Kind { Color, Coarse, Mask };

    /// A PNG or JPG file. A broken one is logged once and drawn as a plain tone.
    explicit Texture(std::filesystem::path file, Kind kind = Kind::Color);
    /// For the program to paint; clear at first.
    Texture(int width, int height, Kind kind);
    ~Texture();

    /// Replaces a part, also while a frame is drawn: what that has drawn of it before keeps its looks, unless
    /// it was clear. Rows from the top, without gaps between them.
    void paint(int x, int y, int width, int height, const uint8_t* pixels);

    /// Of a colour texture; a file is read anew.
    Bitmap pixels() const;
    /// The pixels of a colour texture that are more opaque than this, from 0 to 1. Read when asked for first.
    const PixelMask& mask(float threshold) const;

private:
    friend class Batcher;
    Kind kind() const;

    static constexpr int mostHalved = 2; // beyond that the neighbours in a sheet would shine in
    struct Need {
        int halved = 0;
        int64_t frame = 0; // copies that are larger than needed go when they were not used for long
        RecentImages* recent = nullptr;
        ReadAhead* ahead = nullptr;
        /// While that reads, another copy does for the moment, or nothing at all.
        bool anySize = false, mayLack = false;
        int64_t* allowance = nullptr; // pixels of those that may still go to the driver in this frame
    };
    /// Only files are halved. Nothing for one that may lack.
    const std::shared_ptr<GpuTexture>& on(Gpu& gpu, const Need& need) const;

    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv
