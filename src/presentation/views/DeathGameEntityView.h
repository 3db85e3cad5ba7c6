#pragma once

#include <vector>

#include "foundation/audio/ClipPreset.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// The remains of a dead unit, and the effects and sounds of its death.
class DeathGameEntityView : public PooledGameEntityView {
protected:
    void OnRelease() override;
    void OnRegister() override { Subscribe<&DeathGameEntityView::OnEntityDeath>(this); }

private:
    void OnEntityDeath(const battle::EntityDeathEvent& event);
    void ShowDeath();
    void ShowFrozenDeath();

    // In degrees.
    glm::vec3 rotation0{-90, 180, 0};
    engine::Ref<FXEntity> deathFrostEffect;
    engine::Ref<foundation::ClipPreset> deathFrostClip;
    engine::Ref<PoolEntity> death;
    engine::Ref<foundation::ClipPreset> deathClip;
    float scale = 1;
    std::vector<engine::Ref<FXEntity>> deathFX;
    // For units that burst because their level says so.
    engine::Ref<FXEntity> burstFX;
    engine::Ref<foundation::ClipPreset> burstClip;
    Fetched<PoolEntity> currentDeath;

    ENGINE_CLASS(DeathGameEntityView, (PooledGameEntityView),
                 (rotation0, deathFrostEffect, deathFrostClip, death, deathClip, scale, deathFX, burstFX,
                  burstClip))
};

}  // namespace presentation
