#include "shell/main/ModeWindow.h"

#include "engine/storage/Preferences.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/StoredValues.h"
#include "ui/controls/KeyController.h"
#include "ui/dialogs/UIControlStack.h"

using ui::KeyController;

namespace shell {

ENGINE_TYPE(ModeWindow);

namespace {

constexpr char GAME_MODE[] = "SelectGameScreen/Mode";

}  // namespace

ModeWindow::ScreenMode ModeWindow::GetMode() {
    if (!mode) mode = static_cast<ScreenMode>(foundation::GetPreferences().GetInt(GAME_MODE, 0));
    return *mode;
}

void ModeWindow::SetMode(ScreenMode value) {
    mapControl->SetActive(value == ScreenMode::CAMPAIGN);
    duelsControl->SetActive(value == ScreenMode::DUELS);
    survivalControl->SetActive(value == ScreenMode::SURVIVAL);
    playModeControl->SetActive(value == ScreenMode::MAIN);
    mode = value;
    foundation::GetPreferences().SetInt(GAME_MODE, static_cast<int32_t>(value));
}

void ModeWindow::OnEnabled() {
    KeyController::RegisterHandlerWithPriority<&ModeWindow::HandleEscape>(KeyController::escape, this, 0);
}

void ModeWindow::OnDisabled() {
    KeyController::UnregisterHandlerWithPriority<&ModeWindow::HandleEscape>(KeyController::escape, this, 0);
}

void ModeWindow::HandleEscape() {
    if (!ui::UIControlStack::GetActive()->IsInterfaceLocked() && GetMode() != ScreenMode::MAIN) ShowMain();
}

}  // namespace shell
