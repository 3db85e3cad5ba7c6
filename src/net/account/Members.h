#pragma once

#include <span>
#include <string_view>

#include "base/json/JsonExtensions.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/account/Profile.h"

namespace net {

// A member of a JSON object from the server, and the object itself.
struct Part {
    base::JsonValue data;
    std::string_view key;
    base::JsonValue value;
    bool initialize = false;
};

// The handler of a member. If the key is empty, it is always called and gets the whole JSON object.
struct Taker {
    std::string_view key;
    void (*take)(Account& account, const Part& part);
};

// Calls the handlers in the order of the table, whatever the order of the data is.
inline void TakeMembers(Account& account, const base::JsonValue& data, bool initialize,
                        std::span<const Taker> takers) {
    for (const Taker& taker : takers) {
        const auto value = taker.key.empty() ? std::optional(data) : data.Find(taker.key);
        if (value) taker.take(account, {data, taker.key, *value, initialize});
    }
}

inline Account& OwnerOf(Account& account, const Account*) { return account; }
inline Profile& OwnerOf(Account& account, const Profile*) { return *account.profile; }

// Copies the value to a field of the account or the profile. A value of another type is ignored.
template <auto Field>
void Into(Account& account, const Part& part) {
    [&]<class Owner, class T>(T Owner::*field) {
        T& target = OwnerOf(account, static_cast<const Owner*>(nullptr)).*field;
        if constexpr (std::is_same_v<T, bool>) {
            GetBool(part.data, part.key, target);
        } else if constexpr (std::is_same_v<T, int32_t>) {
            GetInt(part.data, part.key, target);
        } else if constexpr (std::is_same_v<T, int64_t>) {
            GetLong(part.data, part.key, target);
        } else if constexpr (std::is_same_v<T, base::DateTime>) {
            AccountHelper::GetLocalTime(part.data, part.key, target);
        } else {
            GetString(part.data, part.key, target);
        }
    }(Field);
}

// Passes the value to a method of one of the account's models.
template <auto Model, auto Method>
void To(Account& account, const Part& part) {
    ((*(account.*Model)).*Method)(part.value);
}

}  // namespace net
