#pragma once

namespace qv
{

/// Lets a std::unique_ptr hold what a C library gave: `std::unique_ptr<hb_font_t, Calls<hb_font_destroy>>`.
template <auto function>
struct Calls {
    template <class T>
    void operator()(T* object) const
    {
        function(object);
    }
};

} // namespace qv
