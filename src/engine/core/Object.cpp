#include "engine/core/Object.h"

#include <boost/core/demangle.hpp>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

namespace {

// Slot 0 is never used, so that an empty handle is never alive. The table is not destroyed at exit, because
// static objects may be destroyed later.
struct Table {
    std::vector<uint32_t> generations{0};
    std::vector<uint32_t> free;
};

Table& GetTable() {
    static auto* table = new Table;
    return *table;
}

}  // namespace

void FailNone(const std::type_info& pointer) {
    std::string name = boost::core::demangle(pointer.name());
    for (const std::string_view addition : {"*", " const"})
        if (name.ends_with(addition)) name.resize(name.size() - addition.size());
    throw std::logic_error("A Ref to a " + name.substr(name.rfind(':') + 1) + " is null");
}

Object::Object() {
    static int last = 0;
    instanceId = ++last;
    auto& [generations, free] = GetTable();
    if (free.empty()) {
        handle.slot = static_cast<uint32_t>(generations.size());
        generations.push_back(1);
    } else {
        handle.slot = free.back();
        free.pop_back();
    }
    handle.generation = generations[handle.slot];
}

Object::~Object() { EndLife(); }

bool Object::IsAlive(Handle handle) {
    return handle.slot != 0 && GetTable().generations[handle.slot] == handle.generation;
}

void Object::EndLife() {
    if (!IsAlive(handle)) return;
    auto& [generations, free] = GetTable();
    ++generations[handle.slot];
    free.push_back(handle.slot);
}

}  // namespace engine
