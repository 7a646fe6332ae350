/*
 * Sets texts with markup beside typed ones: skill descriptions that change with a level, a
 * sentence with a link, and a chat one can write into. Markup goes through RichText, while names
 * and messages of players go through CreateFontFormatOfThePlayerInputText(). The level and the
 * messages are the state, and showSkills() and showChat() clear their list and build it again from
 * that, so change the state first and then call them.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "app/gallery/picture_rows.h"
#include "app/gallery/skill_text.h"
#include "client/kit/text/create_rich_text_view.h"
#include "client/runtime/screen/tip_layer.h"
#include "client/runtime/text/rich_text.h"
#include "client/tables/config_help.h"
#include "engine/ui/text_field.h"
#include "engine/ui/theme.h"

#include <deque>

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

// Both lists divide their height by this; there are four skills, and the chat is kept at four
// messages.
constexpr size_t rows = 4;

/// Texts with markup beside texts that players typed, which never have any.
class RichTextsPage : public BoardPage
{
public:
    explicit RichTextsPage(Size size) : BoardPage("rich_texts", size, {"icon_skill", "head", "item"})
    {
        showSkills();
        every(1.5, [this] {
            // Runs from 1 to 10 and back to 1: 10 % 10 + 1 is 1, so 0 never occurs.
            level_ = level_ % 10 + 1;
            showSkills();
        });
        offerWorker();

        // The third message contains something that looks like markup, to show that typed text is
        // not read as such.
        chat_ = {{1, "Ömer 长弓手", formatText(galleryText("typed_greeting"), "ليلى")},
                 {5, "ليلى ★ Lv9", formatText(galleryText("typed_answer"), "长弓手", "🏰⚔️")},
                 {9, "Ярослав", formatText(galleryText("typed_markup"), "[size=99]")},
                 {14, "さくら🌸", galleryText("typed_invitation")}};
        showChat();
        auto& input = layout_.child<TextField>("input");
        input.setPlaceholder(galleryText("typed_prompt"));
        input.onReturn([this, &input] {
            // An empty line leaves the chat as it is, and no older message is lost for it.
            if (input.text().empty())
                return;
            // The oldest message goes for each new one, so the number of messages stays equal to
            // `rows`.
            chat_.pop_front();
            // Copies the text, so it has to come before the field is cleared.
            chat_.push_back({0, getTipStr(1211), input.text()});
            input.setText("");
            showChat();
        });
    }

private:
    struct Message {
        // Becomes part of the picture's name: 14 gives "head14.png".
        int head;
        std::string name, text;
    };

    void showSkills()
    {
        Node& list = layout_.child("skills");
        // Without this, every tick would put four more rows on top of the old ones.
        list.removeChildren();
        size_t index = 0;
        for (const int skill : {30003, 30005, 30011, 30019}) {
            Node& room = addPictureRow(list, index++, rows, concat("skill_", skill, ".png"));
            // Only the level gets the smaller green look; the closing tag ends it, and the name
            // keeps the size from the options below.
            const std::string name = concat(getTipStr(concat("skill_", skill)), "  [color=2f7d0c size=18]",
                                            formatText(galleryText("markup_level"), level_), "[/color]");
            stackInRoom(
                room, create<RichText>(name, RichTextOptions{.fontSize = 23}),
                create<RichText>(
                    skillText(skill, level_, "c2410c"),
                    RichTextOptions{.fontSize = 18, .area = {room.width(), 0}, .font = "fonts/text.ttf"}));
        }
    }

    /// A picture and words to tap, within a sentence.
    void offerWorker()
    {
        const auto words = [](std::string text) {
            RichElement element{.text = std::move(text)};
            element.apply(theTheme().text("body"));
            return element;
        };
        auto& text = layout_.child<RichLabel>("worker");
        text.append(RichElement::picture("57000.png", 34));
        text.append(words(concat(" ", getTipStr("shop_1023"), " ")));
        RichElement link = words(getTipStr("shop_1022"));
        // Replaces the whole look that the theme gave, so anything not named here returns to its
        // default.
        link.look = {.color = {20, 90, 190}, .underlined = true};
        link.name = "shop";
        text.append(std::move(link));
        // The handler ignores the string it gets, so every tap leads to the same tip.
        text.onTap([](const std::string&) { TipLayer::play2(getTipStr("item_57000_info")); });
    }

    void showChat()
    {
        Node& list = layout_.child("typed");
        list.removeChildren();
        for (size_t i = 0; i < chat_.size(); ++i) {
            Node& room = addPictureRow(list, i, rows, concat("head", chat_[i].head, ".png"));
            auto name = CreateFontFormatOfThePlayerInputText(chat_[i].name, {.style = "w20"});
            stackInRoom(room, std::move(name),
                        CreateFontFormatOfThePlayerInputText(chat_[i].text,
                                                             {.style = "t18", .area = {room.width(), 0}}));
        }
    }

    // The constructor shows this level at once; the timer first raises it after 1.5 seconds.
    size_t level_ = 1;
    std::deque<Message> chat_;
};

} // namespace

std::unique_ptr<Node> richTextsPage(Size size) { return create<RichTextsPage>(size); }

} // namespace qv
