/*
 * Fills a badge that has three faces, one of which shows at a time. The constructor and the
 * createTipNum for an existing badge both end in dress, which picks the face, clears old shines
 * and writes the text. Only the latter also decides whether the badge is visible. A face or label
 * that the layout lacks fails in part.
 */
#include "client/runtime/builders/tip_num.h"

#include "client/runtime/effects/shine.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/language_text.h"
#include "engine/layout/find_below.h"
#include "engine/text/label.h"

namespace qv
{

namespace
{

constexpr int fadeTag = 0xbad6e;

Node& part(Node& badge, std::string_view name)
{
    Node* found = findBelow(badge, name);
    ensure(found, concat("a badge lacks its \"", name, "\""));
    return *found;
}

/// Hides the other faces.
Node& showFace(Node& badge, BadgeStyle style)
{
    const std::string_view chosen = style == BadgeStyle::Free  ? "bg_free"
                                    : style == BadgeStyle::New ? "bg_new"
                                                               : "bg";
    for (const std::string_view name : {"bg", "bg_free", "bg_new"}) {
        Node& face = part(badge, name);
        face.setVisible(name == chosen);
        // Taken from the chosen face too, since dress adds a new shine and the old one would stay
        // beside it.
        RemoveBtnGuang(face);
    }
    return part(badge, chosen);
}

void write(Node& face, std::string_view text, float scale)
{
    Node& label = part(face, "ttf");
    GlobalLanguageHandle(label, text, {.alt = true});
    label.setScale(scale);
}

void writeCount(Node& face, const Value& count)
{
    // 99 is written as it is, 100 as "99+" at 0.7. The scale is set each time, so a smaller count
    // gets its full size back.
    const bool many = count.toInt() > 99;
    write(face, many ? "99+" : count.toText(), many ? 0.7f : 1);
}

void dress(Node& badge, const Value& count, BadgeStyle style)
{
    Node& face = showFace(badge, style);
    if (style == BadgeStyle::Count)
        return writeCount(face, count);
    write(face, count.toText(), 1); // the layout keeps it 40 wide
    CreateProgressBarGuang(face, {ShineStyle::Badge});
}

void setShown(Node& badge, bool shown, bool fading)
{
    // A change from 1 to 2 ends here, and a fade under way goes on undisturbed.
    if (shown == badge.visible())
        return;
    badge.setVisible(shown);
    // A fade still running would go on changing the opacity set next.
    badge.stopActionsByTag(fadeTag);
    badge.setOpacity(shown && fading ? 0 : 255);
    if (shown && fading)
        badge.run(action::fadeIn(0.5), fadeTag);
}

} // namespace

HomeViewTipNum::HomeViewTipNum(const Value& num, BadgeStyle etype)
{
    Layout::loadNode("home/Node_Home_Tip_Num").addTo(*this);
    dress(*this, num, etype);
}

// Writes on the red face only; it neither switches faces nor hides the badge at 0.
void HomeViewTipNum::setNumString(const Value& num) { writeCount(part(*this, "bg"), num); }

std::unique_ptr<HomeViewTipNum> createTipNum(const Value& count, BadgeStyle style)
{
    return create<HomeViewTipNum>(count, style);
}

void createTipNum(const Value& count, NodeRef badge, BadgeStyle style)
{
    if (!badge)
        return;
    const bool counts = style == BadgeStyle::Count;
    // Words show at once whatever they say; only counts can hide the badge and fade in.
    setShown(*badge, !counts || count.toInt() > 0, counts);
    dress(*badge, count, style);
}

} // namespace qv
