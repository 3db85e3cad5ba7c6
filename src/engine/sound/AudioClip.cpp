/*
 * Turns a packed sound into samples that are ready to mix. Loading the fields creates the
 * SoundFile for the chosen part. A short sound is then decoded by std::async, and GetSamples()
 * moves the result from the future into the clip. IsDecoded() and GetSamples() change these
 * members without a lock, so they belong on one thread.
 */
#include "engine/sound/AudioClip.h"

#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/sound/SoundFile.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AudioClip);

namespace {

// Counted per channel: 4 * 44100 = 176400, which is four seconds. A sound of exactly this length
// still counts as short.
constexpr int64_t longestDecoded = 4 * soundRate;

// Fades the first and last milliseconds, because a sound that is cut within a wave would click.
void SoftenEnds(std::vector<float>& samples) {
    // 44 and 220 samples, so about 1 ms at the start and 5 ms at the end. In a long sound, sample
    // 11 is scaled by 11 / 44 = 0.25.
    constexpr size_t begin = soundRate / 1000, end = soundRate / 200;
    const size_t count = samples.size() / soundChannels;
    for (size_t i = 0; i < count; ++i) {
        const float in = static_cast<float>(i) / begin, out = static_cast<float>(count - 1 - i) / end;
        for (size_t channel = 0; channel < soundChannels; ++channel)
            samples[i * soundChannels + channel] *= std::min({in, out, 1.0f});
    }
}

std::vector<int16_t> Decode(const std::shared_ptr<const SoundFile>& file, float gain) {
    std::vector<float> heard;
    SoundFile::Decoder(file).Read(file->GetCount(), heard);
    for (float& sample : heard) sample = std::clamp(sample * gain, -1.0f, 1.0f);
    SoftenEnds(heard);
    constexpr float loudest = 32767;
    std::vector<int16_t> samples(heard.size());
    std::ranges::transform(heard, samples.begin(),
                           [](float sample) { return static_cast<int16_t>(std::lround(sample * loudest)); });
    return samples;
}

}  // namespace

AudioClip::AudioClip(std::function<std::string()> read) : read(std::move(read)) {}
AudioClip::~AudioClip() = default;

void AudioClip::OnFieldsLoaded() {
    if (read) file = std::make_shared<SoundFile>(read, from, to);
}

float AudioClip::GetLength() const { return file ? static_cast<float>(file->GetCount()) / soundRate : 0; }
bool AudioClip::IsMusic() const { return file && file->GetCount() > longestDecoded; }

bool AudioClip::IsDecoded() {
    if (!file || !samples.empty()) return true;
    if (!decoding.valid()) decoding = std::async(std::launch::async, &Decode, file, gain);
    return decoding.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

const std::vector<int16_t>& AudioClip::GetSamples() {
    // IsDecoded() is called to start the decoding if needed. get() then blocks until the result is
    // there and leaves the future invalid, so a result is fetched once.
    if (IsDecoded(); decoding.valid())
        base::Guard([this] { samples = decoding.get(); },
                    [this](const char* error) {
                        LogError(fmt::format("{} can't be decoded: {}", GetName(), error));
                        // Without the file, IsDecoded() returns true from now on, so a broken
                        // sound isn't decoded again.
                        file.reset();
                    });
    return samples;
}

MakeAsset ReadSound(const PackedFile& packed) {
    return [read = packed.read] { return std::make_unique<AudioClip>(read); };
}

}  // namespace engine
