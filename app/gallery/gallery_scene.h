#pragma once

#include "app/gallery/pages.h"
#include "client/runtime/screen/scene_base.h"

#include <filesystem>
#include <string>

namespace qv
{

/// Shows the pages of the gallery, one at a time, in any language. A page is made anew when a layout or text
/// changes on disk.
class GalleryScene : public SceneBase
{
public:
    /// An empty or unknown `page`: the first one.
    explicit GalleryScene(std::string_view page);

    void onEnter() override;

private:
    void buildBar();
    NodeRef addButton(std::string_view name, std::string_view title, float x, float width,
                      std::function<void()> onClick);
    void turnTo(size_t page);
    void showPage();
    /// The page, the bar and the language all follow.
    void changeLanguage(const std::string& code);
    void lookForChanges();

    size_t page_ = 0;
    NodeRef bar_;
    NodeRef content_;
    std::filesystem::file_time_type newest_{};
};

} // namespace qv
