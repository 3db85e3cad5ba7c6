/*
 * Decides which music plays, and passes battle and interface sounds on to their players. The first
 * manager to be created becomes the global instance, applies the stored switches and then follows
 * the game's time scale. Most music goes through PlayMusic(), which remembers the preset and
 * starts a routine that calls it again near the end of the piece, so the preset goes on until
 * another replaces it. Result music bypasses this chain and loops instead. A MusicOverride takes
 * the place of the battle and boss presets.
 */
#include "foundation/audio/SoundManager.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/Audio.h"
#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"

namespace foundation {

ENGINE_TYPE(SoundManager);
ENGINE_TYPE(MusicOverride);

namespace {

constexpr char kMusicActiveKey[] = "MusicActive";
constexpr char kSoundsActiveKey[] = "SFXActive";
constexpr float musicFade = 4;
constexpr float resultFade = 2;
constexpr float overlap = 2;
constexpr float silence = -80;  // dB

engine::Ref<SoundManager> instance;
engine::Ref<MusicOverride> newestOverride;

bool IsOn(const char* key) { return GetPreferences().GetInt(key, 1) == 1; }

}  // namespace

SoundManager* SoundManager::Instance() { return instance.Get(); }

SoundManager* SoundManager::GetInstance() {
    if (instance) return instance.Get();
    engine::Resources& resources = engine::Engine::Get().resources;
    const char* const name = "Sounds/SoundManager";
    const auto* original = resources.Has(name) ? resources.Load<SoundManager>(name) : nullptr;
    // This only returns the copy; it is OnCreated() that stores it in instance.
    return original ? &engine::Instantiate(original) : nullptr;
}

void SoundManager::OnCreated() {
    engine::Engine& engine = engine::Engine::Get();
    // A second manager destroys its own object and returns before it touches the mixer, the
    // settings or the device event.
    if (instance) {
        engine::Destroy(&GetSceneObject());
        return;
    }
    instance = this;
    engine.scenes.Keep(GetSceneObject());
    engine.audio.mixer = audioMixer;
    if (sfxSoundPlayer) sfxSoundPlayer->Initialize();
    // The stored switches go through the setters, so that the players and the mixer follow them.
    // No preset has been requested yet on a new manager, so this starts no music.
    SetMusicActive(IsOn(kMusicActiveKey));
    SetSFXActive(IsOn(kSoundsActiveKey));
    SetGamePitch(engine.time.scale);
    engine.audio.deviceChanged.Add<&SoundManager::OnDeviceChanged>(this);
}

void SoundManager::SetMusicActive(bool value) {
    isMusicActive = value;
    GetPreferences().SetInt(kMusicActiveKey, value);
    if (musicPlayer) musicPlayer->Enable(value);
    if (value)
        PlayMusic(currentMusicClip.Get());
    else
        nextMusicRoutine.Stop();
}

void SoundManager::SetSFXActive(bool value) {
    isSFXActive = value;
    GetPreferences().SetInt(kSoundsActiveKey, value);
    if (uiSoundPlayer) uiSoundPlayer->active = value;
    if (sfxSoundPlayer) sfxSoundPlayer->active = value;
    engine::Engine::Get().audio.SetParameter("SoundsVolume", value ? 0 : silence);
}

bool SoundManager::Mute() const { return engine::Engine::Get().audio.IsPaused(); }
void SoundManager::SetMute(bool value) { engine::Engine::Get().audio.SetPaused(value); }

void SoundManager::PlayMusic(ClipPreset* preset) {
    engine::AudioClip* clip = preset ? preset->GetRandomClip() : nullptr;
    if (!clip) return;
    // Stored before the switch is checked, so that music requested while it is off starts once
    // SetMusicActive(true) is called.
    currentMusicClip = preset;
    if (!isMusicActive) return;
    if (musicPlayer) musicPlayer->Play(clip, musicFade, false);
    presetPlayed(*preset);
    // Only one routine may wait at a time, otherwise a leftover one would cut the new piece short.
    nextMusicRoutine.Stop();
    // The next piece starts shortly before the end of this one, or in the middle of a very short one.
    const float length = std::max(clip->GetLength() - overlap, clip->GetLength() / 2);
    // A clip of 100 seconds waits 98. One of 3 seconds waits 1.5, because half its length is more
    // than the 1 second left after the overlap. The next clip is drawn at random, so the same
    // piece can come twice in a row.
    nextMusicRoutine = engine::StartRoutine(*this, [this, length]() -> engine::Routine {
        co_await engine::RealSeconds(length);
        PlayMusic(currentMusicClip.Get());
    });
}

void SoundManager::PlayMenuMusic() {
    if (menuClip != currentMusicClip) PlayMusic(menuClip.Get());
}

void SoundManager::PlayBattleMusic() {
    ClipPreset* own = MusicOverride::Find();
    PlayMusic(own ? own : battleClip.Get());
}

void SoundManager::PlayBossMusic(std::string_view key) {
    ClipPreset* found = bossPresetsCollection ? bossPresetsCollection->GetPresetByName(key) : nullptr;
    // An unknown key leaves the current music on, even in a level with a MusicOverride, because
    // that is looked up only afterwards.
    if (!found) return;
    ClipPreset* own = MusicOverride::Find();
    PlayMusic(own ? own : found);
}

// Doesn't stop nextMusicRoutine: the battle's music continues when its next piece is due.
void SoundManager::PlayResultMusic(ClipPreset* preset) {
    if (!preset || !musicPlayer || !isMusicActive) return;
    // Looped, because no routine is started here to follow it with another piece.
    musicPlayer->Play(preset->GetRandomClip(), resultFade, true);
    presetPlayed(*preset);
}

void SoundManager::PlayUI(ClipPreset* preset) {
    if (uiSoundPlayer) uiSoundPlayer->Play(preset);
}

void SoundManager::PlayGamePlaySound(ClipPreset* preset, Priority priority) {
    // Static, so callers need no manager of their own; without an instance the sound is dropped.
    if (instance && instance->isSFXActive && instance->sfxSoundPlayer)
        instance->sfxSoundPlayer->Play(preset, priority);
}

void SoundManager::SetGamePitch(float timeScale) {
    lastTimeScale = timeScale;
    engine::Engine::Get().audio.SetParameter("PitchGameSounds", timeScale);
}

void SoundManager::OnUpdate() {
    if (sfxSoundPlayer) sfxSoundPlayer->Update();
    const float timeScale = engine::Engine::Get().time.scale;
    // The difference is measured from the last scale applied, so slow changes add up. From 1, a
    // scale of 0.85 is ignored and 0.7 is passed on.
    if (std::abs(timeScale - lastTimeScale) > 0.2f) SetGamePitch(timeScale);
}

void SoundManager::OnDeviceChanged(bool changed) {
    if (changed) {
        engine::LogInfo("Device was changed");
        engine::Engine::Get().audio.Restart();
    }
    // Applies both switches again, whether or not the device changed. If music is on, this begins
    // a new piece of the current preset.
    SetMusicActive(isMusicActive);
    SetSFXActive(isSFXActive);
}

ClipPreset* MusicOverride::Find() { return newestOverride ? newestOverride->overrideMusic.Get() : nullptr; }

// Replaces an earlier override for good: Find() doesn't go back to it when this one is destroyed.
void MusicOverride::OnCreated() { newestOverride = this; }

}  // namespace foundation
