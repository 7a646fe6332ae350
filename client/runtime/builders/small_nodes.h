#pragma once

#include "client/runtime/screen/click.h"
#include "engine/text/label.h"

#include <memory>
#include <string>

namespace qv
{

/// A number that can be read on any ground.
std::unique_ptr<Label> getChangeBmNumLabel(std::string text, float size = 22);

/// Leads back from a visit or a replay; its middle lies at its position.
std::unique_ptr<Node> GlobalCreateHomeBtn(ClickHandler onTap, float scale = 1);

} // namespace qv
