#pragma once

#include <algorithm>
#include <string>
#include <string_view>

namespace qv
{

/// The characters of a text field, with a cursor and what is selected. All places are indices of characters.
class EditedText
{
public:
    const std::u32string& characters() const { return characters_; }
    size_t cursor() const { return cursor_; }
    size_t selectionStart() const { return std::min(cursor_, anchor_); }
    size_t selectionEnd() const { return std::max(cursor_, anchor_); }
    bool hasSelection() const { return cursor_ != anchor_; }
    std::u32string selected() const;

    /// In characters; 0: no limit.
    void setLongest(size_t length) { longest_ = length; }
    /// `selecting`: all between the place where that began and the new one is selected.
    void moveTo(size_t index, bool selecting = false);
    void selectAll();
    /// The word around it, without the spaces that follow.
    void selectWord(size_t index);
    /// In place of what is selected; as much of it as there is room for. Answers whether that is all.
    bool insert(std::u32string_view text);
    void eraseSelected();

    /// Not within what a player sees as one character: a letter with its marks, an emoji of several.
    bool mayStandAt(size_t index) const;
    size_t nextCharacter(size_t from, bool forward) const;
    size_t nextWord(size_t from, bool forward) const;

private:
    std::u32string characters_;
    size_t cursor_ = 0;
    size_t anchor_ = 0; // the other end of the selection
    size_t longest_ = 0;
};

} // namespace qv
