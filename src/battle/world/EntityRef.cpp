/*
 * Supplies the run-time side of references: slot limits taken from the pool types, hashing, text
 * and checked reading.
 */
#include "battle/world/EntityRef.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle/world/Entities.h"

namespace battle {

int32_t GetMaxCount(EntityTypes type) {
    int32_t count = 0;
    Entities::ForEachPoolType([&]<class Pool>(std::type_identity<Pool>) {
        // None matches no pool, so its count stays 0.
        if (Pool::kind == type) count = Pool::size;
    });
    return count;
}

int32_t EntityRef::GetHashCode() const {
    // Unsigned arithmetic wraps on overflow, where signed would be undefined. Index 1, version 2
    // and GameEntity give 507471.
    const uint32_t hash =
        ((17u * 31 + static_cast<uint32_t>(index)) * 31 + static_cast<uint32_t>(version)) * 31 +
        static_cast<uint32_t>(entityType);
    return static_cast<int32_t>(hash);
}

std::string EntityRef::ToString() const {
    return fmt::format("EntityRef Index:{0}, Version: {1}, entityType {2}", index, version,
                       base::EnumName(entityType));
}

void EntityRef::Write(IWriter& writer) const {
    writer.Write(index);
    writer.Write(version);
    writer.Write(static_cast<int32_t>(entityType));
}

void EntityRef::Read(IReader& reader) {
    index = reader.ReadInt();
    version = reader.ReadInt();
    entityType = static_cast<EntityTypes>(reader.ReadInt());
    const bool names = index >= 0 && index < GetMaxCount(entityType) && version >= 0;
    // The default reference has kind None and so no slots, but it is accepted as "no record". The
    // fields are already overwritten when this throws.
    if (!names && *this != EntityRef()) throw base::StreamError("A reference has an invalid slot");
}

}  // namespace battle
