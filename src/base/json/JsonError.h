#pragma once

#include <stdexcept>

namespace base {

// A text that isn't JSON, a value that isn't what was asked for, or a write out of place.
class JsonError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

}  // namespace base
