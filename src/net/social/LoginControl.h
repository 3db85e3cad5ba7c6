#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/LocalizedText.h"
#include "ui/controls/UIControl.h"

namespace net {

// Asks a player without a log-in to restore an account linked to another service, or to create a new one.
class LoginControl : public ui::UIControl {
public:
    // Shows the dialog with a message, which is given as a term.
    void Ask(const std::string& message);
    // Blocks the dialog while a sign-in is running.
    void OnLoginBegin() { Allow(false); }
    void OnLoginSuccess();
    void OnLoginError() { Allow(true); }
    void GetNewAccount();

protected:
    void OnShow(bool animated) override;

private:
    void Allow(bool isAllowed);

    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<engine::LocalizedText> messageText;
    // The title above the services. Hidden if there are none.
    engine::Ref<engine::SceneObject> servicesTitle;

    ENGINE_CLASS(LoginControl, (ui::UIControl),
                 (canvasGroup, messageText, servicesTitle, OnLoginBegin, OnLoginSuccess, OnLoginError,
                  GetNewAccount))
};

}  // namespace net
