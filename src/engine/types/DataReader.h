#pragma once

#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/types/Data.h"
#include "engine/types/Type.h"

namespace engine {

class SceneObject;

// Sets the fields of objects from data, and resolves the references in it.
class DataReader {
public:
    // Returns the found object itself or its component of the wanted type, or null; see Pick<T>().
    using Pick = Object* (*)(Object& found);

    virtual ~DataReader() = default;

    // A map sets the fields that it names. Any other value sets the first field that isn't inherited.
    void ReadObject(Object& object, const Data& data);
    void ReadMembers(std::span<const Field> fields, std::string_view owner, void* base, const Data& data,
                     std::string_view skipped = {});
    void ReadMember(std::span<const Field> fields, std::string_view owner, void* base, const Data& item);

    // Finds the object, component or resource that a name refers to. Returns null if an extending template
    // has removed the object, and throws for an unknown name.
    virtual Object* FindReference(const Data& name, Pick pick, std::string_view wanted) = 0;

    // The scene object whose component is being read, or null for an asset.
    virtual SceneObject* GetSceneObject() const = 0;

    // Reads an object of this type or a derived one: { "Class": { fields } }, or just its fields. A text
    // stands for the object with this "id" in the same component or asset, which may follow later.
    using SetShared = std::function<void(std::shared_ptr<Object>)>;
    void ReadShared(const Data& data, const Type& type, SetShared set);

private:
    void SetReferences();
    const std::shared_ptr<Object>& FindShared(const Data& id, const Type& type, Object* from) const;

    Object* owner = nullptr;
    std::map<std::pair<Object*, std::string>, std::shared_ptr<Object>> shared;
    std::vector<std::function<void()>> unset;
};

// Throws an error such as: "size" wants a number, not a text.
[[noreturn]] void FailKind(const Data& data, std::string_view wanted);

}  // namespace engine
