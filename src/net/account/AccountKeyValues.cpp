/*
 * Keeps a local copy of the player's key-value store, so that reads need no request.
 * UpdateCachedValues replaces the copy with the profile's data, the getters read it, and each
 * SetCached overload goes through StoreCached, which changes the copy and then sends the value to
 * the server. Hints are single bits of one number kept under "Hints".
 */
#include "base/json/JsonError.h"
#include "net/account/Account.h"
#include "net/requests/KeyValueRequests.h"

namespace net {

void Account::UpdateCachedValues(const base::JsonValue& data) {
    // The data is a full replacement: keys missing from it disappear, and data that isn't an
    // object leaves the store empty.
    cachedValues.clear();
    if (data.Type() != base::JsonType::Object) return;
    for (const auto [key, value] : data.Members()) {
        // The entry is created before the type is known. A null, array or other unlisted type
        // keeps the variant's default value, so the key still counts as present for GetCached.
        CachedValue& cached = cachedValues[std::string(key)];
        switch (value.Type()) {
            case base::JsonType::Int:
            case base::JsonType::Long:
                cached = value.AsLong();
                break;
            case base::JsonType::String:
                cached = std::string(value.AsString());
                break;
            case base::JsonType::Boolean:
                cached = value.AsBool();
                break;
            default:
                break;
        }
    }
}

template <class T>
T Account::GetCached(std::string_view key, T absent) const {
    const auto found = cachedValues.find(key);
    // The fallback covers a missing key only; a key stored with another type throws instead.
    if (found == cachedValues.end()) return absent;
    if (const T* value = std::get_if<T>(&found->second)) return *value;
    throw base::JsonError("The stored value '" + std::string(key) + "' is of another type");
}

int32_t Account::GetCachedInt(std::string_view key, int32_t absent) const {
    // Integers are stored as int64_t only, so that type is requested and then narrowed to its low
    // 32 bits.
    return static_cast<int32_t>(GetCached<int64_t>(key, absent));
}
int64_t Account::GetCachedLong(std::string_view key, int64_t absent) const {
    return GetCached<int64_t>(key, absent);
}
std::string Account::GetCachedString(std::string_view key, std::string_view absent) const {
    return GetCached<std::string>(key, std::string(absent));
}
bool Account::GetCachedBool(std::string_view key, bool absent) const { return GetCached<bool>(key, absent); }

template <class T>
void Account::StoreCached(std::string_view key, T value, Reply complete) {
    if constexpr (std::is_same_v<T, std::string_view>) {
        cachedValues.insert_or_assign(std::string(key), CachedValue(std::string(value)));
    } else if constexpr (std::is_same_v<T, bool>) {
        // A bool needs its own branch: stored as an integer, it would make GetCachedBool throw.
        cachedValues.insert_or_assign(std::string(key), CachedValue(value));
    } else {
        cachedValues.insert_or_assign(std::string(key), CachedValue(int64_t{value}));
    }
    // Sent after the local change, so getters return the new value without waiting for the reply.
    ServerRequest::AddKeyValue(key, value, std::move(complete));
}

void Account::SetCached(std::string_view key, int32_t value, Reply complete) {
    StoreCached(key, value, std::move(complete));
}
void Account::SetCached(std::string_view key, int64_t value, Reply complete) {
    StoreCached(key, value, std::move(complete));
}
void Account::SetCached(std::string_view key, std::string_view value, Reply complete) {
    StoreCached(key, value, std::move(complete));
}
void Account::SetCached(std::string_view key, bool value, Reply complete) {
    StoreCached(key, value, std::move(complete));
}

namespace {

// The 64-bit 1 allows shifts beyond 31. Hint number 3 gives 1 << 3 = 8. The positions are stored
// on the server, so existing hints must keep their numbers.
constexpr int64_t BitOf(Account::Hint hint) { return int64_t{1} << static_cast<int>(hint); }

}  // namespace

bool Account::IsHint(Hint hint) const { return (GetCachedLong("Hints", 0) & BitOf(hint)) != 0; }
void Account::SetHint(Hint hint) { SetHints(hint, hint); }
void Account::SetHints(Hint first, Hint second) {
    // Earlier bits are kept and both hints go out in one request. With 5 stored, adding hints 1
    // and 2 gives 5 | 2 | 4 = 7. SetHint passes the same hint twice, which changes nothing in the
    // result.
    SetCached("Hints", GetCachedLong("Hints", 0) | BitOf(first) | BitOf(second));
}

}  // namespace net
