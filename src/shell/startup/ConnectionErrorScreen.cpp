/*
 * Shows at most one error screen, built from one of three layouts that the public methods choose
 * by a suffix. The shared instance tells whether a screen exists, and Clear() destroys it at once
 * instead of hiding it.
 */
#include "shell/startup/ConnectionErrorScreen.h"

#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace shell {

ENGINE_TYPE(ConnectionErrorScreen);

void ConnectionErrorScreen::CreateAndShow(engine::Event<> callback) {
    CreateAndShow("", std::move(callback));
}
void ConnectionErrorScreen::CreateAndShow2(engine::Event<> callback) {
    CreateAndShow("2", std::move(callback));
}
void ConnectionErrorScreen::CreateAndShowDeleted(engine::Event<> callback) {
    CreateAndShow("Deleted", std::move(callback));
}

void ConnectionErrorScreen::CreateAndShow(std::string_view layout, engine::Event<> callback) {
    // While a screen is up, a further error is dropped together with its callback.
    if (instance) return;
    ConnectionErrorScreen& screen = engine::Instantiate(Load<ConnectionErrorScreen>(layout));
    instance = &screen;
    engine::Engine::Get().scenes.Keep(screen.GetSceneObject());
    screen.Show();
    screen.HideCompleteEvent.Add(&screen, [callback = std::move(callback)](UIControl&) { callback(); });
}

void ConnectionErrorScreen::Clear() {
    if (instance) engine::DestroyNow(&instance->GetSceneObject());
}

}  // namespace shell
