#pragma once

#include <cstdint>
#include <string>

namespace qv
{

class BuildItemModel;

/// So much of a resource or an item.
struct MenuPrice {
    std::string thing; // "coin", "wood", "credits" or an item's id; empty: none
    int64_t amount = 0;
};

/// How a button of the action bar looks and answers at this moment.
struct MenuButton {
    std::string picture;
    std::string label; // a key of the texts
    MenuPrice price;
    int64_t secondsLeft = 0; // counts down in place of a price
    bool isGrey = false;
    std::string refusal;     // the key of a toast that a press shows in place of its action
    int64_t neededLevel = 0; // of the building: a press leads to its upgrade
    bool isOver = false;     // what it stood for has ended: the menu is no longer true
};

MenuButton menuButtonOf(int code, const BuildItemModel& building);
/// Its name, with its level where it has levels.
std::string menuTitleOf(const BuildItemModel& building);
/// What opening a chest of the map, or of a plot, takes.
MenuPrice priceToOpen(const BuildItemModel& chest);

} // namespace qv
