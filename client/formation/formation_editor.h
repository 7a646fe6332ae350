#pragma once

#include "client/battle/view/field_scenery.h"
#include "client/formation/editor_controls.h"
#include "client/formation/models/editor_gesture.h"
#include "client/formation/models/formation_codec.h"
#include "client/formation/tools_list.h"

namespace qv
{
class SlideIn;
class ZoomView;
} // namespace qv

namespace qv::formation
{

class BoardView;
class FightMatrix;

/// A layer of controls, kept away from the cut-outs at the sides of a phone's display.
Ui loadWithinCutouts(std::string_view layout);

/// The one editor of formations, as large as the screen: the field with the board, the list below it, the
/// item slots and the side bar. It edits a copy and saves nothing; its host loads, stores and adds its own
/// buttons.
class FormationEditor : public Node
{
public:
    struct Options {
        Stance stance = Stance::Attack;
        int guildColumns = 0; // 0: no guild's grid, no guild's tab
        FormationStock stock;
        BoardPlan plan; // on the field, which is 1280 x 360
        FieldPlace place;
        ToolsList::Options list;
        /// Of the side bar; "clean" is always there. One that is empty has no button.
        Callback<> save, read, reset, cancel;
    };
    explicit FormationEditor(Options options);
    void init() override;
    void onEnter() override;
    void onExit() override;

    // --- the formation ----------------------------------------------------------------------------------
    const FormationDraft& draft() const { return draft_; }
    /// In place of all that stands there.
    void load(const StoredFormation& stored);
    /// What a finger holds goes back first.
    StoredFormation store();
    /// For the back key, before it leaves: puts back what a finger holds, and closes the filter's menu.
    /// Answers whether there was either.
    bool takeBack();
    /// What the player owns has changed; all stays that he still has.
    void restock(FormationStock stock);
    /// After each change of board or slots, also by load() and restock().
    Callback<> onChanged;

    // --- the other side, which is only looked at --------------------------------------------------------
    void showOpponent(FormationBoard board, BoardPlan plan);
    void setPlace(FieldPlace place);

    // --- what the player asks for -----------------------------------------------------------------------
    struct Subject {
        std::variant<Piece, BattleItem> what;
        bool isEnemy = false;
    };
    /// He has pressed something, and its card should show; nothing: the card should go.
    Callback<std::optional<Subject>> onInspect;
    /// For a card that closes itself.
    void endInspection();
    /// He has pressed a dead hero. Without it the hero's altar offers the revival.
    Callback<const Piece&> onRevive;

    // --- for the tutorial -------------------------------------------------------------------------------
    enum class Notice { DragStarted, Returned, Placed, Filled, TouchOver };
    Callback<Notice> onNotice;
    /// Nothing is lifted or deleted, and a press on the board changes no tab.
    bool isGuided = false;
    void letFillColumns(bool anywhere) { gesture_.fillsColumns = anywhere; }
    ToolsList& list() { return list_; }
    BoardView& boardView() { return *own_; }
    Ui& ui() { return ui_; }

    /// Its bars wait beyond the screen; the host adds its own, and plays it.
    void joinEntrance(SlideIn& entrance);
    std::string_view className() const override { return "FormationEditor"; }

private:
    ToolsList::Listener listListener();
    bool toolPressed(const ToolsList::Tool& tool);
    bool refuses(const StockEntry& entry);
    void itemTapped(const BattleItem& item);
    bool pull(const Piece& piece, Point finger);
    void slotPressed(size_t slot);
    void slotTapped(size_t slot);
    void tabChosen();

    bool boardPressed(const Touch& touch);
    void inspectAt(Point onField);
    void lift();
    void follow(Point finger);
    void letGo();
    void touchLost();
    void teachColumns(const EditorGesture::Preview& drop);
    void abortGesture();
    void removeSelected();
    void clean();

    void inspect(Subject subject);
    void unselect();
    void changed(std::optional<Point> letGoAt = {});
    void showGesture();
    void showHand(const EditorGesture::Preview& preview);
    Point onField(Point finger) const;

    FormationDraft draft_;
    BoardPlan plan_;
    EditorGesture gesture_{draft_, plan_};
    Ui ui_;
    ToolsList list_;
    ItemPanel slots_;
    SideBar sideBar_;
    DeleteButton deleteButton_;

    ZoomView* baseScroll_ = nullptr;
    Node* field_ = nullptr;
    NodeRef scenery_;
    FieldPlace place_;
    BoardView* own_ = nullptr;
    struct Opponent {
        FormationBoard board;
        BoardPlan plan;
        BoardView* view;
    };
    std::optional<Opponent> opponent_;

    Ref<FightMatrix> hand_;
    std::optional<int> finger_; // that the gesture on the board follows
    size_t reserved_ = 0;       // soldiers that the list shows fewer, for a line
    NodeRef columnLesson_;
    bool isCardChosen_ = false; // of a unit, and nothing was pressed since
};

} // namespace qv::formation
