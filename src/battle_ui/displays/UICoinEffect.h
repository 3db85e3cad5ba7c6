/*
 * Offers separate switches for a coin's parts, so that its trail, body, sounds and animation can
 * be controlled one by one during a flight.
 */
#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/particles/LineRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "foundation/audio/UISoundPlayer.h"

namespace battle_ui {

// A coin that flies to the counter.
class UICoinEffect : public engine::RectComponent {
public:
    void PlayApperSound() { soundPlayer->Play(appearClip.Get()); }
    // Shows or hides the trail, and plays the launch sound.
    void SetEnableTrail(bool value);
    // This leaves the trail as it is, so the two can be shown independently.
    void SetEnableCoin(bool value) { coinObject->SetActive(value); }
    // Pausing affects the particle system, not the trail or a sound that is already playing.
    void SetPaused(bool value) { value ? coin->Pause() : coin->Play(); }

    void OnCreated() override;

private:
    engine::Ref<engine::TrailRenderer> uITrail;
    engine::Ref<engine::SceneObject> coinObject;
    engine::Ref<engine::ParticleSystem> coin;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> launchClip, appearClip;

    ENGINE_CLASS(UICoinEffect, (engine::RectComponent),
                 (uITrail, coinObject, coin, soundPlayer, launchClip, appearClip))
};

}  // namespace battle_ui
