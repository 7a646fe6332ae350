"""The soldiers of the three nations."""

# A barracks trains one kind more at each level: its soldiers and their emblems, by nation.
KINDS = {
    "guard": [(20001, 20101, 20201), (59200, 59201, 59202)],
    "spear": [(20002, 20106, 20204), (59203, 59204, 59205)],
    "archer": [(20005, 20103, 20203), (59214, 59215, 59217)],
    "healer": [(20008, 20104, 20207), (59206, 59207, 59208)],
    "mage": [(20006, 20102, 20202), (59209, 59210, 59211)],
    "blade": [(20010, 20105, 20208), (59212, 59213, 59216)],
    "flyer": [(20003, 20109, 20206), (59218, 59222, 59223)],
    "siege": [(20004, 20110, 20210), (59219, 59220, 59221)],
    "rider": [(20009, 20111, 20209), (59224, 59225, 59227)],
    "beast": [(20011, 20107, 20211), (59226, 59228, 59229)],
    "giant": [(20007, 20108, 20205), (59230, 59231, 59232)],
}
# What stands for a kind in the player's own nation: 130001 is his guard, 140001 the guard's emblem.
CONTACTS = {kind: (130001 + i, 140001 + i) for i, kind in enumerate(KINDS)}
