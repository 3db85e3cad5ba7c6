#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <string>
#include <utility>

#include "base/diagnostics/ILHelper.h"
#include "base/text/TextOf.h"

namespace base {

// A growable stack. Its items needn't be copyable: std::unique_ptr works, too.
template <class T>
class FastStack {
public:
    // Positions 0 to Count - 1 hold the items, the bottom first.
    std::unique_ptr<T[]> innerArray;
    int32_t Count = 0;
    int32_t Capacity = 0;

    explicit FastStack(int32_t startCapacity) { EnsureCapacity(startCapacity); }
    FastStack(const FastStack&) = delete;

    void Push(T item) {
        EnsureCapacity(Count + 1);
        innerArray[Count++] = std::move(item);
    }

    T Pop() {
        if (Count <= 0) ILHelper::ArrayOutOfRange();
        return std::move(innerArray[--Count]);
    }

    void EnsureCapacity(int32_t min) {
        if (Capacity >= min) return;
        Capacity = std::max(2 * Capacity, min);
        auto grown = std::make_unique<T[]>(static_cast<size_t>(Capacity));
        std::move(innerArray.get(), innerArray.get() + Count, grown.get());
        innerArray = std::move(grown);
    }

    // Only resets the count. The objects are destroyed when new ones overwrite them, or with the stack.
    void FastClear() { Count = 0; }

    std::string ToString() const { return TextOfItems("FastStack", innerArray.get(), Count); }
};

}  // namespace base
