/*
 * Converts the trigger id between UTF-8 text and a fixed UTF-16 buffer.
 */
#include "battle/world/SpawnComponent.h"

#include <algorithm>

#include "base/text/Utf.h"

namespace battle {

void SpawnComponent::SetTriggerId(std::string_view id) {
    if (id.empty()) return;
    const std::u16string units = base::ToUtf16(id);
    // An id of 12 units is cut to 10. After a shorter id, old units remain behind stringArraySize.
    stringArraySize = std::min(static_cast<int32_t>(units.size()), MaxTriggerIdSize);
    std::copy_n(units.begin(), stringArraySize, TriggerId.begin());
    SpawnBehaviorAction = true;
}

std::string SpawnComponent::GetTriggerId() const {
    return base::ToUtf8({TriggerId.data(), static_cast<size_t>(stringArraySize)});
}

}  // namespace battle
