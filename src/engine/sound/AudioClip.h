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

// A sound from a file such as "sounds/Click.ogg". Short sounds are decoded on another thread when they
// are first needed, and stay in memory. Music is decoded while it plays.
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
    // Whether a short sound is decoded. The first call starts the decoding.
    bool IsDecoded();
    // The decoded samples, with two interleaved channels. Waits until they are ready.
    const std::vector<int16_t>& GetSamples();
    size_t CountBytes() const override { return samples.size() * sizeof(int16_t); }

private:
    void OnFieldsLoaded() override;

    std::function<std::string()> read;
    std::shared_ptr<SoundFile> file;
    std::future<std::vector<int16_t>> decoding;
    std::vector<int16_t> samples;
    // The part of the file that is played, in seconds. A "to" of 0 means the end of the file.
    float from = 0;
    float to = 0;
    float gain = 1;

    ENGINE_CLASS(AudioClip, (Asset), (from, to, gain))
};

// The format for ".ogg" and ".wav" files.
MakeAsset ReadSound(const PackedFile& file);

}  // namespace engine
