#pragma once

#include <vector>

namespace qv
{

/// The buttons of a building's menu that do something; each is its place in MENU_LIST.
namespace MenuCode
{
enum : int {
    sell = 1,
    upgrade = 2,
    setDefence = 3,
    helpDefend = 6,
    train = 7,
    hero = 8,
    finishNow = 10,
    harvest = 11,
    revolt = 12,
    ransom = 13,
    visitSlave = 14,
    releaseSlave = 15,
    catchSlave = 17,
    finishPrice = 19, // only shows it
    freeSlave = 20,
    occupy = 21,
    spar = 22,
    robSlave = 23,
    endGarrison = 24,
    changeGarrison = 25,
    cancelPlacing = 30,
    confirmPlacing = 31,
    info = 32,
    speedUp = 35,
    speedUpAll = 36,
    study = 37,
    makeSoldierItems = 38,
    makeBattleItems = 39,
    spedUp = 40, // only counts down
    cure = 41,
    reform = 42,
    revive = 43,
    guild = 44,
    repair = 45,
    requestSoldiers = 46,
    atMaximum = 49,
    selectRow = 50,
    rotateRow = 51,
    productionHourglass = 52,
    workHourglass = 53,
    openMapBox = 54,
    bounty = 55,
    garrison = 56,
    chooseHero = 57,
    replaceHero = 58,
    openLandBox = 59,
};
} // namespace MenuCode

using MenuCodes = std::vector<int>;

} // namespace qv
