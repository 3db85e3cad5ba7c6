#include "net/requests/AdministrativeRequests.h"

#include "base/text/ParseNumber.h"
#include "net/requests/Replies.h"

namespace net::ServerRequest {

using base::JsonValue;

void GoToTheFuture(int64_t seconds, Done callback) {
    Command("GoToTheFuture")
        .Add("type", -1)
        .Add("time", seconds * 1000)
        .Send(With(ApplyCallTell, std::move(callback)));
}

void PLZGiveMeTheMoney(int32_t gold, int32_t gems, int32_t stars, Done callback) {
    Command("PLZGiveMeTheMoney")
        .Add("gold", gold)
        .Add("gems", gems)
        .Add("stars", stars)
        .Send(With(ApplyCallTell, std::move(callback)));
}

void CompleteAllTasks() { Command("CompleteAllTasks").Send(ApplyAndTell); }
void ResetAllTasks() { Command("ResetAllTasks").Send(ApplyAndTell); }

void GetAuthData(std::string_view accountId, engine::Event<const std::string&, const std::string&> callback,
                 Done refused) {
    const auto id = base::ParseNumber<int32_t>(accountId);
    if (!id) return refused();
    Command("GetAuthData")
        .Add("id", *id)
        .Send([callback = std::move(callback), refused = std::move(refused)](const JsonValue& reply) {
            if (reply.Type() == base::JsonType::Null) return;
            if (IsRefused(reply)) return refused();
            callback(std::string(reply["name"].AsString()), std::string(reply["password"].AsString()));
        });
}

}  // namespace net::ServerRequest
