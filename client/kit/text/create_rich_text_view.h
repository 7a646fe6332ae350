#pragma once

#include "client/runtime/text/rich_text_con.h"
#include "engine/text/label.h"

namespace qv
{

struct PlayerTextOptions {
    std::string style; // of FontTpye; goes before all other looks
    Size area;         // lines break at its width; a height of 0 grows with the text

    // Only in the place of a label:
    int tag = 48248; // one for each label of the same parent
    std::optional<Color> textColor;
    std::optional<Color> outlineColor;
    std::optional<float> outlineSize;
    float lineHeight = 0; // more space between lines
};

/// What a player typed, such as a name, in any mix of scripts and never as markup.
class CreateRichTextView : public Node
{
public:
    /// Holds the text and is as large as it; white at size 20 without a style.
    explicit CreateRichTextView(std::string_view text, const PlayerTextOptions& options = {});
    /// Hides the label and shows its text in its place and look, instead of an earlier one of the same tag.
    /// That text belongs to the label's parent: this view is only a handle, which need not be kept.
    explicit CreateRichTextView(Ref<Label> label, const PlayerTextOptions& options = {});

    /// For all else, such as its look. Empty when the label was gone or without a parent.
    Ref<RichTextCon> richTextCon() const { return text_; }
    Size getTextSize() const { return text_ ? text_->size() : Size{}; }
    CreateRichTextView& setToRight() { return setAlignment(Align::Right); }
    CreateRichTextView& setAlignment(Align horizontal, AlignV vertical = AlignV::Top);
    CreateRichTextView& setLineSpacing(float space);
    CreateRichTextView& setRichVisible(bool visible);
    CreateRichTextView& setRichScale(float scale);

private:
    void fitText();

    Ref<RichTextCon> text_;
};

std::unique_ptr<CreateRichTextView>
CreateFontFormatOfThePlayerInputText(std::string_view text, const PlayerTextOptions& options = {});
std::unique_ptr<CreateRichTextView>
CreateFontFormatOfThePlayerInputText(Ref<Label> label, const PlayerTextOptions& options = {});

} // namespace qv
