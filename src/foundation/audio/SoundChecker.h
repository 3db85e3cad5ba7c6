#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/audio/ClipPreset.h"

namespace foundation {

// Limits how many sounds play at the same time, and how many copies of the same clip.
class SoundChecker {
public:
    SoundChecker(int maxSounds, int maxIdenticalSounds)
        : maxSounds(maxSounds), maxIdenticalSounds(maxIdenticalSounds) {}

    // Returns the clip to play, or null if a limit is reached.
    engine::AudioClip* CheckSound(ClipPreset* preset);
    // Called every frame. It measures game time, because sounds don't end while the game is paused.
    void Update();

private:
    struct CustomAudioClip {
        std::string name;
        float timeline;  // seconds until the sound ends
    };

    std::vector<CustomAudioClip> data;
    std::map<std::string, int> dictionary;
    int maxSounds;
    int maxIdenticalSounds;
};

}  // namespace foundation
