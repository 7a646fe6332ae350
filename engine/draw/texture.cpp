/*
 * Keeps pixels either in memory or in a file and gives them to the driver when a draw asks through
 * on(). An empty file path marks a painted texture: paint() writes into memory and gathers a box
 * of changes, which the next on() sends. A texture with a path has one place for each halving,
 * filled from the recent images, from what was read ahead or straight from the file. Since each
 * copy is tested against the Gpu before use, a lost one is simply made again.
 */
#include "engine/draw/texture.h"

#include "base/error.h"
#include "base/log.h"
#include "engine/census.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"
#include "engine/draw/picture_file.h"
#include "engine/draw/pixel_mask.h"
#include "engine/draw/read_ahead.h"
#include "engine/draw/recent_images.h"
#include "engine/store/files.h"
#include "engine/store/update_manifest.h"

#include <algorithm>
#include <map>
#include <utility>

namespace qv
{

namespace
{

// What a broken file shows: parchment, which disturbs no screen.
constexpr uint8_t plain[] = {0xE6, 0xCC, 0x96, 0xFF};

constexpr int64_t copyUnused = 30 * 30; // frames

} // namespace

struct Texture::State {
    std::filesystem::path file; // empty: painted by the program
    bool broken = false;
    Kind kind = Kind::Color;
    int width = 0, height = 0;
    std::vector<uint8_t> painted;
    // An empty box means that the driver has everything; paint() widens it and paintedOn() empties
    // it.
    PixelBox change;          // painted since the last visit to the driver
    bool paintedOver = false; // where it was not clear
    struct Copy {
        std::shared_ptr<GpuTexture> image;
        int64_t used = 0; // in this frame
        bool isOn(const Gpu& gpu) const { return image && gpu.owns(*image); }
    };
    std::array<Copy, mostHalved + 1> copies; // by how often they are halved
    // mask() hands out references into this map. Adding another threshold leaves them valid, but
    // paint() empties the map and so ends them.
    std::map<float, PixelMask> masks;        // by threshold
    Counted<Living::Texture> counted;

    size_t pixelSize() const { return kind == Kind::Mask ? 1 : 4; }
    uint8_t* row(int x, int y)
    {
        return &painted[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) *
                        pixelSize()];
    }

    /// A broken file shows a plain tone, after one error.
    template <class Read>
    Read checked(Result<Read> read)
    {
        if (read)
            return std::move(*read);
        // Nothing clears this again: later reads skip the file, so the error is logged once and a
        // mended file needs a new Texture.
        broken = true;
        logError(read.error());
        noteUnreadable(theFiles(), file);
        return {plainTone()};
    }
    static Bitmap plainTone() { return {1, 1, {std::begin(plain), std::end(plain)}}; }
    Bitmap readFile() { return broken ? plainTone() : checked(readBitmap(file)); }

    void sendFile(Gpu& gpu, const Need& need, const PictureWish& wish)
    {
        const PictureFile read = broken       ? PictureFile{plainTone()}
                                 : need.ahead ? checked(need.ahead->take(wish))
                                              : checked(readPicture(wish));
        const Bitmap& bitmap = read.bitmap;
        const std::shared_ptr<GpuTexture> image =
            gpu.makeTexture(bitmap.width, bitmap.height, kind, bitmap.bytes.data());
        image->halved = wish.halved;
        image->edition = gpu.newEdition();
        image->opacity = read.opacity;
        copies[static_cast<size_t>(wish.halved)].image = image;
        // The plain tone is not shared, or other textures of the same file would take it for the
        // picture.
        if (need.recent && !broken)
            need.recent->add(wish, image);
        // This may fall below zero: a picture of 1024 x 1024 with one pixel left is still sent,
        // and those that can wait then do so. Pictures that cannot wait are charged too.
        if (need.allowance)
            *need.allowance -= int64_t{bitmap.width} * bitmap.height;
    }

    Copy& copyOfFile(Gpu& gpu, const Need& need)
    {
        Copy& wanted = copies[static_cast<size_t>(need.halved)];
        if (wanted.isOn(gpu))
            return wanted;
        // Looks for every size, not just the wanted one, because any of them can stand in. Copies
        // that a lost driver held are replaced or emptied on the way.
        for (int halved = 0; Copy & copy : copies) {
            if (!copy.isOn(gpu))
                copy.image = need.recent ? need.recent->find({file, halved}) : nullptr;
            ++halved;
        }
        if (wanted.isOn(gpu))
            return wanted;
        const PictureWish wish{file, need.halved};
        // The search starts at the least halved copy, so the largest one at hand stands in.
        const auto other = std::ranges::find_if(copies, [&](const Copy& copy) { return copy.isOn(gpu); });
        const bool mayWait = (need.anySize && other != copies.end()) || need.mayLack;
        // want() is asked before the allowance, so it hears of the wish even when nothing more may
        // be sent in this frame. A broken file does not wait, as its plain tone needs no reading.
        // Whoever sets `ahead` and may wait must give an allowance as well.
        if (mayWait && need.ahead && !broken && (!need.ahead->want(wish) || *need.allowance <= 0))
            return need.anySize && other != copies.end() ? *other : wanted;
        sendFile(gpu, need, wish);
        return wanted;
    }

    // Makes a whole new texture if the driver has none, or if visible pixels were replaced while
    // somebody else still holds the image. Otherwise the changed box goes into the old one; pixels
    // added where it was clear, such as new glyphs, need no second texture.
    const std::shared_ptr<GpuTexture>& paintedOn(Gpu& gpu)
    {
        Copy& copy = copies[0];
        // Triangles that wait for the driver hold the old one.
        if (!copy.isOn(gpu) || (paintedOver && copy.image.use_count() > 1))
            copy.image = gpu.makeTexture(width, height, kind, painted.data());
        else if (!change.empty())
            sendChange(gpu);
        else
            return copy.image;
        // Reached only after something was sent; an unchanged texture returned above and keeps its
        // edition.
        copy.image->edition = gpu.newEdition();
        change = {};
        paintedOver = false;
        return copy.image;
    }

    // The rows in memory are as wide as the whole texture, so the box is first copied into rows
    // without gaps. A box of 10 x 4 in a mask becomes 40 bytes.
    void sendChange(Gpu& gpu)
    {
        std::vector<uint8_t> part;
        part.reserve(static_cast<size_t>(change.width) * static_cast<size_t>(change.height) * pixelSize());
        for (int y = change.y; y < change.y + change.height; ++y) {
            const uint8_t* from = row(change.x, y);
            part.insert(part.end(), from, from + static_cast<size_t>(change.width) * pixelSize());
        }
        gpu.changeTexture(*copies[0].image, change, kind, part.data());
    }
};

Texture::Texture(std::filesystem::path file, Kind kind) : state_(std::make_unique<State>())
{
    // The file is not touched here, and width and height stay 0, so any painting with a size fails
    // the check in paint().
    state_->kind = kind;
    state_->file = std::move(file);
}

Texture::Texture(int width, int height, Kind kind) : state_(std::make_unique<State>())
{
    ensure(width > 0 && height > 0 && width <= largestSide && height <= largestSide, "size of a texture");
    state_->kind = kind;
    state_->width = width;
    state_->height = height;
    // resize() fills with zeros, which is what paint() takes for clear.
    state_->painted.resize(static_cast<size_t>(width) * static_cast<size_t>(height) * state_->pixelSize());
}

Texture::~Texture() = default;

void Texture::paint(int x, int y, int width, int height, const uint8_t* pixels)
{
    State& s = *state_;
    ensure(x >= 0 && y >= 0 && width >= 0 && height >= 0 && x + width <= s.width && y + height <= s.height,
           "painting outside a texture");
    if (width == 0 || height == 0)
        return;
    s.masks.clear();
    const size_t length = static_cast<size_t>(width) * s.pixelSize();
    for (int row = 0; row < height; ++row) {
        uint8_t* to = s.row(x, y + row);
        // Must look at the old bytes before they are overwritten below. Once true, it stays so
        // until paintedOn() has sent the change.
        s.paintedOver = s.paintedOver || std::any_of(to, to + length, [](uint8_t byte) { return byte != 0; });
        std::copy_n(pixels + static_cast<size_t>(row) * length, length, to);
    }

    if (s.change.width == 0) {
        s.change = {x, y, width, height};
    } else {
        // Right and bottom are taken before x and y move, since they depend on them. {10, 10, 20,
        // 20} and {5, 25, 10, 10} give right 30 and bottom 35, hence {5, 10, 25, 25}.
        const int right = std::max(s.change.x + s.change.width, x + width);
        const int bottom = std::max(s.change.y + s.change.height, y + height);
        s.change.x = std::min(s.change.x, x);
        s.change.y = std::min(s.change.y, y);
        s.change.width = right - s.change.x;
        s.change.height = bottom - s.change.y;
    }
}

Bitmap Texture::pixels() const
{
    State& s = *state_;
    return s.file.empty() ? Bitmap{s.width, s.height, s.painted} : s.readFile();
}

const PixelMask& Texture::mask(float threshold) const
{
    State& s = *state_;
    const auto [known, isNew] = s.masks.try_emplace(threshold);
    if (isNew)
        known->second = PixelMask(pixels(), threshold);
    return known->second;
}

Texture::Kind Texture::kind() const { return state_->kind; }

const std::shared_ptr<GpuTexture>& Texture::on(Gpu& gpu, const Need& need) const
{
    State& s = *state_;
    if (s.file.empty())
        return s.paintedOn(gpu);
    State::Copy& copy = s.copyOfFile(gpu, need);
    copy.used = need.frame;
    // Stops at the copy in use, so smaller ones stay. A larger one last used in frame 99 goes in
    // frame 1000, as 901 is more than 900.
    for (State::Copy* larger = s.copies.data(); larger != &copy; ++larger)
        if (need.frame - larger->used > copyUnused)
            larger->image.reset();
    return copy.image;
}

} // namespace qv
