#pragma once

#include <functional>
#include <memory>

#include "net/account/Account.h"

namespace widgets {

// A function that runs exactly once: when it is called, or else when its last copy is destroyed.
class OnceForSure {
public:
    OnceForSure() = default;
    explicit OnceForSure(std::function<void()> function);

    void operator()() const;

private:
    struct Task;

    std::shared_ptr<Task> task;
};

// Selects a counter of an account: &net::Account::goldController, or a function.
using Currency = std::function<net::CurrencyController&(net::Account&)>;

// Subtracts an amount that the account has already from the displayed counter. The amount is added again when
// the result is called, or when its last copy is destroyed.
OnceForSure HoldBack(const Currency& currency, int64_t amount);
// Like HoldBack(), for experience: until then the bar waits, and no new level is celebrated.
OnceForSure HoldBackExp();
// Like HoldBack(), for an amount that was reserved when it arrived.
OnceForSure TakeOver(const Currency& currency, int64_t amount);

}  // namespace widgets
