#include "art/maker.h"

#include "art/cores.h"
#include "art/lettering.h"
#include "art/page.h"
#include "art/replace_file.h"
#include "art/sound/studio.h"

#include <filesystem>
#include <map>

namespace qv
{

namespace
{

/// In pixels for each design unit. 2 is sharp on every display; what is shown smaller than it is needs fewer.
float scaleOf(const std::string& sheet, const Book::Plan& plan)
{
    static const std::map<std::string, float> fewer = {// Large, and shown at about half their size.
                                                       {"icon_soldier_head", 0.8f},
                                                       {"icon_hero_head", 0.8f},
                                                       {"icon_soldier_big", 0.8f},
                                                       // They stand among buildings, which are loose.
                                                       {"build_common", 1},
                                                       // Soft, or in the background.
                                                       {"build_exland", 0.7f},
                                                       {"build_floor", 0.5f},
                                                       {"fight_land1", 1},
                                                       {"fight_land2", 1},
                                                       {"fight_land3", 1},
                                                       {"hs/land_12001", 1},
                                                       // The largest casts.
                                                       {"effect/skl024", 0.8f},
                                                       {"effect/skl028", 0.8f},
                                                       {"effect/skl029", 0.8f},
                                                       {"effect/skl030", 0.8f},
                                                       {"effect/skl034", 0.8f},
                                                       {"effect/skl036", 0.8f},
                                                       {"effect/stt029", 0.8f},
                                                       {"effect/stt030", 0.8f},
                                                       {"effect/stt078", 0.8f},
                                                       // Many or large, and without thin lines.
                                                       {"icon_avatar", 1.5f},
                                                       {"item", 1.5f},
                                                       {"fight_skill", 1.5f},
                                                       {"head", 1.5f},
                                                       {"icon_skill", 1.5f},
                                                       {"com_btn_icon", 1.5f},
                                                       {"task_saiji", 1.5f},
                                                       {"activity_banner", 1.5f}};
    if (sheet == "commonbg/account_bg.png")
        return 2; // the first thing that a player sees, and it fills his screen
    if (const auto found = fewer.find(sheet); found != fewer.end())
        return found->second;
    if (plan.recipes.contains(sheet) || sheet.starts_with("animate/") || sheet.starts_with("effect/"))
        return 1; // loose pictures are large, effects soft
    if (sheet.starts_with("hs/battle/") || sheet.starts_with("hs/red/") || sheet.starts_with("hs/violet/"))
        return sheet.find("/large/") != sheet.npos ? 1.15f : 1.3f; // a battle holds up to forty of them
    if (sheet.starts_with("hs/box_"))
        return 1; // large, and always moving
    if (sheet.starts_with("hs/work_") || sheet.starts_with("hs/anim_qv_") || sheet.ends_with("_juzi") ||
        sheet.ends_with("_dx"))
        return 1; // they lie on buildings
    // Showpieces: the screens of heroes enlarge them by half.
    if (sheet.ends_with("_lihui") || sheet == "hs/zhs")
        return 3;
    return sheet.starts_with("hs/") ? 1.5f : 2; // figures have many frames
}

/// Whether a player sees it before he has logged in.
bool isSeenFirst(const std::string& sheet)
{
    return sheet == "common" || sheet == "account" || sheet == "logo" || sheet == "commonbg/account_bg.png" ||
           sheet.starts_with("update2/");
}

} // namespace

void makeArt(Book book, const ArtOrder& order)
{
    offerFonts();
    const Cache cache(order.cacheFolder);
    const auto newPage = [&](const std::string& name) {
        const Book::Plan& plan = book.sheets().at(name);
        const bool draft =
            order.quality == Quality::Draft || (order.quality == Quality::FirstScreens && !isSeenFirst(name));
        return Page(name, plan, scaleOf(name, plan) / (draft ? 2 : 1), draft, cache, order.code);
    };

    // Only when a function has drawn its pictures are their names known.
    std::vector<Page> pages;
    for (const auto& [name, plan] : book.sheets())
        if (!plan.drawn.empty())
            pages.push_back(newPage(name));
    std::vector<std::set<std::string>> names(pages.size());
    onAllCores(static_cast<int>(pages.size()),
               [&](int i) { names[static_cast<size_t>(i)] = pages[static_cast<size_t>(i)].drawnNames(); });
    std::set<std::string> drawn;
    for (auto& some : names)
        drawn.merge(some);
    const std::vector<std::string> neutral = book.answerWishes(drawn);
    for (const auto& [name, plan] : book.sheets())
        if (plan.drawn.empty())
            pages.push_back(newPage(name));

    const int all = static_cast<int>(pages.size());
    onAllCores(
        all, [&](int i) { pages[static_cast<size_t>(i)].write(order.folder); },
        [&](int done) {
            if (order.progress)
                order.progress(done, all);
        });
    releaseFonts();
    Value sounds = Value::list();
    for (const std::string& name : recordSounds(book, "", order.folder + "/sound", cache))
        sounds.push(name);
    cache.tidy();

    std::map<std::string, Value> byName;
    for (const Page& page : pages)
        byName[page.name()] = page.description();
    Value sheets = Value::map();
    for (const auto& [name, description] : byName)
        sheets.set(name, description);
    for (const auto& [name, other] : book.repeated())
        sheets.set(name, Value(sheets[other]));

    std::string backlog;
    for (const std::string& name : neutral)
        backlog += name + "\n";
    replaceFile(std::filesystem::path(order.folder) / "without_recipe.txt", backlog);
    replaceFile(std::filesystem::path(order.folder) / "manifest.json",
                writeJson(Value::map({{"sheets", sheets},
                                      {"figures", book.figures()},
                                      {"numbers", book.numbers()},
                                      {"sounds", sounds}})) +
                    "\n");
}

} // namespace qv
