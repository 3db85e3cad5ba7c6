/*
 * Stands in for the main screen's navigation, so that widgets can ask for pages that the scene
 * doesn't have. Requests are passed on by name through Brokers::asked, while most questions have
 * fixed answers. Those about the campaign, the barrack and the mage look at the scene itself.
 */
#pragma once

#include "Brokers.h"
#include "widgets/INavigation.h"

// Reports each call to Brokers::asked instead of opening a page. GoToMapWindow() also opens the map if the
// scene has a play tab. Queued actions run immediately.
class Places : public widgets::INavigation {
public:
    // The name passed on has to match the method, since it is all that tells the requests apart.
    void GoToGemsStore() override { Brokers::asked("GoToGemsStore"); }
    void GoToGoldStore() override { Brokers::asked("GoToGoldStore"); }
    void GoToPlayWindow() override { Brokers::asked("GoToPlayWindow"); }
    void GoToMapWindow() override;
    void GoToBarrack() override { Brokers::asked("GoToBarrack"); }
    void GoToTalents() override { Brokers::asked("GoToTalents"); }
    void GoToClan() override { Brokers::asked("GoToClan"); }
    void GoToClanTournament() override { Brokers::asked("GoToClanTournament"); }

    bool IsMainWindowActive() const override { return true; }
    bool IsInBarrack() const override;
    bool IsInCampaign() const override;
    // Defined as the opposite of IsInCampaign(), so exactly one of the two holds at a time,
    // whatever the scene contains.
    bool IsInPlayMode() const override { return !IsInCampaign(); }
    bool IsInDuelMode() const override { return false; }
    bool IsInSurvivalMode() const override { return false; }
    bool IsInTalents() const override { return false; }

    // Null stands for a button that the scene doesn't offer; only the campaign button can be
    // found.
    engine::SceneObject* GetTabInventory() const override { return nullptr; }
    engine::SceneObject* GetTabMap() const override { return nullptr; }
    engine::SceneObject* GetCampaignButton() const override;
    engine::SceneObject* GetTasksButton() const override { return nullptr; }
    void ShowMage(bool isShown) override;

    void ShowCapWindow(const net::Cup&) override { Brokers::asked("ShowCapWindow"); }

    void ShowChatMain() override { Brokers::asked("ShowChatMain"); }
    void ShowChatClan() override { Brokers::asked("ShowChatClan"); }
    // The profile and both flags are dropped, and only the request itself is reported.
    void ShowPrivateChat(std::shared_ptr<net::Profile>, bool, bool) override {
        Brokers::asked("ShowPrivateChat");
    }
    bool IsOpenedChatControl() const override { return false; }
    void StartSupportDesk(bool) override { Brokers::asked("StartSupportDesk"); }
    void CloseSupportDesk() override { Brokers::asked("CloseSupportDesk"); }
    void CancelCurrentNotifications() override { Brokers::asked("CancelCurrentNotifications"); }

protected:
    // The action has finished when this returns, so a caller sees its effects at once. The name
    // and the flag have no influence.
    bool Queue(std::string_view, bool, std::function<void()> action) override {
        action();
        return true;
    }
};
