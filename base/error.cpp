/*
 * Builds the readable place of a broken promise: file name without folders, line, function.
 */
#include "base/error.h"

namespace qv
{

std::string BrokenPromise::where() const
{
    std::string_view file = at_.file_name();
    file.remove_prefix(file.rfind('/') + 1); // npos + 1 is 0
    return std::string(file) + ":" + std::to_string(at_.line()) + " in " + at_.function_name();
}

} // namespace qv
