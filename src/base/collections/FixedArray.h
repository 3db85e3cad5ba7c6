#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <cstdint>
#include <utility>

#include "base/serialization/IReader.h"
#include "base/serialization/IWriter.h"

namespace base {

// An array of up to Size items stored inline, so that a struct with such a member stays trivially copyable.
// Items that don't fit are ignored. For an index outside the array, Get() returns T{} and Set() does nothing.
template <class T, int32_t Size>
class FixedArray {
public:
    static constexpr int32_t MaxSize = Size;

    int32_t Count = 0;

    // Returns false only for an index outside the array, not for one past the count.
    bool TryGet(int32_t index, T& value) const {
        value = Get(index);
        return IsSlot(index);
    }

    T Get(int32_t index) const { return IsSlot(index) ? items[index] : T{}; }

    void Set(int32_t index, const T& item) {
        if (IsSlot(index)) items[index] = item;
    }

    void Add(T item) {
        if (Count < MaxSize) items[Count++] = std::move(item);
    }

    void Insert(int32_t index, T item) {
        if (index < 0 || index > Count || Count >= MaxSize) return;
        std::move_backward(items.begin() + index, items.end() - 1, items.end());
        items[index] = std::move(item);
        Count++;
    }

    // Removes the first item that meets the condition.
    template <class Condition>
    void Remove(Condition condition) {
        const int32_t index = IndexOf(condition);
        if (index < 0) return;
        std::move(items.begin() + index + 1, items.begin() + Count, items.begin() + index);
        Count--;
        std::fill(items.begin() + Count, items.end(), T{});
    }

    template <class Condition>
    bool Contains(Condition condition) const {
        return IndexOf(condition) >= 0;
    }

    // The index of the first item that meets the condition, or -1.
    template <class Condition>
    int32_t IndexOf(Condition condition) const {
        const auto end = items.begin() + Count;
        const auto found = std::find_if(items.begin(), end, condition);
        return found == end ? -1 : static_cast<int32_t>(found - items.begin());
    }

    void Clear() { *this = {}; }

    const T* begin() const { return items.data(); }
    const T* end() const { return items.data() + Count; }

    void Write(IWriter& writer) const {
        writer.Write(Count);
        for (int32_t i = 0; i < Count; i++) writer.Write(items[i]);
    }

    // Reads all stored items, but only keeps the first Size of them.
    void Read(IReader& reader) {
        Clear();
        const int32_t stored = reader.ReadCount();
        for (int32_t i = 0; i < stored; i++) Add(ReadItem(reader));
    }

    friend bool operator==(const FixedArray&, const FixedArray&) = default;

private:
    static bool IsSlot(int32_t index) { return index >= 0 && index < MaxSize; }

    static T ReadItem(IReader& reader) {
        if constexpr (std::same_as<T, int32_t>) {
            return reader.ReadInt();
        } else {
            return reader.template Read<T>();
        }
    }

    std::array<T, MaxSize> items{};
};

template <class T>
using FixedArray4 = FixedArray<T, 4>;
template <class T>
using FixedArray8 = FixedArray<T, 8>;
template <class T>
using FixedArray12 = FixedArray<T, 12>;

}  // namespace base
