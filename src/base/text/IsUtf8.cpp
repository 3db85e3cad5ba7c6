/*
 * Runs RapidJSON's UTF-8 validator over the text, one code point per step, until the whole length
 * is consumed or a step fails.
 */
#include "base/text/IsUtf8.h"

#include <rapidjson/encodings.h>
#include <rapidjson/memorystream.h>

namespace base {
namespace {

struct NoOutput {
    void Put(char) {}
};

}  // namespace

bool IsUtf8(std::string_view text) {
    rapidjson::MemoryStream bytes(text.data(), text.size());
    NoOutput output;
    while (bytes.Tell() < text.size()) {
        if (!rapidjson::UTF8<>::Validate(bytes, output)) return false;
    }
    return true;
}

}  // namespace base
