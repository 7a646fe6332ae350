#pragma once

#include "client/kit/dialog.h"

namespace qv
{

/// The rules of a feature, as paragraphs.
class FunctionInfoView : public Dialog
{
public:
    /// "rewardOff", "heroTown", "slaveRule", "trainHallRule", "anti_addictionView", "donate_select_info",
    /// "country_help_info", "country_gift_info" or "privacy".
    explicit FunctionInfoView(std::string_view type);

private:
    void showParagraphs(const std::vector<std::string>& paragraphs);
};

/// The page of the build's `legalHost`, or the game's own text where there is none.
void openPrivacyPolicy();

} // namespace qv
