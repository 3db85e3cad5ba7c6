/*
 * Answers the questions that battle screens ask about the account, and passes their actions on to
 * the network, analytics and ads. Most calls go straight to a manager of Account::Instance, and
 * the current battle is identified by the quest id in GamePlayer. A missing account means that the
 * game runs in the editor: many methods then return a neutral value or do nothing, while the
 * others may be called only with an account. Messages that need the server's id of the battle are
 * handed to GamePlayer::WithGameID().
 */
#include "battle_host/brokers/NetworkBroker.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/shell/IMainScreen.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/account/Profile.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/boosters/BoostersManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/BattleRequests.h"
#include "net/shell/IRewardedAds.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"

using foundation::ObjectExtensions::Find;
using net::Account;

namespace battle_host {
namespace {

// Looks up the bonus level of the current battle. It dereferences the account, so callers check
// IsEditor() first. They treat null as a battle that isn't a bonus level.
const net::BonusesManager::BonusQuest* FindBonus() {
    return Account::Instance->bonusesManager->GetBonusByQuestID(GamePlayer::Instance->GetQuestID());
}

net::SurvivalManager& Runs() { return *Account::Instance->survivalManager; }

// Unlike FindBonus(), this copes with a missing account. Null also stands for an unknown id or a
// tower without a quest. The pointer leads into the campaign's own data, so use it at once and
// don't store it.
const net::Quest* FindTowerQuest(std::string_view questId) {
    const auto* tower = Account::Instance ? Account::Instance->campaign->GetTowerByQuestID(questId) : nullptr;
    return tower && tower->quest ? &*tower->quest : nullptr;
}

}  // namespace

// The account is the only criterion: the same build counts as the editor until an account exists.
bool NetworkBroker::IsEditor() { return !Account::Instance; }
bool NetworkBroker::IsAdmin() { return Account::IsAdmin(); }
bool NetworkBroker::IsAdsFree() { return Account::Instance && Account::Instance->AdsFree; }

bool NetworkBroker::HasSpeedAutoMinLevel() {
    const auto& account = Account::Instance;
    return account && account->profile->level >= account->SpeedAutoMinLevel;
}

int32_t NetworkBroker::GetGoldBonusLevel() {
    const auto* const bonus = IsEditor() ? nullptr : FindBonus();
    // Zero covers three cases: no account, a battle that isn't a bonus level, and a level without
    // gold.
    return bonus ? bonus->gold : 0;
}

// Both events exist independently of the account, so screens can subscribe before there is one.
engine::Event<>& NetworkBroker::EventAccountUpdated() { return net::Events::EventAccountUpdated; }
engine::Event<>& NetworkBroker::EventDisconnect() { return net::TCPConnection::eventDisconnected; }

int32_t NetworkBroker::GetTalentQuality(battle::TalentsEnum talent) {
    // Only two talents are told apart. HealthRecoveryTalent is looked up as HeroesHealth, and
    // every other value as PassiveFreeAbilityChance. A talent that isn't found has quality 0.
    const bool isRecovery = talent == battle::TalentsEnum::HealthRecoveryTalent;
    const auto known = IsEditor() ? nullptr
                                  : Account::Instance->talentManager->GetTalent(
                                        isRecovery ? "HeroesHealth" : "PassiveFreeAbilityChance");
    return known ? known->Quality() : 0;
}

void NetworkBroker::QuestGetHelpReplays(std::string_view questId, engine::Event<const Replays&> callback) {
    net::ServerRequest::QuestGetHelpReplays(questId, std::move(callback));
}
void NetworkBroker::GetReplay(std::shared_ptr<battle::ReplayInfo> replay, engine::Event<> callback) {
    net::ServerRequest::GetReplay(std::move(replay), std::move(callback));
}

// Returns the manager's own list, not a copy, so it reflects later changes and mustn't outlive the
// account.
const std::vector<std::shared_ptr<battle::Hero>>& NetworkBroker::GetHeroes() {
    return Account::Instance->heroManager->Heroes;
}

void NetworkBroker::SetLoginPassNew() { net::TCPConnection::Instance->SetLoginPassNew(); }

void NetworkBroker::StarsControllerReturn(int64_t delta) {
    // Without an account there are no stars to keep track of, so both calls are ignored.
    if (Account::Instance) Account::Instance->starsController.Return(delta);
}
void NetworkBroker::StarsControllerReserv(int64_t delta) {
    if (Account::Instance) Account::Instance->starsController.Reserv(delta);
}

void NetworkBroker::SetCached(std::string_view key, bool value) { Account::Instance->SetCached(key, value); }
bool NetworkBroker::GetCachedBool(std::string_view key) {
    // A key that was never stored reads as false.
    return Account::Instance->GetCachedBool(key, false);
}

void NetworkBroker::BeginQuestCampaign() {
    if (const auto* quest = FindTowerQuest(GamePlayer::Instance->GetQuestID())) REPORT(BeginQuest, *quest);
}
void NetworkBroker::BeginQuestBonus() {
    // The editor check has to come before FindBonus(), which needs the account.
    if (const auto* bonus = IsEditor() ? nullptr : FindBonus()) REPORT(BeginQuest, bonus->quest);
}

int32_t NetworkBroker::GetCurrentRewardGold() { return IsEditor() ? 0 : Runs().currentGameReward.Gold; }
std::string NetworkBroker::GetResurrectPriceText() { return Runs().resurrectPrice.ToRichStringWithSpace(); }
bool NetworkBroker::IsSurvivalSimpleMode() { return Runs().IsSimpleMode(); }
int32_t NetworkBroker::GetSurvivalRecord() { return Runs().record; }
// With no resurrection left in gemResurrection this is true; from 1 upwards it is false.
bool NetworkBroker::NoGemsForResurrection() { return Runs().gemResurrection < 1; }

void NetworkBroker::SurvivalProcess(battle::QuestGame& game) {
    // Copies the player's commands now, and sends them as soon as the server's id of the battle is known.
    GamePlayer::Instance->WithGameID(Runs().PrepareSurvivalProcess(game));
}

// In the editor boosters cost nothing, because no request is made. Otherwise the request waits for
// the id of the battle, so the lambda holds a copy of the booster and no reference to this call.
void NetworkBroker::BoosterUsed(battle::GlobalAbilityEnum booster) {
    if (IsEditor()) return;
    GamePlayer::Instance->WithGameID(
        [booster](const std::string& id) { net::BoostersManager::UseBooster(booster, id); });
}

void NetworkBroker::ClanBossEventStoredValues() {
    // An account may have no clan boss event, in which case nothing is stored.
    if (Account::Instance->clanBossEvent) Account::Instance->clanBossEvent->StoredValues();
}

bool NetworkBroker::IsActiveSavedTeamPositions() {
    // Relies on the leagues being declared in ascending order. EPIC_III itself is already
    // excluded.
    return Account::Instance && Account::Instance->duelsManager->League() < battle::LeagueType::EPIC_III;
}

void AnalyticsManagerBroker::TrackRestart() {
    // The main screen does the reporting. If none is registered, the restart isn't tracked.
    if (const auto main = Find<IMainScreen>()) main->TrackRestart();
}
void AnalyticsManagerBroker::PropertyDamageText(bool value) { REPORT(PropertyDamageText, value); }

void AnalyticsManagerBroker::SurvivalResurrect() { REPORT(SurvivalResurrect, Runs().resurrectPrice); }
void AnalyticsManagerBroker::BeginSurvival(int32_t currentRollback) {
    REPORT(BeginSurvival, Runs().stage, currentRollback);
}
void AnalyticsManagerBroker::InAppPurchaseSurvivalLife() {
    // With 0 tickets left, one life is reported at the ticket price. With 1 or more nothing is
    // reported, because the life is covered by a ticket.
    if (Runs().tickets == 0)
        REPORT(InAppPurchase, "SurvivalLife", net::InAppPurchaseType::Accelerator, 1, Runs().ticketPrice);
}

// Returns whether the id belongs to a campaign quest, which is also the condition for the report.
bool AnalyticsManagerBroker::ViewHintQuest(std::string_view questId) {
    const auto* const quest = FindTowerQuest(questId);
    if (quest) REPORT(ViewHintQuest, *quest);
    return quest != nullptr;
}

// No services have to be started.
engine::Routine AdsManagerBroker::Initialize() { co_return; }

bool AdsManagerBroker::IsReady() {
    // The service is looked up at every call, so it may be registered after this broker.
    const auto ads = Find<net::IRewardedAds>();
    return ads && ads->IsReady();
}

bool AdsManagerBroker::HasHintAD() { return IsReady() && Account::Instance && Account::Instance->hasHintAD; }

// Calls back even if no ad can be offered, so the caller can put its next step in the callback
// without asking first. In that case the callback runs before this method returns.
void AdsManagerBroker::ShowTipsReplay(engine::Event<> shown) {
    const auto ads = Find<net::IRewardedAds>();
    if (ads && Account::Instance && Account::Instance->hasHintAD)
        ads->Show(net::AdType::QuestHint, {}, std::move(shown));
    else
        shown();
}

engine::Event<>& AdsManagerBroker::AvailableEvent() {
    // Callers get a reference, so the substitute has to outlive the call. Nothing here raises it.
    // A handler added to it isn't moved to the real event if an ads service appears later.
    static engine::Event<> never;
    const auto ads = Find<net::IRewardedAds>();
    return ads ? ads->AvailableEvent() : never;
}

// Nothing to create: services are added by SocialManager::Register.
void AdsManagerBroker::SocialManagerCreate() {}

}  // namespace battle_host
