/*
 * Places rows with a picture and a free room beside it, and stacks two nodes in such a room. Both
 * functions ask readsLeftward() and mirror their layout by it.
 */
#include "app/gallery/picture_rows.h"

#include "client/runtime/text/reading_side.h"
#include "engine/draw/sprite.h"
#include "engine/ui/panel.h"

namespace qv
{

Node& addPictureRow(Node& list, size_t index, size_t count, std::string_view picture)
{
    constexpr float gap = 6, margin = 14;
    const bool mirrored = readsLeftward();
    // `count` must be above zero. In a list 600 high with 4 rows the pitch is 150, a row is 144
    // high and row 0 is centred at 525.
    const float pitch = list.height() / static_cast<float>(count);
    Node& row = list.add(create<Panel>("row"));
    row.setSize(list.width(), pitch - gap);
    row.setPosition(list.width() / 2, list.height() - (static_cast<float>(index) + 0.5f) * pitch);

    const float side = std::min(row.height() - 2 * margin, 104.f);
    Node& icon = row.add(create<Sprite>(picture));
    icon.setSize(side, side);
    icon.setPosition(mirrored ? row.width() - margin - side / 2 : margin + side / 2, row.height() / 2);

    Node& room = row.add(create<Node>());
    room.setSize(row.width() - side - 3 * margin, row.height());
    room.setPosition(mirrored ? margin : side + 2 * margin, 0);
    return room;
}

void stackInRoom(Node& room, std::unique_ptr<Node> upper, std::unique_ptr<Node> lower)
{
    const float side = readsLeftward() ? 1 : 0;
    // The line where the two meet, chosen so that the pair is centred: with a room of 144, an
    // upper of 30 and a lower of 50 it lies at 82, with 32 free at both ends. The heights are read
    // before the nodes are moved away.
    const Point between{side * room.width(), (room.height() - upper->height() + lower->height()) / 2};
    upper->setAnchor(side, 0);
    lower->setAnchor(side, 1);
    room.add(std::move(upper)).setPosition(between + Point{0, 2});
    room.add(std::move(lower)).setPosition(between - Point{0, 2});
}

} // namespace qv
