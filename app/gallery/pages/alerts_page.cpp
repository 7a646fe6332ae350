#include "app/gallery/pages.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/click.h"
#include "client/runtime/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <array>

namespace qv
{

/// Each button opens what it names.
std::unique_ptr<Node> alertsPage(Size size)
{
    struct Alert {
        const char* name;
        void (*open)();
    };
    static constexpr std::array alerts{
        Alert{"question", [] { AlertYesNo::create({.msg = ConfigHelp::getTipStr("maintain_1003")}); }},
        Alert{
            "notice",
            [] { AlertYesNo::create({.msg = ConfigHelp::getTipStr("maintain_1003"), .isOnlySure = true}); }},
        Alert{"toast", [] { TipLayer::play(ConfigHelp::getTipStr("hero_list_1003")); }},
    };

    auto page = std::make_unique<Node>();
    page->setSize(size);
    float y = size.height - 60;
    for (const Alert& alert : alerts) {
        auto& button = page->add(std::make_unique<Button>("common_btn_new_single_1.png", alert.name));
        button.setName(alert.name);
        button.setSize(220, 60);
        button.setPosition(size.width / 2, y);
        addClickEventListenerNew(button, [open = alert.open](Node&) { open(); });
        y -= 80;
    }
    return page;
}

} // namespace qv
