#include "engine/core/Object.h"

#include <vector>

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
