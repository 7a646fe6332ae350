/*
 * Gives the numbers that encodeRequest() writes as the "action" of a command and decodeRequest()
 * reads back into its code. The constants lie in two namespaces, qv and qv::RpcCode, but draw on
 * one range of numbers, so a gap in a family here is filled by the same family there. The build
 * collects the names for commandNumber(), and codec_test.cpp reads the lines as text to find
 * numbers used twice. Keep each constant on one line of its own, unindented, with a plain decimal
 * number and nothing behind the semicolon, or that test passes over it.
 */
#pragma once

/// The number of each command that the game server knows; client and server share this list.
/// Numbers up to 15 are the ones that may be sent before a login. Where the number is free, each family
/// counts on from its own hundred above 5000.
namespace qv
{

// Account, login and user data
inline constexpr int ACT_360_LOGIN_CALLBACK_CODE = 14;
// This family has used 5001 to 5016 without a gap, counting RpcCode; the next free number is 5017.
inline constexpr int ACT_CHANGE_HEAD_BATTLE = 5001;
inline constexpr int ACT_CHANGE_HEAD_ICON_CODE = 5002;
inline constexpr int ACT_CHANGE_LANGUAGE_CODE = 5003;
inline constexpr int ACT_CHANGE_NAME_BATTLE = 5004;
inline constexpr int ACT_CHANGE_SET = 5005;
inline constexpr int ACT_CHANGE_SIGN_BATTLE = 5006;
// The last number that may come before a login. All of 1 to 15 are taken, so one more login
// command would need a higher limit, in codec_test.cpp as well as with the server.
inline constexpr int ACT_CHANNEL_LOGIN_CALLBACK_CODE = 15;
inline constexpr int ACT_ERROR_COLLECT_CODE = 5007;
// Has a number of its own outside the family's hundred. Being above 15, it has to wait for the
// login.
inline constexpr int ACT_GET_USER_INFO_CODE = 77;
inline constexpr int ACT_GUOPAN_LOGIN_CALLBACK_CODE = 11;
inline constexpr int ACT_HUAWEI_LOGIN_CALLBACK_CODE = 9;
inline constexpr int ACT_LENOVO_LOGIN_CALLBACK_CODE = 13;
// maskCommand() hides the whole "data" of this command from logs; codec_test.cpp holds it to that.
inline constexpr int ACT_MI_LOGIN_CALLBACK_CODE = 6;
inline constexpr int ACT_OPPO_LOGIN_CALLBACK_CODE = 7;
// 5008 and 5009 are in RpcCode.
inline constexpr int ACT_PLAYERINFO_CODE = 5010;
// Counts as a login in codec_test.cpp through the _LAND_CODE in its name, as ACT_WX_LAND_CODE
// does. Under a name without it, the test would reject a number this low.
inline constexpr int ACT_QQ_LAND_CODE = 5;
inline constexpr int ACT_REAL_NAME_CERTIFICATION_CODE = 5011;
inline constexpr int ACT_REFRESH_SERVER_TIME = 5012;
inline constexpr int ACT_REQUEST_UPDATE_USERDATA_CODE = 5013;
inline constexpr int ACT_SDK_LOGIN_CALLBACK_CODE = 12;
inline constexpr int ACT_SET_NAME_BATTLE = 5014;
inline constexpr int ACT_SOCKET_RETURN_CODE = 5015;
inline constexpr int ACT_UC_LOGIN_CALLBACK_CODE = 10;
inline constexpr int ACT_UPDATE_CURRENCY_CODE = 5016;
inline constexpr int ACT_VIVO_LOGIN_CALLBACK_CODE = 8;
inline constexpr int ACT_WX_LAND_CODE = 4;
// encodeRequest() adds the version of the client for this code and for no other.
inline constexpr int ACT_LOGIN_CODE = 1;
inline constexpr int ACT_REGISTER_CODE = 2;
// May come before a login like ACT_LOGIN_CODE, yet travels without the version.
inline constexpr int ACT_REGISTER_NEW_CODE = 3;

// City and economy
inline constexpr int ACT_BUILD_UPGRADE_CODE = 5101;
// The name is also a key: commandNumber("ACT_BUY_COIN_CODE") gives 5102. A constant that is
// renamed is no longer found by scripts that use the old name.
inline constexpr int ACT_BUY_COIN_CODE = 5102;
inline constexpr int ACT_BUY_COIN_OR_WOOD_CODE = 5103;
inline constexpr int ACT_BUY_WOEKER_CODE = 5104;
inline constexpr int ACT_BUY_WOOD_CODE = 5105;
inline constexpr int ACT_CLEAN_ONE_WORK_LINE_CODE = 5106;
inline constexpr int ACT_COPY_CUSTOM_CITY_CODE = 5107;
// Outside the family's hundred, like 377 and 17 below. What counts is that no other command has
// the number.
inline constexpr int ACT_DELIVERY_NEW_CODE = 4497;
inline constexpr int ACT_EXPAND_NOW_CODE = 5108;
inline constexpr int ACT_FRAGMENT_SYNTHESIS_CODE = 5109;
inline constexpr int ACT_GET_ACTIVE_BOX = 5110;
// 5111 is in RpcCode.
inline constexpr int ACT_OPEN_DEF_KEYBOX_CODE = 5112;
// 5113 is in RpcCode.
inline constexpr int ACT_PACK_OPEN_CODE = 5114;
inline constexpr int ACT_REAL_OPEN_MAP_BOX_CODE = 5115;
inline constexpr int ACT_SAVE_CUSTOM_CITY_CODE = 5116;
inline constexpr int ACT_USE_CUSTOM_CITY_CODE = 5117;
inline constexpr int ACT_USE_EXP_CARD_CODE = 5118;
inline constexpr int ACT_USE_ITEMS_BAG_CODE = 377;
// 5119 and 5120 are in RpcCode.
inline constexpr int ACT_YIELD_KEY_CODE = 5121;
// The lowest number in the list that needs a login; 16 is not used, but lies above the limit as
// well.
inline constexpr int ACT_SAVEMAP_CODE = 17;
inline constexpr int ACT_FRIEND_BOX_AWARD_CODE = 5122;
// The last of its hundred; the family goes on at 5124.
inline constexpr int ACT_ITEM_MAKE_START_CODE = 5123;

// Army
inline constexpr int ACT_CREATEING_SOLDIER_CODE = 48;
// The soldier and hero commands from 47 to 337 have numbers of their own; only the rest of the
// family counts from 5201.
inline constexpr int ACT_CREATE_SOLDIER_CODE = 47;
// 5201 and 5202 are in RpcCode.
inline constexpr int ACT_GUIDE_ADD_SOLDIERS = 5203;
inline constexpr int ACT_HEROLVUP_CODE = 147;
inline constexpr int ACT_HERO_AWAKEN_CODE = 148;
inline constexpr int ACT_HERO_SKILLS_LEVEL_UP_CODE = 337;
inline constexpr int ACT_ITEM_MAKE_COMPLETION_CODE = 5204;
inline constexpr int ACT_REBORN_HERO_CODE = 5205;
inline constexpr int ACT_SETUPDEFARMY = 157;
inline constexpr int ACT_SOLDIER_UPGRADE_CODE = 207;
// 5206 is in RpcCode.
inline constexpr int ACT_SPEED_INCREASE_CODE = 5207;
inline constexpr int CHANGE_SOLDIERS_COOE = 5208;
inline constexpr int CURE_SOLDIER_BTN_COOE = 5209;
inline constexpr int CURE_SOLDIER_BUILD_COOE = 5210;
inline constexpr int CURE_SOLDIER_DELETE_COOE = 5211;
// The last of its hundred; the family goes on at 5213.
inline constexpr int CURE_SOLDIER_SELF_COOE = 5212;

// Battle
inline constexpr int ACT_BATTLEING_CODE = 5301;
// 5302 to 5305 are in RpcCode.
inline constexpr int ACT_REVENGE_BATTLE = 5306;
inline constexpr int ACT_SEARCH_SLAVE_CODE = 5307;
inline constexpr int ACT_TIME_LIMITED_COMBAT = 5308;
// The last of its hundred; the family goes on at 5310.
inline constexpr int ACT_TIME_LIMITED_COMBAT_INFO = 5309;
inline constexpr int ACT_ITEM_USE = 3047;

// Slaves and stealing
inline constexpr int ACT_GET_SLAVE_BOX_CODE = 5401;
inline constexpr int ACT_OPEN_SLAVE_BOX_CODE = 5402;
// The numbers between 2037 and 2077 in this family are its own; the others run from 5401 to 5405,
// so the next free one is 5406.
inline constexpr int ACT_SET_SLAVE_GETREWARD_ALERT_CODE = 2068;
inline constexpr int ACT_SLAVE_CHECK_CODE = 2037;
inline constexpr int ACT_SLAVE_GETREWARD_CODE = 2067;
inline constexpr int ACT_SLAVE_GUIDE_SIGN = 5403;
inline constexpr int ACT_SLAVE_RANSOM_CODE = 2048;
inline constexpr int ACT_SLAVE_RELEASE_CODE = 2077;
inline constexpr int ACT_SLAVE_SPEED_FINISH_CODE = 2047;
inline constexpr int ACT_STEAL_SOLDIER_CODE = 5404;
inline constexpr int ACT_STEAL_SOLDIER_JOURNAL_CODE = 5405;

// Older guild, guild war, expedition, hero tower, match and four-country war
inline constexpr int ACT_AVTIVITY_EXPEDITION_CODE = 5501;
// This family lies wholly in this namespace and runs from 5501 to 5557 without a gap.
inline constexpr int ACT_AVTIVITY_EXPEDITION_DONATE_CODE = 5502;
inline constexpr int ACT_BATTLE_TIMEOUT_CODE = 5503;
inline constexpr int ACT_CANCEL_APPLY_CODE = 5504;
inline constexpr int ACT_COMPLEX_EQUIP_CODE = 5505;
inline constexpr int ACT_COMPLEX_EQUIP_STAY_CODE = 5506;
inline constexpr int ACT_EXPEDITION_GET_ENEMY_ARMY_CODE = 5507;
inline constexpr int ACT_PVP_GET_EMBATTLE_CODE = 5508;
inline constexpr int ACT_PVP_SET_EMBATTLE_CODE = 5509;
// ACT_SOCIAL_ does not tell the family: names that begin so are found here, among the friends
// (ACT_SOCIAL_AGREE_CODE, 4057) and among the commands that no screen sends
// (ACT_SOCIAL_APPLY_CODE, 4017). Look for the full name before adding another.
inline constexpr int ACT_SOCIAL_ADD_MEMBER_CODE = 5510;
inline constexpr int ACT_SOCIAL_AGREE_WAR_DECLARE_CODE = 5511;
inline constexpr int ACT_SOCIAL_APPLAY_LIST_CODE = 5512;
inline constexpr int ACT_SOCIAL_BUY_KEY = 5513;
inline constexpr int ACT_SOCIAL_CANCEL_WAR_DECLARE_CODE = 5514;
inline constexpr int ACT_SOCIAL_DONATE_CODE = 5515;
inline constexpr int ACT_SOCIAL_GET_AFFAIR_DATA_CODE = 5516;
inline constexpr int ACT_SOCIAL_GET_MEMBER_LIST_CODE = 5517;
inline constexpr int ACT_SOCIAL_GET_WAR_RANKING_CODE = 5518;
inline constexpr int ACT_SOCIAL_GET_WAR_REPORT = 5519;
inline constexpr int ACT_SOCIAL_GET_WAR_SCORE_CODE = 5520;
inline constexpr int ACT_SOCIAL_REFUSE_WAR_DECLARE_CODE = 5521;
inline constexpr int ACT_SOCIAL_REQUEST_AFFAIR_CODE = 5522;
inline constexpr int ACT_SOCIAL_START_AGREE_WAR_DECLARE_CODE = 5523;
inline constexpr int ACT_SOCIAL_UPDATE_BUILDING_CODE = 5524;
inline constexpr int ACT_SOCIAL_WAR_BE_DECLARE_CODE = 5525;
inline constexpr int ACT_SOCIAL_WAR_CHANGE_ORDER_EMBATTLE_CODE = 5526;
inline constexpr int ACT_SOCIAL_WAR_DECLARE_CODE = 5527;
inline constexpr int ACT_SOCIAL_WAR_DECLARE_LIST_CODE = 5528;
inline constexpr int ACT_SOCIAL_WAR_END_CODE = 5529;
inline constexpr int ACT_SOCIAL_WAR_LEAVE_CODE = 5530;
inline constexpr int ACT_SOCIAL_WAR_LOSS_CODE = 5531;
inline constexpr int ACT_SOCIAL_WAR_NEXT_CODE = 5532;
inline constexpr int ACT_SOCIAL_WAR_REVOKE_CODE = 5533;
inline constexpr int ACT_SOCIAL_WAR_SAVE_EMBATTLE_CODE = 5534;
inline constexpr int ACT_SOCIAL_WAR_SEARCH_DETAIL_EMBATTLE_CODE = 5535;
inline constexpr int ACT_SOCIAL_WAR_SEARCH_EMBATTLE_CODE = 5536;
inline constexpr int ACT_SOCIATY_APPLY_CODE = 5537;
inline constexpr int ACT_SOCIATY_APPROVE_CODE = 5538;
inline constexpr int ACT_SOCIATY_CREATE_CODE = 5539;
inline constexpr int ACT_SOCIATY_INFO_CODE = 5540;
inline constexpr int ACT_SOCIATY_LIST_CODE = 5541;
inline constexpr int ACT_SOCIATY_NOTICE_CODE = 5542;
inline constexpr int ACT_SOCIATY_QUIT_CODE = 5543;
inline constexpr int ACT_SOCIATY_REFUSE_CODE = 5544;
inline constexpr int ACT_SOCIATY_RIRE_CODE = 5545;
inline constexpr int ACT_SOCIATY_SEARCH_CODE = 5546;
inline constexpr int ACT_SOCIATY_SET_JOB_CODE = 5547;
inline constexpr int ACT_SOCIATY_TRANSFER_CODE = 5548;
inline constexpr int ACT_THERO_TOWER_END_BATTLE_CODE = 5549;
inline constexpr int ACT_THERO_TOWER_GET_EMBATTLE_CODE = 5550;
inline constexpr int ACT_THERO_TOWER_IN_BATTLE_CODE = 5551;
inline constexpr int ACT_THERO_TOWER_START_BATTLE_CODE = 5552;
inline constexpr int ACT_TRAIN_HERO_TOWER_BUY_CODE = 5553;
inline constexpr int ACT_TRAIN_HERO_TOWER_CODE = 5554;
inline constexpr int ACT_TRAIN_HERO_TOWER_RANKING_CODE = 5555;
inline constexpr int ACT_TRAIN_HERO_TOWER_SHAODANG_CODE = 5556;
// The last of its hundred; the family goes on at 5558.
inline constexpr int FOURCOUNTRYWAR_WAR_DATA_CODE = 5557;

// Guild
inline constexpr int ACT_ACCEPT_JOIN_COUNTRY_CODE = 5601;
inline constexpr int ACT_ANNOUNCE_COUNTRY_CODE = 5602;
inline constexpr int ACT_APPLY_JOIN_COUNTRY_CODE = 5603;
inline constexpr int ACT_CHANGE_COUNTRY_NAME_BATTLE = 5604;
inline constexpr int ACT_CLEAR_APPLY_TIME_CODE = 5605;
inline constexpr int ACT_COUNTRY_APPLY_CLICK_CODE = 5606;
inline constexpr int ACT_COUNTRY_APPLY_HELP_CODE = 5607;
inline constexpr int ACT_COUNTRY_FIND_CODE = 5608;
inline constexpr int ACT_COUNTRY_INFO_CODE = 5609;
inline constexpr int ACT_COUNTRY_RANK_DATE_CODE = 5610;
inline constexpr int ACT_COUNTRY_REPAIR_CODE = 5611;
// 5612 and 5613 are in RpcCode.
inline constexpr int ACT_DONATE_SOLDIERS_CODE = 5614;
inline constexpr int ACT_EXIT_COUNTRY_CODE = 5615;
inline constexpr int ACT_FIND_COUNTRY_APPLY_HELP_LIST_CODE = 5616;
inline constexpr int ACT_GET_COUNTRY_APPLY_CODE = 5617;
// 5618 to 5620 are in RpcCode.
inline constexpr int ACT_GET_COUNTRY_SOLDIER_EMBATTLE_CODE = 5621;
inline constexpr int ACT_GET_DONATE_SOLDIERS_CODE = 5622;
// 5623 is in RpcCode.
inline constexpr int ACT_KICK_OUT_COUNTRY_CODE = 5624;
inline constexpr int ACT_OTHER_COUNTRY_INFO_CODE = 5625;
inline constexpr int ACT_REFUSE_JOIN_COUNTRY_CODE = 5626;
inline constexpr int ACT_SEND_COUNTRY_MESSAGE_CODE = 5627;
inline constexpr int ACT_SET_POSITION_COUNTRY_CODE = 5628;
// The last of its hundred; the family goes on at 5630.
inline constexpr int ACT_UPDATE_COUNTRY_EMBATTLE_CODE = 5629;

// Friends, mail and rankings
inline constexpr int ACT_ATTACKER_DATE_CODE = 5701;
inline constexpr int ACT_FRIEND_BOX_CODE = 5702;
inline constexpr int ACT_FRIEND_GET_CODE = 5703;
// A low number, but above 15, so not to be sent before a login.
inline constexpr int ACT_GET_MAIL_INFO_CODE = 64;
inline constexpr int ACT_MAIL_DELETE_ALL_CODE = 5704;
inline constexpr int ACT_MAIL_DELETE_CODE = 5705;
inline constexpr int ACT_MAIL_GET_READ_CODE = 5706;
inline constexpr int ACT_MAIL_GET_REWARD_CODE = 5707;
inline constexpr int ACT_MAIL_REWARD_ALL_CODE = 5708;
inline constexpr int ACT_OPEN_TREAT_SIGN_CODE = 5709;
// Has its own number, while the two rankings below it count within the family's hundred.
inline constexpr int ACT_RANK_DATE_CODE = 4417;
inline constexpr int ACT_RANK_FRIEND_DATE_CODE = 5710;
inline constexpr int ACT_RANK_HERO_DATE_CODE = 5711;
inline constexpr int ACT_REMOVE_CHAT_BATTLE = 5712;
inline constexpr int ACT_SOCIAL_AGREE_CODE = 4057;
// Not to be confused with ACT_SOCIAL_APPLY_CODE, which is 4017 and is sent by no screen.
inline constexpr int ACT_SOCIAL_APPLY_FRIEND_CODE = 5713;
inline constexpr int ACT_SOCIAL_DELETE_FRIEND_CODE = 4047;
inline constexpr int ACT_SOCIAL_FOUND_CODE = 4007;
inline constexpr int ACT_SOCIAL_GET_CODE = 4037;
inline constexpr int ACT_SOCIAL_REFUSE_CODE = 4060;
// The last of its hundred; the family goes on at 5715.
inline constexpr int ACT_SOCIAL_SEARCH_CODE = 5714;

// Shop and recharge
inline constexpr int ACT_DIAMOND_RECHARGE_CODE = 5801;
// Like the older guild's, this family has nothing in RpcCode: 5801 to 5812 are all here.
inline constexpr int ACT_FIRST_CHARGE_RECEIVE = 5802;
inline constexpr int ACT_HONOR_SHOP_BUY_CODE = 5803;
inline constexpr int ACT_HUAWEI_SHOP_BUY_PAY_REWARD_CODE = 5804;
inline constexpr int ACT_PAY_FAIL_CODE = 5805;
inline constexpr int ACT_PLAYETGIFTCART_RECEIVE = 5806;
inline constexpr int ACT_QVRECHARGE_PAY_CODE = 5807;
inline constexpr int ACT_RECHARGE_CODE = 5808;
inline constexpr int ACT_SHOP_BUY_CODE = 5809;
inline constexpr int ACT_SHOP_BUY_PAY_REWARD_CODE = 5810;
inline constexpr int ACT_SHOP_GET_DATA_CODE = 5811;
// The last of its hundred; the family goes on at 5813.
inline constexpr int ACT_SHOP_OPEN_CODE = 5812;

// Side modes
inline constexpr int ACT_ENTER_HERO_TOWN_CODE = 5902;
// 5901 and 5903 to 5910 are in RpcCode, so most of this family's numbers are to be found there.
inline constexpr int ACT_HERO_TOWN_SELECT_DIFFIC_CODE = 5911;
// 5912 to 5916 are in RpcCode.
inline constexpr int ACT_TRAINING_DATE_CODE = 5917;
inline constexpr int ACT_TRAINING_HALL_CODE = 5918;
inline constexpr int ACT_TRAINING_MATHINE_DATE_CODE = 5919;
inline constexpr int ACT_TRAIN_BOX_COMPLETE = 5920;
inline constexpr int ACT_TRAIN_BOX_REWARD = 5921;
inline constexpr int ACT_TRAIN_BOX_UNLOCL = 5922;
// The last of its hundred; the family goes on at 5924.
inline constexpr int ACT_TRAIN_BUY_ITEMS = 5923;

// Tasks, seasons, activities and festivals
inline constexpr int ACT_ACHI_TASK_CODE = 6001;
// No login command in spite of its name: the pattern in codec_test.cpp asks for LOGIN_C, and this
// has LOGIN_G, so its number has to be above 15.
inline constexpr int ACT_CON_LOGIN_GET_AWARDS_CODE = 6002;
inline constexpr int ACT_EVERYDAY_TASK_CODE = 6003;
// 6004 to 6006 are in RpcCode.
inline constexpr int ACT_HERO_SEASON_GET_AWARD = 6007;
// 6008 and 6009 are in RpcCode.
inline constexpr int ACT_PLAYER_TASK_CODE = 6010;
inline constexpr int ACT_REWARD_LEVEL_TASK_AWARD = 6011;
inline constexpr int ACT_REWARD_PLAYER_LEVEL_AWARD = 6012;
inline constexpr int ACT_SEASON_GET_AWARD = 6013;
inline constexpr int ACT_SEASON_RESET_SIGN = 6014;
// The last of its hundred; the family goes on at 6016.
inline constexpr int ACT_SEASON_STAGE_SIGN = 6015;

// Defined by the catalogue, sent by no screen
inline constexpr int ACT_ADD_FIGHT_NUM_CODE = 317;
// Though no screen sends them, the numbers of this group stay taken: codec_test.cpp counts them
// with the others, and commandNumber() can still find them by name.
inline constexpr int ACT_ARENA_BUY = 4727;
inline constexpr int ACT_ARENA_INFO = 4657;
inline constexpr int ACT_ARENA_RECEIVE = 4697;
inline constexpr int ACT_CHANGE_EQUIPMENT_CODE = 467;
inline constexpr int ACT_GET_ARENA_RANKING_CODE = 4677;
inline constexpr int ACT_GET_ARENA_REPORT_CODE = 4707;
inline constexpr int ACT_GET_FIGHT_ARMY_LIST = 137;
inline constexpr int ACT_GET_FIGHT_PERSON_LIST = 3177;
inline constexpr int ACT_GET_FIGHT_TRAINING_LIST = 127;
inline constexpr int ACT_GET_TRAIN_DATE_LIST = 307;
inline constexpr int ACT_HELPER_SAVE_ARMY_CODE = 2517;
inline constexpr int ACT_INSTENSIFY_EQUIP = 1187;
inline constexpr int ACT_MESSAGE_LOTTERY_LATE_CODE = 327;
inline constexpr int ACT_RESOLVE_WEAPON_CODE = 3167;
inline constexpr int ACT_SOCIAL_APPLY_CODE = 4017;
inline constexpr int ACT_SOCIAL_DELETE_BLACKLIST_CODE = 4087;
inline constexpr int ACT_SOCIAL_DELETE_ENEMY_CODE = 4077;
inline constexpr int ACT_SOCIAL_ENEMY_CODE = 4408;
inline constexpr int ACT_SOCIAL_FRIENDS_CODE = 4407;
inline constexpr int ACT_TRAINING_FIELD_REFRESH = 4647;

} // namespace qv

/// Screens read these as fields of the catalogue.
namespace qv::RpcCode
{

// Account, login and user data
inline constexpr int ACT_GET_USER_INFO_RESIME_CODE = 5008;
// A name may stand in one of the two namespaces only. commandNumber() opens RpcCode inside qv, so
// a name in both would be ambiguous there and not compile.
inline constexpr int ACT_GUIDE_NEXT_CODE = 5009;

// City and economy
inline constexpr int ACT_ITEM_MAKE_CHANGE_NUM_CODE = 5111;
// Holds _LAND_ but not _LAND_CODE, so codec_test.cpp does not take it for a login.
inline constexpr int ACT_OPEN_LAND_BOX_CODE = 5113;
inline constexpr int ACT_USE_HOURGLASS = 5119;
inline constexpr int ACT_WORKER_LINE_SPEED = 5120;

// Army
inline constexpr int ACT_DELETE_SOLIDER_CODE = 5201;
inline constexpr int ACT_EMBATTLE_STATUS_CODE = 5202;
inline constexpr int ACT_SAVE_ATK_ARMY = 5206;

// Battle
inline constexpr int ACT_END = 107;
// 5302 to 5305 fill the gap that the battle commands in qv leave after 5301.
inline constexpr int ACT_GET_ACTIVE_BATTLE_DATA = 5302;
// Next to ACT_SAVE_REPLAY_BATTLE_DATA, 3300, and like it outside the family's hundred.
inline constexpr int ACT_GET_REPLAY_BATTLE_DATA = 3299;
inline constexpr int ACT_HERO_SHARE_SUCCESS_CODE = 5303;
inline constexpr int ACT_OCCUPY_PUSH_SERVICE = 5304;
inline constexpr int ACT_RESULT_SHARE_SUCCESS_CODE = 5305;
inline constexpr int ACT_SAVE_REPLAY_BATTLE_DATA = 3300;
// Callers reach it as RpcCode::ACT_START. Moved to qv, it would no longer be found under that
// name, and the same goes for the rest of this namespace.
inline constexpr int ACT_START = 97;

// Guild
inline constexpr int ACT_COUNTRY_TECHNOLOGY_DONATE = 5612;
inline constexpr int ACT_COUNTRY_TECHNOLOGY_RECOMMEND = 5613;
inline constexpr int ACT_GET_COUNTRY_GIFT_CODE = 5618;
inline constexpr int ACT_GET_COUNTRY_RANK_DONATE_CODE = 5619;
inline constexpr int ACT_GET_COUNTRY_RANK_TECHNOLOGY_CODE = 5620;
inline constexpr int ACT_GET_DONATE_SOLDIER_LIST = 5623;
// Low, yet above the 15 that may come before a login.
inline constexpr int ACT_USE_COUNTRY_HELP_ARMY = 28;

// Side modes
inline constexpr int ACT_ACCEPT_REWARD_TASK_CODE = 5901;
inline constexpr int ACT_ENTER_REWARD_OFFER_CODE = 5903;
inline constexpr int ACT_GET_REWARD_TASK_AWARDS_CODE = 5904;
inline constexpr int ACT_HERO_TOWN_ACHIEVE_AWARDS = 5905;
// Upper and lower case count, since commandNumber() compares the whole name exactly: "Buy" has to
// be written as it is here.
inline constexpr int ACT_HERO_TOWN_BUYITEM_Buy_CODE = 5906;
inline constexpr int ACT_HERO_TOWN_CHOSE_BOX = 5907;
inline constexpr int ACT_HERO_TOWN_GET_ARMY = 5908;
inline constexpr int ACT_HERO_TOWN_GIFT_OR_BUYITEM_CODE = 5909;
inline constexpr int ACT_HERO_TOWN_REBORN_CODE = 5910;
inline constexpr int ACT_HERO_TOWN_SHOP_BUY_ITEM = 5912;
inline constexpr int ACT_HERO_TOWN_SHOP_REFRESH = 5913;
inline constexpr int ACT_REWARD_TASK_REFRESH_CODE = 5914;
inline constexpr int ACT_SAODANG_BUY_BOXES = 5915;
inline constexpr int ACT_START_SAODANG_CODE = 5916;

// Tasks, seasons, activities and festivals
inline constexpr int ACT_GET_ACTIVITY_FIRST_CLICK_TO_GET = 3305;
// The activity commands have 3303 to 3307 to themselves, listed by name and not by number.
inline constexpr int ACT_GET_ACTIVITY_LIST = 3303;
inline constexpr int ACT_GET_ACTIVITY_RANKING = 3307;
inline constexpr int ACT_GET_ACTIVITY_SHOP_BUY = 3304;
inline constexpr int ACT_GET_ACTIVITY_STAGE_AWARDS = 3306;
inline constexpr int ACT_GET_FESTIVAL_DAY_CODE = 6004;
inline constexpr int ACT_GET_FESTIVAL_GET_DATA_CODE = 6005;
inline constexpr int ACT_GET_FESTIVAL_TURNTABLE_CODE = 6006;
inline constexpr int ACT_NEW_PLAYER_GET_AWARD_CODE = 6008;
// With 6008 above, fills the gap that qv leaves between 6007 and 6010.
inline constexpr int ACT_NEW_PLAYER_GET_TOTAL_TASK_AWARD_CODE = 6009;

} // namespace qv::RpcCode
