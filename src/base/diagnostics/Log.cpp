#include "base/diagnostics/Log.h"

#include <fmt/args.h>
#include <fmt/format.h>

#include <mutex>

namespace base {

namespace {

// The callback may report errors of its own.
std::recursive_mutex sync;

std::string Compose(const char* format, std::initializer_list<std::string> arguments) {
    fmt::dynamic_format_arg_store<fmt::format_context> store;
    for (const std::string& argument : arguments) store.push_back(argument);
    try {
        return fmt::vformat(format, store);
    } catch (const fmt::format_error&) {
        // A report must not become the failure that ends the battle.
        return fmt::format("{} ({})", format, fmt::join(arguments, ", "));
    }
}

}  // namespace

std::function<void(const std::string&)> Log::errorCallback;

void Log::Report(const char* format, std::initializer_list<std::string> arguments) {
    const std::lock_guard lock(sync);
    // A copy, since the callback may replace itself.
    const auto callback = errorCallback;
    callback(Compose(format, arguments));
}

}  // namespace base
