#pragma once

#include <string_view>

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioMixer.h"
#include "foundation/audio/MusicPlayer.h"
#include "foundation/audio/SoundPlayer.h"
#include "foundation/audio/UISoundPlayer.h"

namespace foundation {

// Plays the music that fits the moment, and holds the switches for music and sounds.
class SoundManager : public engine::Component {
public:
    // Instantiated from "Sounds/SoundManager" at the first call. Null without that template.
    static SoundManager* GetInstance();
    // Null until the manager has been created.
    static SoundManager* Instance();

    // The player's settings, which are stored. Music and sounds are on by default.
    bool MusicActive() const { return isMusicActive; }
    void SetMusicActive(bool value);
    bool SFXActive() const { return isSFXActive; }
    void SetSFXActive(bool value);
    // While muted, all music and sounds are paused, for example during an advertisement.
    bool Mute() const;
    void SetMute(bool value);

    // Plays random pieces of the preset one after another, until other music is requested.
    void PlayMusic(ClipPreset* preset);
    // Does nothing if the menu music is playing already.
    void PlayMenuMusic();
    void PlayChestMusic() { PlayMusic(chestClip.Get()); }
    void PlayPrepareBattleMusic() { PlayMusic(prepareBattleClip.Get()); }
    // These two prefer the music of the level's MusicOverride, if there is one.
    void PlayBattleMusic();
    void PlayBossMusic(std::string_view key);
    void PlayGameWinMusic() { PlayResultMusic(gameWinMusicClip.Get()); }
    void PlayGameLoseMusic() { PlayResultMusic(gameLoseMusicClip.Get()); }

    void PlayIntro() { PlayUI(introClip.Get()); }
    void PlayGameStarted() { PlayUI(gameStartedClip.Get()); }
    void PlayGameWinEntry() { PlayUI(gameWinEntryClip.Get()); }
    void PlayGameLoseEntry() { PlayUI(gameLoseEntryClip.Get()); }
    void PlayUI(ClipPreset* preset);
    static void PlayGamePlaySound(ClipPreset* preset, Priority priority);

    void OnCreated() override;
    void OnUpdate() override;

private:
    void PlayResultMusic(ClipPreset* preset);
    void OnDeviceChanged(bool changed);
    void SetGamePitch(float timeScale);

    engine::Ref<UISoundPlayer> uiSoundPlayer;
    engine::Ref<MusicPlayer> musicPlayer;
    engine::Ref<SoundPlayer> sfxSoundPlayer;
    engine::Ref<engine::AudioMixer> audioMixer;
    engine::Ref<ClipPreset> introClip, menuClip, battleClip, chestClip, prepareBattleClip, gameStartedClip;
    engine::Ref<ClipPreset> gameWinEntryClip, gameWinMusicClip, gameLoseEntryClip, gameLoseMusicClip;
    engine::Ref<PresetsCollection> bossPresetsCollection;
    bool isMusicActive = true;
    bool isSFXActive = true;
    engine::Routine nextMusicRoutine;
    float lastTimeScale = 1;
    engine::Ref<ClipPreset> currentMusicClip;

    ENGINE_CLASS(SoundManager, (engine::Component),
                 (uiSoundPlayer, musicPlayer, sfxSoundPlayer, audioMixer, introClip, menuClip, battleClip,
                  chestClip, prepareBattleClip, gameStartedClip, gameWinEntryClip, gameWinMusicClip,
                  gameLoseEntryClip, gameLoseMusicClip, bossPresetsCollection))
};

// Gives a level music of its own.
class MusicOverride : public engine::Component {
public:
    // The music of the newest MusicOverride, or null if that has been destroyed.
    static ClipPreset* Find();

    void OnCreated() override;

private:
    engine::Ref<ClipPreset> overrideMusic;

    ENGINE_CLASS(MusicOverride, (engine::Component), (overrideMusic))
};

}  // namespace foundation
