// What only the logged-in player's record does: it is registered, listens, and sets up the device for him.

#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/player/record_readers.h"
#include "client/rules/figure.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/session/globals.h"
#include "client/tables/player_facts.h"
#include "engine/host/host.h"
#include "engine/store/key_value_store.h"

#include <algorithm>

namespace qv
{

namespace
{

/// The tables lie on a lower floor, and ask through this for as long as the session lasts.
class FactsForTables : PlayerFacts
{
public:
    FactsForTables()
    {
        // The getter captures this, so the object must stay at its address until its destructor
        // takes the getter away again.
        setPlayerFacts([this]() -> const PlayerFacts* { return this; });
    }
    ~FactsForTables() override { setPlayerFacts(nullptr); }

private:
    std::string faction() const override { return ownPlayer().faction(); }
    int64_t getLevel() const override { return ownPlayer().getLevel(); }
    // Asks playerOf() first, because ownPlayer() would fall back to the session's GameUser while
    // no record is registered. Until then the answer is 0.
    int64_t getStageLevel() const override { return playerOf(UID()) ? ownPlayer().getStageLevel() : 0; }
    int64_t getMainCityBuildLevel() const override { return ownPlayer().getMainCityBuildLevel(); }
    int64_t HERO_MAX_LEVEL() const override { return globals().HERO_MAX_LEVEL; }
    int64_t getItemNum(const Value& id) const override { return ownPlayer().getItemNum(id); }
    std::string getVoucherUrl() const override { return featureFacts().voucherUrl(); }
    std::optional<Hero> hero(int64_t id) const override
    {
        const auto owned = ownPlayer().getHeroInfo(id);
        return owned ? std::optional(Hero{owned->getLevel(), owned->isDeadSleep()}) : std::nullopt;
    }
    std::string skillDesc(const Value& skill, const std::string& text) const override
    {
        // The text is worked out by a skill model, so a temporary one of level 1 is made for this
        // call.
        return SkillModel(checkint(skill), 1).skillDesc(text);
    }
};

void takeLanguage(const std::string& language)
{
    // In either case that returns here, both the running language and the stored default_lang stay
    // as they were.
    const bool isForcedToEnglish = theHost().isDesktop() && theStore().flag("is_lang_en");
    if (isForcedToEnglish || !std::ranges::count(LANGUAGE_LIST, language))
        return;
    setLANGUAGE(language);
    theStore().setText("default_lang", language);
}

void setUpFor(GameUser& player, const Value& record)
{
    takeLanguage(record["language"].toText());
    player.setSetting(record["setting"]);
    // Other notice types leave the flag as it is.
    if (const int64_t notice = checkint(record["anti_addiction"]["notice_type"]); notice == 1 || notice == 2)
        globals().isPreventionOfAddiction = true;
    createSoldierModel().restore(record["soldiers_product"]);

    player.setGuideStepHandle(checkint(record["guide"]));
    player.changeGuideStep(); // after the step, which would begin the tutorial anew
    if (tutorial().isInGuide())
        player.setGuideSoldiers();
}

} // namespace

Result<void> loadOwnPlayer(const Value& record)
{
    const Result<std::shared_ptr<GameUser>> made = GameUser::shellFor(record);
    if (!made)
        return made.failure();
    GameUser& player = **made;
    // This check comes before setObject, so a record of somebody else returns a failure without
    // taking the place of the registered player.
    if (!player.isMine())
        return fail(concat("the record of player ", player.getUid(), " came for player ", UID()));
    GameEvent::raiseAfter([&] {
        app()->setObject(UID(), *made); // first: his buildings ask it
        player.initData(record);
        // The readers come after initData, so one that asks ownPlayer() finds him filled. The
        // set-up follows last, as it moves the tutorial on.
        tellReaders(&RecordReader::loaded, record);
        setUpFor(player, record);
    });
    return {};
}

// Null without an app, and also when what is registered under the uid is no GameUser. Callers use
// this to tell whether a player's record has been loaded.
std::shared_ptr<GameUser> playerOf(const Value& uid)
{
    return app() ? std::dynamic_pointer_cast<GameUser>(app()->getObject(uid)) : nullptr;
}

// Before loadOwnPlayer() has registered a player, this is the session's own GameUser, so there is
// always one to ask. The reference does not keep him alive and may mean another object after the
// next load, so ask again instead of storing it.
GameUser& ownPlayer()
{
    const std::shared_ptr<GameUser> own = playerOf(UID());
    return own ? *own : session().get<GameUser>();
}

GameUser& shownPlayer()
{
    const std::shared_ptr<GameUser> visited = playerOf(VISIT_UID());
    return visited ? *visited : ownPlayer();
}

void startPlayer()
{
    // The result is not needed: the constructor does the work by handing the tables their getter.
    session().get<FactsForTables>();
    const auto listen = [](std::string_view name, void (*hear)(GameUser & own, const Value& data)) {
        GameEvent::addEventListener(name, withSession([hear](const Event& event) {
                                        // Looked up at each event instead of captured, so the
                                        // listeners follow a newly loaded record, and what arrives
                                        // before the first one is dropped.
                                        if (const std::shared_ptr<GameUser> own = playerOf(UID()))
                                            hear(*own, event["data"]);
                                    }));
    };
    listen("SOCKET_ID_1", [](GameUser& own, const Value&) { own.changeGuideStep(); });
    listen("SOCKET_ID_19",
           [](GameUser& own, const Value& data) { own.setCountryApplyTime(figureOf(data[1])); });
    listen("SOCKET_ID_24", [](GameUser& own, const Value& rows) {
        GameEvent::raiseAfter([&] { own.onUpdataHandle(rows); });
    });
    listen(GameEvent::UPDATE_SERVERTIME, [](GameUser& own, const Value&) { own.onUpdateOnLineTime(); });
}

} // namespace qv
