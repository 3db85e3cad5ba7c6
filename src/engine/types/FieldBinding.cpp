/*
 * Resolves a dotted path once to an address inside the owner and a ValueKind, which later reads
 * and writes use without any lookup.
 */
#include "engine/types/FieldBinding.h"

#include <fmt/format.h>

#include <algorithm>

namespace engine {

FieldBinding::FieldBinding(Object& owner, std::string_view path) : owner(&owner), place(&owner) {
    std::span<const Field> fields = owner.GetType().fields;
    // For "tint.x" the rounds look up "tint", then "x" among the parts of the first. An empty path
    // or a trailing dot looks up an empty name, and a value without parts leaves no fields to
    // search.
    for (size_t start = 0; start <= path.size();) {
        const auto end = std::min(path.find('.', start), path.size());
        const Field* const field = FindField(fields, path.substr(start, end - start));
        if (!field)
            throw std::invalid_argument(fmt::format("{} has no field \"{}\"", owner.GetType().name, path));
        place = field->find(place);
        kind = field->kind;
        fields = kind->parts ? kind->parts() : std::span<const Field>();
        start = end + 1;
    }
}

void FieldBinding::Set(double number) {
    if (!kind->setNumber) throw std::invalid_argument("The field is no number");
    // The address points into the owner, so it must not be touched once the owner is gone.
    if (!owner) return;
    kind->setNumber(place, number);
    owner->FieldsSet();
}

double FieldBinding::Get() const {
    if (!kind->getNumber) throw std::invalid_argument("The field is no number");
    return owner ? kind->getNumber(place) : 0;
}

}  // namespace engine
