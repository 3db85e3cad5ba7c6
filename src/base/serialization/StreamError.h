#pragma once

#include <stdexcept>

namespace base {

// Input that can't be right: it ends too early, its counts lie, or its form is broken.
class StreamError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

}  // namespace base
