#pragma once

#include <cstdint>
#include <functional>
#include <vector>

namespace qv::battle
{

/// What happens after a delay, whatever holds the battle: flights land, skills strike. By time, then by
/// entry.
class Agenda
{
public:
    /// In the first step that ends at or after that time, but never in this one.
    void after(double seconds, std::function<void()> work);
    void step();

private:
    struct Entry {
        double due; // in steps
        uint64_t number;
        std::function<void()> work;
    };
    static bool isLater(const Entry& a, const Entry& b);

    std::vector<Entry> heap_;
    uint64_t entries_ = 0;
    int64_t now_ = 0;
};

} // namespace qv::battle
