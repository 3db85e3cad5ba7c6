/*
 * Plays interface sounds on a single source, which is instantiated from a template for the first
 * clip and kept across scene changes. Unlike battle sounds, they have no limit on how many play
 * together.
 */
#include "foundation/audio/UISoundPlayer.h"

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(UISoundPlayer);

void UISoundPlayer::Play(ClipPreset* preset) {
    if (!preset || !active) return;
    Play(preset->GetRandomClip());
    presetPlayed(*preset);
}

void UISoundPlayer::Play(engine::AudioClip* clip) {
    // An empty preset passes null, which returns here before a source is created.
    if (!clip) return;
    if (!audioSource) {
        engine::Engine& engine = engine::Engine::Get();
        const auto* original = engine.resources.Load<engine::AudioSource>("Sounds/UIAudioSource");
        audioSource = &engine::Instantiate(original);
        engine.scenes.Keep(audioSource->GetSceneObject());
        audioSource->output = soundMixer;
    }
    audioSource->PlayOnce(clip);
}

}  // namespace foundation
