"""What a city earns, so that rewards can be told in hours of its work and stay fair beside prices."""

from buildings import ROWS
from limits import BUILDING_COUNTS, BUILDING_LEVELS
from recipe import neat

# Wood in an hour at main-city levels 1 to 12; coins are about the same.
HOUR = [count * ROWS[10002]["growth"]["proWood"][level - 1]
        for count, level in zip(BUILDING_COUNTS[10002], BUILDING_LEVELS[10002])]


def earned(hours, main):
    """What so many hours bring at a level of the main city."""
    return neat(hours * HOUR[main - 1])
