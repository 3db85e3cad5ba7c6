#include "shell/main/DialogQueue.h"

#include <algorithm>

#include "ui/dialogs/UIControlStack.h"

namespace shell {

bool DialogQueue::Add(std::string_view type, bool isUnique, std::function<void()> open) {
    if (isUnique && Has(type)) return false;
    waiting.push_back({std::string(type), isUnique, std::move(open)});
    return true;
}

bool DialogQueue::Has(std::string_view type) const {
    return std::ranges::any_of(waiting,
                               [type](const Waiting& one) { return one.isUnique && one.type == type; });
}

void DialogQueue::Prefer(std::string_view type) {
    std::ranges::stable_partition(waiting, [type](const Waiting& one) { return one.type == type; });
}

void DialogQueue::OpenNext() {
    // Wait while a dialog of this type is open: the new one would cover it and be seen first.
    if (ui::UIControlStack::GetActive()->HasControl(waiting.front().type)) return;
    const auto open = std::move(waiting.front().open);
    waiting.pop_front();
    open();
}

}  // namespace shell
