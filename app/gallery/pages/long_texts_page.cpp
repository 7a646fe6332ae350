/*
 * Shows three kinds of changing or long text: count-downs that start over, a scrolling area with
 * the names and stories of the heroes, and a chronicle that grows at the top. The constructor
 * fills the boards of the layout one after another. Count-downs renew themselves through their end
 * callback, while the chronicle gets a new line at each click.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "app/gallery/picture_rows.h"
#include "client/kit/text/rich_text_count_down.h"
#include "client/kit/text/scroll_text_area.h"
#include "client/runtime/text/auto_scroll_view.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "engine/ui/panel.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

struct Wait {
    // Gives both the picture's file name and the key of the name shown.
    int item;
    int64_t seconds;
    bool isOnlyTwo;
    const char* words;
};
// The callbacks keep references to these entries, so the table must last as long as the page. The
// first one is 192,015 seconds: 2 days, 5 hours, 20 minutes and 15 seconds.
constexpr Wait waits[] = {{50107, 2 * 86400 + 5 * 3600 + 1215, false, "countdowns_ends"},
                          {59032, 86400 + 3 * 3600, true, "countdowns_opens"},
                          {50004, 3600 + 65, false, "countdowns_ends"},
                          {50001, 754, true, "countdowns_ready"},
                          {50110, 9, true, "countdowns_opens"}};

std::unique_ptr<Label> paragraph(std::string_view text, const std::string& style, float width)
{
    // The label is created empty, as GlobalLanguageHandle sets the text together with its style.
    auto label = TextTTF("", 20, {width, 0});
    GlobalLanguageHandle(label, text, {.style = style});
    return label;
}

/// Each begins again at its end.
void startCountDown(Node& room, const Wait& wait)
{
    auto time = createCountDownRichText(wait.seconds, {.isOnlyTwo = wait.isOnlyTwo,
                                                       .frontText = galleryText(wait.words),
                                                       .fontSize = 20,
                                                       .numFontColor = {255, 216, 115}});
    // At the end the room is emptied and filled again from the same entry, so the full time runs
    // anew. The callback has to be set here, before the label is moved into the plate.
    time->openScheduler([&room, &wait] {
        room.removeChildren();
        startCountDown(room, wait);
    });
    auto plate = create<Panel>("tip");
    // Never wider than 300: a room of 240 gives a plate of 240.
    plate->setSize(std::min(room.width(), 300.f), 40);
    plate->add(std::move(time)).setPosition(plate->area().center());
    stackInRoom(room, paragraph(ConfigHelp::getConfigName(wait.item), "t22", 0), std::move(plate));
}

class LongTextsPage : public BoardPage
{
public:
    explicit LongTextsPage(Size size) : BoardPage("long_texts", size, {"item"})
    {
        for (size_t i = 0; i < std::size(waits); ++i)
            startCountDown(addPictureRow(layout_.child("countdowns"), i, std::size(waits),
                                         concat(waits[i].item, ".png")),
                           waits[i]);
        tellOfHeroes(layout_.child("stories"));

        Node& frame = layout_.child("chronicle");
        auto& chronicle = frame.add(create<AutoScrollView>(
            AutoScrollView::Params{frame.width() - 12, frame.height() - 16, 18, {243, 220, 174}}));
        chronicle.setPosition(frame.area().center());
        // The lambda carries its own wave number, which goes up with each call.
        auto write = [&chronicle, wave = 0]() mutable {
            // A reference to the label's present text. The new string is put together in full
            // before setString replaces it.
            const std::string& earlier = chronicle.label().text();
            chronicle.setString(
                concat(formatText(galleryText("toasts_wave"), ++wave), earlier.empty() ? "" : "\n", earlier));
        };
        for (int i = 0; i < 4; ++i)
            write();
        // The button gets a copy made after the four calls above, so its count goes on from 4 and
        // the first click writes wave 5. Passed on before the loop, the copy would begin at 1.
        onButton("btn_write", "scrolling_write", write);
    }

private:
    static void tellOfHeroes(Node& frame)
    {
        auto& area = frame.add(create<ScrollTextArea>(Size{frame.width() - 8, frame.height() - 10}));
        area.setPosition(frame.area().center());
        const auto tell = [&area](std::string_view key, const std::string& style, float gap) {
            // The 28 taken off the width leaves a margin of 14 on either side.
            auto text = paragraph(getTipStr(key), style, area.width() - 28);
            text->setAnchor(0, 1);
            text->setPosition(14, 0);
            area.addDipHeight(gap);
            area.addLabel(std::move(text), false, -gap);
        };
        for (const HeroRow& hero : tableOf<HeroRow>()) {
            tell(hero.xxname, "t22", 8);
            tell(hero.info, "body", -4);
        }
        // Comes once, after the last label has been added.
        area.ok();
    }
};

} // namespace

std::unique_ptr<Node> longTextsPage(Size size) { return create<LongTextsPage>(size); }

} // namespace qv
