/*
 * Shows gauges that fill in different ways and numbers drawn in picture fonts. Each entry of a
 * table pairs a caption key with a function that fills the box it is given, and the page function
 * hands the table to pageOf. Two helpers do the common work, so that an entry states little more
 * than its direction and percentage, or its font and text.
 */
#include "app/gallery/pages.h"
#include "app/gallery/specimens.h"
#include "engine/draw/gauge.h"
#include "engine/text/number_label.h"

namespace qv
{

namespace
{

// Lays the gauge over a back sprite, copying its size and position so that the two pictures match
// exactly. The gauge is returned so that an entry can go on to turn its start or animate it.
Gauge& gauge(Node& box, Gauge::Way way, float percent)
{
    auto& back = box.add(std::make_unique<Sprite>("common_btn_new_single_5.png"));
    back.setSize(100, 100);
    back.setPosition(box.area().center());
    auto& gauge = box.add(std::make_unique<Gauge>("common_btn_new_single_2.png", way));
    gauge.setSize(back.size());
    gauge.setPosition(back.position());
    gauge.setPercent(percent);
    return gauge;
}

void number(Node& box, std::string_view font, std::string_view text)
{
    // The text is passed as characters because signs, and in one sample a letter, are drawn along
    // with the digits.
    auto& label = box.add(std::make_unique<NumberLabel>(font, text));
    label.setPosition(box.area().center());
}

constexpr Specimen specimens[] = {
    {"sample_clockwise", [](Node& box) { gauge(box, Gauge::Way::Clockwise, 35); }},
    {"sample_anticlockwise", [](Node& box) { gauge(box, Gauge::Way::Anticlockwise, 70).setStart(90); }},
    {"sample_running",
     [](Node& box) {
         Gauge& cover = gauge(box, Gauge::Way::Anticlockwise, 100);
         const auto show = [&cover](float percent) { cover.setPercent(percent); };
         // Runs from 100 to 0 in three seconds, rests for half a second and starts over from 100.
         // The gauge runs the action that holds a reference to it.
         cover.run(action::forever(action::sequence(action::vary(3, 100, 0, show), action::delay(0.5))));
     }},
    {"sample_right", [](Node& box) { gauge(box, Gauge::Way::Right, 60); }},
    {"sample_left", [](Node& box) { gauge(box, Gauge::Way::Left, 60); }},
    {"sample_up", [](Node& box) { gauge(box, Gauge::Way::Up, 60); }},
    {"sample_down", [](Node& box) { gauge(box, Gauge::Way::Down, 60); }},
    {"sample_damage", [](Node& box) { number(box, "fonts/fight_jian_num.fnt", "-1234"); }},
    {"sample_healing", [](Node& box) { number(box, "fonts/fight_jia_num.fnt", "+5678"); }},
    {"sample_poison", [](Node& box) { number(box, "fonts/fight_du_num.fnt", "-90"); }},
    {"sample_critical", [](Node& box) { number(box, "fonts/fight_bao_num.fnt", "b-2580"); }},
    {"sample_countdown", [](Node& box) { number(box, "fonts/fight_release_time.fnt", "3"); }},
};

} // namespace

std::unique_ptr<Node> gaugesPage(Size size) { return pageOf(specimens, size); }

} // namespace qv
