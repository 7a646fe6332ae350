#include "art/maker.h"

#include "art/book.h"
#include "art/cores.h"
#include "art/lettering.h"
#include "art/sheet.h"

#include <filesystem>
#include <fstream>

namespace qv
{

namespace
{

/// Sheets belong to dialogs, where every pixel counts; loose pictures are large. Each has the name of its
/// sheet.
float scaleOf(const std::string& sheet, const Book::Plan& plan, bool draft)
{
    const float scale = plan.recipes.contains(sheet) ? 1 : 2;
    return draft ? scale / 2 : scale;
}

Value makeSheet(const std::string& folder, const std::string& name, const Book::Plan& plan, bool draft)
{
    const float scale = scaleOf(name, plan, draft);
    Sheet sheet(scale);
    for (const auto& draw : plan.drawn)
        draw(sheet);
    std::vector<std::pair<const std::string*, const Recipe*>> recipes;
    for (const auto& [picture, recipe] : plan.recipes)
        recipes.emplace_back(&picture, &recipe);
    std::vector<std::optional<Rendering>> made(recipes.size());
    onAllCores(static_cast<int>(recipes.size()), [&](int i) {
        const auto at = static_cast<size_t>(i);
        made[at] = recipes[at].second->make(scale, draft);
    });
    for (size_t i = 0; i < recipes.size(); ++i)
        sheet.add(*recipes[i].first, std::move(made[i]->drawing), made[i]->anchor);
    return sheet.write(folder, name);
}

} // namespace

void makeArt(const std::string& folder, bool draft)
{
    const Book book = wholeBook();
    std::vector<std::pair<std::string, Value>> sheets;
    for (const auto& [name, plan] : book.sheets())
        sheets.emplace_back(name, Value());
    onAllCores(static_cast<int>(sheets.size()), [&](int i) {
        auto& [name, made] = sheets[static_cast<size_t>(i)];
        made = makeSheet(folder, name, book.sheets().at(name), draft);
    });
    releaseFonts();

    Value all = Value::map();
    for (const auto& [name, made] : sheets)
        all.set(name, made);
    for (const auto& [name, other] : book.repeated())
        all.set(name, Value(all[other]));
    const auto path = std::filesystem::path(folder) / "manifest.json";
    std::ofstream file(path, std::ios::binary);
    file << writeJson(Value::map({{"sheets", all}})) << '\n';
    if (!file.flush())
        throw std::runtime_error("cannot write " + path.string());
}

} // namespace qv
