/*
 * Lays out rows of two labels so that all of them meet at one vertical line. A first pass fills
 * the labels and finds the widest on each side; only then are the node's size and the line's x
 * known, and a second pass places the rows.
 */
#include "client/kit/tips/tip_columns.h"

#include "client/runtime/screen/layout.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "engine/text/label.h"

namespace qv
{

TipColumns::TipColumns(const std::vector<TipRow>& rows)
{
    constexpr float pitch = 22;
    float widestLeft = 0, widestRight = 0;
    for (const TipRow& row : rows) {
        LoadedLayout layout = Layout::loadNode("tip/Node_Tip_TTF");
        Label &left = layout.child<Label>("ttf_1"), &right = layout.child<Label>("ttf_2");
        GlobalLanguageHandle(left, row.left);
        GlobalLanguageHandle(right, row.right);
        mirrorForReading(left);
        mirrorForReading(right);
        for (const Label* label : {&left, &right}) {
            // The side is read from the position after mirroring, so in Arabic the names count
            // towards the right width.
            float& widest = label->position().x < 0 ? widestLeft : widestRight;
            widest = std::max(widest, label->width());
        }
        layout.addTo(*this);
    }

    setAnchor(0.5f, 0.5f);
    setSize(widestLeft + widestRight, pitch * static_cast<float>(rows.size()));
    // Starts half a row above the top, so that each step lands in a row's middle: two rows make a
    // height of 44 and stand at 33 and 11.
    float y = height() + pitch / 2;
    for (const auto& row : children())
        row->setPosition(widestLeft, y -= pitch);
}

} // namespace qv
