#pragma once

#include <functional>

namespace qv
{

class Node;

/// While `node` is shown, the back key runs `goBack`, and nothing behind it hears of the key.
void onBackKey(Node& node, std::function<void()> goBack);

} // namespace qv
