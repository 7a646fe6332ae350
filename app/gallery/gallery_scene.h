#pragma once

#include "app/gallery/pages.h"
#include "client/runtime/screen/scene_base.h"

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
    void turnTo(size_t page);

    size_t page_ = 0;
    NodeRef bar_;
    NodeRef content_;
};

} // namespace qv
