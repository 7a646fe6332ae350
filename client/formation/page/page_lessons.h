#pragma once

#include "client/formation/formation_editor.h"

/// What the page teaches. `page`: its layout.
namespace qv::formation
{

/// The tutorial's steps at the defence: drag a building into its column, and confirm.
class DefenceLesson : public Node
{
public:
    static bool isDue();
    /// The page has saved.
    static void confirmed();

    DefenceLesson(FormationEditor& editor, Ui& page) : editor_(editor), page_(page) {}
    void init() override;

private:
    void begin();
    void addSilhouettes(const Piece& building);
    void notice(FormationEditor::Notice notice);
    void guideArrow();
    void dragStarted();
    void buildingPlaced();

    FormationEditor& editor_;
    Ui& page_;
    NodeRef silhouettes_;
};

/// The guide for a player whose defence earns no keys: from the overview to the count of cells, and when
/// that is full, to the button that saves.
class KeyLesson : public Node
{
public:
    /// In the overview.
    static void checkArrayNotProductGuide(Node& editButton);
    static void followedToPage();

    static bool isDue();
    /// Whether the save that follows ends the guide.
    static bool endsInCity();

    explicit KeyLesson(Ui& page) : page_(page) {}
    void init() override;
    /// After each count of the defence's cells.
    void checkArrayCanProductGuide(bool isFull);

private:
    void explainCount();
    void awaitFullDefence();

    Ui& page_;
    bool isFull_ = false;
};

} // namespace qv::formation
