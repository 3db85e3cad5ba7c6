#pragma once

#include <deque>
#include <optional>
#include <vector>

#include "battle/characters/HeroUtils.h"
#include "meta/rewards/ChestCard.h"
#include "net/chests/Chest.h"
#include "net/chests/ChestInfo.h"

namespace meta {

class UIOpenChestControl;

// The logic of UIOpenChestControl: the order of the cards, skipping, requests, and the chests that follow.
class ChestProcessingMediator {
public:
    explicit ChestProcessingMediator(UIOpenChestControl& view) : view(view) {}

    void MediateProcessReward(const net::Chest& opened);
    void MediateProcessReward(std::vector<ChestCard> readyCards);
    // Opens a chest of a paid pack. Without cards, only the summary is shown.
    void MediateProcessOffer(const net::Chest& opened);
    // Requests the next chest of a paid pack.
    void MediateProcessOffer();

    void OnClickProcessing();
    void OnClickSkipProcessing();
    void OnClickOpenNextProcessing();
    void OnClickCloseProcessing();
    // Called when all cards have been shown: completes the chest on the server, then offers what comes next.
    void CompleteChestProcessing();
    // Claims the current chest and newChest when the screen has failed. The server refuses completed chests.
    void TakeUnseen() const;

    const std::optional<ChestCard>& CurrentCard() const { return currentCard; }

    // Whether a chest has announced this hero since the last ForgetUnlocked().
    static bool IsUnlocked(battle::HeroEnum hero);
    static void ForgetUnlocked() { shouldBeUnlockedHeroes.clear(); }

private:
    void AddCards();
    void Begin();
    void TakeNextCard();
    void TakeNextStep();
    bool DeservesStep(const ChestCard& card) const;
    void ShowSummary(bool isSkipped);

    void CompleteChestCallback(const net::Chest* next);
    void ForgetChest();
    void ShowWayOn();
    bool HasNextSurvivalChest() const;
    bool HasStarsForNext() const;
    void OpenNextStars();
    void OpenNextSurvival();
    void OpenNextGems();
    void OpenNext(const net::ChestInfo& info);
    void TakeOpened(const net::Chest* opened);
    void Finish();

    UIOpenChestControl& view;
    std::optional<net::Chest> chest;
    std::optional<net::Chest> newChest;  // opened after the current chest
    std::vector<ChestCard> cards;
    size_t currentCardIndex = 0;
    std::optional<ChestCard> currentCard;
    // The cards left to show after a skip; nullopt unless the player has skipped.
    std::optional<std::deque<ChestCard>> fastOpenActionQueue;
    bool isActiveRequest = false;
    // True while the next chest is requested. Closing is blocked, as the chest may be paid for already.
    bool isOpening = false;

    static inline std::vector<battle::HeroEnum> shouldBeUnlockedHeroes;
};

}  // namespace meta
