/*
 * Binds six buttons of the "toasts" board to short messages of TipLayer: plain ones, one with a
 * picture, a long one, a series, and one that a dialog follows.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/screen/tip_layer.h"

namespace qv
{

namespace
{

class ToastsPage : public BoardPage
{
public:
    explicit ToastsPage(Size size) : BoardPage("toasts", size, {"icon_soldier_big"})
    {
        onButton("btn_1", "toasts_refusal", [] { TipLayer::play(galleryText("toasts_no_wood")); });
        onButton("btn_2", "toasts_news", [] { TipLayer::play2(galleryText("toasts_built")); });
        onButton("btn_3", "toasts_picture",
                 [] { TipLayer::playWithPictures("", "icon_Soldier001n.png", galleryText("toasts_freed")); });
        onButton("btn_4", "toasts_long", [] { TipLayer::play2(galleryText("toasts_raid")); });
        // The delays are 0, 0.9 and 1.8 for waves 1, 2 and 3. Each callback copies `wave`, since
        // the loop is over when the later ones run.
        onButton("btn_5", "toasts_several", [this] {
            for (int wave = 1; wave <= 3; ++wave)
                after(0.9 * (wave - 1),
                      [wave] { TipLayer::play2(formatText(galleryText("toasts_wave"), wave), 28); });
        });
        // The delay lets the message begin before the dialog comes up.
        onButton("btn_6", "toasts_dialog", [this] {
            TipLayer::play(galleryText("toasts_no_wood"));
            after(0.4, [] { AlertYesNo::create({.msg = galleryText("toasts_buy_wood")}); });
        });
    }
};

} // namespace

std::unique_ptr<Node> toastsPage(Size size) { return create<ToastsPage>(size); }

} // namespace qv
