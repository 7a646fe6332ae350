/*
 * Shows the rules of a feature as numbered paragraphs in a scrolling list. The type picks a row of
 * a fixed table, the row gives the text keys of the title and the paragraphs, and `showParagraphs`
 * builds the rows, fits the body to their total length and then places them.
 */
#include "client/kit/function_info_view.h"

#include "client/runtime/screen/layout.h"
#include "client/runtime/session/setting_model.h"
#include "client/runtime/start/start_up.h"
#include "client/runtime/text/reading_side.h"
#include "client/tables/config_help.h"
#include "engine/host/host.h"
#include "engine/ui/scroll_view.h"

#include <algorithm>

namespace qv
{

namespace
{

struct Rules {
    std::string_view type, title;
    std::string_view stem; // of the keys of its paragraphs,
    int first, last;       // which end in these numbers
};

// Both ends count: "slaveRule" shows the six texts from "cage_rule_1001" to "cage_rule_1006". The
// types have to be unique, as the first match wins.
constexpr Rules allRules[] = {
    {"rewardOff", "xs_rule_1000", "xs_rule_", 1001, 1005},
    {"heroTown", "trial_1001", "trial_", 1022, 1027},
    {"slaveRule", "cage_rule_1000", "cage_rule_", 1001, 1006},
    {"trainHallRule", "1534", "train_rule_", 1000, 1004},
    {"anti_addictionView", "fcm_1022", "fcm_", 1015, 1019},
    {"donate_select_info", "2668", "state_", 1050, 1053},
    {"country_help_info", "country_help", "state_", 1043, 1045},
    {"country_gift_info", "item_58019", "state_gift_", 1003, 1007},
    {"privacy", "3067", "privacy_", 1000, 1004},
};

} // namespace

FunctionInfoView::FunctionInfoView(std::string_view type) : Dialog("alert/Layer_Function_Info")
{
    const auto rules = std::ranges::find(allRules, type, &Rules::type);
    // Has to come before `rules` is read, since an unknown type leaves it at the end of the table.
    ensure(rules != std::end(allRules), concat("there are no rules called ", type));
    setTitle(ConfigHelp::getTipStr(rules->title));
    std::vector<std::string> paragraphs;
    for (int number = rules->first; number <= rules->last; ++number)
        paragraphs.push_back(ConfigHelp::getTipStr(concat(rules->stem, number)));
    showParagraphs(paragraphs);
}

void FunctionInfoView::showParagraphs(const std::vector<std::string>& paragraphs)
{
    constexpr float gap = 16;
    auto& scroll = ui.child<ScrollView>("scroll");
    std::vector<NodeRef> rows;
    float length = gap;
    for (const std::string& paragraph : paragraphs) {
        Ui row = Layout::loadNode("alert/Node_Function_Rule");
        row.setText("ttf", paragraph);
        row.setNumber("ttf_number", std::ssize(rows) + 1);
        // A row grows with its text but never gets lower than its layout, so a single line keeps
        // the room for its number.
        row.resize({row.root().width(), std::max(row.root().height(), row.child("ttf").height())});
        mirrorForReading(row.child("number"));
        mirrorForReading(row.child("ttf"));
        length += row.root().height() + gap;
        rows.emplace_back(row.addTo(scroll.content()));
    }

    Node& body = ui.child("bg"); // it shrinks to a short text
    // A list 600 high with a text of 400 takes 200 off the body; a longer text takes off nothing.
    ui.resize(body, {body.width(), body.height() - std::max(0.f, scroll.height() - length)});
    scroll.setContentSize({scroll.width(), length});
    // Read after the body has shrunk. The spare point keeps a text that just fits from scrolling
    // because of rounding.
    scroll.setTouchable(length > scroll.height() + 1);
    // Placed from the top down, once the whole length is known. Rows of 50 and 80 make a length of
    // 16 + 66 + 96 = 178 and lie at 112 and 16, which leaves the same gap above, between and below
    // them.
    float y = length;
    for (const NodeRef& row : rows)
        row->setPosition(0, y -= gap + row->height());
    scroll.scrollTo({});
}

void openPrivacyPolicy()
{
    if (startUp().legalHost.empty())
        showDialog<FunctionInfoView>("privacy");
    else
        theHost().openAddress(SettingModel::getLinkUrl());
}

} // namespace qv
