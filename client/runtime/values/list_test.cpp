/*
 * Fills a list at both ends, removes entries by number and by value, and checks what is left and
 * how often the callback ran.
 */
#include "client/runtime/values/list.h"

#include <doctest/doctest.h>

using namespace qv;

TEST_CASE("a list gives and takes at both ends, and its entries keep their numbers")
{
    int told = 0;
    List list([&](const List&) { ++told; });
    CHECK(list.popfirst().isNone());
    CHECK(list.poplast().isNone());
    CHECK(list.firstNumber() == 0);
    for (const char* last : {"b", "a", "c", "d"})
        list.pushlast(last);
    list.pushfirst("a");
    CHECK(told == 4);

    // The numbers -1 to 3 now hold a, b, a, c, d. Once "c" is gone "d" has number 2, so neither -2
    // nor 3 finds anything.
    list.remove(2); // "c", since the first is -1
    list.remove(-2);
    list.remove(3);
    list.removeObj("a");
    CHECK(list.getSize() == 3);
    CHECK(list.poplast() == "d");
    CHECK(list.popfirst() == "b");
    CHECK(list.first() == "a");
}
