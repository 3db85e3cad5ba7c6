/*
 * Numbers names in order of first use, from 0, and looks them up both ways.
 */
#include "engine/core/Names.h"

#include <deque>
#include <map>

namespace engine {

namespace {

struct Names {
    std::map<std::string, int, std::less<>> ids;
    // Indexed by id. Appending to a deque leaves references from GetName() valid.
    std::deque<std::string> names;
};

Names& GetNames() {
    static Names names;
    return names;
}

}  // namespace

int GetNameId(std::string_view name) {
    auto& [ids, names] = GetNames();
    if (const auto found = ids.find(name); found != ids.end()) return found->second;
    names.emplace_back(name);
    return ids.emplace(name, static_cast<int>(names.size()) - 1).first->second;
}

// Throws std::out_of_range for an unknown id; a negative one becomes huge and fails, too.
const std::string& GetName(int id) { return GetNames().names.at(static_cast<size_t>(id)); }

}  // namespace engine
