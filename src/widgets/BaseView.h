#pragma once

#include <memory>

#include "ui/controls/UIControl.h"

namespace net {
class Account;
}

namespace widgets {

// What shows a part of the player's account, and follows it. It is drawn once after each enabling and in each
// new language, and with animation whenever the account has changed.
class BaseView : public ui::UIControl {
public:
    // Now; nothing happens while nobody is logged in. The first time it is never animated.
    void UpdateData(bool animated);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStart() override { DrawIfNeeded(); }
    // So late that it is right in the same frame, whoever enabled it.
    void OnLateUpdate() override { DrawIfNeeded(); }

protected:
    // Draws what net::Account::Instance holds; there is one. Overrides call that of their base first.
    virtual void OnUpdateData(bool /*animated*/) {}
    // Is drawn anew, with animation, whenever that is raised, too. Once, in OnCreated.
    template <class... Args>
    void Follow(engine::Event<Args...>& event) {
        event.Add(this, [this](Args...) {
            if (GetSceneObject().IsActiveInHierarchy()) UpdateData(true);
        });
    }

private:
    void FollowAccount() { UpdateData(true); }
    void MarkForUpdate() { needUpdate = true; }
    void DrawIfNeeded();

    std::weak_ptr<net::Account> account;  // that was drawn last
    bool needUpdate = false;

    ENGINE_CLASS(BaseView, (ui::UIControl))
};

}  // namespace widgets
