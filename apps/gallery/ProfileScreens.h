#pragma once

#include <string>

#include "engine/scene/Component.h"

// Opens a page of a player's profile: the player's own, or another one that the server sends.
class ProfileScreen : public engine::Component {
public:
    void OnStart() override;

private:
    std::string player;
    int page = 0;

    ENGINE_CLASS(ProfileScreen, (engine::Component), (player, page))
};

// Opens the dialog for an identity that is already linked to another account.
class LinkedAccount : public engine::Component {
public:
    void OnStart() override;

private:
    std::string player;

    ENGINE_CLASS(LinkedAccount, (engine::Component), (player))
};
