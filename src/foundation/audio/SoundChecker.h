#pragma once

#include <map>
#include <string>
#include <vector>

#include "foundation/audio/ClipPreset.h"

namespace foundation {

// Limits how many sounds, and how many copies of one, count as playing.
class SoundChecker {
public:
    SoundChecker(int maxSounds, int maxIdenticalSounds)
        : maxSounds(maxSounds), maxIdenticalSounds(maxIdenticalSounds) {}

    // The clip to play, or none when there are too many.
    engine::AudioClip* CheckSound(ClipPreset* preset);
    // Every frame, with the game's time: nothing ends while it stands still.
    void Update();

private:
    struct CustomAudioClip {
        std::string name;
        float timeline;  // seconds left
    };

    std::vector<CustomAudioClip> data;
    std::map<std::string, int> dictionary;
    int maxSounds;
    int maxIdenticalSounds;
};

}  // namespace foundation
