#pragma once

#include "art/book.h"

#include <string>
#include <vector>

namespace qv
{

/// Makes all sounds of the book whose names contain `word`, in files below `folder`. Answers their names.
std::vector<std::string> recordSounds(const Book& book, const std::string& word, const std::string& folder,
                                      const Cache& cache = Cache(""));

} // namespace qv
