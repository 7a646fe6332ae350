#pragma once

#include <memory>

namespace qv
{

class Description;
class Label;
class Node;

// How layouts write what holds words.

void fillLabel(Label& label, Description& written);
std::unique_ptr<Node> makeField(Description& written);
std::unique_ptr<Node> makeRichText(Description& written);

} // namespace qv
