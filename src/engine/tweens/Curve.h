#pragma once

#include <boost/describe/class.hpp>
#include <vector>

namespace engine {

struct Data;
class DataReader;

// A smooth line through keys; before the first and after the last it stays level.
struct Curve {
    // Tangents are slopes. An infinite one holds the value of the key before until the next key.
    struct Key {
        float time = 0;
        float value = 0;
        float inTangent = 0;
        float outTangent = 0;

        bool operator==(const Key&) const = default;
        // [time, value], with one tangent for both sides or with both behind them.
        void ReadData(const Data& data, DataReader& reader);
    };

    std::vector<Key> keys;  // in order of time

    // Rises from 0 to 1 with level ends.
    static Curve MakeEaseInOut() { return {{{0, 0, 0, 0}, {1, 1, 0, 0}}}; }

    // 0 without keys.
    float Evaluate(float time) const;

    bool operator==(const Curve&) const = default;
    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};

}  // namespace engine
