/*
 * Lays out text fields in two columns, single-line ones on the left and multi-line ones on the
 * right, above a few labels that mix scripts and emoji. Each column has its own cursor, which
 * places a new field under the last one, so the order of the add calls is the order down the page.
 * The caller then changes the returned field to show one trait, such as a password, a placeholder
 * style or an alignment.
 */
#include "app/gallery/pages.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/text_field.h"
#include "engine/ui/theme.h"

namespace qv
{

namespace
{

/// As players write them, in any language.
constexpr const char* messages[] = {
    "Ömer: 25 🪵 + 1,300 💰 → 👍🏽",
    "长弓手⭐: 我们今晚8点进攻！⚔️🔥",
    "مرحبا 👋 نلتقي في Quorvale الساعة 25:00",
    "ᴋɪɴɢ ♛ Łukasz ツ ♥ สวัสดี 👨‍👩‍👧‍👦 🇹🇷 \U000e8abc",
};

class Fields
{
public:
    Fields(Node& page, float x, float width) : page_(page), x_(x), width_(width), y_(page.height() - 30) {}

    TextField& add(float height = 44)
    {
        auto& field = page_.add(create<TextField>("text_field", Size{width_, height}));
        field.setAnchor(0, 1);
        field.setPosition(x_, y_);
        field.setPlaceholder(ConfigHelp::getTipStr(3335));
        // y_ is the top edge of the next field, as the anchor is the upper left corner. A field of
        // 44 moves it down by 60.
        y_ -= height + 16;
        return field;
    }

private:
    Node& page_;
    float x_, width_, y_;
};

} // namespace

std::unique_ptr<Node> fieldsPage(Size size)
{
    auto page = create<Node>();
    page->setSize(size);
    page->setName("typed");
    // A page 1000 wide gives columns of 440, from 40 to 480 and from 520 to 960.
    const float width = size.width / 2 - 60;
    Fields left(*page, 40, width), right(*page, size.width / 2 + 20, width);

    left.add();
    left.add().setText("Ömer 长弓手 🏹 25");
    left.add().setText("مرحبا Quorvale 25");
    TextField& secret = left.add();
    secret.setPassword(true);
    secret.setText("secret");
    TextField& small = left.add();
    small.setPlaceholderSize(16);
    small.setPlaceholderColor({174, 4, 4, 255});
    for (const Align align : {Align::Left, Align::Center, Align::Right}) {
        TextField& aligned = left.add();
        aligned.setAlign(align);
        aligned.setText(ConfigHelp::getTipStr(1104) + " 25");
    }

    TextField& letter = right.add(150);
    letter.setSeveralLines(true);
    letter.setText(ConfigHelp::getTipStr("shop_1023") + "\n" + messages[0] + "\n" + messages[2]);
    TextField& empty = right.add(80);
    empty.setSeveralLines(true);
    empty.setPlaceholder(ConfigHelp::getTipStr("shop_1023"));

    // The two fields above end their slots at 30 + 166 + 96 = 292 below the top. This start must
    // move if their heights change.
    float y = size.height - 310;
    for (const char* message : messages) {
        auto& text = page->add(create<Label>(message));
        text.apply(theTheme().text("w20"));
        text.setAnchor(0, 1);
        text.setArea({width, 0});
        text.setPosition(size.width / 2 + 20, y);
        // The height is read only after style and area are set, since both can change it.
        y -= text.height() + 8;
    }
    return page;
}

} // namespace qv
