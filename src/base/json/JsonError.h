#pragma once

#include <stdexcept>

namespace base {

// Thrown for text that isn't JSON, a value of another type than requested, and misplaced calls of JsonWriter.
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace base
