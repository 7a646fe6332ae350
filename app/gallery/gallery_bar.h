#pragma once

#include "engine/draw/shapes.h"

#include <filesystem>
#include <functional>
#include <string>

namespace qv
{

/// Turns the pages of the gallery, changes the language, and notices when a layout or text is saved.
class GalleryBar : public ColorBox
{
public:
    static constexpr float barHeight = 56;

    struct Page {
        std::string title, name;
        size_t index = 0, count = 1;
    };
    /// `show` makes the page of an index, and a new bar; also for the same page, when it must be made anew.
    GalleryBar(float width, const Page& page, std::function<void(size_t index)> show);

private:
    Node& addButton(std::string_view name, std::string_view title, float x, float width,
                    std::function<void()> onClick);
    void lookForChanges();

    size_t index_;
    std::function<void(size_t)> show_;
    std::filesystem::file_time_type newest_;
};

class SampleShow;

/// Pages through all samples above the city, from the one of this name on, or else from the first.
void browseSamples(SampleShow& show, std::string_view first);

} // namespace qv
