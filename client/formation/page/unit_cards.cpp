/*
 * Puts one hidden info card on a host node and fills it whenever the editor reports an inspected
 * subject. The subject becomes a model according to its kind, and the defence bonuses are added
 * when its side defends. Enemy subjects draw on the battle and own ones mostly on the player's
 * record, so a battle has to be given wherever an enemy can be inspected. The card is placed last,
 * from the width and height it has once filled.
 */
#include "client/formation/page/unit_cards.h"

#include "client/battle/models/set_fight_world.h"
#include "client/formation/formation_editor.h"
#include "client/formation/page/fight_hero_info_view.h"
#include "client/player/game_user.h"
#include "client/runtime/device/cutout.h"

namespace qv::formation
{

namespace
{

using Facts = FightHeroInfoView::Facts;

constexpr float cardMargin = 10, sideBarsHandle = 50, aboveMiddle = 250;

// `battle` is dereferenced for an enemy and for a hero town piece, so it must be set for both. A
// hero that the lookup does not find falls through to values built from the piece's id and level
// alone.
HeroValues heroOf(const Piece& piece, bool isEnemy, const setFightWorld* battle)
{
    if (isEnemy) {
        const HeroEntries heroes = battle->heroLv();
        if (const auto hero = heroes.find(piece.id); hero != heroes.end())
            return hero->second;
    } else if (const std::shared_ptr<HeroModel> hero = piece.isHeroTown
                                                           ? battle->trial.getTrialHeroesHandle(piece.id)
                                                           : ownPlayer().getHeroInfo(piece.id)) {
        return *hero;
    }
    return HeroValues(piece.id, piece.level);
}

FightHeroInfoView::Building buildingOf(const Piece& piece, bool isEnemy, const setFightWorld* battle)
{
    const BuildingLooks looks(piece.id, piece.level);
    if (isEnemy)
        return {looks, looks.dispatchedSoldier(battle->getBuildInfo(piece.id).summon)};
    for (const record::Building& own : ownPlayer().getFightDefBuilds())
        if (own->getBid() == piece.id)
            return {looks, own->getSoldier()};
    // Reached when none of the player's defence buildings has this id, so there is no stored
    // soldier to show.
    return {looks, looks.dispatchedSoldier(1)};
}

FightHeroInfoView::Model modelOf(const FormationEditor::Subject& subject, const setFightWorld* battle)
{
    if (const auto* item = std::get_if<BattleItem>(&subject.what))
        return ItemModel(item->id, item->owned);
    const Piece& piece = std::get<Piece>(subject.what);
    if (piece.isHero())
        return heroOf(piece, subject.isEnemy, battle);
    if (piece.isBuilding())
        return buildingOf(piece, subject.isEnemy, battle);
    // Whatever is neither hero nor building ends here as a soldier, so a new kind of piece needs
    // its own branch above.
    return SoldierModel(piece.id, 1, piece.level);
}

/// A city's buildings strengthen those who defend it.
Facts factsOf(const FormationEditor::Subject& subject, bool defends, const setFightWorld* battle)
{
    Facts facts{.model = modelOf(subject, battle), .isEnemy = subject.isEnemy, .isDefSkill = defends};
    if (defends) {
        facts.defHpAdd =
            subject.isEnemy ? battle->getDefBuildHpAddValue() : ownPlayer().getDefBuildHpAddValue();
        facts.defAttAdd =
            subject.isEnemy ? battle->getDefBuildAttAddValue() : ownPlayer().getDefBuildAttAddValue();
    }
    return facts;
}

} // namespace

void showUnitCards(FormationEditor& editor, Node& host, std::shared_ptr<const setFightWorld> battle)
{
    FightHeroInfoView& card = host.add(create<FightHeroInfoView>(), 1);
    card.setVisible(false);
    card.onClose = {&editor, &FormationEditor::endInspection};
    const auto show = [&card, &editor, battle](const std::optional<FormationEditor::Subject>& subject) {
        card.setVisible(subject.has_value());
        if (!subject)
            return;
        // The stance is the player's, so it is turned round for an enemy. In a Defence stance an
        // own piece gives true != false, hence defends, and an enemy gives true != true, hence
        // not; in an Attack stance the enemy defends.
        const bool defends = (editor.draft().board().stance() == Stance::Defence) != subject->isEnemy;
        card.show(factsOf(*subject, defends, battle.get()));
        // Before a battle both halves of the field are taken: it leaves free the one that was pressed.
        const float left = GlobalLiuHaiW() + cardMargin;
        const float right = editor.width() - GlobalLiuHaiW() - sideBarsHandle - card.width();
        card.setPosition(battle && !defends ? right : left,
                         editor.height() / 2 + aboveMiddle - card.height());
    };
    editor.onInspect = {&card, show};
}

} // namespace qv::formation
