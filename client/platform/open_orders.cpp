/*
 * Keeps a list of order ids with the time each was first remembered, as JSON in the device's
 * store. Nothing is held in memory: each function reads the list anew, and those that change it
 * write it back whole.
 */
#include "client/platform/open_orders.h"

#include "base/text.h"
#include "client/runtime/session/globals.h"
#include "engine/store/key_value_store.h"

#include <algorithm>
#include <vector>

namespace qv::OpenOrders
{

namespace
{

// In seconds, 604800.
constexpr int64_t longestWait = 7 * 86400;

struct Order {
    Value id;
    int64_t since;
};

// Each player id has its own list, so accounts on one device do not mix.
std::string storeKey() { return concat("open orders of ", UID()); }

std::vector<Order> read()
{
    // Text that cannot be parsed counts as an empty list.
    const Value kept = parseJson(theStore().text(storeKey(), "[]")).valueOr({});
    std::vector<Order> orders;
    for (const Value& row : kept.items()) // [id, since], or a bare id of an earlier version
        orders.push_back(row.isList() ? Order{row[0], row[1].toInt()} : Order{row, SERVERTIME()});
    return orders;
}

void write(const std::vector<Order>& orders)
{
    Value rows = Value::list();
    for (const auto& [id, since] : orders)
        rows.push(Value::list({id, since}));
    theStore().setText(storeKey(), writeJson(rows));
}

} // namespace

void remember(const Value& orderId)
{
    std::vector<Order> orders = read();
    // An order remembered twice keeps its first time, so its week does not start again.
    if (std::ranges::find(orders, orderId, &Order::id) == orders.end())
        orders.push_back({orderId, SERVERTIME()});
    write(orders);
}

void forget(const Value& orderId)
{
    std::vector<Order> orders = read();
    std::erase_if(orders, [&](const Order& order) { return order.id == orderId; });
    write(orders);
}

void forgetIfOld(const Value& orderId)
{
    std::vector<Order> orders = read();
    std::erase_if(orders, [&](const Order& order) {
        // An order of second 1000 is kept through 605800 and goes from 605801 on.
        return order.id == orderId && order.since + longestWait < SERVERTIME();
    });
    write(orders);
}

bool has(const Value& orderId) { return std::ranges::count(all(), orderId) > 0; }

Value::Items all()
{
    Value::Items ids;
    for (const Order& order : read())
        ids.push_back(order.id);
    return ids;
}

} // namespace qv::OpenOrders
