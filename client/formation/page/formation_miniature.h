#pragma once

#include "client/formation/models/formation_board.h"
#include "client/kit/ui.h"

namespace qv
{
class GameUser;
class TextField;
} // namespace qv

namespace qv::formation
{

/// A unit of a saved formation.
struct Listed {
    PlacedUnit unit;
    bool isMissing = false; // a soldier beyond those who are idle
    bool isAway = false;    // a hero who is dead, or kept from an attack by the defence
};
/// In the order of their cells, in which soldiers are taken from the stock.
std::vector<Listed> listedInAttack(const GameUser& player, int number);
std::vector<Listed> listedInDefence(const GameUser& player);

/// A formation on its grid and a patch of land, made to fit `room` less the strip `keptFree` at its right.
/// Missing soldiers are faint.
std::unique_ptr<Node> createMiniature(Stance stance, const std::vector<Listed>& units, Size room,
                                      float keptFree = 0);

/// One of the player's attack formations with its battle items, and its name, which he can type over. Works
/// on the piece "formation_card" that is called "item_" and that number.
class AttackCard
{
public:
    AttackCard(Ui& ui, int number);
    AttackCard(const AttackCard&) = delete;

    /// `withAbsent`: also those who could not come now.
    void show(bool withAbsent);
    bool isEmpty() const;
    int number() const { return number_; }
    /// Of a node of the piece; of the piece itself without a name.
    std::string path(std::string_view node = {}) const;

private:
    void showName();
    void showItems();

    Ui& ui_;
    int number_;
    TextField& name_;
    std::string typed_;
};

} // namespace qv::formation
