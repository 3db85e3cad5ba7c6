#pragma once

#include <memory>
#include <unordered_map>

#include "engine/types/Type.h"

namespace engine {

// Maps originals to their copies, so that references between copied objects lead to the copies.
class Copier {
public:
    void Add(const Object& original, Object& copy) { copies.emplace(GetKey(original.GetHandle()), &copy); }

    // The copy of the object, or the object itself when it isn't among the copied ones.
    Object* Find(Object* original) const {
        if (original == nullptr) return nullptr;
        const auto found = copies.find(GetKey(original->GetHandle()));
        return found == copies.end() ? original : found->second;
    }
    template <class T>
    Ref<T> Find(const Ref<T>& original) const {
        T* object = original.Get();
        if (object == nullptr) return {};
        const auto found = copies.find(GetKey(original.GetHandle()));
        return found == copies.end() ? original : Ref<T>(As<T>(found->second));
    }

    // Returns the copy of an object that several fields may share, and creates it on the first call.
    std::shared_ptr<Object> Copy(const std::shared_ptr<Object>& original);

    void Reserve(size_t count) { copies.reserve(count); }

private:
    // Includes the generation, because an original may be destroyed during the copy, and its slot reused.
    static uint64_t GetKey(Handle handle) { return uint64_t{handle.generation} << 32 | handle.slot; }

    std::unordered_map<uint64_t, Object*> copies;
    std::unordered_map<const Object*, std::shared_ptr<Object>> shared;
};

}  // namespace engine
