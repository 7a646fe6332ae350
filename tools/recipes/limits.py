"""How far a city and its soldiers can grow."""

from recipe import by_level, table
from soldiers import KINDS

# The highest level of each soldier, at levels 1 to 13 of the hall that raises them.
CAPS = {
    "guard": [3, 5, 6, 7, 8, 10, 12, 14, 17, 20, 22, 25, 25],
    "spear": [1, 5, 6, 7, 8, 10, 12, 14, 17, 20, 22, 25, 25],
    "archer": [1, 1, 2, 4, 6, 8, 10, 12, 14, 17, 19, 21, 21],
    "healer": [1, 2, 3, 5, 7, 9, 11, 13, 15, 18, 19, 21, 21],
    "mage": [1, 2, 3, 4, 5, 6, 8, 12, 15, 18, 18, 18, 18],
    "blade": [1, 1, 1, 1, 5, 7, 9, 11, 13, 16, 17, 19, 19],
    "flyer": [1, 1, 1, 1, 1, 5, 8, 10, 12, 14, 16, 17, 18],
    "siege": [1, 1, 1, 1, 1, 1, 4, 7, 10, 12, 14, 16, 18],
    "rider": [1, 1, 1, 1, 1, 1, 1, 4, 7, 10, 12, 14, 16],
    "beast": [1, 1, 1, 1, 1, 1, 1, 1, 4, 9, 12, 14, 16],
    "giant": [1, 1, 1, 1, 1, 1, 1, 1, 1, 4, 9, 13, 16],
}
table("soldierLevelLimit", by_level(
    {soldier: CAPS[kind][level] for soldier, kind in sorted(
        (soldier, kind) for kind, (soldiers, _) in KINDS.items() for soldier in soldiers)}
    for level in range(13)))
