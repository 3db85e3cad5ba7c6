/*
 * Looks up a record's header at run time by comparing the reference's kind with each pool's kind.
 */
#include "battle/world/Entities.h"

namespace battle {

static_assert(std::is_trivially_copyable_v<Entities>);

Entity* Entities::Find(const EntityRef& ref) {
    battle::Entity* found = nullptr;
    ForEachPool([&](auto& pool) {
        if (pool.kind == ref.entityType) found = &pool(ref.index).entity;
    });
    return found;
}

}  // namespace battle
