/*
 * Shows goals with progress bars and rows of check boxes. A tap on a goal's button and, for the
 * last goal, a timer both lead to advance(), which changes the amount held, moves the bar to it
 * and rewrites the numbers. addGoal() has to run first for a goal, because it creates the bar that
 * advance() uses. Each row of check boxes keeps its own single choice through a callback that
 * resets the other boxes.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "client/kit/widgets/check_box_ex.h"
#include "client/kit/widgets/common_progress_view.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_items.h"
#include "engine/text/label.h"

#include <array>

namespace qv
{

namespace
{

using Types = CommonProgressView::Types;

struct Goal {
    const char* item;
    int held, needed, step;
    Types types = Types::currency_1;
    Ref<CommonProgressView> bar;
};

class ProgressPage : public BoardPage
{
public:
    explicit ProgressPage(Size size) : BoardPage("progress", size, {"item", "head", "com_btn_icon"})
    {
        for (size_t i = 0; i < goals_.size(); ++i)
            addGoal(concat("goal_", i + 1, "/"), goals_[i]);
        // The row name is written out and must match the last goal: with a sixth goal it would
        // have to become "goal_6/". The timer starts after the loop, when the bar exists.
        every(0.4, [this] { advance("goal_5/", goals_.back()); });

        addChoice("frames", {"head1.png", "head6.png", "head11.png", "head16.png"},
                  {.selected = CheckBoxEx::Border{{"head_frame3.png"}}, .pressScale = 0.9f});
        addChoice("lights", {"btn_harvest.png", "btn_train.png", "btn_cure.png", "btn_make.png"},
                  {.selected = CheckBoxEx::Animation{"qv_dl"}, .pressScale = 0.9f});
        addChoice("ticks",
                  {"check_box_off.png", "check_box_off.png", "check_box_off.png", "check_box_off.png"},
                  {.selected = CheckBoxEx::Image{"check_box_on.png"}, .pressScale = 0.9f});
    }

private:
    void addGoal(const std::string& row, Goal& goal)
    {
        layout_.child<Sprite>(row + "picture").setPicture(ConfigHelp::getConfigIcon(goal.item), true);
        GlobalLanguageHandle(layout_.child(row + "ttf_name"), ConfigHelp::getConfigName(goal.item));
        Node& place = layout_.child(row + "bar");
        goal.bar = place.add(CreateCommonProgressView({.oldNode = place, .types = goal.types}));
        // The 100.0 makes this a division of floating-point numbers: 7 of 10 gives 70, where whole
        // numbers would give 0 for 7 / 10.
        goal.bar->setPercentNew(100.0 * goal.held / goal.needed).setPosition(place.area().center());
        showAmount(row, goal);
        // Keeps its own copy of the row name, but refers to the goal in `goals_`, so taps and the
        // timer work on the same amounts.
        addClickEventListenerNew(layout_.child(row + "btn_add"), [this, row, &goal](Node&) {
            bump(layout_.child(row + "picture"));
            advance(row, goal);
        });
    }

    /// One that has been full for a few steps begins anew.
    void advance(const std::string& row, Goal& goal)
    {
        const bool byItself = &goal == &goals_.back();
        // A goal begins anew at the first step after it is full, but the last one counts on for
        // eight more steps. It needs 120 in steps of 8, so it goes on to 120 + 64 = 184 while the
        // bar stays full, and the next step sets it to 0.
        goal.held = goal.held >= goal.needed + (byItself ? 8 * goal.step : 0) ? 0 : goal.held + goal.step;
        // Ends the movement of an earlier step, so that two of them don't pull at the bar
        // together. The new one starts from the percentage shown at that moment, so quick taps
        // cause no jump.
        goal.bar->stopAllActions();
        goal.bar->run(action::vary(
            0.25, goal.bar->percent(), 100.0f * std::min(goal.held, goal.needed) / goal.needed,
            [bar = goal.bar](float percent) { bar->setPercentNew(percent); }, ease::sineOut));
        showAmount(row, goal);
    }

    void showAmount(const std::string& row, const Goal& goal)
    {
        // Capped because the last goal counts beyond what it needs: 184 held still reads
        // "120/120".
        layout_.child<Label>(row + "ttf_amount")
            .setText(concat(std::min(goal.held, goal.needed), "/", goal.needed));
    }

    /// One of them is selected at a time; the last one is disabled.
    void addChoice(std::string_view name, std::initializer_list<const char*> pictures,
                   CheckBoxEx::Params params)
    {
        Node& row = layout_.child(name);
        params.onChange = [&row](CheckBoxEx& chosen) {
            // Each child is cast to a check box unchecked, so nothing else may be put into this
            // row.
            for (const auto& other : row.children())
                if (other.get() != &chosen)
                    static_cast<CheckBoxEx&>(*other).setDefault();
        };
        const float step = row.width() / static_cast<float>(pictures.size());
        for (const char* picture : pictures) {
            // The number of children serves as the index of the new box, which is right only if
            // the row is empty in the layout.
            const size_t before = row.children().size();
            params.normal = {picture};
            params.dark = before + 1 == pictures.size();
            auto& box = row.add(create<CheckBoxEx>(params));
            box.setAnchor(0.5f, 0.5f);
            // Half a step in, to the middle of its share: in a row 400 wide, four boxes stand at
            // 50, 150, 250 and 350.
            box.setPosition((static_cast<float>(before) + 0.5f) * step, row.height() / 2);
            // Fits the box to a width of 90 but enlarges it by 1.4 at most: one 100 wide shrinks
            // to 0.9, one 60 wide grows to 84.
            box.setScale(std::min(1.4f, 90 / box.width()));
            box.setEnabled(!params.dark);
            if (before == 1)
                box.setSelected();
        }
    }

    // The second goal starts full, so its first tap empties it.
    std::array<Goal, 5> goals_{{{"box_key_gold", 7, 10, 1},
                                {"box_key_purple", 25, 25, 5},
                                {"59200", 12, 40, 4},
                                {"50004", 4, 6, 1, Types::currency_2},
                                {"exp", 40, 120, 8}}};
};

} // namespace

/// Bars that fill at a tap or by themselves, and choices with each look of a check box.
std::unique_ptr<Node> progressPage(Size size) { return create<ProgressPage>(size); }

} // namespace qv
