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

// Options for LazyCreateDialog().
struct LazyDialog {
    // Whether the interface stays locked until the dialog has hidden.
    bool isLocking = false;
    // Whether to drop the dialog if another unique dialog of its type is waiting already.
    bool isUnique = false;
    // These two are called even if the dialog can't be shown.
    engine::Event<> beforeUnlock = {}, afterUnlock = {};
};

// Opens the pages of the main screen from anywhere. Look it up for each call, because it doesn't exist while
// the main scene is loading:
//     if (const auto navigation = foundation::ObjectExtensions::Find<INavigation>()) navigation->GoToClan();
class INavigation {
public:
    virtual ~INavigation() = default;

    // These two do nothing while a battle covers the main screen.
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

    // The objects that the tutorial points at.
    virtual engine::SceneObject* GetTabInventory() const = 0;
    virtual engine::SceneObject* GetTabMap() const = 0;
    virtual engine::SceneObject* GetCampaignButton() const = 0;
    virtual engine::SceneObject* GetTasksButton() const = 0;
    // Shows or hides the mage, who explains new things to the player.
    virtual void ShowMage(bool isShown) = 0;

    // Opens the dialog of a cup, a trophy that the player can win. Does nothing while one is open or queued.
    virtual void ShowCapWindow(const net::Cup& cup) = 0;

    virtual void ShowChatMain() = 0;
    virtual void ShowChatClan() = 0;
    // Opens the conversation with a player. With exclusiveMode the back button closes the whole chat.
    virtual void ShowPrivateChat(std::shared_ptr<net::Profile> profile, bool exclusiveMode,
                                 bool isAnimation) = 0;
    virtual bool IsOpenedChatControl() const = 0;
    virtual void StartSupportDesk(bool goToLastTicket) = 0;
    virtual void CloseSupportDesk() = 0;
    // Removes the notifications over the main screen, visible or queued.
    virtual void CancelCurrentNotifications() = 0;

    // Set this to have the clan page show the clan's notice the next time it opens.
    bool ClanPageShouldOpenMessage = false;

    // Shows a dialog, filled by "created", as soon as no battle covers the main screen and the interface
    // isn't locked. Returns false if the dialog is unique and another one of its type is waiting already.
    template <class T>
    bool LazyCreateDialog(const ui::DialogSettings& settings, std::function<void(T&)> created,
                          const LazyDialog& lazy = {}) {
        return Queue(T::StaticType().name, lazy.isUnique, [settings, created, lazy] {
            ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
            const T* const dialog = stack.Show<T>(settings, [&](T& opened) {
                if (lazy.isLocking) stack.LockInterfaceAuto(opened, lazy.beforeUnlock, lazy.afterUnlock);
                if (created) created(opened);
            });
            if (dialog) return;
            lazy.beforeUnlock();
            lazy.afterUnlock();
        });
    }

protected:
    // Queues an action until a dialog may open. Returns false for a duplicate.
    virtual bool Queue(std::string_view type, bool isUnique, std::function<void()> action) = 0;
};

}  // namespace widgets
