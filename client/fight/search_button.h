#pragma once

#include <functional>
#include <string_view>

namespace qv
{

class Node;

/// Fills a `cost_button` that looks for an opponent, with the price of that search (`RpcCode::searchPrice`).
void showSearchButton(Node& button, std::string_view caption, std::function<void()> search,
                      bool isArmy = false);

} // namespace qv
