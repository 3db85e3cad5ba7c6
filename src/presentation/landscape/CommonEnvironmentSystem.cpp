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
        // LevelRoad announces the parts on its road, which after a restart are found here as well.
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
