#include "Strength.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace characters {
namespace {

constexpr int levelCount = 35;
// Up to this level each level multiplies a strength by firstFactor. After that the factor falls evenly, to
// lastFactor at the last level.
constexpr int steadyLevels = 14;
constexpr double firstFactor = 1.1485;
constexpr double lastFactor = 1.0514;

double Factor(int level) {
    const int slower = std::max(level - steadyLevels, 0);
    return firstFactor + (lastFactor - firstFactor) * slower / (levelCount - 1 - steadyLevels);
}

double KeepThreeDigits(double number) {
    double unit = 1;
    while (number >= 1000 * unit) unit *= 10;
    while (number < 100 * unit) unit /= 10;
    // Rounding errors may have made a whole number slightly too small.
    return std::floor(number / unit + 1e-6) * unit;
}

}  // namespace

std::vector<std::string> StrengthByLevel(double start) {
    std::vector<std::string> texts;
    double strength = start;
    for (int level = 0; level < levelCount; level++) {
        if (level > 0) strength *= Factor(level);
        texts.push_back(LevelText(KeepThreeDigits(strength)));
    }
    return texts;
}

std::string LevelText(double number) {
    std::string text = fmt::format("{:.12g}", number);
    std::ranges::replace(text, '.', ',');
    return text;
}

}  // namespace characters
