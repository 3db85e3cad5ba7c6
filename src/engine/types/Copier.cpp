/*
 * Copies an object that several fields share just once, and hands out the same copy on later
 * calls.
 */
#include "engine/types/Copier.h"

namespace engine {

std::shared_ptr<Object> Copier::Copy(const std::shared_ptr<Object>& original) {
    if (!original) return nullptr;
    auto& copy = shared[original.get()];
    if (copy) return copy;
    const Type& type = original->GetType();
    copy = type.create();
    // Both maps know the copy before its fields are copied, so a reference back to the original
    // finds it instead of recursing forever.
    Add(*original, *copy);
    type.copyFields(*original, *copy, *this);
    copy->FieldsSet();
    return copy;
}

}  // namespace engine
