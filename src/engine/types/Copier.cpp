#include "engine/types/Copier.h"

namespace engine {

std::shared_ptr<Object> Copier::Copy(const std::shared_ptr<Object>& original) {
    if (!original) return nullptr;
    auto& copy = shared[original.get()];
    if (copy) return copy;
    const Type& type = original->GetType();
    copy = type.create();
    Add(*original, *copy);
    const auto kept = copy;
    type.copyFields(*original, *kept, *this);
    kept->FieldsSet();
    return kept;
}

}  // namespace engine
