#pragma once

#include "presentation/effects/FXEntity.h"

namespace meta::HeroEffects {

// Plays an effect at a hero's feet. Returns null if the player has switched effects off.
presentation::FXEntity* Play(const engine::Ref<presentation::FXEntity>& effect, engine::SceneObject* hero);
void Stop(presentation::Fetched<presentation::FXEntity>& running);

}  // namespace meta::HeroEffects
