#pragma once

#include <algorithm>
#include <vector>

namespace foundation {

// The first entry with that key, or null.
template <class Entry, class Key, class Wanted>
const Entry* FindEntry(const std::vector<Entry>& entries, Key Entry::*key, const Wanted& wanted) {
    const auto found = std::ranges::find(entries, wanted, key);
    return found == entries.end() ? nullptr : &*found;
}

}  // namespace foundation
