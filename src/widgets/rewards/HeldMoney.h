#pragma once

#include <functional>
#include <memory>

#include "net/account/Account.h"

namespace widgets {

// Something that happens once: when it is called, or else when its last copy is gone.
class OnceForSure {
public:
    OnceForSure() = default;
    explicit OnceForSure(std::function<void()> function);

    void operator()() const;

private:
    struct Task;

    std::shared_ptr<Task> task;
};

// Where an account has it: &net::Account::goldController, or a function.
using Currency = std::function<net::CurrencyController&(net::Account&)>;

// Takes out of a counter what the player has already but doesn't see there yet. It counts from the moment on
// that the result is called, or that nobody can call it any more.
OnceForSure HoldBack(const Currency& currency, int64_t amount);
// The same for experience: until then the bar waits, and no new level is celebrated.
OnceForSure HoldBackExp();
// The same for an amount that was reserved when it arrived.
OnceForSure TakeOver(const Currency& currency, int64_t amount);

}  // namespace widgets
