#pragma once

#include <memory>
#include <string>

#include "engine/resources/Asset.h"
#include "engine/routines/Routine.h"
#include "engine/sound/AudioMixer.h"
#include "engine/sound/AudioSource.h"
#include "engine/tweens/Tween.h"
#include "foundation/audio/SoundChecker.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"

namespace foundation {

enum class Priority { LOW_PRIORITY, HIGH_PRIORITY, ALWAYS };
BOOST_DESCRIBE_ENUM(Priority, LOW_PRIORITY, HIGH_PRIORITY, ALWAYS)

// The sounds of battles. While they play, the music is quieter.
class SoundPlayer : public engine::Asset {
public:
    // Called by SoundManager before the first sound.
    void Initialize();
    void Play(ClipPreset* preset, Priority priority);
    // Called every frame.
    void Update();

    // Fades the sounds out at the end of a battle. The volume stays low until StopSounds().
    void MuteSounds();
    void StopSounds();
    void PauseStateSound(bool paused);

    bool active = true;

protected:
    void OnLoaded() override { Listen(); }

private:
    void Listen();
    void PrepareSource();
    SoundChecker& GetSoundChecker(Priority priority);
    // Fades the music to this volume in dB, by 40 dB per second.
    void MoveMusic(float level);

    std::shared_ptr<GlobalEvents> globalEvents;
    int maxSounds = 16;
    int dublicates = 3;
    engine::Ref<engine::AudioGroup> soundMixer;
    engine::Ref<engine::AudioGroup> muffleMixer;
    bool enableLimit = true;
    SoundChecker lowPriorityCollection{0, 0};
    SoundChecker highPriorityCollection{0, 0};
    engine::Ref<engine::AudioSource> audioSource;
    engine::Routine animation;
    bool state = false;  // true while the music is turned down
    std::string keyMixer;
    engine::Tween muteTweener;

    INJECTED(globalEvents)
    ENGINE_CLASS(SoundPlayer, (engine::Asset),
                 (maxSounds, dublicates, soundMixer, muffleMixer, enableLimit, active))
};

}  // namespace foundation
