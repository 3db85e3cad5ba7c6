/*
 * Wraps a delayed action so that it happens once, whichever copy is called first or dropped last.
 * The copies share one Task, which gives up its function as it runs. HoldBack() and TakeOver()
 * delay the return of an amount to its counter this way, and HoldBackExp() delays the update of
 * the experience bar.
 */
#include "widgets/rewards/HeldMoney.h"

#include <exception>
#include <utility>

#include "base/diagnostics/Log.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace widgets {

struct OnceForSure::Task {
    ~Task() {
        // An exception that leaves a destructor ends the program, so it is logged here instead.
        try {
            Run();
        } catch (const std::exception& error) {
            base::LogError(error.what());
        }
    }
    void Run() {
        // The function is taken out before it runs, so neither a nested call nor an exception can
        // make it run again.
        if (const auto waiting = std::exchange(function, nullptr)) waiting();
    }

    std::function<void()> function;
};

OnceForSure::OnceForSure(std::function<void()> function) : task(std::make_shared<Task>()) {
    task->function = std::move(function);
}

void OnceForSure::operator()() const {
    if (task) task->Run();
}

OnceForSure HoldBack(const Currency& currency, int64_t amount) {
    if (const auto& account = net::Account::Instance) currency(*account).Reserv(amount);
    return TakeOver(currency, amount);
}

OnceForSure HoldBackExp() {
    ExpProgressBarResources::IsProcess = true;
    return OnceForSure([] {
        if (const auto& window = UIResourceWindow::Instance)
            window->ExpProgressBar().SimpleUpdateExp(true);
        else
            ExpProgressBarResources::IsProcess = false;
    });
}

// If another account logs in meanwhile, nothing is added, because the new account has its own counters.
OnceForSure TakeOver(const Currency& currency, int64_t amount) {
    // The weak pointer doesn't keep an account alive after logout.
    return OnceForSure([account = std::weak_ptr(net::Account::Instance), currency, amount] {
        if (const auto present = account.lock()) currency(*present).Return(amount);
    });
}

}  // namespace widgets
