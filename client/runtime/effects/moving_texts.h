#pragma once

#include "engine/text/label.h"

#include <memory>
#include <string>
#include <string_view>

namespace qv
{

/// Hides a slogan; in its place the halves before and after "#value1#" fly in from both sides, again and
/// again. Once for each label, which needs a parent. `style`: of FontTpye.
void CreateTextFlyEffect(Ref<Label> label, std::string_view style = "t16");

/// A title with its middle as anchor. One that fits is a plain label; a longer one is the child "ttf" of a
/// clip, and scrolls through it from where reading begins.
std::unique_ptr<Node> horseRaceLampTTF(std::string text, float size, Size clipSize);

} // namespace qv
