#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/types/DataReader.h"

namespace engine {

class Resources;

// Builds the object tree that a template describes. Build() creates all objects and components, including
// those of extended templates. Then ReadFields() sets the fields, which may refer to any of them.
class TemplateBuilder final : public DataReader {
public:
    explicit TemplateBuilder(Resources& resources) : resources(resources) {}

    std::unique_ptr<SceneObject> Build(std::string name, const Data& data);
    void ReadFields();

    Object* FindReference(const Data& name, Pick pick, std::string_view wanted) override;
    SceneObject* GetSceneObject() const override { return reading; }

private:
    struct Unread {
        Ref<Object> target;  // a component, or an object if "data" is a field of its transform
        const Data* data;
    };

    void Apply(SceneObject& object, const Data& node);
    void Extend(SceneObject& object, const Data& name);
    void ApplyComponents(SceneObject& object, const Data& item, size_t inherited);
    // Replaces an inherited component by one of this derived type, and keeps the fields set so far.
    void SpecialiseComponent(SceneObject& object, const Type& type, size_t inherited);
    void ApplyComponent(SceneObject& object, const Type& type, size_t index, const Data& data);
    void ApplyChildren(SceneObject& object, const Data& children);
    void ApplyChanges(SceneObject& object, const Data& changes);
    SceneObject& AddChild(SceneObject& object, std::string name);

    // An object that an extending template has removed. It stays until all fields are read. Otherwise
    // references in the extended template might find another object instead.
    struct Removal {
        SceneObject* object;
        const std::string* file;
        std::vector<const std::string*> outer;  // files that extend "file", and can't refer to the object
    };
    void TakeAway(SceneObject& object, const Data& change);
    // Detaches a removed object immediately, because a new one replaces it.
    void Discard(SceneObject& object);
    // Returns the removal of an object or of one of its ancestors, or null if the object stays.
    const Removal* FindRemoval(const SceneObject& object) const;
    // Returns false if the object was removed by a file that the file of "name" extends.
    bool IsKnown(const SceneObject& object, const Data& name) const;

    std::vector<SceneObject*> FindNearest(const SceneObject& scope, const SceneObject* searched,
                                          const Data& name, std::string_view path) const;
    SceneObject* FindInside(const Data& name) const;
    // Lists the paths of all objects below this one.
    void ListPaths(const SceneObject& object, const std::string& prefix,
                   std::vector<std::string>& paths) const;
    [[noreturn]] void FailChild(const SceneObject& object, const Data& child) const;

    Resources& resources;
    std::vector<Unread> unread;
    struct Source {
        std::string_view name;
        const std::string* file;
    };
    std::vector<Source> extended;   // templates that are being extended, outermost first
    std::vector<Removal> removals;  // children before their parents
    SceneObject* reading = nullptr;
};

// Reads the fields of assets, which may refer to resources. The asset's own folder is searched first.
class AssetReader : public DataReader {
public:
    AssetReader(Resources& resources, std::string_view folder) : resources(resources), folder(folder) {}
    Object* FindReference(const Data& name, Pick pick, std::string_view wanted) override;
    SceneObject* GetSceneObject() const override { return nullptr; }

private:
    Resources& resources;
    std::string folder;  // ends with a slash, or is empty
};

}  // namespace engine
