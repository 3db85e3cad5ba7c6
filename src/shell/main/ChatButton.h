#pragma once

#include "widgets/BaseView.h"

namespace shell {

// Leads to the chat. Its symbol tells whether somebody has written to the player alone.
class ChatButton : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::SceneObject> imageChat, imagePrivate;

    ENGINE_CLASS(ChatButton, (widgets::BaseView), (imageChat, imagePrivate))
};

}  // namespace shell
