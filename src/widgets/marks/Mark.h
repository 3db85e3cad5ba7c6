#pragma once

#include <cstdint>

#include "engine/core/Event.h"

namespace widgets {

// The count that the notification badges of one type show; -1 stands for "!".
class Mark {
public:
    // 0 while it is hidden.
    int32_t Count() const { return shouldBeHidden ? 0 : count; }
    // A higher count shows a hidden mark again.
    void SetCount(int32_t value) {
        if (value > count) SetHidden(false);
        if (value == count) return;
        count = value;
        changed();
    }
    bool ShouldBeHidden() const { return shouldBeHidden; }
    void SetHidden(bool value) {
        if (value == shouldBeHidden) return;
        shouldBeHidden = value;
        changed();
    }

    engine::Event<> changed;

private:
    int32_t count = 0;
    bool shouldBeHidden = false;
};

}  // namespace widgets
