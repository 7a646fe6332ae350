#pragma once

#include <string_view>

namespace qv
{

/// What a key of a layout is about: "at" belongs to the node itself, "btn_sure.at" to one below it.
struct Target {
    std::string_view path, property;

    explicit Target(std::string_view key)
    {
        const size_t dot = key.find('.');
        path = dot == std::string_view::npos ? "" : key.substr(0, dot);
        property = key.substr(dot + 1); // npos + 1 is 0
    }
};

} // namespace qv
