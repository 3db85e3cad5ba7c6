#pragma once

#include <string>

#include "engine/scene/Component.h"

// Opens a player's profile at one of its pages: the own one, or what the server tells of another player.
class ProfileScreen : public engine::Component {
public:
    void OnStart() override;

private:
    std::string player;
    int page = 0;

    ENGINE_CLASS(ProfileScreen, (engine::Component), (player, page))
};

// Asks the server for a player, as the link does when an identity is his already.
class LinkedAccount : public engine::Component {
public:
    void OnStart() override;

private:
    std::string player;

    ENGINE_CLASS(LinkedAccount, (engine::Component), (player))
};
