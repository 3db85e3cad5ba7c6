#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/types/Copier.h"

namespace engine {

// Copies trees of objects that may refer to each other: first all of them, then the fields.
class TreeCopy {
public:
    // The copy belongs to no scene yet, so none of its hooks run.
    std::unique_ptr<SceneObject> Add(const SceneObject& original);
    void CopyFields();
    // Runs the hooks that follow. The copies have to have their places, since a hook may move or end them.
    void TellFieldsSet();

    Object* Find(const Object& original) const { return copier.Find(const_cast<Object*>(&original)); }

private:
    Copier copier;
    std::vector<std::pair<Ref<const Component>, Component*>> components;
};

}  // namespace engine
