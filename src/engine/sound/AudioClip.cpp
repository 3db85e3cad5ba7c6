#include "engine/sound/AudioClip.h"

#include <algorithm>
#include <cmath>
#include <utility>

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

AudioClip::AudioClip(std::shared_ptr<SoundFile> file, std::vector<float> decoded)
    : file(std::move(file)), decoded(std::move(decoded)) {}
AudioClip::~AudioClip() = default;

float AudioClip::GetLength() const {
    const auto count = samples.empty() ? (file ? file->GetCount() : 0)
                                       : static_cast<int64_t>(samples.size() / soundChannels);
    return static_cast<float>(count) / soundRate;
}

void AudioClip::OnFieldsLoaded() {
    if (file) file->Cut(from, to);
    std::vector<float> part = std::exchange(decoded, {});
    if (part.empty()) return;
    const auto place = [&part](float seconds) {
        const auto index = static_cast<size_t>(std::max(seconds, 0.0f) * soundRate) * soundChannels;
        return part.begin() + static_cast<ptrdiff_t>(std::min(index, part.size()));
    };
    if (to > from) part.erase(place(to), part.end());
    part.erase(part.begin(), place(from));
    for (float& sample : part) sample = std::clamp(sample * gain, -1.0f, 1.0f);
    SoftenEnds(part);
    constexpr float loudest = 32767;
    samples.resize(part.size());
    std::ranges::transform(part, samples.begin(),
                           [](float sample) { return static_cast<int16_t>(std::lround(sample * loudest)); });
}

MakeAsset ReadSound(const PackedFile& packed) {
    auto file = std::make_shared<SoundFile>(packed.read);
    std::vector<float> samples;
    if (file->GetCount() <= longestDecoded) {
        SoundFile::Decoder(file).Read(file->GetCount(), samples);
        file.reset();
    }
    return [file = std::move(file), samples = std::move(samples)]() mutable {
        return std::make_unique<AudioClip>(std::move(file), std::move(samples));
    };
}

}  // namespace engine
