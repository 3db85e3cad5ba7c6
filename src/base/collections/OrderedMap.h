#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

namespace base {

// A small dictionary that keeps the order in which keys were added. Lookups are linear.
template <class Key, class Value>
class OrderedMap {
public:
    // The maximum number of keys that can be read from a stream.
    static constexpr int32_t maxStored = 1 << 12;

    // Null for an absent key. The pointer is valid until a key is added or removed.
    Value* Find(const Key& key) { return const_cast<Value*>(std::as_const(*this).Find(key)); }
    const Value* Find(const Key& key) const {
        const auto found = std::find_if(entries.begin(), entries.end(),
                                        [&](const auto& entry) { return entry.first == key; });
        return found == entries.end() ? nullptr : &found->second;
    }

    // Adds a default value for an absent key.
    Value& operator[](const Key& key) {
        if (Value* value = Find(key)) return *value;
        return entries.emplace_back(key, Value{}).second;
    }

    void Remove(const Key& key) {
        std::erase_if(entries, [&](const auto& entry) { return entry.first == key; });
    }

    int32_t Count() const { return static_cast<int32_t>(entries.size()); }
    void Clear() { entries.clear(); }

    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    friend bool operator==(const OrderedMap&, const OrderedMap&) = default;

private:
    std::vector<std::pair<Key, Value>> entries;
};

template <class Ar, class Key, class Value>
void Fields(Ar& ar, OrderedMap<Key, Value>& map) {
    if constexpr (Ar::reading) {
        map.Clear();
        int32_t left = ar.reader.ReadCount();
        // Each key is compared with all before it, so a huge map in a damaged file would take hours.
        ar.Require(left <= map.maxStored, "A dictionary has too many keys");
        for (; left > 0; left--) {
            Key key{};
            ar(key);
            ar(map[key]);
        }
    } else {
        ar(map.Count());
        for (const auto& [key, value] : map) ar(key, value);
    }
}

}  // namespace base
