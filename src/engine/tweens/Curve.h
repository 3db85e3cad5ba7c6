#pragma once

#include <boost/describe/class.hpp>
#include <vector>

namespace engine {

struct Data;
class DataReader;

// A smooth curve through keys. It is constant before the first and after the last one.
struct Curve {
    // Tangents are slopes. If one between two keys is infinite, the first key's value stays until the second.
    struct Key {
        float time = 0;
        float value = 0;
        float inTangent = 0;
        float outTangent = 0;

        bool operator==(const Key&) const = default;
        // Reads [time, value], optionally with one tangent for both sides, or with two.
        void ReadData(const Data& data, DataReader& reader);
    };

    std::vector<Key> keys;  // in order of time

    // Rises from 0 to 1 with level ends.
    static Curve MakeEaseInOut() { return {{{0, 0, 0, 0}, {1, 1, 0, 0}}}; }

    // Returns 0 if there are no keys.
    float Evaluate(float time) const;

    bool operator==(const Curve&) const = default;
    BOOST_DESCRIBE_CLASS(Curve, (), (keys), (), ())
};

}  // namespace engine
