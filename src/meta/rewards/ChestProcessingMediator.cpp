/*
 * Leads the player through opened chests: it turns a chest into cards, reveals one per tap, shows
 * the summary, and then finds out what can be opened next. MediateProcessReward() starts a
 * sequence, OnClickProcessing() advances it, and OnClickSkipProcessing() replaces the remaining
 * cards with a short queue. CompleteChestProcessing() then reports the chest to the server, and
 * the answer decides which final state the view shows. The flag isActiveRequest holds back further
 * requests, while isOpening marks the wait for a new chest, during which the screen can't be
 * closed.
 */
#include "meta/rewards/ChestProcessingMediator.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "engine/routines/Routines.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ChestRequests.h"
#include "net/shell/IRewardScreens.h"
#include "net/shell/IRewardedAds.h"
#include "net/store/CampaignHeroOffer.h"
#include "net/survival/SurvivalManager.h"

using foundation::ObjectExtensions::Find;
using net::Account;
using net::OpenNextEnum;

namespace meta {

// AddCards() fills this list with the announced heroes. ChestCardView asks it whether to show a
// hero in color.
bool ChestProcessingMediator::IsUnlocked(battle::HeroEnum hero) {
    return std::ranges::find(shouldBeUnlockedHeroes, hero) != shouldBeUnlockedHeroes.end();
}

// ---- The cards.

void ChestProcessingMediator::MediateProcessReward(const net::Chest& opened) {
    chest = opened;
    cards.clear();
    AddCards();
    Begin();
}

void ChestProcessingMediator::MediateProcessReward(std::vector<ChestCard> readyCards) {
    // Ready cards come without a chest, so CompleteChestProcessing() has nothing to report for
    // them and goes straight to the closing state.
    chest.reset();
    cards = std::move(readyCards);
    Begin();
}

void ChestProcessingMediator::Begin() {
    // Drops what is left of a skipped sequence, otherwise the next taps would continue it.
    fastOpenActionQueue.reset();
    currentCardIndex = 0;
    view.UpdateCardsLeft(static_cast<int32_t>(cards.size()));
}

// New heroes are announced before any cards are shown.
void ChestProcessingMediator::AddCards() {
    // The returned pointer is valid only until the next card is added, so the loops below fill in
    // the card at once. A hero missing from the roster is logged and gives null, and his reward
    // gets no card.
    const auto add = [&](ChestCard::CardType type, battle::HeroEnum kind) -> ChestCard* {
        ChestCard card{.type = type, .name = std::string(base::EnumName(kind))};
        card.hero = Account::Instance->heroManager->GetHeroByType(kind);
        if (card.hero) return &cards.emplace_back(std::move(card));
        base::LogWarning(fmt::format("A chest holds cards of an unknown hero {}", static_cast<int>(kind)));
        return nullptr;
    };
    // The first pass adds the announcements, the second the cards of all heroes. For a new hero A
    // and a known hero B the order is: A announced, cards of A, cards of B.
    for (const bool isAnnounced : {true, false}) {
        for (const net::HeroReward& reward : chest->heroes) {
            if (isAnnounced && !reward.shouldBeUnlocked) continue;
            ChestCard* const card = add(ChestCard::CardType::Hero, reward.type);
            if (!card) continue;
            card->count = reward.count;
            card->shouldBeUnlocked = isAnnounced;
            if (isAnnounced) shouldBeUnlockedHeroes.push_back(reward.type);
        }
    }
    for (const net::AbilityPowerReward& reward : chest->abilityPowers) {
        ChestCard* const card = add(ChestCard::CardType::Ability, reward.type);
        if (!card) continue;
        card->abilityPower = reward.power;
        card->gold = reward.gold;
        card->heroDeltaPower = reward.heroDeltaPower;
    }
    if (!chest->avatar.empty()) cards.push_back({.type = ChestCard::CardType::Avatar, .name = chest->avatar});
}

void ChestProcessingMediator::MediateProcessOffer(const net::Chest& opened) {
    // Only chests with hero or spell cards are revealed card by card. For others the list stays
    // empty and the summary follows immediately.
    if (opened.HasHeroesCards() || opened.HasAbilitiesCards()) return view.ProcessReward(opened);
    chest = opened;
    cards.clear();
    Begin();
    ShowSummary(false);
}

// If the server refuses the next chest, there is nothing left to tap, so the screen closes.
void ChestProcessingMediator::MediateProcessOffer() {
    if (isActiveRequest) return;
    isActiveRequest = isOpening = true;
    fastOpenActionQueue.reset();
    net::ServerRequest::ProcessOffer({&view, [this](const net::Chest* opened) {
                                          // Both flags are cleared first, so that the next step
                                          // can send requests of its own.
                                          isActiveRequest = isOpening = false;
                                          opened ? view.ProcessOffer(*opened) : Finish();
                                      }});
}

// ---- Taps.

void ChestProcessingMediator::OnClickProcessing() {
    // Without a chest and cards there is nothing to advance. A chest without cards passes this
    // check and leads to the summary.
    if (!chest && cards.empty()) return;
    if (fastOpenActionQueue) return TakeNextStep();
    if (currentCardIndex < cards.size())
        TakeNextCard();
    else
        ShowSummary(false);
}

void ChestProcessingMediator::TakeNextCard() {
    // This tap was used up by the celebration, so the index stays and the next card waits for
    // another tap.
    if (view.CelebrateNewHero()) return;
    currentCard = cards[currentCardIndex];
    view.SetNextCardState(*currentCard, currentCardIndex == 0);
    // From here on the index points to the card after the current one. With 3 cards, the first tap
    // makes it 1 and leaves 2.
    ++currentCardIndex;
    view.UpdateCardsLeft(static_cast<int32_t>(cards.size() - currentCardIndex));
}

void ChestProcessingMediator::TakeNextStep() {
    // The last short card stays until one more tap, which finds the queue empty and opens the
    // summary.
    if (fastOpenActionQueue->empty()) {
        fastOpenActionQueue.reset();
        return ShowSummary(false);
    }
    // Copied before the element is removed from the queue.
    currentCard = fastOpenActionQueue->front();
    fastOpenActionQueue->pop_front();
    view.UpdateCardsLeft(static_cast<int32_t>(fastOpenActionQueue->size()));
    view.SetFastCardState(*currentCard);
}

// Shows the rest briefly. Begins with the current card, because the player may not have seen all of it.
void ChestProcessingMediator::OnClickSkipProcessing() {
    // The short sequence is already running and must not be built anew.
    if (fastOpenActionQueue) return;
    view.HideSkipButton();
    std::deque<ChestCard> steps;
    // An index of 3 means that card 2 is on the screen, so the loop begins with 2. Before the
    // first tap the index is 0, and subtracting 1 would wrap around to a huge value.
    for (size_t i = currentCardIndex > 0 ? currentCardIndex - 1 : 0; i < cards.size(); ++i)
        if (DeservesStep(cards[i])) steps.push_back(cards[i]);
    // With nothing worth a step the summary opens directly, and the view is told that cards were
    // skipped.
    if (steps.empty()) return ShowSummary(true);
    fastOpenActionQueue = std::move(steps);
    view.OpenShort();
    TakeNextStep();
}

bool ChestProcessingMediator::DeservesStep(const ChestCard& card) const {
    switch (card.type) {
        case ChestCard::CardType::Avatar:
            return true;
        case ChestCard::CardType::Ability:
            // Only a spell stronger than the hero's own gets a step; one of equal power is left to
            // the summary.
            return card.abilityPower > card.hero->abilityPower;
        case ChestCard::CardType::Hero:
            // Announcements are left out, otherwise a new hero would be shown twice.
            return !card.shouldBeUnlocked && card.MakesHeroNew();
        default:
            return false;
    }
}

void ChestProcessingMediator::ShowSummary(bool isSkipped) {
    // The view gets an empty chest if the cards came without one.
    view.SetFinalAnimationState(chest.value_or(net::Chest()), cards, isSkipped);
}

// ---- The next chest.

void ChestProcessingMediator::CompleteChestProcessing() {
    if (!chest) return view.SetCloseFinalState();
    // Another tap must not report the same chest again while the answer is pending.
    if (isActiveRequest) return;
    isActiveRequest = true;
    net::ServerRequest::CompleteChest(
        *chest, {&view, [this](const net::Chest* next) { CompleteChestCallback(next); }},
        {&view, [this] { ForgetChest(); }});
}

void ChestProcessingMediator::TakeUnseen() const {
    // Covers the chest on the screen and the one that came with it, whichever of them exist.
    for (const auto& left : {chest, newChest})
        if (left) UIOpenChestControl::TakeUnseen(*left);
}

// Called if the server refuses the chest: the player gets nothing, and can only close the screen.
void ChestProcessingMediator::ForgetChest() {
    isActiveRequest = false;
    // Without chest and cards, further taps in OnClickProcessing() do nothing, and
    // CompleteChestProcessing() sends no second request.
    chest.reset();
    cards.clear();
    view.SetCloseFinalState();
}

void ChestProcessingMediator::CompleteChestCallback(const net::Chest* next) {
    // Must be stored before ShowWayOn(), which checks it first. The answer is copied, because it
    // is used only when the player closes the screen.
    newChest = next ? std::optional(*next) : std::nullopt;
    isActiveRequest = false;
    REPORT(OpenChest, *chest);
    view.Try([this] { ShowWayOn(); });
}

void ChestProcessingMediator::ShowWayOn() {
    // A chest that came with this one is opened before any other is offered.
    if (newChest) return view.SetCloseFinalState();
    const Account& account = *Account::Instance;
    if (view.OpenNext == OpenNextEnum::Gems) {
        // Without information about this type there is no price to show, and the method ends with
        // the closing state.
        if (const auto* const info = account.chestsManager->GetInfo(chest->type))
            return view.SetOpenNextGemsFinalState(*info);
    }
    const net::ChestKeysManager& keys = *account.chestKeysManager;
    // Another chest for stars needs a key, unless maxKeys is below 1. With 0 keys of 5 nothing is
    // offered; with maxKeys at 0 the number of keys doesn't matter.
    if (view.OpenNext == OpenNextEnum::Stars && (keys.keys > 0 || keys.maxKeys < 1)) {
        // Paying with stars takes precedence; the advertisement is offered only if they don't
        // suffice.
        if (HasStarsForNext()) return view.SetOpenNextStarsFinalState();
        if (account.hasChestAD) return view.SetOpenNextADFinalState();
    }
    if (HasNextSurvivalChest()) return view.SetOpenNextSurvivalFinalState();
    view.SetCloseFinalState();
}

bool ChestProcessingMediator::HasNextSurvivalChest() const {
    // Used both to offer the next survival chest and to check the tap on it, so the two can't
    // disagree on the rule.
    return view.OpenNext == OpenNextEnum::None && chest->from == "Survival" &&
           Account::Instance->survivalManager->chestState == 1;
}

bool ChestProcessingMediator::HasStarsForNext() const {
    const Account& account = *Account::Instance;
    const auto* const info = account.chestsManager->NextStarChestInfo();
    // Having exactly the price is enough: 40 stars pay for a chest of 40. Without a next chest the
    // result is false.
    return info && account.starsController.Real() >= info->Price.Value;
}

void ChestProcessingMediator::OnClickOpenNextProcessing() {
    if (isActiveRequest) return;
    // The three conditions require different values of OpenNext, so a tap opens one kind of chest.
    if (view.OpenNext == OpenNextEnum::Stars) OpenNextStars();
    if (view.OpenNext == OpenNextEnum::Gems) OpenNextGems();
    if (HasNextSurvivalChest()) OpenNextSurvival();
}

void ChestProcessingMediator::OpenNextStars() {
    const Account& account = *Account::Instance;
    const auto* const info = account.chestsManager->NextStarChestInfo();
    if (!info) return;
    // Checked anew at the tap, because the number of stars may have changed since the button was
    // shown.
    if (HasStarsForNext()) return OpenNext(*info);
    const auto ads = Find<net::IRewardedAds>();
    if (!account.hasChestAD || !ads) return;
    // Only this flag is set while the advertisement runs; OpenNext() sets isOpening once the
    // reward is granted. The callback keeps its own copy of the chest's information for that
    // moment.
    isActiveRequest = true;
    // If the reward arrives before the advertisement closes, the next chest is being requested: stay busy.
    ads->Show(net::AdType::StarsChest, {&view, [this] { isActiveRequest = isOpening; }},
              {&view, [this, next = *info] { OpenNext(next); }});
}

void ChestProcessingMediator::OpenNextGems() {
    const Account& account = *Account::Instance;
    const auto* const info = account.chestsManager->GetInfo(chest->type);
    if (!info) return;
    const bool isForGems = info->Price.Currency() == foundation::PriceInfo::CurrencyType::Gems;
    // Only a price in gems is checked here. If the player has too few, the gem shop opens with
    // this price and no request is sent.
    if (!isForGems || account.CheckPrice(info->Price)) return OpenNext(*info);
    if (const auto screens = Find<net::IRewardScreens>()) screens->ShowGemShop(info->Price);
}

void ChestProcessingMediator::OpenNextSurvival() {
    // Both flags stay set until TakeOpened() gets the answer, which blocks other requests and the
    // closing of the screen.
    isActiveRequest = isOpening = true;
    net::SurvivalManager::SurvivalChestRequest(
        {&view, [this](const net::Chest* opened) { TakeOpened(opened); }});
}

void ChestProcessingMediator::OpenNext(const net::ChestInfo& info) {
    isActiveRequest = isOpening = true;
    net::ServerRequest::OpenChestSimple(info,
                                        {&view, [this](const net::Chest* opened) { TakeOpened(opened); }});
}

void ChestProcessingMediator::TakeOpened(const net::Chest* opened) {
    // Cleared even if no chest was opened. The current screen then stays, and the player can try
    // again or close it.
    isActiveRequest = isOpening = false;
    if (opened) view.ProcessReward(*opened);
}

namespace {

// Restarts a battle that is still running below this screen, because the player couldn't see it.
void RestartBattle() {
    const auto& player = battle_host::GamePlayer::Instance;
    const battle::QuestGame* const game = player ? player->GetGame() : nullptr;
    // A finished or invalid battle is left as it is.
    if (!game || !game->IsValid || game->IsComplete()) return;
    engine::StartRoutine(*player, [host = player, game]() -> engine::Routine {
        while (net::TCPConnection::Instance->HasAnyRequests()) co_await engine::NextFrame();
        // The player may have started another battle during the wait. The old pointer is only
        // compared, not followed, because its battle may be gone by then.
        if (host->GetGame() == game) host->Restart();
    });
}

}  // namespace

void ChestProcessingMediator::OnClickCloseProcessing() {
    // The answer with the next chest is still on its way and needs this screen.
    if (isOpening) return;
    // The chest that came along is next. It is taken out of the field, so that another tap on
    // close doesn't open it twice.
    if (newChest) return view.ProcessReward(*std::exchange(newChest, {}));
    // A pending offer is processed before the screen may finally close.
    if (Account::Instance->offerProcessingData) return view.ProcessOffer();
    Finish();
}

void ChestProcessingMediator::Finish() {
    // The view gets null if the cards came without a chest or the server refused it.
    view.MakeAllFinishActions(chest ? &*chest : nullptr);
    RestartBattle();
}

}  // namespace meta
