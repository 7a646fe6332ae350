/*
 * Packs a drawing into JPEG bytes held by a string, and tells whether a drawing is solid enough
 * for a format that keeps no alpha.
 */
#include "art/jpg.h"

#include "base/error.h"

#include <algorithm>

#include <turbojpeg.h>

namespace qv
{

std::string jpgOf(const Drawing& drawing)
{
    constexpr int quality = 78;
    const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // In bytes, from the gap between two rows, as rows may be longer than the picture is wide. A
    // single row has no neighbour to measure, and 0 tells TurboJPEG that rows are tightly packed.
    const int pitch = drawing.pixelHeight() > 1 ? static_cast<int>(drawing.row(1) - drawing.row(0)) * 4 : 0;
    const int failed = tjCompress2(writer.get(), reinterpret_cast<const unsigned char*>(drawing.row(0)),
                                   drawing.pixelWidth(), pitch, drawing.pixelHeight(), TJPF_BGRX, &bytes,
                                   &size, TJSAMP_420, quality, TJFLAG_ACCURATEDCT);
    // Takes the buffer before the result is checked, so that a failure frees it too.
    const std::unique_ptr<unsigned char, void (*)(unsigned char*)> made(bytes, tjFree);
    ensure(failed == 0, tjGetErrorStr2(writer.get()));
    return {reinterpret_cast<const char*>(made.get()), size};
}

bool isOpaque(const Drawing& drawing)
{
    constexpr uint32_t nearly = 0xFA; // where pictures were drawn over each other
    // An alpha of 250 passes, 249 does not.
    for (int y = 0; y < drawing.pixelHeight(); ++y)
        if (std::any_of(drawing.row(y), drawing.row(y) + drawing.pixelWidth(),
                        [](uint32_t color) { return color >> 24 < nearly; }))
            return false;
    return true;
}

} // namespace qv
