/*
 * Checks the worker first and the price second, and starts over after each purchase.
 */
#include "client/city/menu/hire_worker.h"

#include "client/kit/ways/paying.h"
#include "client/player/game_user.h"

namespace qv
{

void hireWorker(const MenuPrice& price, const Callback<>& start, const Callback<>& onStorageFull)
{
    // Holds copies of the arguments, since it runs after this call has ended, and shares the owner
    // of `start`.
    const Callback<> again{start.owner(), [=] { hireWorker(price, start, onStorageFull); }};
    if (!ownPlayer().getFreeConstructionWorker().isAnyFree)
        constructionBeforeCompletion({}, again);
    else if (ownPlayer().getItemNum(price.thing) < price.amount)
        goShopBuy(
            {.kind = price.thing, .need = price.amount, .onDone = again, .onStorageFull = onStorageFull});
    else
        start();
}

} // namespace qv
