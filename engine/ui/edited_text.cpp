/*
 * Edits text with a cursor and an anchor whose span, in either order, is the selection; when
 * equal, they select nothing. insert() and eraseSelected() erase that span first and then set both
 * ends to one place. Steps by character or word go index by index until they meet an allowed place
 * or an end of the text.
 */
#include "engine/ui/edited_text.h"

#include "engine/text/reading_order.h"

#include <algorithm>

namespace qv
{

std::u32string EditedText::selected() const
{
    return characters_.substr(selectionStart(), selectionEnd() - selectionStart());
}

void EditedText::moveTo(size_t index, bool selecting)
{
    cursor_ = std::min(index, characters_.size());
    if (!selecting)
        anchor_ = cursor_;
}

void EditedText::selectAll()
{
    anchor_ = 0;
    cursor_ = characters_.size();
}

void EditedText::selectWord(size_t index)
{
    // Forward to the next break and back from there, so that an index at the start of a word finds
    // that word. In "ab cd", 1 leads to 3, then back to 0, and without the space 0 to 2 is
    // selected.
    const size_t end = nextWord(index, true);
    anchor_ = nextWord(end, false);
    cursor_ = end;
    while (cursor_ > anchor_ + 1 && characters_[cursor_ - 1] == ' ')
        --cursor_;
}

bool EditedText::insert(std::u32string_view text)
{
    // First, as what it frees counts as room.
    eraseSelected();
    size_t length = text.size();
    if (longest_ > 0 && characters_.size() + length > longest_) {
        // The room that is left, or less where the cut would part a letter from its marks.
        length = longest_ - std::min(longest_, characters_.size());
        while (length > 0 && !startsCharacter(text, length))
            --length;
    }
    characters_.insert(cursor_, text.substr(0, length));
    moveTo(cursor_ + length);
    return length == text.size();
}

void EditedText::eraseSelected()
{
    const size_t start = selectionStart();
    characters_.erase(start, selectionEnd() - start);
    moveTo(start);
}

bool EditedText::mayStandAt(size_t index) const { return startsCharacter(characters_, index); }

size_t EditedText::nextCharacter(size_t from, bool forward) const
{
    const size_t end = forward ? characters_.size() : 0;
    while (from != end) {
        from += forward ? 1 : -1;
        if (mayStandAt(from))
            break;
    }
    return from;
}

/// Words begin where a line may break.
size_t EditedText::nextWord(size_t from, bool forward) const
{
    const std::vector<bool> ends = lineEnds(characters_);
    const size_t end = forward ? characters_.size() : 0;
    while (from != end) {
        from += forward ? 1 : -1;
        if (from > 0 && ends[from - 1])
            break;
    }
    return from;
}

} // namespace qv
