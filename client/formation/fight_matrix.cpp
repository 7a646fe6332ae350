/*
 * Builds the picture of a piece and the node that carries it in the player's hand. viewOf turns a
 * piece into a FightItemView; FightMatrix adds one as its figure and puts a pulsing frame behind
 * it, which setSeat moves separately from the figure. Whether the piece may stand somewhere is
 * decided by the caller, who passes the result in.
 */
#include "client/formation/fight_matrix.h"

#include "client/battle/view/fight_item_view.h"
#include "client/player/building_looks.h"
#include "engine/draw/shapes.h"

namespace qv::formation
{

using namespace action;

namespace
{
// Buildings share this unit id; their own id and level choose the icon.
constexpr int buildingUnit = 21001;

ColorBox& addFrame(Node& seat, Color fill)
{
    // Takes the seat's size as it is now, so the seat must be sized first.
    ColorBox& frame = seat.add(create<ColorBox>(fill, seat.size()));
    frame.setRadius(7);
    frame.setBorder(3, {214, 255, 150});
    frame.setPosition(seat.area().center());
    return frame;
}
} // namespace

std::unique_ptr<FightItemView> viewOf(const Piece& piece, Stance stance, bool isMine)
{
    auto view = create<FightItemView>(
        UnitLook{.id = piece.isBuilding() ? buildingUnit : static_cast<int>(piece.id),
                 .level = static_cast<int>(piece.level),
                 .award = stance == Stance::Attack,
                 .isMine = isMine,
                 .icon = piece.isBuilding() ? BuildingLooks(piece.id, piece.level).getDefBuildIcon() : ""});
    if (!piece.isBuilding()) { // lower than in battle, so that who aims at its body presses its cell
        view->avatar().setPosition(view->getAvatarPos() - Point{0, piece.size().height / 4});
        view->setLevel(static_cast<int>(piece.level));
    }
    return view;
}

FightMatrix::FightMatrix(const Piece& piece, Stance stance) : figure_(&add(viewOf(piece, stance)))
{
    // Must precede createField, which copies this size to the seat.
    setSize(piece.size());
    figure_->setAvatarUp();
    createField();
}

void FightMatrix::createField()
{
    constexpr double pulse = 0.7, period = 2;
    seat_ = &add(create<Node>(), -1);
    seat_->setName("seat");
    seat_->setSize(size());
    addFrame(*seat_, {96, 220, 60, 130});
    // Each ring's round lasts the same 2 seconds, so the stagger holds: for 0.3 it is 0.3 waiting,
    // 0.7 pulsing and 1.0 resting. A wait above 1.3 would make the last delay negative.
    for (const double wait : {0.0, 0.3, 0.7}) {
        ColorBox& ring = addFrame(*seat_, {0, 0, 0, 0});
        ring.setOpacity(0);
        ring.run(forever(sequence(delay(wait), scaleTo(0, 1), fadeTo(0, 186),
                                  together(fadeOut(pulse), scaleTo(pulse, 1.34f, 1.27f)),
                                  delay(period - pulse - wait))));
    }
}

void FightMatrix::setSeat(std::optional<Point> offset)
{
    // The seat is a child, so its offset must be set anew when the piece moves but its cells do
    // not.
    seat_->setVisible(offset.has_value());
    seat_->setPosition(offset.value_or(Point{}));
}

void FightMatrix::showReach() { figure_->addArea(*this); }

// True means refused, contrary to what the method's name suggests.
void FightMatrix::setCanUseHandle(bool refused) { figure_->setCanUseHandle(refused); }

} // namespace qv::formation
