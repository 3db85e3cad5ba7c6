#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Asset.h"

namespace engine {

class SoundFile;

// A sound of a packed file: "sounds/Click.ogg". Short ones lie decoded in memory, music is decoded while it
// plays.
class AudioClip : public Asset {
public:
    AudioClip() = default;
    AudioClip(std::shared_ptr<SoundFile> file, std::vector<float> decoded);
    ~AudioClip() override;

    // In seconds.
    float GetLength() const;

    const std::shared_ptr<SoundFile>& GetFile() const { return file; }
    float GetGain() const { return gain; }
    // The decoded sound, two channels that take turns; empty for one that is decoded while it plays.
    const std::vector<int16_t>& GetSamples() const { return samples; }
    size_t CountBytes() const override { return samples.size() * sizeof(int16_t); }

private:
    void OnFieldsLoaded() override;

    std::shared_ptr<SoundFile> file;
    // As it was read, until it is known which part is wanted.
    std::vector<float> decoded;
    std::vector<int16_t> samples;
    // The part of the file that is played, in seconds; 0 is its end.
    float from = 0;
    float to = 0;
    float gain = 1;

    ENGINE_CLASS(AudioClip, (Asset), (from, to, gain))
};

// The format of ".ogg" and ".wav".
MakeAsset ReadSound(const PackedFile& file);

}  // namespace engine
