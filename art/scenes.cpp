#include "art/kits.h"
#include "art/lettering.h"
#include "art/noise.h"
#include "art/sheet.h"
#include "art/theme.h"

namespace qv
{
void drawLoginBackground(Sheet& sheet, const std::string& name)
{
    Drawing& d = sheet.add(name, {1600, 900});
    d.fill(box({0, 0, 1600, 900}), Brush::down(0, 900, {rgb(0x3A66B8), rgb(0xF9C99A)}));
}
void drawChineseHealthNotice(Sheet& sheet, const std::string& name)
{
    Drawing& d = sheet.add(name, {1280, 720});
    d.fill(box({0, 0, 1600, 900}), Brush::down(0, 900, {rgb(0x3A66B8), rgb(0xF9C99A)}));
}
void drawEnglishHealthNotice(Sheet& sheet, const std::string& name) { drawChineseHealthNotice(sheet, name); }
} // namespace qv
