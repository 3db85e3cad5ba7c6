#include "engine/types/Type.h"

#include <algorithm>
#include <ranges>

#include "engine/types/DefineType.h"

namespace engine {

namespace {

std::vector<const Type*>& GetTypes() {
    static auto* types = new std::vector<const Type*>;
    return *types;
}

}  // namespace

const Type& Object::StaticType() {
    static const Type type(&FillType<Object>);
    return type;
}

bool Type::Is(const Type& other) const {
    for (const Type* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

const Field* Type::FindField(std::string_view fieldName) const {
    // A class may hide a field of its base.
    const auto reversed = std::views::reverse(fields);
    const auto found = std::ranges::find(reversed, fieldName, &Field::name);
    return found == reversed.end() ? nullptr : &*found;
}

const Method* Type::FindMethod(std::string_view methodName, size_t argument) const {
    const auto found = std::ranges::find_if(methods, [&](const Method& method) {
        return method.name == methodName && method.argument == argument;
    });
    return found == methods.end() ? nullptr : &*found;
}

const Type* Type::Find(std::string_view name) {
    const Type* found = nullptr;
    for (const Type* type : GetTypes()) {
        if (type->fullName == name) return type;
        if (type->name != name) continue;
        if (found) return nullptr;
        found = type;
    }
    return found;
}

std::span<const Type* const> Type::GetAll() { return GetTypes(); }

bool Type::Register(const Type& type) {
    GetTypes().push_back(&type);
    return true;
}

size_t Type::CountCasts() {
    static size_t count = 0;
    return count++;
}

}  // namespace engine
