#pragma once

#include "engine/input/input.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"

#include <functional>

namespace qv
{

/// What the player types: one line, or several. A tap gives it the focus; a tap elsewhere takes it away, and
/// so does Enter in a single line. Dragging, a double tap and Shift select; Ctrl with A, C, X and V does what
/// it does everywhere.
class TextField : public Panel, public TextInput
{
public:
    /// `look`: a panel of the theme; `look` + "_focus", where it exists, while it has the focus.
    explicit TextField(std::string look = "text_field", Size size = {395, 35});
    ~TextField() override;

    const std::string& text() const { return text_; }
    void setText(std::string text);
    void setPlaceholder(std::string text);
    const std::string& placeholder() const { return placeholder_; }
    /// In characters; 0: no limit.
    void setMaxLength(int characters);
    /// Shows dots, and lets nothing be copied.
    void setPassword(bool masked);
    /// Lines wrap at the field's width, and Enter begins a new one.
    void setSeveralLines(bool several);
    void setAlign(Align align);
    void setFont(std::string font);
    void setFontSize(float size);
    void setTextColor(Color color);
    void setPlaceholderColor(Color color);
    /// 0: as the text.
    void setPlaceholderSize(float size);
    /// Enter was pressed in a single line; the field has given up the focus.
    void onReturn(std::function<void()> callback) { onReturn_ = std::move(callback); }
    /// The player changed the text.
    void onChange(std::function<void()> callback) { onChange_ = std::move(callback); }
    /// It got the focus, or lost it.
    void onFocus(std::function<void(bool focused)> callback) { onFocus_ = std::move(callback); }

    void focus();
    bool focused() const;

    std::string_view kind() const override { return "field"; }
    /// Masked when it is a password.
    std::string shownText() const override;

    void typed(std::string_view text) override;
    void composing(std::string_view text) override;
    bool key(Key key) override;
    void focusLost() override;
    Rect caretBox() const override;

    void init() override;
    void beforeChildren(Canvas&) override;
    void afterChildren(Canvas&) override;
    bool clips(Point local) const override;

protected:
    void sizeChanged() override;

private:
    struct State;
    std::string text_;
    std::string placeholder_;
    std::function<void()> onReturn_;
    std::function<void()> onChange_;
    std::function<void(bool)> onFocus_;
    std::unique_ptr<State> state_;
};

} // namespace qv
