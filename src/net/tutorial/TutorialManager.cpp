/*
 * Moves the player through the tutorial, whose progress is a single number in the account. A new
 * step is written there at once, sent to the server and reported, and the listeners and offers
 * follow when the server has stored it. A step that belongs to a battle can be put into
 * StepForTransaction instead, which leaves the account untouched.
 */
#include "net/tutorial/TutorialManager.h"

#include <limits>
#include <optional>

#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ProfileRequests.h"
#include "net/store/CampaignHeroOffer.h"

namespace net {
namespace {

// Larger than Finish, so that CheckStep() is true for every step once this is stored.
constexpr auto skipped = static_cast<TutorialStep>(std::numeric_limits<int32_t>::max());

// A table, because the chest steps lie between the towers: index 2 is Tower3, whereas Tower1 + 2
// would be Chest.
constexpr TutorialStep towerSteps[] = {TutorialStep::Tower1, TutorialStep::Tower2, TutorialStep::Tower3,
                                       TutorialStep::Tower4, TutorialStep::Tower5};

std::optional<TutorialStep> StepOf(int32_t towerIndex) {
    if (towerIndex < 0 || towerIndex >= std::ssize(towerSteps)) return std::nullopt;
    return towerSteps[towerIndex];
}

// The number for the analytics. PlayMode, with the value 2, gives 1, and Tower1, with the value 4,
// gives 3; a skipped tutorial gives 0.
int32_t ReportedStep(TutorialStep step) {
    if (step == TutorialStep::Start) return -1;
    if (step == TutorialStep::Finish) return -2;
    return step == skipped ? 0 : static_cast<int32_t>(step) - 1;
}

// Sets the step locally and sends it to the server.
void Store(TutorialStep step) {
    // Set without waiting for the reply, so that CheckStep() counts the step as done from now on.
    Account::Instance->tutorialStep = static_cast<int32_t>(step);
    ServerRequest::UpdateTooltipState(static_cast<int32_t>(step),
                                      {nullptr, [] {
                                           TutorialManager::eventStateChanged();
                                           Account::Instance->offerManager->UpdateState();
                                       }});
    REPORT(Tutorial, ReportedStep(step));
}

}  // namespace

// Also true without an account, which keeps SetState() from storing anything then. With Tower1
// stored, ChooseCampaign is done and Tower2 is not.
bool TutorialManager::CheckStep(TutorialStep step) {
    const auto& account = Account::Instance;
    return !account || account->tutorialStep < 0 || account->tutorialStep >= static_cast<int32_t>(step);
}

void TutorialManager::SetState(TutorialStep step) {
    if (!CheckStep(step)) Store(step);
}

void TutorialManager::SetStateTransaction(TutorialStep step) {
    if (Account::Instance) StepForTransaction = step;
}

void TutorialManager::SkipTutorial() { Store(skipped); }

void TutorialManager::CompleteTower(int32_t towerIndex) {
    if (const auto step = StepOf(towerIndex)) SetState(*step);
}

void TutorialManager::CompleteTowerTransaction(int32_t towerIndex) {
    if (const auto step = StepOf(towerIndex)) SetStateTransaction(*step);
}

}  // namespace net
