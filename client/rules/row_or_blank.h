#pragma once

#include "client/tables/current.h"

namespace qv
{

/// The server may know ids that our tables lack. They get a row in which all is 0 or empty, also its
/// `number`.
template <class Row>
const Row& rowOrBlank(int64_t id)
{
    static const Row blank{};
    const Row* row = tableOf<Row>().find(id);
    return row ? *row : blank;
}

} // namespace qv
