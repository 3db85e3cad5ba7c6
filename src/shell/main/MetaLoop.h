#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "net/account/AppEvents.h"
#include "net/campaign/Campaign.h"
#include "shell/main/DialogQueue.h"

namespace shell {

// Opens what is due: each frame all steps of its table, one after the other, each as soon as nothing is in
// its way. It is switched on with the log-in.
class MetaLoop : public engine::Component {
public:
    DialogQueue dialogs;
    // The player has opened a push message, and wasn't led to what it is about yet. A lost link takes the
    // loop along, but may bring back the battle for whose end this waits.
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

    // Newly opened, until the map has moved there.
    net::Campaign::Tower *activatedTower = nullptr, *activatedChallengeTower = nullptr;
    // The map has moved there last, and may go on to the tower from this second on.
    net::Campaign::Tower* seenChallengeTower = nullptr;
    double seenUntil = 0;
    // Since the last screen that celebrated them.
    std::vector<net::LevelUpArgs> levelUpArgs;
    // A newer one takes its place.
    std::optional<net::RateUsEvent> rateUsEventArgs;

    // Until when those last to which the player was invited.
    int64_t starsInvitation = 0, clanInvitation = 0;

    ENGINE_CLASS(MetaLoop, (engine::Component))
};

}  // namespace shell
