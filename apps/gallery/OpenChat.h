#pragma once

#include <map>

#include "engine/scene/Component.h"
#include "net/chat/ChatManager.h"

// Opens a page of the chat, or the conversation with a player.
class OpenChat : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    net::ChatScreenType page{};
    std::string player;
    // Translations by the ids of their messages.
    std::map<std::string, std::string> translations;

    ENGINE_CLASS(OpenChat, (engine::Component), (page, player, translations))
};
