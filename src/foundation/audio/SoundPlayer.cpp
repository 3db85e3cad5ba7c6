/*
 * Plays battle sounds through one kept source, and turns a mixer volume down while they are heard.
 * Play() gets a clip from the checker for its priority and starts a routine that lowers the
 * volume; Update() raises it again once the source is silent. Game events pause, fade out or stop
 * the source. Initialize() has to come first, because it sets the limits and the name of the mixer
 * parameter.
 */
#include "foundation/audio/SoundPlayer.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/sound/Audio.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/KeptSource.h"
#include "foundation/audio/SoundManager.h"

namespace foundation {

ENGINE_TYPE(SoundPlayer);

namespace {

constexpr float loweredMusic = -5;  // dB
constexpr float musicSpeed = 40;    // dB a second
constexpr float mutedVolume = 0.3f;
constexpr float muteTime = 0.35f;

}  // namespace

void SoundPlayer::Initialize() {
    Listen();
    // Until this runs, both checkers have limits of 0 and refuse every sound.
    lowPriorityCollection = SoundChecker(maxSounds, dublicates);
    highPriorityCollection = SoundChecker(maxSounds, dublicates);
    if (muffleMixer) keyMixer = muffleMixer->name + "Volume";
}

// Called again by Initialize() in case GlobalEvents is registered only after the asset was loaded.
void SoundPlayer::Listen() {
    // OnLoaded() and Initialize() both come here, and this check keeps the handlers from being
    // added twice.
    if (globalEvents) return;
    if (const auto container = ObjectExtensions::GetIoC(); !container || !container->Has<GlobalEvents>())
        return;
    ObjectExtensions::Inject(*this);
    globalEvents->GamePaused.Add<&SoundPlayer::PauseStateSound>(this);
    globalEvents->gameWillBeDestroyed.Add<&SoundPlayer::StopSounds>(this);
    globalEvents->GameComplete.Add<&SoundPlayer::MuteSounds>(this);
    globalEvents->gameCreated.Add<&SoundPlayer::StopSounds>(this);
}

void SoundPlayer::PrepareSource() {
    if (!audioSource) audioSource = &MakeKeptSource(GetName(), soundMixer.Get());
}

SoundChecker& SoundPlayer::GetSoundChecker(Priority priority) {
    // ALWAYS shares the checker of LOW_PRIORITY and obeys its limits. Each checker counts
    // separately, so with the default maxSounds up to 32 sounds can be booked together.
    return priority == Priority::HIGH_PRIORITY ? highPriorityCollection : lowPriorityCollection;
}

void SoundPlayer::Play(ClipPreset* preset, Priority priority) {
    if (!preset || !active) return;
    PrepareSource();
    engine::AudioClip* clip =
        enableLimit ? GetSoundChecker(priority).CheckSound(preset) : preset->GetRandomClip();
    if (!clip) return;
    audioSource->PlayOnce(clip);
    presetPlayed(*preset);
    if (!muffleMixer) return;
    state = true;
    MoveMusic(loweredMusic);
}

void SoundPlayer::Update() {
    if (enableLimit) {
        lowPriorityCollection.Update();
        highPriorityCollection.Update();
    }
    // state is tested first: it is set only after Play() has made the source, so audioSource can
    // be used after it.
    if (!state || audioSource->IsPlaying() || engine::Engine::Get().audio.GetParameter(keyMixer) == 0) return;
    state = false;
    MoveMusic(0);
}

void SoundPlayer::MoveMusic(float level) {
    // Two routines at once would pull the same parameter in different directions.
    animation.Stop();
    // The routine belongs to the SoundManager, so a manager must exist whenever the volume is
    // moved.
    animation = engine::StartRoutine(*SoundManager::Instance(), [this, level]() -> engine::Routine {
        engine::Engine& engine = engine::Engine::Get();
        for (float now = engine.audio.GetParameter(keyMixer); now != level;) {
            const float step = musicSpeed * engine.time.frame;
            // The clamp lands exactly on level, which ends the loop. From 0 to -5 with frames of
            // 0.1 seconds, the first step gives -4, and the second would give -8 but is held at
            // -5.
            now = now > level ? std::max(now - step, level) : std::min(now + step, level);
            engine.audio.SetParameter(keyMixer, now);
            co_await engine::NextFrame();
        }
    });
}

void SoundPlayer::MuteSounds() {
    if (!audioSource) return;
    muteTweener.Kill();
    muteTweener = engine::TweenVolume(audioSource, mutedVolume, muteTime)
                      .SetEase(engine::Ease::InOutBack)
                      .OnComplete(this, [this] { audioSource->Stop(); });
}

void SoundPlayer::StopSounds() {
    // Comes before the volume is reset, because a fade still running would lower it again and then
    // stop the sounds of the next battle.
    muteTweener.Kill();
    if (!audioSource) return;
    audioSource->SetVolume(1);
    audioSource->Stop();
}

void SoundPlayer::PauseStateSound(bool paused) {
    if (!audioSource) return;
    if (paused) {
        // The fade is held together with the source; otherwise it would run on during the pause
        // and stop the sounds.
        muteTweener.Pause();
        audioSource->Pause();
    } else {
        muteTweener.Play();
        audioSource->Resume();
    }
}

}  // namespace foundation
