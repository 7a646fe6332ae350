#pragma once

#include "client/city/models/build_store_model.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

/// Where the player picks a new building. The map then lets him place it, and asks for its price.
class BuildStoreView : public Dialog
{
public:
    /// As openBuildStore().
    BuildStoreView(std::string_view tab, int64_t buildingId);

private:
    void showPurses();
    void wireTabs();
    void wireLeftMenu();
    void showList(std::string_view kind);
    void showLeftMenu(bool shown);
    void letCardsEnter();
    void hintAtWanted();
    void fillCard(Ui& card, const BuildStoreItemModel& offer);
    void pick(const BuildStoreItemModel& offer);
    /// The tutorial leads to another building.
    bool isAside(const BuildStoreItemModel& offer) const;

    int64_t wanted_;
    std::string kind_;
    float fullWidth_; // of the list's box
    RowList<BuildStoreItemModel> cards_;
};

} // namespace qv
