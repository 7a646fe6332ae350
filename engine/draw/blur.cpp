#include "engine/draw/blur.h"

#include "engine/draw/bitmap.h"
#include "engine/draw/gpu.h"
#include "engine/draw/texture.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

/// Of a pixel and its neighbours to both sides.
constexpr int weights[] = {5, 9, 12, 15, 16, 15, 12, 9, 5}, allWeights = 98;
constexpr int reach = 4;

Bitmap clearBitmap(int width, int height)
{
    return {width, height,
            std::vector<uint8_t>(static_cast<size_t>(width) * static_cast<size_t>(height) * 4)};
}

/// `part` of the sheet with one pixel for each square of about `side` pixels. Only what lies in `source`
/// counts; the rest belongs to other pictures.
Bitmap shrunk(const Bitmap& sheet, const PixelBox& source, const PixelBox& part, float side)
{
    const auto count = [side](int length) {
        return std::clamp(static_cast<int>(std::ceil(static_cast<float>(length) / side)), 1, largestSide);
    };
    Bitmap small = clearBitmap(count(part.width), count(part.height));
    const int right = std::min(source.x + source.width, sheet.width);
    const int bottom = std::min(source.y + source.height, sheet.height);
    uint8_t* out = small.bytes.data();
    for (int row = 0; row < small.height; ++row)
        for (int column = 0; column < small.width; ++column) {
            const int x = part.x + column * part.width / small.width,
                      y = part.y + row * part.height / small.height;
            const int endX = part.x + (column + 1) * part.width / small.width;
            const int endY = part.y + (row + 1) * part.height / small.height;
            const int firstX = std::max(x, source.x), length = 4 * (std::min(endX, right) - firstX);
            int sum[4] = {};
            for (int v = std::max(y, source.y); v < std::min(endY, bottom) && length > 0; ++v) {
                const uint8_t* bytes = sheet.at(firstX, v);
                for (int i = 0; i < length; ++i)
                    sum[i % 4] += bytes[i];
            }
            const int area = std::max(1, (endX - x) * (endY - y));
            for (const int each : sum)
                *out++ = static_cast<uint8_t>((each + area / 2) / area);
        }
    return small;
}

/// Smears each row and makes it a column: twice is both directions, and upright again. Beyond its ends a row
/// goes on as it ends.
Bitmap smearedAndTurned(const Bitmap& bitmap)
{
    Bitmap turned = clearBitmap(bitmap.height, bitmap.width);
    uint8_t* out = turned.bytes.data();
    for (int x = 0; x < bitmap.width; ++x) {
        int neighbours[std::size(weights)]; // bytes from the start of a row
        for (int i = -reach; i <= reach; ++i)
            neighbours[i + reach] = 4 * std::clamp(x + i, 0, bitmap.width - 1);
        for (int y = 0; y < bitmap.height; ++y) {
            const uint8_t* row = bitmap.at(0, y);
            for (int part = 0; part < 4; ++part) {
                int sum = allWeights / 2;
                for (int i = 0; i <= 2 * reach; ++i)
                    sum += weights[i] * row[neighbours[i] + part];
                *out++ = static_cast<uint8_t>(sum / allWeights);
            }
        }
    }
    return turned;
}

} // namespace

std::shared_ptr<const Picture> blurred(const Picture& picture, float radius)
{
    auto result = std::make_shared<Picture>(picture);
    if (!picture.texture || radius <= 0)
        return result;
    const Bitmap sheet = picture.texture->pixels();
    const auto whole = [](float length) { return static_cast<int>(std::lround(length)); };
    const PixelBox source{whole(picture.source.x), whole(picture.source.y), whole(picture.source.width),
                          whole(picture.source.height)};

    // What has a shape of its own spreads beyond its size; a background or a frame keeps its edges.
    const bool hasShape = source.x < sheet.width && source.y < sheet.height &&
                          sheet.at(source.x, source.y)[3] == 0 && picture.inset == Insets{};
    const float margin = hasShape ? radius : 0, scale = picture.source.width / picture.visible.width;
    const Rect covered{-margin, -margin, picture.size.width + 2 * margin, picture.size.height + 2 * margin};
    const PixelBox part{source.x - whole((picture.visible.x - covered.x) * scale),
                        source.y - whole((covered.top() - picture.visible.top()) * scale),
                        whole(covered.width * scale), whole(covered.height * scale)};

    const Bitmap small = shrunk(sheet, source, part, std::max(1.0f, radius * scale / reach));
    const auto made = makePicture(smearedAndTurned(smearedAndTurned(small)));
    result->texture = made->texture;
    result->source = made->source;
    result->visible = covered;
    return result;
}

} // namespace qv
