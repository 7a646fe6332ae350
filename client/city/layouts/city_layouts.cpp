/*
 * Shows the layouts as cards with miniatures, in a panel that stands alone or in a window of its
 * own. `curIdx_` holds the chosen card and `isCopying_` the mode; taps change these and call
 * `show`, which sets cards and buttons from them and from the player's data. Copying a layout and
 * putting it in force go out as requests, and events about the city lead back to `show`. The
 * editor is a separate window, opened by layout number.
 */
#include "client/city/layouts/city_layouts.h"

#include "client/channel/rpc_city.h"
#include "client/city/layouts/city_miniature.h"
#include "client/city/layouts/single_city_thumbnail_view.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/common_bg_view.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/tables/config_help.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite.h"
#include "engine/scene/stage.h"
#include "engine/ui/button.h"

namespace qv
{

using namespace action;
using ConfigHelp::getTipStr;

namespace
{

constexpr int layoutCount = 3;
constexpr int editorTag = 2019;

int inForce() { return ownPlayer().cur_buildings_csys; }
size_t unplacedIn(int layout) { return ownPlayer().getBuildingsNotCreated(layout).size(); }

/// Fills a frame with one of the layouts. So small, a city crumbles unless each pixel is mixed from several:
/// it is drawn once at twice its size.
void showMiniature(Node& frame, int layout)
{
    // For a frame 300 wide the city is laid out 600 wide. The picture is then made with twice the
    // pixels per unit, so that it measures 300 again.
    constexpr float larger = 2;
    auto city = create<Node>();
    city->setSize(larger * frame.width(), larger * frame.height());
    city->add(create<CityMiniature>(layout)).fitInto(city->size());
    frame.removeChildren();
    if (const Result<Bitmap> drawn = theScreen().pictureOf(*city)) {
        auto& picture = frame.add(create<Sprite>());
        picture.show(makePicture(*drawn, larger * theStage().pixelsPerUnit()));
        picture.setPosition(frame.area().center());
    } else {
        // When no picture can be drawn, the live city goes in instead, halved to fit the frame.
        city->setScale(1 / larger);
        frame.add(std::move(city));
    }
}

class CityLayoutsPanel : public Node
{
public:
    CityLayoutsPanel(Size size, std::function<void(bool)> onCopyMode)
        : ui(Layout::loadLayer("edit_city/Layer_City_Layouts", size)), onCopyMode_(std::move(onCopyMode))
    {
        setSize(size);
        ui.addTo(*this);
        for (int layout = 1; layout <= layoutCount; ++layout) {
            ui.setText(part(layout, "ttf_name"), concat(getTipStr(3475), " ", layout));
            ui.onTap(concat("item_", layout), [this, layout] { cardTapped(layout); });
            ui.child(part(layout, "sign"))
                .run(forever(
                    sequence(moveBy(0.4, {0, 16}, ease::sineInOut), moveBy(0.4, {0, -16}, ease::sineInOut))));
        }
        ui.onTap("btn_edit", [this] { openCityLayoutEditor(curIdx_); });
        ui.onTap("btn_copy", [this] { setCopying(true); });
        ui.onTap("btn_cancel", [this] { setCopying(false); });
        ui.onTap("btn_use", [this] { onUseClickHandle(); });
        // The redraw is put off with `after(0)` and does not run inside the event.
        for (const std::string_view changed :
             {GameEvent::GAME_QV_CUSTOM_CITY_CHANGE, GameEvent::EVENT_CITY_RELOADED,
              GameEvent::GAME_QV_CREATE_LAND_BOX})
            GameEvent::addEventListener(changed, {this, [this] { after(0, [this] { show(); }); }});
        show();
    }
    std::string_view className() const override { return "CityLayoutsPanel"; }

private:
    static std::string part(int layout, std::string_view name) { return concat("item_", layout, "/", name); }

    void show()
    {
        for (int layout = 1; layout <= layoutCount; ++layout)
            showCard(layout);
        for (const char* button : {"btn_edit", "btn_copy", "btn_use"})
            ui.setVisible(button, !isCopying_);
        ui.setVisible("btn_cancel", isCopying_);
        ui.setText("ttf_msg", getTipStr(isCopying_ ? "buzhen_1001" : "3481"));
        // The same two conditions decide in `onUseClickHandle`; change them together, or the
        // button's look and its answer will differ.
        const bool canUse = curIdx_ != inForce() && unplacedIn(curIdx_) == 0;
        ui.child<Button>("btn_use").setLook(canUse ? Button::Look::Normal : Button::Look::Disabled);
    }

    void showCard(int layout)
    {
        // The layout in force is never marked unfinished, even if buildings are unplaced in it.
        const bool isUnfinished = layout != inForce() && unplacedIn(layout) > 0;
        ui.setVisible(part(layout, "select"), layout == curIdx_);
        ui.setVisible(part(layout, "sign"), isCopying_ && layout != curIdx_);
        ui.setVisible(part(layout, "in_force"), layout == inForce());
        ui.setVisible(part(layout, "unfinished"), isUnfinished);
        ui.setVisible(part(layout, "mark"), isUnfinished);

        const Places& places = ownPlayer().getBuildingsCsys(layout);
        // Drawing a whole city is costly, so a miniature is made again only when the places differ
        // from those last drawn. The test with `contains` is needed for an empty layout:
        // `drawn_[layout]` alone would create an empty entry, find it equal and leave the card
        // without a picture.
        if (drawn_.contains(layout) && drawn_[layout] == places)
            return;
        drawn_[layout] = places;
        showMiniature(ui.child(part(layout, "cont")), layout);
    }

    // The cards are up to date before the listener hears of the change. An empty `onCopyMode_` is
    // allowed.
    void setCopying(bool isCopying)
    {
        isCopying_ = isCopying;
        show();
        if (onCopyMode_)
            onCopyMode_(isCopying);
    }

    // Outside copy mode a tap chooses the card. In copy mode the chosen card is the source and the
    // tapped one the target: with 2 chosen, a tap on 2 ends the mode, and a tap on 3 asks before
    // copying 2 onto 3.
    void cardTapped(int layout)
    {
        if (!isCopying_) {
            curIdx_ = layout;
            show();
        } else if (layout == curIdx_) {
            setCopying(false);
        } else if (layout == inForce() && unplacedIn(curIdx_) > 0) {
            // A layout with unplaced buildings is not copied onto the one in force.
            TipLayer::code(3485);
        } else {
            AlertYesNo::confirm({.msg = getTipStr(3484), .ttf_title = getTipStr(3486)},
                                {this, [this, layout] { copyTo(layout); }});
        }
    }

    void copyTo(int target)
    {
        // `curIdx_` must be set first, because `setCopying` calls `show`, which then marks the
        // target as chosen and offers the buttons for it.
        const auto copied = [this, target] {
            TipLayer::play2(getTipStr(3488));
            curIdx_ = target;
            setCopying(false);
        };
        RpcCode::onCopyCustomCityCode(curIdx_, target, {this, copied});
    }

    // Being in force is tested first, so that layout gets its own tip whether or not it has
    // unplaced buildings.
    void onUseClickHandle()
    {
        if (curIdx_ == inForce())
            TipLayer::code("few_tip_1000");
        else if (unplacedIn(curIdx_) > 0)
            TipLayer::code(3482);
        else
            RpcCode::onUseCustomCityCode(curIdx_, withSession([] { TipLayer::play2(getTipStr(3483)); }));
    }

    Ui ui;
    std::function<void(bool)> onCopyMode_;
    // From 1 to `layoutCount`. As the initial choice is the layout in force, "btn_use" starts out
    // disabled.
    int curIdx_ = inForce();
    bool isCopying_ = false;
    std::map<int, Places> drawn_; // what each miniature shows
};

class CityLayoutsView : public CommonBgView
{
public:
    CityLayoutsView()
        : CommonBgView(
              {.layout = "edit_city/Layer_City_Window", .title = getTipStr(3475), .purses = Purses::None})
    {
        Node& parchment = ui.child("bg");
        // The panel takes its size from the parchment and fills it; no listener for copy mode is
        // needed here.
        parchment.add(createCityLayoutsPanel(parchment.size()));
    }
};

} // namespace

std::unique_ptr<Node> createCityLayoutsPanel(Size size, std::function<void(bool)> onCopyMode)
{
    return create<CityLayoutsPanel>(size, std::move(onCopyMode));
}

void openCityLayouts() { showWindow<CityLayoutsView>(); }

void openCityLayoutEditor(int index)
{
    // Each layout's editor gets a tag of its own: 2021 for layout 2. No tag is set if `showWindow`
    // gives no node.
    if (const NodeRef editor = showWindow<SingleCityThumbnailView>(index))
        editor->setTag(editorTag + index);
}

} // namespace qv
