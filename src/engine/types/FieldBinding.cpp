#include "engine/types/FieldBinding.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

namespace engine {

FieldBinding::FieldBinding(Object& owner, std::string_view path) : owner(&owner), place(&owner) {
    std::span<const Field> fields = owner.GetType().fields;
    for (const auto part : std::views::split(path, '.')) {
        const std::string_view name(part.begin(), part.end());
        const auto reversed = std::views::reverse(fields);
        const auto field = std::ranges::find(reversed, name, &Field::name);
        if (field == reversed.end())
            throw std::invalid_argument(fmt::format("{} has no field \"{}\"", owner.GetType().name, path));
        place = field->find(place);
        kind = field->kind;
        fields = kind->parts ? kind->parts() : std::span<const Field>();
    }
}

void FieldBinding::Set(double number) {
    if (!kind->setNumber) throw std::invalid_argument("the field is no number");
    if (!owner) return;
    kind->setNumber(place, number);
    owner->FieldsSet();
}

}  // namespace engine
