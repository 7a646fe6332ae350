/*
 * Shows text typed by a player, either inside a view of its own or in the place of an existing
 * label. Both constructors work out a look, build the text through typedText() and keep a
 * reference to it in text_. The parent of that text tells the two forms apart later: fitText()
 * resizes the view just when the text is its child. The setters do nothing if no text was made.
 */
#include "client/kit/text/create_rich_text_view.h"

#include "base/text.h"
#include "client/runtime/text/font_tpye.h"

namespace qv
{

namespace
{
RichTextConLook lookOf(float fontSize, const TextLook& letters)
{
    RichTextConLook look{.fontSize = fontSize,
                         .color = letters.color,
                         .outlineSize = letters.outlineWidth,
                         .shadowOffset = letters.shadowOffset,
                         .shadowBlur = letters.shadowBlur};
    // Without an outline the colour stays at the default of RichTextConLook; the shadow colour
    // below is treated alike.
    if (letters.outlineWidth > 0)
        look.outlineColor = letters.outlineColor;
    if (letters.shadowOffset != Point{})
        look.shadowColor = letters.shadowColor;
    return look;
}

RichTextConLook lookOf(std::string_view style)
{
    // A label that never enters a scene: it lets FontTpye fill in size and look, which are then
    // read back. An empty style leaves the label's own defaults.
    Label sample;
    if (!style.empty())
        FontTpye::setStyle(sample, style);
    return lookOf(sample.fontSize(), sample.look());
}

RichTextConLook lookOf(const Label& label, const PlayerTextOptions& options)
{
    // A style wins outright: neither the label's look nor the colours and outline in the options
    // are used.
    if (!options.style.empty())
        return lookOf(options.style);
    TextLook letters = label.look();
    // Black is set before the options apply, so an outlineSize given alone yields a black rim and
    // not a leftover colour of the label.
    if (letters.outlineWidth <= 0)
        letters.outlineColor = {0, 0, 0};
    letters.apply({.color = options.textColor,
                   .outlineColor = options.outlineColor,
                   .outlineWidth = options.outlineSize});
    return lookOf(label.fontSize(), letters);
}

std::unique_ptr<RichTextCon> typedText(std::string_view text, const RichTextConLook& look, Size area)
{
    auto made = create<RichTextCon>(stringDivisionByLanguages(text), look, area);
    made->onShow();
    return made;
}
} // namespace

CreateRichTextView::CreateRichTextView(std::string_view text, const PlayerTextOptions& options)
{
    setAnchor(0.5f, 0.5f);
    // Removes "\r\n" pairs, so "a\r\nb" becomes "ab"; a lone "\n" stays. The label form leaves its
    // text as it is.
    text_ = add(typedText(replaceAll(std::string(text), "\r\n", ""), lookOf(options.style), options.area));
    fitText();
}

CreateRichTextView::CreateRichTextView(Ref<Label> label, const PlayerTextOptions& options)
{
    if (!label || !label->parent())
        return;
    Node& parent = *label->parent();
    // Two labels under one parent need different tags, or the second call removes the first one's
    // text. The label may bear the tag itself, so it is spared.
    if (Node* earlier = parent.childByTag(options.tag); earlier && earlier != label.get())
        earlier->remove();
    label->setVisible(false);
    // Look, place and text are copied now. After a change to the label, call again: the hidden
    // label stays as the source.
    text_ = parent.add(typedText(label->text(), lookOf(*label, options), options.area), label->z());
    text_->setLineSpacing(options.lineHeight);
    text_->setTag(options.tag);
    text_->setAnchor(label->anchor());
    text_->setPosition(label->position());
}

CreateRichTextView& CreateRichTextView::setAlignment(Align horizontal, AlignV vertical)
{
    if (text_)
        text_->setAlign(horizontal, vertical);
    return *this;
}

CreateRichTextView& CreateRichTextView::setLineSpacing(float space)
{
    if (text_) {
        text_->setLineSpacing(space);
        fitText();
    }
    return *this;
}

CreateRichTextView& CreateRichTextView::setRichVisible(bool visible)
{
    if (text_)
        text_->setVisible(visible);
    return *this;
}

// Does not refit the view, so its size stays as it was before the scaling.
CreateRichTextView& CreateRichTextView::setRichScale(float scale)
{
    if (text_)
        text_->setScale(scale);
    return *this;
}

void CreateRichTextView::fitText()
{
    // In the label form the text hangs on the label's parent, and this view must neither centre it
    // nor take its size.
    if (text_->parent() != this)
        return;
    setSize(text_->size());
    text_->setPosition(area().center());
}

std::unique_ptr<CreateRichTextView> CreateFontFormatOfThePlayerInputText(std::string_view text,
                                                                         const PlayerTextOptions& options)
{
    return create<CreateRichTextView>(text, options);
}

std::unique_ptr<CreateRichTextView> CreateFontFormatOfThePlayerInputText(Ref<Label> label,
                                                                         const PlayerTextOptions& options)
{
    return create<CreateRichTextView>(std::move(label), options);
}

} // namespace qv
