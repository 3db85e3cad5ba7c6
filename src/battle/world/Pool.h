#pragma once

#include <array>

#include "base/diagnostics/ILHelper.h"
#include "battle/world/EntityRef.h"

namespace battle {

// Iterates over the slots of a pool in ascending order. T only needs an Entity member named "entity".
template <class T>
class Iterator {
public:
    Iterator(T* ptr, int32_t size) : size(size), ptr(ptr) {}

    int32_t index = -1;
    // The record at "index", or null at the end.
    T* Current = nullptr;

    bool NextNotActive() { return Next(false); }
    bool NextActive() { return Next(true); }

    // Counts the free slots that are left. The iterator is at its end afterwards.
    int32_t GetAvailable() {
        int32_t available = 0;
        while (++index < size) available += !ptr[index].entity.Active;
        return available;
    }

private:
    bool Next(bool active) {
        while (++index < size) {
            if (ptr[index].entity.Active == active) {
                Current = &ptr[index];
                return true;
            }
        }
        Current = nullptr;
        return false;
    }

    int32_t size;
    T* ptr;
};

// The records of one kind. A slot's version goes up with every use, so that old references don't match a new
// record.
template <class T, EntityTypes Kind, int32_t Count>
struct Pool {
    using Record = T;
    static constexpr EntityTypes kind = Kind;
    static constexpr int32_t size = Count;

    std::array<T, Count> slots{};

    T& operator()(int32_t index) {
        if (static_cast<uint32_t>(index) >= static_cast<uint32_t>(Count)) base::ILHelper::ArrayOutOfRange();
        return slots[static_cast<size_t>(index)];
    }

    battle::Iterator<T> Iterator() { return {slots.data(), Count}; }

    // Takes the lowest free slot, whose fields still have old values. Null if all are taken.
    T* Claim() {
        auto free = Iterator();
        if (!free.NextNotActive()) return nullptr;
        Entity& entity = free.Current->entity;
        entity.Active = true;
        entity.entityRef.index = free.index;
        entity.entityRef.version++;
        entity.entityRef.entityType = Kind;
        return free.Current;
    }
};

template <class Ar, class T, EntityTypes Kind, int32_t Count>
void Fields(Ar& ar, Pool<T, Kind, Count>& pool) {
    for (int32_t i = 0; i < Count; i++) {
        ar(pool.slots[static_cast<size_t>(i)]);
        const Entity& entity = pool.slots[static_cast<size_t>(i)].entity;
        const bool used = entity.Active || entity.entityRef.version > 0;
        ar.Require(
            !used || (entity.entityRef.index == i && entity.Type() == Kind && entity.entityRef.IsValid()),
            "A record is stored in the wrong slot");
    }
}

}  // namespace battle
