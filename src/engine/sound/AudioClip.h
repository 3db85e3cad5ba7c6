#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "engine/resources/Asset.h"

namespace engine {

class SoundFile;

// A sound of a packed file: "sounds/Click.ogg". Short ones are decoded when they are first wanted, on another
// thread, and stay in memory. Music is decoded while it plays.
class AudioClip : public Asset {
public:
    AudioClip() = default;
    explicit AudioClip(std::function<std::string()> read);
    ~AudioClip() override;

    // In seconds.
    float GetLength() const;

    const std::shared_ptr<SoundFile>& GetFile() const { return file; }
    float GetGain() const { return gain; }
    bool IsMusic() const;
    // Of a short one: begins to decode it, unless that has happened, and tells whether it is done.
    bool IsDecoded();
    // The decoded sound, two channels that take turns. Waits until it is there.
    const std::vector<int16_t>& GetSamples();
    size_t CountBytes() const override { return samples.size() * sizeof(int16_t); }

private:
    void OnFieldsLoaded() override;

    std::function<std::string()> read;
    std::shared_ptr<SoundFile> file;
    std::future<std::vector<int16_t>> decoding;
    std::vector<int16_t> samples;
    // The part of the file that is played, in seconds; 0 is its end, which is looked for then.
    float from = 0;
    float to = 0;
    float gain = 1;

    ENGINE_CLASS(AudioClip, (Asset), (from, to, gain))
};

// The format of ".ogg" and ".wav".
MakeAsset ReadSound(const PackedFile& file);

}  // namespace engine
