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

// Keeps an amount out of the displayed counter, although the account has it already. The amount is displayed
// once the returned function is called, or its last copy is destroyed.
OnceForSure HoldBack(const Currency& currency, int64_t amount);
// Like HoldBack(), for experience: meanwhile the experience bar waits, and no new level is celebrated.
OnceForSure HoldBackExp();
// Like HoldBack(), for an amount that CurrencyController::Reserv() already keeps out of the counter.
OnceForSure TakeOver(const Currency& currency, int64_t amount);

}  // namespace widgets
