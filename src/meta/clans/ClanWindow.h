#pragma once

#include <string_view>

#include "ui/controls/UIControl.h"

namespace meta {

class MainView;
class StartView;

// The clan tab of the main screen. Shows the player's clan, or clans that the player can join.
class ClanWindow : public ui::UIControl {
public:
    // The most recently created window.
    static inline engine::Ref<ClanWindow> Instance;

    // Joins a clan, and opens this tab afterwards if wanted. If joining fails, the player is told why.
    static void JoinClan(std::string_view clanId, bool isOpenClanTabAndCloseAllDialogs);

    // Shows the player's clan. Without a clan, or if isForcedBreak is set, shows the start page.
    void UpdateGuild(bool animated, bool isForcedBreak);
    void ForcedSwitchToStartPage() { UpdateGuild(false, true); }
    // Reloads the list of open clans.
    void UpdateItems();
    // Opens the clan's notice if the player has tapped a notification about it.
    void ShowMessageIfWanted();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void FollowAccount() { UpdateGuild(true, false); }

    engine::Ref<StartView> startView;
    engine::Ref<MainView> mainView;

    ENGINE_CLASS(ClanWindow, (ui::UIControl), (startView, mainView))
};

}  // namespace meta
