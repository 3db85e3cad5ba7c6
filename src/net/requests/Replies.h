#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/json/JsonExtensions.h"
#include "engine/core/Event.h"

namespace net {

// What all commands share: how one is written, and how the common parts of a reply are applied.

using ReplyHandler = std::function<void(const base::JsonValue& reply)>;

// Sends a finished request. The handler gets its reply read, an empty one as null; without a handler the
// reply is dropped in its turn.
void SendText(std::string_view request, ReplyHandler handler = {});

// One command: Command("ClanRank").Add("profileID", id).Send(...).
class Command {
public:
    explicit Command(std::string_view name);

    // An optional value that isn't there is left out, key and all.
    template <class T>
    Command& Add(std::string_view key, const T& value) {
        if constexpr (requires { value.has_value(); }) {
            if (value) WriteProperty(writer, key, *value);
        } else {
            WriteProperty(writer, key, value);
        }
        return *this;
    }
    // Writes with the writer, in the place of members.
    Command& Write(base::FunctionRef<void(base::JsonWriter&)> write);

    void Send(ReplyHandler handler = {}) { SendText(Finish(), std::move(handler)); }
    // The whole request.
    std::string Finish();

private:
    base::JsonWriter writer;
};

// Whether the server refused the command, and its code: never 0 then.
bool IsRefused(const base::JsonValue& reply);
int32_t RefusalCode(const base::JsonValue& reply);

// The changed part of the player's account.
void ApplyProfile(const base::JsonValue& reply);
// The same, and screens are told when there was one, or in any case.
void ApplyProfileAndTell(const base::JsonValue& reply);
void ApplyAndTell(const base::JsonValue& reply);
// The player's new level, if the reply tells of one.
void TakeNewLevel(const base::JsonValue& reply);

// The orders in which most commands apply the profile, tell the screens, and call back:
//     Command("CancelDelete").Send(With(ApplyCallTell, callback));
using Done = engine::Event<>;
void ApplyCallTell(const base::JsonValue& reply, const Done& callback);
void ApplyTellCall(const base::JsonValue& reply, const Done& callback);
ReplyHandler With(void (*apply)(const base::JsonValue&, const Done&), Done callback);

}  // namespace net
