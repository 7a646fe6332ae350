#include "art/maker.h"

#include "art/book.h"
#include "art/cores.h"
#include "art/lettering.h"
#include "art/sheet.h"
#include "art/sound/studio.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

namespace qv
{

namespace
{

/// In pixels for each design unit.
float scaleOf(const std::string& sheet, const Book::Plan& plan)
{
    if (plan.recipes.contains(sheet) || sheet.starts_with("animate/"))
        return 1; // loose pictures are large, effects soft
    if (sheet == "icon_soldier_head" || sheet == "icon_hero_head")
        return 1; // and heads are shown at less than half their size
    if (sheet == "icon_soldier_big" || sheet == "icon_avatar" || sheet == "item")
        return 1.5f;
    if (sheet == "build_common" || sheet == "build_exland")
        return 1;                               // they stand among these on the map
    return sheet.starts_with("hs/") ? 1.5f : 2; // figures have many frames
}

/// While it is made.
struct Page {
    std::string name;
    const Book::Plan* plan;
    Sheet sheet;
    Value description;
};

void fill(Page& page, const ArtOrder& order, const Cache& cache)
{
    std::vector<std::pair<std::string, const Recipe*>> recipes;
    for (const auto& [picture, recipe] : page.plan->recipes)
        recipes.emplace_back(picture, &recipe);
    std::vector<std::optional<Rendering>> made(recipes.size());
    onAllCores(static_cast<int>(recipes.size()), [&](int i) {
        const auto at = static_cast<size_t>(i);
        made[at] = recipes[at].second->make(page.sheet.scale(), order.draft, cache);
    });
    for (size_t i = 0; i < recipes.size(); ++i)
        page.sheet.add(recipes[i].first, std::move(made[i]->drawing), made[i]->anchor);
}

void writeText(const std::filesystem::path& path, const std::string& text)
{
    std::ofstream file(path, std::ios::binary);
    file << text;
    if (!file.flush())
        throw std::runtime_error("cannot write " + path.string());
}

} // namespace

void makeArt(const ArtOrder& order)
{
    offerFonts();
    const Cache cache(order.cacheFolder);
    Book book = wholeBook();
    const auto newPage = [&](const std::string& name) {
        const Book::Plan& plan = book.sheets().at(name);
        return Page{name, &plan, Sheet(scaleOf(name, plan) / (order.draft ? 2 : 1)), {}};
    };

    // What is drawn belongs to the theme, which the first screens need.
    std::vector<Page> pages;
    for (const auto& [name, plan] : book.sheets())
        if (!plan.drawn.empty())
            pages.push_back(newPage(name));
    onAllCores(static_cast<int>(pages.size()), [&](int i) {
        Page& page = pages[static_cast<size_t>(i)];
        for (const auto& draw : page.plan->drawn)
            draw(page.sheet);
    });
    std::set<std::string> drawn;
    for (const Page& page : pages)
        drawn.merge(page.sheet.names());
    const std::vector<std::string> neutral = book.answerWishes(drawn);
    for (const auto& [name, plan] : book.sheets())
        if (plan.drawn.empty())
            pages.push_back(newPage(name));

    const int all = static_cast<int>(pages.size());
    onAllCores(
        all,
        [&](int i) {
            Page& page = pages[static_cast<size_t>(i)];
            fill(page, order, cache);
            page.description = page.sheet.write(order.folder, page.name, page.name.starts_with("hs/"));
            page.sheet = Sheet(1); // its pixels are no longer needed
        },
        [&](int done) {
            if (order.progress)
                order.progress(done, all);
        });
    releaseFonts();
    Value sounds = Value::list();
    for (const std::string& name : recordSounds(book, "", order.folder + "/sound", cache))
        sounds.push(name);
    cache.tidy();

    std::sort(pages.begin(), pages.end(), [](const Page& a, const Page& b) { return a.name < b.name; });
    Value sheets = Value::map();
    for (const Page& page : pages)
        sheets.set(page.name, page.description);
    for (const auto& [name, other] : book.repeated())
        sheets.set(name, Value(sheets[other]));

    std::string backlog;
    for (const std::string& name : neutral)
        backlog += name + "\n";
    writeText(std::filesystem::path(order.folder) / "without_recipe.txt", backlog);
    writeText(std::filesystem::path(order.folder) / "manifest.json",
              writeJson(Value::map({{"sheets", sheets},
                                    {"figures", book.figures()},
                                    {"numbers", book.numbers()},
                                    {"sounds", sounds}})) +
                  "\n");
}

} // namespace qv
