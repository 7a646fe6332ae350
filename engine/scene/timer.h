#pragma once

#include <cstdint>
#include <functional>
#include <utility>

namespace qv
{

/// A running timer that ends with its owner. For services; nodes use Node::every and Node::after.
class [[nodiscard]] Timer
{
public:
    Timer() = default;
    Timer(Timer&& other) noexcept : number_(std::exchange(other.number_, 0)) {}
    Timer& operator=(Timer&& other) noexcept
    {
        if (this != &other) {
            stop();
            number_ = std::exchange(other.number_, 0);
        }
        return *this;
    }
    ~Timer() { stop(); }

    void stop();
    bool running() const;

private:
    friend Timer every(double, std::function<void()>);
    friend Timer after(double, std::function<void()>);
    explicit Timer(uint64_t number) : number_(number) {}
    uint64_t number_ = 0;
};

/// The first call comes after `seconds`. Left-over time is kept: 0.01 s runs three times in a step.
Timer every(double seconds, std::function<void()> callback);
Timer after(double seconds, std::function<void()> callback);

} // namespace qv
