#pragma once

#include "base/geometry.h"
#include "engine/scene/action.h"
#include "engine/scene/ref.h"

#include <functional>
#include <optional>
#include <string>

namespace qv
{

using ClickHandler = std::function<void(Node&)>;

/// Fields that screens set on a node to change how it takes clicks: node.data<ClickFields>().isTouched =
/// false
struct ClickFields {
    bool isTouched = true;           // false refuses presses; the moving variant does not ask
    bool isProhibit = false;         // moving variant: refuses presses and calls onProhibited
    std::optional<Rect> spcial_rect; // moving variant: hit rectangle in the node's coordinates
    bool noNeedScaleAction = false;
    /// Moving variant: stops (false) and starts (true) the breathing of a node that the guide points at.
    std::function<void(bool)> breathe;

    // Kept by the functions below, in seconds of theClock().now().
    double clickedAt = -1; // a further click counts only Global_Click_Time later
    double isChange = 0;   // moving variant: a press is in progress until then
    ActionId look;         // the animation of a press or release
};

inline constexpr double Global_Click_Time = 0.2;

struct ClickOptions {
    int sound = 6; // effect id; 0: none
    std::optional<float> pressScale;
    bool refreshRect = false; // take the content size anew at every press
    bool darkenOwnColour = false;
    std::optional<Rect> customRect; // node's coordinates
    std::optional<Rect> clipRect;   // screen coordinates: where a press may start
};
/// The standard: shrinks and darkens while pressed, springs back. A second registration replaces the first.
void addClickEventListenerNew(NodeRef node, ClickHandler onClick, ClickOptions options = {});

struct PlainClickOptions {
    std::string soundName = "click"; // "": none
    std::optional<float> pressScale;
    bool refreshRect = false;
    bool scaleOnPress = true;
};
void addClickEventListener(NodeRef node, ClickHandler onClick, PlainClickOptions options = {});

struct TintClickOptions {
    std::string soundName = "click";
    std::optional<float> pressScale;
    bool refreshRect = false;
    std::optional<Color> pressColour;
    std::optional<Rect> rect; // node's coordinates
};
void addClickEventListenerChangeColor(NodeRef node, ClickHandler onClick, TintClickOptions options = {});
/// The look and reach of every dialog's close button.
void addCloseButtonListener(NodeRef node, ClickHandler onClick);

struct ListClickOptions {
    std::string soundName = "click";
    std::optional<float> pressScale;
    std::optional<Rect> clipRect;
    NodeRef liftNode;
    ClickHandler onProhibited;
};
/// For items in scrolling lists: a drag of more than 25 points is no click, and the list scrolls meanwhile.
void addClickEventListenerAndMoveCancel(NodeRef node, ClickHandler onClick, ListClickOptions options = {});

void setBtnTouchChangColor(NodeRef node, bool pressed, float scale, NodeRef liftNode = {});

} // namespace qv
