#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "base/diagnostics/ILHelper.h"
#include "base/text/TextOf.h"

namespace base {

// Whether T is a pointer or a string. Clear() resets such items, but leaves plain values.
template <class T>
inline constexpr bool IsReference = std::is_pointer_v<T> || std::is_same_v<T, std::string>;
template <class T>
inline constexpr bool IsReference<std::shared_ptr<T>> = true;

// A growable array whose items keep their order. Access is only checked against the capacity, so items past
// the count stay readable until something overwrites them.
template <class T>
class FastList {
public:
    static constexpr int32_t DefaultCapacity = 8;
    static constexpr bool IsValueType = !IsReference<T>;

    // The backing store. A list made from an existing array shares it with the caller until the list grows.
    std::shared_ptr<T[]> innerArray;
    int32_t Capacity = 0;

    FastList() : FastList(DefaultCapacity) {}

    explicit FastList(int32_t startCapacity) : innerArray(NewArray(startCapacity)), Capacity(startCapacity) {}

    FastList(std::shared_ptr<T[]> array, int32_t length)
        : innerArray(std::move(array)), Capacity(length), count(length) {}

    FastList(const FastList& source)
        : innerArray(NewArray(source.Capacity)), Capacity(source.Capacity), count(source.count) {
        std::copy_n(source.innerArray.get(), Capacity, innerArray.get());
    }

    explicit FastList(const std::vector<T>& source)
        : innerArray(NewArray(static_cast<int32_t>(source.capacity()))),
          Capacity(static_cast<int32_t>(source.capacity())),
          count(static_cast<int32_t>(source.size())) {
        std::copy(source.begin(), source.end(), innerArray.get());
    }

    // Copies the values of the pairs, without their keys.
    explicit FastList(const std::vector<std::pair<std::string, T>>& collection)
        : FastList(static_cast<int32_t>(collection.size())) {
        for (const auto& [key, value] : collection) innerArray[count++] = value;
    }

    FastList(FastList&& other) noexcept
        : innerArray(std::move(other.innerArray)),
          Capacity(std::exchange(other.Capacity, 0)),
          count(std::exchange(other.count, 0)) {}

    FastList& operator=(FastList other) noexcept {
        std::swap(innerArray, other.innerArray);
        std::swap(Capacity, other.Capacity);
        std::swap(count, other.count);
        return *this;
    }

    int32_t Count() const { return count; }

    // By value, because a reference into this list would dangle when the list grows.
    void Add(T item) {
        EnsureCapacity(count + 1);
        innerArray[count++] = std::move(item);
    }

    void AddRange(const FastList& items) {
        const int32_t added = items.count;
        EnsureCapacity(count + added + 1);
        for (int32_t i = 0; i < added; i++) innerArray[count++] = items.innerArray[i];
    }

    void Insert(int32_t index, T item) {
        if (index < 0 || index > count) ILHelper::ArrayOutOfRange();
        EnsureCapacity(count + 1);
        T* items = innerArray.get();
        std::move_backward(items + index, items + count, items + count + 1);
        innerArray[index] = std::move(item);
        count++;
    }

    void RemoveAt(int32_t index) {
        if (index < 0 || index >= count) ILHelper::ArrayOutOfRange();
        T* items = innerArray.get();
        // Reset the item first: if it is the last one, std::copy() doesn't overwrite it.
        items[index] = T{};
        std::copy(items + index + 1, items + count, items + index);
        count--;
    }

    // Removes the first item that equals "item". Returns false if there is none.
    bool Remove(const T& item) {
        const int32_t index = IndexOf(item);
        if (index < 0) return false;
        RemoveAt(index);
        return true;
    }

    // Calls the condition once for each item, from the last to the first.
    template <class Condition>
    void RemoveAll(Condition condition) {
        for (int32_t i = count - 1; i >= 0; i--) {
            if (condition(std::as_const(innerArray[i]))) RemoveAt(i);
        }
    }

    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    int32_t IndexOf(const T& item) const {
        for (int32_t i = 0; i < count; i++) {
            if (SameItem(innerArray[i], item)) return i;
        }
        return -1;
    }

    T& operator[](int32_t index) {
        if (static_cast<uint32_t>(index) >= static_cast<uint32_t>(Capacity)) ILHelper::ArrayOutOfRange();
        return innerArray[index];
    }
    const T& operator[](int32_t index) const { return const_cast<FastList&>(*this)[index]; }

    void EnsureCapacity(int32_t min) {
        if (Capacity >= min) return;
        const int32_t capacity = std::max(2 * Capacity, min);
        auto grown = NewArray(capacity);
        // Copies instead of moving, because the old array may be shared with the caller that passed it in.
        std::copy_n(innerArray.get(), Capacity, grown.get());
        innerArray = std::move(grown);
        Capacity = capacity;
    }

    // Empties the list. Pointers and strings are reset; plain values stay readable past the count.
    void Clear() {
        if constexpr (!IsValueType) std::fill_n(innerArray.get(), Capacity, T{});
        FastClear();
    }

    void FastClear() { count = 0; }

    std::vector<T> ToArray() const { return std::vector<T>(innerArray.get(), innerArray.get() + count); }
    std::vector<T> TrimmedArray() const { return ToArray(); }

    std::string ToString() const { return TextOfItems("FastList", innerArray.get(), count); }

    // An iterator that compares with the current count, so that it also visits items added during the loop.
    class Enumerator {
    public:
        using value_type = T;
        using difference_type = int32_t;

        explicit Enumerator(const FastList& list) : list(&list) {}
        // Returns a copy, because the loop may change the list while it uses the item.
        T operator*() const { return list->innerArray[position]; }
        Enumerator& operator++() {
            position++;
            return *this;
        }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return position >= list->count; }

    private:
        const FastList* list;
        int32_t position = 0;
    };
    Enumerator GetEnumerator() const { return Enumerator(*this); }
    Enumerator begin() const { return GetEnumerator(); }
    std::default_sentinel_t end() const { return {}; }

private:
    // Compares what pointers refer to, or the pointers themselves if the objects have no operator==.
    static bool SameItem(const T& a, const T& b) {
        if constexpr (requires { *a == *b; }) {
            return a == b || (a && b && *a == *b);
        } else {
            return a == b;
        }
    }

    static std::shared_ptr<T[]> NewArray(int32_t length) {
        if (length < 0) ILHelper::ArrayOutOfRange();
        return std::make_shared<T[]>(static_cast<size_t>(length));
    }

    int32_t count = 0;
};

}  // namespace base
