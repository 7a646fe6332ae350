"""Heroes and what they cost."""

from recipe import by_level, table

# Diamonds for putting another hero on an altar; the last price stays.
table("heroChange", by_level(({"credits": price} for price in [0, 10, 30, 50, 75, 100, 125, 150]), first=0))
