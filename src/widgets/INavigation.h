#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "ui/dialogs/UIControlStack.h"

namespace net {
class Cup;
struct Profile;
}  // namespace net

namespace widgets {

// How a dialog opens that waits until the interface is free.
struct LazyDialog {
    // The interface stays locked until the dialog has hidden.
    bool isLocking = false;
    // Not while one of this type waits already.
    bool isUnique = false;
    engine::Event<> beforeUnlock = {}, afterUnlock = {};
};

// How any screen leads to the places of the main screen. Look it up at each call, since there is none while
// the main scene loads: if (const auto navigation = foundation::ObjectExtensions::Find<INavigation>())
// navigation->GoToClan();
class INavigation {
public:
    virtual ~INavigation() = default;

    // These two do nothing while a battle is in front.
    virtual void GoToGemsStore() = 0;
    virtual void GoToGoldStore() = 0;
    virtual void GoToPlayWindow() = 0;
    virtual void GoToMapWindow() = 0;
    virtual void GoToBarrack() = 0;
    virtual void GoToTalents() = 0;
    virtual void GoToClan() = 0;
    virtual void GoToClanTournament() = 0;

    virtual bool IsMainWindowActive() const = 0;
    virtual bool IsInBarrack() const = 0;
    virtual bool IsInCampaign() const = 0;
    virtual bool IsInPlayMode() const = 0;
    virtual bool IsInDuelMode() const = 0;
    virtual bool IsInSurvivalMode() const = 0;
    virtual bool IsInTalents() const = 0;

    // Where the tutorial points. None while it isn't there.
    virtual engine::SceneObject* GetTabInventory() const = 0;
    virtual engine::SceneObject* GetTabMap() const = 0;
    virtual engine::SceneObject* GetCampaignButton() const = 0;
    virtual engine::SceneObject* GetTasksButton() const = 0;
    // The mage who tells about new things.
    virtual void ShowMage(bool isShown) = 0;

    // Nothing while one is open or waits.
    virtual void ShowCapWindow(const net::Cup& cup) = 0;

    virtual void ShowChatMain() = 0;
    virtual void ShowChatClan() = 0;
    // The conversation with a player. The way back from an exclusive one closes the chat.
    virtual void ShowPrivateChat(std::shared_ptr<net::Profile> profile, bool exclusiveMode,
                                 bool isAnimation) = 0;
    virtual bool IsOpenedChatControl() const = 0;
    virtual void StartSupportDesk(bool goToLastTicket) = 0;
    virtual void CloseSupportDesk() = 0;
    // Notices that wait to be shown over the main screen are dropped.
    virtual void CancelCurrentNotifications() = 0;

    // The clan's page opens its message next.
    bool ClanPageShouldOpenMessage = false;

    // Opens a dialog as soon as the interface is free. It isn't shown yet when it is handed over: fill it,
    // then show it. False when it would be the second of its kind.
    template <class T>
    bool LazyCreateDialog(const ui::DialogSettings& settings, std::function<void(T&)> created,
                          const LazyDialog& lazy = {}) {
        return Queue(T::StaticType().name, lazy.isUnique, [settings, created, lazy] {
            ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
            T& dialog = stack.Create<T>(settings, false);
            if (lazy.isLocking) stack.LockInterfaceAuto(dialog, lazy.beforeUnlock, lazy.afterUnlock);
            created(dialog);
        });
    }

protected:
    // Keeps an action until the interface is free. One that is unique has its type's name for itself.
    virtual bool Queue(std::string_view type, bool isUnique, std::function<void()> action) = 0;
};

}  // namespace widgets
