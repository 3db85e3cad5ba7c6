#include "presentation/landscape/CommonEnvironmentSystem.h"

#include "engine/Engine.h"
#include "engine/scene/Scene.h"

namespace presentation {

void CommonEnvironmentSystem::Initialize() {
    if (std::exchange(initialized, true)) return;
    subscriptions.AddView<&CommonEnvironmentSystem::OnChunkCreatedEvent>(game->Mediator(), this);
    for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots()) RegisterEnvironment(*root);
}

void CommonEnvironmentSystem::RegisterEnvironment(const engine::SceneObject& root) {
    for (IStaticEnvironment* part : root.FindComponentsBelow<IStaticEnvironment>()) {
        // After a restart, parts on the road are found twice: in the scene, and by the events of LevelRoad.
        if (!environment.emplace(part->GetGuid(), part).second) continue;
        part->Init(*game);
    }
}

void CommonEnvironmentSystem::OnChunkCreatedEvent(const ChunkCreatedEvent& event) {
    if (event.sceneObject) RegisterEnvironment(*event.sceneObject);
}

void CommonEnvironmentSystem::Deactivate() {
    subscriptions.Clear();
    for (const auto& [guid, part] : environment)
        if (part) part->Deactivate();
}

}  // namespace presentation
