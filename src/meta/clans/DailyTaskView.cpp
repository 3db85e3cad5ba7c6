/*
 * Runs the clan's daily task page: the ranking of its members, the reward and the buttons that add
 * stars. OnUpdateData() redraws all of it from the account, and three fields hold parts back while
 * something is under way: ignoreUpdate during a claim, isNoBlockUpdateStars while a star is
 * requested, and reservStars while stars are flying. A flow that sets one of them must reset it
 * and then refresh the view, or the page keeps showing old values.
 */
#include "meta/clans/DailyTaskView.h"

#include <fmt/format.h>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/profile/UISetNameControl.h"
#include "meta/store/BuyDialogs.h"
#include "meta/tournaments/ClanTournamentDialog.h"
#include "net/account/Account.h"
#include "net/ads/AdsBonuses.h"
#include "net/clans/ClanInfo.h"
#include "net/requests/ClanRequests.h"
#include "net/shell/IRewardedAds.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/rewards/IChestPanel.h"
#include "widgets/INavigation.h"
#include "widgets/hints/SimpleHint.h"

using foundation::ObjectExtensions::Find;
using net::Account, net::AdsBonuses, net::Clan, net::IRewardedAds;
using ui::RectTransformExtension::GetScreenPosition;

namespace meta {

ENGINE_TYPE(DailyTaskView);

void DailyTaskView::OnCreated() {
    BaseView::OnCreated();
    rewardBlock->Hide(false);
    progressBlock->Hide(false);
    // The interval is set before the handler is added, so this first assignment does not cause an
    // update.
    intervalSwitch->SetInterval(TimeInterval::Today);
    intervalSwitch->onValueChanged.Add(this, [this](TimeInterval) { UpdateData(true); });
}

// Asks new members of a clan to replace their generated name.
void DailyTaskView::OfferName() {
    const auto navigation = Find<widgets::INavigation>();
    const Account& account = *Account::Instance;
    const auto stack = ui::UIControlStack::GetActive();
    // The offer is for members of the lowest rank, and it must not cover a loading screen or a
    // dialog that is already open.
    if (!navigation || !UISetNameControl::IsGenerated(account.profile->name) ||
        account.ClanRank() != net::ClanRankEnum::NOOB || ui::ScreenLoad::IsActive() || !stack ||
        !stack->IsEmpty())
        return;
    navigation->LazyCreateDialog<UISetNameControl>(
        ui::DialogMode::Popup, [](UISetNameControl& dialog) { dialog.From = "Clan"; }, {.isUnique = true});
}

void DailyTaskView::OfferPrize() {
    const auto navigation = Find<widgets::INavigation>();
    const auto& tournament = Account::Instance->clanStarsTournament;
    if (!navigation || !tournament || !tournament->HasReward) return;
    navigation->LazyCreateDialog<ClanTournamentDialog>(ui::DialogMode::Fullscreen, {},
                                                       {.isLocking = true, .isUnique = true});
}

void DailyTaskView::OnEnabled() {
    BaseView::OnEnabled();
    // Puts the list back to its starting position, however far it was scrolled before.
    rowsParent->SetAnchoredPosition({0, 0});
    if (Account::Instance) {
        OfferName();
        OfferPrize();
    }
    // The subscription is paired with the removal in OnDisabled(). Both look the service up again,
    // because there may be none.
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Add<&DailyTaskView::FollowAds>(this);
}

void DailyTaskView::OnDisabled() {
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Remove<&DailyTaskView::FollowAds>(this);
    for (const auto& effect : {startEffect, targetEffect, claimEffect}) effect->Clear();
    BaseView::OnDisabled();
}

// Updates the view, because a new day may have begun while the app was in the background.
void DailyTaskView::OnAppPaused(bool /*isPaused*/) {
    if (Account::Instance) UpdateData(true);
}

void DailyTaskView::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const auto& clan = Account::Instance->clan;
    // During a claim the page keeps its old state until FinishClaim() lets updates through again.
    if (ignoreUpdate || !clan) return;
    UpdateMembers(*clan);
    UpdateReward(*clan, false);
    if (IsActive()) AlignValues(memberRows);
    UpdateStars(*clan);
    tournamentButton->SetActive(Account::Instance->clanStarsTournament != nullptr);
}

// Reorders the given list itself, with the most stars in the interval first. Of two members with 5
// stars each, the one with the larger starsTime comes first. The sort is stable, so members equal
// in both keep their order from one update to the next.
void DailyTaskView::SortMembers(std::vector<std::shared_ptr<net::Member>>& members, TimeInterval interval) {
    std::ranges::stable_sort(members, std::ranges::greater(), [&](const auto& member) {
        return std::pair(StarsOf(*member, interval), member->starsTime);
    });
}

// ---- The rows: members, invited players and free places.

void DailyTaskView::MakeRows(const Shape& made) {
    shape = made;
    // Only the number of rows matters here, so the pool gets a list of dummy values and a setup
    // that does nothing. UpdateMembers() fills the rows afterwards.
    const auto make = [this](ui::ObjectPool& pool, const auto& original, size_t count) {
        return pool.Sync(
            *original, std::vector<int>(count), [](auto&, int) {}, engine::Parent(rowsParent));
    };
    memberRows = make(*memberPool, memberTemplate, shape.members);
    inviteRows = make(*invitePool, inviteTemplate, shape.invites);
    emptyRows = make(*emptyPool, emptyTemplate, static_cast<size_t>(shape.empty));
    // Adds one more row if the clan can still grow by level, as true counts as 1. It has a pool of
    // its own, so the level limit written on it cannot turn up on an ordinary free place. It must
    // stay at the end, where UpdateMembers() looks for it.
    const auto last = make(*finalPool, emptyTemplate, shape.hasLimit);
    emptyRows.insert(emptyRows.end(), last.begin(), last.end());
}

void DailyTaskView::UpdateMembers(Clan& clan) {
    const auto& rules = Account::Instance->clanInfo;
    // A negative number of free slots becomes 0, because the conversion to size_t in MakeRows()
    // would make it a huge count.
    const Shape needed{clan.members.size(), clan.invites.size(), std::max(clan.FreeSlots(), 0),
                       rules && clan.level < rules->maxLevel};
    // Rows are made anew only if one of the counts has changed. This has to happen before the
    // loops below, which use the row's index for the lists of members and invitations.
    if (shape != needed) MakeRows(needed);
    const TimeInterval interval = intervalSwitch->GetInterval();
    SortMembers(clan.members, interval);
    // The numbering runs on through all kinds of rows. With 3 members, 2 invitations and 1 free
    // place, they get 0 to 2, 3 to 4 and 5.
    int32_t place = 0;
    for (size_t i = 0; i < memberRows.size(); i++) {
        memberRows[i]->Interval = interval;
        memberRows[i]->SetViewPort(viewport.Get());
        memberRows[i]->UpdateData(clan.members[i], place++);
    }
    for (size_t i = 0; i < inviteRows.size(); i++) inviteRows[i]->UpdateData(clan.invites[i], place++);
    for (EmptyMemberItem* const row : emptyRows) {
        row->SetPosition(place++);
        row->UpdateData();
    }
    // Names the first place beyond the present limit: 11 for a clan of at most 10. The list cannot
    // be empty here, because hasLimit has added a row.
    if (shape.hasLimit) emptyRows.back()->SetLevelLimit(clan.maxMembers + 1);
}

// ---- The reward, or the progress towards it.

void DailyTaskView::UpdateReward(const Clan& clan, bool animated) {
    const net::Clans::DailyTask& task = clan.dailyTask;
    const bool hasReward = task.HasReward();
    // The progress of the rank gives way to a waiting reward. It is also hidden if the player is
    // not found in the clan or has no rankRequired above 0.
    rankController->GetSceneObject().SetActive(!hasReward && clan.Me() && clan.Me()->rankRequired > 0);
    if (hasReward) {
        rewardText->SetText(std::to_string(task.reward->Stars));
        // Takes away the grey that ClickGetReward() may have left from the previous claim.
        claimImage->SetMaterial(nullptr);
    } else {
        rankController->UpdateData(clan);
        rewardTimer->SetTargetTime(task.rewardTime);
    }
    claimButton->SetInteractable(hasReward);
    rewardBlock->TryToggle(hasReward, animated);
    progressBlock->TryToggle(!hasReward, animated);
}

void DailyTaskView::UpdateStars(const Clan& clan) {
    if (clan.dailyTask.conditions.empty()) return;
    const auto& condition = clan.dailyTask.conditions.front();
    if (const auto text =
            foundation::Terms::Translate("CLAN/TASK_MSG", "{exp}", std::to_string(condition.required)))
        conditionText->SetText(*text);
    // While a star is requested or flying, the counter waits for LandStar(). Otherwise the number
    // would rise before the star arrives.
    if (reservStars == 0 && !isNoBlockUpdateStars) UpdateExperience();
    // The ad button takes the place of the ordinary one only while the condition is unmet and the
    // bonus count is above 0.
    const bool isForAd = !condition.completed() && AdsBonuses::ClanStar.Count > 0;
    addStarButton->SetActive(!isForAd);
    adStarButton->GetSceneObject().SetActive(isForAd);
    adStarButton->SetWaiterActive(!AdsBonuses::ClanStar.IsAvailable());
    // ClickAddStar() reads this material as the state of the button, so it must stay grey until a
    // running request is answered.
    if (!isAddingStar) addStarImage->SetMaterial(condition.completed() ? nullptr : grayMaterial.Get());
}

void DailyTaskView::UpdateExperience() {
    const auto& account = Account::Instance;
    if (!account || !account->clan || account->clan->dailyTask.conditions.empty()) return;
    const net::Clans::DailyTask& task = account->clan->dailyTask;
    const auto& condition = task.conditions.front();
    // Progress beyond the requirement is cut off, so 120 of 100 fills the bar exactly.
    expProgress->UpdateProgress(std::min(condition.progress, condition.required), condition.required);
    // reservStars is 0 or negative, one less for each star in flight. With a progress of 7 and two
    // flying stars the counter shows 5, then 6 and 7 as they land.
    clanProgressText->SetText(fmt::format("{}/{}", task.progress + reservStars, task.required));
}

// ---- Buttons.

void DailyTaskView::ClickInfo() {
    const auto* const hint = engine::Engine::Get().resources.Load<widgets::SimpleHint>("UIBubble/SimpleHint");
    engine::Instantiate(hint).Initialize(foundation::Terms::Say("CLAN/TASKS_MESSAGE"),
                                         ui::RectTransformExtension::GetScreenRectWithPadding(*infoAnchor),
                                         false);
}

void DailyTaskView::ClickAddExp() {
    ui::UIControlStack::GetActive()->Create<BuyExpDialog>(ui::DialogMode::FullscreenTransparentCustom);
}

void DailyTaskView::ClickAddStar() {
    // Grey means either that the condition is unmet or that a request is running. Only the first
    // case deserves the hint.
    if (addStarImage->GetMaterial() == grayMaterial.Get()) {
        if (!isAddingStar) ui::FlowTooltip::ShowHint("CLAN/NEED_MORE_EXPERIENCE");
        return;
    }
    // isAddingStar ends with the reply. After a success FlyStar() clears isNoBlockUpdateStars, and
    // from then on reservStars holds the counter back.
    isNoBlockUpdateStars = isAddingStar = true;
    addStarImage->SetMaterial(grayMaterial.Get());
    net::ServerRequest::ClanDailyComplete({this, [this](bool isAdded) {
                                               isAddingStar = false;
                                               if (isAdded) return FlyStar(false);
                                               isNoBlockUpdateStars = false;
                                               UpdateData(true);
                                           }});
}

void DailyTaskView::ClickAddAdStar() {
    const auto ads = Find<IRewardedAds>();
    if (!ads || isAdStarButtonWaitResponse || !AdsBonuses::ClanStar.IsAvailable()) {
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::AD_SHOP_REWARD);
        return;
    }
    // Blocks another tap until the ad closes. The reward has a callback of its own and does not
    // depend on this flag.
    isAdStarButtonWaitResponse = true;
    const engine::Event<> closed(this, [this] {
        isAdStarButtonWaitResponse = false;
        UpdateData(true);
    });
    ads->Show(net::AdType::FreeClanStar, closed, {this, [this] { RewardAdStar(); }});
}

void DailyTaskView::RewardAdStar() {
    // Set before the request, so that an account update arriving ahead of the reply does not count
    // the star early.
    isNoBlockUpdateStars = true;
    AdsBonuses::GetFreeClanStar({this, [this](bool isGiven) {
                                     if (isGiven) return FlyStar(true);
                                     isNoBlockUpdateStars = false;
                                     UpdateData(true);
                                 }});
}

// Lets a star fly to the counter, which changes when the star lands.
void DailyTaskView::FlyStar(bool isFromAd) {
    constexpr float delay = 0.25f;
    isNoBlockUpdateStars = false;
    const auto panel = Find<ui::IChestPanel>();
    // Without an active page or a panel to fly over, the counter changes at once. reservStars must
    // stay untouched on this path, because no star would land to restore it.
    if (!IsActive() || !panel) return UpdateExperience();
    const engine::RectTransform& start = isFromAd ? *adStarStart : *starStart;
    startEffect->GetTransform().SetPosition(start.GetPosition());
    startEffect->Play();
    starSounds->Play(rewardClip.Get());
    reservStars--;
    auto& star = engine::Instantiate(starTemplate, &panel->GetOver3D());
    // The star waits invisibly while the start effect plays. The delayed call below then shows and
    // launches it.
    star.GetSceneObject().SetActive(false);
    // The star belongs to the panel and not to this page, so both ends of its path are converted
    // from screen positions into places on the panel.
    star.GetTransform().SetLocalPosition({panel->FindPlaceOver3D(GetScreenPosition(start)), 0});
    star.SetTargetPosition({panel->FindPlaceOver3D(GetScreenPosition(*starTarget)), 0});
    // The direction depends on how many stars are in the air: a second star launched before the
    // first has landed passes 2.
    star.typeDirection = ui::UIFlyingRewardBase::GetTypeDirection(-reservStars);
    star.SetCompleteAction({this, [this, direction = star.typeDirection] { LandStar(direction); }});
    engine::CallLater(&star, delay, [&star] { star.ShowAndLaunch(); });
}

void DailyTaskView::LandStar(ui::TypeDirection direction) {
    // Comes before the check for an active page, so that a star landing after the player has left
    // still releases the counter. UpdateExperience() adds reservStars, so it has to follow.
    reservStars++;
    UpdateExperience();
    if (!IsActive()) return;
    targetEffect->Play();
    // The direction serves as the index, so the order of the clips must match the values of
    // TypeDirection.
    const engine::Ref<foundation::ClipPreset> clips[] = {leftClip, centerClip, rightClip};
    starSounds->Play(clips[static_cast<size_t>(direction)].Get());
}

void DailyTaskView::ClickGetReward() {
    constexpr float delay = 0.3f;
    // The disabled button is what keeps a second tap from claiming again.
    if (!claimButton->interactable) return;
    claimButton->SetInteractable(false);
    // Keeps the reward block in place until the stars have been shown, even if the account is
    // updated meanwhile.
    ignoreUpdate = true;
    claimEffect->Play();
    engine::CallLater(this, delay, [this] {
        // The claim may be over before the delay is, with the button enabled again. It must not
        // turn grey then.
        if (!claimButton->interactable) claimImage->SetMaterial(grayMaterial.Get());
    });
    net::ServerRequest::ClanGetTaskReward(
        {this, [this](const net::ServerRequest::Reward& reward) {
             // A reply without stars skips the animation. Both paths must reach FinishClaim(), or
             // the page would ignore further updates.
             if (!Account::Instance || !reward || reward->Stars < 1) return FinishClaim();
             starSource->ShowRewardStars(reward->Stars, {this, [this] { FinishClaim(); }});
         }});
}

// Updates the view, which enables the button again if there is still something to claim.
void DailyTaskView::FinishClaim() {
    // Must be cleared first, because OnUpdateData() returns early while it is set.
    ignoreUpdate = false;
    UpdateData(true);
}

}  // namespace meta
