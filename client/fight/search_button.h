#pragma once

#include <functional>
#include <string_view>

namespace qv
{

class Node;

/// Fills a `cost_button` that looks for an opponent: with the price, unless he is paid for already.
void showSearchButton(Node& button, std::string_view caption, std::function<void()> search);

} // namespace qv
