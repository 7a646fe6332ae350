/*
 * Lays the collected curves out as plain text, one block for each subject: a line of figure names,
 * a line of heads, then a row for each level from 1 up.
 */
#include "client/tables/check/curves.h"

#include "base/text.h"

#include <cmath>

namespace qv
{

namespace
{

// Pads on the left, so "elf" at width 10 gets seven spaces. Text as wide as the column or wider
// still gets one space, which keeps neighbours apart but shifts the rest of that line.
std::string cell(const std::string& text, size_t width)
{
    return std::string(text.size() < width ? width - text.size() : 1, ' ') + text;
}

} // namespace

std::string Curves::text() const
{
    constexpr size_t width = 10;
    constexpr const char* nations[] = {"human", "elf", "orc"};
    std::string out;
    for (const Curve& curve : all_) {
        std::string names = std::string(width, ' ');
        std::string heads = cell("level", width);
        for (const Curve::Figure& figure : curve.figures) {
            // A figure's name spans the three nation columns below it, hence three widths.
            names += "  " + cell(figure.name, 3 * width);
            heads += "  ";
            for (const char* nation : nations)
                heads += cell(nation, width);
        }
        out += concat(curve.subject, "\n", names, "\n", heads, "\n");
        for (int level = 1; level <= curve.levels; ++level) {
            out += cell(std::to_string(level), width);
            for (const Curve::Figure& figure : curve.figures) {
                out += "  ";
                // Nation numbers follow the order of the heads above. Figures are rounded to two
                // decimals: 12.346 becomes 1234.6, then 1235, then 12.35.
                for (int nation = 0; nation < 3; ++nation)
                    out += cell(Value(std::round(figure.at(nation, level) * 100) / 100).toText(), width);
            }
            out += "\n";
        }
        out += "\n";
    }
    return out;
}

} // namespace qv
