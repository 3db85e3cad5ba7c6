#include "engine/sound/AudioClip.h"

#include <algorithm>

#include "engine/sound/SoundFile.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(AudioClip);

namespace {

constexpr int64_t longestDecoded = 12 * soundRate;

// What begins or ends within a wave would click.
void SoftenEnds(std::vector<float>& samples) {
    constexpr size_t begin = soundRate / 1000, end = soundRate / 200;
    const size_t count = samples.size() / soundChannels;
    for (size_t i = 0; i < count; ++i) {
        const float in = static_cast<float>(i) / begin, out = static_cast<float>(count - 1 - i) / end;
        for (size_t channel = 0; channel < soundChannels; ++channel)
            samples[i * soundChannels + channel] *= std::min({in, out, 1.0f});
    }
}

}  // namespace

AudioClip::AudioClip(std::shared_ptr<SoundFile> file, std::vector<float> samples)
    : file(std::move(file)), samples(std::move(samples)) {}
AudioClip::~AudioClip() = default;

float AudioClip::GetLength() const {
    const auto count = samples.empty() ? (file ? file->GetCount() : 0)
                                       : static_cast<int64_t>(samples.size() / soundChannels);
    return static_cast<float>(count) / soundRate;
}

void AudioClip::OnFieldsLoaded() {
    if (samples.empty()) {
        if (file) file->Cut(from, to);
        return;
    }
    const auto place = [this](float seconds) {
        const auto index = static_cast<size_t>(std::max(seconds, 0.0f) * soundRate) * soundChannels;
        return samples.begin() + static_cast<ptrdiff_t>(std::min(index, samples.size()));
    };
    if (to > from) samples.erase(place(to), samples.end());
    samples.erase(samples.begin(), place(from));
    for (float& sample : samples) sample = std::clamp(sample * gain, -1.0f, 1.0f);
    SoftenEnds(samples);
}

MakeAsset ReadSound(const std::string& /*name*/, std::string bytes) {
    auto file = std::make_shared<SoundFile>(std::move(bytes));
    std::vector<float> samples;
    if (file->GetCount() <= longestDecoded) SoundFile::Decoder(file).Read(file->GetCount(), samples);
    return [file = std::move(file), samples = std::move(samples)]() mutable {
        return std::make_unique<AudioClip>(std::move(file), std::move(samples));
    };
}

}  // namespace engine
