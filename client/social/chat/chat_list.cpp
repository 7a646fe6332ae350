/*
 * Turns chat messages into rows of bubbles in a list view and keeps the rows and the view in step.
 * A message goes into rows_, its words are measured into the row's bubble, and then the view is
 * told, which asks back for heights and has nodes filled by index. Any change to rows_ must
 * therefore be measured before the view hears of it. Requests for soldiers are looked up by id,
 * since indices shift when rows come and go. The jumps up and down reckon with the same heights
 * that the view is given.
 */
#include "client/social/chat/chat_list.h"

#include "client/kit/icons/node_icon_view.h"
#include "client/kit/icons/player_head.h"
#include "client/kit/layout_format.h"
#include "client/player/game_user.h"
#include "client/runtime/builders/icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/font_tpye.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/time_format.h"
#include "client/social/chat/soldier_card.h"
#include "client/tables/config_help.h"
#include "engine/text/label.h"
#include "engine/text/text_layout.h"
#include "engine/ui/progress_bar.h"

#include <algorithm>

namespace qv
{
namespace
{

constexpr float heading = 28;                         // name and time
constexpr float widestText = 255, widestNotice = 335; // lines break there
constexpr float widestName = 190, nameHeight = 26;
constexpr float lineGap = 8, paddingX = 18, paddingY = 10;       // in a bubble
constexpr float lowestBubble = 44, lowestRow = 76;               // as high as the head
constexpr float cardWidth = 64, cardGap = 5;                     // of the soldiers that are needed
constexpr float progressHeight = 44, needsHeight = 80, foot = 6; // below the bubble
constexpr double scrollTime = 0.3, fadeDelay = 1, fadeTime = 1;
// Shared by fadeOut() and layoutFor(), so that a node that is filled again can stop a fade that
// still runs on it.
constexpr int fadeTag = 5471;

constexpr Color noticeGreen{66, 255, 0}, noticeRed{255, 0, 0};
constexpr int64_t badNews = 2; // the kind of notice

/// A row of the list, which can show the words of anybody.
struct RowLayouts {
    Ui mine, other;
};

bool isMine(const ChatRow& row) { return !row.first.isNotice() && row.first.uid() == checkint(UID()); }

bool isOthersRequest(const ChatRow& row) { return row.request && !isMine(row); }

/// The words of a row, line by line.
std::vector<std::unique_ptr<Label>> linesOf(const ChatRow& row)
{
    const bool isNotice = row.first.isNotice();
    std::vector<std::unique_ptr<Label>> lines;
    // A notice keeps no words in its row; they are made here from its parameters at each call, so
    // refresh() gets them in the current language.
    for (const std::string& text : isNotice ? std::vector{noticeText(row.first)} : row.texts) {
        Label& line = *lines.emplace_back(create<Label>());
        FontTpye::setStyle(line, "w20");
        line.setLineSpacing(0);
        if (isNotice)
            line.setTextColor(row.first.noticeKind() == badNews ? noticeRed : noticeGreen);
        GlobalNameHandle(&line, text);
        if (const float widest = isNotice ? widestNotice : widestText; line.width() > widest)
            line.setArea({widest, 0});
    }
    return lines;
}

std::string ageText(int64_t time)
{
    constexpr int64_t justNow = 60;
    // The difference counts in both directions, so a message stamped a little ahead of the
    // server's time shows no age either. 59 seconds give an empty text, 60 give an age.
    return std::abs(SERVERTIME() - time) < justNow ? "" : GlobalAgoTimeFormat(time);
}

int64_t neededKinds(const SoldierRequest& request)
{
    return std::ranges::count_if(request.needs, [](const auto& need) { return need.second.count > 0; });
}

/// Its layout is loaded when the row first needs it, and hidden while the row shows somebody else.
Ui& layoutFor(Node& row, bool mine)
{
    auto& [own, others] = row.data<RowLayouts>();
    Ui &ui = mine ? own : others, &unused = mine ? others : own;
    if (!ui.loaded()) {
        ui = Layout::loadNode(mine ? "chat/Node_Chat_Message_Mine" : "chat/Node_Chat_Message_Other");
        ui.addTo(row);
    }
    if (unused.loaded())
        unused.root().setVisible(false);
    ui.root().setVisible(true);
    // The node may have been faded out for the row that it showed before; without these two steps
    // the next row would be transparent or go on fading.
    ui.root().stopActionsByTag(fadeTag);
    ui.root().setOpacity(255);
    ui.resize(row.size());
    return ui;
}

void fillBubble(ColorBox& bubble, const ChatRow& row, bool mine)
{
    constexpr Color ownFill{93, 156, 44}, ownRim{56, 101, 26}, othersFill{63, 120, 192},
        othersRim{36, 73, 124};
    const bool isNotice = row.first.isNotice(); // which has no bubble to be seen
    bubble.setSize(row.bubble);
    bubble.setFill(isNotice ? Color{0, 0, 0, 0} : mine ? ownFill : othersFill);
    bubble.setBorder(isNotice ? 0 : 2, mine ? ownRim : othersRim);

    bubble.removeChildren();
    std::vector<std::unique_ptr<Label>> lines = linesOf(row);
    float height = -lineGap;
    for (const auto& line : lines)
        height += line->height() + lineGap;
    float top = (bubble.height() + height) / 2;
    for (auto& line : lines) {
        line->setAnchor(mine ? 1 : 0, 1);
        line->setPosition(mine ? bubble.width() - paddingX : isNotice ? 0 : paddingX, top);
        top -= line->height() + lineGap;
        bubble.add(std::move(line));
    }
}

} // namespace

ChatList::ChatList(Ref<ListView> view, bool showsJobs, Taps taps)
    : view_(std::move(view)), showsJobs_(showsJobs), taps_(std::move(taps))
{
    const auto make = [width = view_->width()](int) {
        auto row = std::make_unique<Node>();
        row->setSize(width, lowestRow);
        return row;
    };
    // The length comes from the measured bubble, so a row needs its bubble before the view learns
    // of it. The view starts with 0 rows until show() or add() reports some.
    view_->setRows(
        {.make = make,
         .fill = [this](Node& row, int index) { fillRow(row, static_cast<size_t>(index)); },
         .length = [this](int index) { return heightOf(rows_.all()[static_cast<size_t>(index)]); }},
        0);
}

// --- what is said ----------------------------------------------------------------------------------

void ChatList::show(const ChatModel::Lines& lines)
{
    rows_.clear();
    for (const ChatMessage& line : lines)
        rows_.add(line);
    rows_.pause();
    refresh();
    scrollToEnd();
}

void ChatList::add(const ChatMessage& message)
{
    // An unchanged size after a new row means that the oldest was dropped: 100 rows stay 100. The
    // view must then hear of the loss at 0 before the insertion at 99, or its own count would not
    // fit that of rows_.
    const size_t before = rows_.all().size();
    const bool isNewRow = rows_.add(message);
    const size_t last = rows_.all().size() - 1;
    rows_[last].bubble = measure(rows_.all()[last]);
    if (!isNewRow) {
        view_->reload();
    } else {
        if (before == rows_.all().size())
            view_->removed(0);
        view_->inserted(static_cast<int>(last));
    }
    scrollToEnd();
}

void ChatList::refresh()
{
    for (size_t index = 0; index < rows_.all().size(); ++index)
        rows_[index].bubble = measure(rows_.all()[index]);
    view_->reload(static_cast<int>(rows_.all().size()));
}

void ChatList::refreshTimes()
{
    for (size_t index = 0; index < rows_.all().size(); ++index)
        if (Node* node = view_->row(static_cast<int>(index))) {
            const ChatRow& row = rows_.all()[index];
            RowLayouts& layouts = node->data<RowLayouts>();
            (isMine(row) ? layouts.mine : layouts.other).setText("ttf_time", ageText(row.first.time()));
        }
}

Size ChatList::measure(const ChatRow& row) const
{
    Size words{0, -lineGap};
    for (const auto& line : linesOf(row))
        words = {std::max(words.width, line->width()), words.height + line->height() + lineGap};
    if (row.first.isNotice())
        return {widestNotice, words.height};
    return {words.width + 2 * paddingX, std::max(words.height + 2 * paddingY, lowestBubble)};
}

float ChatList::heightOf(const ChatRow& row) const
{
    float height = heading + row.bubble.height + foot;
    if (row.request)
        height += progressHeight + (neededKinds(*row.request) > 0 ? needsHeight : 0);
    return std::max(height, lowestRow);
}

void ChatList::fillRow(Node& node, size_t index)
{
    const ChatRow& row = rows_.all()[index];
    const bool mine = isMine(row);
    node.setSize(node.width(), heightOf(row));
    Ui& ui = layoutFor(node, mine);
    fillHeading(ui, row.first, mine);
    fillBubble(ui.child<ColorBox>("img_bubble"), row, mine);
    fillRequest(ui, row, mine);
}

/// Who speaks, and when.
void ChatList::fillHeading(Ui& ui, const ChatMessage& message, bool mine)
{
    const bool isNotice = message.isNotice();
    ui.setVisible("img_head_bg", !isNotice);
    ui.setVisible("img_system", isNotice);
    auto& name = ui.child<Label>("ttf_name");
    // Widened before the new name is set, because an earlier fill has shrunk the area to the name
    // of that time, and the width measured below would suffer from it.
    name.setArea({widestName, nameHeight});
    if (isNotice) {
        LayoutFormat::logo(ui.child("img_system"), true);
        ui.child("img_system").setSize(72, 27);
        ui.setText("ttf_name", ConfigHelp::getTipStr(1548));
    } else {
        ui.setTyped("ttf_name", message.name());
        setNationNodeIcon(ui.child("img_nation"), static_cast<int>(message.nation()), true);
        ui.put("layout_head", create<PlayerHead>(message.portrait()));
        ui.setNumber("ttf_lv", message.level());
    }

    const float width = name.layout().lines.empty() ? 0 : name.layout().lines[0].width;
    if (!isNotice)
        name.setArea({width + 2, nameHeight});
    const float behindName = width + 10;
    ui.child("ttf_job").setPosition(name.position() + Point{mine ? -behindName : behindName, -1});
    ui.setText("ttf_job", showsJobs_ && !isNotice ? guildJobText(message.job()) : "");
    ui.setText("ttf_time", ageText(message.time()));

    const bool canBeTapped = !mine && !isNotice;
    // The message is copied into the handler, since its row can move or go before the tap. A
    // handler is set even where it does nothing, so that it takes the place of the one from an
    // earlier fill.
    ui.onTap("img_head_bg", [this, message, canBeTapped, head = NodeRef(ui.child("img_head_bg"))] {
        if (canBeTapped)
            taps_.head(message, head);
    });
}

void ChatList::fillRequest(Ui& ui, const ChatRow& row, bool mine)
{
    const bool hasNeeds = row.request && neededKinds(*row.request) > 0;
    ui.setVisible("img_progress_bg", row.request.has_value());
    ui.setVisible("img_donate_bg", hasNeeds);
    if (!mine)
        ui.setVisible("img_btn_help", row.request.has_value());
    if (!row.request)
        return;
    const SoldierRequest& request = *row.request;
    const bool isFull = request.donated >= request.wanted;
    ui.setText("ttf_progress", concat(request.donated, "/", request.wanted));
    ui.child<ProgressBar>("progress_donate")
        .setPicture(isFull ? "common_progress_finish.png" : "bar_fill.png");
    ui.setShare("progress_donate", request.donated, request.wanted);
    if (!mine)
        ui.onTap("img_btn_help",
                 [this, row, button = NodeRef(ui.child("img_btn_help"))] { taps_.help(row, button); });
    if (!hasNeeds)
        return;

    auto& scroll = ui.child<ScrollView>("scroll");
    // Each card takes 64 + 5, with one more gap in front: three kinds need 3 * 69 + 5 = 212. If
    // the scroll area is wider, the content gets its width and takes no touches.
    const float length = static_cast<float>(neededKinds(request)) * (cardWidth + cardGap) + cardGap;
    const float room = std::max(length, scroll.width());
    scroll.content().removeChildren();
    scroll.setContentSize({room, scroll.height()});
    scroll.setTouchable(length > scroll.width());
    float place = cardGap + cardWidth / 2;
    for (const auto& [soldier, need] : request.needs) {
        if (need.count <= 0)
            continue;
        auto card = createSoldierCard({soldier, need.count, need.level, true});
        card->setScale(cardWidth / card->width());
        // From the left the centres lie at 37, 106 and 175. The player's own cards are mirrored:
        // in a room of 300 they lie at 263, 194 and 125.
        card->setPosition(mine ? room - place : place, scroll.height() / 2);
        scroll.content().add(std::move(card));
        place += cardWidth + cardGap;
    }
}

// --- requests for soldiers ------------------------------------------------------------------------------

const ChatRow* ChatList::request(int64_t id) const
{
    const auto index = rows_.find(id);
    return index ? &rows_.all()[*index] : nullptr;
}

int64_t ChatList::newestOfMine() const
{
    const auto& rows = rows_.all();
    const auto newest = std::find_if(rows.rbegin(), rows.rend(),
                                     [](const ChatRow& row) { return row.request && isMine(row); });
    return newest == rows.rend() ? 0 : newest->first.requestId();
}

NodeRef ChatList::helpButton(int64_t id) const
{
    const auto index = rows_.find(id);
    Node* row = index ? view_->row(static_cast<int>(*index)) : nullptr;
    return row ? NodeRef(row->data<RowLayouts>().other.find("img_btn_help")) : NodeRef();
}

void ChatList::drop(int64_t id)
{
    if (const auto index = rows_.find(id)) {
        rows_.remove(*index);
        view_->removed(static_cast<int>(*index));
    }
}

void ChatList::fadeOut(int64_t id)
{
    const auto index = rows_.find(id);
    // The mark is read and set in one step, so a second call for the same request, which another
    // event may bring, starts no second fade.
    if (!index || std::exchange(rows_[*index].isLeaving, true))
        return;
    view_->after(fadeDelay, [this, id] {
        // The index is looked up anew, because rows can come and go during the delay. A row that
        // is gone or out of sight has nothing to fade.
        const auto place = rows_.find(id);
        if (Node* row = place ? view_->row(static_cast<int>(*place)) : nullptr) {
            RowLayouts& layouts = row->data<RowLayouts>();
            for (Ui* ui : {&layouts.mine, &layouts.other})
                if (ui->loaded())
                    ui->root().run(action::fadeOut(fadeTime), fadeTag);
        }
    });
    view_->after(fadeDelay + fadeTime, [this, id] { remove(id); });
}

void ChatList::remove(int64_t id)
{
    const auto index = rows_.find(id);
    if (!index)
        return;
    // Must be asked before drop(), after which the index stands for another row or for none.
    const bool leadsToEnd = *index + 1 == rows_.all().size() || isMine(rows_.all()[*index]);
    drop(id);
    if (leadsToEnd)
        scrollToEnd();
}

void ChatList::setProgress(int64_t id, int64_t donated, const Value& needs)
{
    const auto index = rows_.find(id);
    if (!index)
        return;
    SoldierRequest& request = *rows_[*index].request;
    request.donated = donated;
    if (!needs.isNone())
        request.needs = SoldierRequest::readNeeds(needs);
    // A row without open needs loses the 80 for its cards, so the view must ask for the lengths
    // again. The bubble stays as measured.
    view_->reload();
}

// --- the way to those of others -------------------------------------------------------------------------

float ChatList::endOf(size_t index) const
{
    constexpr float padding = 10, gap = 5; // as the layout has them
    float end = padding;
    // Gaps count between rows but not behind the last: two rows of 76 end at 10 + 76 + 5 + 76 =
    // 167.
    for (size_t row = 0; row <= index; ++row)
        end += heightOf(rows_.all()[row]) + (row < index ? gap : 0);
    return end;
}

size_t ChatList::lowestInView() const
{
    const float edge = view_->scrolled().y + view_->height();
    size_t index = 0;
    // A row that the lower edge cuts counts as in view: with ends at 86, 167 and 248 and the edge
    // at 200, the answer is 2. An empty list answers 0 too, so callers check for that themselves.
    while (index + 1 < rows_.all().size() && endOf(index) < edge)
        ++index;
    return index;
}

std::optional<size_t> ChatList::nextRequest(int direction) const
{
    const auto count = static_cast<int>(rows_.all().size());
    if (count == 0)
        return {};
    // Starts beside the lowest row in view, which is itself passed over. The direction must be 1
    // or -1, as 0 could loop without end. The index is signed so that it can fall to -1.
    for (int index = static_cast<int>(lowestInView()) + direction; index >= 0 && index < count;
         index += direction)
        if (isOthersRequest(rows_.all()[static_cast<size_t>(index)]))
            return static_cast<size_t>(index);
    return {};
}

bool ChatList::hasAbove() const { return view_->furthest().y > 0 && nextRequest(-1); }

bool ChatList::hasBelow() const { return !empty() && lowestInView() + 1 < rows_.all().size(); }

void ChatList::showAtLowerEdge(size_t index)
{
    // A row that ends at 500 in a view 200 high scrolls to 300 and becomes the lowest in view, so
    // the next jump goes on from it. One that ends at 167 scrolls to 0.
    view_->scrollTo({0, std::max(endOf(index) - view_->height(), 0.0f)}, scrollTime);
}

void ChatList::goUp()
{
    if (const auto request = nextRequest(-1))
        showAtLowerEdge(*request);
}

void ChatList::goDown()
{
    if (const auto request = nextRequest(1))
        showAtLowerEdge(*request);
    else
        scrollToEnd();
}

void ChatList::scrollToEnd() { view_->scrollToPercent({0, 100}); }

} // namespace qv
