#include "server/battle/robots.h"

#include "client/rules/grid.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/equip_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/player_level_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/battle/troops.h"

#include <algorithm>
#include <array>

namespace qv::server
{

namespace
{

using Soldiers = std::vector<const SoldierRow*>;
using Rows = std::array<int, gridNH>;

// The order in which the rows of a rank are filled.
constexpr Rows middleFirst{3, 4, 2, 5, 1, 6, 0, 7}, flanksFirst{0, 7, 1, 6, 2, 5, 3, 4},
    spreadOut{1, 6, 3, 4, 0, 7, 2, 5};

/// An order of battle.
struct Doctrine {
    double closeShare; // of the soldiers' strength
    Rows rows;
    int firstRank; // rows that it fills; each rank behind has two more
};
constexpr Doctrine doctrines[] = {
    {0.5, middleFirst, 8},  // the line
    {0.6, middleFirst, 2},  // the wedge
    {0.5, flanksFirst, 4},  // the horns
    {0.3, middleFirst, 6},  // archers behind a thin wall
    {0.75, middleFirst, 8}, // the horde
    {0.45, spreadOut, 4},   // skirmishers
};

/// Leaves few gaps, so that a beginner's soldiers all meet somebody.
constexpr const Doctrine& againstBeginners = doctrines[3];

constexpr double mostForHeroes = 0.45; // of the strength
constexpr int64_t firstLevelWithEquipment = 10;

/// Fills a board rank by rank from its front, the last column.
class Board
{
public:
    explicit Board(const Doctrine& doctrine) : doctrine_(doctrine), rank_(doctrine.firstRank) {}

    /// Up to `most` of them, in a rank of their own. Answers how many found room.
    int addRank(int64_t unit, std::array<int, 2> tile, int most)
    {
        const auto [width, height] = tile;
        if (width > columns_ || most <= 0)
            return 0;
        columns_ -= width;
        int added = 0;
        for (int i = 0; i < std::min(rank_, gridNH) && added < most; ++i) {
            const int row = doctrine_.rows[static_cast<size_t>(i)];
            Value& cell = at(row - row % height);
            added += cell == 0;
            cell = unit;
        }
        rank_ += 2;
        return added;
    }

    /// Side by side around the middle.
    void addHeroes(const std::vector<int64_t>& heroes)
    {
        if (heroes.empty())
            return;
        columns_ -= 2;
        int row = gridNH / 2 - static_cast<int>(heroes.size());
        for (const int64_t hero : heroes)
            at(std::exchange(row, row + 2)) = hero;
    }

    int freeColumns() const { return columns_; }
    Value cells() const { return Value::list(cells_); }

private:
    Value& at(int row) { return cells_[static_cast<size_t>(row * gridNW + columns_)]; }

    const Doctrine& doctrine_;
    Value::Items cells_ = Value::Items(gridNW * gridNH, 0);
    int columns_ = gridNW;
    int rank_;
};

class Robot
{
public:
    Robot(const Standing& standing, Random& random)
        : standing_(standing),
          random_(random),
          nation_(static_cast<int>(random.whole(0, 2))),
          doctrine_(standing.mainLevel == 1 ? againstBeginners
                                            : doctrines[random.whole(0, std::ssize(doctrines) - 1)])
    {
    }

    Value make(double strength)
    {
        const std::vector<int64_t> heroes = summonHeroes(strength);
        const Soldiers far = troops(true);
        const int behindFront = (heroes.empty() ? 0 : 2) + (far.empty() ? 0 : 3);
        strength -=
            addRanks(troops(false), far.empty() ? strength : strength * doctrine_.closeShare, behindFront);
        board_.addHeroes(heroes);
        addRanks(far, strength, 0);

        const int64_t walls = BuildRow::sumAt(nation_, mainLevel(), &BuildRow::Growth::cityDef);
        // So few guard a small city that many get past them: its wall lasts until somebody has fallen.
        const int64_t percent = mainLevel() == 1 ? random_.whole(85, 110) : random_.whole(40, 65);
        const auto highest = static_cast<int64_t>(tableOf<PlayerLevelRow>().size());
        return Value::map({{"level", std::clamp<int64_t>(standing_.level + random_.whole(-2, 1), 1, highest)},
                           {"city_blood", walls * percent / 1000 * 10},
                           {"army", Value::list({board_.cells()})},
                           {"slevel", soldierLevels_},
                           {"hlevel", heroRows_},
                           {"equips", equips_},
                           {"buildingInfo", buildings()},
                           {"defBuildingInfo", Value::map()}});
    }

private:
    int mainLevel() const { return static_cast<int>(standing_.mainLevel); }
    std::string_view faction() const { return FACTIONS.at(static_cast<size_t>(nation_)); }

    /// The newest three kinds, which make the army of a level differ from that of the level below.
    Soldiers troops(bool isFar) const
    {
        Soldiers kinds;
        for (const SoldierRow& soldier : tableOf<SoldierRow>())
            if (soldier.faction == faction() && soldier.aAway == isFar &&
                soldier.lv <= standing_.barracksLevel)
                kinds.push_back(&soldier);
        std::ranges::sort(kinds, std::greater(), &SoldierRow::lv);
        kinds.resize(std::min<size_t>(kinds.size(), 3));
        return kinds;
    }

    /// Answers the strength that it has placed.
    double addRanks(Soldiers kinds, double strength, int columnsToLeave)
    {
        double placed = 0;
        while (!kinds.empty()) {
            const SoldierRow* soldier = random_.pick(kinds);
            const int64_t level = std::min<int64_t>(standing_.soldierLevel, std::ssize(soldier->growth.lv));
            const double each = strengthOf(soldier->number, level);
            const bool isHealer = soldier->_self == 1;
            int wanted = static_cast<int>((strength - placed) / each + 0.5);
            wanted = std::clamp(wanted, soldierLevels_.empty() ? 1 : 0, isHealer ? 2 : gridNH);
            const bool fits = board_.freeColumns() - soldier->tile[0] >= columnsToLeave;
            const int added = fits ? board_.addRank(soldier->number, soldier->tile, wanted) : 0;
            if (added > 0)
                soldierLevels_.set(soldier->key, level);
            if (added == 0 || isHealer) // more of them would heal faster than anybody strikes
                std::erase(kinds, soldier);
            placed += added * each;
        }
        return placed;
    }

    /// Takes what they are worth off the strength.
    std::vector<int64_t> summonHeroes(double& strength)
    {
        std::vector<const HeroRow*> choice;
        for (const HeroRow& hero : tableOf<HeroRow>())
            if (!hero.hide &&
                (hero.faction == nation_ || FACTIONS.at(static_cast<size_t>(hero.faction)) == "any"))
                choice.push_back(&hero);
        const int64_t highest = atLevel(mainCity().growth.heroLevel, standing_.mainLevel);
        const double reserved = strength * (1 - mostForHeroes);

        std::vector<int64_t> heroes;
        if (const HeroRow* leader = tableOf<HeroRow>().find(standing_.leader)) {
            std::erase(choice, leader);
            int64_t level = std::min<int64_t>(highest, std::ssize(leader->growth.hp));
            while (level > 1 && strength - strengthOf(leader->number, level) < reserved)
                --level;
            strength = std::max(strength - strengthOf(leader->number, level), reserved);
            heroRows_.set(leader->key, heroRow(*leader, level));
            heroes.push_back(leader->number);
        }
        while (std::ssize(heroes) < std::min(standing_.heroes, mostHeroes) && !choice.empty()) {
            const HeroRow* hero = random_.pick(choice);
            std::erase(choice, hero);
            const int64_t level = random_.whole((highest * 3 + 3) / 4, highest);
            if (strength - strengthOf(hero->number, level) < reserved)
                break;
            strength -= strengthOf(hero->number, level);
            heroRows_.set(hero->key, heroRow(*hero, level));
            heroes.push_back(hero->number);
        }
        return heroes;
    }

    Value heroRow(const HeroRow& hero, int64_t level)
    {
        const auto highest =
            std::ranges::count_if(hero.skill_up.limit_lv, [&](int need) { return need <= level; });
        Value skills = Value::map();
        for (const int skill : hero.skills)
            skills.set(std::to_string(skill), std::max<int64_t>(highest - random_.whole(0, 1), 1));
        Value equipment = Value::list();
        if (level >= firstLevelWithEquipment)
            equipment.push(forgePiece());
        return Value::map(
            {{"hid", hero.number}, {"level", level}, {"skill", skills}, {"equipment", equipment}});
    }

    /// One that drains life or throws blows back. Answers its id.
    int64_t forgePiece()
    {
        const Table<EquipRow>& pieces = tableOf<EquipRow>();
        const EquipRow& piece = pieces.begin()[random_.whole(0, std::ssize(pieces) - 1)];
        const int64_t id = std::ssize(equips_) + 1;
        const char* gift = random_.whole(0, 1) == 0 ? "drainLifeRate" : "ref";
        equips_.push(
            Value::map({{"eid", id}, {"item_id", piece.number}, {gift, 0.02 * (piece.e_level + 1)}}));
        return id;
    }

    const BuildRow& mainCity() const
    {
        return *std::ranges::find_if(tableOf<BuildRow>(), [&](const BuildRow& row) {
            return row.buildtype == "city" && row.faction == faction();
        });
    }

    /// None against a beginner, later up to three.
    Value buildings()
    {
        const int64_t most = random_.whole(mainLevel() / 5, std::min(mainLevel() / 2, 3));
        Value entries = Value::list();
        for (const BuildRow& row : tableOf<BuildRow>()) {
            const bool isHis = row.buildtype == "troops" && row.faction == faction();
            if (isHis && std::ssize(entries) < most && row.highestCount(mainLevel()) != 0) {
                const int64_t level =
                    std::max<int64_t>(row.highestLevel(mainLevel()) - random_.whole(1, 2), 1);
                entries.push(Value::list({row.key, level, random_.whole(0, 1)}));
            }
        }
        return entries;
    }

    const Standing& standing_;
    Random& random_;
    int nation_;
    const Doctrine& doctrine_;
    Board board_{doctrine_};
    Value soldierLevels_ = Value::map();
    Value heroRows_ = Value::map();
    Value equips_ = Value::list();
};

} // namespace

Value makeRobot(const Standing& standing, double strength, Random& random)
{
    return Robot(standing, random).make(strength);
}

} // namespace qv::server
