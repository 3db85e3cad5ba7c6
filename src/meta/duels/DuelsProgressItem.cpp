/*
 * Maps stars to marks: 0 shows off, 1 or 2 add half, 3 shows full alone, and a null opponent shows
 * off with the lock.
 */
#include "meta/duels/DuelsProgressItem.h"

#include "engine/types/DefineType.h"
#include "net/duels/DuelData.h"

namespace meta {

ENGINE_TYPE(DuelsProgressItem);

void DuelsProgressItem::UpdateData(const net::DuelData* opponent) {
    constexpr int all = 3;
    const int stars = opponent ? opponent->stars : 0;
    offObj->SetActive(stars != all);
    halfObj->SetActive(stars > 0 && stars != all);
    fullObj->SetActive(stars == all);
    lockObj->SetActive(!opponent);
}

}  // namespace meta
