#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/types/DataReader.h"

namespace engine {

class Resources;

// Makes the object tree that a template describes. First the objects and components, those of the templates
// that it extends included; then the fields, which may refer to any of them.
class TemplateBuilder final : public DataReader {
public:
    explicit TemplateBuilder(Resources& resources) : resources(resources) {}

    std::unique_ptr<SceneObject> Build(std::string name, const Data& data);
    void ReadFields();

    Object* FindReference(const Data& name, Pick pick, std::string_view wanted) override;
    SceneObject* GetSceneObject() const override { return reading; }

private:
    struct Unread {
        Ref<Object> target;  // a component, or an object for one field of its transform
        const Data* data;
    };

    void Apply(SceneObject& object, const Data& node);
    void Extend(SceneObject& object, const Data& name);
    void ApplyComponents(SceneObject& object, const Data& item, size_t inherited);
    // An inherited component of a class from which the type derives becomes one of that type.
    void SpecialiseComponent(SceneObject& object, const Type& type, size_t inherited);
    void ApplyComponent(SceneObject& object, const Type& type, size_t index, const Data& data);
    void ApplyChildren(SceneObject& object, const Data& children);
    void ApplyChanges(SceneObject& object, const Data& changes);
    SceneObject& AddChild(SceneObject& object, std::string name);

    // An object that an extending template doesn't want. It stays until all fields are read: what the
    // extended one says of it must find nothing else in its place.
    struct Removal {
        SceneObject* object;
        const std::string* file;
        std::vector<const std::string*> outer;  // files that extend that one, and never saw the object
    };
    void TakeAway(SceneObject& object, const Data& change);
    // Lets go of an object that was taken away, as another one stands in its place.
    void Discard(SceneObject& object);
    // That of the object or of one above it; none for what stays.
    const Removal* FindRemoval(const SceneObject& object) const;
    // Whether what the name stands in could know the object.
    bool IsKnown(const SceneObject& object, const Data& name) const;

    std::vector<SceneObject*> FindNearest(const SceneObject& scope, const SceneObject* searched,
                                          const Data& name, std::string_view path) const;
    SceneObject* FindInside(const Data& name) const;
    // With slashes, as far as they are known below the object.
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
    std::vector<Removal> removals;  // what lies deeper comes first
    SceneObject* reading = nullptr;
};

// Reads assets, which know no scene objects but those of templates, and the files beside their own.
class AssetReader : public DataReader {
public:
    AssetReader(Resources& resources, std::string_view folder) : resources(resources), folder(folder) {}
    Object* FindReference(const Data& name, Pick pick, std::string_view wanted) override;
    SceneObject* GetSceneObject() const override { return nullptr; }

private:
    Resources& resources;
    std::string folder;  // with its slash
};

}  // namespace engine
