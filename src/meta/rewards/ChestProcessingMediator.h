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

// What the screen of a chest does next: which card comes with a tap, what a skip leaves out, what is asked of
// the server, and how one chest follows another.
class ChestProcessingMediator {
public:
    explicit ChestProcessingMediator(UIOpenChestControl& view) : view(view) {}

    void MediateProcessReward(const net::Chest& opened);
    void MediateProcessReward(std::vector<ChestCard> readyCards);
    // Without cards there is nothing to wait for.
    void MediateProcessOffer(const net::Chest& opened);
    // The next one that was paid.
    void MediateProcessOffer();

    void OnClickProcessing();
    void OnClickSkipProcessing();
    void OnClickOpenNextProcessing();
    void OnClickCloseProcessing();
    // The player has seen it all.
    void CompleteChestProcessing();

    const std::optional<ChestCard>& CurrentCard() const { return currentCard; }

    // Chests have brought such a hero, since the last one that was left over from an earlier run.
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
    std::optional<net::Chest> newChest;  // follows without being asked for
    std::vector<ChestCard> cards;
    size_t currentCardIndex = 0;
    std::optional<ChestCard> currentCard;
    // What a skip has left to be seen. None while nothing is skipped.
    std::optional<std::deque<ChestCard>> fastOpenActionQueue;
    bool isActiveRequest = false;
    // The next chest is paid already: nobody may leave without it.
    bool isOpening = false;

    static inline std::vector<battle::HeroEnum> shouldBeUnlockedHeroes;
};

}  // namespace meta
