#include "net/requests/KeyValueRequests.h"

#include "net/requests/Replies.h"

namespace net::ServerRequest {
namespace {

template <class T>
void Store(std::string_view key, T value, engine::Event<base::JsonValue> callback) {
    Command("KeyValue")
        .Add("type", "add")
        .Add("key", key)
        .Add("value", value)
        .Send([callback = std::move(callback)](const base::JsonValue& reply) { callback(reply); });
}

}  // namespace

void AddKeyValue(std::string_view key, int32_t value, engine::Event<base::JsonValue> callback) {
    Store(key, value, std::move(callback));
}
void AddKeyValue(std::string_view key, int64_t value, engine::Event<base::JsonValue> callback) {
    Store(key, value, std::move(callback));
}
void AddKeyValue(std::string_view key, std::string_view value, engine::Event<base::JsonValue> callback) {
    Store(key, value, std::move(callback));
}
void AddKeyValue(std::string_view key, bool value, engine::Event<base::JsonValue> callback) {
    Store(key, value, std::move(callback));
}

}  // namespace net::ServerRequest
