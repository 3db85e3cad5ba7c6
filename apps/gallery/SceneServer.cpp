/*
 * Answers requests from a table of JSON texts and hands the answers over at least one frame later.
 * Each command has its own list and a position in it. Send asks the server at once but queues the
 * result with the number of the frame, which HasAnswered compares with the current one.
 */
#include "SceneServer.h"

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/json/Secrets.h"
#include "engine/Engine.h"

SceneServer::SceneServer() {
    const base::JsonDocument begun(
        R"({ "BeginQuest": {}, "DuelBegin": {}, "SurvivalBegin": {}, "ClanBossBegin": {} })");
    AddReplies(begun.Root());
}

void SceneServer::AddReplies(const base::JsonValue& added) {
    for (const auto [command, value] : added.Members()) {
        Replies& known = replies[std::string(command)];
        // Replies that are added later replace the earlier list and start again at its beginning,
        // also for the default commands.
        known = {};
        base::GetArrayOrItem(value, [&](base::JsonValue reply) {
            base::JsonWriter writer;
            CopyValue(writer, reply);
            known.texts.push_back(writer.ToString());
        });
    }
}

std::string SceneServer::Answer(std::string_view request) {
    // Raised before the request is parsed, so that a malformed one is reported too.
    told("Sent", base::WithoutSecrets(request));
    const base::JsonDocument document(request);
    const std::string_view command = document.Root()["cmd"].AsString();
    const auto found = replies.find(command);
    if (found == replies.end() || found->second.texts.empty()) {
        told("Refused", command);
        return R"({"error":{"code":1}})";
    }
    Replies& known = found->second;
    const std::string& reply = known.texts[known.next];
    // With three texts, next runs through 0, 1 and 2, and stays at 2.
    if (known.next + 1 < known.texts.size()) known.next++;
    return reply;
}

void SceneLink::Send(net::PendingRequest request) {
    request.responseData = server->Answer(request.requestData);
    answered.push_back({engine::Engine::Get().time.frames, std::move(request)});
}

bool SceneLink::HasAnswered() const {
    return !answered.empty() && answered.front().frame < engine::Engine::Get().time.frames;
}

std::optional<net::PendingRequest> SceneLink::TakeAnswered() {
    if (!HasAnswered()) return {};
    net::PendingRequest first = std::move(answered.front().request);
    answered.erase(answered.begin());
    return first;
}
