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

// Gives data to the fields of objects, and finds what the data refers to.
class DataReader {
public:
    // Takes the wanted thing out of a scene object or asset that was found; none when it has none.
    using Pick = Object* (*)(Object& found);

    virtual ~DataReader() = default;

    // Sets the fields that a map names; data that is no map sets the first own field.
    void ReadObject(Object& object, const Data& data);
    void ReadMembers(std::span<const Field> fields, std::string_view owner, void* base, const Data& data,
                     std::string_view skipped = {});
    void ReadMember(std::span<const Field> fields, std::string_view owner, void* base, const Data& item);

    // What a text refers to: an object near the one being read, or a packed resource. None for an object that
    // an extending template has taken away; throws for any other unknown name.
    virtual Object* FindReference(const Data& name, Pick pick, std::string_view wanted) = 0;

    // The scene object whose component is being read; none for an asset.
    virtual SceneObject* GetSceneObject() const = 0;

    // Reads an object that derives from the type: { "Class": { fields } }, or just its fields. A text refers
    // to the one that has this "id" in the same component or asset, and is set when all of them are read.
    using SetShared = std::function<void(std::shared_ptr<Object>)>;
    void ReadShared(const Data& data, const Type& type, SetShared set);

private:
    void SetReferences();
    const std::shared_ptr<Object>& FindShared(const Data& id, const Type& type, Object* from) const;

    Object* owner = nullptr;
    std::map<std::pair<Object*, std::string>, std::shared_ptr<Object>> shared;
    std::vector<std::function<void()>> unset;
};

// Throws: "size" wants a number, not a text.
[[noreturn]] void FailKind(const Data& data, std::string_view wanted);

}  // namespace engine
