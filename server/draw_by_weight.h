#pragma once

#include "base/error.h"
#include "base/random.h"

namespace qv::server
{

/// One of `choices`, each as likely as `weightOf` says; never one that weighs 0.
template <class Choices, class WeightOf>
const auto& drawByWeight(const Choices& choices, Random& luck, WeightOf weightOf)
{
    int64_t total = 0;
    for (const auto& choice : choices)
        total += weightOf(choice);
    int64_t roll = luck.whole(1, total);
    for (const auto& choice : choices)
        if ((roll -= weightOf(choice)) <= 0)
            return choice;
    throw BrokenPromise("there is nothing to draw");
}

} // namespace qv::server
