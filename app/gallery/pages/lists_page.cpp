/*
 * Shows three long lists side by side: a ranking with a pinned row for the player, letters that
 * can be opened and deleted, and a row of cards. The page owns the troops of the ranking and the
 * cards, and the list helpers ask it for rows, which report clicks back through callbacks. A click
 * changes the data or the choice first and then has the rows concerned drawn anew. On each update
 * the page writes under every list how many nodes it holds.
 */
#include "app/gallery/board_page.h"
#include "app/gallery/captions.h"
#include "app/gallery/pages.h"
#include "app/gallery/troop_card.h"
#include "client/kit/layout_format_widgets.h"
#include "client/runtime/screen/click.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/values/time_format.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "engine/draw/sprite.h"
#include "engine/ui/panel.h"

namespace qv
{

namespace
{

// Ranks count from 1, so rank 512 is element 511 of the vector.
constexpr int rowCount = 1000, ownRank = 512;
constexpr float rankHeight = 80, letterHeight = 62;

// Serves both as a row of the list and as the pinned row outside it.
class RankRow : public RowOf<Troop>
{
public:
    RankRow(float width, std::function<void(int)> onCheer)
        : layout_(loadLayout("gallery/rank_row", {width, rankHeight}))
    {
        setSize(width, rankHeight);
        layout_.addTo(*this);
        GlobalLanguageHandle(layout_.child("btn_cheer"), galleryText("lists_cheer"));
        // itemID is read at the click, not when the row is made, so the callback gets the rank
        // that the row holds at that moment.
        addClickEventListenerAndMoveCancel(layout_.child("btn_cheer"), [this, onCheer](Node&) {
            bump(layout_.child("star"));
            onCheer(itemID);
        });
    }

    // Can run many times on the same row, as it does on the pinned one after each cheer. So each
    // choice here sets both cases, and no look is left over from the last call.
    void initItem(const Troop& troop, int index, bool) override
    {
        showTroop(layout_, troop);
        layout_.child<Panel>("back").setLook(getIsMe() ? "row_chosen" : "row");
        // Rank 2 gets medal_2.png; from rank 4 on there is no medal.
        layout_.child<Sprite>("medal").setPicture(index <= 3 ? concat("medal_", index, ".png") : "", true);
        layout_.child<Label>("ttf_rank").setText(concat(index));
        // The number sits at the medal's place, moved 7 down when there is a medal.
        layout_.child("ttf_rank")
            .setPosition(layout_.child("medal").position() - Point{0, index <= 3 ? 7.f : 0});
        layout_.child<Label>("ttf_score").setText(withThousands(troop.count));
        layout_.child<Label>("ttf_info")
            .setText(getIsMe() ? galleryText("lists_yours")
                               : ConfigHelp::getConfigText(ConfigHelp::getItemConfig(troop.soldier)["info"]));
    }
    // Goes by the rank alone, so itemID must be set before initItem, which asks this.
    bool getIsMe() const override { return itemID == ownRank; }

private:
    LoadedLayout layout_;
};

// Both callbacks get the row itself rather than an index, so they don't depend on the numbering
// when other letters are deleted.
class LetterRow : public RowOf<Troop>
{
public:
    LetterRow(float width, std::function<void(LetterRow&)> onOpen, std::function<void(LetterRow&)> onDelete)
        : layout_(loadLayout("gallery/letter_row", {width, letterHeight}))
    {
        setSize(width, letterHeight);
        layout_.addTo(*this);
        addClickEventListenerAndMoveCancel(layout_.child("back"), [=, this](Node&) { onOpen(*this); },
                                           {.pressScale = 0.98f});
        addClickEventListenerAndMoveCancel(layout_.child("btn_delete"),
                                           [=, this](Node&) { onDelete(*this); });
    }

    void initItem(const Troop& sender, int index, bool) override
    {
        showTroop(layout_, sender);
        layout_.child<Label>("ttf_subject").setText(formatText(galleryText("lists_report"), index));
        // The age falls by seven minutes per row: letter 1 is 420,000 seconds old, letter 1000
        // only 420.
        layout_.child<Label>("ttf_age").setText(GlobalTimeFormat(
            (rowCount + 1 - index) * 420, {.ago = true, .shortForm = true, .isDuration = true}));
    }
    void setChosen(bool chosen) { layout_.child<Panel>("back").setLook(chosen ? "row_chosen" : "row"); }

private:
    LoadedLayout layout_;
};

class ListsPage : public BoardPage
{
public:
    // The lists must exist before showNodeCounts, which reads all three of them, and before
    // updates are turned on, which call it again.
    explicit ListsPage(Size size) : BoardPage("lists", size, {"icon_soldier_head", "ranking"})
    {
        addRanking();
        addLetters();
        addCards();
        showNodeCounts();
        setUpdating(true);
    }

    void update(double) override { showNodeCounts(); }

private:
    void addRanking()
    {
        // Each step takes off 3 to 9, so the scores fall strictly, and 1000 steps can't take more
        // than the 9000 at the start. The first two are 9000 - 8 = 8992 and 8992 - 7 = 8985.
        for (int score = 9 * rowCount; Troop & troop : ranked_)
            troop.count = score -= 3 + score % 7;
        auto& view = layout_.child<ListView>("ranking");
        const auto getItem = [this, width = view.width()](const Troop&) {
            return create<RankRow>(width, [this](int rank) { cheer(rank); });
        };
        // The maker ignores its argument, so an empty troop will do. This row isn't made by the
        // list, so its itemID and content are set by hand.
        pinned_ = layout_.child("pinned").add(getItem({}));
        pinned_->itemID = ownRank;
        pinned_->initItem(ranked_[ownRank - 1], ownRank, false);
        ranking_ = LayoutFormat::autoScroll({.scroll = view,
                                             .item_height = rankHeight,
                                             .add_height = rankHeight + 6,
                                             .myItem = layout_.child("pinned")},
                                            ranked_, getItem);
        onButton("btn_first", "lists_first", [&view] { view.scrollTo({}, 1.5, ease::sineInOut); });
        onButton("btn_mine", "lists_mine", [this] { ranking_->moveToItem(ownRank); });
        onButton("btn_last", "lists_last", [&view] { view.scrollTo(view.furthest(), 4, ease::sineInOut); });
    }

    void cheer(int rank)
    {
        // Only the count grows; the troop keeps its rank, as nothing is sorted again.
        ++ranked_[static_cast<size_t>(rank - 1)].count;
        ranking_->dataChangeRefreshItem(ranked_);
        // The list's refresh goes to ranking_ alone, so the pinned row is filled separately.
        // Without this it would show the old score after a cheer for rank 512.
        pinned_->initItem(ranked_[ownRank - 1], ownRank, true);
    }

    void addLetters()
    {
        auto& view = layout_.child<ScrollView>("letters");
        const auto onDelete = [this](LetterRow& row) {
            letters_->onReduceItem(row);
            // chosen_ is empty here only if the deleted row was the chosen one. Deleting another
            // letter leaves the choice as it is.
            if (!chosen_)
                choose(letters_->getNextTarget());
        };
        letters_ =
            LayoutFormat::autoAddScroll({.scroll = view, .item_height = letterHeight}, someTroops(rowCount),
                                        [=, this, width = view.width()](const Troop&) {
                                            return create<LetterRow>(
                                                width, [this](LetterRow& row) { choose(row); }, onDelete);
                                        });
        choose(letters_->getTopItem());
    }

    void choose(NodeRef row)
    {
        // The old row is reset before the new one is marked, so choosing the same row twice still
        // leaves it marked.
        if (chosen_)
            chosen_->setChosen(false);
        // With no row to choose, chosen_ becomes empty and nothing is marked.
        if ((chosen_ = row.as<LetterRow>()))
            chosen_->setChosen(true);
    }

    void addCards()
    {
        for (int count = 0; Troop & troop : army_)
            troop.count = ++count;
        cards_ = LayoutFormat::autoScroll({.scroll = layout_.child<ListView>("cards"),
                                           .scroll_dir = ScrollWays::Horizontal,
                                           .item_width = TroopCard::cardWidth,
                                           .spacingXY = 6,
                                           .offsetY = -6},
                                          army_, [this](const Troop&) {
                                              // The callback captures the page, not cards_, which
                                              // is still unassigned while the list is being built.
                                              // It is read only at a click.
                                              return create<TroopCard>(
                                                  [this](int index) { cards_->moveToItem(index); });
                                          });
    }

    void showNodeCounts()
    {
        // The board's name is the first part of the label's path, as in "cards_board/ttf_nodes".
        const auto show = [this](std::string_view board, size_t nodes) {
            layout_.child<Label>(concat(board, "/ttf_nodes"))
                .setText(formatText(galleryText("lists_nodes"), nodes));
        };
        show("ranking_board", ranking_->scroll_item_list().size());
        show("letters_board", letters_->rows().size());
        show("cards_board", cards_->scroll_item_list().size());
    }

    std::vector<Troop> ranked_ = someTroops(rowCount), army_ = someTroops(rowCount);
    std::shared_ptr<ComAutoScrollView<Troop>> ranking_, cards_;
    std::shared_ptr<ComAutoAddScrollView<Troop>> letters_;
    Ref<RankRow> pinned_;
    Ref<LetterRow> chosen_;
};

} // namespace

/// Three lists of 1,000 rows, with the number of nodes that each has made.
std::unique_ptr<Node> listsPage(Size size) { return create<ListsPage>(size); }

} // namespace qv
