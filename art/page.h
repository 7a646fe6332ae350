#pragma once

#include "art/book.h"
#include "art/sheet.h"

#include <optional>

namespace qv
{

/// A sheet on its way from the book to its file. The cache knows it in two ways: by the maker's code and the
/// names of its pictures, which costs nothing to ask; and by its look, which outlasts changes to other
/// sheets.
class Page
{
public:
    /// `code` is a fingerprint of the maker, or empty. Plan and cache must outlive the page.
    Page(std::string name, const Book::Plan& plan, float scale, bool draft, const Cache& cache,
         const std::string& code);

    const std::string& name() const { return name_; }
    /// Of the pictures that the plan's functions draw.
    std::set<std::string> drawnNames();
    void write(const std::string& folder);
    /// Its part of the manifest, once it is written.
    const Value& description() const { return description_; }

private:
    Sheet::Finished finished();
    Sheet::Finished makeOrFind(std::string& look);
    Sheet& drawnSheet();
    /// What was noted under this word by a maker with the same code.
    std::string recall(const std::string& word) const;
    void note(const std::string& word, const std::string& text) const;

    std::string name_;
    const Book::Plan* plan_;
    float scale_;
    bool draft_;
    const Cache* cache_;
    std::string key_; // empty when the code is not known
    std::optional<Sheet> sheet_;
    Value description_;
};

} // namespace qv
