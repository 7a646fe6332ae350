/*
 * Shows eight animated figures in a grid of four columns and two rows, each with a caption below.
 * A table pairs caption and figure with a function that starts it in its own way; the loop creates
 * the figure, places it and then calls that function.
 */
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "base/text.h"
#include "engine/anim/figure.h"

namespace qv
{

namespace
{

/// Plays for ever, with a break between two rounds.
void play(Figure& figure)
{
    // The handler is set before the movement starts, so that its end can't go unnoticed.
    figure.onEnd = [&figure](const std::string&) { figure.after(0.5, [&figure] { figure.restart(); }); };
    figure.playMovement();
}

} // namespace

std::unique_ptr<Node> figuresPage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);

    struct Shown {
        const char *caption, *figure;
        // A plain function pointer, so the lambdas in the table can't capture anything.
        void (*play)(Figure&);
    };
    // Eight entries fill the grid. A ninth would land in a third row, below the page.
    const Shown figures[] = {
        {"sample_looping", "Soldier001", [](Figure& f) { f.play("walk", Loop::Yes); }},
        {"sample_queued", "Soldier001",
         [](Figure& f) {
             f.play("stop");
             f.queue("attack");
             // The clip that has ended goes back into the queue by its name, so there is another
             // to follow.
             f.onEnd = [&f](const std::string& clip) { f.queue(clip); };
         }},
        {"sample_mirrored", "Soldier001",
         [](Figure& f) {
             f.play("attack", Loop::Yes);
             // A negative x scale flips the figure left to right.
             f.setScale(-1, 1);
         }},
        {"sample_missing", "Nobody001", play},
        {"sample_resting", "qv_dl", [](Figure&) {}},
        {"sample_slow", "qv_dl",
         [](Figure& f) {
             f.playMovement(1, Loop::Yes);
             f.setSpeed(0.5f);
         }},
        {"sample_again", "anim_rewards", play},
        {"sample_tinted", "anim_rewards",
         [](Figure& f) {
             play(f);
             f.setColor({120, 255, 140});
         }},
    };
    constexpr int columns = 4;
    const Size place{size.width / columns, size.height / 2};
    for (int i = 0; i < static_cast<int>(std::size(figures)); ++i) {
        // Rows count from the top while y grows upwards. On a page of 1200 by 800, entry 5 is in
        // column 1 and row 1, so its middle is (450, 200).
        const Point middle{(static_cast<float>(i % columns) + 0.5f) * place.width,
                           size.height - (static_cast<float>(i / columns) + 0.5f) * place.height};
        auto& figure = page->add(create<Figure>(figures[i].figure));
        figure.setPosition(middle + Point{0, 20});
        figures[i].play(figure);
        auto& name = page->add(caption(figures[i].caption, 20));
        name.setPosition(middle - Point{0, 130});
    }
    return page;
}

} // namespace qv
