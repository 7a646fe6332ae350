/*
 * Looks up the gallery's wording by key and makes labels of it; a key without a text is an error
 * at once, not an empty label.
 */
#include "app/gallery/captions.h"

#include "base/error.h"
#include "base/text.h"
#include "client/tables/config_help.h"

namespace qv
{

std::string galleryText(std::string_view key)
{
    std::string text = ConfigHelp::getTipStr(concat("gallery_", key));
    ensure(!text.empty(), concat("there is no text gallery_", key));
    return text;
}

std::unique_ptr<Label> caption(std::string_view key, float size)
{
    return create<Label>(galleryText(key), size);
}

std::unique_ptr<Label> codeName(std::string name, float size)
{
    auto label = create<Label>(std::move(name), size);
    // The check for Latin words passes over labels by this name.
    label->setName("code_name");
    return label;
}

} // namespace qv
