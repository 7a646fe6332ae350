/*
 * Reads a bitmap and notes where it is opaque at full size, and only then halves it as often as
 * wished.
 */
#include "engine/draw/picture_file.h"

namespace qv
{

Result<PictureFile> readPicture(const PictureWish& wish)
{
    Result<Bitmap> read = readBitmap(wish.file);
    if (!read)
        return read.failure();
    PictureFile picture{std::move(*read), {}};
    picture.opacity = Opacity(picture.bitmap);
    for (int i = 0; i < wish.halved; ++i)
        picture.bitmap = halved(picture.bitmap);
    return picture;
}

} // namespace qv
