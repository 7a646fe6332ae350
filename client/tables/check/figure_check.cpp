/*
 * Finds the animation clips that battle figures lack. Soldiers and heroes are taken from the
 * current tables, which have to be set beforehand, and looked up in the given figures under both
 * colour prefixes.
 */
#include "client/tables/check/figure_check.h"

#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"

namespace qv
{

namespace
{

using Names = std::vector<std::string_view>;

// Takes the wanted names by value, because it adds the common clips and strikes out those it
// finds. What remains is missing.
void checkFigure(const Value& figures, const std::string& name, Names wanted,
                 std::vector<std::string>& faults)
{
    if (!figures.has(name))
        return faults.push_back(concat("there is no figure ", name));
    wanted.insert(wanted.end(), {"stop", "walk", "attack", "dying", "idle"});
    for (const Value& clip : figures[name]["clips"].items()) {
        std::erase(wanted, clip["name"].textView());
        // The hit has to stand at half the frame count, rounded down: with 9 frames, under the key
        // "4".
        if (clip["name"] == "attack" && clip["events"][concat(clip["frames"].size() / 2)] != "hit")
            faults.push_back(concat(name, " does not hit in the middle of its attack"));
    }
    for (const std::string_view clip : wanted)
        faults.push_back(concat(name, " has no clip ", clip));
}

} // namespace

std::vector<std::string> missingClips(const Value& figures)
{
    std::vector<std::string> faults;
    for (const std::string colors : {"battle_", "rival_"}) {
        for (const SoldierRow& row : tableOf<SoldierRow>())
            if (!row.className.empty()) // walls and buildings
                checkFigure(figures, colors + row.className, {"beattack"}, faults);
        // Heroes need three skill clips where soldiers need "beattack".
        for (const HeroRow& row : tableOf<HeroRow>())
            checkFigure(figures, colors + row.className, {"skill1", "skill2", "skill3"}, faults);
    }
    return faults;
}

} // namespace qv
