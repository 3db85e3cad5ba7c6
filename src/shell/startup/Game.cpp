#include "shell/startup/Game.h"

#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/link/TCPConnection.h"
#include "shell/startup/LocalizationLoader.h"
#include "shell/startup/ScreenLoadUtils.h"

namespace shell {

Game::Game(std::string openingLink) {
    LocalizationLoader::ImportStored();
    ScreenLoadUtils::openingLink = std::move(openingLink);
    engine::Engine::Get().scenes.Load("StartScene");
}

Game::~Game() {
    // Leave the main scene while the account still exists, because that saves a running battle.
    engine::Engine::Get().scenes.Load("Empty");
    if (net::TCPConnection::Instance) net::TCPConnection::Instance->Close();
    net::Account::Instance = nullptr;
    foundation::ObjectExtensions::SetActive(nullptr);
}

}  // namespace shell
