#pragma once

#include "client/kit/common_bg_view.h"
#include "client/rules/bundles.h"
#include "client/shop/gift_card.h"
#include "client/shop/goods_card.h"
#include "client/shop/models/shop_data.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace qv
{

/// The shop: all that it sells in one row that scrolls sideways, with a tab for each section.
class ShopView : public CommonBgView
{
public:
    /// `page`: a section, or "vip". `hint`: "purpleBox" or "goldBox" leads the tutorial's newcomer to his
    /// chest.
    ShopView(std::string_view page, std::string_view hint);
    void onEnter() override;

    /// Turns to a section. One that is not there changes nothing.
    void onGotoPage(std::string_view page);

private:
    struct Section {
        std::string_view name;
        float start, end; // in the row
    };
    struct Cell {
        Ui card;
        std::function<GoodsCard()> look;
    };
    struct Priced {
        Ref<Label> label;
        int64_t price; // in diamonds
    };

    // --- what the server offers
    void refreshView();
    void fetched(const Value& record);
    void tick();
    void purchased();
    void renew();

    // --- the tabs
    void showTabs();
    void choose(std::string_view section);
    void setSign(std::string_view section, const Value& sign);
    void followScrolling();

    // --- the row
    void show();
    void build(std::string_view section);
    Node& addToRow(std::unique_ptr<Node> entry);
    Ui& addPage(std::string_view titleKey, int columns);
    void addGift(const GiftCard& gift, std::function<void()> tapped);
    void addCell(Ui& page, int columns, size_t index, std::function<GoodsCard()> look,
                 std::function<void()> tapped);
    void buildGifts();
    void buildDaily();
    void buildChests();
    void buildPacks();
    void buildResources();
    void fillChest(Ui& card, const ChestOffer& chest);
    void refillCells();
    void recolour();

    // --- the dialogs, one at a time
    void open(NodeRef dialog);
    void openVip();
    void tapDaily(const DailySlot& slot);
    void buyResource(const Bundle& bundle);
    void openChest(const ChestOffer& chest);
    void pointAtChest();

    std::string wanted_, hint_;
    std::optional<ShopData> data_;
    std::string chosen_;
    std::vector<Section> sections_;
    std::vector<Ui> pages_, chestCards_;
    std::vector<Cell> cells_;
    std::vector<Priced> prices_;
    float rowEnd_ = 0;
    int64_t nextChange_ = 0; // when an offer ends or the day does
    bool isRequest_ = false;
    bool wantsVip_ = false;
    bool isTurning_ = false;
    NodeRef alert_;
};

} // namespace qv
