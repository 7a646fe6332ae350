// What the made pictures cost: on disk, and in memory while the city or a battle is shown.

#include "app/bench/figures.h"
#include "app/game_run.h"
#include "base/error.h"
#include "base/places.h"
#include "base/value.h"
#include "client/battle/rules/battle.h"
#include "client/battle/view/battle_assets.h"
#include "client/battle/view/shown_battle.h"
#include "engine/store/files.h"

#include <algorithm>
#include <map>
#include <set>

namespace qv
{

namespace
{

/// What the city's screen holds in every nation. Those that are not made yet count as soon as they are.
const std::set<std::string_view> citySheets = {
    "account", "build_common", "build_exland", "build_floor", "build_shadow", "buy_popup", "com_btn_icon",
    "common", "common_0", "common_btn", "common_btn_new", "common_home", "common_line", "common_progress",
    "head", "icon_hero_head", "icon_skill", "icon_soldier", "icon_soldier_big", "icon_soldier_head", "item",
    "item_dob", "item_dob2", "node_icon", "numbers", "shop",
    // What stands and walks on the map.
    "build/exland/build_ext_new.png", "build_ing.png", "build_up.png", "hs/land_12001", "hs/animQV_Slave01",
    "hs/Soldier001", "hs/human_famuchang_juzi", "animate/anim_fx", "animate/anim_rewards",
    "animate/paiqian_new", "animate/shouhuo"};

bool isInEveryCity(std::string_view sheet)
{
    // These are alike in each nation.
    const bool ground = (sheet.starts_with("commonbg/bg_top_") || sheet.starts_with("commonbg/bg_under_")) &&
                        !sheet.ends_with("_elf.jpg") && !sheet.ends_with("_orc.jpg");
    const bool statue = sheet.ends_with("_dx");
    const bool work = (sheet.starts_with("hs/anim_qv_") && sheet.ends_with("_r")) ||
                      (sheet.starts_with("hs/work_") && !sheet.ends_with("_elf") && !sheet.ends_with("_orc"));
    return ground || statue || work || citySheets.contains(sheet);
}

Value readSheets()
{
    const Result<Value> manifest = parseJson(readFile(artFolder() + "/manifest.json").valueOr(""));
    ensure(manifest.ok(), "no pictures are made");
    return (*manifest)["sheets"];
}

std::vector<std::string> filesOf(const Value& sheet)
{
    const Value& files = sheet["file"];
    if (!files.isList())
        return {files.toText()};
    std::vector<std::string> names;
    for (const Value& file : files.items())
        names.push_back(file.toText());
    return names;
}

/// What only battles load.
bool isOfBattles(std::string_view sheet)
{
    constexpr std::string_view folders[] = {"hs/battle/", "hs/red/",    "hs/violet/",  "effect/",
                                            "fight_bg/",  "fight_land", "fight_skill", "mc_fight"};
    return std::ranges::any_of(folders, [&](auto folder) { return sheet.starts_with(folder); });
}

double diskMb(bool ofBattles)
{
    const Value sheets = readSheets();
    std::set<std::string> files; // languages share theirs
    for (const auto& [name, sheet] : sheets.entries())
        if (isOfBattles(name) == ofBattles)
            for (const std::string& file : filesOf(sheet))
                files.insert(file);
    double bytes = 0;
    for (const std::string& file : files)
        bytes += static_cast<double>(std::filesystem::file_size(artFolder() + "/" + file));
    return bytes / 1e6;
}

/// A file ends where its last pictures do.
double textureMb(const Value& sheet)
{
    std::map<int64_t, Size> files;
    for (const auto& [name, picture] : sheet["pictures"].entries()) {
        const Value& rect = picture["rect"];
        Size& size = files[picture["file"].toInt()];
        size.width = std::max(size.width, static_cast<float>(rect[0].toReal() + rect[2].toReal()));
        size.height = std::max(size.height, static_cast<float>(rect[1].toReal() + rect[3].toReal()));
    }
    double pixels = 0;
    for (const auto& [file, size] : files)
        pixels += size.width * size.height;
    return pixels * (sheet["coarse"].toBool() ? 2 : 4) / 1e6;
}

} // namespace

/// The worst case: the nation with the largest pictures, and all its buildings in all their stages at once.
double citySheetsMb()
{
    const Value sheets = readSheets();
    double most = 0;
    for (const std::string_view nation : {"build_human/", "build_elf/", "build_orc/"}) {
        double sum = 0;
        for (const auto& [name, sheet] : sheets.entries())
            if (name.starts_with(nation) || isInEveryCity(name))
                sum += textureMb(sheet);
        most = std::max(most, sum);
    }
    return most;
}

double sheetsDiskMb() { return diskMb(false); }

double battleDiskMb() { return diskMb(true); }

/// The worst case: every kind of unit of two nations with three heroes each, and all defence buildings.
double battleTexturesMb()
{
    GameRun run({.drive = true});
    run.playAs("full");
    battle::BattleStart start = battle::sampleBattle(24, 3);
    start.defences = sampleDefences(0);
    const battle::Battle battle(std::move(start));
    const Value sheets = readSheets();
    double sum = 0;
    for (const std::string& sheet : assetsOf(battle, {}, {}).sheets)
        sum += textureMb(sheets[sheet]);
    return sum;
}

} // namespace qv
