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
    // Made from "Sounds/SoundManager" at the first call; none without that template.
    static SoundManager* GetInstance();
    // None as long as nobody made it.
    static SoundManager* Instance();

    // Stored, and on unless the player says otherwise.
    bool MusicActive() const { return isMusicActive; }
    void SetMusicActive(bool value);
    bool SFXActive() const { return isSFXActive; }
    void SetSFXActive(bool value);
    // Everything stands still, as during an advertisement.
    bool Mute() const;
    void SetMute(bool value);

    // One piece after the other, in any order, until other music is asked for.
    void PlayMusic(ClipPreset* preset);
    // Nothing changes when it is playing.
    void PlayMenuMusic();
    void PlayChestMusic() { PlayMusic(chestClip.Get()); }
    void PlayPrepareBattleMusic() { PlayMusic(prepareBattleClip.Get()); }
    // The level's own music, if it has some.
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
    // That of the newest one that still exists.
    static ClipPreset* Find();

    void OnCreated() override;

private:
    engine::Ref<ClipPreset> overrideMusic;

    ENGINE_CLASS(MusicOverride, (engine::Component), (overrideMusic))
};

}  // namespace foundation
