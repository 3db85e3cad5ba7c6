#pragma once

#include <memory>

#include "ui/controls/UIControl.h"

namespace net {
class Account;
}

namespace widgets {

// The base of controls that show data of the player's account. Updated after being enabled and after a change
// of language, and with animation whenever the account has changed.
class BaseView : public ui::UIControl {
public:
    // Updates the view now, if a player is logged in. The first update for an account is never animated.
    void UpdateData(bool animated);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStart() override { DrawIfNeeded(); }
    // Updates so late that a view enabled at any time in this frame is drawn with current data.
    void OnLateUpdate() override { DrawIfNeeded(); }

protected:
    // Shows the data of net::Account::Instance, which is never null here. Overrides call their base first.
    virtual void OnUpdateData(bool /*animated*/) {}
    // Updates the view with animation whenever this event is raised. Call this once, in OnCreated().
    template <class... Args>
    void Follow(engine::Event<Args...>& event) {
        event.Add(this, [this](Args...) { FollowEvent(); });
    }

private:
    void FollowAccount() { UpdateData(true); }
    void FollowEvent();
    void MarkForUpdate() { needUpdate = true; }
    void DrawIfNeeded();

    std::weak_ptr<net::Account> account;  // the account that was shown last
    bool needUpdate = false;

    ENGINE_CLASS(BaseView, (ui::UIControl))
};

}  // namespace widgets
