#pragma once

#include "art/recipe.h"
#include "base/value.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace qv
{

class Sheet;
class Take;

/// One movement of a figure.
struct Clip {
    std::string name; // "walk"
    int frames;
    float seconds;                     // for each frame
    std::map<int, std::string> events; // frame 2 tells "hit"
};

/// A figure that moves. `pose` builds it at a `moment` of the clip, from 0 to just below 1.
struct FigureRecipe {
    Camera camera;
    std::vector<Clip> clips;
    std::function<void(Scene& scene, const std::string& clip, float moment)> pose;
};

/// All that can be made, by the names that the game asks for. Its chapters fill it.
class Book
{
public:
    /// A picture of a sheet such as "item".
    void add(const std::string& sheet, const std::string& picture, Recipe recipe);
    /// A loose one with a file of its own, such as "build_human/build002_5.png".
    void add(const std::string& picture, Recipe recipe) { add(picture, picture, std::move(recipe)); }
    /// "Soldier001"; its frames fill a sheet of their own.
    void add(const std::string& figure, const FigureRecipe& recipe);
    /// What moves otherwise, by its part of the manifest.
    void animate(const std::string& figure, Value description)
    {
        figures_.set(figure, std::move(description));
    }
    /// A font of pictures: which one of the sheet shows a sign. `spacing` goes between two of them.
    void addNumbers(const std::string& font, const std::string& sheet, float spacing,
                    const std::map<std::string, std::string>& signs);
    /// Several pictures of a sheet, drawn by one function.
    void draw(const std::string& sheet, std::function<void(Sheet&)> draw);
    /// The game keeps this sheet in half the memory. Only for what is large, rough and nowhere clear.
    void makeCoarse(const std::string& sheet) { sheets_[sheet].coarse = true; }
    /// Each language's copy of `sheet`, such as "language/cn/logo", shows `other`: no picture holds words.
    void repeatInLanguages(const std::string& sheet, const std::string& other);

    /// For pictures that show what other chapters have made: called when all of them are written.
    void whenWritten(std::function<void(Book&)> add) { last_.push_back(std::move(add)); }
    const Recipe& recipe(const std::string& sheet, const std::string& picture) const;

    /// A sound such as "award/get_coin".
    void play(const std::string& sound, std::function<void(Take&)> recipe);

    using Make = std::function<Recipe(const std::string& star)>;
    /// For wanted names that have no recipe of their own: "icon_avatar_*.png". `make` is told what the star
    /// stands for. Without a sheet they are loose. The rule with the longest pattern counts.
    void family(const std::string& sheet, const std::string& pattern, Make make);
    /// The game asks for this picture. When no recipe and no family knows it, it gets a neutral tile.
    void want(const std::string& picture);

    struct Plan {
        std::vector<std::function<void(Sheet&)>> drawn;
        std::map<std::string, Recipe> recipes;
        bool coarse = false;
    };
    using Plans = std::map<std::string, Plan>;
    const Plans& sheets() const { return sheets_; }
    const std::map<std::string, std::string>& repeated() const { return repeated_; }
    using Sounds = std::map<std::string, std::function<void(Take&)>>;
    const Sounds& sounds() const { return sounds_; }
    /// For the manifest.
    const Value& figures() const { return figures_; }
    const Value& numbers() const { return numbers_; }

    /// All that is wanted or has a recipe, a line each. While these and the maker stay, so does the art.
    std::string names() const;

    /// Gives each wanted picture a recipe, except those in `drawn`. Answers the names that got a neutral
    /// tile.
    std::vector<std::string> answerWishes(const std::set<std::string>& drawn);

private:
    struct Family {
        std::string sheet, before, after; // the star
        Make make;
    };
    friend Book wholeBook();
    bool addByFamily(const std::string& picture);

    Plans sheets_;
    std::map<std::string, std::string> repeated_;
    Value figures_ = Value::map(), numbers_ = Value::map();
    Sounds sounds_;
    std::vector<Family> families_;
    std::vector<std::function<void(Book&)>> last_;
    std::set<std::string> wanted_;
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
