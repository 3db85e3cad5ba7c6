/*
 * Shows a single update screen and opens its address when the player clicks.
 */
#include "shell/startup/WrongVersionScreen.h"

#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "foundation/OpenAddress.h"

namespace shell {

ENGINE_TYPE(WrongVersionScreen);

void WrongVersionScreen::CreateAndShow(const std::string& url) {
    // A second call changes nothing, so the first address stays.
    if (instance) return;
    instance = &engine::Instantiate(Load<WrongVersionScreen>());
    // Set the address before the button can be clicked.
    instance->url = url;
    engine::Engine::Get().scenes.Keep(instance->GetSceneObject());
    instance->Show();
}

void WrongVersionScreen::ClickUpdate() { foundation::OpenAddress(url, foundation::AddressKind::Update); }

}  // namespace shell
