#pragma once

#include <algorithm>
#include <cstdint>

#include "engine/core/Event.h"

namespace net {

// An amount such as the player's gold. Visual() excludes gains that are still flying towards the counter.
class CurrencyController {
public:
    int64_t Real() const { return real; }
    int64_t Visual() const { return visual; }

    engine::GuardedEvent<> eventRealChanged;
    // The argument tells whether counters should count up to the new value instead of jumping to it.
    engine::GuardedEvent<bool> eventVisualChanged;

    void Initialize(int64_t targetValue) { Set(targetValue, targetValue); }
    // Sets the real amount, and returns how much it has changed. Amounts hidden by Reserv() stay hidden.
    int64_t UpdateValue(int64_t targetValue) {
        const int64_t delta = targetValue - real;
        Set(targetValue, visual + delta);
        return delta;
    }
    void Reserv(int64_t deltaValue) {
        visual -= deltaValue;
        eventVisualChanged(false);
    }
    void Return(int64_t deltaValue) {
        visual = std::min(real, visual + deltaValue);
        eventVisualChanged(true);
    }

private:
    void Set(int64_t newReal, int64_t newVisual) {
        real = newReal;
        visual = newVisual;
        eventRealChanged();
        eventVisualChanged(false);
    }

    int64_t real = 0;
    int64_t visual = 0;
};

}  // namespace net
