#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "client/kit/ui.h"
#include "client/runtime/screen/layers.h"

namespace qv
{

/// The base of a dialog above the running scene. It dims the screen, pops its layout in, and closes by the
/// layout's `btn_close`, by a tap outside its `bg` and by the back key. A subclass fills `ui` in its
/// constructor; its class name is that of C++.
class Dialog : public PopUpBaseMask
{
public:
    struct Options {
        float dim = 0.5f;
        bool closesEasily = true; // false: not by a tap outside; by the back key if it has a close button
        bool popsIn = true;       // false: it has an entrance of its own
    };

    explicit Dialog(std::string_view layout) : Dialog(layout, {}) {}
    Dialog(std::string_view layout, Options options);

    /// For a title that is no fixed "ttf_title.key".
    void setTitle(std::string_view text) { ui.setText("ttf_title", text); }

    bool mustBeAnswered() const override;
    /// Overrides call the base's.
    void onEnter() override;
    std::string_view className() const override { return classNameOf(*this); }

protected:
    /// For a family that knows its layout only in init(), and loads it there.
    explicit Dialog(Options options);
    void load(std::string_view layout);

    void onTouchEndedHandle(bool inside, Point point) override;
    void onBackKey() override;

    Ui ui;

private:
    Options options_;
};

/// Adds a dialog to the running scene. Empty when there is none.
NodeRef showDialog(std::unique_ptr<Node> dialog, int layer = Layer::dialog);

///     showDialog<MailView>(letters);
template <class T, class... Arguments>
Ref<T> showDialog(Arguments&&... arguments)
{
    return showDialog(create<T>(std::forward<Arguments>(arguments)...)).template as<T>();
}

} // namespace qv
