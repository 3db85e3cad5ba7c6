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
    void ApplyComponents(SceneObject& object, const Data& item);
    void ApplyComponent(SceneObject& object, const Type& type, size_t index, const Data& data);
    void ApplyChildren(SceneObject& object, const Data& children);
    void ApplyChanges(SceneObject& object, const Data& changes);
    void TakeAway(SceneObject& object);
    bool WasTakenAway(std::string_view path) const;
    SceneObject& AddChild(SceneObject& object, std::string name);
    SceneObject* FindInside(const Data& name) const;

    Resources& resources;
    std::vector<Unread> unread;
    std::vector<std::string_view> extended;  // templates that are being extended, outermost first
    std::vector<std::string> takenAway;      // paths of objects that extending templates don't want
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
