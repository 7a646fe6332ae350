#pragma once

#include "engine/scene/ref.h"

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace qv
{

/// Lets something that is no node own callbacks: derive from it, or keep one as a member. A copy owns none.
class Lifetime
{
public:
    Lifetime() = default;
    Lifetime(const Lifetime&) {}
    Lifetime& operator=(const Lifetime&) { return *this; }

    /// Ends the callbacks that it owns so far.
    void endCallbacks() { mark_ = std::make_shared<char>(); }

private:
    friend class Owner;
    std::shared_ptr<void> mark_ = std::make_shared<char>();
};

/// With whom a callback ends: a node, when it is removed, or a Lifetime.
class Owner
{
public:
    Owner() = default;
    Owner(const Lifetime& model) : model_(model.mark_) {}
    Owner(const Lifetime* model) : Owner(*model) {}
    template <class View>
    requires std::is_convertible_v<View, NodeRef> Owner(View&& view) : node_(std::forward<View>(view)) {}

    bool lives() const { return node_ || !model_.expired(); }
    /// Empty for a Lifetime.
    const NodeRef& node() const { return node_; }

private:
    NodeRef node_;
    std::weak_ptr<void> model_;
};

/// Ends at the next restart.
const Lifetime& sessionLifetime();

template <class Function>
struct WithSession {
    Function function;
};
/// For what must happen although the screen that asked is gone. It captures no view, or only by a Ref.
template <class Function>
WithSession<Function> withSession(Function function)
{
    return {std::move(function)};
}

/// A function that is called later, and only while its owner lives. A bare lambda does not convert to it:
///     {this, &FriendsView::answered}
///     {this, [this, uid](const Value& answer) { removeRow(uid); }}
///     withSession([] { TipLayer::code(1103); })
/// The function may leave out all of the parameters.
template <class... Parameters>
class Callback
{
public:
    Callback() = default;
    template <class Function>
    requires(!std::is_member_function_pointer_v<Function>) Callback(Owner owner, Function function)
        : owner_(std::move(owner)), function_(std::make_shared<Call>(fitted(std::move(function))))
    {
    }
    template <class Object, class Method>
    requires std::is_member_function_pointer_v<Method> Callback(Object* owner, Method method)
        : Callback(owner, std::bind_front(method, owner))
    {
    }
    template <class Function>
    Callback(WithSession<Function> bound) : Callback(sessionLifetime(), std::move(bound.function))
    {
    }
    template <std::same_as<Callback<>> Plain>
    requires(sizeof...(Parameters) > 0) Callback(const Plain& plain) : Callback(plain.owner(), plain) {}

    /// Whether a call would reach anybody.
    explicit operator bool() const { return owner_.lives(); }
    const Owner& owner() const { return owner_; }

    void operator()(Parameters... parameters) const
    {
        if (const auto function = function_; function && *this) // a copy: the call may destroy this object
            (*function)(std::forward<Parameters>(parameters)...);
    }

private:
    using Call = std::function<void(Parameters...)>;

    template <class Function>
    static Call fitted(Function function)
    {
        if constexpr (std::is_invocable_v<Function&, Parameters...>)
            return function;
        else
            return [function = std::move(function)](Parameters...) mutable { function(); };
    }

    Owner owner_;
    std::shared_ptr<Call> function_;
};

} // namespace qv
