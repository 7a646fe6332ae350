#pragma once

#include "base/value.h"
#include "engine/scene/node.h"

#include <memory>
#include <string_view>

namespace qv
{

/// A count on red, or a word with a shine: on red, on the green of what is free, on the gold of what is new.
enum class BadgeStyle { Count, Word, Free, New };

/// A badge for what has none in its layout, with its middle at its position.
class HomeViewTipNum : public Node
{
public:
    /// Shown whatever the count is.
    explicit HomeViewTipNum(const Value& num, BadgeStyle etype = BadgeStyle::Count);
    std::string_view className() const override { return "HomeViewTipNum"; }

    void setNumString(const Value& num);
};

std::unique_ptr<HomeViewTipNum> createTipNum(const Value& count, BadgeStyle style = BadgeStyle::Count);
/// Brings a badge up to date: one made here, or the piece "tip_num" of a layout. A count of 0 hides it.
void createTipNum(const Value& count, NodeRef badge, BadgeStyle style = BadgeStyle::Count);
inline void GlobalUpdateTipNum(const Value& count, NodeRef badge) { createTipNum(count, std::move(badge)); }

} // namespace qv
