/*
 * Loads the layout in init(), where a subclass's getLayoutUrl() already counts.
 */
#include "client/kit/alert_base.h"

namespace qv
{

void AlertBase::init()
{
    Dialog::init();
    load(getLayoutUrl());
    setCanTouchArea({});
    if (!title_.empty())
        setTitle(title_);
}

} // namespace qv
