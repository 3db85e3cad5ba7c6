/*
 * Keeps the list of described classes and answers questions about them: ancestry, fields, methods
 * and lookup by name. Register fills one shared registry, and Find and GetAll read it, so they see
 * just the types registered up to then.
 */
#include "engine/types/Type.h"

#include <algorithm>
#include <unordered_map>

#include "engine/types/DefineType.h"

namespace engine {

namespace {

struct Registry {
    std::vector<const Type*> types;
    // The keys are views of the types' own strings, so a registered Type must stay alive with its
    // names unchanged.
    std::unordered_multimap<std::string_view, const Type*> byName;  // by short and by full name
};

Registry& GetRegistry() {
    // Created at first use, so registration works during static initialisation in whatever order,
    // and never deleted, so it outlasts other statics.
    static auto* registry = new Registry;
    return *registry;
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

const Field* FindField(std::span<const Field> fields, std::string_view name) {
    const auto found = std::find_if(fields.rbegin(), fields.rend(),
                                    [name](const Field& field) { return field.name == name; });
    return found == fields.rend() ? nullptr : &*found;
}

const Method* Type::FindMethod(std::string_view methodName, ArgumentKind argument) const {
    const auto found = std::ranges::find_if(methods, [&](const Method& method) {
        return method.name == methodName && method.argument == argument;
    });
    return found == methods.end() ? nullptr : &*found;
}

const Type* Type::Find(std::string_view name, const Type& base) {
    const auto [first, last] = GetRegistry().byName.equal_range(name);
    // Filtering by base comes before counting. If two classes are called "Panel" and one derives
    // from base, that one is found; with Object as base both match, and the result is null.
    const auto isWanted = [&base](const auto& entry) { return entry.second->Is(base); };
    const auto found = std::find_if(first, last, isWanted);
    return std::count_if(first, last, isWanted) == 1 ? found->second : nullptr;
}

std::span<const Type* const> Type::GetAll() { return GetRegistry().types; }

bool Type::Register(const Type& type) {
    auto& [types, byName] = GetRegistry();
    types.push_back(&type);
    byName.emplace(type.name, &type);
    // A class outside a namespace has equal names. A second entry would make Find count it twice
    // and return null.
    if (type.fullName != type.name) byName.emplace(type.fullName, &type);
    return true;
}

size_t Type::CountCasts() {
    // Each FindPart<T> takes one number at its first call, and uses it as the index into the parts
    // of every type.
    static size_t count = 0;
    return count++;
}

}  // namespace engine
