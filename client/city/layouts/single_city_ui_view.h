#pragma once

#include "client/city/layouts/layout_draft.h"
#include "client/kit/ui.h"

#include <optional>

namespace qv
{

class LayoutHand;
class SingleCityThumbnailView;

/// The controls above the editor's map: the list of unplaced buildings, the buttons of the selected one, the
/// side panel with its tools, and saving.
class SingleCityUIView : public Node
{
public:
    explicit SingleCityUIView(SingleCityThumbnailView& map);
    std::string_view className() const override { return "SingleCityUIView"; }

    /// Follows the map's hand.
    void show();
    /// The map has all its buildings: from now on they can be edited.
    void upDateSetBtn();
    /// Whether a building that is let go there shall go back into the list.
    bool isListAt(Point screen);
    /// Ends the clean view, if that is on.
    void printScreenEnd();

private:
    enum class Mode { Loading, Editing, MovingAll, CleanView };
    struct Item {
        LayoutDraft::Group group;
        Ui ui;
    };

    LayoutHand& hand() const;
    /// The button changes something; map and controls follow.
    void onPress(std::string_view button, std::function<void()> change);
    void initSetBtn();
    void initMoveBtn();
    void initFloatingButtons();
    void listenToList();
    void enter(Mode mode);
    void slideSidePanel(bool open);

    void initBottomView();
    Ui createBuildItem(const LayoutDraft::Group& group);
    void showFloatingButtons();
    void upDateMoveBtn();
    std::string hint() const;
    void showHint();

    void save();
    void leave();
    void close();

    SingleCityThumbnailView& map_;
    Ui ui;
    Mode mode_ = Mode::Loading;
    std::vector<Item> items_;
    MapId pressed_;           // the next building of the item on which the finger came down
    bool isCarrying_ = false; // it has left the list with that
    bool areButtonsUp_ = false;
    bool isSaving_ = false;
};

} // namespace qv
