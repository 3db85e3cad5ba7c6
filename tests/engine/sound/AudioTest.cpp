/*
 * Plays generated tones through the engine's audio and judges them by the recorded output instead
 * of by ear. The fixture offers the tones and a mixer as resources and has the engine write its
 * output to a vector, from which Hear returns the loudest sample of a stretch of time. Since time
 * passes only in steps of the engine, the tests can add up how long each sound has played. They
 * cover pauses, groups, simultaneous starts, long music, fades and parts of files.
 */
#include "engine/sound/Audio.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundFile.h"
#include "engine/tweens/Shortcuts.h"

namespace engine {
namespace {

// Returns the bytes of a sound file with a tone.
std::string MakeTone(float seconds, float pitch = 440) {
    // Both channels get the same sine with a peak of 0.5, the level that the tests expect from one
    // sound. The file is overwritten by each call and read back at once.
    std::vector<float> samples;
    for (int i = 0; i < static_cast<int>(seconds * soundRate); ++i)
        for (int channel = 0; channel < soundChannels; ++channel)
            samples.push_back(0.5f * std::sin(static_cast<float>(i) * pitch * 6.2831853f / soundRate));
    const std::string path = testing::TempDir() + "/zelvan-tone.wav";
    SaveWav(path, samples);
    return base::ReadFile(path);
}

struct AudioTest : testing::Test {
    AudioTest() {
        Add("Short.wav", MakeTone(1));
        Add("Long.wav", MakeTone(14));
        Add("Mixer",
            R"({ "AudioMixer": { "groups": { "Music": {}, "Sounds": { "children": { "Battle": {} } } },
            "parameters": { "SoundsVolume": "Sounds.volume", "Pitch": "Battle.pitch" } } })");
        engine.audio.mixer = engine.resources.Load<AudioMixer>("Mixer");
        engine.audio.recording = &heard;
        source = &SceneObject::Create("Source").AddComponent<AudioSource>();
        source->output = engine.resources.Load<AudioGroup>("Mixer/Battle");
    }
    void Add(const std::string& name, std::string bytes) {
        // The function owns the bytes and returns a copy, so a resource can be read more than
        // once.
        engine.resources.Add(name, [bytes = std::move(bytes)] { return bytes; });
    }
    AudioClip* Find(const char* name) { return engine.resources.Load<AudioClip>(name); }

    // Runs for some seconds and returns the loudest sample.
    float Hear(float seconds) {
        heard.clear();
        // The small allowance keeps rounding from adding a step: 0.1 s are two steps of 0.05 s.
        for (float passed = 0; passed < seconds - 1e-3f; passed += 0.05f) engine.Step(0.05f);
        return heard.empty()
                   ? 0
                   : std::abs(*std::ranges::max_element(heard, {}, [](float s) { return std::abs(s); }));
    }

    // Declared before the engine so that it is destroyed after it, because the engine holds a
    // pointer to it.
    std::vector<float> heard;
    Engine engine;
    AudioSource* source;
};

TEST_F(AudioTest, PlaysOverEachOtherAndStandsStillWhilePaused) {
    EXPECT_FLOAT_EQ(Find("Short.wav")->GetLength(), 1);
    source->PlayOnce(Find("Short.wav"));
    EXPECT_NEAR(Hear(0.5f), 0.5f, 0.02f);
    source->PlayOnce(Find("Short.wav"));
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    Hear(0.05f);  // newer versions of OpenAL fade out a paused sound
    EXPECT_EQ(Hear(2), 0);
    // Without the pause, the first sound has played for 0.5 s and the second for none. After 0.9 s
    // more the first is over and the second has 0.1 s left, which the next 0.2 s use up.
    source->Resume();
    EXPECT_GT(Hear(0.45f), 0.3f);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_GT(Hear(0.45f), 0.3f);
    Hear(0.2f);
    EXPECT_FALSE(source->IsPlaying()) << "3.5 s after the start";
    EXPECT_EQ(Hear(0.1f), 0);
}

TEST(SoundFileTest, RefusesRatesThatNobodyRecords) {
    std::string tone = MakeTone(0.1f);
    // Captures the tone by reference, so each SoundFile sees the header as last edited.
    const auto read = [&] { return tone; };
    EXPECT_GT(SoundFile(read).GetCount(), 0);
    constexpr size_t rate = 24;  // where the header has the sample rate, little-endian
    // The length is given because the bytes contain zeros, at which a plain literal would end.
    tone.replace(rate, 4, std::string("\x00\xEE\x02\x00", 4));
    EXPECT_GT(SoundFile(read).GetCount(), 0) << "192 kHz";
    // Setting the highest byte raises the rate to more than a billion.
    tone[rate + 3] = '\x40';
    EXPECT_THROW(SoundFile{read}, std::runtime_error);
}

TEST_F(AudioTest, GroupsFollowAtOnce) {
    source->SetClip(Find("Short.wav"));
    source->loop = true;
    source->Play();
    EXPECT_GT(Hear(0.1f), 0.4f);
    // The source plays into Battle, which is below Sounds, so the parent's volume must reach it.
    EXPECT_TRUE(engine.audio.SetParameter("SoundsVolume", -80));
    EXPECT_LT(Hear(0.1f), 0.51f);  // the mixer fades quickly, to avoid clicks
    EXPECT_EQ(Hear(0.1f), 0);
    engine.audio.SetParameter("SoundsVolume", 0);
    EXPECT_GT(Hear(0.05f), 0.2f);
    // A name that the mixer doesn't have is refused and changes nothing.
    EXPECT_FALSE(engine.audio.SetParameter("SoundVolume", -80));
    EXPECT_EQ(engine.audio.GetParameter("SoundsVolume"), 0);

    engine.audio.SetPaused(true);
    Hear(0.1f);
    EXPECT_EQ(Hear(0.1f), 0);
    engine.audio.SetPaused(false);
    EXPECT_GT(Hear(0.1f), 0.4f);
    source->GetSceneObject().SetActive(false);
    Hear(0.1f);
    EXPECT_EQ(Hear(0.1f), 0);
}

TEST_F(AudioTest, NothingIsHeardWhileTheProgramIsPutAside) {
    source->PlayOnce(Find("Short.wav"));
    EXPECT_GT(Hear(0.1f), 0.4f);
    engine.SetPaused(true);
    Hear(0.1f);
    source->PlayOnce(Find("Short.wav"));
    EXPECT_EQ(Hear(2), 0);
    engine.SetPaused(false);
    EXPECT_GT(Hear(0.1f), 0.4f);
    Hear(0.85f);
    // The first sound ended 0.9 s after the pause. Had the second one waited for the end of the
    // pause, it would still be heard here, up to 1 s after it.
    EXPECT_EQ(Hear(0.05f), 0) << "The second sound is played late";
}

TEST_F(AudioTest, WhatBeginsTogetherIsNoLouder) {
    AudioSource& other = SceneObject::Create("Other").AddComponent<AudioSource>();
    for (int i = 0; i < 20; ++i) (i % 2 == 0 ? *source : other).PlayOnce(Find("Short.wav"));
    // Twenty tones of 0.5 would add up to 10, but starts of one clip in the same frame count as
    // one, even from two sources. The later start does add to it.
    EXPECT_NEAR(Hear(0.5f), 0.5f, 0.02f);
    other.PlayOnce(Find("Short.wav"));
    EXPECT_GT(Hear(0.5f), 0.6f);
}

TEST_F(AudioTest, MusicHasNoGapsAndIsTheSameEachTime) {
    std::vector<float> first;
    for (int run = 0; run < 2; ++run) {
        source->SetClip(Find("Long.wav"));
        source->Play();
        heard.clear();
        engine.Step(0.3f);
        engine.Step(2);  // a long frame, as when a scene loads
        engine.Step(0.1f);
        int silent = 0, longest = 0;
        // Counts quiet samples in a row and starts again at each audible one. A sine passes
        // through 0 only briefly, so a long run means a gap.
        for (const float sample : heard)
            longest = std::max(longest, silent = std::abs(sample) < 1e-4f ? silent + 1 : 0);
        EXPECT_LT(longest, 20);
        source->Stop();
        if (run == 0) first = heard;
        Hear(0.2f);
    }
    source->Play();
    heard.clear();
    engine.Step(0.3f);
    engine.Step(2);
    engine.Step(0.1f);
    EXPECT_EQ(heard.size(), first.size());
    // The first 2000 samples are left out. The length is taken from heard, so both recordings must
    // be equally long.
    EXPECT_TRUE(std::equal(heard.begin() + 2000, heard.end(), first.begin() + 2000));

    source->loop = true;
    source->Play();
    Hear(14);
    EXPECT_GT(Hear(0.2f), 0.4f) << "the music repeats";
}

TEST_F(AudioTest, AFadeOfTheVolumeEndsWithItsCallback) {
    bool isOver = false;
    // Complete goes to the end at once: volume and callback are checked without a frame in
    // between.
    TweenVolume(source, 0, 0.5f).OnComplete(source, [&] { isOver = true; }).Complete();
    EXPECT_EQ(source->GetVolume(), 0);
    EXPECT_TRUE(isOver);
}

TEST_F(AudioTest, ReadsAPartOfAFileAndRefusesWhatIsNoSound) {
    Add("Part.wav", MakeTone(1));
    Add("Part.wav.json", R"({ "from": 0.25, "to": 0.5, "gain": 0.5 })");
    EXPECT_NEAR(Find("Part.wav")->GetLength(), 0.25f, 1e-3f);
    source->PlayOnce(Find("Part.wav"));
    // The gain of 0.5 halves the tone's 0.5.
    EXPECT_NEAR(Hear(0.2f), 0.25f, 0.02f);
    // Silence at first, as music often begins.
    std::string late = MakeTone(14);
    // Skips the 44 bytes of the header and clears 10 s at 4 bytes for each step of the sample
    // rate. If playing began there and not at "from", the first 0.3 s would be silent.
    std::fill(late.begin() + 44, late.begin() + 44 + 10 * soundRate * 4, '\0');
    Add("Late.wav", std::move(late));
    Add("Late.wav.json", R"({ "from": 10, "to": 13.5 })");
    EXPECT_NEAR(Find("Late.wav")->GetLength(), 3.5f, 1e-3f);
    Hear(0.1f);
    source->PlayOnce(Find("Late.wav"));
    EXPECT_GT(Hear(0.3f), 0.4f);
    // After 3.3 s the part of 3.5 s is still playing, and after 3.7 s it is over, although the
    // file goes on to 14 s.
    Hear(3);
    EXPECT_TRUE(source->IsPlaying());
    Hear(0.4f);
    EXPECT_FALSE(source->IsPlaying());
    Add("Bad.ogg", "no sound");
    EXPECT_EQ(Find("Bad.ogg"), nullptr);
}

}  // namespace
}  // namespace engine
