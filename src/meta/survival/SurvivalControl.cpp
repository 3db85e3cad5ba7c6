/*
 * Runs the survival page in two looks, the normal season and the tournament, and chooses between
 * them at each update. UpdateTournament sets isTournamentUIActive, which then decides the logo,
 * the progress bar, the medals and what the buttons open. The page also opens tournament dialogs
 * by itself and offers won medals, with flags that keep repeated updates from doing so again. A
 * finished survival battle is remembered until the next update, which may then animate the
 * progress.
 */
#include "meta/survival/SurvivalControl.h"

#include "battle_host/GamePlayer.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/components/TextRender.h"
#include "foundation/formatting/Terms.h"
#include "meta/passes/SurvivalPassDialog.h"
#include "meta/rankings/SingleBoards.h"
#include "meta/tournaments/SurvivalTournamentBegin.h"
#include "meta/tournaments/TournamentDialog.h"
#include "meta/tournaments/TournamentMedalDialog.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"
#include "net/survival/SurvivalManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using battle_host::GamePlayer;
using foundation::ObjectExtensions::Find;
using net::Account, net::TournamentEventState;
using ui::DialogMode;

namespace meta {

ENGINE_TYPE(SurvivalControl);

namespace {

// The distance in metres that fills the progress bar of a season.
constexpr int32_t seasonDistance = 5000;

}  // namespace

void SurvivalControl::OnCreated() {
    SurvivalBase::OnCreated();
    // The label follows the counter, so other code sets the counter and never the text.
    medalAnimatedCounter->eventUpdate.Add(
        this, [this] { medalValue->SetText(std::to_string(medalAnimatedCounter->GetCurrentValue())); });
    GamePlayer::GetGlobalEvents()->gameWillBeDestroyed.Add<&SurvivalControl::FollowBattle>(this);
}

// Only survival battles count. The flag waits here until ShowDistance uses it up, which may be
// long after the battle.
void SurvivalControl::FollowBattle() {
    if (GamePlayer::Instance && GamePlayer::Instance->GetGameType() == battle::GameType::survival)
        animateProgress = true;
}

void SurvivalControl::OnEnabled() {
    SurvivalBase::OnEnabled();
    // Allows one new offer of medals each time the page is enabled.
    areMedalsOffered = false;
}

// ---- Content.

void SurvivalControl::OnUpdateData(bool animated) {
    SurvivalBase::OnUpdateData(animated);
    const net::SurvivalManager& runs = *Account::Instance->survivalManager;
    // Has to come before the rest, which reads isTournamentUIActive.
    UpdateTournament();
    normalLogo->SetActive(!isTournamentUIActive);
    tournamentLogo->SetActive(isTournamentUIActive);
    if (isTournamentUIActive) {
        // The flag is only true when there is a tournament, so the pointer needs no check of its
        // own.
        const net::SurvivalTournament& tournament = *Account::Instance->survivalTournament;
        foundation::PlaceRender::Instance().SetText(std::to_string(tournament.Place()));
        medalTween->Show(false);
        // The bar is measured against the leader: 1200 points with a leader at 3000 give 1200 of
        // 3000.
        ShowDistance(tournament.Points(), tournament.top1Distance);
    } else {
        foundation::DistanceRender::Instance().SetText(std::to_string(runs.record));
        ShowDistance(runs.distance, seasonDistance);
    }
    // Shows or hides the whole button that contains seasonTime.
    resetTimerHintTransform->GetSceneObject().SetActive(runs.seasonTime.has_value());
    seasonTime->SetCustomText(foundation::Terms::Say("SEASON_RESET"));
    if (runs.seasonTime) seasonTime->SetTargetTime(*runs.seasonTime);
    UpdateMedalsState();
    championCupButton->UpdateView(Account::Instance->cupManager->GetCup(net::CupNameEnum::MARATHON));
}

void SurvivalControl::UpdateTournament() {
    const auto& tournament = Account::Instance->survivalTournament;
    // An invitation already counts as a tournament, before the tournament itself is active.
    isTournamentUIActive =
        tournament &&
        (tournament->IsActive() || tournament->State == TournamentEventState::SHOULD_SHOW_INVITE_SCREEN);
    if (tournament) OfferTournament(*tournament);
}

// Opens the invitation or the reward of a tournament by itself, but only once.
void SurvivalControl::OfferTournament(const net::SurvivalTournament& tournament) {
    const bool hasReward = tournament.State == TournamentEventState::HAS_REWARD;
    if (!hasReward && tournament.State != TournamentEventState::SHOULD_SHOW_INVITE_SCREEN) return;
    const auto navigation = Find<widgets::INavigation>();
    // The state is part of the key, so the same tournament can be offered twice, once for its
    // invitation and once for its reward.
    const std::pair offer(tournament.serverFinishTime, tournament.State);
    // Navigation is checked first. If it is missing, the offer isn't recorded, and a later update
    // can still make it.
    if (!navigation || std::exchange(offered, offer) == offer) return;
    if (hasReward) {
        navigation->LazyCreateDialog<SurvivalTournamentDialog>(DialogMode::Fullscreen, {},
                                                               {.isUnique = true});
        return;
    }
    navigation->LazyCreateDialog<SurvivalTournamentBegin>(
        DialogMode::FullscreenTransparent, [](SurvivalTournamentBegin& dialog) { dialog.Init(true); },
        {.isLocking = true});
}

void SurvivalControl::ShowDistance(int32_t distance, int32_t longest) {
    progressControl->currDistance = distance;
    progressControl->maxDistance = longest;
    // The exchange stands first, so the flag is used up even if the distance didn't grow. After a
    // battle that raises it from 1200 to 1500 the bar is animated; the next update with 1500 is
    // not.
    progressControl->UpdateData(
        std::exchange(animateProgress, false) && progressControl->prevDistance < distance, false);
    // Written last, because the comparison above needs the earlier distance.
    progressControl->prevDistance = distance;
}

void SurvivalControl::UpdateMedalsState() {
    const auto& tournament = Account::Instance->survivalTournament;
    // During an invitation, the medals stay as they are and aren't offered.
    if (tournament && tournament->State == TournamentEventState::SHOULD_SHOW_INVITE_SCREEN) return;
    // While medals are being counted up, an update must not reset the counter or hide its object.
    if (!isAnimatingMedals) {
        medalValueObject->SetActive(isTournamentUIActive);
        medalAnimatedCounter->SetValue(Account::Instance->survivalMedal, false);
    }
    // The exchange comes last, so the one offer isn't spent when no medals were won or an
    // animation is still running.
    if (Account::Instance->survivalManager->deltaMedal != 0 && !isAnimatingMedals &&
        !std::exchange(areMedalsOffered, true))
        OfferMedals();
}

// The dialog gets a function instead of finished data, so the amounts are read when it asks for
// them. If the page is gone by then, the function returns nothing.
void SurvivalControl::OfferMedals() {
    const auto find = [page = engine::Ref(this)]() -> std::optional<TournamentMedalDialog::Data> {
        if (!page) return std::nullopt;
        const int64_t won = Account::Instance->survivalManager->deltaMedal;
        // The medals won aren't part of survivalMedal yet: with 40 medals and 5 won, the count
        // ends at 45 and 5 are added.
        TournamentMedalDialog::Data medals{.endCount = Account::Instance->survivalMedal + won,
                                           .addCount = won,
                                           .target = page->medalIconRect,
                                           .counter = page->medalAnimatedCounter,
                                           .medalType = net::MedalType::SurvivalTournament};
        // In a tournament the medals are on the page already, so nothing has to be shown or hidden
        // around the count.
        if (page->isTournamentUIActive) return medals;
        // Without a tournament, the medals are only shown while they are counted up.
        medals.onStart = {page.Get(), [page] {
                              page->medalValueObject->SetActive(true);
                              page->medalTween->Show(true);
                          }};
        medals.onComplete = {page.Get(), [page] { page->medalTween->Hide(true); }};
        return medals;
    };
    // If the offer isn't taken, the flag stays false and updates go on setting the counter.
    // Otherwise the callback releases it.
    isAnimatingMedals = TournamentMedalDialog::Offer(find, {this, [this] { isAnimatingMedals = false; }});
}

// ---- Buttons.

void SurvivalControl::ClickLeaderboard() {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    if (isTournamentUIActive)
        stack.Create<SurvivalTournamentDialog>(DialogMode::Fullscreen);
    else
        stack.Create<LeaderboardSurvivalDialog>(DialogMode::Popup);
}

// During a tournament the bar is a second way to the ranking. Otherwise it opens the dialog that
// OfferTournament uses for invitations, but with false for Init.
void SurvivalControl::ClickOnTopProgressBar() {
    if (isTournamentUIActive) return ClickLeaderboard();
    ui::UIControlStack::GetActive()->Show<SurvivalTournamentBegin>(
        DialogMode::Popup, [](SurvivalTournamentBegin& dialog) { dialog.Init(false); });
}

// An earned chest is opened through the manager, and one that still waits leads to the pass
// dialog.
void SurvivalControl::ClickChest() {
    if (IsChestEarned()) return net::SurvivalManager::SurvivalOpenChest();
    ui::UIControlStack::GetActive()->Create<SurvivalPassDialog>(DialogMode::FullscreenWithPanelChest);
}

// The hint is placed by the screen rectangle of the timer's button, which is only active while the
// season has an end time.
void SurvivalControl::ClickResetTimer() {
    engine::Instantiate(hintPrefab)
        .Initialize(foundation::Terms::Say("HINTS/TIMER_RESET_SURVIVAL"),
                    ui::RectTransformExtension::GetScreenRectWithPadding(*resetTimerHintTransform), false);
}

// Lists the rewards held by the account, placed by medalHintTransform in the same way as the
// timer's hint.
void SurvivalControl::ClickMedal() {
    engine::Instantiate(medalHintPrefab)
        .Initialize(Account::Instance->survivalMedalRewards,
                    ui::RectTransformExtension::GetScreenRectWithPadding(*medalHintTransform),
                    net::MedalType::SurvivalTournament, false);
}

}  // namespace meta
