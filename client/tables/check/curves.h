#pragma once

#include <functional>
#include <string>
#include <vector>

namespace qv
{

/// Figures of one subject that grow with its level, for each nation: cost, time, strength, reward.
struct Curve {
    struct Figure {
        std::string name; // with its unit
        std::function<double(int nation, int level)> at;
    };

    std::string subject;
    int levels = 0;
    std::vector<Figure> figures;
};

/// What `./check data --curves` prints, so that nations can be compared and jumps seen.
class Curves
{
public:
    void add(Curve curve) { all_.push_back(std::move(curve)); }
    std::string text() const;

private:
    std::vector<Curve> all_;
};

} // namespace qv
