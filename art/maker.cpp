#include "art/maker.h"

#include "art/kits.h"
#include "art/lettering.h"
#include "art/sheet.h"

#include <filesystem>
#include <fstream>

namespace qv
{

void makeArt(const std::string& folder, bool draft)
{
    const float fine = draft ? 1 : 2, coarse = draft ? 0.5f : 1;
    Value sheets = Value::map();
    const auto make = [&](const std::vector<std::string>& names, float scale, const auto& draw) {
        Sheet sheet(scale);
        draw(sheet);
        for (const std::string& name : names)
            sheets.set(name, sheet.write(folder, name));
    };

    make({"common"}, fine, [](Sheet& sheet) {
        drawPanels(sheet);
        drawButtons(sheet);
        drawFields(sheet);
        drawSigns(sheet);
    });
    make({"account"}, fine, drawLoginField);
    make({"language/en/logo", "language/cn/logo", "language/tw/logo", "language/ar/logo"}, fine, drawLogos);

    // Loose pictures: sheet and picture have the same name, and the file is a PNG whatever its ending.
    const auto loose = [&](const std::string& name, const auto& draw) {
        make({name}, coarse, [&](Sheet& sheet) { draw(sheet, name); });
    };
    loose("commonbg/account_bg.png", drawLoginBackground);
    loose("update2/update_login_alert.jpg", drawChineseHealthNotice);
    loose("update2/update_login_alert_en.jpg", drawEnglishHealthNotice);
    releaseFonts();

    const auto path = std::filesystem::path(folder) / "manifest.json";
    std::ofstream file(path, std::ios::binary);
    file << writeJson(Value::map({{"sheets", sheets}})) << '\n';
    if (!file.flush())
        throw std::runtime_error("cannot write " + path.string());
}

} // namespace qv
