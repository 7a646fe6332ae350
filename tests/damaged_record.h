/*
 * Makes broken input from a sound Value: damaged() goes down through lists and maps, rebuilds
 * them, and swaps values and keys for wrong ones at random.
 */
#pragma once

#include "base/random.h"
#include "base/value.h"

namespace qv
{

/// A copy in which about that share of all keys and values, at any depth, is wrong.
inline Value damaged(const Value& sound, double share, Random& random)
{
    static const std::vector<Value> wrongValues{
        Value(),       true,        -1,    0,     7,     81,    INT64_MAX, INT64_MIN, 1e300,   -1e300,
        20001,         21000,       21001, 41001, 30001, 56201, 60005,     "nan",     "dying", "../../secret",
        Value::list(), Value::map()};
    static const std::vector<std::string> wrongKeys{"-1",   "0",   "0.00", "79",    "81", "2000",
                                                    "3100", "nan", "inf",  "1e300", ""};
    // A list or map that is hit here is replaced whole, and nothing inside it is visited.
    if (random.real() < share)
        return random.pick(wrongValues);
    if (!sound.isList() && !sound.isMap())
        return sound;
    Value copy = sound.isList() ? Value::list() : Value::map();
    for (const Value& item : sound.items())
        copy.push(damaged(item, share, random));
    // Keys are hit a quarter as often as values: at a share of 0.2, about 5 in 100.
    for (const auto& [key, value] : sound.entries())
        copy.set(random.real() < share / 4 ? random.pick(wrongKeys) : key, damaged(value, share, random));
    return copy;
}

} // namespace qv
