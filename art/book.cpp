/*
 * Collects recipes and settles which one makes each picture. Chapter objects enter their functions
 * in a list as they are constructed; wholeBook() runs these on a new Book, and then the functions
 * left for last, which may look up the others' recipes. Wishes are answered from what stands in
 * the book at that point: a known name first, then the best family, then a neutral tile.
 */
#include "art/book.h"

#include "art/neutral_tile.h"
#include "base/error.h"
#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

std::vector<void (*)(Book&)>& chapters()
{
    // A local static is made at first use, so a Chapter that is a global object of any file finds
    // it ready, whatever the order of initialisation.
    static std::vector<void (*)(Book&)> all;
    return all;
}

} // namespace

void Book::add(const std::string& sheet, const std::string& picture, Recipe recipe)
{
    // emplace keeps the recipe that is there and answers false, so a second one is an error and
    // not a silent change.
    ensure(sheets_[sheet].recipes.emplace(picture, std::move(recipe)).second,
           concat("two recipes for ", picture, " of ", sheet));
}

void Book::add(const std::string& figure, const FigureRecipe& recipe)
{
    const std::string sheet = concat("hs/", figure);
    Value clips = Value::list();
    for (const Clip& clip : recipe.clips) {
        Value frames = Value::list(), events = Value::map();
        for (int i = 0; i < clip.frames; ++i) {
            const std::string picture = concat(figure, "_", clip.name, "_", i, ".png");
            // With 4 frames the moments are 0, 0.25, 0.5 and 0.75; 1 is never reached.
            const float moment = static_cast<float>(i) / static_cast<float>(clip.frames);
            frames.push(picture);
            // Holds copies of pose and name, since the picture may be made when `recipe` and
            // `clip` are gone.
            add(sheet, picture, {recipe.camera, [pose = recipe.pose, name = clip.name, moment](Scene& scene) {
                                     pose(scene, name, moment);
                                 }});
        }
        for (const auto& [frame, event] : clip.events)
            events.set(concat(frame), event);
        clips.push(Value::map(
            {{"name", clip.name}, {"seconds", clip.seconds}, {"frames", frames}, {"events", events}}));
    }
    figures_.set(figure, Value::map({{"sheet", sheet}, {"clips", clips}}));
}

void Book::addNumbers(const std::string& font, const std::string& sheet, float spacing,
                      const std::map<std::string, std::string>& signs)
{
    Value pictures = Value::map();
    for (const auto& [sign, picture] : signs)
        pictures.set(sign, picture);
    numbers_.set(font, Value::map({{"sheet", sheet}, {"spacing", spacing}, {"signs", pictures}}));
}

void Book::draw(const std::string& sheet, std::function<void(Sheet&)> draw)
{
    sheets_[sheet].drawn.push_back(std::move(draw));
}

const Recipe& Book::recipe(const std::string& sheet, const std::string& picture) const
{
    const auto plan = sheets_.find(sheet);
    // Pictures that come from draw() are not found here, as their names show only when the
    // function runs.
    ensure(plan != sheets_.end() && plan->second.recipes.contains(picture),
           concat("no recipe for ", picture, " of ", sheet));
    return plan->second.recipes.at(picture);
}

void Book::play(const std::string& sound, std::function<void(Take&)> recipe)
{
    ensure(sounds_.emplace(sound, std::move(recipe)).second, concat("two recipes for the sound ", sound));
}

void Book::repeatInLanguages(const std::string& sheet, const std::string& other)
{
    // The copy that is itself `other` is left out, or it would stand for itself: with "logo" and
    // "language/en/logo", cn, tw and ar remain.
    for (const char* language : {"en", "cn", "tw", "ar"})
        if (const std::string copy = concat("language/", language, "/", sheet); copy != other)
            repeated_[copy] = other;
}

void Book::family(const std::string& sheet, const std::string& pattern, Make make)
{
    const size_t star = pattern.find('*');
    ensure(star != std::string::npos, concat("no star in ", pattern));
    families_.push_back({sheet, pattern.substr(0, star), pattern.substr(star + 1), std::move(make)});
}

void Book::want(const std::string& picture) { wanted_.insert(picture); }

std::string Book::names() const
{
    // Sets and maps run in sorted order, so the text does not depend on the order of the chapters.
    std::string lines;
    for (const std::string& picture : wanted_)
        lines += concat("wanted ", picture, "\n");
    for (const auto& [sheet, plan] : sheets_)
        for (const auto& [picture, recipe] : plan.recipes)
            lines += concat(sheet, " ", picture, "\n");
    for (const auto& [sound, recipe] : sounds_)
        lines += concat("sound ", sound, "\n");
    return lines;
}

bool Book::addByFamily(const std::string& picture)
{
    const Family* best = nullptr;
    const auto fixed = [](const Family& family) { return family.before.size() + family.after.size(); };
    // The name must be longer than the fixed part, so the star stands for at least one character
    // and the two ends do not overlap. The strict > leaves a tie to the family entered first.
    for (const Family& family : families_)
        if (picture.size() > fixed(family) && picture.starts_with(family.before) &&
            picture.ends_with(family.after) && (!best || fixed(family) > fixed(*best)))
            best = &family;
    if (!best)
        return false;
    // From "head_elf3.png" and "head_elf*.png" this takes 13 - 12 = 1 character at 8, "3".
    const std::string star = picture.substr(best->before.size(), picture.size() - fixed(*best));
    add(best->sheet.empty() ? picture : best->sheet, picture, best->make(star));
    return true;
}

std::vector<std::string> Book::answerWishes(const std::set<std::string>& drawn)
{
    std::set<std::string> known = drawn;
    for (const auto& [sheet, plan] : sheets_)
        for (const auto& [picture, recipe] : plan.recipes)
            known.insert(picture);
    const auto isKnown =
        [&](const std::string& picture) { // or the end of a longer name, put together in the code
            return std::any_of(known.begin(), known.end(),
                               [&](const std::string& name) { return name.ends_with(picture); });
        };
    std::vector<std::string> neutral;
    for (const std::string& picture : wanted_)
        if (!isKnown(picture) && !addByFamily(picture)) {
            neutral.push_back(picture);
            add(picture, neutralTile(picture));
        }
    return neutral;
}

Chapter::Chapter(void (*write)(Book&)) { chapters().push_back(write); }

Book wholeBook()
{
    Book book;
    for (const auto write : chapters())
        write(book);
    for (const auto& add : book.last_)
        add(book);
    return book;
}

} // namespace qv
