#pragma once

#include "client/kit/common_bg_view.h"
#include "client/rules/map_id.h"

namespace qv
{

/// All heroes as cards; with an altar, those who could stand on it.
class HeroShowView : public CommonBgView
{
public:
    explicit HeroShowView(MapId altar);

private:
    void refresh();
    void guideToSummon(NodeRef card);

    MapId altar_;
};

/// The name of that altar, or the word for heroes.
std::string heroWindowTitle(const MapId& altar);

} // namespace qv
