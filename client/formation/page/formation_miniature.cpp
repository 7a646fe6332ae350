#include "client/formation/page/formation_miniature.h"

#include "client/battle/battle.h"
#include "client/battle/view/fight_item_view.h"
#include "client/formation/board_view.h"
#include "client/formation/fight_matrix.h"
#include "client/formation/models/formation_codec.h"
#include "client/player/game_user.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/tables/config_help.h"
#include "engine/draw/sprite.h"
#include "engine/ui/text_field.h"

namespace qv::formation
{

namespace
{

constexpr BoardPlan plan{.buildings = {412, 0}};
constexpr float margin = 14, headroom = 44, faint = 100;
constexpr float roomForItems = 58;
constexpr const char* land = "fight_bg/fight_land_embattle_1.jpg";

FormationBoard boardOf(Stance stance, const Army& army, const DefBuildSlots& build = {})
{
    return FormationCodec::boardOf(
        stance, army, build, [](int64_t id) { return Piece::unit(id); },
        [](int64_t id) { return Piece::building(id, 1); });
}

bool isDead(const GameUser& player, const Piece& piece)
{
    const std::shared_ptr<HeroModel> hero = player.getHeroInfo(piece.id);
    return !hero || !hero->checkIsLive();
}

} // namespace

std::vector<Listed> listedInAttack(const GameUser& player, int number)
{
    std::map<int64_t, int64_t> idle;
    for (const auto& [id, soldiers] : player.getSoldiers())
        idle[id] = soldiers.getNum();
    std::vector<Listed> listed;
    for (const FormationBoard board = boardOf(Stance::Attack, player.getEmbattle(number));
         const PlacedUnit& unit : board.units()) {
        const Piece& piece = unit.piece;
        listed.push_back(
            {.unit = unit,
             .isMissing = !piece.isHero() && --idle[piece.id] < 0,
             .isAway = piece.isHero() && (isDead(player, piece) || player.checkHeroIsInTeam(piece.id))});
    }
    return listed;
}

std::vector<Listed> listedInDefence(const GameUser& player)
{
    std::vector<Listed> listed;
    for (const FormationBoard board = boardOf(Stance::Defence, player.getDefArmy(), player.getDefBuilding());
         const PlacedUnit& unit : board.units())
        listed.push_back({.unit = unit, .isAway = unit.piece.isHero() && isDead(player, unit.piece)});
    return listed;
}

std::unique_ptr<Node> createMiniature(Stance stance, const std::vector<Listed>& units, Size room,
                                      float keptFree)
{
    auto miniature = create<Node>();
    miniature->setSize(room);
    thePictures().hold(*miniature, land);
    Sprite& ground = miniature->add(create<Sprite>(land));
    ground.setAnchor(0.5f, 0.4f); // the meadow, without the sky
    ground.setPosition(miniature->area().center());
    ground.setScale(std::max(0.7f, room.height / (0.5f * ground.height())));

    BoardView& grid = miniature->add(create<BoardView>(FormationBoard(stance), plan, true));
    const Rect last = grid.boxOf(stance == Stance::Attack ? Grid::Army : Grid::Buildings);
    const Size whole{last.right(), last.top() + headroom}, free{room.width - keptFree, room.height};
    const float scale =
        std::min((free.width - 2 * margin) / whole.width, (free.height - 2 * margin) / whole.height);
    grid.setScale(scale);
    grid.setPosition((free.width - scale * whole.width) / 2, (free.height - scale * whole.height) / 2);

    for (const auto& [unit, isMissing, isAway] : units) {
        FightItemView& view = grid.shadows().add(viewOf(unit.piece, stance));
        view.setName(isMissing ? "missing" : "unit");
        view.setLevelVisible(false);
        view.setPosition(plan.origin(unit.piece.grid()) + unit.cell.corner());
        view.setFightItemPriority();
        view.setOpacity(isMissing ? faint : 255);
    }
    return miniature;
}

} // namespace qv::formation

namespace qv
{

std::unique_ptr<Node> createDefencePicture(const Value& army, const Value& buildings, Size room)
{
    using namespace formation;
    std::vector<Listed> units;
    for (const FormationBoard board = boardOf(Stance::Defence, readArmy(army), GlobalDefBuildData(buildings));
         const PlacedUnit& unit : board.units())
        units.push_back({.unit = unit});
    return createMiniature(Stance::Defence, units, room);
}

} // namespace qv

namespace qv::formation
{

// --- AttackCard -------------------------------------------------------------------------------------------

AttackCard::AttackCard(Ui& ui, int number)
    : ui_(ui), number_(number), name_(ui.child<TextField>(path("edit_bg")))
{
    name_.setPlaceholder(concat(number_));
    name_.onChange([this] { typed_ = name_.text(); });
    name_.onFocus([this](bool isFocused) {
        if (isFocused)
            typed_ = name_.text();
        else
            showName(); // only Enter keeps what was typed
    });
    name_.onReturn([this] {
        ownPlayer().setNameEmbattle(number_, typed_);
        showName();
    });
    showName();
}

std::string AttackCard::path(std::string_view node) const
{
    return concat("item_", number_, node.empty() ? "" : "/", node);
}

bool AttackCard::isEmpty() const
{
    const Formation& formation = ownPlayer().getAtkFormation(number_);
    return formation.army.empty() && formation.buff.empty();
}

void AttackCard::show(bool withAbsent)
{
    std::vector<Listed> units = listedInAttack(ownPlayer(), number_);
    if (!withAbsent)
        std::erase_if(units, [](const Listed& one) { return one.isMissing || one.isAway; });
    Node& cont = ui_.child(path("cont"));
    cont.removeChildren();
    cont.add(createMiniature(Stance::Attack, units, cont.size(), isEmpty() ? 0 : roomForItems));
    ui_.setVisible(path("mark"), isEmpty());
    ui_.setVisible(path("buff"), !isEmpty());
    showItems();
}

void AttackCard::showName()
{
    const std::string& name = ownPlayer().getAtkFormation(number_).name;
    name_.setText(name.empty() ? formatText(ConfigHelp::getTipStr(3094), number_) : name);
}

void AttackCard::showItems()
{
    ItemSlots slots;
    for (const int64_t id : ownPlayer().getAtkFormation(number_).buff)
        if (const ItemModel item(id); item.isBuff() || item.isSkill())
            slots.append(BattleItem::of(item));
    for (size_t slot = 0; slot < ItemSlots::count; ++slot) {
        const std::string name = path(concat("item", slot + 1));
        ui_.setVisible(name + "/sign_add", !slots[slot]);
        ui_.put(name + "/item", slots[slot] ? createItemIcon(slots[slot]->id).node : create<Node>());
    }
}

} // namespace qv::formation
