/*
 * Puts the pieces of the game's look side by side: head, resource bars, menu buttons, bubbles,
 * item frames, medals, stars, progress bars and tabs. A small layout class hands out empty boxes
 * from left to right and starts a new row when one is full. Each helper asks it for a box and
 * draws into that with coordinates counted from the box's lower left corner. Pictures are added
 * from back to front, so the order of the calls decides what covers what, and the order of the
 * helpers decides the place on the page.
 */
#include "app/gallery/captions.h"
#include "app/gallery/city_props.h"
#include "app/gallery/pages.h"
#include "base/text.h"

namespace qv
{

namespace
{

/// Boxes side by side, in rows from the top.
class Rows
{
public:
    explicit Rows(Node& page) : page_(page), at_{gap, page.height() - gap} {}

    Node& next(Size size)
    {
        // The first box of a row is placed even if it is too wide, or it would only leave an empty
        // row behind. On a page 400 wide, a box of 210 at x = 18 moves the next one to 246;
        // another 210 would need 474 with the gap, so it starts a new row.
        if (at_.x > gap && at_.x + size.width + gap > page_.width()) {
            // Uses the height of the finished row, so it has to come before the reset.
            at_ = {gap, at_.y - high_ - gap};
            high_ = 0;
        }
        auto& box = page_.add(std::make_unique<Node>());
        box.setSize(size);
        box.setAnchor(0, 1);
        box.setPosition(at_);
        at_.x += size.width + gap;
        // Boxes in a row share their upper edge, so the tallest decides where the next row begins.
        high_ = std::max(high_, size.height);
        return box;
    }

private:
    static constexpr float gap = 18;
    Node& page_;
    Point at_;
    float high_ = 0;
};

using props::picture;

// Wraps `props::words` to put the size before the style, so that the usual button style can be
// left out.
void write(Node& box, std::string text, Point middle, float size, std::string_view style = "button")
{
    props::words(box, std::move(text), middle, style, size);
}

void head(Rows& rows)
{
    // The pictures are stacked around the middle of the box, and the level goes last into the
    // lower left corner, over the frame.
    Node& box = rows.next({112, 112});
    picture(box, "common_box.png", {56, 56}, {92, 92});
    picture(box, "icon_soldier_head_Soldier001.png", {56, 56}, {80, 80});
    picture(box, "head_frame4.png", {56, 56});
    picture(box, "hud_level.png", {20, 18});
    write(box, "12", {20, 18}, 19);
}

void resource(Rows& rows, std::string_view icon, std::string amount)
{
    Node& box = rows.next({210, 48});
    // The bar reaches from x = 19 to 205 and the icon from 2 to 50, so the icon covers the bar's
    // left end.
    picture(box, "hud_bar.png", {112, 24}, {186, 40});
    picture(box, icon, {26, 24}, {48, 48});
    write(box, std::move(amount), {112, 24}, 22);
    picture(box, "hud_plus.png", {188, 24});
}

// An empty `badge` means no badge, and `news` is then ignored.
void menuButton(Rows& rows, std::string_view look, std::string_view icon, std::string word,
                std::string_view badge, std::string news)
{
    Node& box = rows.next({96, 100});
    picture(box, look, {46, 46}, {90, 92});
    picture(box, icon, {46, 56}, {58, 58});
    write(box, std::move(word), {46, 19}, 18);
    if (badge.empty())
        return;
    // One character gets a badge of 32 by 32, longer news one 50 wide. The size counts bytes, so a
    // single letter outside ASCII already gets the wide one.
    picture(box, badge, {82, 84}, {news.size() > 1 ? 50.0f : 32.0f, 32});
    write(box, std::move(news), {82, 84}, 16);
}

void deed(Rows& rows, std::string_view icon, std::string word)
{
    Node& box = rows.next({118, 118});
    picture(box, "com_h_menu_kuang_5.png", {59, 59});
    picture(box, icon, {59, 68});
    write(box, std::move(word), {59, 22}, 18);
}

void bubble(Rows& rows, std::string_view look, std::string_view icon)
{
    Node& box = rows.next({80, 88});
    picture(box, look, {40, 44}, {80, 88});
    picture(box, icon, {40, 50}, {46, 46});
}

void slots(Rows& rows)
{
    for (int quality = 1; quality <= 6; ++quality) {
        // The frame and the strip below it differ only in the start of their file names, so both
        // share this ending and show the same quality.
        const std::string end = "_quality_strip_" + std::to_string(quality) + ".png";
        Node& box = rows.next({100, 128});
        picture(box, "insufficient_resources_item" + end, {50, 78});
        picture(box, "59950.png", {50, 78}, {76, 76});
        picture(box, "insufficient_resources_bg" + end, {50, 13}, {110, 26});
    }
}

// `part` runs from 0 to 1. A full bar is 192 wide, which leaves 4 free at each end of the 200; at
// 0.68 it is 130.56.
void progress(Rows& rows, std::string_view fill, float part)
{
    Node& box = rows.next({200, 28});
    picture(box, "bar_back.png", {100, 14}, {200, 28});
    Sprite& bar = picture(box, fill, {4, 14}, {192 * part, 20});
    // Anchored at its left edge, the bar starts at x = 4 whatever its length; anchored in its
    // middle it would stick out of the groove.
    bar.setAnchor(0, 0.5f);
}

} // namespace

std::unique_ptr<Node> themePage(Size size)
{
    auto page = std::make_unique<Node>();
    page->setSize(size);
    for (const char* sheet : {"item", "icon_soldier_head", "head", "com_btn_icon", "common_home",
                              "common_progress", "build_common", "ranking"})
        thePictures().hold(*page, sheet);
    // Everything below is placed in the order of these calls, so a piece added in between moves
    // all that follow.
    Rows rows(*page);
    head(rows);
    resource(rows, "btn_harvest.png", "128,450");
    resource(rows, "icon_time.png", "1:24");
    menuButton(rows, "hud_btn_red.png", "btn_qiecuo.png", galleryText("theme_attack"), "", "");
    menuButton(rows, "hud_btn_gold.png", "59950.png", galleryText("theme_shop"), "badge_free.png",
               galleryText("theme_free"));
    menuButton(rows, "hud_btn_blue.png", "btn_country.png", galleryText("theme_guild"), "badge_count.png",
               "3");
    menuButton(rows, "hud_btn_green.png", "btn_train.png", galleryText("theme_army"), "badge_new.png",
               galleryText("theme_new"));
    deed(rows, "btn_upgroup.png", galleryText("theme_upgrade"));
    deed(rows, "btn_detail.png", galleryText("theme_details"));
    deed(rows, "btn_speed_up_all.png", galleryText("theme_finish"));
    bubble(rows, "qipao_big.png", "btn_harvest.png");
    bubble(rows, "qipao_big_red.png", "btn_harvest_1.png");
    slots(rows);
    // Each nation has a large and a small sign: "elf" gives "nation_elf.png" and
    // "nation_elf_small.png".
    for (const char* nation : {"human", "elf", "orc", "any"}) {
        Node& box = rows.next({104, 72});
        picture(box, concat("nation_", nation, ".png"), {32, 36});
        picture(box, concat("nation_", nation, "_small.png"), {88, 18});
    }
    for (int rank = 1; rank <= 3; ++rank) {
        Node& medal = rows.next({64, 70});
        picture(medal, "medal_" + std::to_string(rank) + ".png", {32, 35});
        write(medal, std::to_string(rank), {32, 26}, 26);
    }
    for (int frame = 1; frame <= 5; ++frame)
        picture(rows.next({112, 112}), "head_frame" + std::to_string(frame) + ".png", {56, 56});
    Node& stars = rows.next({200, 40});
    // The first three stars use one picture and the last two another, with middles at x = 20, 60,
    // 100, 140 and 180.
    for (int i = 0; i < 5; ++i)
        picture(stars, i < 3 ? "common_star_11.png" : "common_star_12.png",
                {20 + 40.0f * static_cast<float>(i), 20});
    progress(rows, "common_progress_unfinish.png", 0.68f);
    progress(rows, "common_progress_cage_unfinish.png", 0.4f);
    Node& building = rows.next({112, 28});
    picture(building, "com_build_laodingbar_bg.png", {56, 14}, {112, 24});
    picture(building, "com_build_bar.png", {56, 14}, {102, 14});
    // Two tabs of 130 with 10 between them; the chosen one has its own picture and text style, and
    // its word stands 2 higher.
    Node& tabs = rows.next({280, 52});
    picture(tabs, "tab_chosen.png", {65, 26}, {130, 52});
    write(tabs, galleryText("theme_army"), {65, 24}, 22, "heading");
    picture(tabs, "tab.png", {205, 26}, {130, 52});
    write(tabs, galleryText("theme_guild"), {205, 22}, 22);
    Node& speech = rows.next({170, 58});
    // Drawn at 340 by 116 and halved, so it fills the box of 170 by 58 exactly.
    picture(speech, "common_qipao_state_big.png", {85, 29}, {340, 116}).setScale(0.5f);
    write(speech, galleryText("theme_workers"), {85, 35}, 17, "body");
    for (const char* sign : {"build_sure.png", "build_cancel.png", "commom_btn_help.png"})
        picture(rows.next({72, 74}), sign, {36, 37}, {72, 74});
    picture(rows.next({80, 60}), "node_icon_discount.png", {40, 30});
    return page;
}

} // namespace qv
