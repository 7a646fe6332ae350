#pragma once

#include <string>

namespace qv
{

class Sheet;

// A kit draws one family of pictures into the sheet it is given.
void drawPanels(Sheet& sheet);
void drawButtons(Sheet& sheet);
void drawFields(Sheet& sheet);
void drawSigns(Sheet& sheet);
void drawLoginField(Sheet& sheet);
void drawLogos(Sheet& sheet);
void drawLoginBackground(Sheet& sheet, const std::string& name);
void drawChineseHealthNotice(Sheet& sheet, const std::string& name);
void drawEnglishHealthNotice(Sheet& sheet, const std::string& name);

} // namespace qv
