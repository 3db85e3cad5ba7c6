/*
 * Declares the system that fills one container with the pieces of a track. A fresh start and a
 * restored battle lead to the same builder, which reads the chunks from the game and their order
 * from the storage.
 */
#pragma once

#include <string_view>
#include <vector>

#include "battle/modes/bonus/CustomLevelStorageSystem.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/stepping/QuestGame.h"
#include "engine/scene/SceneObject.h"

namespace presentation {

// Builds the track of a bonus level when the level starts.
class CustomGameEnvironmentSystem : public battle::IEcsSystem,
                                    public battle::IEcsGameStartSystem,
                                    public battle::IEcsRestoreVisualSystem,
                                    public battle::IEcsDeactivateSystem {
public:
    // The container exists before the game is injected, so the builder can use it from the first
    // call.
    CustomGameEnvironmentSystem() : parent(&engine::SceneObject::Create("Container")) {}

    int32_t GetPriority() const override { return Priority(battle::SystemPriority::Low); }
    void Inject(battle::Injector& inject) override { inject(game, storage); }
    void GameStart(battle::GameFrame&) override { GenerateBonusLevel(); }
    void RestoreVisual() override { GenerateBonusLevel(); }
    void Deactivate() override;

private:
    void GenerateBonusLevel();
    // Null if there is no template of this name.
    engine::SceneObject* Place(std::string_view name, float z, engine::SceneObject* under = nullptr);

    // Parent of the pieces, directly or through another piece. Its children also show whether the
    // track was built.
    engine::Ref<engine::SceneObject> parent;
    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<battle::CustomLevelStorageSystem> storage;
};

}  // namespace presentation
