#include "meta/profile/UIProfileDialog.h"

#include "base/text/ParseNumber.h"
#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/clans/ClanInviteDialog.h"
#include "meta/clans/OpenClansView.h"
#include "meta/profile/PlayerTexts.h"
#include "meta/profile/UISetNameControl.h"
#include "meta/rankings/LeaderboardDialog.h"
#include "meta/store/OfferLists.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/clans/ClanInfo.h"
#include "net/duels/DuelsManager.h"
#include "net/heroes/HeroManager.h"
#include "net/link/TCPConnection.h"
#include "net/requests/AdministrativeRequests.h"
#include "net/requests/BattleRequests.h"
#include "net/survival/SurvivalManager.h"
#include "net/talents/TalentManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/lists/TransformUtils.h"
#include "widgets/INavigation.h"

using net::Account;
using ui::UIControlStack;

namespace meta {

ENGINE_TYPE(UIProfileDialog);

void UIProfileDialog::OnCreated() {
    // Closes the profile from which this one was opened, if any.
    UIControlStack::GetActive()->RemoveFromHierarchy(true, {&StaticType()});
    slider->OnValueChanged.Add<&UIProfileDialog::OnSetSlider>(this);
    idButton->SetInteractable(Account::IsAdmin());
    OnSetSlider(0);
}

void UIProfileDialog::OnDestroyed() {
    if (handleEvent) net::Events::EventAccountUpdated.Remove<&UIProfileDialog::UpdateData>(this);
    UIControl::OnDestroyed();
}

// ---- The player.

void UIProfileDialog::Init() {
    handleEvent = true;
    net::Events::EventAccountUpdated.Add<&UIProfileDialog::UpdateData>(this);
    UpdateData();
    giftPanelObject->SetActive(false);
}

void UIProfileDialog::UpdateData() {
    const Account& account = *Account::Instance;
    profile = account.profile;
    ShowPlayer(*profile, true);
    ShowHeroes(account.heroManager->Heroes);
    leagueControl->SetLeague(account.duelsManager->League(), false);
    ratingText->SetText(std::to_string(account.duelsManager->rating));
    chatButton->GetSceneObject().SetActive(false);
    const net::SurvivalManager& survival = *account.survivalManager;
    survivalText->SetText(survival.IsSimpleMode() ? "" : std::to_string(survival.record));
    survivalView->GetSceneObject().SetActive(!survival.IsSimpleMode());
    UpdateClan(account.clan);
    cupsList->SetMyCups();
    changeNameButton->GetSceneObject().SetActive(true);
    changeNameIcon->SetActive(profile->name.starts_with("Player"));
    PlayerTexts::ShowRank(*rankImage, account.ClanRank());
    const net::TalentManager& known = *account.talentManager;
    InitTabs(known.IsOpened());
    if (known.IsOpened()) talentsTree->UpdateData(known.Talents(), known.Power());
}

void UIProfileDialog::Init(const std::shared_ptr<net::ProfileFullInfo>& info) {
    profile = info->profile;
    giftPanelObject->SetActive(false);
    ShowPlayer(*profile, profile->online);
    ShowHeroes(info->heroes);
    leagueControl->SetLeague(info->duelsLeague, false);
    ratingText->SetText(std::to_string(info->duelsRating));
    survivalText->SetText(std::to_string(info->survivalRecord));
    survivalView->GetSceneObject().SetActive(true);
    cupsList->SetOthersCups(*info);
    chatButton->GetSceneObject().SetActive(!profile->IsMy() && TypeOpenProfile != TypeOpen::ChatPrivate);
    UpdateClan(info->clan);
    changeNameButton->GetSceneObject().SetActive(false);
    changeNameIcon->SetActive(false);
    PlayerTexts::ShowRank(*rankImage, info->clan ? info->clanRank : net::ClanRankEnum::NOOB);
    const bool hasTalents = !info->talents.Talents.empty();
    InitTabs(hasTalents);
    if (hasTalents) talentsTree->UpdateData(info->talents.Talents, info->talents.Power);
}

void UIProfileDialog::ShowPlayer(const net::Profile& shown, bool isOnline) {
    PlayerTexts::ShowName(profileNameText, shown);
    cupImage->SetAvatar(shown.avatar);
    levelText->SetText(std::to_string(shown.level + 1));
    powerText->SetText(std::to_string(shown.power));
    idText->SetText("ID: " + shown.id);
    onlineObject->SetActive(isOnline);
    offlineObject->SetActive(!isOnline);
    if (!isOnline) offlineText->SetText(PlayerTexts::DescribeAbsence(shown));
}

void UIProfileDialog::ShowHeroes(const std::vector<std::shared_ptr<battle::Hero>>& heroes) {
    const auto cards = contentRect->GetSceneObject().FindComponentsBelow<battle_ui::UICharacterCard>(
        engine::Look::InactiveToo);
    const auto kinds = battle::HeroUtils::BaseHeroes();
    for (size_t i = 0; i < std::min(cards.size(), kinds.size()); i++) {
        battle::Hero missing("");
        missing.heroType = kinds[i];
        missing.level = -1;
        missing.abilityPower = 100;
        const auto found =
            std::ranges::find(heroes, kinds[i], [](const auto& hero) { return hero->heroType; });
        cards[i]->Init(found == heroes.end() ? missing : **found, false);
    }
}

void UIProfileDialog::UpdateClan(std::shared_ptr<net::Clan> value) {
    clan = std::move(value);
    PlayerTexts::ShowClan(clanNameText, *clanEmblem, clan.get());
    clanStarsObject->SetActive(clan != nullptr);
    clanButton->SetInteractable(clan != nullptr);
    const bool canInvite = !clan && net::ClanInfo::CanInviteToMyClan(*profile).isPossible;
    inviteButton->GetSceneObject().SetActive(canInvite);
    clanNameText->GetSceneObject().SetActive(!canInvite);
}

// ---- Pages.

void UIProfileDialog::InitTabs(bool hasTalents) {
    talentsTab->SetActive(hasTalents);
    sliderObject->SetActive(hasTalents);
    replaysTab->SetActive(profile->IsMy() && foundation::ApplicationSettings::IsShowRoomActive.Value());
}

void UIProfileDialog::OnSetSlider(int index) {
    engine::SceneObject* const pages[] = {profileInfo.Get(), talents.Get(), cups.Get(), replays.Get()};
    for (int i = 0; i < static_cast<int>(std::size(pages)); i++) pages[i]->SetActive(i == index);
    if (pages[index] == replays.Get()) LoadReplays();
}

void UIProfileDialog::LoadReplays() {
    constexpr int32_t most = 50;
    ui::TransformUtils::RemoveChildren(container->GetSceneObject());
    waiter->SetActive(true);
    net::ServerRequest::GetProfileReplays(
        0, most, {this, [this, request = ++replayRequests](const std::vector<net::ProfileReplay>& fought) {
                      if (request != replayRequests) return;
                      int number = 0;
                      for (const net::ProfileReplay& replay : fought) {
                          const auto item = replayItems.find(replay.Type);
                          if (item == replayItems.end()) continue;
                          ProfileReplayItem& row = engine::Instantiate(item->second, container);
                          row.GetSceneObject().name = "Replay " + std::to_string(++number);
                          row.UpdateData(replay);
                      }
                      waiter->SetActive(false);
                  }});
}

// ---- Buttons.

void UIProfileDialog::UIOpenClanDialogClick() { OpenClan(clan, *this); }

void UIProfileDialog::ClickInvite() {
    ClanInviteDialog::Invite(profile,
                             [button = inviteButton, noClan = clanNameText] {
                                 if (!button) return;
                                 button->GetSceneObject().SetActive(false);
                                 noClan->GetSceneObject().SetActive(true);
                             },
                             {nullptr, [invited = profile](bool isDone) {
                                  if (isDone) REPORT(ClanInvite, *invited, "Profile");
                              }});
}

void UIProfileDialog::OnClickedButtonChat() {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    if (!profile || !navigation) return;
    // If the chat is already open below this dialog, only switch it to the conversation.
    const bool isOpen = navigation->IsOpenedChatControl();
    navigation->ShowPrivateChat(profile, !isOpen, !isOpen);
}

void UIProfileDialog::OnClickedName() {
    UIControlStack::GetActive()->Create<UISetNameControl>(ui::DialogMode::Popup).From = "Profile";
}

void UIProfileDialog::OnClickedHint() {
    engine::Instantiate(nameHint).Initialize(
        foundation::Terms::Say("DESCRIPTION_PROFILE_NAME"),
        ui::RectTransformExtension::GetScreenRectWithPadding(*hintNameButton), false);
}

void UIProfileDialog::Explain(std::string_view term, const engine::Ref<engine::RectTransform>& anchor) {
    if (IsHidden()) return;
    engine::Instantiate(hint).Initialize(
        foundation::Terms::Say(term), ui::RectTransformExtension::GetScreenRectWithPadding(*anchor), false);
}

void UIProfileDialog::UIShowLeaderboard() {
    ui::UIControlStack::GetActive()
        ->Create<LeaderboardDialog>(ui::DialogMode::Fullscreen)
        .SetViewMode(LeaderboardDialog::duels, true);
}

void UIProfileDialog::ClickShowGiftShop() {
    ui::UIControlStack::GetActive()->Create<UIGiftShopScreen>(ui::DialogMode::Fullscreen);
}

// Logs in as this player. Asks first: the admin loses their own account unless it is linked to a service.
void UIProfileDialog::ClickAdminLogin() {
    if (!Account::IsAdmin() || !base::ParseNumber<int64_t>(profile->id)) return;
    const auto connect = [](const std::string& name, const std::string& password) {
        net::TCPConnection::Instance->ConnectWithAccount(name, password);
    };
    UIControlStack::GetActive()
        ->Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup)
        .Init("ID: " + profile->id,
              {nullptr,
               [connect, id = profile->id] {
                   net::ServerRequest::GetAuthData(id, {nullptr, connect});
               }},
              {}, foundation::Terms::Say("UNLINK/TITLE"), foundation::Terms::Say("LINK/SWITCH"));
}

}  // namespace meta
