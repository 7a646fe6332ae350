"""The game of slaves: what a band of trophies allows, what a cage yields."""

from recipe import by_level, table

# From so many trophies up: coins for looking at another opponent, most experience and most keys in a day.
BANDS = [(0, 75, 1000, 900), (300, 200, 2000, 950), (600, 400, 3500, 1000), (1000, 600, 5000, 1050),
         (2000, 800, 7000, 1100), (3000, 1000, 9000, 1150), (4000, 1200, 12000, 1200)]
table("slaveBox", by_level({"boxId": box, "trophy_min": trophies, "costCoin": coins, "slave_exp_max": exp, "slave_key_max": keys}
                           for box, (trophies, coins, exp, keys) in enumerate(BANDS, 1)))

# Experience in a minute for each level of the player.
table("slaveYield", by_level({"exp": exp, "key": 0.5} for exp in [0.04, 0.09, 0.14, 0.16]))
