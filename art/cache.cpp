/*
 * Keeps finished renderings on disk, so that a key met before need not be drawn again. `keep`
 * writes a head, then the packed colours and one byte for each pixel, and `find` reads them back
 * in that order; both go through `keepFile` and `findFile`, which handle plain bytes. `tidy`
 * removes what has long been unused. Without a folder nothing is kept or found.
 */
#include "art/cache.h"

#include "art/packed.h"
#include "art/palette.h"
#include "art/replace_file.h"
#include "base/codec.h"
#include "base/error.h"

#include <chrono>
#include <cstring>
#include <fstream>

#include <unistd.h>

namespace qv
{

namespace
{

using Time = std::filesystem::file_time_type;

// Written to the file just as it lies in memory. Whoever changes a field must change QV_RENDERER
// too, or old files are misread.
struct Head {
    Size size;
    float scale;
    Point anchor;
    uint32_t colors;
};

} // namespace

Cache::Cache(std::filesystem::path folder) : folder_(std::move(folder))
{
    if (!folder_.empty())
        std::filesystem::create_directories(folder_);
}

std::filesystem::path Cache::fileOf(const std::string& key) const
{
    // A new QV_RENDERER gives other names: old files are no longer found, and `tidy` takes them in
    // time.
    return folder_ / sha256Hex(key + QV_RENDERER).substr(0, 40);
}

std::string Cache::findFile(const std::string& key) const
{
    if (folder_.empty())
        return {};
    const std::filesystem::path path = fileOf(key);
    std::error_code ignored; // another may be tidying
    // The time of writing serves as the time of last use, by which `tidy` judges.
    std::filesystem::last_write_time(path, Time::clock::now(), ignored);
    return bytesOfFile(path);
}

void Cache::keepFile(const std::string& key, const std::string& bytes) const
{
    if (folder_.empty())
        return;
    // Written aside first: others may read it now.
    const std::filesystem::path path = fileOf(key),
                                aside = path.string() + "." + std::to_string(getpid()) + "." +
                                        std::to_string(reinterpret_cast<uintptr_t>(&bytes));
    std::ofstream file(aside, std::ios::binary);
    file << bytes;
    // Closing writes out what is still buffered, so `good` must be asked after it, or a full disk
    // could go unnoticed.
    file.close();
    std::error_code ignored; // then it is made again
    if (file.good())
        std::filesystem::rename(aside, path, ignored);
    else
        std::filesystem::remove(aside, ignored);
}

std::optional<Rendering> Cache::find(const std::string& key) const
{
    const std::string file = findFile(key);
    Head head{};
    if (file.size() <= sizeof head)
        return {};
    std::memcpy(&head, file.data(), sizeof head);
    Rendering rendering{Drawing(head.size, head.scale), head.anchor};
    const int width = rendering.drawing.pixelWidth(), height = rendering.drawing.pixelHeight();
    const size_t listed = head.colors * sizeof(uint32_t);
    const std::string body = unpacked(std::string_view(file).substr(sizeof head),
                                      listed + static_cast<size_t>(width) * static_cast<size_t>(height));
    if (body.empty())
        return {}; // cut off
    std::vector<uint32_t> colors(256);
    std::memcpy(colors.data(), body.data(), listed);
    const auto* pixel = reinterpret_cast<const uint8_t*>(body.data() + listed);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            rendering.drawing.row(y)[x] = colors[*pixel++];
    return rendering;
}

void Cache::keep(const std::string& key, const Rendering& rendering) const
{
    if (folder_.empty())
        return;
    const Drawing& drawing = rendering.drawing;
    const auto picture = indexed(drawing);
    // A pixel has one byte, so 256 colours are the limit; whoever calls this must have reduced
    // them before.
    ensure(picture.has_value(), "a picture with too many colours");
    const Head head{drawing.size(), drawing.scale(), rendering.anchor,
                    static_cast<uint32_t>(picture->colors.size())};
    std::string body(reinterpret_cast<const char*>(picture->colors.data()),
                     picture->colors.size() * sizeof(uint32_t));
    body.append(reinterpret_cast<const char*>(picture->pixels.data()), picture->pixels.size());
    // The head stays unpacked, as `find` needs its size and colour count to know how long the body
    // will be.
    keepFile(key, std::string(reinterpret_cast<const char*>(&head), sizeof head) + packed(body, 3));
}

void Cache::tidy() const
{
    if (folder_.empty())
        return;
    constexpr std::chrono::hours longest(24 * 21);
    std::error_code ignored;
    // A file whose time cannot be read is left alone.
    for (const auto& entry : std::filesystem::directory_iterator(folder_, ignored))
        if (const Time used = entry.last_write_time(ignored); !ignored && Time::clock::now() - used > longest)
            std::filesystem::remove(entry, ignored);
}

} // namespace qv
