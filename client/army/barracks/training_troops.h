#pragma once

#include "client/kit/dialog.h"
#include "client/rules/map_id.h"

namespace qv
{

/// The window of a barracks: four tabs, each a page that is made when it is chosen.
class TrainingTroops : public Dialog
{
public:
    enum Tab { Army = 1, Training, List, Journal };

    TrainingTroops(MapId bid, bool isGoArmy);
    void withdraw() override {} // it follows the record

    void loadTypeView(Tab tab);
    /// In place of the one that is shown.
    void showPage(std::unique_ptr<Node> page);

private:
    /// The training page of a barracks from the list.
    void chooseBuildCreate(const MapId& barracks, int number);
    void onTouchEndedHandle(bool, Point) override {} // a drag may end anywhere

    MapId bid_;
    Tab tab_ = Training;
};

} // namespace qv
