#include "net/requests/Replies.h"

#include "base/json/JsonDocument.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/link/TCPConnection.h"

namespace net {

void SendText(std::string_view request, ReplyHandler handler) {
    TCPConnection::Response response;
    if (handler) {
        response = [handler = std::move(handler)](std::string_view text) {
            if (text.empty()) return handler({});
            const base::JsonDocument reply(text);
            handler(reply.Root());
        };
    }
    TCPConnection::Instance->Send(request, std::move(response));
}

Command::Command(std::string_view name) {
    writer.StartObject();
    Add("cmd", name);
}

Command& Command::Write(base::FunctionRef<void(base::JsonWriter&)> write) {
    write(writer);
    return *this;
}

std::string Command::Finish() {
    writer.EndObject();
    return writer.ToString();
}

bool IsRefused(const base::JsonValue& reply) { return reply.Find("error").has_value(); }

int32_t RefusalCode(const base::JsonValue& reply) {
    const auto error = reply.Find("error");
    if (!error) return 0;
    int32_t code = 0;
    GetInt(reply, "code", code);
    if (code == 0) GetInt(*error, "code", code);
    return code == 0 ? 1 : code;
}

void ApplyProfile(const base::JsonValue& reply) {
    const auto profile = reply.Find("profile");
    if (profile && Account::Instance) Account::Instance->UpdateProfile(*profile);
}

void ApplyProfileAndTell(const base::JsonValue& reply) {
    ApplyProfile(reply);
    if (reply.Find("profile")) Events::EventAccountUpdated();
}

void ApplyAndTell(const base::JsonValue& reply) {
    ApplyProfile(reply);
    Events::EventAccountUpdated();
}

void TakeNewLevel(const base::JsonValue& reply) {
    const auto level = reply.Find("NewLevel");
    if (const auto account = Account::Instance; account && level) account->LevelUp(*level);
}

void ApplyCallTell(const base::JsonValue& reply, const Done& callback) {
    ApplyProfile(reply);
    callback();
    Events::EventAccountUpdated();
}

void ApplyTellCall(const base::JsonValue& reply, const Done& callback) {
    ApplyAndTell(reply);
    callback();
}

ReplyHandler With(void (*apply)(const base::JsonValue&, const Done&), Done callback) {
    return [apply, callback = std::move(callback)](const base::JsonValue& reply) { apply(reply, callback); };
}

}  // namespace net
