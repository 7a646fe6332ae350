#include "client/city/city.h"
#include "client/formation/page/formation_page.h"
#include "client/formation/page/overview_panels.h"
#include "client/kit/common_bg_view.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

/// The overview of all that the player keeps arranged. A tab is made at its first visit.
class FightWorldView : public CommonBgView
{
public:
    FightWorldView()
        : CommonBgView({.layout = "fight_world/embattle/Layer_Fight_View", .purses = Purses::None})
    {
        for (const Tab tab : {Defence, Attack, City})
            ui.onTap(tabs[tab].button, [this, tab] { show(tab); });
        show(Defence);
    }

private:
    enum Tab { Defence, Attack, City };
    static constexpr struct {
        const char* button;
        int title;
    } tabs[] = {{"btn_def", 3411}, {"btn_atk", 3410}, {"btn_city", 3475}};

    void show(Tab shown)
    {
        if (Node& parchment = ui.child("bg"); !panels_[shown])
            panels_[shown] = parchment.add(createPanel(shown, parchment.size()));
        setTitle(getTipStr(tabs[shown].title));
        for (const Tab tab : {Defence, Attack, City}) {
            ui.child<Button>(tabs[tab].button)
                .setLook(tab == shown ? Button::Look::Chosen : Button::Look::Normal);
            if (panels_[tab])
                panels_[tab]->setVisible(tab == shown);
        }
    }

    std::unique_ptr<Node> createPanel(Tab tab, Size size)
    {
        const auto onCopyMode = [this](bool isCopying) { ui.setVisible("tabs", !isCopying); };
        if (tab == Defence)
            return formation::createDefencePanel(size);
        if (tab == Attack)
            return formation::createAttackPanel(size, onCopyMode);
        return createCityLayoutsPanel(size, onCopyMode);
    }

    NodeRef panels_[std::size(tabs)];
};

} // namespace

void gotoBeforQvEmbattle() { showWindow<FightWorldView>(); }

} // namespace qv
