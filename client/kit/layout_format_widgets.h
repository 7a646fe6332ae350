#pragma once

#include "client/kit/lists/com_auto_add_scroll_view.h"
#include "client/kit/lists/com_auto_scroll_view.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/runtime/navigation/item_icons.h"

/// Short ways to the widgets that screens put into their layouts.
namespace qv::LayoutFormat
{

template <class Element>
auto autoScroll(AutoScrollParams params, std::vector<Element> list, typename RowOf<Element>::Factory getItem)
{
    return ComAutoScrollView<Element>::create(std::move(params), std::move(list), std::move(getItem));
}

template <class Element>
auto autoAddScroll(AutoAddScrollParams params, std::vector<Element> list,
                   typename RowOf<Element>::Factory getItem)
{
    return ComAutoAddScrollView<Element>::create(std::move(params), std::move(list), std::move(getItem));
}

inline ItemIcon createItemIcons(const Value& id, const IconOptions& options = {})
{
    return createItemIcon(id, options);
}

/// In three units, unlike the function of this name outside LayoutFormat.
inline auto timeFormatsmh(int64_t seconds, CountDownOptions options = {})
{
    return createCountDownRichText(seconds, std::move(options));
}

} // namespace qv::LayoutFormat
