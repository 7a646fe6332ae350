#pragma once

#include <optional>

namespace qv
{

/// The arithmetic of rows of one length in a view. All lengths run along the list; rows count from 1.
struct RowMeasures {
    float row = 0;
    float gap = 3;
    float view = 0;

    float pitch() const { return row + gap; }
    /// Of so many rows with the gaps between them, but at least that of the view.
    float length(int count) const;
    /// How many rows cover the view wherever it stands.
    int covering() const;
    /// How far to scroll for a row to stand in the middle; `range`: how far the list can go. Nothing when it
    /// cannot move.
    std::optional<float> centring(int index, float range) const;
    /// How many of `count` rows, from the first on, a list needs that makes them as they come near.
    int reached(float scrolled, int count) const;
    /// Whether any of the row at this place is in the view, or close to it.
    bool inSight(int place, float scrolled) const;
};

} // namespace qv
