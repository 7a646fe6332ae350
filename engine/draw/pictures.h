#pragma once

#include "base/geometry.h"
#include "engine/scene/ref.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

struct Bitmap;
class Texture;
class Value;

/// One picture of a sheet, as the manifest describes it.
struct Picture {
    std::shared_ptr<const Texture> texture; // nothing for pictures that are meant to be empty
    Rect source;                            // pixels of the texture, from its top left corner
    Size size;                              // the whole picture in design units
    Rect visible; // the part that `source` covers, in design units from the lower left
    Point anchor{0.5f, 0.5f};
    Insets inset; // parts that do not stretch; all 0 for a picture that is scaled as a whole

    /// The same with other insets, as far as they fit.
    Picture with(const Insets& own) const;
};

/// The sheets of made pictures. Each node that asks for a sheet holds it, once; it goes with its last holder.
class Pictures
{
public:
    Pictures();
    ~Pictures();

    /// "common", "language/en/logo"; false (and one line in the log) when the manifest lacks it.
    bool hold(Node& holder, std::string_view sheet);
    /// Drops only this holder's own hold.
    void release(Node& holder, std::string_view sheet);
    /// For holders that are no nodes: the sheet stays while somebody keeps the result. Nothing when the
    /// manifest lacks it.
    std::shared_ptr<const void> hold(std::string_view sheet);
    /// The same for the sheet that has a picture.
    std::shared_ptr<const void> holdSheetOf(std::string_view picture);
    /// Holds the sheets, one in each step, and reads their files before they are shown, so that nothing jerks
    /// then. `done` runs after the last one, unless the holder has left before.
    void preload(Node& holder, std::vector<std::string> sheets, std::function<void()> done);
    /// Sheets that stay for the whole run (the theme).
    bool holdForever(std::string_view sheet);

    /// Whether a held sheet has it: the truth, for screens that replace or hide what is missing.
    bool has(std::string_view picture) const;
    /// Whether it was made, on any sheet.
    bool exists(std::string_view picture) const;
    /// From a held sheet, or loaded by itself ("commonbg/account_bg.png"). Else a plain stand-in, with one
    /// line in the log for each name: an error when it was made and nobody holds its sheet. Kept alive by
    /// whoever keeps the result.
    std::shared_ptr<const Picture> get(std::string_view picture);

    /// What the manifest says about a font of number_label.h; nothing for one that it lacks.
    const Value& numberFont(std::string_view name);

    /// The picture of this sheet, whatever others call so.
    std::shared_ptr<const Picture> get(std::string_view picture, std::string_view sheet);

    /// What the manifest says about a figure (see engine/anim); nothing for one that it lacks.
    const Value& figure(std::string_view name);

    /// After the made pictures changed on disk.
    void reload();
    /// Textures in memory now, for tests of leaks.
    size_t textureCount() const;

private:
    struct State;
    std::unique_ptr<State> state_;
};

Pictures& thePictures();

/// For Sprite::show(): what the program drew, or read from a file that is no made picture.
std::shared_ptr<const Picture> makePicture(const Bitmap& bitmap, float pixelsPerUnit = 1);

} // namespace qv
