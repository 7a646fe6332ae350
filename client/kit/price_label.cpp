/*
 * Writes prices as text and colours their labels by whether the player can pay.
 */
#include "client/kit/price_label.h"

#include "client/runtime/values/constants.h"
#include "client/runtime/values/number_format.h"
#include "engine/text/label.h"

namespace qv
{

std::string priceText(const Value& price)
{
    const std::string text = price.toText();
    // Text with a sign, a point or a letter, such as "-5", is returned unchanged, and so is empty
    // text.
    return !text.empty() && text.find_first_not_of("0123456789") == text.npos ? shopNum2(price) : text;
}

void showAffordable(Label& price, bool isEnough)
{
    struct Usual {
        std::optional<TextLook> look;
    };
    // Saved on the first call and restored on each one, so a price that turns from red to white
    // loses the light outline.
    auto& usual = price.data<Usual>().look;
    if (!usual)
        usual = price.look();
    price.setLook(*usual);
    price.setTextColor(isEnough ? COLOR_WHITE : COLOR_NOT_ENOUGH_RED);
    if (!isEnough)
        price.setOutline({255, 248, 232}, 2.5f);
}

} // namespace qv
