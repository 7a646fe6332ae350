/*
 * Reloads the pictures once, at the first poll that finds the finished mark; if the mark exists at
 * construction, polling does nothing.
 */
#include "app/better_pictures.h"

#include "engine/draw/pictures.h"

namespace qv
{

BetterPictures::BetterPictures(const std::filesystem::path& folder)
    : mark_(folder / "finished"), waiting_(!finished())
{
}

void BetterPictures::poll()
{
    if (!waiting_ || !finished())
        return;
    waiting_ = false;
    thePictures().reload();
}

bool BetterPictures::finished() const
{
    std::error_code none;
    return std::filesystem::exists(mark_, none);
}

} // namespace qv
