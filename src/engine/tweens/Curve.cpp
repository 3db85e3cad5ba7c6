/*
 * Reads keys from lists of numbers and evaluates the curve by cubic Hermite interpolation between
 * the two keys around a time.
 */
#include "engine/tweens/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/types/DataReader.h"

namespace engine {

void Curve::Key::ReadData(const Data& data, DataReader&) {
    const auto& numbers = data.items;
    if (data.kind != Data::Kind::List || numbers.size() < 2 || numbers.size() > 4 ||
        !std::ranges::all_of(numbers, &Data::IsNumber))
        FailKind(data, "a list of time, value and tangents");
    const auto read = [&numbers](size_t i) { return static_cast<float>(numbers[i].real); };
    time = read(0);
    value = read(1);
    inTangent = numbers.size() > 2 ? read(2) : 0;
    // With three numbers, the last is also the third, so both tangents get the same value.
    outTangent = numbers.size() > 2 ? read(numbers.size() - 1) : 0;
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Finds the first key strictly later than the time. Of keys at equal times the last one
    // counts, and the length below can't be zero.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    const Key& a = *(next - 1);
    const Key& b = *next;
    if (std::isinf(a.outTangent) || std::isinf(b.inTangent)) return a.value;
    const float length = b.time - a.time;
    const float t = (time - a.time) / length;
    const float rest = 1 - t;
    // Multiplying by the length turns slopes per unit of time into slopes over the segment.
    return rest * rest * ((1 + 2 * t) * a.value + t * length * a.outTangent) +
           t * t * ((3 - 2 * t) * b.value - rest * length * b.inTangent);
}

}  // namespace engine
