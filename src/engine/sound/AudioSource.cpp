/*
 * Passes the calls on a source to the engine's Audio, which keeps the playing sounds. Starting a
 * sound needs an active source. Pausing, resuming and stopping don't check this, so OnDisabled()
 * can stop the sounds whatever IsActive() returns by then.
 */
#include "engine/sound/AudioSource.h"

#include "engine/Engine.h"
#include "engine/sound/Audio.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AudioSource);

void AudioSource::Play() {
    if (IsActive()) Engine::Get().audio.Play(*this);
}
void AudioSource::PlayOnce(AudioClip* played, float playedVolume) {
    if (played && IsActive()) Engine::Get().audio.PlayOnce(*this, *played, playedVolume);
}
void AudioSource::Pause() { Engine::Get().audio.Pause(*this, true); }
void AudioSource::Resume() { Engine::Get().audio.Pause(*this, false); }
void AudioSource::Stop() { Engine::Get().audio.Stop(*this); }
bool AudioSource::IsPlaying() const { return Engine::Get().audio.IsPlaying(*this); }

void AudioSource::OnEnabled() {
    if (playsWhenEnabled && clip) Play();
}

}  // namespace engine
