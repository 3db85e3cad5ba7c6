#pragma once

#include <stdexcept>

namespace base {

// Invalid input: it ends too early, its counts are wrong, or its form is broken.
class StreamError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace base
