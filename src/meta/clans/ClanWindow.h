#pragma once

#include <string_view>

#include "ui/controls/UIControl.h"

namespace meta {

class MainView;
class StartView;

// The clans' place on the main screen: the player's own, or those that he can join.
class ClanWindow : public ui::UIControl {
public:
    // The last one that was made.
    static inline engine::Ref<ClanWindow> Instance;

    // The player joins a clan, or is told why he can't. Asked to, it leads him there.
    static void JoinClan(std::string_view clanId, bool isOpenClanTabAndCloseAllDialogs);

    // Shows the view that the account asks for, or in any case that for players without a clan.
    void UpdateGuild(bool animated, bool isForcedBreak);
    void ForcedSwitchToStartPage() { UpdateGuild(false, true); }
    // Loads the open clans anew.
    void UpdateItems();
    // After a tap on the notice that tells of a new message.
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
