#pragma once

#include <memory>
#include <string_view>

#include "base/json/JsonReader.h"
#include "base/json/JsonValue.h"

namespace base {

// Owns the values of a JSON text.
class JsonDocument {
public:
    // Throws JsonError, with line and column, for a text that isn't JSON or is nested over 256 levels deep.
    explicit JsonDocument(std::string_view text, JsonSyntax syntax = JsonSyntax::Strict);
    JsonDocument(JsonDocument&&) noexcept;
    JsonDocument& operator=(JsonDocument&&) noexcept;
    ~JsonDocument();

    JsonValue Root() const&;
    JsonValue Root() const&& = delete;

private:
    class Tree;
    std::unique_ptr<Tree> tree;
};

}  // namespace base
