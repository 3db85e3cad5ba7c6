#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "base/json/JsonExtensions.h"
#include "engine/core/Event.h"

namespace net {

// Functions for all commands: how to write them, and how to apply the common parts of their replies.

using ReplyHandler = std::function<void(const base::JsonValue& reply)>;

// Sends a finished request. The handler gets the parsed reply, which is null if it was empty. Without a
// handler the reply is ignored.
void SendText(std::string_view request, ReplyHandler handler = {});

// A command to the server: Command("ClanRank").Add("profileID", id).Send(...).
class Command {
public:
    explicit Command(std::string_view name);

    // An empty optional value is left out, together with its key.
    template <class T>
    Command& Add(std::string_view key, const T& value) {
        if constexpr (requires { value.has_value(); }) {
            if (value) WriteProperty(writer, key, *value);
        } else {
            WriteProperty(writer, key, value);
        }
        return *this;
    }
    // Calls "write" to add members with the JsonWriter.
    Command& Write(base::FunctionRef<void(base::JsonWriter&)> write);

    void Send(ReplyHandler handler = {}) { SendText(Finish(), std::move(handler)); }
    // Returns the finished request.
    std::string Finish();

private:
    base::JsonWriter writer;
};

// Whether the server refused the command, and the code of the refusal, or 0 if it agreed.
bool IsRefused(const base::JsonValue& reply);
int32_t RefusalCode(const base::JsonValue& reply);

// Applies the reply's "profile" to the account.
void ApplyProfile(const base::JsonValue& reply);
// Both apply the profile and raise EventAccountUpdated. The first does nothing if the reply has no profile.
void ApplyProfileAndTell(const base::JsonValue& reply);
void ApplyAndTell(const base::JsonValue& reply);
// Applies the player's new level, if the reply contains one.
void TakeNewLevel(const base::JsonValue& reply);

// These apply the profile, call back and raise EventAccountUpdated, in the order that their names tell:
//     Command("CancelDelete").Send(With(ApplyCallTell, callback));
using Done = engine::Event<>;
void ApplyCallTell(const base::JsonValue& reply, const Done& callback);
void ApplyTellCall(const base::JsonValue& reply, const Done& callback);
ReplyHandler With(void (*apply)(const base::JsonValue&, const Done&), Done callback);

}  // namespace net
