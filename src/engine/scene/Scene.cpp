/*
 * Copies scene templates, at once or spread over frames, and manages the open scenes. Load() and
 * LoadOverFrames() both use a SceneLoad, whose Copy() collects the new roots until its time is up.
 * Open() then moves them into a new scene, ends the scenes it replaces and activates the new
 * objects. When the last open scene goes, an unnamed empty one takes its place, so that GetLast()
 * stays valid.
 */
#include "engine/scene/Scene.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <limits>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Graveyard.h"

namespace engine {

bool SceneLoad::Copy(double seconds) {
    using Clock = std::chrono::steady_clock;
    // Load() passes infinity, which the limit turns into a finite but practically unreachable end.
    const auto end = Clock::now() + std::chrono::duration<double>(std::min(seconds, 1e6));
    const auto& children = source->GetChildren();
    while (roots.size() < children.size()) {
        // The number of finished roots is also the index of the next child, so an interrupted copy
        // resumes where it stopped. The clock is read after the copy, so each call gets at least
        // one root further.
        roots.push_back(copy.Add(*children[roots.size()]));
        // The added 1 keeps the progress below 1, which marks a load as finished or cancelled.
        // With 4 children it stops at 4 / 5 = 0.8 until Open() sets it to 1.
        progress = static_cast<float>(roots.size()) / static_cast<float>(children.size() + 1);
        if (Clock::now() >= end) return false;
    }
    return true;
}

Scenes::Scenes() { scenes.push_back(std::make_unique<Scene>("", Scene::Kind::Open)); }
Scenes::~Scenes() = default;

Scene* Scenes::Find(std::string_view name) const {
    const auto found = std::ranges::find(scenes, name, [](const auto& scene) { return scene->GetName(); });
    return found == scenes.end() ? nullptr : found->get();
}

namespace {

const SceneObject* LoadSource(std::string_view name) {
    const auto* source = Engine::Get().resources.Load<SceneObject>("Scenes/" + std::string(name));
    // One component is normal, as each object has a transform.
    if (source && source->GetComponents().size() > 1)
        LogError(fmt::format("Scenes/{}: components outside of \"children\" belong to no object", name));
    return source;
}

}  // namespace

Scene* Scenes::Load(std::string_view name, SceneMode mode) {
    const auto* source = LoadSource(name);
    if (!source) return nullptr;
    SceneLoad load(std::string(name), mode, *source);
    load.Copy(std::numeric_limits<double>::infinity());
    Open(load);
    return load.scene.Get();
}

Ref<SceneLoad> Scenes::LoadOverFrames(std::string_view name, SceneMode mode) {
    const auto* source = LoadSource(name);
    if (!source) return nullptr;
    // The constructor is private, so std::make_unique can't call it.
    loads.emplace_back(new SceneLoad(std::string(name), mode, *source));
    return loads.back().get();
}

void Scenes::Update() {
    // Removes what was finished or cancelled before this call, so that callers can still read the
    // result for a frame.
    std::erase_if(loads, [](const auto& load) { return load->progress == 1; });
    // Hooks that Open() runs may append loads, so this loop uses indices. The reference to a load
    // stays valid, because the vector only holds pointers.
    for (size_t i = 0; i < loads.size(); ++i) {
        SceneLoad& load = *loads[i];
        if (load.progress == 1) continue;  // cancelled, because another load has replaced all scenes
        if (!load.source)
            load.progress = 1;  // its template was unloaded
        else if (load.Copy(loadingShare))
            Open(load);
    }
}

void Scenes::Open(SceneLoad& load) {
    load.copy.CopyFields();
    // Kept as Refs, because hooks of destroyed objects may load and unload scenes themselves.
    std::vector<Ref<Scene>> replaced;
    // Collected before the new scene joins the list, so that it doesn't replace itself.
    if (load.mode == SceneMode::Replace) {
        for (const auto& old : scenes) replaced.push_back(old.get());
        for (const auto& other : loads) other->progress = 1;
    }
    Scene& scene = *scenes.emplace_back(std::make_unique<Scene>(load.name, Scene::Kind::Open));
    load.scene = &scene;
    load.progress = 1;
    std::vector<Ref<SceneObject>> added;
    for (auto& root : load.roots) {
        added.push_back(root.get());
        root->scene = &scene;
        scene.roots.push_back(std::move(root));
    }
    load.roots.clear();
    load.copy.TellFieldsSet();
    // The old scenes end before the new roots are switched on. A Ref is null here if a hook has
    // already ended its scene.
    for (const auto& old : replaced)
        if (old) End(*old);
    for (const auto& root : added)
        if (root) root->FollowSwitches();
}

void Scenes::Unload(Scene& scene) {
    // Added before the end, so that objects created by the ending hooks have another scene to go
    // to.
    if (scenes.size() == 1) scenes.push_back(std::make_unique<Scene>("", Scene::Kind::Open));
    End(scene);
}

bool Scenes::EndRoots(Scene& scene) {
    // Skips a root that is already being destroyed. Its own hooks may have called this function.
    const auto findNext = [&] {
        return std::ranges::find_if(scene.roots, [](const auto& root) { return !root->isEnding; });
    };
    bool hasEnded = false;
    // Searches from the start each time, because hooks may change the roots and invalidate
    // iterators.
    for (auto next = findNext(); next != scene.roots.end(); next = findNext()) {
        DestroyNow(next->get());
        hasEnded = true;
    }
    return hasEnded;
}

void Scenes::End(Scene& scene) {
    EndRoots(scene);
    // If a hook has already ended this scene, it is no longer in the list and must not be buried
    // twice.
    const auto place = std::ranges::find(scenes, &scene, &std::unique_ptr<Scene>::get);
    if (place == scenes.end()) return;
    scene.EndLife();
    auto ended = std::move(*place);
    scenes.erase(place);
    if (scenes.empty()) scenes.push_back(std::make_unique<Scene>("", Scene::Kind::Open));
    Engine::Get().graveyard.Bury(std::move(ended));
}

void Scenes::Keep(SceneObject& object) {
    SceneObject* root = &object;
    while (root->parent) root = root->parent;
    // Objects that are already kept, belong to a template or have no scene stay where they are.
    if (!root->scene || root->scene->GetKind() != Scene::Kind::Open) return;
    auto owned = root->Detach();
    root->PutBelow(std::move(owned), nullptr, &kept);
}

// Repeats until a round finds nothing to destroy. If the scenes A and B both have objects, B ends
// first, then the roots of A, then the kept ones.
void Scenes::Close() {
    loads.clear();
    // Hooks may still create objects, which are destroyed as well.
    while (EndRoots(GetLast()) || EndRoots(kept) || scenes.size() > 1)
        if (scenes.size() > 1) End(*scenes.back());
}

}  // namespace engine
