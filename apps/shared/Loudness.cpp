/*
 * Cuts a recording into stretches of one second, measures the mean power of each in decibels, and
 * keeps the median and the maximum of those above a threshold, along with a count of clipped
 * seconds.
 */
#include "Loudness.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/sound/SoundFile.h"

Loudness MeasureLoudness(std::span<const float> heard) {
    constexpr int few = 20;
    constexpr double silence = -60;
    Loudness loudness;
    std::vector<double> levels;
    while (!heard.empty()) {
        const auto second =
            heard.first(std::min<size_t>(engine::soundRate * engine::soundChannels, heard.size()));
        heard = heard.subspan(second.size());
        double power = 0;
        for (const float sample : second) power += static_cast<double>(sample) * sample;
        // Silence has power 0, whose logarithm is minus infinity, and so fails the test below.
        const double level = 10 * std::log10(power / static_cast<double>(second.size()));
        if (level > silence) levels.push_back(level);
        loudness.cutOffSeconds +=
            std::ranges::count_if(second, [](float sample) { return std::abs(sample) >= 1; }) > few;
    }
    // Without this, an empty or silent recording would leave no median to read.
    if (levels.empty()) levels.push_back(silence);
    std::ranges::sort(levels);
    loudness.usual = levels[levels.size() / 2];
    loudness.loudest = levels.back();
    return loudness;
}

void Loudness::Print() const {
    fmt::print("{{\"usualLoudness\":{:.1f},\"loudestSecond\":{:.1f},\"cutOffSeconds\":{}}}\n", usual, loudest,
               cutOffSeconds);
}
