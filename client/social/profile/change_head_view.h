#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// The portraits among which the player can choose. It stays open, so that he can try several.
class ChangeHeadView : public Dialog
{
public:
    ChangeHeadView(std::string current, Callback<const std::string&> onChanged);

private:
    void fillCell(Ui& cell, const std::string& head);
    void choose(const std::string& head);
    void chosen(const std::string& head);

    std::string current_;
    bool isAsking_ = false;
    ActionId patience_ = {};
    Callback<const std::string&> onChanged_;
    RowList<std::string> heads_;
};

} // namespace qv
