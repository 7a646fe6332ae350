#include "art/book.h"
#include "base/places.h"
#include "base/value.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>
#include <sstream>

namespace qv
{

namespace
{

/// "item/chest.png", but no end of a name that the code puts together, nor a pattern.
bool isName(const std::string& text)
{
    return std::isalnum(static_cast<unsigned char>(text.front())) &&
           std::all_of(text.begin(), text.end(), [](unsigned char letter) {
               return std::isalnum(letter) || letter == '_' || letter == '/' || letter == '.';
           });
}

/// Every picture that a file names in quotation marks.
void wantNamesIn(Book& book, const std::filesystem::path& path)
{
    std::ifstream file(path);
    for (std::string part; std::getline(file, part, '"');)
        if ((part.ends_with(".png") || part.ends_with(".jpg")) && isName(part))
            book.want(part);
}

/// What a column of a data table names.
void wantIcons(Book& book, const std::string& table, const char* column)
{
    std::stringstream text;
    text << std::ifstream(dataFolder() + "/tables/" + table + ".json").rdbuf();
    if (const auto rows = parseJson(text.str()))
        for (const auto& [key, row] : rows->entries())
            if (const std::string icon = row[column].toText(); !icon.empty())
                book.want(icon + ".png");
}

const Chapter names([](Book& book) {
    for (const char* table : {"item", "equip", "vipGift"})
        wantIcons(book, table, "icon");
    wantIcons(book, "action_build", "floor_image");
    for (const std::string& folder : {dataFolder() + "/layouts", sourceFolder() + "/client"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (const std::string path = entry.path().string();
                path.ends_with(".json") || (path.ends_with(".cpp") && !path.ends_with("_test.cpp")))
                wantNamesIn(book, path);
});

} // namespace

} // namespace qv
