#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/types/Copier.h"

namespace engine {

// Copies trees of objects that may refer to each other: first all objects, then their fields.
class TreeCopy {
public:
    // Copies an object without its fields. The copy belongs to no scene yet, so no hooks run.
    std::unique_ptr<SceneObject> Add(const SceneObject& original);
    void CopyFields();
    // Calls FieldsSet() on all copies. Give them their parents first, because this may move or destroy them.
    void TellFieldsSet();

    Object* Find(const Object& original) const { return copier.Find(const_cast<Object*>(&original)); }

private:
    Copier copier;
    std::vector<std::pair<Ref<const Component>, Component*>> components;
};

}  // namespace engine
