"""How heroes and soldiers look and sound when they attack, cast or die."""

from heroes import HEROES
from recipe import table
from skills import BATTLE_ITEMS
from soldiers import KINDS


def action(delay=0.35, flight=0, start=(), shot=(), arc=0, hit=(), splash=0, height=60, loads=(), **more):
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


def orb(element, scale=1):
    return dict(shot=[f"orb_{element}", 0, 0, 0, scale], hit=[f"hit_{element}", scale])


KIND = {
    "guard": action(hit=["hit_slash"]),
    "spear": action(hit=["hit_thrust"]),
    "archer": action(delay=0.45, flight=0.35, start=(18, 25), shot=ARROW, arc=60, hit=["hit_arrow"]),
    "healer": action(delay=0.5, flight=0.3, start=(28, 34), height=63, **orb("heal")),
    "mage": action(delay=0.5, flight=0.4, start=(28, 34), height=63, splash=1, **orb("fire")),
    "blade": action(delay=0.3, hit=["hit_cleave"]),
    "flyer": action(flight=0.45, start=(12, 30), shot=BOMB, hit=["hit_bomb"], splash=1, height=90),
    "siege": action(delay=0.6, flight=0.9, start=(8, 72), shot=STONE, arc=170, hit=["hit_boulder"], splash=1, height=82),
    "rider": action(delay=0.3, hit=["hit_thrust", 1.3], height=84),
    "beast": action(flight=0.2, start=(24, 50), hit=["hit_claw"], height=122),
    "giant": action(delay=0.55, hit=["hit_smash"], height=112),
}
OWN = {
    20102: KIND["mage"] | {"aVisual2": orb("moon")["shot"], "aVisual3": orb("moon")["hit"]},
    20202: KIND["mage"] | {"aVisual2": orb("curse")["shot"], "aVisual3": orb("curse")["hit"]},
    20107: action(flight=0.35, start=(48, 58), height=114, **orb("fire", 1.2)),
    20109: action(flight=0.35, start=(18, 52), shot=ARROW, hit=["hit_arrow"], height=82),
    20110: action(delay=0.5, flight=0.6, start=(36, 42), shot=BOLT, hit=["hit_thrust", 1.3], splash=1, height=72),
    20111: action(height=93),
    20206: action(flight=0.25, start=(20, 44), shot=SPEAR, hit=["hit_thrust"], height=75),
    20209: action(delay=0.5, hit=["hit_heal"], height=100),
}
# The first hero's statue has been placed by eye; the others stand alike.
STATUE = {f"{nation}_{axis}": [value] * 6
          for nation, place in {"human": (-24, 55), "elf": (-20, 30), "orc": (-17, -6)}.items()
          for axis, value in zip("xy", place)}


# What each hero throws, or leaves on whoever he strikes.
BLOWS = {
    40001: orb("fire", 1.4), 40101: dict(shot=["herojian", 1], hit=["hit_arrow", 1.5]), 40202: orb("curse", 1.4),
    40302: orb("fire", 1.7), 40306: dict(shot=["stt083", 0, 0, 0, 0.7], hit=["stt084"]),
    40003: dict(hit=["hit_slash", 1.5]), 40102: dict(hit=["hit_thrust", 1.6]), 40201: dict(hit=["hit_cleave", 1.5]),
    40203: dict(hit=["hit_smash", 1.1]), 40301: dict(hit=["hit_smash", 1.4]), 40303: dict(hit=["hit_claw", 1.4]),
    41001: dict(hit=["hit_smash", 1.8]),
}
# Sparks rise around him while he casts, over a seal on the ground.
CASTS = {f"skill{index}": ["stt073", "stt077"] for index in (1, 2, 3)}
HEIGHTS = {40001: 128, 40102: 126, 40201: 108, 40202: 104, 40203: 108, 40301: 106, 41001: 134}


def hero(me):
    reach = HEROES[me]["reach"][0]
    flies = dict(flight=0.4, start=(48, 60)) if reach > 3 else {}
    return action(delay=0.68 if reach > 3 else 0.4, height=HEIGHTS.get(me, 118), offset=STATUE,
                  **flies, **BLOWS[me], **CASTS)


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
