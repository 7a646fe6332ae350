#pragma once

#include "base/geometry.h"
#include "base/value.h"
#include "engine/scene/ref.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace qv
{
class Node;
}

namespace qv::TipLayer
{

/// Toasts: a short text in the middle of the running scene that goes by itself after 4 s. One at a time.
/// Others find the band by its tag on the running scene.
inline constexpr int bandTag = 1212;

using Callback = std::function<void()>;

/// Red without a colour. `onDone` when it ran its full course, not when a newer toast or scene took its
/// place.
void show(std::string_view text, std::optional<Color> color = {}, float size = 22, Callback onDone = {});
/// The same, and `onShown` at once.
void play(std::string_view text, std::optional<Color> color = {}, float size = 22,
          const Callback& onShown = {}, Callback onDone = {});
/// In white.
void play2(std::string_view text, float size = 22, const Callback& onShown = {}, Callback onDone = {});
/// The text of a language key, such as the server's error codes.
void playErrorCode(const Value& key, std::optional<Color> color = {}, float size = 22);
void playTipCode(const Value& key, std::optional<Color> color = {}, float size = 22);
inline void code(const Value& key) { playTipCode(key); }
void playWithPictures(std::string_view text, std::string_view picture, std::string_view extraText,
                      std::optional<Color> color = {}, float size = 22, const Callback& onShown = {},
                      Callback onDone = {});
/// Adds a second text and a picture to the newest toast.
void createPicMsg2(std::string_view picture, std::string_view extraText, std::optional<Color> color = {});

/// For a scene whose middle must stay free: its toasts stand at this share of its height.
void keepAt(const NodeRef& scene, float height);
/// A dialog opens: the toast that is shown moves to the upper edge for the rest of its time.
void makeWay();

} // namespace qv::TipLayer
