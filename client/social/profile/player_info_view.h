#pragma once

#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/kit/tabs.h"
#include "client/social/profile/player_info.h"

namespace qv
{

/// The page of a player. On his own he can change portrait, name and signature.
class PlayerInfoView : public CommonBgView
{
public:
    explicit PlayerInfoView(PlayerInfo info);

private:
    enum Tab : size_t { heroes, soldiers, defence };

    bool isOwn() const;
    void showPerson();
    void showLevel();
    void showSignature();
    void showTotals();
    void showGuild();
    void showActions();
    void turned(size_t tab);

    void changePortrait();
    void changeName();
    void changeSignature();

    PlayerInfo info_;
    RowList<PlayerInfo::Hero> heroes_;
    RowList<PlayerInfo::Soldier> soldiers_;
    Tabs tabs_{ui,
               {{"btn_1", "heroes"}, {"btn_2", "soldiers"}, {"btn_3", "field"}},
               std::bind_front(&PlayerInfoView::turned, this)};
};

} // namespace qv
