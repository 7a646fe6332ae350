"""How heroes and soldiers look and sound when they attack, cast or die."""

from heroes import HEROES
from recipe import table
from skills import BATTLE_ITEMS
from soldiers import KINDS


def action(delay=0.35, flight=0, start=(), shot=(), arc=0, hit=(), splash=0, height=75, loads=(), **more):
    """`delay`: until it strikes; `flight`: seconds in the air, from `start`; `height`: of the health bar."""
    return {
        "aDelay": delay, "aSpeed": flight, "attackPos1": [], "aVisual1": [], "attackPos2": list(start),
        "aVisual2": list(shot), "bezier": arc, "isOpacity": 1, "attackPos3": [0, 20], "beHitPosY": 0,
        "aVisual3": list(hit), "aVisual3_under": [], "isArea": splash, "skill_timeline_1": [], "skill_timeline_2": [],
        "skill_timeline_3": [], "skill_timeline_scale1": 0, "skill_timeline_scale2": 0, "skill_timeline_scale3": 0,
        "skill1": [], "skill2": [], "skill3": [], "skillPos1": [], "skillPos2": [], "skillPos3": [], "delay1": [],
        "delay2": [], "delay3": [], "buffPosY": height, "dyingAction": "", "needname": list(loads), "offset": [],
        **more,
    }


# A picture that flies, or an animation; then what it leaves on whoever it hits.
ARROW, SPEAR, STONE, BOMB, BOLT = (["soldierjian", 1], ["mao", 1], ["boulder", 1], ["bomb", 1], ["bolt", 1])
ORB = dict(shot=["stt083", 0, 0, 0, 0.45], hit=["stt084", 0.5], loads=["stt083", "stt084"])
KIND = {
    "guard": action(),
    "spear": action(),
    "archer": action(delay=0.45, flight=0.35, start=(14, 26), shot=ARROW, arc=60),
    "healer": action(delay=0.5, flight=0.3, start=(12, 40), **ORB),
    "mage": action(delay=0.5, flight=0.4, start=(12, 42), splash=1, **ORB),
    "blade": action(delay=0.3),
    "flyer": action(flight=0.45, start=(10, 10), shot=BOMB, splash=1, height=110),
    "siege": action(delay=0.6, flight=0.9, start=(-6, 60), shot=STONE, arc=170, splash=1, height=95),
    "rider": action(delay=0.3, height=100),
    "beast": action(flight=0.2, start=(24, 50), height=130),
    "giant": action(delay=0.55, height=125),
}
OWN = {
    20107: action(flight=0.35, start=(30, 56), height=125, **ORB),
    20109: action(flight=0.35, start=(16, 50), shot=ARROW, height=110),
    20110: action(delay=0.5, flight=0.6, start=(20, 34), shot=BOLT, splash=1, height=95),
    20111: action(height=100),
    20206: action(flight=0.25, start=(14, 40), shot=SPEAR, height=110),
    20209: action(delay=0.5, height=100),
}
# The first hero's statue has been placed by eye; the others stand alike.
STATUE = {f"{nation}_{axis}": [value] * 6
          for nation, place in {"human": (-24, 55), "elf": (-20, 30), "orc": (-17, -6)}.items()
          for axis, value in zip("xy", place)}


def hero(me):
    reach = HEROES[me]["reach"][0]
    flies = dict(flight=0.4, start=(30, 70), shot=["stt083", 0, 0, 0, 0.6], hit=["stt084", 1]) if reach > 3 else {}
    return action(delay=0.68 if reach > 3 else 0.4, height=138, skillPos2=[-4, 7], skill3=["stt073"], offset=STATUE,
                  loads=["stt073", "stt077", "stt082", "stt083", "stt084"], **flies)


soldiers = {me: kind for kind, (ids, _) in KINDS.items() for me in ids}
table("action", {me: OWN.get(me, KIND[kind]) for me, kind in sorted(soldiers.items())} | {
    20317: KIND["guard"], 21000: action(), 21001: action(), **{me: hero(me) for me in HEROES},
    40002: action(delay=0, height=0, isOpacity=0, attackPos3=[])})  # kept free for a hero to come


def voice(**sounds):
    none = dict.fromkeys(["death", "attack", "attacked", "skill1", "skill2", "skill3"], "")
    return {**none, "attack_delay": 0, **sounds}


def soldier_voice(kind):
    """The nations share their sounds. Blades are heard when they land, all others when they are drawn or thrown."""
    lands = kind in ("guard", "spear", "blade", "rider", "giant")
    return voice(**{"attacked" if lands else "attack": f"{KINDS[kind][0][0]}_voice"})


def hero_voice(me):
    first, second = (f"{skill}_skill_voice" for skill in HEROES[me]["skills"])
    return voice(death=f"{me}_dth", attack=f"{me}_atk", skill1="41001_skl1" if me in (40302, 41001) else first,
                 skill2=second)


# Potions that heal sound alike, and so do those that strengthen, and scrolls of a kind.
ITEM_SOUNDS = {31012: 31000, 31002: 31001, 31010: 31003, 31011: 31006, 31007: 31005, 31009: 31008}
table("heroVoice", {me: soldier_voice(kind) for me, kind in sorted(soldiers.items())} |
      {item: voice(skill1=f"{ITEM_SOUNDS.get(item, item)}_voice") for item in BATTLE_ITEMS.values()} |
      {me: hero_voice(me) for me in HEROES})
