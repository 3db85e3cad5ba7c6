#pragma once

#include <optional>
#include <stdexcept>
#include <unordered_map>

namespace base {

// A dictionary that also finds the key of a value. Not iterable, because its order would be arbitrary.
template <class T1, class T2>
class BiDictionary {
public:
    // Throws std::invalid_argument, and adds nothing, if the dictionary already contains either item.
    void Add(const T1& item1, const T2& item2) {
        if (forwardMap.contains(item1) || _reverseMap.contains(item2))
            throw std::invalid_argument("The dictionary holds the key or the value already");
        forwardMap.emplace(item1, item2);
        _reverseMap.emplace(item2, item1);
    }

    // These two throw std::out_of_range for an absent key.
    const T2& operator[](const T1& key) const { return forwardMap.at(key); }
    const T1& GetReversed(const T2& key) const { return _reverseMap.at(key); }

    std::optional<T2> TryGetValue(const T1& key) const { return Find(forwardMap, key); }
    std::optional<T1> TryGetValueReversed(const T2& key) const { return Find(_reverseMap, key); }

private:
    template <class Key, class Value>
    static std::optional<Value> Find(const std::unordered_map<Key, Value>& map, const Key& key) {
        const auto found = map.find(key);
        return found == map.end() ? std::nullopt : std::optional(found->second);
    }

    std::unordered_map<T1, T2> forwardMap;
    std::unordered_map<T2, T1> _reverseMap;
};

}  // namespace base
