#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/link/ServerLink.h"

// Answers the commands of a scene's screens as the scene says.
class SceneServer {
public:
    SceneServer();

    // A member a command: its reply, or a list of them. Each call gets the next one, and from then on the
    // last.
    void AddReplies(const base::JsonValue& replies);
    // A command without a reply is refused. Battles begin unless the scene says otherwise: whoever is refused
    // one leaves it.
    std::string Answer(std::string_view request);

    // "Sent", the request; "Refused", the command.
    engine::Event<std::string_view, std::string_view> told;

private:
    struct Replies {
        std::vector<std::string> texts;
        size_t next = 0;
    };
    std::map<std::string, Replies, std::less<>> replies;
};

// To the screens it is a connection like any other. What they send is answered with the next frame.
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
