#pragma once

#include "engine/scene/Component.h"
#include "net/chat/ChatManager.h"

// Opens a page of the chat, or the conversation with a player.
class OpenChat : public engine::Component {
public:
    void OnStart() override;

private:
    net::ChatScreenType page{};
    std::string player;

    ENGINE_CLASS(OpenChat, (engine::Component), (page, player))
};
