#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/TreeCopy.h"

namespace engine {

// A list of root objects that come and go together.
class Scene : public Object {
public:
    enum class Kind { Open, Kept, Templates };

    Scene(std::string name, Kind kind) : name(std::move(name)), kind(kind) {}

    const std::string& GetName() const { return name; }
    Kind GetKind() const { return kind; }
    // Its objects run.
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

// A scene that is being loaded a part each frame.
class SceneLoad : public Object {
public:
    float GetProgress() const { return progress; }
    // The scene once it is open; none before.
    Scene* GetScene() const { return scene.Get(); }

private:
    friend class Scenes;

    SceneLoad(std::string name, SceneMode mode, const SceneObject& source)
        : name(std::move(name)), mode(mode), source(&source) {}
    // Copies for about so many seconds; true when everything is copied.
    bool Copy(double seconds);

    std::string name;
    SceneMode mode;
    Ref<const SceneObject> source;
    TreeCopy copy;
    SceneObject::Owned roots;
    float progress = 0;
    Ref<Scene> scene;
};

// The open scenes. A scene's file is the template "Scenes/" + its name; the
// children there are its root objects.
class Scenes {
public:
    Scenes();
    ~Scenes();

    // In the order of loading, without the one of kept objects. There is always one.
    const std::vector<std::unique_ptr<Scene>>& GetAll() const { return scenes; }
    Scene& GetLast() const { return *scenes.back(); }
    const Scene& GetKept() const { return kept; }
    Scene* Find(std::string_view name) const;

    // None when there is no such scene; then everything stays as it is. Replacing also ends what still loads.
    Scene* Load(std::string_view name, SceneMode mode = SceneMode::Replace);
    // The result lives until its scene is open and a frame more.
    Ref<SceneLoad> LoadOverFrames(std::string_view name, SceneMode mode = SceneMode::Replace);
    void Unload(Scene& scene);
    // The object's root stays when scenes are replaced.
    void Keep(SceneObject& object);

    Scene& GetTemplates() { return templates; }

    // Carries on with what loads over frames.
    void Update();
    // Ends every object, running its hooks.
    void Close();

    // So many seconds of a frame go into loading. Without a limit all runs take the same frames.
    double loadingShare = 0.01;

private:
    void Open(SceneLoad& load);
    void End(Scene& scene);
    // False when there was nothing to end.
    static bool EndRoots(Scene& scene);

    std::vector<std::unique_ptr<Scene>> scenes;
    Scene kept{"", Scene::Kind::Kept};
    Scene templates{"", Scene::Kind::Templates};
    std::vector<std::unique_ptr<SceneLoad>> loads;
};

}  // namespace engine
