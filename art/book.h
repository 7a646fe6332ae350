#pragma once

#include "art/recipe.h"

#include <map>
#include <string>
#include <vector>

namespace qv
{

class Sheet;

/// All that can be made, by the names that the game asks for. Its chapters fill it.
class Book
{
public:
    /// A picture of a sheet such as "item".
    void add(const std::string& sheet, const std::string& picture, Recipe recipe);
    /// A loose one with a file of its own, such as "build_human/build002_5.png".
    void add(const std::string& picture, Recipe recipe) { add(picture, picture, std::move(recipe)); }
    /// Several pictures of a sheet, drawn by one function.
    void draw(const std::string& sheet, std::function<void(Sheet&)> draw);
    /// `sheet` shows the same as `other`.
    void repeat(const std::string& sheet, const std::string& other);

    struct Plan {
        std::vector<std::function<void(Sheet&)>> drawn;
        std::map<std::string, Recipe> recipes;
    };
    const std::map<std::string, Plan>& sheets() const { return sheets_; }
    const std::map<std::string, std::string>& repeated() const { return repeated_; }

private:
    std::map<std::string, Plan> sheets_;
    std::map<std::string, std::string> repeated_;
};

/// The recipes of one file. Wherever one stands below art/, it belongs to the book:
///     const Chapter potions([](Book& book) { book.add(...); });
class Chapter
{
public:
    explicit Chapter(void (*write)(Book&));
};

/// What all chapters have written.
Book wholeBook();

} // namespace qv
