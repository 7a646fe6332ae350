#pragma once

#include "base/value.h"
#include "engine/anim/figure.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace qv
{

/// A new figure of a soldier or hero, by the `className` of its row. It holds its pictures itself, and they
/// go with the last figure of that name.
std::unique_ptr<Figure> Skeleton_getAvatar(std::string_view name);

/// What the manifest says about a figure (see engine/anim); nothing for one that it lacks. Its pictures stay
/// as long as `holder`, for screens on which such figures come and go.
const Value& getSkeleton(NodeRef holder, std::string_view name);

namespace Skeleton
{

/// The banners of results, and their clips.
namespace File::result
{
inline constexpr const char* CARTOON = "anim_qv_battlefield";
inline constexpr const char* CARTOON2 = "anim_qv_battlefield2";
inline constexpr const char* TRAINING = "anim_trainning_result_xunlianchang";
} // namespace File::result

namespace Name::result
{
inline constexpr const char* LOSS = "loss";
inline constexpr const char* LOSS_LIGHT = "loss_light";
inline constexpr const char* WIN = "win";
inline constexpr const char* WIN_LIGHT = "win_light";
} // namespace Name::result

struct NextClip {
    std::string playName;
    bool isLoop = false;
    int tag = 0; // the track
};

struct ClipRequest {
    std::string fileName; // of the figure
    std::string playName; // empty: nothing plays, and so nothing ends
    bool isLoop = false;
    int tag = 0;
    /// Each time that `playName` ends, before `completePlay` begins.
    std::function<void(const std::string& clip)> callback;
    std::optional<NextClip> completePlay;
};

/// A figure that plays one clip and then another. It takes the figure's `onEnd` for that.
std::unique_ptr<Figure> Skeleton_getAction(ClipRequest request);

} // namespace Skeleton

} // namespace qv
