#pragma once

#include "widgets/BaseView.h"

namespace shell {

// Opens the chat. Its icon shows whether there are unread private messages.
class ChatButton : public widgets::BaseView {
protected:
    void OnUpdateData(bool animated) override;

private:
    engine::Ref<engine::SceneObject> imageChat, imagePrivate;

    ENGINE_CLASS(ChatButton, (widgets::BaseView), (imageChat, imagePrivate))
};

}  // namespace shell
