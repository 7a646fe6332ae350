/*
 * Shows the frame of CommonBgView in three variants around a small gallery. PortraitsView is the
 * pattern for a subclass: it passes layout, title and purses to the base, then fills `ui` through
 * a RowList. Tapping a card opens one more such window, which lets the stack of windows be tried
 * as well.
 */
#include "app/samples/sample.h"
#include "client/kit/common_bg_view.h"
#include "client/kit/lists/row_list.h"
#include "client/tables/config_help.h"

#include <numeric>

namespace qv
{

namespace
{

/// The least that a window needs. Each of its cards opens another.
class PortraitsView : public CommonBgView
{
public:
    explicit PortraitsView(Purses purses)
        : CommonBgView({.layout = "gallery/portraits",
                        .title = ConfigHelp::getTipStr("gallery_guests_title"),
                        .purses = purses})
    {
        std::vector<int> heads(23);
        // Numbers the cards 0 to 22, which fillCard() turns into "head0.png" to "head22.png".
        std::iota(heads.begin(), heads.end(), 0);
        cards_.show(heads);
    }

private:
    static void fillCard(Ui& card, int head)
    {
        card.setPicture("head", concat("head", head, ".png"));
        card.onTap("card", [] { showWindow<PortraitsView>(Purses::Diamonds); });
    }

    // The base class has loaded `ui` before this member is made, and the list is ready when the
    // constructor's body calls show().
    RowList<int> cards_{ui, {.row = "gallery/portrait_card"}, fillCard};
};

using Purses = CommonBgView::Purses;

const Sample plain("window", [] { showWindow<PortraitsView>(Purses::All); });
const Sample vouchers("window_vouchers", [] { showWindow<PortraitsView>(Purses::AllAndVouchers); });
const Sample backdrops("window_backdrops", [] {
    const auto window = showWindow<PortraitsView>(Purses::None);
    window->setBackground("commonbg/hero_bg_1.jpg");
    window->hideTitleBg();
    window->setItemBgShowHandle(true);
    window->getBtnNote().setVisible(true);
});

} // namespace

} // namespace qv
