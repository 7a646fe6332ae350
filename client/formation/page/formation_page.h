#pragma once

namespace qv
{

/// Which formation the page edits, and where the player comes from.
struct PageEntry {
    int curIdx = 1;          // the number of an attack formation
    bool isAward = true;     // false: the defence
    bool isMineCity = false; // from the menu of a building, which opens again afterwards
};

/// In place of a page that is still open.
void gotoQvEmbattle(const PageEntry& entry);
/// The overview of defence, attacks and city layouts.
void gotoBeforQvEmbattle();

} // namespace qv
