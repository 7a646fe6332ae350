/*
 * Plays a tutorial over a small city, with the tutor speaking by turns from the left and the
 * right. A click on a button, or eight seconds of waiting, calls turn, which closes the current
 * step, flips the side and lets speak build the next one. Whatever belongs to one step hangs under
 * a single node, so removing that node clears the signs, the tutor and the bubble together.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "client/kit/tutor.h"
#include "client/runtime/effects/guide_signs.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/screen/node_tool.h"
#include "client/tables/config_help.h"
#include "engine/draw/shapes.h"

#include <utility>

namespace qv
{

using namespace action;
using namespace props;

namespace
{

/// A city in which the tutor speaks now from the left, now from the right.
class Lesson : public Node
{
public:
    explicit Lesson(Size size)
    {
        setSize(size);
        Node& city = add(country(size));
        const float middle = size.width / 2;
        building(city, "build018_3", {middle - 50, 500});
        // The places of this building and of the barracks are kept, because the signs point at one
        // or the other depending on the side.
        building(city, "build009_5", castle_ = {middle + 230, 400});
        building(city, "build003_4", {middle + 470, 270});
        building(city, "build002_3", {middle - 310, 370});
        building(city, "build001_1", {middle + 140, 190});
        building(city, "build004_3", barracks_ = {middle - 130, 190});
        // A dark veil over the buildings. It is added before the two buttons, so they aren't
        // dimmed with the rest.
        city.add(create<ColorBox>(Color{20, 10, 30, 70}, size)).setPosition(area().center());
        attack_ = hudButton(city, "red", "btn_qiecuo.png", galleryText("theme_attack"), {80, 80});
        shop_ = hudButton(city, "gold", "btn_sell.png", galleryText("theme_shop"), {size.width - 80, 80});
        shop_->setName("btn_shop");
        for (const NodeRef& button : {attack_, shop_})
            addClickEventListenerNew(button, [this](Node&) { turn(); });
        speak();
    }

private:
    void turn()
    {
        // The exchange sets the flag and returns its old value, so a second click while a turn is
        // under way does nothing. The flag is cleared in speak.
        if (std::exchange(turning_, true))
            return;
        bubble_.timeline().play("ani2");
        // The fade is over after 0.25 seconds, just before speak removes the step at 0.3.
        step_->run(sequence(delay(0.1), fadeOut(0.15)));
        // Drops the eight-second turn still waiting from this step. It has to come before the
        // after() below, which must survive.
        stopAllActions();
        after(0.3, [this] {
            right_ = !right_;
            speak();
        });
    }

    void speak()
    {
        turning_ = false;
        // On the first call, from the constructor, there is no step yet.
        NodeTool::remove(step_);
        step_ = add(create<Node>());
        pointAtBuilding(right_ ? barracks_ + Point{0, 30} : castle_ + Point{0, 60});
        pointAtButton();

        Node& tutor = step_->add(addOtherGuider(right_));
        // The tutor starts one own width outside the page and slides in. With a page of 1000 and a
        // tutor of 300, the right one moves from 1000 to 700 and the left one from -300 to 0.
        const float home = right_ ? width() - tutor.width() : 0;
        tutor.setPosition(home + (right_ ? 1 : -1) * tutor.width(), 0);
        tutor.run(moveTo(0.25, {home, 0}, ease::sineOut));

        GuideDialogOptions options{.right = right_, .narrow = right_};
        options.text = ConfigHelp::getTipStr(right_ ? "guide_1060" : "guide_1066");
        if (!right_)
            options.buttonText = ConfigHelp::getTipStr(2062);
        bubble_ = addOtherGuideDialog(options);
        bubble_.addTo(*step_).setPosition(right_ ? width() - 280 : 280, 355);
        addClickEventListenerNew(bubble_.child("btn"), [this](Node&) { turn(); });
        // The bubble opens when the tutor has almost arrived.
        after(0.2, [this] { bubble_.timeline().play("ani1"); });
        after(8, [this] { turn(); });
    }

    void pointAtBuilding(Point at)
    {
        step_->add(addGuideAperture(1.6f)).setPosition(at);
        guideArrowAction().addTo(*step_).setPosition(at + Point{0, 50});
    }

    /// The tutor stands in place of the other one.
    void pointAtButton()
    {
        attack_->setVisible(right_);
        shop_->setVisible(!right_);
        const Point at = (right_ ? attack_ : shop_)->position();
        // The direction from the button towards the middle of the page. The attack button is at x
        // 80, so its box goes to 330; the shop button is 80 from the right edge, so its box is 330
        // from that edge.
        const float inward = right_ ? 1 : -1;
        LoadedLayout glow = guideButtonLight();
        glow.addTo(*step_).setPosition(at);
        glow.timeline().play(Loop::Yes);
        guideArrowAction(true, right_ ? ArrowDirection::Left : ArrowDirection::Right)
            .addTo(*step_)
            .setPosition(at + Point{34 * inward, 36});
        Node& box = step_->add(right_ ? addGuideKuang(galleryText("guide_attack"), Align::Center)
                                      : addGuideKuang(galleryText("guide_shop")));
        box.setPosition(at + Point{250 * inward, -6});
    }

    Point castle_, barracks_;
    NodeRef attack_, shop_, step_;
    LoadedLayout bubble_;
    bool right_ = false, turning_ = false;
};

} // namespace

/// What the tutorial points and speaks with.
std::unique_ptr<Node> guidePage(Size size) { return create<Lesson>(size); }

} // namespace qv
