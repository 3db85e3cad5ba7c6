/*
 * Plays a unit's sounds through one audio source on its body, and asks the game for boss or battle
 * music. PlaySound either hands a sound to the game or lets the audio check system choose a clip.
 * Death fades the source out, and a revival or a new registration restores its volume.
 */
#include "presentation/views/SoundPlayerGameView.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "presentation/views/AudioCheckSystem.h"

namespace presentation {

ENGINE_TYPE(SoundPlayerGameView);

namespace {

constexpr float muteTime = 0.35f;

}  // namespace

void SoundPlayerGameView::OnCreated() {
    audioSource = &foundation::GetOrAddComponent<engine::AudioSource>(GetSceneObject());
    audioSource->output = soundMixer;
    audioSource->playsWhenEnabled = false;
}

void SoundPlayerGameView::OnRegister() {
    appearMusicPlaying = false;
    // An earlier mute may still be running or may have left the volume at 0, so both are reset
    // before new sounds arrive.
    muteTween.Kill();
    if (audioSource) audioSource->SetVolume(1);
    Subscribe<&SoundPlayerGameView::PlaySound>(this);
    Subscribe<&SoundPlayerGameView::OnAppearMusic>(this);
    Subscribe<&SoundPlayerGameView::OnFightComplete>(this);
    Subscribe<&SoundPlayerGameView::OnRevive>(this);
    Subscribe<&SoundPlayerGameView::OnGameComplete>(this);
    audioCheckSystem = game->GetSystem<AudioCheckSystem>();
}

foundation::Priority SoundPlayerGameView::GetPriority(Mixers mixer) const {
    return mixer == Mixers::DAMAGE ? damagePriority : mixer == Mixers::HIT ? hitPriority : priority;
}

void SoundPlayerGameView::PlaySound(const PlaySoundEvent& event) {
    if (!event.preset || !audioSource || !audioSource->IsActive()) return;
    const foundation::Priority wanted = GetPriority(event.mixer);
    // An external sound is played by the game, so muting this source doesn't cut it off. The death
    // clips need this, as OnDeath mutes the source.
    if (event.external) return SendToGame(PlayGlobalSoundEvent{event.preset, wanted});
    if (!audioCheckSystem) return;
    if (engine::AudioClip* clip = audioCheckSystem->CheckSound(*event.preset, event.mixer, wanted))
        audioSource->PlayOnce(clip);
}

void SoundPlayerGameView::MuteSound() {
    muteTween.Kill();
    if (!audioSource || !audioSource->IsPlaying()) return;
    muteTween = engine::TweenVolume(audioSource, 0, muteTime);
    // Stopping doesn't raise the volume again; OnRevive and OnRegister do that.
    muteTween.OnComplete(this, [this] { audioSource->Stop(); });
}

void SoundPlayerGameView::OnRevive(const battle::ReviveEvent&) {
    // Dropped without completing, the fade can no longer stop the source of a living unit.
    muteTween.Kill();
    if (audioSource) audioSource->SetVolume(1);
}

void SoundPlayerGameView::OnGamePause(bool paused) {
    if (!audioSource || !GetSceneObject().IsActiveInHierarchy()) return;
    // The fade pauses together with the source, or it would run on and stop the sound during the
    // pause.
    paused ? muteTween.Pause() : muteTween.Play();
    paused ? audioSource->Pause() : audioSource->Resume();
}

void SoundPlayerGameView::OnDeath() {
    MuteSound();
    // Only a unit that started boss music brings the battle music back, and the cleared flag keeps
    // a second death from asking again.
    if (std::exchange(appearMusicPlaying, false)) SendToGame(PlayBattleMusicEvent{entityRef});
}

void SoundPlayerGameView::OnAppearMusic(const battle::AppearMusicEvent& event) {
    if (event.key.empty() || appearMusicPlaying) return;
    SendToGame(PlayBossMusicEvent{entityRef, std::string(event.key)});
    appearMusicPlaying = true;
}

}  // namespace presentation
