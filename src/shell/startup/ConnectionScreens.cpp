/*
 * Passes calls about the state of the connection on to the screens and keeps no state of its own.
 * The three errors share the single ConnectionErrorScreen, so the first one shown stays until it
 * is gone, and a later one is dropped with its retry.
 */
#include "shell/startup/ConnectionScreens.h"

#include "engine/core/Log.h"
#include "shell/startup/ConnectionErrorScreen.h"
#include "shell/startup/ScreenLoadUtils.h"
#include "shell/startup/UIConnectionWarning.h"
#include "shell/startup/WrongVersionScreen.h"
#include "ui/dialogs/ScreenLoad.h"

using ui::ScreenLoad;

namespace shell {

void ConnectionScreens::LoadMain() { ScreenLoadUtils::LoadMain(); }
void ConnectionScreens::OnDisconnect() { ScreenLoad::OnDisconnect(); }

void ConnectionScreens::ShowWarning(bool isShown) {
    isShown ? UIConnectionWarning::ShowNow() : UIConnectionWarning::HideNow();
}

void ConnectionScreens::ShowConnectionError(engine::Event<> retry) {
    engine::LogInfo("The connection is lost");
    ConnectionErrorScreen::CreateAndShow(std::move(retry));
}

void ConnectionScreens::ShowDoubleLogin(engine::Event<> retry) {
    ConnectionErrorScreen::CreateAndShow2(std::move(retry));
}

void ConnectionScreens::ShowAccountDeleted(engine::Event<> retry) {
    ConnectionErrorScreen::CreateAndShowDeleted(std::move(retry));
}

// Removes whichever of the three errors is shown.
void ConnectionScreens::ClearErrors() { ConnectionErrorScreen::Clear(); }
void ConnectionScreens::ShowWrongVersion(const std::string& address) {
    WrongVersionScreen::CreateAndShow(address);
}

// Besides showing a screen, this asks for another log-in and then starts the game again through
// LoadMain().
void ConnectionScreens::ShowLogInRefused() { ScreenLoadUtils::ChangeLogIn(); }

}  // namespace shell
