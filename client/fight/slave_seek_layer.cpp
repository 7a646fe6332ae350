/*
 * Shows the overlay that covers the scene during a search, with a line of text whose parts hop one
 * after another like a wave. showSeekLayer() puts up a fresh overlay and removeSeekLayer() finds
 * it again by its type in the scene, so no pointer to it is kept between the two calls.
 */
#include "client/fight/slave_seek_layer.h"

#include "client/kit/dialog.h"
#include "client/runtime/builders/small_nodes.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/screen/scene_child.h"
#include "client/runtime/values/characters.h"
#include "client/tables/config_help.h"
#include "engine/layout/timeline.h"

namespace qv
{

namespace
{

constexpr float wordSize = 28, mostWidth = 420;

/// Arabic letters join, so there whole words hop; they come in the order in which they stand, from the left.
std::vector<std::string> hoppersOf(const std::string& text)
{
    const auto isArabic = [](char32_t letter) { return letter >= 0x600 && letter <= 0x6FF; };
    if (std::ranges::none_of(codePoints(text), isArabic))
        return stringToTable(text);
    // Each word goes in at the front with a space behind it, which turns the order round: "a b"
    // becomes b, space, a, space.
    std::vector<std::string> words;
    for (const std::string& word : split(text, ' '))
        words.insert(words.begin(), {word, " "});
    return words;
}

class SlaveSeekLayer : public Dialog
{
public:
    SlaveSeekLayer() : Dialog("Layer_Seek_Loading", {.closesEasily = false, .popsIn = false})
    {
        ui.child("mirrored").setScale(-1, 1);
        // An event of the "close" timeline starts the endless "search", so the handler is set
        // before "close" plays.
        ui.timeline().onEvent = [this](const std::string&) { ui.timeline().play("search", Loop::Yes); };
        ui.timeline().play("close");
        addWave(ui.child("words"), hoppersOf(ConfigHelp::getTipStr(3334)));
        GameEvent::dispatchEvent(GameEvent::GAME_QV_SLAVE_SEEK_LAYER);
    }

private:
    static void addWave(Node& line, const std::vector<std::string>& parts)
    {
        using namespace action;
        // A hop takes 0.2 seconds and each label starts 0.2 after the one before. With 5 letters
        // the pause is 1.4, so a label hops every 1.6 seconds; the last one lands at 1.0 and the
        // line rests for 0.6.
        const double pause = 0.2 * static_cast<double>(parts.size()) + 0.4;
        float width = 0;
        double start = 0;
        for (const std::string& part : parts) {
            if (part == " ") {
                width += wordSize * 0.3f;
                continue;
            }
            Label& label = line.add(getChangeBmNumLabel(part, wordSize));
            label.setAnchor(0, 0.5f);
            label.setPosition(width, 0);
            width += label.width();
            label.run(sequence(delay(start),
                               forever(sequence(moveBy(0.1, {0, 10}), moveBy(0.1, {0, -10}), delay(pause)))));
            start += 0.2;
        }
        line.setSize(width, 0);
        line.setAnchor(0.5f, 0);
        // Long lines shrink to fit: 560 wide gives 420 / 560 = 0.75. Short ones keep their size,
        // and the inner max avoids a division by zero for an empty text.
        line.setScale(std::min(1.0f, mostWidth / std::max(width, 1.0f)));
    }

    // The back key must not close it, as the search goes on underneath.
    void onBackKey() override {}
};

} // namespace

void showSeekLayer()
{
    removeSeekLayer();
    showDialog<SlaveSeekLayer>();
}

void removeSeekLayer(double delay)
{
    SlaveSeekLayer* layer = sceneChildOfType<SlaveSeekLayer>();
    if (layer && delay > 0)
        layer->after(delay, [layer] { layer->remove(); });
    else if (layer)
        layer->remove();
}

} // namespace qv
