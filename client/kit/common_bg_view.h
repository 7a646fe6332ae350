#pragma once

#include "client/kit/ui.h"

#include <functional>

namespace qv
{

/// The base of a window that fills the screen: a bar with title, back, chat, close and the player's purses
/// above the window's own layout, which keeps clear of a cut-out in the display. A subclass fills `ui` in its
/// constructor; its class name is that of C++.
class CommonBgView : public Node
{
public:
    enum class Purses { None, Diamonds, All, AllAndVouchers };

    struct Options {
        std::string_view layout;
        std::string title;
        Purses purses = Purses::All;
        bool fillsScreen = false;        // the layout also lies behind the bar, and at a cut-out
        bool letsTouchesThrough = false; // to what lies below
    };
    explicit CommonBgView(const Options& options);

    /// Run by onClose(), before the window goes.
    std::function<void()> removeFunc;
    /// Whether onClose() empties the whole stack of windows. The close button sets it.
    bool isCloseAll = false;

    virtual void onClose();
    /// The back button and the back key.
    virtual void onBackClickHandle() { onClose(); }
    void removeSelfFromList();

    void setTitle(std::string_view text) { com_params.setText("ttf_name", text); }
    /// A loose picture in place of the tapestry: "commonbg/hero_bg.png".
    void setBackground(std::string_view picture);
    float getTitleHeight() const;
    /// Where rewards fly to; empty while their purse is hidden.
    NodeRef getIconCoinHandle() const { return shownIcon("icon_coin"); }
    NodeRef getIconWoodHandle() const { return shownIcon("icon_wood"); }
    NodeRef getIconGoldHandle() const { return shownIcon("icon_diamonds"); }
    /// Hidden until a window shows them.
    Node& getBtnNote() { return com_params.child("btn_other_note"); }
    Node& getLayoutTime() { return com_params.child("layout_time"); }

    void hideBtnRecharge() { com_params.setVisible("btn_recharge", false); }
    virtual void setRechargeVisible(bool visible);
    void setBackExitState(bool visible = true);
    void setChatVisible(bool visible) { com_params.setVisible("btn_chat", visible); }
    void setSecondBgVisible(bool visible) { com_params.setVisible("second_bg", visible); }
    void hideTitleBg() { com_params.setVisible("bg_top_2", false); }
    /// The bar for a window whose picture lies behind it: all buttons on backdrops, or the title on a plate
    /// and the chat in the place of the close button.
    virtual void setItemBgShowHandle(bool withBackdrops);
    virtual std::string getLogoUrl() const { return "common_logo.png"; }

    /// Overrides call the base's.
    void onEnter() override;
    std::string_view className() const override { return classNameOf(*this); }

protected:
    /// Of the touches that nothing in the window takes.
    virtual void onTouchMoved(const Touch&) {}
    virtual void onTouchEnd(const Touch&) {}

    Ui ui;
    Ui com_params; // the frame
    Point touchLocation;
    bool isBeganing = false;

private:
    void listenToTouches(bool swallow);
    void wireButtons();
    void showChatBadge(bool isRepeat);
    NodeRef shownIcon(std::string_view name) const;
};

/// Pushes a window on the running scene's stack. Empty when there is no scene.
NodeRef showWindow(std::unique_ptr<Node> window);

///     showWindow<MailView>();
template <class T, class... Arguments>
Ref<T> showWindow(Arguments&&... arguments)
{
    return showWindow(create<T>(std::forward<Arguments>(arguments)...)).template as<T>();
}

} // namespace qv
