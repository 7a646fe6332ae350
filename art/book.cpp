#include "art/book.h"

#include "base/error.h"

namespace qv
{

namespace
{

std::vector<void (*)(Book&)>& chapters()
{
    static std::vector<void (*)(Book&)> all;
    return all;
}

} // namespace

void Book::add(const std::string& sheet, const std::string& picture, Recipe recipe)
{
    ensure(sheets_[sheet].recipes.emplace(picture, std::move(recipe)).second,
           "two recipes for " + picture + " of " + sheet);
}

void Book::draw(const std::string& sheet, std::function<void(Sheet&)> draw)
{
    sheets_[sheet].drawn.push_back(std::move(draw));
}

void Book::repeat(const std::string& sheet, const std::string& other) { repeated_[sheet] = other; }

Chapter::Chapter(void (*write)(Book&)) { chapters().push_back(write); }

Book wholeBook()
{
    Book book;
    for (const auto write : chapters())
        write(book);
    return book;
}

} // namespace qv
