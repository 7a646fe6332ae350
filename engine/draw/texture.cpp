#include "engine/draw/texture.h"

#include "base/error.h"
#include "base/log.h"
#include "engine/census.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"
#include "engine/draw/pixel_mask.h"

#include <algorithm>
#include <map>

namespace qv
{

namespace
{

// What a broken file shows: parchment, which disturbs no screen.
constexpr uint8_t plainTone[] = {0xE6, 0xCC, 0x96, 0xFF};

constexpr int64_t longUnused = 30 * 30; // frames

constexpr int block = 4; // pixels

/// The bits that all alphas of each square block have in common, row by row.
std::vector<uint8_t> commonAlphas(const Bitmap& bitmap)
{
    const auto columns = static_cast<size_t>((bitmap.width + block - 1) / block);
    std::vector<uint8_t> found(columns * static_cast<size_t>((bitmap.height + block - 1) / block), 0xFF);
    for (int y = 0; y < bitmap.height; ++y) {
        uint8_t* common = &found[static_cast<size_t>(y / block) * columns];
        const uint8_t* alpha = bitmap.at(0, y) + 3;
        int x = 0;
        for (; x + block <= bitmap.width; x += block, alpha += 4 * block)
            *common++ &= alpha[0] & alpha[4] & alpha[8] & alpha[12];
        for (; x < bitmap.width; ++x, alpha += 4)
            *common &= *alpha;
    }
    return found;
}

} // namespace

struct Texture::State {
    std::filesystem::path file; // empty: painted by the program
    bool broken = false;
    Kind kind = Kind::Color;
    int width = 0, height = 0;
    std::vector<uint8_t> painted;
    PixelBox change;          // painted since the last visit to the driver
    bool paintedOver = false; // where it was not clear
    struct Copy {
        std::shared_ptr<GpuTexture> image;
        int64_t used = 0; // in this frame
        bool isOn(const Gpu& gpu) const { return image && gpu.owns(*image); }
    };
    std::array<Copy, mostHalved + 1> copies; // by how often they are halved
    std::map<float, PixelMask> masks;        // by threshold
    std::vector<uint8_t> alphas;             // commonAlphas() of the file
    Counted<Living::Texture> counted;

    size_t pixelSize() const { return kind == Kind::Mask ? 1 : 4; }
    uint8_t* row(int x, int y)
    {
        return &painted[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) *
                        pixelSize()];
    }

    Bitmap readFile()
    {
        if (!broken) {
            Result<Bitmap> bitmap = readBitmap(file);
            if (bitmap)
                return std::move(*bitmap);
            broken = true;
            logError(bitmap.error());
        }
        return {1, 1, {std::begin(plainTone), std::end(plainTone)}};
    }

    void sendFile(Gpu& gpu, const Need& need)
    {
        Bitmap read = readFile();
        if (need.allowance)
            *need.allowance -= int64_t{read.width} * read.height;
        if (alphas.empty() && kind == Kind::Color) {
            alphas = commonAlphas(read);
            width = read.width;
        }
        for (int times = 0; times <= (need.alsoSmaller ? mostHalved : need.halved); ++times) {
            if (times > 0)
                read = halved(read);
            Copy& copy = copies[static_cast<size_t>(times)];
            if (times < need.halved || copy.isOn(gpu))
                continue;
            copy = {gpu.makeTexture(read.width, read.height, kind, read.bytes.data()), need.frame};
            copy.image->halved = times;
            copy.image->edition = gpu.newEdition();
        }
    }

    Copy& copyOfFile(Gpu& gpu, const Need& need)
    {
        Copy& wanted = copies[static_cast<size_t>(need.halved)];
        if (wanted.isOn(gpu))
            return wanted;
        if (need.allowance && *need.allowance <= 0)
            for (Copy& other : copies)
                if (other.isOn(gpu))
                    return other;
        sendFile(gpu, need);
        return wanted;
    }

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
        copy.image->edition = gpu.newEdition();
        change = {};
        paintedOver = false;
        return copy.image;
    }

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
    state_->kind = kind;
    state_->file = std::move(file);
}

Texture::Texture(int width, int height, Kind kind) : state_(std::make_unique<State>())
{
    ensure(width > 0 && height > 0 && width <= largestSide && height <= largestSide, "size of a texture");
    state_->kind = kind;
    state_->width = width;
    state_->height = height;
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
        s.paintedOver = s.paintedOver || std::any_of(to, to + length, [](uint8_t byte) { return byte != 0; });
        std::copy_n(pixels + static_cast<size_t>(row) * length, length, to);
    }

    if (s.change.width == 0) {
        s.change = {x, y, width, height};
    } else {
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

bool Texture::isOpaque(const Rect& source) const
{
    const State& s = *state_;
    if (s.kind == Kind::Coarse || s.alphas.empty())
        return s.kind == Kind::Coarse;
    const size_t columns = static_cast<size_t>((s.width + block - 1) / block),
                 rows = s.alphas.size() / columns;
    const auto blockOf = [](float pixel, size_t count) {
        return std::min(static_cast<size_t>(std::max(0.0f, pixel)) / block, count - 1);
    };
    const size_t left = blockOf(source.x, columns), right = blockOf(source.right(), columns);
    for (size_t row = blockOf(source.y, rows); row <= blockOf(source.top(), rows); ++row)
        for (size_t column = left; column <= right; ++column)
            if (s.alphas[row * columns + column] != 0xFF)
                return false;
    return true;
}

const std::shared_ptr<GpuTexture>& Texture::on(Gpu& gpu, const Need& need) const
{
    State& s = *state_;
    if (s.file.empty())
        return s.paintedOn(gpu);
    State::Copy& copy = s.copyOfFile(gpu, need);
    copy.used = need.frame;
    for (State::Copy* larger = s.copies.data(); larger != &copy; ++larger)
        if (need.frame - larger->used > longUnused)
            larger->image.reset();
    return copy.image;
}

} // namespace qv
