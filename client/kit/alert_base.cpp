#include "client/kit/alert_base.h"

#include "client/kit/layout_format.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/text/language_text.h"

namespace qv
{

void AlertBase::onEnter()
{
    layout = Layout::loadLayer(getLayoutUrl());
    layout.addTo(*this);
    Node& close = layout.child("btn_close");
    LayoutFormat::GlobalAlertFormat(layout.child("ttf_title"), layout.child("bg"), close);
    addCloseButtonListener(close, [this](Node&) { onClose(); });
    if (!title_.empty())
        setTitle(title_);
}

void AlertBase::setTitle(std::string_view text)
{
    GlobalLanguageHandle(layout.child("ttf_title"), text, {.keepAlign = true});
}

} // namespace qv
