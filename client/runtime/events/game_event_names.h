/*
 * Gives the keys under which GameEvent files its listeners a name that the compiler can check.
 * Sender and listener meet through the text alone: the bus compares it whole and byte by byte, and
 * knows neither these constants nor a list of permitted names. A misspelt constant does not
 * compile, whereas a misspelt literal compiles and reaches nobody. Two constants with equal text
 * would share their listeners without any complaint from the compiler. Each constant is a view of
 * a literal, which lives as long as the program, and being inline it is one object for all who
 * include it.
 */
#pragma once

#include <string_view>

/// Names of events. Texts are unique within the client; some names are made at run time ("SOCKET_ID_" + id,
/// numbers of server commands).
namespace qv::GameEvent
{

// The list is sorted by name without regard to case, with the underscore before the letters:
// ACT_GET comes before ACTIVITY. Keeping to this makes a name that is already taken easy to spot.
inline constexpr std::string_view ACT_GET_ACTIVITY_LIST = "ACT_GET_ACTIVITY_LIST";
inline constexpr std::string_view ACTIVITY_FESTIVAL_SING = "ACTIVITY_FESTIVAL_SING";
// The two APP_ENTER names are separate keys. A listener that needs both directions has to be added
// twice, once under each name.
inline constexpr std::string_view APP_ENTER_BACKGROUND_EVENT = "APP_ENTER_BACKGROUND_EVENT";
inline constexpr std::string_view APP_ENTER_FOREGROUND_EVENT = "APP_ENTER_FOREGROUND_EVENT";
inline constexpr std::string_view CHAT_EDIT_DONATE_SOLDIER_CALLBACK = "CHAT_EDIT_DONATE_SOLDIER_CALLBACK";
// The prefix COUNTRY_NEW_ is for the reader. The bus has no groups, so there is no way to listen
// to all names that begin with it.
inline constexpr std::string_view COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE = "COUNTRY_NEW_APPLY_ACCEPT_OR_REFUSE";
inline constexpr std::string_view COUNTRY_NEW_APPLY_TO_COUNTRY = "COUNTRY_NEW_APPLY_TO_COUNTRY";
inline constexpr std::string_view COUNTRY_NEW_CHANGE_COUNTRY_INFO = "COUNTRY_NEW_CHANGE_COUNTRY_INFO";
inline constexpr std::string_view COUNTRY_NEW_CREATE_COUNTRY = "COUNTRY_NEW_CREATE_COUNTRY";
inline constexpr std::string_view COUNTRY_NEW_EXIT_COUNTRY = "COUNTRY_NEW_EXIT_COUNTRY";
inline constexpr std::string_view COUNTRY_NEW_HELP_REFRESH_VIEW = "COUNTRY_NEW_HELP_REFRESH_VIEW";
inline constexpr std::string_view COUNTRY_NEW_LOCK_AND_GO_TO = "COUNTRY_NEW_LOCK_AND_GO_TO";
inline constexpr std::string_view COUNTRY_NEW_OPEN_FIND_VIEW = "COUNTRY_NEW_OPEN_FIND_VIEW";
inline constexpr std::string_view COUNTRY_NEW_REFRESH_DONATE_NUM = "COUNTRY_NEW_REFRESH_DONATE_NUM";
inline constexpr std::string_view COUNTRY_NEW_REFRESH_RECOMMEND_ID = "COUNTRY_NEW_REFRESH_RECOMMEND_ID";
inline constexpr std::string_view COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW = "COUNTRY_NEW_REFRESH_TECHNOLOGY_VIEW";
// The text moves to the next line where the whole would pass 110 columns. A line takes 40 plus
// twice the length of the name: 35 characters just fit with 110, the 37 of this one would need
// 114.
inline constexpr std::string_view COUNTRY_NEW_SET_POSITION_REFRESH_VIEW =
    "COUNTRY_NEW_SET_POSITION_REFRESH_VIEW";
inline constexpr std::string_view DEDUCT_NUM_UPDATE = "DEDUCT_NUM_UPDATE";
inline constexpr std::string_view DONATE_NUM_MAX_MOVE_ITEM = "DONATE_NUM_MAX_MOVE_ITEM";
inline constexpr std::string_view EVENT_ADD_KEY = "EVENT_ADD_KEY";
inline constexpr std::string_view EVENT_AFTER_BATTLE_SLAVE_UPDATE = "EVENT_AFTER_BATTLE_SLAVE_UPDATE";
inline constexpr std::string_view EVENT_BUILD_BUILD_OR_UP_COMPLETE = "EVENT_BUILD_BUILD_OR_UP_COMPLETE";
inline constexpr std::string_view EVENT_BUILD_NEW = "EVENT_BUILD_NEW";
inline constexpr std::string_view EVENT_CHANGE_CHALLENGE_ACTIVITY = "EVENT_CHANGE_CHALLENGE_ACTIVITY";
// Not the same key as the FRIEND_ names further down: whoever shows friends and wants those events
// too must add a listener for each.
inline constexpr std::string_view EVENT_CHANGE_FRIEND = "EVENT_CHANGE_FRIEND";
inline constexpr std::string_view EVENT_CHANGE_MAKE_BUILD_STATE = "EVENT_CHANGE_MAKE_BUILD_STATE";
inline constexpr std::string_view EVENT_CHAT_CHANGE = "EVENT_CHAT_CHANGE";
inline constexpr std::string_view EVENT_CHAT_GROUP_CHANGE = "EVENT_CHAT_GROUP_CHANGE";
inline constexpr std::string_view EVENT_CLEAN_ONE_WORK_LINE = "EVENT_CLEAN_ONE_WORK_LINE";
inline constexpr std::string_view EVENT_COUNTRY_BUILD_CONTRIBUTE_UPDATE =
    "EVENT_COUNTRY_BUILD_CONTRIBUTE_UPDATE";
// EVENT_CHAT_CHANGE is another key although the names are close: an event under one does not reach
// listeners of the other.
inline constexpr std::string_view EVENT_COUNTRY_CHAT_CHANGE = "EVENT_COUNTRY_CHAT_CHANGE";
inline constexpr std::string_view EVENT_COUNTRY_MEMBER_APPLY = "EVENT_COUNTRY_MEMBER_APPLY";
inline constexpr std::string_view EVENT_COUNTRY_MEMBER_CHANGE = "EVENT_COUNTRY_MEMBER_CHANGE";
inline constexpr std::string_view EVENT_COUNTRY_SOCKET_AGREE_JOIN_COUNTRY =
    "EVENT_COUNTRY_SOCKET_AGREE_JOIN_COUNTRY";
inline constexpr std::string_view EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER =
    "EVENT_COUNTRY_SOCKET_CLOSE_COUNTRY_LAYER";
// The next name merely begins with this one. An event with the longer name does not reach
// listeners of the shorter, nor the other way round.
inline constexpr std::string_view EVENT_COUNTRY_SOCKET_REFRESH = "EVENT_COUNTRY_SOCKET_REFRESH";
inline constexpr std::string_view EVENT_COUNTRY_SOCKET_REFRESH_HELP = "EVENT_COUNTRY_SOCKET_REFRESH_HELP";
inline constexpr std::string_view EVENT_COUNTRY_STATE_CHANGE = "EVENT_COUNTRY_STATE_CHANGE";
inline constexpr std::string_view EVENT_FIGHT_CLOSE = "EVENT_FIGHT_CLOSE";
inline constexpr std::string_view EVENT_FIGHT_EMBATTLE_CLOSE = "EVENT_FIGHT_EMBATTLE_CLOSE";
inline constexpr std::string_view EVENT_FIRST_CHARGE = "EVENT_FIRST_CHARGE";
inline constexpr std::string_view EVENT_GO_HOME = "EVENT_GO_HOME";
// Names are compared to the end, so a listener for this one is not called for
// EVENT_GUIDE_CLOSE_TASK.
inline constexpr std::string_view EVENT_GUIDE = "EVENT_GUIDE";
inline constexpr std::string_view EVENT_GUIDE_CLOSE_TASK = "EVENT_GUIDE_CLOSE_TASK";
inline constexpr std::string_view EVENT_HELP_DEFENSE = "EVENT_HELP_DEFENSE";
inline constexpr std::string_view EVENT_HELP_UN_DEFENSE = "EVENT_HELP_UN_DEFENSE";
inline constexpr std::string_view EVENT_HERO_CHANGE_RESET_TIME = "EVENT_HERO_CHANGE_RESET_TIME";
// The spelling is part of the key. Changing the text here also cuts off whoever uses it as a
// literal, and the compiler does not notice.
inline constexpr std::string_view EVENT_HERO_LIST_REFERSH = "EVENT_HERO_LIST_REFERSH";
inline constexpr std::string_view EVENT_HERO_RESURRECTION = "EVENT_HERO_RESURRECTION";
inline constexpr std::string_view EVENT_KICKED_OUT_OF_THE_COUNTRY = "EVENT_KICKED_OUT_OF_THE_COUNTRY";
inline constexpr std::string_view EVENT_LEAVEL_GAME = "EVENT_LEAVEL_GAME";
inline constexpr std::string_view EVENT_PUSH_LAND_BOX = "EVENT_PUSH_LAND_BOX";
inline constexpr std::string_view EVENT_QV_ADD_HERO = "EVENT_QV_ADD_HERO";
// Case counts as well. The prefix Event_QV_ of this and some later names differs from EVENT_QV_,
// and a text written in capitals would be another event.
inline constexpr std::string_view Event_QV_ANTI_ADDICTION_WARNING_TIP = "Event_QV_ANTI_ADDICTION_WARNING_TIP";
inline constexpr std::string_view EVENT_QV_ATK_SKILL_AUTO = "EVENT_QV_ATK_SKILL_AUTO";
// This and the two BATTLE_GAME_END names are three independent events; raising one does not raise
// the others.
inline constexpr std::string_view EVENT_QV_BATTLE_END = "EVENT_QV_BATTLE_END";
inline constexpr std::string_view EVENT_QV_BATTLE_ERROR_UPDATE_USERDATA =
    "EVENT_QV_BATTLE_ERROR_UPDATE_USERDATA";
inline constexpr std::string_view EVENT_QV_BATTLE_GAME_END = "EVENT_QV_BATTLE_GAME_END";
inline constexpr std::string_view EVENT_QV_BATTLE_GAME_END_REPLAY = "EVENT_QV_BATTLE_GAME_END_REPLAY";
inline constexpr std::string_view EVENT_QV_BATTLE_NORMAL_EXIT = "EVENT_QV_BATTLE_NORMAL_EXIT";
inline constexpr std::string_view EVENT_QV_BATTLE_SKILL_STATE = "EVENT_QV_BATTLE_SKILL_STATE";
inline constexpr std::string_view EVENT_QV_BOOSTER = "EVENT_QV_BOOSTER";
inline constexpr std::string_view EVENT_QV_BUFF_CHANGE = "EVENT_QV_BUFF_CHANGE";
inline constexpr std::string_view EVENT_QV_BUY_NEW = "EVENT_QV_BUY_NEW";
inline constexpr std::string_view EVENT_QV_CHANGE_HEAD = "EVENT_QV_CHANGE_HEAD";
inline constexpr std::string_view EVENT_QV_CHANGE_LANGUAGE = "EVENT_QV_CHANGE_LANGUAGE";
inline constexpr std::string_view EVENT_QV_CHANGE_NAME = "EVENT_QV_CHANGE_NAME";
inline constexpr std::string_view Event_QV_CHECK_DATA_ERROR = "Event_QV_CHECK_DATA_ERROR";
inline constexpr std::string_view Event_QV_CHECK_PRODUCT_INFO_RETURN = "Event_QV_CHECK_PRODUCT_INFO_RETURN";
inline constexpr std::string_view Event_QV_CITY_LOADING_COMPLETE = "Event_QV_CITY_LOADING_COMPLETE";
// Three keys with a common beginning follow here, CHANGE, LOST and LOST_CODE; a listener hears
// just the one it named in full.
inline constexpr std::string_view EVENT_QV_CITY_MAP_BOX_LIST_CHANGE = "EVENT_QV_CITY_MAP_BOX_LIST_CHANGE";
inline constexpr std::string_view EVENT_QV_CITY_MAP_BOX_LIST_LOST = "EVENT_QV_CITY_MAP_BOX_LIST_LOST";
inline constexpr std::string_view EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE =
    "EVENT_QV_CITY_MAP_BOX_LIST_LOST_CODE";
// When several values change together, dispatching within raiseAfter lets listeners see all of
// them done. Held events are raised one by one in the order of dispatch and are not merged: two
// under this name give two calls.
inline constexpr std::string_view EVENT_QV_COIN_CHANGE = "EVENT_QV_COIN_CHANGE";
inline constexpr std::string_view EVENT_QV_CONTRIBUTION_CHANGE = "EVENT_QV_CONTRIBUTION_CHANGE";
inline constexpr std::string_view EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE =
    "EVENT_QV_COUNTRY_MEMBER_STATE_CHANGE";
inline constexpr std::string_view EVENT_QV_CREATE_NEW_BUILD = "EVENT_QV_CREATE_NEW_BUILD";
inline constexpr std::string_view EVENT_QV_CREDITS_CHANGE = "EVENT_QV_CREDITS_CHANGE";
inline constexpr std::string_view EVENT_QV_CURRENT_PERSON_CHANGE = "EVENT_QV_CURRENT_PERSON_CHANGE";
inline constexpr std::string_view EVENT_QV_DEF_ARMY_CHANGE = "EVENT_QV_DEF_ARMY_CHANGE";
inline constexpr std::string_view EVENT_QV_DEFENSE_CHANGE = "EVENT_QV_DEFENSE_CHANGE";
inline constexpr std::string_view EVENT_QV_EXP_CHANGE = "EVENT_QV_EXP_CHANGE";
inline constexpr std::string_view EVENT_QV_EXTEND_LAND = "EVENT_QV_EXTEND_LAND";
inline constexpr std::string_view EVENT_QV_GOTO_EMBATTLE = "EVENT_QV_GOTO_EMBATTLE";
inline constexpr std::string_view EVENT_QV_HERO_DYING = "EVENT_QV_HERO_DYING";
inline constexpr std::string_view EVENT_QV_HERO_SOLDIER_DYING = "EVENT_QV_HERO_SOLDIER_DYING";
inline constexpr std::string_view EVENT_QV_HERO_TOWN_JUAN_CHANGE = "EVENT_QV_HERO_TOWN_JUAN_CHANGE";
inline constexpr std::string_view EVENT_QV_HERO_TOWN_REFRESH = "EVENT_QV_HERO_TOWN_REFRESH";
inline constexpr std::string_view EVENT_QV_HORSE_RACE_LAMP = "EVENT_QV_HORSE_RACE_LAMP";
inline constexpr std::string_view EVENT_QV_ITEM_CHANGE = "EVENT_QV_ITEM_CHANGE";
inline constexpr std::string_view EVENT_QV_LEVEL_UPGRADE = "EVENT_QV_LEVEL_UPGRADE";
inline constexpr std::string_view EVENT_QV_MAIN_CITY_CHANGE = "EVENT_QV_MAIN_CITY_CHANGE";
inline constexpr std::string_view EVENT_QV_MAX_PERSON_CHANGE = "EVENT_QV_MAX_PERSON_CHANGE";
inline constexpr std::string_view EVENT_QV_MESSAGE_NUM_CHANGE = "EVENT_QV_MESSAGE_NUM_CHANGE";
// A node hears this while it is part of the running scene. Nothing is kept for later, so a view
// that enters afterwards has to read the present state itself.
inline constexpr std::string_view Event_QV_ONLINE_STATE_CHANGE = "Event_QV_ONLINE_STATE_CHANGE";
inline constexpr std::string_view EVENT_QV_PRESTIGE_CHANGE = "EVENT_QV_PRESTIGE_CHANGE";
inline constexpr std::string_view EVENT_QV_PRODUCTION_CHANGE = "EVENT_QV_PRODUCTION_CHANGE";
inline constexpr std::string_view EVENT_QV_RESOURCE_BUNDLE_BUY = "EVENT_QV_RESOURCE_BUNDLE_BUY";
inline constexpr std::string_view EVENT_QV_RETURN_TO_THE_MAIN_CITY_EMBATTLE =
    "EVENT_QV_RETURN_TO_THE_MAIN_CITY_EMBATTLE";
inline constexpr std::string_view EVENT_QV_REWARDOFF_LEVEL_CHANGE = "EVENT_QV_REWARDOFF_LEVEL_CHANGE";
inline constexpr std::string_view EVENT_QV_SHOP_SIGN_CHANGE = "EVENT_QV_SHOP_SIGN_CHANGE";
inline constexpr std::string_view Event_QV_SLAVE_GUIDE = "Event_QV_SLAVE_GUIDE";
inline constexpr std::string_view EVENT_QV_SYSTEM_NUM_CHANGE = "EVENT_QV_SYSTEM_NUM_CHANGE";
inline constexpr std::string_view EVENT_QV_UPDATE_EMBATTLE = "EVENT_QV_UPDATE_EMBATTLE";
inline constexpr std::string_view EVENT_QV_WOOD_CHANGE = "EVENT_QV_WOOD_CHANGE";
inline constexpr std::string_view EVENT_QV_WORK_LINE_SPEED = "EVENT_QV_WORK_LINE_SPEED";
// The word REMOVE is part of the name and has no effect on listeners; those are taken off with the
// remove functions of GameEvent.
inline constexpr std::string_view EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE =
    "EVENT_REMOVE_COUNTRY_APPLY_POINT_CHANGE";
inline constexpr std::string_view EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE =
    "EVENT_REMOVE_COUNTRY_CHAT_POINT_CHANGE";
inline constexpr std::string_view EVENT_SEASON_CHANGE_AWARD = "EVENT_SEASON_CHANGE_AWARD";
inline constexpr std::string_view EVENT_SHOP_BUY_SUCCESS = "EVENT_SHOP_BUY_SUCCESS";
inline constexpr std::string_view EVENT_SLAVE_REFRESH = "EVENT_SLAVE_REFRESH";
// The one constant whose text is not its name: what travels is "event_socket_data", in small
// letters. A search for the name does not find places that use the literal.
inline constexpr std::string_view EVENT_SOCKET_DATE = "event_socket_data";
// EVENT_TASK_CHANGE_NUM and EVENT_TASK_CHANGE_REFRESH are keys of their own and do not reach
// listeners of this one.
inline constexpr std::string_view EVENT_TASK_CHANGE = "EVENT_TASK_CHANGE";
inline constexpr std::string_view EVENT_TASK_CHANGE_NUM = "EVENT_TASK_CHANGE_NUM";
inline constexpr std::string_view EVENT_TASK_CHANGE_REFRESH = "EVENT_TASK_CHANGE_REFRESH";
inline constexpr std::string_view EVENT_TO_REFRESH_TIME = "EVENT_TO_REFRESH_TIME";
inline constexpr std::string_view EVENT_TRAINING_REFRESH = "EVENT_TRAINING_REFRESH";
// The names with UPDATA and those with UPDATE stand side by side as different keys, so take the
// constant instead of typing the text.
inline constexpr std::string_view EVENT_UPDATA_SOLDIER_CREATE_NEW_STATE =
    "EVENT_UPDATA_SOLDIER_CREATE_NEW_STATE";
inline constexpr std::string_view EVENT_UPDATA_SOLDIER_CREATE_STATE = "EVENT_UPDATA_SOLDIER_CREATE_STATE";
inline constexpr std::string_view EVENT_UPDATA_SOLDIER_NUMS_STATE = "EVENT_UPDATA_SOLDIER_NUMS_STATE";
inline constexpr std::string_view EVENT_UPDATE_DONATE_CHANGE = "EVENT_UPDATE_DONATE_CHANGE";
inline constexpr std::string_view EVENT_UPDATE_NEW_SIGN = "EVENT_UPDATE_NEW_SIGN";
inline constexpr std::string_view EVENT_UPDATE_PLAYER_SOLIDER = "EVENT_UPDATE_PLAYER_SOLIDER";
inline constexpr std::string_view EVENT_UPDATE_PROTECTED_TIME = "EVENT_UPDATE_PROTECTED_TIME";
inline constexpr std::string_view FRIEND_APPLY_VIEW_REFRESH = "FRIEND_APPLY_VIEW_REFRESH";
inline constexpr std::string_view FRIEND_VIEW_REFRESH_FRIEND = "FRIEND_VIEW_REFRESH_FRIEND";
inline constexpr std::string_view GAME_QV_ACCONT_RELOGIN = "GAME_QV_ACCONT_RELOGIN";
inline constexpr std::string_view GAME_QV_BATTLE_FIRST_HIT = "GAME_QV_BATTLE_FIRST_HIT";
inline constexpr std::string_view GAME_QV_BOX_KEY_CHANGE = "GAME_QV_BOX_KEY_CHANGE";
inline constexpr std::string_view GAME_QV_CHANGE_ACTIVE = "GAME_QV_CHANGE_ACTIVE";
inline constexpr std::string_view GAME_QV_CHANGE_POP_LIST = "GAME_QV_CHANGE_POP_LIST";
inline constexpr std::string_view GAME_QV_CHANGE_YIELD_KEY = "GAME_QV_CHANGE_YIELD_KEY";
inline constexpr std::string_view GAME_QV_CLOSE_SOLDIER_VIEW = "GAME_QV_CLOSE_SOLDIER_VIEW";
inline constexpr std::string_view GAME_QV_COUNTRY_GUIDE = "GAME_QV_COUNTRY_GUIDE";
inline constexpr std::string_view GAME_QV_CREATE_LAND_BOX = "GAME_QV_CREATE_LAND_BOX";
inline constexpr std::string_view GAME_QV_CUSTOM_CITY_CHANGE = "GAME_QV_CUSTOM_CITY_CHANGE";
inline constexpr std::string_view GAME_QV_CUSTOM_CITY_EXTEND_LAND = "GAME_QV_CUSTOM_CITY_EXTEND_LAND";
inline constexpr std::string_view GAME_QV_DEF_WALL_BE_BATTLE = "GAME_QV_DEF_WALL_BE_BATTLE";
inline constexpr std::string_view GAME_QV_EVENT_LOAD_CLOSE = "GAME_QV_EVENT_LOAD_CLOSE";
inline constexpr std::string_view GAME_QV_EVENT_VIP_UPDATE = "GAME_QV_EVENT_VIP_UPDATE";
inline constexpr std::string_view GAME_QV_FATTING_SOLIDER_CHANGE = "GAME_QV_FATTING_SOLIDER_CHANGE";
// If several parties must react, each adds an ordinary listener. addCustomEventListener keeps one
// for each name, and a second call under the same name replaces the first.
inline constexpr std::string_view GAME_QV_FUNC_EVENT_ADAPTER = "GAME_QV_FUNC_EVENT_ADAPTER";
inline constexpr std::string_view GAME_QV_FW_DEF_STAR_CHANGE = "GAME_QV_FW_DEF_STAR_CHANGE";
inline constexpr std::string_view GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_DATA_UPDATE =
    "GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_DATA_UPDATE";
// A bare flag does not get through: dispatchEvent turns fields that are no map into an empty
// Value. To pass true, give it a field name and read it with event[name].
inline constexpr std::string_view GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_ISVISIBLE =
    "GAME_QV_HERO_TOWN_GIFT_OR_BUY_ITEM_ISVISIBLE";
inline constexpr std::string_view GAME_QV_HERO_TOWN_SELECT_BOX_CALLBACK =
    "GAME_QV_HERO_TOWN_SELECT_BOX_CALLBACK";
inline constexpr std::string_view GAME_QV_NEW_PLAYER_TASK_CHANGE = "GAME_QV_NEW_PLAYER_TASK_CHANGE";
inline constexpr std::string_view GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT = "GAME_QV_NEW_PLAYER_TASK_GUIDE_EVENT";
inline constexpr std::string_view GAME_QV_NEW_PLAYER_TASK_ISVISIBLE = "GAME_QV_NEW_PLAYER_TASK_ISVISIBLE";
inline constexpr std::string_view GAME_QV_RECEIVED_TREASURE_CHEST = "GAME_QV_RECEIVED_TREASURE_CHEST";
// ALL is no wildcard. Whoever listens to the name above is not called for this one.
inline constexpr std::string_view GAME_QV_RECEIVED_TREASURE_CHEST_ALL = "GAME_QV_RECEIVED_TREASURE_CHEST_ALL";
inline constexpr std::string_view GAME_QV_SEASON_RESET = "GAME_QV_SEASON_RESET";
inline constexpr std::string_view GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH =
    "GAME_QV_SERVER_TO_CLIENT_SEASON_REFRESH";
inline constexpr std::string_view GAME_QV_SHOCK_SCREEN = "GAME_QV_SHOCK_SCREEN";
inline constexpr std::string_view GAME_QV_SLAVE_SEEK_LAYER = "GAME_QV_SLAVE_SEEK_LAYER";
inline constexpr std::string_view GAME_QV_START_BATTLE = "GAME_QV_START_BATTLE";
inline constexpr std::string_view GAME_QV_START_EMBATTLE = "GAME_QV_START_EMBATTLE";
inline constexpr std::string_view GAME_QV_STEAL_AWAY_SOLDIERS = "GAME_QV_STEAL_AWAY_SOLDIERS";
inline constexpr std::string_view GAME_QV_TIME_LINE_PLAY = "GAME_QV_TIME_LINE_PLAY";
inline constexpr std::string_view GAME_QV_TROPHY_NUM_REFRESH = "GAME_QV_TROPHY_NUM_REFRESH";
// From here on the names have no common prefix. That makes no difference to the bus, which treats
// each as plain text.
inline constexpr std::string_view GUIDE_BUILD_END = "GUIDE_BUILD_END";
inline constexpr std::string_view HERO_BUILD_CHANGE_SKIN = "HERO_BUILD_CHANGE_SKIN";
inline constexpr std::string_view NETWORK_STATE_UPDATE = "NETWORK_STATE_UPDATE";
inline constexpr std::string_view ON_OPEN_HERO_TOWN = "ON_OPEN_HERO_TOWN";
inline constexpr std::string_view ON_OPEN_PLAYER_INFO = "ON_OPEN_PLAYER_INFO";
inline constexpr std::string_view REFRESH_COUNTRY_GIFT_DATA = "REFRESH_COUNTRY_GIFT_DATA";
inline constexpr std::string_view REFRESH_COUNTRY_GIFT_TIP_NUM = "REFRESH_COUNTRY_GIFT_TIP_NUM";
inline constexpr std::string_view REFRESH_COUNTRY_GIFT_TROPHY_NUM = "REFRESH_COUNTRY_GIFT_TROPHY_NUM";
inline constexpr std::string_view REFRESH_COUNTRY_HELP_TIP_NUM = "REFRESH_COUNTRY_HELP_TIP_NUM";
// Written in small letters, and the number is a fixed part of the text, not a parameter. Since
// names made at run time share the same space, a new constant must not equal one of those either.
inline constexpr std::string_view register_request_100 = "register_request_100";
// A new name needs nothing but its constant: the bus makes an entry when the first listener is
// added, and an event without listeners passes without effect.
inline constexpr std::string_view UPDATE_SERVERTIME = "UPDATE_SERVERTIME";

} // namespace qv::GameEvent
