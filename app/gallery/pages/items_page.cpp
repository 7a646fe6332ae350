/*
 * Shows the resource piles and the rows of the item table in a scrolling grid of pictures with
 * names. The entries are gathered into one vector first; the list view then gets one function that
 * makes an empty cell and another that fills it for an index into that vector. The cell function
 * knows nothing of the entry, so the whole content is built on filling.
 */
#include "app/gallery/pages.h"
#include "base/text.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/item_row.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite.h"
#include "engine/text/label.h"
#include "engine/ui/list_view.h"
#include "engine/ui/panel.h"

namespace qv
{

namespace
{

struct Thing {
    std::string picture, name;
};

// Piles come first, without a name, then the items in table order.
std::vector<Thing> allThings()
{
    std::vector<Thing> things;
    for (const char* pile :
         {"shop_resource_8", "shop_resource_1", "shop_resource_2", "shop_resource_3", "shop_resource_7",
          "shop_resource_4", "shop_resource_5", "shop_resource_6", "gold", "shop_gold_1", "shop_gold_2",
          "shop_gold_3", "shop_gold_4", "shop_gold_5", "shop_gold_6"})
        things.push_back({concat(pile, ".png"), ""});
    for (const ItemRow& item : tableOf<ItemRow>())
        things.push_back({item.icon + ".png", ConfigHelp::getConfigName(item.key)});
    return things;
}

} // namespace

/// Everything that a pack can hold.
std::unique_ptr<Node> itemsPage(Size size)
{
    constexpr Size cell{128, 134};
    constexpr float slot = 96;
    auto page = std::make_unique<Node>();
    page->setSize(size);
    thePictures().hold(*page, "item");
    auto& list = page->add(std::make_unique<ListView>(ScrollWays::Vertical, size));
    list.setName("items");
    list.setPosition(page->area().center());
    // The cast drops the fraction: a width of 1000 gives 7 columns of 128. The page must be at
    // least 128 wide to have one.
    list.setColumns(static_cast<int>(size.width / cell.width));
    const std::vector<Thing> things = allThings();
    // The functions capture by value, so they keep their own copy of the entries after this
    // function has returned.
    list.setRows({.make =
                      [=](int) {
                          auto box = std::make_unique<Node>();
                          box->setSize(cell.width, cell.height);
                          return box;
                      },
                  .fill =
                      [=](Node& box, int index) {
                          const Thing& thing = things[static_cast<size_t>(index)];
                          // The slot's middle is at y 80, so it spans 32 to 128 and leaves the
                          // strip below for the name.
                          const Point middle{cell.width / 2, cell.height - slot / 2 - 6};
                          // Takes away what an earlier filling left, or a cell used for a second
                          // index would show two entries.
                          box.removeChildren();
                          auto& back = box.add(std::make_unique<Panel>("inner"));
                          back.setSize(slot, slot);
                          back.setPosition(middle);
                          auto& picture = box.add(std::make_unique<Sprite>(thing.picture));
                          // Fits the width to 80, with the height in proportion: a picture 160
                          // wide is halved.
                          picture.setScale((slot - 16) / picture.width());
                          picture.setPosition(middle);
                          auto& name = box.add(std::make_unique<Label>(thing.name, 15));
                          name.setMaxWidth(cell.width - 6);
                          name.setPosition(cell.width / 2, 16);
                      },
                  .length = [=](int) { return cell.height; }},
                 static_cast<int>(things.size()));
    return page;
}

} // namespace qv
