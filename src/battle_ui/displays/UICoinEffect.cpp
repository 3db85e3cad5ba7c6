/*
 * Gives each coin a random animation speed and ties the launch sound to the trail switch.
 */
#include "battle_ui/displays/UICoinEffect.h"

#include "engine/core/Random.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

namespace battle_ui {

ENGINE_TYPE(UICoinEffect);

void UICoinEffect::OnCreated() { coin->simulationSpeed = engine::RandomFloat(1, 3.5f); }

void UICoinEffect::SetEnableTrail(bool value) {
    uITrail->GetSceneObject().SetActive(value);
    // This plays when the trail is turned off as well.
    foundation::SoundManager::PlayGamePlaySound(launchClip.Get(), foundation::Priority::LOW_PRIORITY);
}

}  // namespace battle_ui
