/*
 * Switches the main window between the campaign, the duels, the survival mode and the page of
 * cards that leads to them. The Show methods check the locks and then go through SetMode, which
 * turns the pages on and off and stores the choice; the clan boss and the tournaments open on
 * their own and leave the mode alone. OnUpdateData refreshes the contents of the window without
 * changing the mode. The title and the survival page depend on activeMode, so both SetMode and the
 * refresh bring them up to date.
 */
#include "shell/main/ModeWindow.h"

#include "base/text/EnumNames.h"
#include "engine/resources/Resources.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/components/TextRender.h"
#include "foundation/settings/StoredValues.h"
#include "meta/clans/boss/ClanBossScreen.h"
#include "meta/map/MapControl.h"
#include "meta/map/MapExpander.h"
#include "meta/survival/SurvivalBase.h"
#include "meta/tournaments/ClanTournamentDialog.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/campaign/Campaign.h"
#include "net/survival/SurvivalManager.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/main/ModeItemSurvival.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/AndroidEscapeKeyHandler.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/lists/TransformUtils.h"
#include "widgets/LevelLock.h"
#include "widgets/hints/HintBase.h"

using net::Activities, net::Campaign, net::TutorialManager;
using ui::KeyController;
namespace LevelLock = widgets::LevelLock;

namespace shell {

ENGINE_TYPE(ModeWindow);

namespace {

constexpr char GAME_MODE[] = "SelectGameScreen/Mode";

std::optional<std::string> Translate(const std::string& term) {
    return engine::Engine::Get().localization.Translate(term);
}

std::optional<std::string> GetTitle(ModeWindow::ScreenMode mode) {
    switch (mode) {
        case ModeWindow::ScreenMode::DUELS:
            return Translate("ARENA/TITLE");
        case ModeWindow::ScreenMode::CAMPAIGN:
            return Translate("CAMPAIGN");
        case ModeWindow::ScreenMode::SURVIVAL:
            // This name depends on the player's progress, so the title has to be written again on
            // a refresh, not only on a change of mode.
            return ModeItemSurvival::GetTitle();
        case ModeWindow::ScreenMode::MAIN:
            break;
    }
    return Translate("TAB/MAP");
}

}  // namespace

ModeWindow::ScreenMode ModeWindow::GetMode() {
    // Read from the preferences once, then kept in memory. The mode is stored as a number, so
    // reordering ScreenMode would change the meaning of values already saved.
    if (!mode) mode = static_cast<ScreenMode>(foundation::GetPreferences().GetInt(GAME_MODE, 0));
    return *mode;
}

void ModeWindow::SetMode(ScreenMode value) {
    ui::BubbleBase::Clear();
    widgets::HintBase::Clear();
    // Must come before SetTitle and SetSurvivalPage, which read it.
    activeMode = value;
    SetTitle();
    mapControl->SetActive(value == ScreenMode::CAMPAIGN);
    duelsControl->SetActive(value == ScreenMode::DUELS);
    SetSurvivalPage();
    playModeControl->SetActive(value == ScreenMode::MAIN);
    // The campaign does without this head, as the map has its own close button, followed in
    // OnEnabled.
    const bool hasHead = value == ScreenMode::DUELS || value == ScreenMode::SURVIVAL;
    pageHead->SetActive(hasHead);
    if (hasHead) closeButtonTween->Show(true);
    if (ground) ground->SetActive(value != ScreenMode::CAMPAIGN);
    mode = value;
    foundation::GetPreferences().SetInt(GAME_MODE, static_cast<int32_t>(value));
}

void ModeWindow::ShowCampaign() {
    SetMode(ScreenMode::CAMPAIGN);
    // The map moves only to a last tower that is open and has no stars yet. With 1 star or more it
    // stays where it is.
    const Campaign::Tower* const next = net::Account::Instance->campaign->LastTower;
    if (meta::MapExpander::Instance && next && !next->IsLocked && next->StarsCount() == 0)
        meta::MapExpander::Instance->MoveToLastTower(false);
}

void ModeWindow::ShowDuels() {
    // The hint takes the place of the change, so the current mode stays both on screen and in the
    // preferences.
    if (Activities::IsDuelsLocked()) return LevelLock::ShowHint(Activities::DuelsLockValue);
    SetMode(ScreenMode::DUELS);
}

void ModeWindow::ShowSurvival() {
    if (Activities::IsSurvivalLocked()) return LevelLock::ShowHint(Activities::SurvivalLockValue);
    SetMode(ScreenMode::SURVIVAL);
}

void ModeWindow::ShowClanBoss() {
    if (Activities::IsClanLocked()) return LevelLock::ShowHint(Activities::ClansLockValue);
    meta::ClanBossScreen::Open();
}

void ModeWindow::ShowStarsTournament() {
    // Without a tournament a click does nothing.
    if (net::Account::Instance->starsTournament)
        ui::UIControlStack::GetActive()->Create<meta::StarsTournamentDialog>(ui::DialogMode::Fullscreen);
}

void ModeWindow::ShowClanStarsTournament() { meta::ClanTournamentDialog::Open(); }

// The object must carry a MapControl, since the result is used without a check.
meta::MapControl& ModeWindow::FindMapControl() const {
    return *mapControl->FindComponent<meta::MapControl>();
}

void ModeWindow::OnCreated() { Follow(TutorialManager::eventStateChanged); }

void ModeWindow::OnEnabled() {
    BaseView::OnEnabled();
    FindMapControl().eventButtonCloseClick.Add<&ModeWindow::ShowMain>(this);
    KeyController::RegisterHandlerWithPriority<&ModeWindow::HandleEscape>(KeyController::escape, this, 0);
}

// Undoes OnEnabled in reverse order. Method, key and priority must match those of the
// registration.
void ModeWindow::OnDisabled() {
    KeyController::UnregisterHandlerWithPriority<&ModeWindow::HandleEscape>(KeyController::escape, this, 0);
    FindMapControl().eventButtonCloseClick.Remove<&ModeWindow::ShowMain>(this);
    BaseView::OnDisabled();
}

void ModeWindow::HandleEscape() {
    // On the main page there is nothing to go back to, and the tutorial must not be left this way.
    if (ui::IsBackKeyFree() && !TutorialManager::IsTutorialActive() && GetMode() != ScreenMode::MAIN)
        ShowMain();
}

void ModeWindow::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Account& account = *net::Account::Instance;
    SetTitle();
    SetCards(!TutorialManager::IsTutorialActive());
    campaginProgress->Init(account.campaign->RewardedStarsCount, Campaign::TotalStarsCount);
    SetCampaignStuff();
    SetSurvivalPage();
    foundation::DistanceRender::Instance().SetText(std::to_string(account.survivalManager->record));
    SortEvents();
    buttonsSlider->UpdateButtons();
}

// During the tutorial only the campaign is shown, and its picture takes the place of the cards.
void ModeWindow::SetCards(bool areShown) {
    for (const auto& item : {duelsModeItem, survivalModeItem}) item->SetActive(areShown);
    cards->GetSceneObject().SetActive(areShown);
    // With cards 300 high the offset is 0 while they are shown and -300 while they are hidden,
    // which stretches the control over their place.
    playModeControl->FindComponent<engine::RectTransform>()->SetOffsetMin(
        {0, areShown ? 0 : -cards->GetSize().y});
}

// After the last stage the page for seasons replaces the one for stages.
void ModeWindow::SetSurvivalPage() {
    const auto& account = net::Account::Instance;
    // Without an account the page for stages is the default.
    const bool isSimple = !account || account->survivalManager->IsSimpleMode();
    const bool isShown = activeMode == ScreenMode::SURVIVAL;
    // Outside the survival mode both flags are false, so at most one of the pages is active.
    for (const auto& [page, isPresent] :
         {std::pair(survivalNewControl, isShown && isSimple), {survivalControl, isShown && !isSimple}}) {
        // This runs on each refresh, so the page is prepared only when it is about to appear. The
        // test has to precede SetActive, which would hide the difference.
        if (isPresent && !page->GetSceneObject().IsActive()) page->OnBeforeShowing();
        page->SetActive(isPresent);
    }
}

void ModeWindow::SetTitle() {
    if (const auto title = GetTitle(activeMode)) mainTitle->SetText(*title);
}

void ModeWindow::SetCampaignStuff() {
    const std::string biome(base::EnumName(net::Account::Instance->campaign->CurrentBiom));
    // The name of the picture tells which biome it was made for, so it is rebuilt only when the
    // biome changes.
    if (lastCampaignBack && lastCampaignBack->name != biome) {
        ui::TransformUtils::RemoveChildren(*campaignBackContainer);
        // The old picture is gone with the other children; null makes the next block load a new
        // one.
        lastCampaignBack = nullptr;
    }
    if (!lastCampaignBack) {
        const auto* const back =
            engine::Engine::Get().resources.Load<engine::SceneObject>("CampaignModeBack/" + biome);
        // A biome without a picture also leaves the title unchanged. The pointer is still null, so
        // the next refresh tries again.
        if (!back) return;
        lastCampaignBack = &engine::Instantiate(back, campaignBackContainer);
        // Needed for the comparison above, which would otherwise replace the picture on each
        // refresh.
        lastCampaignBack->name = biome;
    }
    // A biome named Forest would look up "BIOME/FOREST".
    if (const auto title = Translate("BIOME/" + ui::ToUpperCase(biome))) campaignTitle->SetText(*title);
}

// The clan boss comes first if the player can do something there.
void ModeWindow::SortEvents() {
    const net::Account& account = *net::Account::Instance;
    starsEvent->SetActive(account.starsTournament != nullptr);
    clanStarsEvent->SetActive(account.clanStarsTournament != nullptr);
    const auto boss = account.clanBossEvent;
    const bool isFirst = boss && boss->IsAvaibleActions();
    // Set anew on each refresh, so the boss leaves the first place once nothing is left to do
    // there.
    bossEvent->SetSiblingIndex(isFirst ? 0 : bossEvent->GetParent()->GetChildren().size());
}

}  // namespace shell
