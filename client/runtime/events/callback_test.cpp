/*
 * Checks the two promises of Callback. At compile time, the places that take one must refuse a
 * bare lambda and accept withSession; at run time, a callback must fall silent as soon as its
 * view, its model or the session ends.
 */
#include "client/runtime/events/callback.h"

#include "client/channel/rpc_friends.h"
#include "client/kit/alert_yes_no.h"
#include "client/runtime/events/event_emitter.h"
#include "tests/process_fixture.h"

using namespace qv;

namespace
{

/// Where a function can be handed in to be called later.
template <class Function>
constexpr int placesThatTake = requires(Function f)
{
    // Each requires expression is true or false and counts as 1 or 0, so the sum tells how many of
    // the eight places accept the type.
    RpcCode::onSocialApplyFriendCode(7, f);
}
+ requires(Function f) { Http::Options{.onError = f}; }
+ requires(Function f) { Http::Options{.onEnd = {f}}; }
+ requires(Function f) { AlertYesNo::Options{.callBackFunc = f}; }
+ requires(Function f) { AlertYesNo::confirm({}, f); }
+ requires(Function f) { EventEmitter().addEventListener("click", f); }
+ requires(Function f) { GameEvent::addEventListener("tick", f); }
+ requires(Function f) { GameEvent::addCustomEventListener("tick", f); };

using Bare = decltype([](auto&&...) {});
// Bare takes any arguments, so what is refused is the missing owner and not the signature.
static_assert(placesThatTake<Bare> == 0);
static_assert(placesThatTake<WithSession<Bare>> == 8);

template <class Base>
struct Counter : Base {
    explicit Counter(int& sum) : sum(sum) {}
    void add(int number) { sum += number; }
    // Lies outside the object, so the sum can still be read when view and model are gone.
    int& sum;
};

} // namespace

TEST_CASE_FIXTURE(ProcessFixture, "a callback ends with its view, its model or the session")
{
    int sum = 0;
    auto& view = scene().add(create<Counter<Node>>(sum));
    auto model = std::make_unique<Counter<Lifetime>>(sum);
    // Outlives the model, but has a mark of its own, so it must not keep ofModel alive.
    const Counter<Lifetime> copy = *model;
    const Callback<int> ofView{&view, &Counter<Node>::add};
    const Callback<int> ofModel{model.get(), &Counter<Lifetime>::add};
    // Converted from a callback without parameters: it keeps the session as owner and drops the
    // int, hence 100 for ofSession(0).
    const Callback<int> ofSession = Callback<>(withSession([&] { sum += 100; }));
    // 1, 10 and 100 show in the digits of the sum who answered; the exchange sets it back to 0 for
    // the next round.
    const auto callAll = [&] {
        ofView(1);
        ofModel(10);
        ofSession(0);
        return std::exchange(sum, 0);
    };
    CHECK(callAll() == 111);
    view.remove();
    CHECK(callAll() == 110);
    model.reset();
    CHECK(callAll() == 100);
    process.renewSession();
    CHECK(callAll() == 0);
}
