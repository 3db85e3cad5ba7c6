/*
 * Fills a server's variables from its command line, where each option is followed by its value,
 * and throws at the first pair it can't use.
 */
#include "ServiceOptions.h"

#include <fmt/format.h>

#include <stdexcept>

#include "base/text/ParseNumber.h"

namespace {

uint16_t ReadNumber(std::string_view name, std::string_view text) {
    const auto number = base::ParseNumber<uint16_t>(text);
    if (!number)
        throw std::runtime_error(fmt::format("{} needs a number from 0 to 65535, not '{}'", name, text));
    return *number;
}

}  // namespace

void ReadServiceOptions(int argc, char** argv, const ServiceOptions& options) {
    // Names stand at the odd places and values at the even ones. Pairs before a faulty one are
    // already stored when this throws.
    for (int i = 1; i < argc; i += 2) {
        const std::string_view name = argv[i];
        const auto option = options.find(name);
        if (option == options.end()) throw std::runtime_error(fmt::format("Unknown option: {}", name));
        if (i + 1 == argc) throw std::runtime_error(fmt::format("{} needs a value", name));
        if (std::string* const* const text = std::get_if<std::string*>(&option->second))
            **text = argv[i + 1];
        else
            *std::get<uint16_t*>(option->second) = ReadNumber(name, argv[i + 1]);
    }
}
