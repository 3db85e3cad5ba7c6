#include "foundation/audio/MusicPlayer.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/KeptSource.h"

namespace foundation {

ENGINE_TYPE(MusicPlayer);

void MusicPlayer::InitAudioSources() {
    for (size_t i = 0; i < tracks.size(); ++i) {
        engine::Ref<engine::AudioSource>& source = tracks[i].source;
        if (source) continue;
        source = &MakeKeptSource(i == 0 ? "Music1" : "Music2", soundMixer.Get());
        source->priority = 0;
    }
}

void MusicPlayer::Track::FadeTo(float volume, float seconds) {
    fade = engine::TweenVolume(source, volume, seconds).SetUnscaledTime();
    if (volume > 0) return;
    fade.OnComplete(source.Get(), [source = source] { source->Stop(); });
}

void MusicPlayer::Play(engine::AudioClip* clip, float fadeTime, bool looped) {
    if (!clip || !active) return;
    InitAudioSources();
    // Stops the track that was fading out, so that it is free for the new clip. The other one keeps its
    // volume, otherwise a piece that has just begun would be heard at full volume.
    for (Track& track : tracks) {
        const float volume = track.source->GetVolume();
        track.fade.Complete();
        track.source->SetVolume(volume);
    }
    const bool second = tracks[0].source->IsPlaying();
    Track& incoming = tracks[second ? 1 : 0];
    Track& outgoing = tracks[second ? 0 : 1];

    incoming.source->SetVolume(0);
    incoming.source->SetClip(clip);
    incoming.source->loop = looped;
    incoming.source->Play();
    incoming.FadeTo(1, fadeTime);
    outgoing.FadeTo(0, fadeTime);
}

void MusicPlayer::Enable(bool on) {
    active = on;
    if (on) return;
    InitAudioSources();
    for (Track& track : tracks) {
        track.fade.Kill();
        track.source->Stop();
        track.source->SetVolume(0);
    }
}

}  // namespace foundation
