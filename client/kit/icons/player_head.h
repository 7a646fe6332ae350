#pragma once

#include "engine/draw/sprite.h"

#include <filesystem>
#include <optional>
#include <string>

namespace qv
{

/// A player's portrait. It holds its sheet itself.
///     row.put("head", create<PlayerHead>(member.head));
class PlayerHead : public Sprite
{
public:
    /// `icon`: a `name` of the table "head"; any other shows the first one. Without a size it has its own.
    explicit PlayerHead(std::string_view icon = {}, Size size = {});

    /// For a head from the web: its address, and the player's id.
    std::string img_url, uid;

    /// The file in which that head is kept. Where there is none it is fetched, and shown when it arrives; a
    /// damaged one is deleted.
    std::optional<std::filesystem::path> getHeadImgPath();
    void setHeadWithFile(const std::filesystem::path& file);

    std::string_view className() const override { return "PlayerHead"; }
};

} // namespace qv
