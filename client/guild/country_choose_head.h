#pragma once

#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// Where a guild's flag is put together: an emblem on a shield.
class CountryChooseHead : public Dialog
{
public:
    /// `onSave` gets both names.
    CountryChooseHead(std::string emblem, std::string shield,
                      Callback<const std::string&, const std::string&> onSave);

private:
    /// `part`: "emblem" or "shield", whose choice is `chosen`.
    void setIcon(Ui& cell, const std::string& part, const std::string& picture, std::string& chosen);
    void refresh();

    std::string emblem_, shield_;
    RowList<std::string> emblems_, shields_;
};

} // namespace qv
