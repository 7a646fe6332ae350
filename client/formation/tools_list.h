#pragma once

#include "client/formation/models/formation_draft.h"
#include "client/kit/ui.h"

#include <set>
#include <variant>

namespace qv
{
class NodeIconView;
class ScrollView;
} // namespace qv

namespace qv::formation
{

/// The third holds buildings in a defence.
enum class Tab { Heroes = 1, Soldiers, Items, Guild };

/// The bar below the board: tabs, filter and the row of cards. It shows what the draft has left, and tells
/// what a finger does with a card.
class ToolsList
{
public:
    using Tool = std::variant<StockEntry, BattleItem>;
    struct Listener {
        std::function<void()> tabChosen;
        /// Answers whether more may follow.
        std::function<bool(const Tool&)> pressed;
        std::function<void(const Tool&)> tapped;
        /// The finger has left the list upward. Answers whether it carries the piece from now on.
        std::function<bool(const Piece&, Point finger)> pulled;
        std::function<void(Point finger)> carried;
        std::function<void(bool isCancelled)> dropped;
    };
    struct Options {
        bool countsItems = true;
        bool filtersGuild = false;
        float roomAtRight = 0;
    };

    /// Works on the node "tools" of the editor's layout.
    ToolsList(Ui& ui, const FormationDraft& draft, Options options, Listener listener);

    Tab tab() const { return tab_; }
    /// Does nothing for one that is hidden or locked.
    void showTab(Tab tab);
    void lockTabs(std::set<Tab> tabs) { locked_ = std::move(tabs); }
    /// Makes the cards anew, without a filter. `reserved` of `piece` are on their way to the board.
    void refresh(const Piece& piece = {}, int64_t reserved = 0);
    void unlight();
    /// Answers whether its menu was open.
    bool closeFilter();

    /// nullptr when the list has none of it.
    NodeIconView* cardOf(const Piece& piece) const;
    bool isEmpty() const { return cards_.empty(); }

private:
    void setUpTabs();
    void toggleFilter();
    void show(int filter, const Piece& piece = {}, int64_t reserved = 0);
    void addPiece(const StockEntry& entry, int64_t left);
    void addItem(const BattleItem& item);
    void addCard(Tool tool, std::unique_ptr<NodeIconView> card);
    void showOverflow();
    bool listsItems() const;
    float pitch() const;
    Piece::Kind listedKind() const;
    std::string emptyText() const;

    bool began(const Touch& touch);
    void moved(const Touch& touch);
    void ended(bool isCancelled);

    struct Card {
        Tool tool;
        NodeIconView* view;
    };
    enum class Grip { None, Tapping, Sliding, Carrying };

    Ui& ui_;
    const FormationDraft& draft_;
    Options options_;
    Listener listener_;
    ScrollView& scroll_;
    Tab tab_ = Tab::Soldiers;
    std::set<Tab> locked_;
    std::vector<Card> cards_;
    Grip grip_ = Grip::None;
    Tool pressed_;
    Point scrolledAtPress_;
};

} // namespace qv::formation
