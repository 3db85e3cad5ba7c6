#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "net/account/AppEvents.h"
#include "net/campaign/Campaign.h"
#include "shell/main/DialogQueue.h"

namespace shell {

// Opens the screens that wait for their turn, such as rewards, news and hints. Tries all its steps in each
// frame, and each acts as soon as nothing blocks it. Enabled after log-in.
class MetaLoop : public engine::Component {
public:
    DialogQueue dialogs;
    // True after the player has opened a push message, until its page opens. Static, so that it survives a
    // lost connection: the page may wait for the end of a battle, which is resumed then.
    static inline bool isPushOpened = false;

    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;

private:
    struct Step;
    static const Step steps[];

    void LevelUpHandler(const net::LevelUpArgs& args) { levelUpArgs.push_back(args); }
    void LeagueUpHandler(const net::LeagueUpEvent& event);
    void RateUsHandler(const net::RateUsEvent& args) { rateUsEventArgs = args; }

    void HandleEventTowersOpened(net::Campaign::Tower* tower, net::Campaign::Tower* challenge);
    void OpenLeftChest();
    void FollowPush();
    void FocusMap();
    void GoOnToTower();
    void ShowBossReward();
    void RateUsAction();
    void OpenNextDialog();
    void ShowOffers();
    void ShowHints();
    void ShowLevelUp();
    void ShowNotification();
    void InviteToTournaments();
    void ShowNews();
    void RemindOfDeletion();
    void CompleteCup();

    // Newly opened towers; null once the map has moved there.
    net::Campaign::Tower *activatedTower = nullptr, *activatedChallengeTower = nullptr;
    // The challenge tower to which the map moved last, and the time in seconds at which it may move on.
    net::Campaign::Tower* seenChallengeTower = nullptr;
    double seenUntil = 0;
    // New levels since the last UILevelUpScreen.
    std::vector<net::LevelUpArgs> levelUpArgs;
    // The server's request to ask for a rating. A newer one replaces it.
    std::optional<net::RateUsEvent> rateUsEventArgs;

    // True while rewards fly over the main screen, and after that until a page opened meanwhile is closed.
    bool isWaitingForRewards = false;

    // The end times of the last tournaments to which the player was invited.
    int64_t starsInvitation = 0, clanInvitation = 0;
    // False after the news has failed to show. It stays unread, and is tried again after the next log-in.
    bool canShowNews = true;

    ENGINE_CLASS(MetaLoop, (engine::Component))
};

}  // namespace shell
