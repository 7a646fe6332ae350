/*
 * Shows a page view with dots and a slider with buttons for less and more. The base class supplies
 * the layout, and the constructor fills its pages and connects its controls. Turning a page
 * redraws the dots, and a change of the slider's value writes the number on its thumb and sets the
 * opacity of a light over a picture.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/runtime/screen/click.h"
#include "engine/ui/page_view.h"
#include "engine/ui/slider.h"

namespace qv
{

namespace
{

class SlidersPage : public BoardPage
{
public:
    explicit SlidersPage(Size size) : BoardPage("sliders", size, {})
    {
        addPages();
        addSlider();
    }

private:
    /// The main city of each nation.
    void addPages()
    {
        auto& pages = layout_.child<PageView>("pages");
        auto& dots = layout_.child<PageDots>("dots");
        for (const char* picture :
             {"build_human/build009_6.png", "build_elf/build109_6.png", "build_orc/build209_6.png"}) {
            Node& page = pages.addPage();
            Sprite& city = props::picture(page, picture, page.area().center());
            // The smaller ratio keeps the whole city inside the page, with a tenth to spare in the
            // tighter direction.
            city.setScale(0.9f * std::min(page.width() / city.width(), page.height() / city.height()));
        }
        pages.onTurn([&pages, &dots](int) { dots.show(pages); });
        // The dots are drawn once by hand, after all pages are in; later turns do it through the
        // listener.
        dots.show(pages);
    }

    /// It adds light to a picture.
    void addSlider()
    {
        // The value that gives full opacity: 10 gives 127.5 and 20 gives 255. The slider's range
        // should end here too.
        constexpr int brightest = 20;
        auto& slider = layout_.child<Slider>("slider");
        Label& number = props::words(slider.thumb(), "", {slider.thumb().width() / 2, 68}, "w18", 24);
        const auto show = [this, &number](int value) {
            number.setText(concat(value));
            layout_.child("light").setOpacity(255.0f * static_cast<float>(value) / brightest);
        };
        // Registered before the first step: the number starts empty, and nothing else here calls
        // `show`.
        slider.onChange(show);
        slider.step(brightest / 2);
        addClickEventListenerNew(layout_.child("btn_less"), [&slider](Node&) { slider.step(-1); });
        addClickEventListenerNew(layout_.child("btn_more"), [&slider](Node&) { slider.step(1); });
    }
};

} // namespace

std::unique_ptr<Node> slidersPage(Size size) { return create<SlidersPage>(size); }

} // namespace qv
