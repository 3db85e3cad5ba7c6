/*
 * Runs the sound manager on generated tones and watches which presets start and what the mixer's
 * values become. The fixture registers presets as JSON text under the names by which they refer to
 * each other, then fills the container that supplies the game events. The first GetInstance in a
 * test builds the manager from these presets, so all of it must be in place by then. After that,
 * tests ask for music or sounds, let time pass with Wait, and compare the list of started presets,
 * the track volumes or the mixer parameters.
 */
#include "foundation/audio/SoundManager.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/Audio.h"
#include "engine/sound/SoundFile.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"

namespace foundation {
namespace {

// A SoundManager whose presets play plain tones.
struct SoundManagerTest : testing::Test {
    SoundManagerTest() {
        OpenPreferences(":memory:");
        container->RegisterSingleton(events);
        ObjectExtensions::SetActive(container);
        // The long tone leaves room for the next piece of music to start before it ends; the short
        // one is over within the waits of the battle test.
        Tone("Long", 12);
        Tone("Short", 0.4f);
        Add("Sounds/UIAudioSource", R"({ "AudioSource": { "playsWhenEnabled": false } })");
        // Tests can read just the values exposed under "parameters", such as MusicVolume for the
        // volume of the Music group.
        Add("Mixer",
            R"({ "AudioMixer": { "groups": { "Music": {}, "Sounds": { "children": { "Battle": {} } } },
            "parameters": { "MusicVolume": "Music.volume", "SoundsVolume": "Sounds.volume",
                            "PitchGameSounds": "Battle.pitch" } } })");
        Add("Player", R"({ "MusicPlayer": { "soundMixer": "Mixer/Music" } })");
        // One copy of a sound at a time is the limit that the battle test runs into. The muffle
        // mixer is the music's, so battle sounds turn the music down.
        Add("Battle", R"({ "SoundPlayer": { "soundMixer": "Mixer/Battle", "muffleMixer": "Mixer/Music",
            "maxSounds": 3, "dublicates": 1 } })");
        Add("UI", R"({ "UISoundPlayer": { "soundMixer": "Mixer/Sounds" } })");
        Add("Menu", R"({ "ClipPreset": { "clips": ["Long.wav"] } })");
        Add("War", R"({ "ClipPreset": { "clips": ["Long.wav"] } })");
        Add("Hit", R"({ "ClipPreset": { "clips": ["Short.wav"] } })");
        // Menu and win music share a preset, so both would show up as "Menu " in the list.
        Add("Sounds/SoundManager", R"({ "SoundManager": { "audioMixer": "Mixer", "musicPlayer": "Player",
            "sfxSoundPlayer": "Battle", "uiSoundPlayer": "UI", "menuClip": "Menu", "battleClip": "War", "gameWinMusicClip": "Menu" } })");
        presetPlayed.Add(nullptr, [this](const ClipPreset& preset) { played += preset.GetName() + ' '; });
    }
    // The listener on presetPlayed holds this fixture and the active container outlives it, so
    // both are released here, before the next test sets up its own.
    ~SoundManagerTest() override {
        presetPlayed.Clear();
        ObjectExtensions::SetActive(nullptr);
    }

    void Add(const std::string& name, std::string bytes) {
        // The loader keeps the bytes and returns a copy, so a resource can be loaded more than
        // once.
        engine.resources.Add(name, [bytes = std::move(bytes)] { return bytes; });
    }
    void Tone(const std::string& name, float seconds) {
        // The count is cut to whole frames before it is doubled, so it is always even, with two
        // samples for each frame.
        std::vector<float> samples(static_cast<size_t>(seconds * engine::soundRate) * 2);
        for (size_t i = 0; i < samples.size(); ++i)
            samples[i] = 0.5f * std::sin(static_cast<float>(i) * 0.03f);
        // One path serves all tones, because the bytes are read back into memory before the next
        // tone overwrites the file.
        const std::string path = testing::TempDir() + "/zelvan-foundation.wav";
        engine::SaveWav(path, samples);
        Add(name + ".wav", base::ReadFile(path));
    }
    ClipPreset* Preset(const char* name) { return engine.resources.Load<ClipPreset>(name); }
    void Wait(float seconds) {
        // The small tolerance keeps rounding from adding a step: 0.3 s takes six steps of 0.05 s,
        // even if their sum falls just short of 0.3.
        for (float passed = 0; passed < seconds - 1e-3f; passed += 0.05f) engine.Step(0.05f);
    }
    float MusicVolume() { return engine.audio.GetParameter("MusicVolume"); }

    engine::Engine engine;
    std::shared_ptr<IoCContainer> container = std::make_shared<IoCContainer>();
    GlobalEvents events;
    std::string played;
};

TEST_F(SoundManagerTest, EachSituationHasAnEndlessChainOfMusic) {
    SoundManager& manager = *SoundManager::GetInstance();
    EXPECT_EQ(SoundManager::GetInstance(), &manager);
    EXPECT_EQ(GetPreferences().GetInt("MusicActive"), 1);
    manager.PlayMenuMusic();
    // Asking again for the music that is already playing starts nothing new.
    manager.PlayMenuMusic();
    EXPECT_EQ(played, "Menu ");
    Wait(9.9f);
    EXPECT_EQ(played, "Menu ");
    // By now 10.2 s have passed. The next piece has begun although the 12 s tone isn't over, so
    // the two overlap.
    Wait(0.3f);
    EXPECT_EQ(played, "Menu Menu ");
    // While music is off, the manager remembers which music would be playing.
    manager.SetMusicActive(false);
    played.clear();
    manager.PlayBattleMusic();
    manager.PlayGameWinMusic();
    Wait(12);
    EXPECT_EQ(played, "");
    manager.SetMusicActive(true);
    // Battle music comes back, not the win music asked for after it: the win music doesn't replace
    // what the manager remembers.
    EXPECT_EQ(played, "War ");
    EXPECT_EQ(GetPreferences().GetInt("MusicActive"), 1);
}

TEST_F(SoundManagerTest, MusicThatHasJustBegunFadesOutFromItsVolume) {
    SoundManager& manager = *SoundManager::GetInstance();
    // Either track may be the one that has just begun.
    for (int changes = 1; changes < 3; ++changes) {
        for (int i = 0; i < changes; ++i) {
            manager.PlayMusic(Preset("Menu"));
            Wait(5);
        }
        manager.PlayMusic(Preset("War"));
        // War has had just 0.3 s to fade in when Menu replaces it. Both tracks must therefore
        // still be quiet 0.1 s later; a fade-out that began at full volume would be heard as a
        // jump.
        Wait(0.3f);
        manager.PlayMusic(Preset("Menu"));
        Wait(0.1f);
        for (const auto& object : manager.GetSceneObject().GetScene()->GetRoots()) {
            if (!object->name.starts_with("Music")) continue;
            const auto* const track = object->FindComponent<engine::AudioSource>();
            EXPECT_TRUE(track->IsPlaying());
            EXPECT_LT(track->GetVolume(), 0.3f);
        }
    }
}

TEST_F(SoundManagerTest, BattleSoundsAreLimitedAndLowerTheMusic) {
    SoundManager::GetInstance();
    Wait(0.1f);
    // Three equal sounds of low priority give one start, as one copy is allowed. High priority
    // gets past that limit.
    for (int i = 0; i < 3; ++i) SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::LOW_PRIORITY);
    EXPECT_EQ(played, "Hit ");
    SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::HIGH_PRIORITY);
    EXPECT_EQ(played, "Hit Hit ");
    // The 0.4 s tones are still sounding here, so the music is held at -5. After another 0.5 s
    // they are over and it is back at 0.
    Wait(0.3f);
    EXPECT_FLOAT_EQ(MusicVolume(), -5);
    Wait(0.5f);
    EXPECT_FLOAT_EQ(MusicVolume(), 0);
    SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::LOW_PRIORITY);
    EXPECT_EQ(played, "Hit Hit Hit ");

    SoundManager::Instance()->SetSFXActive(false);
    // Even the priority ALWAYS doesn't get past the switch for sound effects.
    SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::ALWAYS);
    EXPECT_EQ(played, "Hit Hit Hit ");
    EXPECT_FLOAT_EQ(engine.audio.GetParameter("SoundsVolume"), -80);
}

TEST_F(SoundManagerTest, FollowsTheBattle) {
    SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::ALWAYS);  // while there is no manager yet
    const SoundManager& manager = *SoundManager::GetInstance();
    SoundManager::PlayGamePlaySound(Preset("Hit"), Priority::ALWAYS);
    const engine::AudioSource* source = nullptr;
    for (const auto& object : manager.GetSceneObject().GetScene()->GetRoots())
        if (object->name == "Battle") source = object->FindComponent<engine::AudioSource>();
    // Stops the test here if no source was found, as the lines below read through the pointer.
    ASSERT_TRUE(source);
    events.GameComplete();
    Wait(0.5f);
    EXPECT_FLOAT_EQ(source->GetVolume(), 0.3f);
    // No step follows, so the volume has to return to 1 at once, unlike the fade down to 0.3.
    events.gameCreated();
    EXPECT_FLOAT_EQ(source->GetVolume(), 1);

    // A time scale slightly above 1 leaves the pitch alone, while a scale of 2 is followed in
    // full.
    engine.time.scale = 1.1f;
    Wait(0.1f);
    EXPECT_FLOAT_EQ(engine.audio.GetParameter("PitchGameSounds"), 1);
    engine.time.scale = 2;
    Wait(0.1f);
    EXPECT_FLOAT_EQ(engine.audio.GetParameter("PitchGameSounds"), 2);
}

}  // namespace
}  // namespace foundation
