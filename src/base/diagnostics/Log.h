#pragma once

#include <functional>
#include <initializer_list>
#include <string>

#include "base/text/TextOf.h"

namespace base {

// Where the simulation reports what it survives. Silent until the application sets errorCallback.
class Log {
public:
    // Called from the simulation's thread, by one thread at a time.
    static std::function<void(const std::string&)> errorCallback;

    // "{0}" in the format stands for the text of the first argument.
    template <class... Args>
    static void Error(const char* format, const Args&... args) {
        if (errorCallback) Report(format, {TextOf(args)...});
    }

private:
    static void Report(const char* format, std::initializer_list<std::string> arguments);
};

}  // namespace base
