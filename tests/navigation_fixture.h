#pragma once

#include "client/kit/alert_yes_no.h"
#include "client/runtime/navigation/city_map.h"
#include "client/runtime/navigation/screens.h"
#include "client/runtime/navigation/tutorial_state.h"
#include "client/runtime/screen/scene_base.h"
#include "tests/player_fixture.h"

namespace qv
{

/// Writes calls into a log, as " name(a,b)".
struct Recorder {
    std::string& log;

    template <class... Arguments>
    void operator()(std::string_view name, const Arguments&... arguments) const
    {
        const std::string listed = (std::string() + ... + concat(",", arguments));
        log += concat(" ", name, listed.empty() ? "" : concat("(", listed.substr(1), ")"));
    }
};

/// A main scene, and its own map.
class RecordingScene : public SceneBase, CityMap
{
public:
    explicit RecordingScene(Recorder record) : record_(record) {}

    void goTo(std::string_view place, const Value& a, const Value& b) override { record_(place, a, b); }
    void closeAllPopView() override { record_("closeAll"); }
    CityMap* getMapController() override { return this; }
    std::vector<int> getBuildMenu(const MapId&) const override { return {32, 2}; }

private:
    void moveMapByBid(const MapId& id) override { record_("centre", id.text()); }
    void selectBuilding(const MapId& id) override { record_("select", id.text()); }
    void cancelBuildClick() override { record_("unselect"); }
    void buildUpgrade(const MapId& id) override { record_("upgrade", id.text()); }
    void setWorkLineCleanStyle(const MapId& id) override { record_("finished", id.text()); }

    Recorder record_;
};

/// A logged-in elf without buildings, in a city where the map, the scene and all windows only tell what they
/// are asked:
///     goToCollectBuild("coin");
///     CHECK(happened() == "store(build,10103)");
class NavigationFixture : public ChannelFixture
{
public:
    NavigationFixture()
    {
        SET_SERVER_TIME(1000);
        const Value elf =
            *parseJson(R"({"uid": 7, "nation_id": 1, "coin": 500, "wood": 200, "credits": 30})");
        REQUIRE(loadOwnPlayer(elf).ok());
        app()->enterScene([this] { return create<RecordingScene>(record); });
        wait(0.1);
        recordScreens();
        tutorial().isInGuide = [] { return false; };
        GameEvent::addEventListener(
            GameEvent::GAME_QV_FUNC_EVENT_ADAPTER,
            withSession([this](const Event& event) { record("city", event.fields); }));
    }

    /// Since it was last asked, with the next step and the commands that went to the server.
    std::string happened()
    {
        wait(0.1);
        deliver();
        for (; told_ < waiting.size(); ++told_) {
            const CommandRequest command = *decodeRequest(waiting[told_].body(), key);
            record("send", command.code, command.data);
        }
        const std::string all = std::exchange(log, {});
        return all.empty() ? all : all.substr(1);
    }
    /// Answers the oldest command with this result, and tells what happened then.
    std::string reply(std::string_view json)
    {
        --told_;
        answer(Value::map({{"result", *parseJson(json)}}));
        return happened();
    }
    /// The children of the scene that have this name; a window is named as its function in Screens.
    std::vector<NodeRef> shown(std::string_view name)
    {
        std::vector<NodeRef> found;
        for (const auto& child : runningView()->children())
            if (child->name() == name || child->className() == name)
                found.push_back(child);
        return found;
    }
    /// The topmost one; may be empty.
    Ref<AlertYesNo> question()
    {
        const std::vector<NodeRef> all = shown("AlertYesNo");
        return all.empty() ? nullptr : all.back().as<AlertYesNo>();
    }
    /// All words that are to be seen in a node, each followed by "|".
    static std::string wordsOn(NodeRef node)
    {
        if (!node->visible())
            return {};
        std::string words =
            node->kind() == "text" && !node->shownText().empty() ? node->shownText() + "|" : "";
        for (const auto& child : node->children())
            words += wordsOn(child);
        return words;
    }

    Recorder record{log};
    /// What the newest window calls when the player does what it is there for.
    Callback<> press;

private:
    template <class... Arguments>
    Screens::View window(const char* name, const Arguments&... arguments)
    {
        record(name, arguments...);
        auto view = create<Node>();
        view->setName(name);
        return view;
    }
    void recordScreens()
    {
        Screens& s = screens();
        s.payOffer = [this](const PayOffer& offer) {
            press = offer.onSure;
            return window("payOffer", offer.kind, offer.diamonds, offer.amount);
        };
        s.rewards = [this](const Value&, const Value& limits, Callback<> onClosed) {
            press = onClosed;
            return window("rewards", limits);
        };
        s.chestOpening = [this](const Value&, bool allReturn, Callback<> onClose) {
            press = onClose;
            return window("chestOpening", allReturn);
        };
        s.itemIcon = [this](const Value& id, const IconOptions& how) {
            return window("itemIcon", id, how.scale);
        };
        s.buildCard = [this](const Value& building, std::shared_ptr<BuildItemModel> model) {
            return BuildIcon{window("buildCard", building["cid"], building["map_id"]), model};
        };
        s.buildingUpgrade = [this](const MapId& id, Callback<> onUpgrade) {
            press = onUpgrade;
            return window("buildingUpgrade", id.text());
        };
        s.soldierUpgrade = [this](const MapId& id) { return window("soldierUpgrade", id.text()); };
        s.barracks = [this](const MapId& id, bool isGoArmy) {
            return window("barracks", id.text(), isGoArmy);
        };
        s.crafting = [this](const MapId& id, int64_t item) { return window("crafting", id.text(), item); };
        s.guild = [this](const GuildParams& params) { return window("guild", params.isOther, params.data); };
        s.guildCard = [this](const Value& answer) { return window("guildCard", answer); };
        s.chat = [this](std::string_view hint) { return window("chat", hint); };
        s.reopenChat = [this](Node&, std::string_view hint) { record("reopenChat", hint); };
        s.turnShopTo = [this](Node&, std::string_view page) { record("turnShopTo", page); };
    }

    size_t told_ = 0; // of the waiting commands
};

} // namespace qv
