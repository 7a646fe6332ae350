#pragma once

#include "client/kit/dialog.h"
#include "client/rules/map_id.h"
#include "client/works/building_stats.h"

#include <memory>

namespace qv
{

/// The page of one building: what it is and does, or what its next level costs and brings.
class BuildDescView : public Dialog
{
public:
    enum class Mode {
        Info,
        Upgrade,
        Nested, // the info of a building that an upgrade would bring, above that page
    };
    /// Of the city on the screen; nothing when that lacks the building. `func` starts the upgrade, once the
    /// player has agreed and can pay.
    static std::unique_ptr<BuildDescView> of(const MapId& building, Mode mode, Callback<> func = {});
    BuildDescView(std::shared_ptr<BuildItemModel> building, Mode mode, Callback<> func = {});

    void onEnter() override;
    /// The player has left it without an upgrade.
    void onClose() override;

private:
    void loadInfoDescNew();
    void loadUpComView();
    /// The page takes the height that these need.
    void showFigures(const std::vector<StatRow>& rows, const Strip& strip);
    void fillStripItem(Ui& item, const Strip::Entry& entry);
    void showDetails(const Strip::Entry& entry);

    void loadInfoBtn();
    void showPrice();
    void warn(const std::string& why);
    /// False when the upgrade is allowed.
    bool showGate();
    void pay();
    void bought();
    void upgrade();

    std::shared_ptr<BuildItemModel> build_model;
    Mode mode_;
    Callback<> func_;
    Award cost_;
};

} // namespace qv
