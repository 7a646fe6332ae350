/*
 * Shows a percentage as a bar that changes its picture and shines when it reaches 100.
 * `setPercentNew` compares the new value with the one on show, and touches picture and shine just
 * when the bar becomes full or stops being so.
 */
#include "client/kit/widgets/common_progress_view.h"

#include "base/text.h"
#include "client/runtime/assets/global_fun.h"
#include "client/runtime/effects/shine.h"

#include <algorithm>

namespace qv
{

CommonProgressView::CommonProgressView(const Params& params) : types_(params.types)
{
    GlobalFun::load(*this, "common_progress");
    const Size old = params.oldNode ? params.oldNode->size() : Size{};
    setSize(params.width.value_or(old.width), params.height.value_or(old.height));
    // Needed at the start, since `setPercentNew` sets no picture for a bar that begins below 100.
    showPicture(false);
    setPercentNew(params.percent);
}

CommonProgressView& CommonProgressView::setPercentNew(double percent, bool noShine)
{
    const int64_t whole = checkint(std::clamp(percent, 0.0, 100.0));
    const bool finished = whole == 100;
    // `noShine` therefore counts at the moment of filling: a later call with 100 adds no shine to
    // a bar that was filled without one.
    if (finished != (checkint(this->percent()) == 100)) {
        showPicture(finished);
        if (finished && !noShine)
            CreateProgressBarGuang(*this);
        else
            RemoveBtnGuang(*this);
    }
    setPercent(whole < 3 ? 0 : static_cast<float>(whole));
    return *this;
}

void CommonProgressView::sizeChanged()
{
    // The shine is made to the bar's size, so it is made again; a full bar without one stays
    // without.
    if (lightNode(*this))
        CreateProgressBarGuang(*this);
}

void CommonProgressView::showPicture(bool finished)
{
    setPicture(concat("common_progress_", types_ == Types::currency_2 ? "cage_" : "",
                      finished ? "finish" : "unfinish", ".png"));
}

std::unique_ptr<CommonProgressView> CreateCommonProgressView(const CommonProgressView::Params& params)
{
    return create<CommonProgressView>(params);
}

} // namespace qv
