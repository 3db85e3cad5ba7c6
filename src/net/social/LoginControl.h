#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/LocalizedText.h"
#include "ui/controls/UIControl.h"

namespace net {

// Where a device without a log-in begins: with an account that another service knows, or as a new player.
class LoginControl : public ui::UIControl {
public:
    // Shows it with a message, which is a term.
    void Ask(const std::string& message);
    // While a sign-in runs, the dialog can't be touched.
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
    // Above the services, where there are any.
    engine::Ref<engine::SceneObject> servicesTitle;

    ENGINE_CLASS(LoginControl, (ui::UIControl),
                 (canvasGroup, messageText, servicesTitle, OnLoginBegin, OnLoginSuccess, OnLoginError,
                  GetNewAccount))
};

}  // namespace net
