/*
 * Draws the icon of an item, a resource or a named frame. The constructor picks the picture, sets
 * the marks and then the scale, in this order, since a width can only be fitted once the picture
 * has given the node its size. The methods that change the picture or the scale later overwrite
 * what was set before, so the last call wins.
 */
#include "client/kit/icons/icon_view.h"

#include "client/runtime/builders/icons.h"
#include "client/runtime/screen/display.h"
#include "client/runtime/screen/layout.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/item_ids.h"
#include "engine/draw/sprite.h"

#include <algorithm>

namespace qv
{

namespace
{

// Rounds down to whole hours, and from 24 hours on to whole days: 7200 seconds are 2 hours, 90000
// are 1 day.
std::string durationText(int64_t seconds)
{
    const int64_t hours = seconds / 3600;
    return hours < 24 ? formatText(ConfigHelp::getTipStr("time_hour"), hours)
                      : formatText(ConfigHelp::getTipStr("time_day"), hours / 24);
}

/// Some words of resources stand for items.
Value itemShownFor(const Value& id)
{
    const Value row = ConfigHelp::getItemConfig(id);
    return row.has("id") ? row["id"] : id;
}

} // namespace

IconView::IconView(const Value& id, const IconOptions& options)
    : id_(id), ui_(Layout::loadNode("common/Node_Icon"))
{
    setAnchor(0.5f, 0.5f);
    setSize(ui_.root().size());
    ui_.addTo(*this);
    float scale = options.scale;
    if (options.frame.empty()) {
        // Only the picture and the marks follow the item. `id_` keeps the word that was given, by
        // which the heaps and the shop look know a resource.
        const Value item = itemShownFor(id);
        const std::string picture = ConfigHelp::getConfigIcon(item, options.big);
        const bool hasTwin = !checkInvalid(picture) && thePictures().has("dob_" + picture);
        initSprite(hasTwin ? "dob_" + picture : picture);
        // The twin has twice the size, so half the scale shows it as large as the plain picture.
        scale /= hasTwin ? 2 : 1;
        showMarks(item);
    } else {
        initSprite(options.frame);
    }
    setToMaxWidth(options.maxWidth, scale);
    // Comes last and sets a scale of its own, so for resources neither `maxWidth` nor `scale` from
    // the options holds.
    if (options.shopLook)
        takeShopLook();
}

void IconView::showMarks(const Value& item)
{
    ui_.setVisible("icon_fragment", ConfigHelp::getEmblemType(item) == ITEM_FRAGMENT);
    if (const Value row = ConfigHelp::getItemConfig(item); row["itemType"] == "exp") {
        ui_.setVisible("ttf_time", true);
        ui_.setText("ttf_time", durationText(row["hot"].toInt()));
    }
}

void IconView::takeShopLook()
{
    const bool isDiamonds = id_ == "gold" || id_ == "credits";
    if (!isDiamonds && id_ != "coin" && id_ != "wood")
        return;
    initSprite(isDiamonds      ? "shop_gold_4.png"
               : id_ == "coin" ? "shop_resource_3.png"
                               : "shop_resource_6.png");
    setScale(0.9f);
}

void IconView::initSprite(std::string picture)
{
    // Kept even if no picture has this name; then the old picture and the old size stay.
    url_ = std::move(picture);
    auto& icon = ui_.child<Sprite>("icon");
    if (!showFromAnySheet(icon, url_) || icon.size() == size())
        return;
    // The node takes the size of its picture, because the methods that fit a width or a height
    // divide by it.
    setSize(icon.size());
    ui_.resize(size());
}

IconView& IconView::setNumHandle(int64_t count, float scale)
{
    // An id without heaps gives an empty name, and then the scale stays untouched too.
    if (const std::string heap = getCurrencyIcon(id_.textView(), count); !heap.empty()) {
        initSprite(heap + ".png");
        setScale(scale);
    }
    return *this;
}

IconView& IconView::setToMaxWidthHandle(std::optional<float> wantedWidth, std::optional<float> wantedHeight)
{
    // A width takes precedence, and the height counts only without one. For a picture 200 wide, a
    // wanted 300 gives a scale of 1.5.
    if (wantedWidth)
        setScale(*wantedWidth / width());
    else if (wantedHeight)
        setScale(*wantedHeight / height());
    return *this;
}

IconView& IconView::setToMaxHeightHandle(float highest)
{
    if (highest < height())
        setScale(highest / height());
    return *this;
}

IconView& IconView::setToMaxWidth(float maxWidth, float scale)
{
    // With a scale of 1, a picture 200 wide and a limit of 50 gives 0.25, while a limit of 300
    // leaves it at 1.
    setScale(maxWidth > 0 ? std::min(scale, maxWidth / width()) : scale);
    return *this;
}

bool IconView::checkInvalid(std::string_view picture)
{
    constexpr std::string_view plain[] = {"exp.png",     "box_key_gold.png", "box_key_purple.png",
                                          "box_key.png", "gold.png",         "wood.png",
                                          "coin.png"};
    return std::ranges::count(plain, picture) > 0;
}

} // namespace qv
