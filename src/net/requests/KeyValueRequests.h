#pragma once

#include <cstdint>
#include <string_view>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"

namespace net {

namespace ServerRequest {

// These store a value for the client on the server.
void AddKeyValue(std::string_view key, int32_t value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, int64_t value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, std::string_view value, engine::Event<base::JsonValue> callback = {});
void AddKeyValue(std::string_view key, bool value, engine::Event<base::JsonValue> callback = {});

}  // namespace ServerRequest
}  // namespace net
