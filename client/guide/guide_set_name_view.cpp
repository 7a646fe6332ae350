/*
 * Asks for the city's name, starting from a random proposal. The return key and the button both
 * lead to send(); success goes on to named(), which closes the dialog and tells its opener.
 * proposal_ links the steps: it tells an offered name from one he typed, both when the field gets
 * the focus and when the server refuses.
 */
#include "client/guide/guide_set_name_view.h"

#include "base/text.h"
#include "client/channel/rpc_profile.h"
#include "client/rules/profile.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/engine.h"
#include "engine/ui/text_field.h"

namespace qv
{

namespace
{

/// One that he may well keep.
std::string pleasantName()
{
    std::string name;
    for (const char* words : {"city_name_begins", "city_name_ends"}) {
        const std::vector<std::string> parts = split(ConfigHelp::getTipStr(words), '|');
        name += parts[static_cast<size_t>(theRandom().whole(0, std::ssize(parts) - 1))];
    }
    return name;
}

} // namespace

GuideSetNameView::GuideSetNameView(Callback<> onNamed)
    : Dialog("guide/Layer_Guide_Set_name", {.dim = 0.6f, .closesEasily = false}), onNamed_(std::move(onNamed))
{
    auto& field = ui.child<TextField>("input_bg");
    field.setMaxLength(longestPlayerName);
    field.onFocus([this, &field](bool isFocused) { // what he types takes its place
        if (isFocused && field.text() == proposal_)
            field.setText({});
    });
    field.onReturn([this] { send(); });
    ui.onTap("btn_sure", [this] { send(); });
    propose();
}

/// Names are unique, and the pleasant ones few.
void GuideSetNameView::propose()
{
    constexpr int plainProposals = 2;
    proposal_ = pleasantName();
    // Counted before the test, so proposals one and two stay plain and the third is the first to
    // get a number from the range 2 to 999.
    if (++proposals_ > plainProposals)
        proposal_ += concat(" ", theRandom().whole(2, 999));
    ui.child<TextField>("input_bg").setText(proposal_);
}

void GuideSetNameView::send()
{
    const std::string name = ui.child<TextField>("input_bg").text();
    if (name.empty())
        TipLayer::code(1107);
    else
        RpcCode::onSetNameClickHandle(name, {this, &GuideSetNameView::named},
                                      {this, [this, name](Http::End end) {
                                           // Compares the name that was sent, not what the field
                                           // holds by now. A name he typed himself stays there for
                                           // him to change.
                                           if (end == Http::End::Refused && name == proposal_)
                                               propose();
                                       }});
}

void GuideSetNameView::named()
{
    // Copied first, since remove() may destroy this dialog and onNamed_ with it.
    const Callback<> onNamed = onNamed_;
    remove();
    onNamed();
}

} // namespace qv
