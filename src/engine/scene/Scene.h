#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/TreeCopy.h"

namespace engine {

// A list of root objects that are loaded and unloaded together.
class Scene : public Object {
public:
    enum class Kind { Open, Kept, Templates };

    Scene(std::string name, Kind kind) : name(std::move(name)), kind(kind) {}

    const std::string& GetName() const { return name; }
    Kind GetKind() const { return kind; }
    // False for the scene that holds the templates. Their objects never run.
    bool IsOpen() const { return kind != Kind::Templates; }
    const SceneObject::Owned& GetRoots() const { return roots; }

private:
    friend class SceneObject;
    friend class SceneLoad;
    friend class Scenes;
    friend class TemplateBuilder;

    std::string name;
    Kind kind;
    SceneObject::Owned roots;
};

enum class SceneMode { Replace, Beside };

// A scene that is being loaded over several frames.
class SceneLoad : public Object {
public:
    float GetProgress() const { return progress; }
    // The scene, or null until it is open.
    Scene* GetScene() const { return scene.Get(); }

private:
    friend class Scenes;

    SceneLoad(std::string name, SceneMode mode, const SceneObject& source)
        : name(std::move(name)), mode(mode), source(&source) {}
    // Copies objects for about this many seconds. Returns true when all are copied.
    bool Copy(double seconds);

    std::string name;
    SceneMode mode;
    Ref<const SceneObject> source;
    TreeCopy copy;
    SceneObject::Owned roots;
    float progress = 0;
    Ref<Scene> scene;
};

// The open scenes. The children of the template "Scenes/NAME" become the roots of the scene NAME.
class Scenes {
public:
    Scenes();
    ~Scenes();

    // All open scenes in order of loading, except GetKept(). There is always at least one.
    const std::vector<std::unique_ptr<Scene>>& GetAll() const { return scenes; }
    Scene& GetLast() const { return *scenes.back(); }
    const Scene& GetKept() const { return kept; }
    Scene* Find(std::string_view name) const;

    // Returns null and changes nothing if there is no such scene. Replacing also cancels LoadOverFrames().
    Scene* Load(std::string_view name, SceneMode mode = SceneMode::Replace);
    // The result is destroyed one frame after its scene has opened.
    Ref<SceneLoad> LoadOverFrames(std::string_view name, SceneMode mode = SceneMode::Replace);
    void Unload(Scene& scene);
    // Moves the object's root, with everything below it, to a scene that is never replaced.
    void Keep(SceneObject& object);

    Scene& GetTemplates() { return templates; }

    // Continues the loads of LoadOverFrames().
    void Update();
    // Destroys all objects, and runs their hooks.
    void Close();

    // Seconds that loading may take in a frame. Infinity loads all in one frame, for repeatable recordings.
    double loadingShare = 0.01;

private:
    void Open(SceneLoad& load);
    void End(Scene& scene);
    // Returns false if there was nothing to destroy.
    static bool EndRoots(Scene& scene);

    std::vector<std::unique_ptr<Scene>> scenes;
    Scene kept{"", Scene::Kind::Kept};
    Scene templates{"", Scene::Kind::Templates};
    std::vector<std::unique_ptr<SceneLoad>> loads;
};

}  // namespace engine
