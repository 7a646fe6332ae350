#pragma once

#include <memory>

namespace qv
{

class Description;
class Label;
class RichLabel;
class TextField;

// How layouts write what holds words.

void fillLabel(Label& label, Description& written);
std::unique_ptr<TextField> makeField(Description& written);
std::unique_ptr<RichLabel> makeRichText(Description& written);

} // namespace qv
