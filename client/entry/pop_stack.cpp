/*
 * Keeps the open windows and dialogs in order, lowest first, and makes them and the city visible
 * or invisible to match. The scene owns the views; the list only refers to them, and entries of
 * views that left by themselves are dropped before the list is changed or shown anew. Pushing
 * hides nothing by itself: the caller does that with setMapControlVisible(false). Closing a window
 * shows what lay below unless told otherwise, and may announce the return to the city.
 */
#include "client/entry/pop_stack.h"

#include "client/kit/pop_up_base_mask.h"
#include "client/runtime/events/game_event.h"
#include "client/social/social.h"

#include <algorithm>
#include <array>

namespace qv
{

namespace
{

constexpr int chatPanel = 54553;
constexpr int playerInfoFromList = 86524; // opened from a row of members, friends or a ranking
constexpr int playerInfoFromCity = 55147;

/// Windows of a building: closing them is no return to the city.
bool isOrdinaryWindow(const Node& view)
{
    constexpr std::array<std::string_view, 5> ofBuildings{
        "BeAttackedView", "TrainingTroops", "SoldiersLevelUp", "MakeMaterialView", "CureBuildView"};
    return std::find(ofBuildings.begin(), ofBuildings.end(), view.className()) == ofBuildings.end();
}

/// Windows may also leave by themselves.
bool isAlive(const NodeRef& view) { return static_cast<bool>(view); }

bool hidesWhatLiesBelow(const NodeRef& view) { return view->data<PopWindow>().isHideMainScene; }

} // namespace

void PopStack::push(std::unique_ptr<Node> view)
{
    GameEvent::dispatchEvent(GameEvent::GAME_QV_CHANGE_POP_LIST);
    // Chat and player information are children of the scene with fixed tags and not entries of the
    // list, so they are looked for by tag.
    if (auto* chat = dynamic_cast<PopUpBaseMask*>(scene_.childByTag(chatPanel)); chat && chat->visible())
        chat->onClose();
    if (Node* info = scene_.childByTag(playerInfoFromList)) {
        info->remove();
        setMapControlVisible(true); // what comes may not cover what it hid
    }
    if (FriendPanel* friends = friendPanel(); friends && friends->isShow())
        friends->hideView();
    dropFreed();
    if (!view)
        return;
    // A dialog only dims what lies below, and leaves without telling the stack.
    if (dynamic_cast<PopUpBaseMask*>(view.get()))
        view->data<PopWindow>().isHideMainScene = false;
    popList_.emplace_back(scene_.add(std::move(view)));
}

bool PopStack::pop(NodeRef view, bool showMap, bool silent)
{
    if (!silent)
        GameEvent::dispatchEvent(GameEvent::GAME_QV_CHANGE_POP_LIST);
    // From here on each entry is alive, which the check for the last window needs because it
    // dereferences them.
    dropFreed();
    const auto place = std::find(popList_.begin(), popList_.end(), view);
    if (place == popList_.end())
        return false;
    popList_.erase(place);
    // Windows of buildings do not count as left. With CureBuildView below Shop, closing Shop is a
    // return to the city, and closing CureBuildView afterwards is not.
    const bool isLastWindow = std::none_of(popList_.begin(), popList_.end(),
                                           [](const NodeRef& left) { return isOrdinaryWindow(*left); });
    if (isLastWindow && isOrdinaryWindow(*view) && view->className() != "BuildStoreView")
        GameEvent::dispatchEvent(GameEvent::EVENT_QV_RETURN_TO_THE_MAIN_CITY_EMBATTLE);
    // Asked again because a listener of the event just sent may have removed the view.
    if (view)
        view->remove();
    if (showMap)
        setMapControlVisible(true);
    return true;
}

void PopStack::closeAll()
{
    // Each turn closes the top view or, if that one has left already, clears out the dead entries,
    // so the loop ends. The pops are silent and one event of a change follows at the end; the
    // return to the city is still announced by the pop that earns it.
    while (!empty())
        pop(popList_.back(), true, true);
    if (Node* info = scene_.childByTag(playerInfoFromCity))
        info->remove();
    GameEvent::dispatchEvent(GameEvent::GAME_QV_CHANGE_POP_LIST);
}

void PopStack::setMapControlVisible(bool show)
{
    dropFreed();
    // Finds the highest view that covers the screen; `below` starts right under it, or at the end
    // of the list if none covers. With Shop, Season and a dialog on top, the cover is Season:
    // showing makes the dialog and Season visible, hiding takes Shop and the city away. Showing
    // never hides anything.
    const auto cover = std::find_if(popList_.rbegin(), popList_.rend(), hidesWhatLiesBelow);
    const bool isCovered = cover != popList_.rend();
    const auto below = isCovered ? std::next(cover) : cover;
    if (show) {
        std::for_each(popList_.rbegin(), below, [](const NodeRef& view) { view->setVisible(true); });
        if (city_ && !isCovered)
            city_->setVisible(true);
    } else {
        std::for_each(below, popList_.rend(), [](const NodeRef& view) { view->setVisible(false); });
        if (city_)
            city_->setVisible(false);
    }
}

NodeRef PopStack::top() const
{
    // Being const, it cannot drop dead entries and steps over them. A top view away from x 0 gives
    // an empty reference, not the next one down.
    const auto top = std::find_if(popList_.rbegin(), popList_.rend(), isAlive);
    return top != popList_.rend() && (*top)->position().x == 0 ? *top : NodeRef();
}

bool PopStack::empty() const { return std::none_of(popList_.begin(), popList_.end(), isAlive); }

void PopStack::addSmall(std::string_view className) { smallPopList_.emplace(className); }

void PopStack::removeSmall(std::string_view className)
{
    if (className == "all")
        smallPopList_.clear();
    else if (const auto found = smallPopList_.find(className); found != smallPopList_.end())
        smallPopList_.erase(found);
}

bool PopStack::hasSmall(std::string_view className) const { return smallPopList_.contains(className); }

void PopStack::dropFreed()
{
    std::erase_if(popList_, [](const NodeRef& view) { return !isAlive(view); });
}

} // namespace qv
