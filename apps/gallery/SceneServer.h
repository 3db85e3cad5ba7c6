#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/link/ServerLink.h"

// Sends the replies that a scene defines for the commands of its screens.
class SceneServer {
public:
    SceneServer();

    // Maps each command to a reply, or to a list that is sent in turn. The last reply of a list is repeated.
    void AddReplies(const base::JsonValue& replies);
    // Refuses a command without a reply. Commands that begin a battle have one by default, because the client
    // closes a battle that the server refuses.
    std::string Answer(std::string_view request);

    // Raised with "Sent" and the request, or with "Refused" and the command.
    engine::Event<std::string_view, std::string_view> told;

private:
    struct Replies {
        std::vector<std::string> texts;
        size_t next = 0;
    };
    std::map<std::string, Replies, std::less<>> replies;
};

// The client's link to a SceneServer. Replies arrive in the next frame.
class SceneLink : public net::ServerLink {
public:
    explicit SceneLink(std::shared_ptr<SceneServer> server) : ServerLink({}), server(std::move(server)) {}

    void Connect(std::string, int) override {}
    std::string RemoteEndPoint() const override { return "the scene"; }
    void Send(net::PendingRequest request) override;
    bool HasAnyRequests() const override { return !answered.empty(); }
    bool HasAnswered() const override;
    std::optional<net::PendingRequest> TakeAnswered() override;
    std::chrono::milliseconds Silence() const override { return {}; }

private:
    struct Answered {
        int64_t frame;
        net::PendingRequest request;
    };

    std::shared_ptr<SceneServer> server;
    std::vector<Answered> answered;
};
